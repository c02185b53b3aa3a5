namespace Kestrune.Client.Core;

/// <summary>The settings for the animations of popups.</summary>
public sealed class AnimationParams
{
    /// <summary>The easing with which a popup grows into its place: a little beyond its size, and back.</summary>
    public Ease popupScaleFromCenterAnimationCurve { get; init; } = Ease.Bezier(.2f, 1.25f, .35f, 1);
}
