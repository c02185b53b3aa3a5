/*
 * Turns a good into a view on screen, filled with the good's amount, name or other details. Create
 * looks up the good's TypeCode in a dictionary built once from the ordered list, and the entry
 * found there runs its own function. That function has the GoodsPlace instantiate a template under
 * its Parent, then hands the good's values to the new view through Init. A code that isn't listed
 * still gets a plain view if the good is a SimpleGood. Null means that nothing is shown, so
 * callers have to expect it.
 */
namespace Kestrune.Client.Economy;

/// <summary>Makes the items that show goods.</summary>
internal static class GoodsItems
{
    /// <summary>
    /// The kinds of goods other than coins, in the order in which a <see cref="MiniGameGoodsContainer"/> shows them.
    /// </summary>
    public static IReadOnlyList<GoodsItem> InOrder { get; } =
    [
        new(GoodCollectiblePack.CODE, GoodsType.Pack, CreatePack),
        new(GoodVoucher.CODE, GoodsType.Voucher, CreateVoucher),
        new(GoodBoard.CODE, GoodsType.Board, CreateBoard),
        new(GoodCollectiblesBooster.CODE, GoodsType.Booster, CreateBooster),
        new(GoodBingoBooster.CODE, GoodsType.BingoBooster, CreateBingoBooster),
        new(GoodAdsRemoval.CODE, GoodsType.adsRemoval, CreateAdsRemoval),
        new(GoodInGameBooster.CODE, GoodsType.InGameBooster, CreateInGameBooster),
        Simple(GoodBingoItem.CODE, GoodsType.BingoItems),
        Simple(GoodMonopolyRoll.CODE, GoodsType.MonopolyRolls),
        Simple(GoodPicker.CODE, GoodsType.Hammer),
        Simple(GoodTopicalHeart.CODE, GoodsType.topicalHeart),
        Simple(GoodGemAlt.CODE, GoodsType.MiniGameSecondaryCurrency),
        Simple(GoodGem.CODE, GoodsType.MiniGameSecondaryCurrency),
        Simple(GoodCraftingSpins.CODE, GoodsType.CraftingSpins),
        Simple(GoodCraftingTokens.CODE, GoodsType.CraftingItems, GoodCraftingTokens.NAME),
        Simple(GoodSnLRegularRoll.CODE, GoodsType.SnLRegular),
        Simple(GoodAchievementsMultiDay.CODE, GoodsType.AchievementsMultiDay),
        Simple(GoodAchievementsDaily.CODE, GoodsType.AchievementsDaily),
        Simple(GoodTileMatchingFlips.CODE, GoodsType.tileMatchingFlips),
        Simple(GoodTileMatchingBoosterHammer.CODE, GoodsType.tileMatchingBoosterHammer),
        Simple(GoodTileMatchingBoosterTwin.CODE, GoodsType.tileMatchingBoosterTwin),
        Simple(GoodTileMatchingBoosterPlusOne.CODE, GoodsType.tileMatchingBoosterPlusOne),
        Simple(FormulaGuessGood.CODE, GoodsType.FormulaGood),
        Simple(FormulaStoreGood.CODE, GoodsType.FormulaGood),
        Simple(GoodBattlepass.CODE, GoodsType.Battlepass),
        new(GoodBag.CODE, GoodsType.Chest, CreateChest),
        Simple(GoodPuzzle.CODE, GoodsType.Puzzle),
        Simple(GoodStickerPicks.CODE, GoodsType.StickerPicks),
    ];

    /// <summary>
    /// Static initializers run from top to bottom, so this has to stay below InOrder, which would
    /// otherwise still be null here. ToDictionary throws on a repeated key: two entries may share a
    /// GoodsType, as the two gem entries do, but not a code.
    /// </summary>
    private static readonly Dictionary<string, GoodsItem> ByCode = InOrder.ToDictionary(item => item.Code);

    /// <summary>Makes the item that shows a good; null for a good that can't be shown.</summary>
    public static GoodsItemView? Create(GoodsPlace place, QuillmarGood good) =>
        ByCode.TryGetValue(good.TypeCode, out var item) ? item.Create(place, good)
        : good is SimpleGood ? CreateSimple(place, good.GoodName, good.Quantity, place.Templates.showQuantity)
        : null;

    /// <summary>
    /// Builds an entry whose good needs only a name and an amount. A quantity of 0 or less gives
    /// null, and Create then returns that null without trying its SimpleGood branch, because the
    /// code was found. A given name replaces the good's own GoodName.
    /// </summary>
    private static GoodsItem Simple(string code, GoodsType type, string? name = null) =>
        new(
            code,
            type,
            (place, good) =>
                good.Quantity > 0
                    ? CreateSimple(place, name ?? good.GoodName, good.Quantity, place.Templates.showQuantity)
                    : null
        );

