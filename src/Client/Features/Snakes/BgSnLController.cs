namespace Kestrune.Client.Features.Snakes;

/// <summary>Snakes and ladders; no plan is active, and rolls wait for the next one.</summary>
public class BgSnLController
{
    public int regularRolls { get; private set; }

    public void TryUpdateRollsAmountFromGoods(QuillmarGoodsList goods) =>
        regularRolls += goods.GetQuantityOfType<GoodSnLRegularRoll>();
}
