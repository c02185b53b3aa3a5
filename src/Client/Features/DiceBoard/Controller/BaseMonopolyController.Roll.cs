/*
 * Runs a turn from the click to the last event. OnRollDiceClick only sends the request; the answer
 * reaches UpdateRollData, which writes the result into progress, books the prize and starts
 * OnDiceRollRoutine to show it all. The data is thus ahead of the screen during a turn. The end
 * dates of prison and double prize are held back until OnTurnEnd, because the routine still needs
 * their values from before the roll. One turn is shown at a time: a new answer abandons the
 * running one.
 */
using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The part of the dice board's controller that shows a turn: the die, the token's way, and what happens on the tile.
/// </summary>
public abstract partial class BaseMonopolyController
{
    private Routine? _diceRollRoutine;

    /// <summary>
    /// Whether the prize of a tile is being added to the balances. The number of rolls on the board already contains it.
    /// </summary>
    protected bool _dontUpdateRolls { get; private set; }

    public void OnRollDiceClick(bool isAutoRoll)
    {
        onRollClick.Raise();
        if (currentDiceAmount < 1)
        {
            onInsufficientDice.Raise(isAutoRoll);
            return;
        }
        Hold("a roll", comms.SendRollDiceCommand());
    }

    public void OnRollDiceMessageReceived(MonopolyRollDiceModel roll) => UpdateRollData(roll);

    public virtual void UpdateRollData(MonopolyRollDiceModel roll)
    {
        if (progress is not { } known)
            return;
        // The old routine must stop first, as it reads the same progress that is overwritten
        // below.
        AbandonTurn();
        AddRolls(-1);
        // Taken before the tile is overwritten; the routine needs it to see whether a prisoner
        // moves.
        var start = known.playerCurrentTile;
        activePlan!.diceBalance = known.diceAmount = roll.diceBalance;
        known.goBalance = roll.goBalance;
        known.tilePrize = roll.goods;
        known.bossAccumulatedDamage = roll.bossAccumulatedDamage;
        // This is the tile where the turn ends, after any slide or teleport, not the one the die
        // led to.
        known.playerCurrentTile = roll.nextNewPlayerTile;
        known.outOfPrisonPrice = roll.outOfPrisonPrice;
        // Must follow the assignments above, since it reads the prize and the current tile.
        TryUpdateGoods();
        _diceRollRoutine = baseFeature.StartRoutine(OnDiceRollRoutine(known, roll, start));
    }

    /// <summary>Adds the prize of a tile to the player's balances, before the turn shows it.</summary>
    protected virtual void TryUpdateGoods()
    {
        if (
            progress?.tilePrize is not { } prize
            || GetCurrentTileType() is not (eTileType.realGood or eTileType.randomPack or eTileType.wheel)
        )
            return;
        // While this is set, BgMonopolyController's CountRolls ignores changed goods. Otherwise it
        // would count won rolls on top of a number that already has them.
        _dontUpdateRolls = true;
        try
        {
            baseFeature.UpdateGoods(prize);
        }
        catch (Exception error)
        {
            // The error is only logged, so the turn is still shown.
            QuillmarLogger.Error($"{GetType().Name} failed updating goods with exception {error}");
        }
        finally
        {
            _dontUpdateRolls = false;
        }
    }

