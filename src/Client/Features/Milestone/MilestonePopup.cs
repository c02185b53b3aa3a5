namespace Kestrune.Client.Features.Milestone;

/// <summary>The popup with the road. The lobby is there at once when it closes.</summary>
public sealed class MilestonePopup : BgFeaturePopupBase
{
    public MilestonePopup() => transitionOut = NO_TRANSITION;
}
