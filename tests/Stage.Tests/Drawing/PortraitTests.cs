/*
 * Replaces a scaled card, with a label on it, by its portrait and compares the stage's pixels
 * before and after.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests that a picture can take the place of a thing without being noticed.</summary>
public sealed class PortraitTests
{
    [Fact]
    public void A_portrait_stands_where_the_thing_was_and_looks_the_same()
    {
        using var stage = new Headless(640, 360);
        stage.Scene.Failed += problem => Assert.Fail(problem.ToString());
        var card = new Node("card", stage.Root).At(300, 200, 240, 160);
        card.Add(new Panel { Painter = new CardPainter() });
        card.Scale = new SKPoint(1.5f, 1.5f);
        new Node("name", card).Stretch().Add(new Label { Text = "Ines", FontColor = SKColors.Black });
        stage.Run(0.1);
        var before = Pixels(stage);

        // The portrait is taken while the card still exists; the card then goes, so only the twin
        // can account for the later picture.
        var twin = Portrait.Stand(card, stage.Root, margin: 30);
        card.Destroy();
        stage.Run(0.1);
        Assert.Equal("card", twin.Name);
        var after = Pixels(stage);
        var different = before.Zip(after).Count(p => Math.Abs(p.First.Red - p.Second.Red) > 40);
        // One pixel in a hundred may differ clearly in red: 2304 of 640 × 360.
        Assert.InRange(different, 0, before.Length / 100);
        // Two empty pictures would match as well, so something opaque must be there.
        Assert.Contains(after, c => c.Alpha == 255);
    }

    /// <summary>
    /// Draws twice and reads the second, so that what settles only with a further draw is included.
    /// </summary>
    private static SKColor[] Pixels(Headless stage)
    {
        stage.Draw().Dispose();
        using var picture = stage.Draw();
        using var bitmap = SKBitmap.FromImage(picture);
        return bitmap.Pixels;
    }
}
