using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>Paints the recess in the bar, and the doubling cube that lies in it until somebody doubles.</summary>
public sealed record RestingCubePainter : Painter
{
    private const float Rim = 3;

    /// <summary>Whether the cube is grey, since nobody can double in this game.</summary>
    public bool IsGrey { get; init; }

    /// <summary>Whether only the cube's recess is painted, since the cube isn't in it.</summary>
    public bool IsEmpty { get; init; }

    public override float Bleed => 5;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var recess = Shape.Box(size, 10).Grown(Rim);
        canvas.Fill(recess, "rgba(28,9,1,.62)");
        canvas.Stroke(recess, 1.2f, Edge.Down(-Rim, size.Height + Rim));
        if (IsEmpty)
            return;
        var face = Shape.Box(size, 10);
        canvas.Fill(face, (IsGrey ? Grey : Ivory).Down(0, size.Height));
        canvas.Save();
        canvas.ClipRoundRect(face, antialias: true);
        canvas.Fill(0, 0, size.Width, 14, Shade.Down(0, 12));
        canvas.Restore();
        canvas.Stroke(face.Grown(-.5f), 1, "rgba(80,46,14,.55)");
    }

    private static readonly Shades Edge = "rgba(20,6,0,.9), rgba(255,214,160,.5)";
    private static readonly Shades Ivory = "#d9c4a0, #cdb48b";
    private static readonly Shades Grey = "#c3c4c0, #b0b2af";
    private static readonly Shades Shade = "rgba(40,14,2,.42), rgba(40,14,2,0)";
}
