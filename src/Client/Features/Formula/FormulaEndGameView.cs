namespace Kestrune.Client.Features.Formula;

/// <summary>Shows at the end of a game how many guesses it has brought.</summary>
public sealed class FormulaEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.formula.awardedFormulaGuessesModel;
}
