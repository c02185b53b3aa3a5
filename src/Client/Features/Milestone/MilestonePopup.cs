namespace Kestrune.Client.Features.Milestone;

/// <summary>The popup with the milestone road. It closes at once, without an animation, and keeps the lobby's music.</summary>
public sealed class MilestonePopup : BgFeaturePopupBase, IKeepBackgroundMusicPopup
{
    public MilestonePopup() => transitionOut = NO_TRANSITION;
}
