using System.Collections;
using System.Runtime.CompilerServices;

namespace Kestrune.Client.Features.Milestone;

/// <summary>
/// Collects the prizes of stages, tiers and the whole road. A prize that the server has paid is counted even if the player leaves
/// before having seen it.
/// </summary>
public abstract partial class BaseMilestoneController
{
    private readonly OwedGoods _owed;

    /// <summary>What follows once a prize has been shown or the lounge is closed; null for nothing.</summary>
    private Action? _next;

    public Signal onStageComplete { get; } = new();

    public Signal onTierComplete { get; } = new();

    /// <summary>Raised when the player has reached the end of the road, and all its prizes are paid.</summary>
    public Signal onPlanComplete { get; } = new();

    /// <param name="stageOrderId">The number of the stage, from 1.</param>
    public void CollectStage(int stageOrderId)
    {
        if (CanCollect(StateOf(stageOrderId)))
            Hold("the prize of a stage", comms.SendCollectStageJackpotCommand(stageOrderId));
    }

    public void CollectTier()
    {
        if (CanCollect(tierState))
            Hold("the prize of a tier", comms.SendCollectTierJackpotCommand());
    }

    public void CollectPlan()
    {
        if (CanCollect(planState))
            Hold("the prize of the plan", comms.SendCollectPlanJackpotCommand());
    }

    public void OnCollectStageMessageReceived(MilestoneCollectionModel collected)
    {
        var number = collected.stageOrderId > 0 ? collected.stageOrderId : progress?.stageOrderId ?? 1;
        if (WasTold(StateOf(number)))
            return;
        var goods = Owe(collected, progress?.stagesJackpots.ElementAtOrDefault(number - 1));
        ApplyCollectionStates(collected);
        if (progress is { } known && number <= known.stageCount)
            known.stageStates[number - 1] = MilestoneProgressModel.STATE_AWARDED;
        activePlan?.hasCompletedStage = progress?.hasCompletedStage == true;
        // A tier without a prize of its own ends with the prize of its last stage.
        var goesOn =
            tierState == MilestoneProgressModel.STATE_AWARDED && planState == MilestoneProgressModel.STATE_IN_PROGRESS;
        Show(ShowStage(number - 1, goods), goods, goesOn);
    }

    public void OnCollectTierMessageReceived(MilestoneCollectionModel collected)
    {
        if (WasTold(tierState))
            return;
        var goods = Owe(collected, tierGoods);
        ApplyCollectionStates(collected);
        progress?.tierState = MilestoneProgressModel.STATE_AWARDED;
        var goesOn = planState == MilestoneProgressModel.STATE_IN_PROGRESS;
        // From the road's end on, games bring nothing more.
        if (!goesOn)
            SendGetTableConfigCommand();
        Show(ShowTier(goods), goods, goesOn);
    }

    public void OnCollectPlanMessageReceived(MilestoneCollectionModel collected)
    {
        if (WasTold(planState))
            return;
        var goods = Owe(collected, planGoods);
        ApplyCollectionStates(collected);
        Show(GetSubView<MilestoneCollectionPlanView>()?.CollectionRoutine(goods), goods, goesOn: false);
    }

    /// <summary>
    /// Lets goods fly from the container to the player's balances. Does nothing if the balances have them already.
    /// </summary>
    internal IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    /// <summary>
    /// Collects the prizes of stages that still wait for a player in the lounge. Those of further tiers come with the next plan.
    /// </summary>
    protected override void OnPlanTimerEnd()
    {
        if (isLoungeOpen && !isTimeUp)
            for (var stage = 1; stage <= stageCount; stage++)
                if (StateOf(stage) == MilestoneProgressModel.STATE_COMPLETE)
                    Hold("a last prize", comms.SendCollectStageJackpotCommand(stage));
        base.OnPlanTimerEnd();
    }

    private string StateOf(int stageOrderId) => progress?.stageStates.ElementAtOrDefault(stageOrderId - 1) ?? "";

