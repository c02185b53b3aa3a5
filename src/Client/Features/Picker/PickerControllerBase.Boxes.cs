using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Opens boxes, shows their content, and leads the player on to the next tier.</summary>
public abstract partial class PickerControllerBase
{
    private const float PlanPrizeDelay = 0.9f;

    private readonly OwedGoods _owed;

    /// <summary>Raised when a box has broken, with what it held.</summary>
    public Signal<PickerActionModel> onBoxBreak { get; } = new();

    /// <summary>Raised when the cup was found, which wins the tier.</summary>
    public Signal onJackpotItemFound { get; } = new();

    /// <summary>Raised when the last tier's prize was collected, and the plan's prize waits.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal<QuillmarGoodsList> onDisqualify { get; } = new();

    public Signal onInsufficientPickers { get; } = new();

    /// <summary>The number of the box that the player has last tried to open, from 0.</summary>
    public int clickedBoxIndex { get; private set; }

    /// <summary>How many times the player has tried to open a box, with or without a picker.</summary>
    public int boxClicks { get; private set; }

    public void OnBoxClick(int index)
    {
        boxClicks++;
        clickedBoxIndex = index;
        Hold("a box", comms.SendOpenBoxCommand(index, currentFactor));
    }

    /// <summary>
    /// Called with the server's answer when the player has opened a box or collected a prize. An open lounge shows the result;
    /// otherwise the won goods are only added to the player's balances.
    /// </summary>
    public virtual void OnActionDataReceived(PickerActionModel action)
    {
        if (action.actionType == PickerActionType.OpenBox)
        {
            if (isLoungeOpen)
            {
                Owe(action.awardedGoods);
                Owe(action.miniJackpotAwardedGoods);
            }
            UpdatePicksAmount(action.totalPickers, action.awardedGoods, action.miniJackpotAwardedGoods);
        }
        if (!isLoungeOpen)
        {
            // The goods are won, even if no view shows them.
            baseFeature.UpdateGoods(action.awardedGoods);
            baseFeature.UpdateGoods(action.miniJackpotAwardedGoods);
            return;
        }
        if (action.actionType == PickerActionType.OpenBox)
            ReportBox(action.awardedGoods);
        baseFeature.StartRoutine(
            action.actionType switch
            {
                PickerActionType.CollectTier => CollectTierJackpotRoutine(),
                PickerActionType.CollectPlan => CollectPlanJackpotRoutine(),
                _ => OpenBoxRoutine(action),
            }
        );
    }

    /// <summary>
    /// Lets the goods of a box or a jackpot fly to the player's balances. Does nothing if the balances have them already.
    /// </summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    /// <summary>
    /// Called when a box has broken: updates the number of pickers, unless the host counts them in another way.
    /// </summary>
    protected virtual void OnBoxShown(PickerActionModel action) => UpdatePicksAmount(action.totalPickers);

    /// <summary>Notes goods that the lounge will deliver. A gem, the cup or an empty box isn't delivered.</summary>
    private void Owe(QuillmarGoodsList goods)
    {
        if (goods.Goods.Exists(good => good is not GoodFake))
            _owed.Add(goods);
    }

    private IEnumerator OpenBoxRoutine(PickerActionModel action)
    {
        using var show = Hold("a box that opens");
        currentFactor = _factor;
        if (progress is not { } state || state.boxesState.ElementAtOrDefault(clickedBoxIndex) == 0)
        {
            // The server's boxes differ from the shown ones, or the answer has come twice. It must not pay twice.
            _owed.Forget(action.awardedGoods);
            _owed.Forget(action.miniJackpotAwardedGoods);
            SendGetProgressCommand();
            yield break;
        }
        state.boxesState[clickedBoxIndex] = 0;
        activePlan!.boxWasBrokenInThisSession = true;
        if (FindOn<IBoxesContainer>(boxes => boxes.isOn) is { } boxes)
            yield return boxes.OnBoxBreakAsync(action);
        // The boxes were laid out anew meanwhile.
        if (progress != state)
            yield break;
        onBoxBreak.Raise(action);
        yield return UpdateMiniJackpots(action);
        if (progress != state)
            yield break;
        OnBoxShown(action);
        show.Dispose();
        if (action.awardedGoods.IsJackpotItem())
        {
            state.tierState = PickerProgressModel.TIER_STATE_COMPLETE;
            onJackpotItemFound.Raise();
        }
        if (action.awardedGoods.IsDisqualifyItem())
            onDisqualify.Raise(action.awardedGoods);
        else if (action.totalPickers == 0)
            onInsufficientPickers.Raise();
    }

    private IEnumerator UpdateMiniJackpots(PickerActionModel action)
    {
        foreach (var changed in action.miniJackpots)
        {
            var index = progress!.miniJackpots.FindIndex(known => known.type == changed.type);
            if (index < 0 || action.awardedGoods.GetGemId() != changed.type)
                continue;
            progress.miniJackpots[index] = changed;
            if (GetSubView<IMiniJackpotGroup>() is { } group)
                yield return group.CollectionRoutine(
                    index,
                    action.miniJackpotAwardedGoods,
                    action.awardedGoods.GetGemQuantity()
                );
        }
    }

    private IEnumerator CollectTierJackpotRoutine()
    {
        using var show = Hold("the prize of a tier");
        if (GetSubView<ITierCollector>() is { } collector)
            yield return collector.CollectionRoutine();
        if (
            progress is not { } state
            || state.currentTier < state.tiersAmount
            || state.planState == PickerProgressModel.TIER_STATE_LOOP
        )
        {
            yield return GoOn();
            yield break;
        }
        // The plan's prize follows after that of the tier.
        yield return Wait.Seconds(PlanPrizeDelay);
        show.Dispose();
        onPlanCompleted.Raise();
    }

    private IEnumerator CollectPlanJackpotRoutine()
    {
        using var show = Hold("the prize of the plan");
        if (GetSubView<IPlanCollector>() is { } collector)
            yield return collector.CollectionRoutine();
        yield return GoOn();
    }

    /// <summary>Asks the server for the next boxes, behind a curtain if the lounge has one.</summary>
    private IEnumerator GoOn()
    {
        if (GetSubView<TransitionScreenView>() is { } curtain)
            yield return curtain.TransitionToIdleOn();
        HoldUntilAnswered("the next tier", comms.SendGetPlanProgressCommand);
    }

    /// <summary>The first view of a kind in the lounge that meets the condition; null when none does.</summary>
    private T? FindOn<T>(Predicate<T> isOn)
        where T : class => popup?.Node.FindAll<T>(includeInactive: true).Find(isOn);

    private void ReportBox(QuillmarGoodsList goods) =>
        baseFeature.Report(
            QuillmarPickerEvents.PickerBreakVase,
            (
                "vasePrize",
                string.Join(
                    ", ",
                    goods.Goods.Select(good => good is GoodFake ? $"{good.TypeCode}({good.ID})" : good.TypeCode)
                )
            ),
            ("muliplier", $"{currentFactor}")
        );
}
