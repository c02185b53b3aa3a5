using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Rolls the dice, and shows a turn as the server has decided it.</summary>
public abstract partial class BaseSnLController
{
    private const float OPEN_PURCHASE_AUTO_ROLL_DELAY = 2;
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 2;

    private Routine? _rollRoutine;
    private bool _isOpeningPurchaseWindow;

    /// <summary>
    /// Whether the player is being given goods from the regular board. Rolls among them aren't counted, since the server's number
    /// of rolls already contains them.
    /// </summary>
    protected bool dontUpdateRolls { get; private set; }

    /// <param name="isAutoRoll">Whether the button was set to roll automatically.</param>
    public void OnRegularRollDiceClick(bool isAutoRoll)
    {
        if (isExclusiveStageActive)
            ReportWrongStage(nameof(OnRegularRollDiceClick));
        else if (isInteractable && !isPrizeWaiting)
        {
            onRollClick.Raise();
            if (CanUseRollRegular())
                Hold("a roll", comms.SendRollDiceCommand());
            else
            {
                ReportEventInsufficient();
                OpenPurchaseDiceView(TRIGGER_SNL_INSUFFICIENT_ROLL, isAutoRoll);
            }
        }
    }

    public void OnExclusiveRollDiceClick()
    {
        if (!isExclusiveStageActive)
            ReportWrongStage(nameof(OnExclusiveRollDiceClick));
        else if (isInteractable && !isPrizeWaiting)
        {
            if (gemBalance >= exclusiveRollGemCost)
                Hold("a roll", comms.SendRollExclusiveDiceCommand());
            else
            {
                ReportEventInsufficient();
                OpenGemPurchaseView();
            }
        }
    }

    public void OpenGemPurchaseView() => OpenPurchaseDiceView(TRIGGER_INSUFFICIENT_GEM_BALANCE, false);

    /// <summary>Offers the player rolls or gems. Further calls are ignored until two seconds after the offer.</summary>
    public void OpenPurchaseDiceView(int trigger, bool isAutoRoll)
    {
        if (_isOpeningPurchaseWindow)
            return;
        _isOpeningPurchaseWindow = true;
        baseFeature.StartRoutine(OpenPurchaseRoutine(trigger, isAutoRoll ? OPEN_PURCHASE_AUTO_ROLL_DELAY : 0));
    }

    public void OnRollRegularDiceCommandReceived(SnlRollDiceModel roll) => UpdateRollData(roll, false);

    public void OnRollExclusiveDiceCommandReceived(SnLExclusiveRollDiceModel roll)
    {
        ReportExclusiveRoll(roll, exclusiveRollGemCost == 0);
        UpdateRollData(roll, true);
    }

    public virtual void UpdateRollData(SnlRollDiceModel roll, bool isExclusive)
    {
        if (progress is not { } known)
            return;
        AbandonTurn();
        if (!isExclusive)
            PayRegularRoll(known, roll);
        // The end of the turn would otherwise not notice that the token has reached the last tile.
        if (roll.rollResults.LastOrDefault(result => result.throwDiceLocations.Count > 0) is { } last)
            SetCurrentTile(last.throwDiceLocations[^1]);
        var isDoubled = isDoublePrizeIsActive && !isExclusive;
        TryStartDoubleTimer(roll.doublePrizeDuration);
        TryUpdateGoods(roll.rollResults, isExclusive);
        // The server's number of gems already contains those that were just won.
        if (isExclusive)
            PayExclusiveRoll((SnLExclusiveRollDiceModel)roll);
        _rollRoutine = baseFeature.StartRoutine(OnDiceRollRoutine(roll, isExclusive, isDoubled));
    }

