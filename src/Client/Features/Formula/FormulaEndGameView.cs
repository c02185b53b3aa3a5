namespace Kestrune.Client.Features.Formula;

/// <summary>At the end of a game: the guesses that it has brought.</summary>
public sealed class FormulaEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.formula.awardedFormulaGuessesModel;
}
