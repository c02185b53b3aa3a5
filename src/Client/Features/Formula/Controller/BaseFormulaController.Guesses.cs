/*
 * Turns clicks on orbs into requests, and the server's answers into new progress and a show.
 * Requests go out only while the controller is interactable. An answer overwrites the progress at
 * once and the routines show the change afterwards, so old values needed for comparison are read
 * first. Won goods are put into _owed on arrival and paid as the show reaches them. A judged row
 * runs in GuessOrbRoutine, which _judgement keeps so that newer data can stop it.
 */
using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>
/// The part of the formula's controller that lays orbs into the row, takes them back, and shows what a judged row brings.
/// </summary>
public abstract partial class BaseFormulaController
{
    private const int INSUFFICIENT_2_FREE_SHELVES_REQUIRED_EMPTY_SLOTS = 2;
    private const int INSUFFICIENT_2_FREE_SHELVES_MAX_CURRENCY = 1;

    /// <summary>The routine that shows a judged row.</summary>
    private Routine? _judgement;

    /// <summary>
    /// Asks the server to lay an orb into the first free place of the row, which costs a guess. A player without guesses is
    /// offered some.
    /// </summary>
    /// <param name="orbIndex">The orb's place in the bank.</param>
    public void TrySendOrbGuessCommand(int orbIndex)
    {
        if (!isInteractable)
        {
            QuillmarLogger.Info($"{GetType().Name} TrySendOrbGuessCommand controller is not interactable");
            return;
        }
        // Comes after the check for interactivity, so that a click during a show doesn't open the
        // offer.
        if (!canAffordGuess)
        {
            QuillmarLogger.Info($"{GetType().Name} TrySendOrbGuessCommand not enough main currency");
            OpenBuyCurrencyPopup();
            return;
        }
        Hold("an orb", comms.SendGuessBallCommand(orbIndex));
    }

    /// <summary>Asks the server to take an orb back from the row, if it wasn't judged yet.</summary>
    /// <param name="currentGuessOrbIndex">The orb's place in the row.</param>
    public void TrySendOrbUndoCommand(int currentGuessOrbIndex)
    {
        if (!isInteractable)
        {
            QuillmarLogger.Info($"{GetType().Name} TrySendOrbUndoCommand controller is not interactable");
            return;
        }
        // A place outside the row gives null, which differs from notConfirmed and so is refused
        // like an empty or confirmed orb.
        var state = currentGuessRow.ElementAtOrDefault(currentGuessOrbIndex)?.state;
        if (state != FormulaOrbModel.eBankOrbState.notConfirmed)
        {
            QuillmarLogger.Info($"{GetType().Name} TrySendOrbUndoCommand cant undo currentGuessOrb.state:{state}");
            return;
        }
        Hold("an orb that comes back", comms.SendUndoBallCommand(currentGuessOrbIndex));
    }

    public void OnGuessMessageReceived(FormulaGuessOrbModel guess)
    {
        if (progress is not { } known)
            return;
        _judgement?.Stop();
        // Both are read through progress, so they have to be taken before the lines below replace
        // the misses and add the new row to the history.
        var (misses, lastRow) = (missBoosterBalance, lastTierHistoryRow);
        known.currentGuessRowState = guess.currentGuessRowState;
        known.bankOrbs = guess.bankOrbs;
        known.boosterMissProgress = guess.boosterMissProgress;
        // The predicate reads the row state assigned above, so this must follow it: a gift leaves
        // the list once the orb in its place is confirmed.
        known.giftIndexes.RemoveAll(IsCurrentGuessRowOrbConfirmed);
        Owe(guess);
        // The total has to include guesses won from the bar, though they aren't shown yet: a
        // balance of 4 with a win of 3 passes on 7. Without a win, 0 is added.
        TryUpdateMainBalance(guess.mainCurrencyBalance + AmountOfFirst(guess.missesBoosterGood));
        if (guess.lastFormulaAttempt is { } attempt)
        {
            AddLastAttemptToTierHistory(attempt);
            _judgement = baseFeature.StartRoutine(GuessOrbRoutine(guess, attempt, lastRow, misses));
        }
        else
            LayOrb(guess);
    }

