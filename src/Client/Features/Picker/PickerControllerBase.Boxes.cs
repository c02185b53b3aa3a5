using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The way from a click on a box to what it brings, and on to the next tier.</summary>
public abstract partial class PickerControllerBase
{
    private const float PlanPrizeDelay = 0.9f;

    private readonly OwedGoods _owed;

    /// <summary>A box has shown what was in it.</summary>
    public Signal<PickerActionModel> onBoxBreak { get; } = new();

    /// <summary>The cup was found: the tier is won.</summary>
    public Signal onJackpotItemFound { get; } = new();

    /// <summary>The last tier's prize was collected, and the plan's one waits.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal<QuillmarGoodsList> onDisqualify { get; } = new();

    public Signal onInsufficientPickers { get; } = new();

    /// <summary>The one that the player has clicked last.</summary>
    public int clickedBoxIndex { get; private set; }

    public void OnBoxClick(int index)
    {
        clickedBoxIndex = index;
        Hold("a box", comms.SendOpenBoxCommand(index, currentFactor));
    }

    /// <summary>The show goes on while other messages are handled; it ends with the lounge.</summary>
    public virtual void OnActionDataReceived(PickerActionModel action)
    {
        if (action.actionType == PickerActionType.OpenBox)
        {
            if (isLoungeOpen)
            {
                _owed.Add(action.awardedGoods);
                _owed.Add(action.miniJackpotAwardedGoods);
            }
            UpdatePicksAmount(action.totalPickers, action.awardedGoods, action.miniJackpotAwardedGoods);
        }
        if (!isLoungeOpen)
        {
            // Nobody sees it, but it is won.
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

    /// <summary>Lets goods that a box or a jackpot shows fly to where they are counted, if they aren't already.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    /// <summary>Everything that came with a box was seen: hosts that count pickers by what the server says do it now.</summary>
    protected virtual void OnBoxShown(PickerActionModel action) => UpdatePicksAmount(action.totalPickers);

    private IEnumerator OpenBoxRoutine(PickerActionModel action)
    {
        using var show = Hold("a box that opens");
        currentFactor = _factor;
        if (progress is not { } state || state.boxesState.ElementAtOrDefault(clickedBoxIndex) == 0)
        {
            // The server knows better which boxes are closed. An answer that comes twice pays once.
            _owed.Forget(action.awardedGoods);
            _owed.Forget(action.miniJackpotAwardedGoods);
            SendGetProgressCommand();
            yield break;
        }
        state.boxesState[clickedBoxIndex] = 0;
        activePlan!.boxWasBrokenInThisSession = true;
        if (FindOn<IBoxesContainer>(boxes => boxes.isOn) is { } boxes)
            yield return boxes.OnBoxBreakAsync(action);
        // Meanwhile everything was laid out anew, as the server has it now.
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
        // One prize after the other.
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

    /// <summary>The next tier is laid out behind a curtain.</summary>
    private IEnumerator GoOn()
    {
        if (GetSubView<TransitionScreenView>() is { } curtain)
            yield return curtain.TransitionToIdleOn();
        HoldUntilAnswered("the next tier", comms.SendGetPlanProgressCommand);
    }

    /// <summary>Of several views of a kind, the one that is used.</summary>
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
