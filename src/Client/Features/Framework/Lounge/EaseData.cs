namespace Kestrune.Client.Features.Framework;

/// <summary>The duration of a motion in seconds, and how it speeds up and slows down: an ease or a curve.</summary>
public readonly record struct EaseData(float duration, Ease ease)
{
    public bool useCurve { get; init; }

    public Curve? curve { get; init; }
}

/// <summary>Gives tweens the ease of an <see cref="EaseData"/>.</summary>
public static class TweenEaseExtension
{
    /// <summary>Sets only the ease of a tween, not its duration.</summary>
    public static Tween SetEase(this Tween tween, EaseData data) =>
        tween.Eased(data is { useCurve: true, curve: { } curve } ? curve : data.ease);
}
