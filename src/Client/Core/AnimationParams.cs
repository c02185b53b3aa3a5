namespace Kestrune.Client.Core;

/// <summary>The motions that all views share.</summary>
public sealed class AnimationParams
{
    /// <summary>The easing with which a popup grows into its place: a little beyond its size, and back.</summary>
    public Ease popupScaleFromCenterAnimationCurve { get; init; } = Ease.Bezier(.2f, 1.25f, .35f, 1);
}