    public void OnUndoMessageReceived(FormulaUndoGuessModel undo)
    {
        if (progress is not { } known)
            return;
        known.currentGuessRowState = undo.guessRowState;
        known.bankOrbs = undo.availableOrbs;
        TryUpdateMainBalance(undo.mainCurrencyBalance);
        baseFeature.StartRoutine(UndoOrb(undo.currentGuessOrbIndex, undo.bankOrbIndex));
    }

    /// <summary>Lets an orb fly into the row. The player may lay the next one meanwhile.</summary>
    private void LayOrb(FormulaGuessOrbModel guess)
    {
        onGuessOrbSequenceStart.Raise();
        if (GetSubView<IFormulaBankView>() is { } bank)
            baseFeature.StartRoutine(Fly(bank, guess, guess.currentGuessRowState));
    }

    /// <summary>
    /// The colour comes from the row passed in, because after a judgement the present row may
    /// already be that of the next guess; the judged show therefore passes the attempt.
    /// </summary>
    private static IEnumerator Fly(IFormulaBankView bank, FormulaGuessOrbModel guess, List<FormulaOrbModel> row) =>
        bank.MoveBankOrbToTargetRoutine(
            guess.bankOrbIndex,
            guess.currentGuessOrbIndex,
            row[guess.currentGuessOrbIndex].colorId
        );

    /// <summary>
    /// Shows the judgement in order: flight, feedback, misses, gifts, then the broken code or the
    /// move into the history. The last two parameters hold the state from before the answer, since
    /// progress is already new.
    /// </summary>
    private IEnumerator GuessOrbRoutine(
        FormulaGuessOrbModel guess,
        List<FormulaOrbModel> attempt,
        List<FormulaOrbModel>? lastRow,
        int lastMisses
    )
    {
        using var judgement = Hold("a judged row");
        var isFound = guess.tierGoods != null;
        Routine? missBar = null;
        try
        {
            onGuessOrbSequenceStart.Raise();
            onGuessFinalOrbSequenceStart.Raise();
            if (GetSubView<IFormulaBankView>() is { } bank)
                yield return Fly(bank, guess, attempt);
            // The second test catches a bar that was filled and ends on the same balance as
            // before, where the numbers alone would show no change.
            var hasMissed = missBoosterBalance != lastMisses || guess.missesBoosterGood != null;
            // Runs beside the feedback on the orbs and is waited for further down; the explanation
            // of misses must not start before the bar has finished.
            if (hasMissed)
                missBar = baseFeature.StartRoutine(HandleMissBoosterProgression(guess.missesBoosterGood));
            // Marks places that were already right in the previous row, so that new hits can be
            // told apart. If place 0 was confirmed before and 0 and 2 are now, the result is true,
            // false, false. On the first attempt lastRow is null and all are false.
            var wasConfirmed = attempt.Select((_, place) => IsConfirmed(lastRow?.ElementAtOrDefault(place))).ToArray();
            var row = GetSubView<IFormulaGuessRowView>();
            yield return row?.ShowFeedbackForOrb(attempt, wasConfirmed);
            if (hasMissed)
            {
                yield return missBar;
                yield return TryShowMissProgressFtue();
            }
            yield return HandleGiftsDelivery(guess);
            var sparks = row?.FlyConfirmedParticlesToSlotRoutine(attempt, wasConfirmed);
            if (isFound)
            {
                yield return sparks;
                yield return ShowBrokenCode(attempt, guess.tierGoods!);
            }
            else
            {
                // Without a found code the sparks fly while the row moves into the history; a
                // found code waits for them instead. They are null if there is no row view.
                if (sparks != null)
                    baseFeature.StartRoutine(sparks);
                yield return AddToHistory(attempt);
            }
        }
        finally
        {
            // Settles whatever the steps above didn't pay, for instance because a view was
            // missing. It also runs if a step throws or the iterator is disposed midway.
            missBar?.Stop();
            _owed.Pay();
            // Begins while the judgement's hold is still in place, so that the two overlap and no
            // gap is left before the next code is requested.
            if (isFound && isLoungeOpen)
                HoldUntilAnswered("the next code", comms.SendGetFormulaPlanProgressCommand);
        }
        // Releases the hold before an offer may open. The using disposes it again at the end, so a
        // second call has to be harmless.
        judgement.Dispose();
        if (!isFound)
            TryTriggerInsufficient2FreeShelves();
    }

