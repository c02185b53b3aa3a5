namespace Kestrune.Client.Features.Formula;

/// <summary>The formula puzzle; no plan is active, and guesses wait for the next one.</summary>
public class BgFormulaController
{
    public int guesses { get; private set; }

    public void TryUpdateMainCurrencyFromGoods(QuillmarGoodsList goods) =>
        guesses += goods.GetQuantityOfType<FormulaGuessGood>();
}
