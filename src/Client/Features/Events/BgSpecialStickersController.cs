namespace Kestrune.Client.Features.Events;

/// <summary>Special stickers; no plan is active, and picks wait for the next one.</summary>
public class BgSpecialStickersController
{
    public int picks { get; private set; }

    public void TryUpdatePicksFromGoods(QuillmarGoodsList goods) =>
        picks += goods.GetQuantityOfType<GoodStickerPicks>();
}
