using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>
/// Collects what stages, tiers and the road have won. What the server has paid is kept at once, and shown then; whoever leaves meanwhile
/// has it all the same.
/// </summary>
public abstract partial class BaseMilestoneController
{
    private readonly OwedGoods _owed;

    /// <summary>What is asked of the server once a prize was seen, or when the player leaves before.</summary>
    private Action? _next;

    public Signal onStageComplete { get; } = new();

    public Signal onTierComplete { get; } = new();

    /// <summary>The road was walked to its end, and all of it is paid.</summary>
    public Signal onPlanComplete { get; } = new();

    /// <param name="stageOrderId">Counted from 1.</param>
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
        // A tier without a prize of its own is over with its last stage.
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

    /// <summary>Lets goods fly from where they are shown, unless they are counted already.</summary>
    internal IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    private string StateOf(int stageOrderId) => progress?.stageStates.ElementAtOrDefault(stageOrderId - 1) ?? "";

    private bool CanCollect(string state) => isInteractable && state == MilestoneProgressModel.STATE_COMPLETE;

    /// <summary>An answer may come twice, or a progress has told it before. Then there is nothing more to show.</summary>
    private static bool WasTold(string state) => state == MilestoneProgressModel.STATE_AWARDED;

    /// <summary>The server has paid it. An answer that doesn't say what, means what was promised.</summary>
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

    /// <summary>A prize was paid; now it is shown.</summary>
    /// <param name="show">None without a view for it.</param>
    /// <param name="goods">What is paid.</param>
    /// <param name="goesOn">There is another tier.</param>
    private void Show(IEnumerator? show, QuillmarGoodsList goods, bool goesOn)
    {
        if (goesOn && activePlan is { } plan)
            plan.currentTier++;
        _next =
            planState == MilestoneProgressModel.STATE_AWARDED ? EndPlan
            // The next prize, or the next tier.
            : tierState != MilestoneProgressModel.STATE_IN_PROGRESS ? SendGetProgressCommand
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
        // If no view has shown them.
        _owed.Pay(goods);
        if (planState == MilestoneProgressModel.STATE_AWARDED)
        {
            ExitFeature();
            yield break;
        }
        if (goesOn && GetSubView<MilestoneTransitionView>() is { } mist)
            yield return mist.TransitionToIdleOn();
        prize.Dispose();
        GoOn();
    }

    private void GoOn()
    {
        var next = _next;
        _next = null;
        next?.Invoke();
    }

    /// <summary>The road was walked to its end. Tables give nothing any more.</summary>
    private void EndPlan()
    {
        tableConfigs = null;
        onPlanComplete.Raise();
        SendGetPlanCommand();
    }
}
