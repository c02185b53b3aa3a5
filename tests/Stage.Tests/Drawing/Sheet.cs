using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Pictures for a person to look at, written beside the tests' output.</summary>
internal static class Sheet
{
    public static void Save(SKSurface surface, string name)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "sheets");
        Directory.CreateDirectory(folder);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(Path.Combine(folder, name + ".png"));
        data.SaveTo(file);
    }
}
