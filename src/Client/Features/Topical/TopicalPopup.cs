namespace Kestrune.Client.Features.Topical;

/// <summary>The popup with the event's lounge.</summary>
public sealed class TopicalPopup : BgFeaturePopupBase
{
    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.ReportEvent(BgTrackedEvent.EnterTopical, "");
    }
}
