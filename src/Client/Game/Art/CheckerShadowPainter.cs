using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The shadow of a checker alone; the higher the checker is held, the lower, wider and fainter it falls.</summary>
public sealed record CheckerShadowPainter : Painter
{
    private const float Depth = .62f;

    public override float Bleed => 12;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Scale(size.Width / BoardGeometry.Checker);
        canvas.Translate(BoardGeometry.Checker / 2, BoardGeometry.Checker / 2);
        Paint(canvas, BoardGeometry.Checker / 2 - .5f, 0);
        canvas.Restore();
    }

    /// <summary>
    /// The shadow of a checker held at the given height: how far down it falls, and its width and strength as factors of a
    /// lying checker's shadow.
    /// </summary>
    public static (float Drop, float Scale, float Strength) At(float lift)
    {
        const float resting = BoardGeometry.Checker / 2 + 4.5f;
        return (lift * 1.6f, (resting + lift * 1.1f) / resting, Math.Max(.2f, 1 - lift * .012f / Depth));
    }

    internal static void Paint(SKCanvas canvas, float radius, float lift)
    {
        var (y, spread, depth) = (4 + lift * 1.6f, 5 + lift * 1.1f, Depth - lift * .012f);
        var shadow = new Shades(
            (0, Css.Rgba(3, 8, 10, depth)),
            (.45f, Css.Rgba(3, 8, 10, depth * .62f)),
            (1, Css.Rgba(3, 8, 10, 0))
        );
        canvas.Fill(Shape.Circle(0, y, radius + spread), shadow.Around(0, y, radius * .62f, radius + spread));
    }
}
