namespace Kestrune.Client.Economy;

/// <summary>Which view shows each kind of goods in a certain place. The sets for other places change some of them.</summary>
public class GoodsTemplates
{
    /// <summary>Which version is shown of the kinds that have several.</summary>
    public GoodsController.GoodsVariant goodsVariant { get; set; }

    /// <summary>None leaves the coins out.</summary>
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

    /// <summary>Whether items say how much there is of them.</summary>
    public virtual bool showQuantity => true;

    protected static SceneObjectRef Get(string key) => Bg.assets.templates.goodsVariants[key];

    private SceneObjectRef? Variant(GoodsType goodsType) => Bg.C.goods.GetGoodsTemplateVariant(goodsType, goodsVariant);
}
