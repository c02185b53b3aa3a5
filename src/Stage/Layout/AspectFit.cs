using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Gives its node the largest (or smallest covering) rectangle of a fixed shape in the middle of its parent.</summary>
public sealed class AspectFit : Component
{
    private SKSize _seen;

    /// <summary>Width divided by height.</summary>
    public float Ratio { get; set; } = 16f / 9;

    /// <summary>True covers the parent and lets the rest hang over; false stays inside it.</summary>
    public bool Cover { get; set; }

    protected internal override bool Idle => Node.Parent?.Size == _seen;

    protected override void OnEnable() => _seen = default;

    protected override void OnLateUpdate()
    {
        if (Node.Parent is not { } parent || parent.Size == _seen)
            return;
        _seen = parent.Size;
        var byHeight = _seen.Width / _seen.Height > Ratio != Cover;
        Node.Size = byHeight
            ? new SKSize(_seen.Height * Ratio, _seen.Height)
            : new SKSize(_seen.Width, _seen.Width / Ratio);
    }
}
