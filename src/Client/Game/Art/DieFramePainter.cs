using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>
/// The ring of light around a die that can still be played. A die that can still be played twice has an outer ring, too.
/// </summary>
public sealed record DieFramePainter : Painter
{
    public bool IsOuter { get; init; }

    /// <summary>The degrees by which the die lies askew.</summary>
    public float Turn { get; init; }

    public override float Bleed => 26;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var half = size.Width / 2;
        var gap = IsOuter ? 8.5f : 3;
        canvas.Save();
        canvas.Translate(half, half);
        canvas.RotateDegrees(Turn);
        var ring = Shape.Box(-half, -half, size.Width, size.Height + 4, size.Width * .23f).Grown(gap);
        if (!IsOuter)
            canvas.OuterShadow(ring, 0, 14, "rgba(90,245,198,.55)");
        canvas.Stroke(ring, IsOuter ? 2 : 2.6f, IsOuter ? Tone.Mint.Faded(.8f) : Tone.Mint);
        canvas.Restore();
    }
}
