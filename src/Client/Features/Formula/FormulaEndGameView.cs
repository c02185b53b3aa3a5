namespace Kestrune.Client.Features.Formula;

/// <summary>At the end of a game: the guesses that it has brought.</summary>
public sealed class FormulaEndGameView : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _amountText = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        _container.Active =
            Bg.C.formula.awardedFormulaGuessesModel is { awardedFeatureCurrency: > 0 } award
            && award.gameId == Bg.M.game.gameId;
        if (_container.Active)
            _amountText.Text = $"+{Bg.C.formula.awardedFormulaGuessesModel!.awardedFeatureCurrency}";
    }
}