    private bool CanCollect(string state, [CallerMemberName] string caller = "")
    {
        if (!isInteractable)
            QuillmarLogger.Info($"{GetType().Name} {caller} called but controller isn't interactable,returning");
        return isInteractable && state == MilestoneProgressModel.STATE_COMPLETE;
    }

    /// <summary>Whether the client knows already that a prize was paid. An answer that comes twice is then ignored.</summary>
    private static bool WasTold(string state) => state == MilestoneProgressModel.STATE_AWARDED;

    /// <summary>
    /// Keeps the goods that the server has paid until they are added to the player's balances. An answer without goods means the
    /// promised ones.
    /// </summary>
    private QuillmarGoodsList Owe(MilestoneCollectionModel collected, QuillmarGoodsList? promised)
    {
        var goods = collected.awardedGoods is { Goods.Count: > 0 } told ? told : promised ?? new();
        _owed.Add(goods);
        return goods;
    }

    private void ApplyCollectionStates(MilestoneCollectionModel collected)
    {
        if (activePlan is not { } plan)
            return;
        if (collected.planState != "")
            plan.planState = collected.planState;
        if (plan.progress is not { } known)
            return;
        if (collected.planState != "")
            known.planState = collected.planState;
        if (collected.tierState != "")
            known.tierState = collected.tierState;
    }

    private IEnumerator ShowStage(int index, QuillmarGoodsList goods)
    {
        if (
            popup?.Node.FindAll<MilestoneStageView>(includeInactive: true).Find(view => view.stageIndex == index) is
            { } stage
        )
            yield return stage.CollectionRoutine(goods);
        onStageComplete.Raise();
        if (tierState == MilestoneProgressModel.STATE_AWARDED)
            onTierComplete.Raise();
    }

    private IEnumerator ShowTier(QuillmarGoodsList goods)
    {
        yield return GetSubView<MilestoneCollectionTierView>()?.CollectionRoutine(goods);
        onTierComplete.Raise();
    }

    /// <summary>Shows a paid prize if the lounge is open, and then goes on with what follows.</summary>
    /// <param name="show">The routine that shows the prize; null without a view for it.</param>
    /// <param name="goods">The goods that were paid.</param>
    /// <param name="goesOn">Whether another tier follows.</param>
    private void Show(IEnumerator? show, QuillmarGoodsList goods, bool goesOn)
    {
        if (goesOn && activePlan is { } plan)
            plan.currentTier++;
        _next =
            planState == MilestoneProgressModel.STATE_AWARDED ? EndPlan
            // At a tier's end, the progress brings the next prize or the next tier.
            : tierState != MilestoneProgressModel.STATE_IN_PROGRESS ? AskForNext
            : null;
        if (isLoungeOpen)
            baseFeature.StartRoutine(ShowToItsEnd(show, goods, goesOn));
        else
            GoOn();
    }

    private IEnumerator ShowToItsEnd(IEnumerator? show, QuillmarGoodsList goods, bool goesOn)
    {
        using var prize = Hold("a prize");
        yield return show;
        // Goods that no view has delivered would otherwise be missing from the player's balances.
        _owed.Pay(goods);
        if (planState == MilestoneProgressModel.STATE_AWARDED)
        {
            // Otherwise the player is still told that time is up, and then leaves.
            if (!isTimeUp)
                ExitFeature();
            yield break;
        }
        if (goesOn && !isTimeUp && GetSubView<MilestoneTransitionView>() is { } mist)
            yield return mist.TransitionToIdleOn();
        prize.Dispose();
        // When time is up, the prizes of several stages fly together, and what follows would break off those that still do.
        if (isInteractable)
            GoOn();
    }

    private void GoOn()
    {
        var next = _next;
        _next = null;
        next?.Invoke();
    }

    /// <summary>Asks for the next prize or the next tier, until the server answers or the player leaves.</summary>
    private void AskForNext() => HoldUntilAnswered("the next tier", comms.SendGetMilestonePlanProgressCommand);

    /// <summary>Called when all prizes of the road are paid: tables give nothing any more, and the plan is asked for again.</summary>
    private void EndPlan()
    {
        tableConfigs = null;
        onPlanComplete.Raise();
        SendGetPlanCommand();
    }
}
