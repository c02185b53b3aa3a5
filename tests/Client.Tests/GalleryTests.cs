using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Hangs every exhibit without a window; the pictures lie beside the tests' output, under <c>pictures</c>.</summary>
public sealed class GalleryTests
{
    public static TheoryData<string> Exhibits => [.. Exhibit.All.Select(e => e.Name)];

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void Every_exhibit_shows_something_and_reports_nothing(string name)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png");
        var problems = Exhibit.All.Single(e => e.Name == name).Write(file);
        Assert.Empty(problems);

        using var picture = SKBitmap.Decode(file);
        var colors = picture.Pixels.Where((_, i) => i % 97 == 0).Distinct().Take(20).Count();
        Assert.True(colors >= 20, $"{name} shows next to nothing");
    }
}
