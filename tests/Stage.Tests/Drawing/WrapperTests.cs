/*
 * Checks by its pixels what a wrapping component does to the content of its node. The tests build
 * nodes under the root of a headless stage, draw it, copy the picture into a bitmap and read
 * colour or alpha at chosen points. Red fills the bounds of its node, so one pixel tells whether
 * content reached that place. The two broken components throw at one named step, and the scene's
 * Failed event gathers what is reported.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests components that change how their node's content is drawn, such as clips and kept pictures.</summary>
public sealed class WrapperTests
{
    [Fact]
    public void A_clip_cuts_its_own_content_and_nothing_after_it()
    {
        using var stage = new Headless(200, 100);
        // With the scene at 1280 by 720 the node positions below can be read as pixels, although
        // the stage is only 200 by 100.
        stage.Scene.Resize(new SKSizeI(1280, 720));
        var clip = new Node("clip", stage.Root).At(0, 0, 50, 50);
        clip.Add<Clip>();
        new Node("inside", clip).At(0, 0, 100, 50).Add<Red>();
        new Node("after", stage.Root).At(150, 0, 50, 50).Add<Red>();

        using var picture = stage.Draw();
        using var pixels = SKBitmap.FromImage(picture);
        // The inner node reaches to x = 100 and its parent to 50, so 25 is red and 75 is not. 175
        // lies in the node drawn next and shows that the clip no longer holds there.
        Assert.Equal([true, false, true], new[] { 25, 75, 175 }.Select(x => pixels.GetPixel(x, 25) == SKColors.Red));
    }

    [Fact]
    public void What_is_kept_can_be_softened_and_follows_its_content()
    {
        using var stage = new Headless(1280, 720);
        var still = new Node("behind", stage.Root).Stretch().Add<Still>();
        (still.Margin, still.Blur) = (0, 4);
        var box = new Node("box", still.Node).At(0, 0, 640, 720);
        box.Add<Red>();

        // With no margin the blur must not fade the outer edge of the kept picture, so alpha is
        // full even at x = 0. Only the box's own edge at 640 is soft.
        Assert.Equal([255, 255], RednessAt(0, 600));
        Assert.InRange(RednessAt(640)[0], 60, 200);
        // The right edge of the box moves from 640 to 340, which leaves 500 empty once the content
        // is painted anew.
        box.Position = new SKPoint(box.Position.X - 300, box.Position.Y);
        Assert.Equal(0, RednessAt(500)[0]);

        still.Lasts = 0.5;
        stage.Run();
        box.Position = new SKPoint(box.Position.X + 300, box.Position.Y);
        // The box covers 500 again, but the kept picture may be up to half a second old and still
        // shows the gap. The scene must ask for a frame by itself when that time is over, or the
        // stale picture would stay.
        Assert.Equal(0, RednessAt(500)[0]);
        Assert.InRange(stage.Scene.NextFrameIn!.Value, 0.4, 0.5);
        stage.Run(0.6);
        Assert.Equal(255, RednessAt(500)[0]);

        still.Lasts = double.PositiveInfinity;
        box.Position = new SKPoint(box.Position.X - 300, box.Position.Y);
        // A picture that lasts forever ignores the move even after a minute. Setting the time back
        // to zero brings the change into the very next drawing.
        stage.Run(60);
        Assert.Equal(255, RednessAt(500)[0]);
        still.Lasts = 0;
        Assert.Equal(0, RednessAt(500)[0]);

        // Returns the alpha at height 360, not the red channel: where nothing is drawn it is 0,
        // under the opaque box 255, and in a blurred edge something between.
        int[] RednessAt(params int[] xs)
        {
            using var picture = stage.Draw();
            using var pixels = SKBitmap.FromImage(picture);
            return [.. xs.Select(x => (int)pixels.GetPixel(x, 360).Alpha)];
        }
    }

    /// <summary>
    /// The window changes its size but not its scale, and the kept picture must be painted anew all the same.
    /// </summary>
    [Fact]
    public void What_is_kept_follows_the_size_of_the_window()
    {
        using var stage = new Headless(1280, 720);
        stage.Scene.Resize(new SKSizeI(960, 720));
        var still = new Node("header", stage.Root).Stretch();
        still.Add<Still>();
        var right = new Node("right", still) { AnchorMin = new SKPoint(1, 0), AnchorMax = new SKPoint(1, 0) };
        right.Pivot = new SKPoint(1, 0);
        right.Size = new SKSize(100, 100);
        right.Add<Red>();
        // This first drawing fills the kept picture at the old size; without it there would be
        // nothing stale to catch.
        stage.Draw().Dispose();

        stage.Scene.Resize(new SKSizeI(1280, 540));
        using var picture = stage.Draw();
        using var pixels = SKBitmap.FromImage(picture);
        // 920 lies just inside the right edge of the first window, 960 wide, and 1250 just inside
        // that of the second, 1280 wide. Red at 920 would mean that the old picture was shown
        // again.
        Assert.Equal([false, true], new[] { 920, 1250 }.Select(x => pixels.GetPixel(x, 20) == SKColors.Red));
    }

    /// <summary>A card turns its face up while it grows: the face is painted smaller than it will be shown.</summary>
    [Fact]
    public void What_is_kept_stays_sharp_while_it_grows_in_a_large_window()
    {
        using var stage = new Headless(2560, 1440);
        var card = new Node("card", stage.Root).At(100, 100, 100, 100);
        var face = new Node("face", card) { Active = false }.Stretch();
        face.Add(new Still { Grows = 2 });
        new Node("box", face).At(0, 0, 50, 100).Add<Red>();
        // The face is hidden at size 0.5 and first painted at 1, yet it ends at 2. Grows tells the
        // component about that final size ahead of time.
        foreach (var size in new[] { 0.5f, 1, 1.5f })
        {
            (card.Scale, face.Active) = (new SKPoint(size, size), size > 0.5f);
            stage.Run();
            stage.Draw().Dispose();
        }
        card.Scale = new SKPoint(2, 2);

        using var picture = stage.Draw();
        using var pixels = SKBitmap.FromImage(picture);
        var row = Enumerable.Range(0, pixels.Width).Select(x => pixels.GetPixel(x, 300).Alpha).ToArray();
        // An empty row would also have no half-clear pixels, so the row must first be shown to
        // cross the box.
        Assert.Contains((byte)255, row);
        // A sharp box blends at most one pixel at its left and one at its right edge. A picture
        // painted too small and stretched would blend more.
        Assert.InRange(row.Count(alpha => alpha is > 0 and < 255), 0, 2);
    }

    [Theory]
    [InlineData("begin")]
    [InlineData("end")]
    [InlineData("bleed")]
    [InlineData("draw")]
    public void What_fails_to_draw_is_reported_once_after_the_drawing_and_the_rest_is_drawn(string where)
    {
        using var stage = new Headless(100, 100);
        stage.Scene.Resize(new SKSizeI(1280, 720));
        var problems = new List<string>();
        // The handler adds a node, so a report made in the middle of drawing would change the tree
        // while it is being walked.
        stage.Scene.Failed += problem =>
        {
            problems.Add(problem.Error.Message);
            // Programs answer a failure with a message on the screen.
            new Node("message", stage.Root);
        };
        var broken = new Node("broken", stage.Root).At(0, 0, 100, 100);
        // Both components get the same word, but only the one with that step throws; the other
        // works normally.
        broken.Add(new BrokenWrapper { Where = where });
        broken.Add(new BrokenGraphic { Where = where });
        new Node("after", stage.Root).At(0, 0, 100, 100).Add<Red>();

        using var picture = stage.Draw();
        using var pixels = SKBitmap.FromImage(picture);
        Assert.Equal(SKColors.Red, pixels.GetPixel(50, 50));
        // The drawing has already failed here, but the report waits for the next run. The second
        // drawing and run then show that a repeated failure adds no second report.
        Assert.Empty(problems);
        stage.Run();
        stage.Draw().Dispose();
        stage.Run();
        Assert.Equal([where], problems);
    }

    private sealed class BrokenWrapper : Wrapper
    {
        public required string Where { get; init; }

        protected override bool Begin(DrawContext context) => Where == "begin" ? throw new IOException(Where) : true;

        protected override void End(DrawContext context)
        {
            if (Where == "end")
                throw new IOException(Where);
        }
    }

    private sealed class BrokenGraphic : Graphic
    {
        public required string Where { get; init; }

        protected override float Bleed => Where == "bleed" ? throw new IOException(Where) : 0;

        protected override void Draw(DrawContext context)
        {
            if (Where == "draw")
                throw new IOException(Where);
        }
    }

    private sealed class Red : Graphic
    {
        protected override void Draw(DrawContext context)
        {
            using var paint = new SKPaint { Color = SKColors.Red };
            context.Canvas.DrawRect(Node.Bounds, paint);
        }
    }
}
