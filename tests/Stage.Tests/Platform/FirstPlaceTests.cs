using SkiaSharp;

namespace Kestrune.Stage.Tests;

public sealed class FirstPlaceTests
{
    /// <summary>A title bar of 31 pixels, borders of 8, and a bar of 40 at the foot of the screen.</summary>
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
