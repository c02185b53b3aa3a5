using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A ring that fills clockwise from the top, as around a player's picture.</summary>
public sealed record RingPainter : Painter
{
    /// <summary>The filled part of the ring, from 0 to 1.</summary>
    public float Value { get; init; }

    public float Width { get; init; } = 9;

    /// <summary>How much narrower the filling is than the ring, in units.</summary>
    public float Gap { get; init; } = 2;

    public SKColor Track { get; init; } = Css.Color("#0a2029");

    public SKColor Face { get; init; } = Css.Color("#4fdba8");

    public override bool IsLive => true;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var middle = SKRect.Inflate(SKRect.Create(size), -Width / 2, -Width / 2);
        canvas.Stroke(new SKRoundRect(middle, 999), Width, Track);
        if (Value <= 0)
            return;
        using var pen = ((Ink)Face).Stroke(Width - Gap);
        pen.StrokeCap = SKStrokeCap.Round;
        canvas.DrawArc(middle, -90, 360 * Math.Min(Value, 1), false, pen);
    }
}
