/*
 * Draws one milestone and lets the player collect its prize. Initialize has to run first, since it
 * sets the controller and the index that the other methods read. A click only sends a request; the
 * prize is paid once the controller raises onProgressBarStageCollected, which each milestone hears
 * and checks against its own index. The button and the tick follow the state at once, while the
 * goods are drawn again only after the payment.
 */
using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>Shows a milestone of the leagues: its league points, and its prize.</summary>
public sealed class LeaguesMilestoneView : Component
{
    /// <summary>The opacity of a collected prize.</summary>
    private const float Collected = 0.45f;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _thresholdOverlay = null!,
        _tick = null!;

    [FromView]
    private readonly Label _thresholdText = null!;

    [FromView]
    private readonly Button _claimButton = null!;

    private BaseLeaguesController _iLeagues = null!;
    private int _stageIndex;

    public void Initialize(BaseLeaguesController controller, int index)
    {
        (_iLeagues, _stageIndex) = (controller, index);
        _claimButton.OnClick.Add(OnClick);
        controller.loungeListeners.Add(controller.onPlanProgressChanged, UpdateView);
        controller.loungeListeners.Add(controller.onInteractableChange, _ => UpdateView());
        controller.loungeListeners.Add(controller.onProgressBarStageCollected, OnStageCollected);
        UpdateView();
        ShowGoods();
    }

    /// <summary>
    /// Reads the stage without a range check, so the index must exist when this is called; Collect
    /// tests that first.
    /// </summary>
    private void ShowGoods()
    {
        var stage = _iLeagues.progressBarMilestones[_stageIndex];
        _iLeagues.baseFeature.PopulateGoods(_goodsContainer, stage.goods ?? new(), LeaguesBaseFeature.MILESTONE);
        _goodsContainer.Alpha = stage.state == LeaguesProgressBarStageModel.STATE_AWARDED ? Collected : 1;
    }

    private void UpdateView()
    {
        // An event can come after the view is destroyed, or when the list has become too short for
        // this index. ElementAtOrDefault then gives null, and the last look stays.
        if (IsDestroyed || _iLeagues.progressBarMilestones.ElementAtOrDefault(_stageIndex) is not { } stage)
            return;
        var isReady = stage.state == LeaguesProgressBarStageModel.STATE_COMPLETE;
        _tick.Active = stage.state == LeaguesProgressBarStageModel.STATE_AWARDED;
        _claimButton.Node.Active = isReady;
        _claimButton.Interactable = _iLeagues.isInteractable;
        _thresholdOverlay.Active = !isReady;
        _thresholdText.Text = Currency.Long(stage.threshold);
    }

    private void OnClick()
    {
        _iLeagues.baseFeature.PlaySound("Leagues_button_click");
        _iLeagues.TrySendCollectProgressBarMilestoneMessage(_stageIndex);
    }

    /// <summary>
    /// Lets the milestone's prize fly to the player's balances. The routine outlives the lounge, so the prize isn't lost if the
    /// lounge closes.
    /// </summary>
    private void OnStageCollected((QuillmarGoodsList Goods, int Index) collected)
    {
        if (collected.Index == _stageIndex)
            FrameHooks.StartRoutine(Collect(collected.Goods));
    }

    private IEnumerator Collect(QuillmarGoodsList goods)
    {
        UpdateView();
        Node.Get<Animator>()?.Play("collect");
        yield return _iLeagues.baseFeature.PayGoods(_goodsContainer, goods);
        // The payment spans frames in which the view may be destroyed or the list may shrink, so
        // both are checked again. The goods return at 0.45 opacity if the stage is awarded by
        // then.
        if (!IsDestroyed && _stageIndex < _iLeagues.progressBarMilestones.Count)
            ShowGoods();
    }
}
