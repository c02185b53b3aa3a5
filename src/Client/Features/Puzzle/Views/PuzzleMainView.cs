/*
 * Rebuilds the picture and its pieces from the controller whenever the plan changes or the main
 * screen opens. Each rebuild destroys the old template, so piece views are valid only until the
 * next one. The veil is set in the same pass through IPuzzleImageTransition, and a finished
 * picture gets no pieces at all.
 */
using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>
/// The main screen of the puzzle's lounge: a picture in its frame, covered by the pieces that the player hasn't opened yet.
/// </summary>
public sealed class PuzzleMainView : LoungeModule<BasePuzzleController>, IPuzzleMainView
{
    [FromView]
    private readonly Node _puzzleContainer = null!;

    [FromView]
    private readonly Picture _puzzleImage = null!,
        _puzzleFrame = null!;

    [FromView]
    private readonly Label _puzzleName = null!;

    private Node? _currentPuzzleTemplate;
    private IReadOnlyList<PuzzlePieceView> _puzzleItems = [];

    /// <summary>
    /// Null for an index out of range, and for every index while a finished picture is shown.
    /// </summary>
    public PuzzlePieceView? GetViewByIndex(int index) => _puzzleItems.ElementAtOrDefault(index);

    public IEnumerator PlayPieceUnlockAnimation(int pieceIndex)
    {
        if (GetViewByIndex(pieceIndex) is not { } piece)
            yield break;
        // Asks about the state after the unlock, so the controller must have recorded the piece
        // before this is called.
        var isLast = controller.IsAllPuzzlePiecesUnlocked();
        services.PlaySound(isLast ? "puzzle_last_piece_reveal" : "puzzle_piece_reveal_regular");
        // The caller waits for the last piece, but other pieces open in a routine of their own, so
        // the caller goes on at once.
        if (isLast)
            yield return piece.PlayLastPieceUnlockAnimation();
        else
            services.StartRoutine(piece.PlayUnlockAnimationRoutine());
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onMainViewOpen, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        // Another plan has begun, and its picture isn't known yet.
        if (controller.progress == null)
            return;
        var (tier, isRevealed) = (controller.currentViewTierIndex, controller.isInCompletedView);
        // Emptying the list with the template keeps GetViewByIndex from handing out destroyed
        // pieces.
        _currentPuzzleTemplate?.Destroy();
        (_currentPuzzleTemplate, _puzzleItems) = (null, []);
        _puzzleImage.Sprite = controller.GetCurrentPuzzleImage(tier);
        _puzzleFrame.Sprite = controller.GetMainBoardFrameSprite();
        services.LocaliseText(_puzzleName, $"puzzle picture {tier}");
        controller.GetSubView<IPuzzleImageTransition>()?.HandlePuzzleImageTransition(isRevealed);
        _puzzleContainer.Alpha = 1;
        if (!isRevealed)
            LayPieces();
    }

    private void LayPieces()
    {
        _currentPuzzleTemplate = controller.GetCurrentPuzzleTemplate()?.Create(_puzzleContainer);
        // Without a template or its PuzzlePiecesOrder the list stays empty and the picture
        // uncovered. A piece's position in the list is the index the controller knows it by.
        _puzzleItems = _currentPuzzleTemplate?.Get<PuzzlePiecesOrder>()?.GetOrderedPieces() ?? [];
        for (var i = 0; i < _puzzleItems.Count; i++)
            _puzzleItems[i].Init(controller, i, controller.TrySendUnlockPuzzlePieceMessage);
    }
}

/// <summary>The veil that dulls the picture until it is finished.</summary>
public sealed class PuzzleImageTransitionHelper : LoungeModule<BasePuzzleController>, IPuzzleImageTransition
{
    /// <summary>How clearly the picture is seen, from 0 to 1. Animations can change it.</summary>
    public float transitionValue
    {
        get;
        set
        {
            field = value;
            // The veil lies over the picture, so its alpha runs the other way: a value of 0.25
            // gives 0.75, and 1 makes the veil invisible.
            Node.Alpha = 1 - value;
        }
    }

    public void HandlePuzzleImageTransition(bool isRevealed) => transitionValue = isRevealed ? 1 : 0;

    protected override void OnModel() { }
}
