namespace Kestrune.Client.Economy;

/// <summary>The templates that show each kind of goods. Subclasses replace some of them for a certain place.</summary>
public class GoodsTemplates
{
    /// <summary>The version to use of each template that has several versions.</summary>
    public GoodsController.GoodsVariant goodsVariant { get; set; }

    /// <summary>The template of the item for coins; null when coins have no item of their own.</summary>
    public virtual SceneObjectRef? coinsTemplate => Variant(GoodsType.Coins);

    public virtual SceneObjectRef? voucherTemplate => Variant(GoodsType.Voucher);

    public virtual SceneObjectRef? heartsTemplate => Variant(GoodsType.MiniGameSecondaryCurrency);

    public virtual SceneObjectRef? starsTemplate => Variant(GoodsType.MiniGameMainCurrency);

    public virtual SceneObjectRef? packTemplate => Variant(GoodsType.Pack);

    public virtual SceneObjectRef? adsRemovalTemplate => Get("AdsRemoval_OneSize");

    public virtual SceneObjectRef? hammerTemplate => Get("MiniGameHammer");

    public virtual SceneObjectRef? monopolyRollsTemplate => Get("MiniGameMR");

    public virtual SceneObjectRef? boardTemplate => Get("Board_OneSize");

    public virtual SceneObjectRef? topicalHeartTemplate => Get("Topical_Heart");

    public virtual SceneObjectRef? booster => Get("Booster_OneSize");

    public virtual SceneObjectRef? bingoItemTemplate => Get("BingoItem_OneSize");

    public virtual SceneObjectRef? bingoBoosterTemplate => Get("BingoBooster_OneSize");

    public virtual SceneObjectRef? simpleGoodTemplate => Get("SimpleGood_OneSize");

    public virtual SceneObjectRef? inGameBoosterTemplate => Get("IngameBooster_OneSize");

    /// <summary>Whether items show the quantity of their goods.</summary>
    public virtual bool showQuantity => true;

    protected static SceneObjectRef Get(string key) => Bg.assets.templates.goodsVariants[key];

    private SceneObjectRef? Variant(GoodsType goodsType) => Bg.C.goods.GetGoodsTemplateVariant(goodsType, goodsVariant);
}
