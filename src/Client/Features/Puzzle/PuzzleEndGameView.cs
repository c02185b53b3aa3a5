namespace Kestrune.Client.Features.Puzzle;

/// <summary>At the end of a game: the pieces that it has brought.</summary>
public sealed class PuzzleEndGameView : EndGameAwardView
{
    protected override AwardedEndGameModel? award => Bg.C.puzzle.awardedPuzzlePiecesModel;
}