    /// <summary>
    /// Takes showQuantity as an argument instead of reading it from the templates, so that chests
    /// can decide by their amount.
    /// </summary>
    private static GoodsItemView? CreateSimple(GoodsPlace place, string name, long quantity, bool showQuantity)
    {
        // Null when the place has no such template or the component isn't found in it; Init is
        // then skipped and the null goes back to the caller.
        var view = place.Create<SimpleGoodView>(place.Templates.simpleGoodTemplate);
        view?.Init(name, quantity, showQuantity);
        return view;
    }

    /// <summary>
    /// Ignores the templates' showQuantity: one chest appears without a number, three chests with a
    /// 3.
    /// </summary>
    private static GoodsItemView? CreateChest(GoodsPlace place, QuillmarGood good) =>
        CreateSimple(place, good.GoodName, good.Quantity, good.Quantity > 1);

    private static GoodsItemView? CreatePack(GoodsPlace place, QuillmarGood good)
    {
        // The entry is chosen by TypeCode alone, so a good with this code must really be a
        // GoodCollectiblePack, or the cast throws. It does so before anything is instantiated.
        var pack = (GoodCollectiblePack)good;
        var view = place.Create<GoodsItemView_Pack>(place.Templates.packTemplate);
        view?.Init(
            pack.NumCardInPack,
            pack.MaxRarityNumCards,
            pack.MaxRarity,
            pack.IsJoker,
            pack.Quantity,
            place.Templates.showQuantity,
            place.ShowsPackCards
        );
        return view;
    }

    private static GoodsItemView? CreateVoucher(GoodsPlace place, QuillmarGood good)
    {
        var view = place.Create<GoodsItemView_Voucher>(place.Templates.voucherTemplate);
        // Without a view the arguments aren't evaluated either, so the cast runs only once a view
        // exists.
        view?.Init(((GoodVoucher)good).EntryCost, good.Quantity, place.Templates.showQuantity);
        return view;
    }

    /// <summary>
    /// Passes only the ID, so the view is told no amount.
    /// </summary>
    private static GoodsItemView? CreateBoard(GoodsPlace place, QuillmarGood good)
    {
        var view = place.Create<GoodsItemView_Board>(place.Templates.boardTemplate);
        view?.Init(good.ID);
        return view;
    }

    /// <summary>
    /// The view receives the ID as text, and the amount regardless of showQuantity.
    /// </summary>
    private static GoodsItemView? CreateBooster(GoodsPlace place, QuillmarGood good)
    {
        var view = place.Create<GoodsItemView_Booster>(place.Templates.booster);
        view?.Init($"{good.ID}", good.Quantity);
        return view;
    }

    private static GoodsItemView? CreateBingoBooster(GoodsPlace place, QuillmarGood good)
    {
        var view = place.Create<GoodsItemView_BingoBooster>(place.Templates.bingoBoosterTemplate);
        view?.Init(good.Quantity, place.Templates.showQuantity);
        // The ID tells the versions of this booster apart, as it does in GoodsModel's counts, and
        // here it selects the picture.
        view?.SetImage(good.ID);
        return view;
    }

    private static GoodsItemView? CreateAdsRemoval(GoodsPlace place, QuillmarGood good)
    {
        var view = place.Create<GoodsItemView_AdsRemoval>(place.Templates.adsRemovalTemplate);
        view?.Init(good.Quantity);
        return view;
    }

    private static GoodsItemView? CreateInGameBooster(GoodsPlace place, QuillmarGood good)
    {
        var view = place.Create<GoodsItemView_InGameBooster>(place.Templates.inGameBoosterTemplate);
        // Factor is read through GoodInGameBooster, so the code and the class of the good have to
        // match here, too.
        view?.Init(good.GoodName, good.Quantity, ((GoodInGameBooster)good).Factor);
        return view;
    }
}

/// <summary>A kind of goods, and the function that makes its item or returns null when there is nothing to show.</summary>
internal sealed record GoodsItem(string Code, GoodsType Type, Func<GoodsPlace, QuillmarGood, GoodsItemView?> Create);

/// <summary>Where the items for goods are created, and from which templates.</summary>
internal sealed record GoodsPlace(Node Parent, GoodsTemplates Templates, bool ShowsPackCards)
{
    /// <summary>
    /// Creates a view from a template and returns its component; null when this place has no template for such goods.
    /// </summary>
    public T? Create<T>(SceneObjectRef? template)
        where T : class => template?.Instantiate(Parent).Find<T>(includeInactive: true);
}