    /// <summary>
    /// Gives the player the goods that a roll has won. The turn that follows only shows them. On the exclusive stage the goods are
    /// counted at the turn's end, since the number of gems beside the die would otherwise tell what it is about to show.
    /// </summary>
    protected virtual void TryUpdateGoods(IEnumerable<RollResultModel> results, bool isExclusive)
    {
        dontUpdateRolls = !isExclusive;
        try
        {
            foreach (var result in results)
                if (
                    result.awardedGoods is { Goods.Count: > 0 } goods
                    && TileTypes.GetTileType(goods)
                        is TileTypes.REAL_GOOD
                            or TileTypes.SPIN
                            or TileTypes.RANDOM_PACK
                            or TileTypes.RANDOM_GOOD
                )
                {
                    if (isExclusive)
                        _owed.Add(goods);
                    else
                        baseFeature.UpdateGoods(goods);
                }
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"{GetType().Name} failed updating goods with exception {error}");
        }
        finally
        {
            dontUpdateRolls = false;
        }
    }

    /// <summary>Changes the shown number of rolls by this amount.</summary>
    protected void AddRolls(int amount)
    {
        if (activePlan == null)
            return;
        activePlan.regularDiceBalance += amount;
        if (progress != null)
            progress.regularDiceBalance += amount;
        onRegularDiceChangeAmount.Raise();
    }

    private void PayExclusiveRoll(SnLExclusiveRollDiceModel roll)
    {
        UpdateGemsFromModel(roll.gemBalance);
        if (exclusive != null)
            exclusive.nextExclusiveSpinGemCost = roll.nextExclusiveSpinGemCost;
        onExclusiveGemCostChangeAmount.Raise();
    }

    private void PayRegularRoll(SnLPlanProgressModel known, SnlRollDiceModel roll)
    {
        // A dice mania costs nothing.
        AddRolls(roll.rollResults.Count > 1 ? 0 : -1);
        known.diceManaBalance = roll.diceManiaBalance;
        activePlan!.regularDiceBalance = known.regularDiceBalance = roll.diceBalance;
    }

    private void SetCurrentTile(int tileIndex)
    {
        if (!isExclusiveStageActive)
            progress!.playerCurrentTile = tileIndex;
        else if (exclusive != null)
            exclusive.playerCurrentTile = tileIndex;
    }

    private IEnumerator OnDiceRollRoutine(SnlRollDiceModel roll, bool isExclusive, bool isDoubled)
    {
        using var turn = Hold("a turn");
        onTurnStart.Raise();
        var button = isExclusive ? GetSubView<IExclusiveRollButton>() : (IRollButton?)GetSubView<IRegularRollButton>();
        if (button != null)
            yield return button.RollRoutine([.. roll.rollResults.Select(result => result.diceValue)]);
        yield return MoveCharacterRoutine(roll, isDoubled);
        _rollRoutine = null;
        if (isExclusive)
            OnTurnEndExclusive(turn);
        else
            OnTurnEndRegular(roll, turn);
    }

    private IEnumerator MoveCharacterRoutine(SnlRollDiceModel roll, bool isDoubled)
    {
        int? stop = null;
        foreach (var result in roll.rollResults)
        {
            if (result.throwDiceLocations.Count == 0)
                yield break;
            // A die that doesn't move the token may name the tile on which the token stands already.
            var hasMoved = result.throwDiceLocations[0] != stop;
            stop = result.throwDiceLocations[^1];
            if (!hasMoved)
                continue;
            if (GetCharacterView() is { } character)
                yield return character.MoveCharacter(result.throwDiceLocations, result.awardedGoods != null);
            yield return HandleTileLanding(result, isDoubled);
            isDoubled |= TypeOf(stop.Value) == TileTypes.DOUBLE_PRIZE;
        }
    }

    private void OnTurnEndRegular(SnlRollDiceModel roll, LoungeHold turn)
    {
        if (roll.rollResults.Count > 1)
            onDiceManiaBalanceChange.Raise();
        onRegularDiceChangeAmount.Raise();
        if (!_needToSendExclusiveProgress)
            turn.Dispose();
        if (currentTileIndex + 1 == tilesCount)
        {
            progress!.tierState = SnLPlanProgressModel.STATE_COMPLETE;
            onTierComplete.Raise();
        }
        if (_needToSendExclusiveProgress)
        {
            _needToSendExclusiveProgress = false;
            HoldUntilAnswered("the exclusive stage", comms.SendGetExclusiveStageDataCommand);
        }
        onRegularTurnEnd.Raise();
        onTurnEnd.Raise();
    }

    private void OnTurnEndExclusive(LoungeHold turn)
    {
        _owed.Pay();
        onExclusiveGemCostChangeAmount.Raise();
        turn.Dispose();
        if (currentTileIndex + 1 == tilesCount && exclusive != null)
        {
            exclusive.tierState = SnLPlanProgressModel.STATE_COMPLETE;
            onExclusiveTierComplete.Raise();
        }
        onExclusiveTurnEnd.Raise();
        onTurnEnd.Raise();
    }

    /// <summary>Breaks off the turn that is being shown, if there is one.</summary>
    /// <returns>Whether a turn was being shown.</returns>
    private bool AbandonTurn()
    {
        if (_rollRoutine is not { IsDone: false } running)
            return false;
        baseFeature.StopRoutine(running);
        _rollRoutine = null;
        _owed.Pay();
        return true;
    }

    private IEnumerator OpenPurchaseRoutine(int trigger, float delay)
    {
        yield return Wait.Seconds(delay);
        TriggerIMSEvent(trigger);
        yield return Wait.Seconds(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT);
        _isOpeningPurchaseWindow = false;
    }

    private void ReportWrongStage(string operation) =>
        QuillmarLogger.Error($"Tried to {operation} while exclusive stage state is:{isExclusiveStageActive}");
}
