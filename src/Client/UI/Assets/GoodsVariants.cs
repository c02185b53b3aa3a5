/*
 * Maps each key for a kind of goods and a place to the view that shows it. The table is written
 * the other way round, as a view with the keys that share it, and All turns it into a dictionary
 * from key to reference. ViewTemplateRegistry calls All once for each registry and offers the
 * result as goodsVariants. No view is read here, so a wrong file name shows up when its reference
 * is used.
 */
namespace Kestrune.Client.UI;

/// <summary>
/// The views in <c>content/views/goods</c> for each kind of goods and place. A place with a look of its own needs a file there,
/// and a line here.
/// </summary>
internal static class GoodsVariants
{
    private const string Folder = "goods/";

    /// <summary>
    /// A key may stand in one entry only: ToDictionary throws on a repeated key, and the registry
    /// then can't be constructed. Keys are compared exactly, including case, so SimpleGood_Minigame
    /// must be asked for with its small g, unlike Coins_MiniGame.
    /// </summary>
    private static readonly (string View, string[] Keys)[] Views =
    [
        (
            "coins",
            [
                "Coins_MiniGame",
                "Coins_Picker",
                "Coins_OneSize",
                "Gacha_Coins_Legend",
                "Monopoly_Coins_Tier",
                "Picker_Coins_Snake",
                "Picker_Coins_Collection",
            ]
        ),
        ("coinsLong", ["Coins_Long"]),
        ("coinsBeside", ["Picker_Coins_MJ", "Picker_Coins_Plan"]),
        ("coinsWon", ["Coins_Won"]),
        ("simpleWon", ["SimpleGood_Won"]),
        ("coinsAndGoods", ["Picker_Coins_Tier"]),
        ("voucher", ["Voucher_MiniGame", "Voucher_Picker", "Voucher_OneSize", "Picker_Voucher_Tier"]),
        ("voucherBeside", ["Picker_Voucher_MJ", "Picker_Voucher_Plan"]),
        ("voucherFree", ["Gacha_Voucher_Legend"]),
        ("voucherOffered", ["Voucher_Offered"]),
        ("voucherBought", ["Voucher_Bought"]),
        (
            "pack",
            ["Pack_MiniGame", "Pack_Picker", "Pack_OneSize", "Picker_Pack_Tier", "Picker_Pack_MJ", "Picker_Pack_Plan"]
        ),
        (
            "simple",
            [
                "SimpleGood_OneSize",
                "SimpleGood_Topical",
                "SimpleGood_Minigame",
                "SimpleGood_Normal",
                "Picker_Simple_Tier",
            ]
        ),
        ("simpleOffered", ["SimpleGood_Offered"]),
        ("packOffered", ["Pack_Offered"]),
        ("simpleBeside", ["Picker_Simple_MJ", "Picker_Simple_Plan"]),
        (
            "gems",
            [
                "MiniGameSecondaryCurrency_MiniGame",
                "MiniGameSecondaryCurrency_Picker",
                "MiniGameMainCurrency_MiniGame",
                "MiniGameMainCurrency_Picker",
            ]
        ),
        (
            "hammer",
            ["MiniGameHammer", "Hammer_OneSize", "Picker_Hammer_Tier", "Picker_Hammer_MJ", "Picker_Hammer_Plan"]
        ),
        ("rolls", ["MiniGameMR", "MR_OneSize", "Picker_MR_Tier", "Picker_MR_MJ", "Picker_MR_Plan"]),
        ("heart", ["Topical_Heart", "Legend_TopicalHeart"]),
        ("adsRemoval", ["AdsRemoval_OneSize"]),
        ("board", ["Board_OneSize"]),
        ("booster", ["Booster_OneSize"]),
        ("bingoItem", ["BingoItem_OneSize"]),
        ("bingoBooster", ["BingoBooster_OneSize"]),
        ("inGameBooster", ["IngameBooster_OneSize", "Picker_InGameBoosters_Tier"]),
    ];

    /// <summary>
    /// Each key gets a reference of its own, even where keys share a view: Coins_Picker and
    /// Coins_OneSize both have the path goods/coins, but their IsLoaded states are separate.
    /// </summary>
    public static Dictionary<string, SceneObjectRef> All() =>
        Views
            .SelectMany(entry => entry.Keys.Select(key => (key, view: new SceneObjectRef(Folder + entry.View))))
            .ToDictionary(entry => entry.key, entry => entry.view);
}
