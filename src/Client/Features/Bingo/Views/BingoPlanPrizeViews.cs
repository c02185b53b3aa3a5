/*
 * Presents the plan's prize in two places, both governed by the controller's plan state. The small
 * view swaps between the prize and a text that it was won, and redraws on each plan change. The
 * notice offers the prize once the plan is complete and no completed card is left to collect, and
 * collecting sends a command through the controller.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>Shows the plan's prize, or that it was won.</summary>
public sealed class BingoPlanPrizeView : BingoLoungeModuleBase, IStaysWhileCollecting
{
    [FromView]
    private readonly Node _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!,
        _prizeWonContainer = null!;

    [FromView]
    private readonly Label _prizeWon = null!;

    public bool isClickable => false;

    protected override void OnSetModel()
    {
        services.LocaliseText(_prizeWon, "bingo plan complete");
        OnPlanChanged();
    }

    protected override void OnPlanChanged()
    {
        var isInProgress = controller.planState == BingoTierModel.STATE_IN_PROGRESS;
        _goodsContainer.Active = isInProgress;
        // Every state other than in progress counts as won here, so the text also shows while the
        // prize still waits to be collected.
        _prizeWonContainer.Active = !isInProgress;
        if (isInProgress && controller.GetPlanGoods() is { } goods)
            services.PopulateSmallPrize(_goodsContainer, _coins, _otherGoods, goods, eGoodsPrize.plan);
    }
}

/// <summary>Shows the plan's prize when enough cards are collected, until the player takes it.</summary>
public sealed class BingoPlanCollectionView : PrizeNotice<BaseBingoController>, IPlanCollector
{
    /// <summary>Whether the player can collect the prize now. Completed cards come first.</summary>
    protected override bool isWaiting =>
        controller.planState == BingoProgressModel.STATE_COMPLETE && !controller.hasCompletedTiers;

    /// <summary>
    /// An empty list stands in when the plan has no goods, so the base class needn't deal with
    /// null.
    /// </summary>
    protected override QuillmarGoodsList goods => controller.GetPlanGoods() ?? new();

    protected override string sound => "bingo_complete_firework";

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    protected override void OnModel()
    {
        base.OnModel();
        // Covers a plan that is completed while the lounge is already open.
        Listen(controller.onPlanCompleted, Show);
    }

    protected override void Collect() =>
        controller.Hold("the prize of the plan", controller.comms.SendCollectPlanCommand());
}
