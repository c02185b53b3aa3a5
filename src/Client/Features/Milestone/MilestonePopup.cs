namespace Kestrune.Client.Features.Milestone;

/// <summary>The popup with the road. The lobby is there at once when it closes, and is heard meanwhile.</summary>
public sealed class MilestonePopup : BgFeaturePopupBase, IKeepBackgroundMusicPopup
{
    public MilestonePopup() => transitionOut = NO_TRANSITION;
}
