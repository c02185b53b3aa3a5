namespace Kestrune.Client.Features.Topical;

/// <summary>The popup with the lounge of the topical event.</summary>
public sealed class TopicalPopup : BgFeaturePopupBase
{
    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.ReportEvent(BgTrackedEvent.EnterTopical, "");
    }
}
