using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>A die with one face up.</summary>
public sealed record DiePainter(Die Die, int Value) : Painter
{
    internal static readonly Shades Shadow = "rgba(2,8,9,.62), rgba(2,8,9,.34) 50%, rgba(2,8,9,0)";

    private const float Thickness = 4.5f;

    /// <summary>The degrees by which the die lies askew; its shadow falls straight down all the same.</summary>
    public float Turn { get; init; }

    /// <summary>How dark the die is painted, from 0 for one that can be played to 1 for one that can't.</summary>
    public float Used { get; init; }

    /// <summary>How far the die's shadow may reach beyond it; a larger die needs more.</summary>
    public float Reach { get; init; } = 30;

    public override float Bleed => Reach;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        const float side = BoardGeometry.Die;
        const float half = side / 2;
        canvas.Save();
        canvas.Scale(size.Width / side);
        canvas.Translate(half, half);
        canvas.Fill(Shape.Circle(0, 8, side * .86f), Shadow.Around(0, 8, side * .3f, side * .86f));
        canvas.RotateDegrees(Turn);

        var face = Shape.Box(-half, -half, side, side, side * .23f);
        canvas.Fill(face.Moved(0, Thickness), Die.Side.Down(-half, half + 5));
        new DieFacePainter(Die, Value).Paint(canvas, SKRect.Create(-half, -half, side, side));
        if (Used > 0)
            canvas.Fill(
                Shape.Box(-half, -half, side, side + Thickness, side * .23f),
                Css.Rgba(22, 34, 36, .68f * Used)
            );
        canvas.Restore();
    }
}
