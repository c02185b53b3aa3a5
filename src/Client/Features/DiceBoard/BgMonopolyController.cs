namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The dice board; no plan is active, and rolls wait for the next one.</summary>
public class BgMonopolyController
{
    public int dicesAmount { get; private set; }

    public void TryUpdateDicesAmountFromGoods(QuillmarGoodsList goods) =>
        dicesAmount += goods.GetQuantityOfType<GoodMonopolyRoll>();
}
