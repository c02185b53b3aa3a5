using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>The introduction to the puzzle: explains what the pieces are for, and then points at the cheapest one.</summary>
public sealed class PuzzleFtueInitializer : LoungeGuideView<BasePuzzleController>
{
    [FromView]
    private readonly Node _card = null!;

    [FromView]
    private readonly Button _closeFtueButton = null!;

    private Action _darkenExit = () => { };
    private bool _isRead;

    public void TryCreateFtue()
    {
        if (controller.needToShowPuzzleFtue)
            Begin(Steps());
    }

    /// <summary>Ends the introduction if it is running, and counts it as seen.</summary>
    public void CompleteFtue()
    {
        if (!isActive && !controller.isInFtue)
            return;
        End();
        _darkenExit();
        _card.Active = false;
        controller.CompleteFtue();
    }

    protected override void OnModel()
    {
        base.OnModel();
        _closeFtueButton.OnClick.Add(() => _isRead = true);
        Listen(controller.onPuzzlePieceUnlocked, CompleteFtue);
        Listen(controller.onPlanChanged, OnPiecesLaid);
    }

    private IEnumerator Steps()
    {
        _isRead = false;
        var piece = controller.lowestCostPieceIndex;
        controller.LockForFtue(piece);
        Darken();
        // The introduction waits for certain clicks, and players must be able to leave instead.
        _darkenExit = controller.popup!.closeButton!.Node.PullUIForFtue(InLight);
        _card.Active = true;
        yield return Wait.Until(() => _isRead);
        _card.Active = false;
        PointAt(piece);
    }

    /// <summary>
    /// Called when the lounge has laid out the pieces anew: points at one of them again, or ends the introduction if one was
    /// opened meanwhile.
    /// </summary>
    private void OnPiecesLaid()
    {
        if (!controller.isInFtue || !_isRead)
            return;
        if (controller.HasPlayerOpenedAnyPiece())
            CompleteFtue();
        else
            PointAt(controller.lowestCostPieceIndex);
    }

    private void PointAt(int piece)
    {
        if (controller.GetSubView<IPuzzleMainView>()?.GetViewByIndex(piece) is { } view)
            Show(view.Node, "puzzle ftue piece");
        else
            CompleteFtue();
    }
}
