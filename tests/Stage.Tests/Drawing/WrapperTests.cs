using SkiaSharp;

namespace Kestrune.Stage.Tests;

public sealed class WrapperTests
{
    [Fact]
    public void A_clip_cuts_its_own_content_and_nothing_after_it()
    {
        using var stage = new Headless(200, 100);
        stage.Scene.Resize(new SKSizeI(1280, 720));
        var clip = new Node("clip", stage.Root).At(0, 0, 50, 50);
        clip.Add<Clip>();
        new Node("inside", clip).At(0, 0, 100, 50).Add<Red>();
        new Node("after", stage.Root).At(150, 0, 50, 50).Add<Red>();

        using var picture = stage.Draw();
        using var pixels = SKBitmap.FromImage(picture);
        Assert.Equal([true, false, true], new[] { 25, 75, 175 }.Select(x => pixels.GetPixel(x, 25) == SKColors.Red));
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
