namespace Kestrune.Client.Features.Framework;

/// <summary>How a motion goes: the seconds that it takes, and an ease or a curve of its own that spends them.</summary>
public readonly record struct EaseData(float duration, Ease ease)
{
    public bool useCurve { get; init; }

    public Curve? curve { get; init; }
}

public static class TweenEaseExtension
{
    /// <summary>Only the ease: whoever makes the tween gives it its time.</summary>
    public static Tween SetEase(this Tween tween, EaseData data) =>
        tween.Eased(data is { useCurve: true, curve: { } curve } ? curve : data.ease);
}
