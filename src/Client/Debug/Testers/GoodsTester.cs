using static Kestrune.Client.Debug.QuillmarTestGoodsExtensions;

namespace Kestrune.Client.Debug;

/// <summary>Cheats that show goods as after a purchase. The player gets them in this client only.</summary>
[CheatClass("Goods")]
public static class GoodsTester
{
    /// <param name="goodsType">The code of the kind, such as C for coins.</param>
    /// <param name="goodsQuantity">The number of goods.</param>
    /// <param name="goodsId">The id of the good; for packs, the highest rarity of their cards.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowGoods(string goodsType, int goodsQuantity, int goodsId = 0) =>
        Show(new QuillmarTestGoods(goodsType, goodsId, goodsQuantity));

    /// <summary>Shows a prize of money, one of packs and chests, and one for other features.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowPrizes()
    {
        Show(Coins(5000), Gems(10), Voucher(1));
        Show(Pack(2, maxRarity: 4), FakeChest(1, 1));
        Show(Picker(5), MonopolyRolls(3), Puzzle(2));
    }

    /// <summary>Shows a prize of five kinds at once.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowLargePrize() => Show(QuillmarTestGoodsUtils.GetGoodsList_Test1());

    private static void Show(params QuillmarTestGoods[] goods) =>
        Show(QuillmarTestGoodsUtils.CreateGoodsFromTestGoodsList(goods));

    private static void Show(QuillmarGoodsList goods) =>
        Bg.C.popups.DisplayPopup(
            PaymentSuccessfulPopup.Create(goods, PaymentSuccessfulPopup.PurchaseType.NativeStore),
            PopupDisplayMode.AddLast
        );
}
