namespace Kestrune.Client.Core;

/// <summary>Motions that all views share.</summary>
public sealed class AnimationParams
{
    /// <summary>How a popup grows into its place: a little beyond, and back.</summary>
    public Ease popupScaleFromCenterAnimationCurve { get; init; } = Ease.Bezier(.2f, 1.25f, .35f, 1);
}
