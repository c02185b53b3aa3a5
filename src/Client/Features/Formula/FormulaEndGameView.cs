namespace Kestrune.Client.Features.Formula;

/// <summary>At the end of a game: the guesses that it has brought.</summary>
public sealed class FormulaEndGameView : EndGameAwardView
{
    protected override AwardedEndGameModel? award => Bg.C.formula.awardedFormulaGuessesModel;
}
