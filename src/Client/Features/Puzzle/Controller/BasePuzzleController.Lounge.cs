using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>The puzzle's lounge: what the player does there, and how the server's answers are shown.</summary>
public abstract partial class BasePuzzleController
{
    public const int MAX_FTUE_SHOW_COUNT = 3;

    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 1;

    /// <summary>The key of the number that the present picture had when the player last opened the lounge.</summary>
    private const string LAST_PICTURE_KEY = "PUZZLE_LAST_PICTURE";

    private readonly OfferPause _offerPause = new(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT);

    private eViewState _currentViewState;
    private int _ftueHandPieceIndex;

    /// <summary>
    /// The number of puzzle pieces that the player has left after opening a piece, while the lounge still shows the number
    /// before; otherwise null.
    /// </summary>
    private int? _unseenBalance;

    private bool _isInFtue;

    /// <summary>
    /// Whether a picture has just been finished, and its prize or the way to the next picture is still being shown.
    /// </summary>
    private bool _isCompleting;

    /// <summary>Whether the introduction is shown, so that only one piece can be opened.</summary>
    public bool isInFtue => _isInFtue;

    /// <summary>
    /// Whether the introduction is due: the player can open the very first piece, and has seen the introduction fewer than
    /// three times.
    /// </summary>
    public bool needToShowPuzzleFtue =>
        baseFeature.LoadIntValue(ftueCountKey) < MAX_FTUE_SHOW_COUNT
        && isInFirstTier
        && !isInReactivation
        && !HasPlayerOpenedAnyPiece()
        && CanAffordAnyPiece();

    /// <summary>The key of the value that tells how often the player has seen the introduction.</summary>
    protected virtual string ftueCountKey => "PUZZLE_FTUE_COUNT_";

    protected abstract int TRIGGER_PUZZLE_INSUFFICIENT { get; }

    /// <summary>Called when the lounge has been built, and all its views know the controller.</summary>
    public void OnLoungePlaced()
    {
        (_currentViewState, isPlanComplete) = (eViewState.PuzzleMain, false);
        _offerPause.End();
        baseFeature.StartRoutine(Enter());

        IEnumerator Enter()
        {
            // A click now would lead somewhere else before the introduction begins.
            using var entrance = Hold("the entrance");
            yield return WaitUntilShown();
            baseFeature.PlaySound("puzzle_main_first_enter");
            if (GetSubView<IPuzzleAnimationManagerView>() is { } screens)
                yield return screens.PlayEnterMainView();
            GetSubView<PuzzleFtueInitializer>()?.TryCreateFtue();
            AnnounceNewRound();
        }
    }

    /// <summary>
    /// Closes the lounge. On the main screen the picture fades first, unless the lounge is busy.
    /// </summary>
    public override void ExitFeature()
    {
        if (
            isLoungeOpen
            && isInteractable
            && _currentViewState == eViewState.PuzzleMain
            && GetSubView<IPuzzleAnimationManagerView>() is { } screens
        )
            baseFeature.StartRoutine(Leave(Hold("the way out")));
        else
            base.ExitFeature();

        // This isn't run as a show, since an answer of the server would end it, and the lounge would stay open.
        IEnumerator Leave(LoungeHold hold)
        {
            using (hold)
            {
                yield return screens.PlayExitMainView();
                base.ExitFeature();
            }
        }
    }

    public void ShowMainView() => ShowMainView(currentTierOrderId);

    /// <param name="tierIndex">The number of the picture, from 1.</param>
    public void ShowMainView(int tierIndex)
    {
        if (!isInteractable)
            return;
        baseFeature.PlaySound("puzzle_general_click");
        // With 0, the lounge also goes on to the next picture when this one is finished.
        currentViewTierIndex = tierIndex == currentTierOrderId ? 0 : tierIndex;
        onMainViewOpen.Raise();
        _show.Run("the way to a picture", GoTo(eViewState.PuzzleMain));
    }

    public void ShowGalleryView()
    {
        if (!isInteractable || isInFtue || _currentViewState == eViewState.Gallery)
            return;
        baseFeature.PlaySound("puzzle_gallery_enter");
        onGalleryOpen.Raise();
        _show.Run("the way to the gallery", GoTo(eViewState.Gallery));
    }

    /// <summary>
    /// Called for a click on a piece of the picture: asks the server to open it, or offers more pieces to a player with too few.
    /// </summary>
    public void TrySendUnlockPuzzlePieceMessage(int pieceIndex)
    {
        var name = GetType().Name;
        if (isInFtue && pieceIndex != _ftueHandPieceIndex)
            QuillmarLogger.Info($"{name} player in ftue ");
        else if (!currentPuzzleCosts.ContainsIndex(pieceIndex))
            QuillmarLogger.Error($"{name} {pieceIndex} is out of bounds. Cannot unlock piece.");
        else if (!CanAffordPiece(pieceIndex))
        {
            QuillmarLogger.Info($"{name} Cannot afford piece {pieceIndex}");
            OpenPurchasePuzzleInsufficient();
        }
        else if (IsPieceUnlocked(pieceIndex))
            QuillmarLogger.Error($"{name} Piece already unlocked piece: {pieceIndex}");
        else if (isInteractable)
            Hold("a piece", comms.SendUnlockPuzzlePieceCommand(pieceIndex));
    }

