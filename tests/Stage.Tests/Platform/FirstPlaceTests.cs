using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests where a window opens, and how large.</summary>
public sealed class FirstPlaceTests
{
    /// <summary>The window has a title bar of 31 pixels and borders of 8, and the screen a bar of 40 at its foot.</summary>
    [Theory]
    [InlineData(1920, 1080, 1, 1280)]
    [InlineData(1366, 768, 1, 1224)]
    [InlineData(1920, 1080, 1.5f, 1779)]
    [InlineData(2560, 1440, 1.5f, 1920)]
    public void A_window_stands_on_the_screen_with_its_frame(int width, int height, float density, int expected)
    {
        var place = FirstPlace.Find(new SKRectI(0, 0, width, height - 40), new SKRectI(8, 31, 8, 8), density);
        Assert.Equal(expected, place.Width);
        Assert.InRange(place.Top - 31, 0, height);
        Assert.InRange(place.Left - 8, 0, width);
        Assert.InRange(place.Bottom + 8, 0, height - 40);
        Assert.InRange(place.Right + 8, 0, width);
    }
}
