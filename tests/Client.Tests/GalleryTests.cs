using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Hangs every exhibit without a window; <c>tests/Gallery</c> writes their pictures.</summary>
public sealed class GalleryTests
{
    public static TheoryData<string> Exhibits => [.. Exhibit.All.Select(e => e.Name)];

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void Every_exhibit_shows_something_and_reports_nothing(string name)
    {
        var colors = 0;
        var problems = Exhibit.All.Single(e => e.Name == name).Look(stage => colors = CountColors(stage));
        Assert.Empty(problems);
        Assert.True(colors >= 20, $"{name} shows next to nothing");
    }

    /// <summary>Up to twenty, in a sample of the picture.</summary>
    private static int CountColors(Headless stage)
    {
        using var image = stage.Draw();
        using var pixels = image.PeekPixels();
        var seen = new HashSet<SKColor>();
        for (var i = 0; i < image.Width * image.Height && seen.Count < 20; i += 97)
            seen.Add(pixels.GetPixelColor(i % image.Width, i / image.Width));
        return seen.Count;
    }
}
