namespace Kestrune.Client.Features.Puzzle;

/// <summary>At the end of a game: the pieces that it has brought.</summary>
public sealed class PuzzleEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.puzzle.awardedPuzzlePiecesModel;
}