    private IEnumerator OnDiceRollRoutine(MonopolyProgressModel known, MonopolyRollDiceModel roll, int start)
    {
        using var turn = Hold("a turn");
        onTurnStart.Raise();
        // An equal end date means that the double prize was already known before this roll, even
        // if its time has just run out. With 900 stored, an answer of 900 counts as doubled; a new
        // date of 1500 doesn't, unless a double prize is still active.
        var isDoubled =
            known.isDoublePrizeActive
            || (roll.doublePrizeEndDate > 0 && roll.doublePrizeEndDate == known.doublePrizeEndDate);
        var wasInPrison = known.isInPrison;
        // A prisoner moves only if the roll names another tile: from 10, an answer of 10 stays and
        // 14 moves.
        var isMoving = !wasInPrison || roll.newPlayerTile != start;
        if (GetSubView<IMonopolyDiceRoller>() is { } roller)
            yield return roller.RollDiceRoutine(roll.dice1, wasInPrison);
        // An end date above 0 without a move means that the player stays in prison, perhaps short
        // of the gems to pay.
        if (wasInPrison && !isMoving && roll.prisonEndDate > 0)
            CheckImsMonopolyGems();
        else if (wasInPrison)
            yield return LeavePrisonByRoll(known, roll);
        if (isMoving)
            yield return MoveCharacterRoutine(roll.newPlayerTile, roll.nextNewPlayerTile);
        GetSubView<IMonopolyDiceRoller>()?.HideDice();
        // Skipped for a token that stayed, or the prison tile would be handled as a new landing.
        if (isMoving)
            yield return HandleTileLanding(roll, isDoubled);
        OnTurnEnd(known, roll);
        turn.Dispose();
        onTurnEnd.Raise();
    }

    private IEnumerator MoveCharacterRoutine(int newTile, int nextTile)
    {
        if (GetSubView<ICharacter>() is not { } character)
            yield break;
        yield return character.MoveCharacter(newTile, eMoveType.regular);
        // If the die leads to 7 and the turn ends on 3, the token walks to 7 first; the type of
        // tile 7 decides between sliding and teleporting.
        if (nextTile != newTile)
            yield return character.MoveCharacter(
                nextTile,
                GetTileType(newTile) == eTileType.banana ? eMoveType.banana : eMoveType.teleport
            );
    }

    private IEnumerator HandleTileLanding(MonopolyRollDiceModel roll, bool isDoubled)
    {
        var tileType = GetCurrentTileType();
        if (GetBoardView() is { } board)
            yield return board.OnTileLand(playerCurrentTile, tileType);
        switch (tileType)
        {
            case eTileType.realGood or eTileType.randomPack:
                // Started without waiting, so the turn can end while the goods are still being
                // shown.
                if (GetSubView<ICharacter>() is { } character)
                    baseFeature.StartRoutine(character.OnTileGoodsReceived());
                break;
            case eTileType.attackBoss:
                yield return OnLandedOnAttackBossTile(roll);
                break;
            case eTileType.doublePrize:
                OnLandedOnDoubleTile(roll, isDoublePrizeActive);
                break;
            case eTileType.prison:
                yield return OnLandedOnPrisonTile(roll);
                break;
            case eTileType.wheel:
                yield return OnLandedOnWheelTile(roll, isDoubled);
                break;
        }
    }

    private void OnTurnEnd(MonopolyProgressModel known, MonopolyRollDiceModel roll)
    {
        _diceRollRoutine = null;
        known.prisonEndDate = roll.prisonEndDate;
        StartPrisonTimer(roll.prisonEndDate);
        // Compared before the stored date is replaced, so the timer starts anew only for a changed
        // date.
        if (roll.doublePrizeEndDate != known.doublePrizeEndDate)
            StartDoublePrizeTimer(roll.doublePrizeEndDate);
        known.doublePrizeEndDate = roll.doublePrizeEndDate;
        onDicesAmountChanged.Raise();
    }

    /// <summary>Ends the turn that is being shown, if there is one.</summary>
    /// <returns>Whether a turn was being shown.</returns>
    private bool AbandonTurn()
    {
        if (_diceRollRoutine is not { IsDone: false } running)
            return false;
        baseFeature.StopRoutine(running);
        _diceRollRoutine = null;
        // The stopped routine no longer gets to hide the die itself, so that is done here.
        GetSubView<IMonopolyDiceRoller>()?.HideDice();
        GetCameraView()?.ReturnToApporiateNormalCamera();
        return true;
    }
}
