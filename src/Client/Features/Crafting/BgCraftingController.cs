namespace Kestrune.Client.Features.Crafting;

/// <summary>The village builder; no plan is active, and spins and tokens wait for the next one.</summary>
public class BgCraftingController
{
    public int spins { get; private set; }

    public int tokens { get; private set; }

    public void TryUpdateCraftingFromGoods(QuillmarGoodsList goods)
    {
        spins += goods.GetQuantityOfType<GoodCraftingSpins>();
        tokens += goods.GetQuantityOfType<GoodCraftingTokens>();
    }
}