    private IEnumerator ShowBrokenCode(List<FormulaOrbModel> code, QuillmarGoodsList prize)
    {
        yield return GetSubView<IFormulaBrokenView>()?.ShowCodeRoutine(code, prize);
        yield return GetSubView<IFormulaCorrectOrbsView>()?.FlyRunestoneToStoreCurrencyRoutine(tierJackpotGoodAmount);
        // Paid after the runestone's flight, so that the balance rises on its arrival and not
        // before.
        _owed.Pay();
        yield return GetSubView<TransitionScreenView>()?.TransitionToIdleOn();
    }

    private IEnumerator AddToHistory(List<FormulaOrbModel> attempt)
    {
        onNewHistoryRowAnimationMoveStarted.Raise();
        yield return GetSubView<IFormulaGuessHistoryView>()?.AnimateNewHistoryRowRoutine(attempt);
        onMoveBankOrbToTargetComplete.Raise();
    }

    /// <summary>
    /// Only a filled bar is waited for; a partial filling is started and the routine ends at once.
    /// </summary>
    private IEnumerator HandleMissBoosterProgression(QuillmarGoodsList? won)
    {
        if (GetSubView<IFormulaMissProgressView>() is not { } bar)
            yield break;
        if (won == null)
            bar.FillPartial();
        else
            yield return bar.FillComplete(won);
    }

    private IEnumerator HandleGiftsDelivery(FormulaGuessOrbModel guess)
    {
        // Gifts are collected one after another, and each is paid after its own show, so the
        // balances rise in steps.
        foreach (var gift in guess.giftGoods ?? [])
        {
            yield return GetSubView<IFormulaGiftSupriseCollectView>()?.CollectGiftRoutine(gift.orbIndex, gift.goods);
            _owed.Pay(gift.goods);
        }
    }

    private IEnumerator UndoOrb(int currentGuessOrbIndex, int bankOrbIndex)
    {
        using var move = Hold("an orb that comes back");
        onUndoMoveStart.Raise();
        yield return GetSubView<IFormulaBankView>()?.UndoOrbRoutine(currentGuessOrbIndex, bankOrbIndex);
        onMoveBankOrbToTargetComplete.Raise();
    }

    /// <summary>Remembers the goods that a judged row has brought, until they are shown and added to the balances.</summary>
    private void Owe(FormulaGuessOrbModel guess)
    {
        if (guess.missesBoosterGood != null)
            _owed.Add(guess.missesBoosterGood);
        foreach (var gift in guess.giftGoods ?? [])
            _owed.Add(gift.goods);
        if (guess.tierGoods != null)
            _owed.Add(guess.tierGoods);
    }

    private void AddLastAttemptToTierHistory(List<FormulaOrbModel> attempt)
    {
        var rows = progress!.tierHistory;
        // Makes room for one row: with a limit of 20, the 21st attempt pushes out the oldest. The
        // test for more than 0 keeps RemoveAt off an empty list if the limit is 0.
        if (rows.Count > 0 && rows.Count >= maxHistoryRecord)
            rows.RemoveAt(0);
        rows.Add(attempt);
    }

    /// <summary>Offers guesses to a player who has at most one left while exactly two places of the row are free.</summary>
    private void TryTriggerInsufficient2FreeShelves()
    {
        // Has to run after the owed goods are paid, because mainCurrencyBalance leaves out guesses
        // still being shown; otherwise a player who has just won some could be offered more.
        if (
            mainCurrencyBalance <= INSUFFICIENT_2_FREE_SHELVES_MAX_CURRENCY
            && GetEmptyGuessRowOrbCount() == INSUFFICIENT_2_FREE_SHELVES_REQUIRED_EMPTY_SLOTS
        )
            OpenPurchaseView(TRIGGER_INSUFFICIENT_2_FREE_SHELVES);
    }

    /// <summary>Stops showing a judged row, since a newer progress may have other orbs.</summary>
    private void AbandonShow()
    {
        _judgement?.Stop();
        _judgement = null;
    }

    private static bool IsConfirmed(FormulaOrbModel? orb) => orb?.state == FormulaOrbModel.eBankOrbState.confirmed;
}
