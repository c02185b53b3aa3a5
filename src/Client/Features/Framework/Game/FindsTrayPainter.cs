using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>The tray beside the board in which a game's finds collect: hollow, and deepest below its upper edge.</summary>
public sealed record FindsTrayPainter : Painter
{
    public override float Bleed => 3;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, 20);
        canvas.OuterShadow(shape.Grown(1), 1, 0, "rgba(190,232,232,.13)");
        canvas.Fill(shape, Ground.Down(0, size.Height));
        canvas.InnerShadow(shape, 3, 7, Css.Black(.6f));
        canvas.Stroke(shape.Grown(-.5f), 1, Css.Black(.28f));
    }

    private static readonly Shades Ground = "rgba(4,17,22,.78), rgba(6,25,32,.6) 22%, rgba(8,32,40,.5)";
}
