namespace Kestrune.Client.Features.Puzzle;

/// <summary>Shows how many puzzle pieces the player has, with a button that offers more.</summary>
public sealed class PuzzleItemBalanceView : FeatureBalanceView<BasePuzzleController>
{
    [FromView]
    private readonly Label _puzzleItemBalanceText = null!;

    [FromView]
    private readonly Button _openPuzzleOfferButton = null!;

    protected override Label text => _puzzleItemBalanceText;

    protected override long balance => controller.puzzlePieceBalance;

    protected override void OnModel()
    {
        _openPuzzleOfferButton.OnClick.Add(controller.OpenPurchasePuzzleInsufficient);
        Listen(controller.onPuzzlePieceBalanceChanged, () => UpdateBalance(animate: true));
        // More pieces are of no use before the pictures are covered again.
        Listen(controller.onPlanCollectRoutineStart, () => _openPuzzleOfferButton.Node.Active = false);
        UpdateBalance(animate: false);
    }
}

/// <summary>Shows how long the puzzle's plan still runs, except while the main screen shows a finished picture.</summary>
public sealed class PuzzleTimerView : LoungeTimerView
{
    protected override string overTitle => "puzzle out of time header";

    protected override string overText => "puzzle quest out of time body";

    protected override void OnModel()
    {
        base.OnModel();
        var puzzle = (BasePuzzleController)controller;
        Listen(puzzle.onMainViewOpen, () => Node.Active = !puzzle.isInCompletedView);
        Listen(puzzle.onGalleryOpen, () => Node.Active = true);
    }
}
