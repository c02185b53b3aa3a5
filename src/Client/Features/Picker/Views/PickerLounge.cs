using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The popup that fills the screen with the picker.</summary>
public sealed class PickerPopup : BgFeaturePopupBase;

/// <summary>Boxes, small jackpots, and the way through the tiers.</summary>
public sealed class PickerLounge : BaseLounge<PickerControllerBase>
{
    protected override void OnNormalViewInjectReferencesFinish()
    {
        _controller.loungeListeners.Add(_controller.onPlanChanged, EnterViews);
        EnterViews();
    }

    private void EnterViews() => _controller.baseFeature.StartRoutine(Enter());

    private IEnumerator Enter()
    {
        // The popup grows first.
        yield return null;
        if (Node.Find<TransitionScreenView>() is { } curtain)
            yield return curtain.TurnOff();
        _controller.onLoungeReady.Raise();
    }
}
