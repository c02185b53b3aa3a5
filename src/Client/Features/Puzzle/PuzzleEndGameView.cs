namespace Kestrune.Client.Features.Puzzle;

/// <summary>Shows at the end of a game how many puzzle pieces it has brought.</summary>
public sealed class PuzzleEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.puzzle.awardedPuzzlePiecesModel;
}