    /// <summary>
    /// Called when the server has opened a piece. Prizes are added to the player's balance when they are taken, or when the
    /// player leaves.
    /// </summary>
    public void OnUnlockPieceMessageReceived(PuzzleUnlockPieceModel unlocked)
    {
        foreach (var prize in (QuillmarGoodsList?[])[unlocked.tierJackpot, unlocked.planJackpot])
            if (prize != null)
                _owed.Add(prize);
        _unseenBalance = unlocked.puzzlePieceBalance;
        if (activePlan == null || progress == null || !isLoungeOpen)
        {
            ShowUnseenBalance();
            return;
        }
        activePlan.unlockPieceModel = unlocked;
        isPlanComplete = unlocked.planJackpot != null;
        var costs = unlocked.puzzleBlockCosts;
        var opened = Enumerable
            .Range(0, costs.Count)
            .FirstOrDefault(piece => costs[piece] == UNLOCKED_PIECE_COST && !IsPieceUnlocked(piece), -1);
        progress.puzzleBlockCosts = costs;
        _isCompleting = unlocked.tierJackpot != null;
        _show.Run("a piece that opens", UnlockPiece(opened, unlocked.tierJackpot));
    }

    /// <summary>
    /// Lets a prize fly from its notice to the player's balances. Does nothing if the balances have it already.
    /// </summary>
    public IEnumerator DeliverPrize(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    /// <summary>Called when the player has taken the prize for a finished picture.</summary>
    public void OnTierCollected() => _show.Run("the next picture", GoOn());

    /// <summary>Called when the player has taken the prize for finishing all pictures.</summary>
    public void OnPlanPrizesCollected() => _show.Run("all pictures", ShowAllComplete());

    /// <summary>Opens an offer of more pieces, or the store when there is none.</summary>
    public void OpenPurchasePuzzleInsufficient()
    {
        if (isInFtue || !isInteractable || !_offerPause.TryBegin())
            return;
        baseFeature.PlaySound("puzzle_insufficient_opened");
        TriggerIMSEvent(TRIGGER_PUZZLE_INSUFFICIENT);
    }

    /// <summary>Begins the introduction, in which only this piece can be opened.</summary>
    public void LockForFtue(int pieceIndex) => (_isInFtue, _ftueHandPieceIndex) = (true, pieceIndex);

    public void CompleteFtue()
    {
        baseFeature.SaveIntValue(ftueCountKey, baseFeature.LoadIntValue(ftueCountKey) + 1);
        _isInFtue = false;
    }

    public void ResetPuzzleFtueStoredCount() => baseFeature.SaveIntValue(ftueCountKey, 0);

    /// <summary>
    /// Says why the pictures are covered, when the player comes back for the first time after finishing all of them.
    /// </summary>
    private void AnnounceNewRound()
    {
        var isNew = baseFeature.LoadIntValue(LAST_PICTURE_KEY) != actualCurrentTier;
        baseFeature.SaveIntValue(LAST_PICTURE_KEY, actualCurrentTier);
        if (isNew && isInReactivation && isInFirstTier)
            GetSubView<IErrorDialog>()
                ?.ShowDialog(
                    Bg.M.text.GetText("puzzle plan completed title"),
                    Bg.M.text.GetText("puzzle quest out of time body"),
                    null
                );
    }

    private IEnumerator GoTo(eViewState screen)
    {
        _currentViewState = screen;
        if (GetSubView<IPuzzleAnimationManagerView>() is { } screens)
            yield return screen == eViewState.Gallery
                ? screens.PlayExitMainToGalleryView()
                : screens.PlayExitGalleryToMainView();
    }

    private IEnumerator UnlockPiece(int piece, QuillmarGoodsList? prize)
    {
        if (GetSubView<IPuzzleMainView>() is { } main)
            yield return main.PlayPieceUnlockAnimation(piece);
        ShowUnseenBalance();
        onPuzzlePieceUnlocked.Raise();
        if (prize == null)
            yield break;
        if (GetSubView<IPuzzleAnimationManagerView>() is { } screens)
            yield return screens.PlayRevealPuzzleRoutine();
        if (GetSubView<IPuzzleTierPrizeView>() is { } card)
            yield return card.PlayTierPrizeViewCompleteAnimation();
        Hold("the prize of the picture");
        GetSubView<ITierCompletedView>()?.Show(prize);
    }

    /// <summary>Shows how many puzzle pieces the player has left after opening a piece, unless that is shown already.</summary>
    private void ShowUnseenBalance()
    {
        if (_unseenBalance is { } told)
            TryUpdatePuzzlePieceBalance(told);
    }

    /// <summary>Leads to the prize for all pictures if the player has won it, otherwise to the next picture.</summary>
    private IEnumerator GoOn()
    {
        if (activePlan?.unlockPieceModel?.planJackpot is { } greatPrize)
        {
            // The strip that counts the last prize would otherwise leave before the prize has landed.
            yield return PrizeAmount.WaitUntilRead();
            GetSubView<IPlanCompletedView>()?.Show(greatPrize);
            yield break;
        }
        if (GetSubView<IPuzzleAnimationManagerView>() is { } screens)
            yield return screens.PlayNewTierUnlockRoutine(currentTierOrderId);
        EndCompletion();
        HoldUntilAnswered("the next picture", comms.SendGetPlanProgressCommand);
    }

    private IEnumerator ShowAllComplete()
    {
        onPlanCollectRoutineStart.Raise();
        if (GetSubView<IPuzzleAnimationManagerView>() is { } screens)
            yield return screens.PlayPlanCompleteGalleryAnimation(currentTierOrderId);
        EndCompletion();
        Free();
    }

    private void EndCompletion() => (_isCompleting, _currentViewState) = (false, eViewState.Gallery);
}
