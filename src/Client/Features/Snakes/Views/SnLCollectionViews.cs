namespace Kestrune.Client.Features.Snakes;

/// <summary>Base of the notices about a prize that was won. What the player still has to collect is shown again when he comes back.</summary>
public abstract class SnLCollectionView : PrizeNotice<BaseSnLController>
{
    protected override string sound => SnLLounge.SOUND_CONFETTI;

    protected abstract void SendCollect();

    /// <summary>An answer that was lost may have won it: the progress that comes then says so.</summary>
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

/// <summary>The token has reached the end of the board.</summary>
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

/// <summary>The last tier was collected: the prize of the plan.</summary>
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
        Listen(controller.onPlanCompleted, Show);
    }

    protected override void SendCollect() => controller.CollectPlan();
}

/// <summary>The token has reached the end of the exclusive stage.</summary>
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
