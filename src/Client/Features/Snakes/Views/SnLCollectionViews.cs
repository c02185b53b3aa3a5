namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The base of notices about won prizes in snakes and ladders. A prize that wasn't collected is shown again when the player comes
/// back.
/// </summary>
public abstract class SnLCollectionView : PrizeNotice<BaseSnLController>
{
    protected override string sound => SnLLounge.SOUND_CONFETTI;

    protected abstract void SendCollect();

    /// <summary>Also listens to the progress, which tells of a prize when the answer to the roll was lost.</summary>
    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanChanged, UpdateView);
    }

    protected sealed override void Collect()
    {
        services.PlaySound(SnLLounge.SOUND_BUTTON_CLICK_COLLECT);
        SendCollect();
    }

    private void UpdateView()
    {
        if (isOn != isWaiting)
            ShowPopup();
    }
}

/// <summary>Shows the prize of the tier, when the token has reached the end of the board.</summary>
public sealed class SnLTierCollectionView : SnLCollectionView, ITierCollector
{
    protected override bool isWaiting => controller.tierState == SnLPlanProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.GetTierGoods() ?? new();

    protected override string nearer => Steps(controller.currentTier, controller.tiersAmount);

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onTierComplete, Show);
    }

    protected override void SendCollect() => controller.CollectTier();
}

/// <summary>Shows the prize of the plan, when the prize of the last tier was collected.</summary>
public sealed class SnLPlanCollectionView : SnLCollectionView, IPlanCollector
{
    protected override bool isWaiting =>
        controller.planState == SnLPlanProgressModel.STATE_COMPLETE
        && controller.tierState != SnLPlanProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.GetPlanGoods() ?? new();

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanCompleted, ShowNext);
    }

    protected override void SendCollect() => controller.CollectPlan();
}

/// <summary>Shows the prize of the exclusive stage, when the token has reached its end.</summary>
public sealed class SnLTierCollectionExclusiveView : SnLCollectionView, IExclusiveTierCollector
{
    protected override bool isWaiting =>
        controller is { isExclusiveStageActive: true, exclusiveTierState: SnLPlanProgressModel.STATE_COMPLETE };

    protected override QuillmarGoodsList goods => controller.GetExclusiveTierGoods() ?? new();

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onExclusiveTierComplete, Show);
        Listen(controller.onExclusiveStageStateChange, () => ShowPopup());
    }

    protected override void SendCollect() => controller.CollectExclusiveTier();
}
