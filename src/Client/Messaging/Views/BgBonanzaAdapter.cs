/*
 * Passes each request of a message or quest view on to the controllers and parsers reached through
 * Bg, and keeps no state of its own except one base feature object. Goods take two ways in, from
 * the adapter itself and from the nested feature class, and both end in the static Populate, so
 * they follow the same rules. A bundle that the player puts together takes two steps: GetDiyOffer
 * yields a package, which BuyDiyPackage then needs.
 */
namespace Kestrune.Client.Messaging;

/// <summary>Gives the views of messages and quests access to the game.</summary>
public sealed class BgBonanzaAdapter : IMarketingAdapter
{
    private const string WithCoins = "coins_OneSize";

    public IBaseFeature baseFeature { get; } = new BgBonanzaBaseFeature();

    /// <summary>
    /// Looked up at each access, whereas baseFeature is created once with the adapter.
    /// </summary>
    public QuillmarRemoteAssetManager remoteAssetManager => Bg.C.assetBundles.remoteAssetManager;

    public void LogError(string message) => Bg.ReportError(message);

    /// <summary>
    /// Empty content throws here, before the parser runs, so callers get an exception and not an
    /// empty list.
    /// </summary>
    public List<QuillmarGoodsList> ParseGoodsLists(IMSInteractionZone iZone) =>
        iZone.Content.Count == 0
            ? throw new FormatException($"{iZone} has no prizes")
            : new BgModelParser().ParseSpinPo(iZone).prizes;

    public void PopulateGoods(Node? container, QuillmarGoodsList? goods, string goodsType) =>
        Populate(container, goods, goodsType, CurrencyFormat.SHORT_GROUP);

    /// <summary>
    /// The offer's index is used unchanged as the action's index: offer 2 runs action 2.
    /// </summary>
    public void ExecuteOffer(IMSInteractionZone iZone, int offerIndex) => ExecuteAction(iZone, offerIndex);

    public void ExecuteAction(IMSInteractionZone iZone, int actionIndex) =>
        Bg.C.ims.imsHandler.ExecuteAction(iZone, actionIndex);

    public CashierItem ParseCashierItem(IMSInteractionZone iZone, int offerIndex) =>
        IMSModelParser.ParseCashierItem(iZone, offerIndex);

    public string GetPriceText(CashierItem item) => CashierExtensions.GetPriceText(item);

    public DiyOfferData ParseDiyOfferData(IMSInteractionZone iZone, int offerIndex) =>
        BgModelParser.ParseDiyOfferData(iZone, offerIndex);

    public IPromise<IMSActionValue> GetDiyOffer(IMSInteractionZone iZone, IEnumerable<int> optionIds) =>
        Bg.C.store.bgCommManager.GetDiyOffer(iZone.Metadata, optionIds);

    public void BuyDiyPackage(IMSActionValue package, IMSInteractionZone iZone)
    {
        // Both calls must get the same package.Value, while the event id and metadata come from
        // the message.
        Bg.C.store.Offer(package.Value, package.ExternalPackageId);
        Bg.C.store.BuyPackage(
            iZone.OpeningEventId,
            package.Value,
            new PurchaseTrackingData(iZone.Metadata, iZone.OriginMetadata, package, iZone.PopupIndex),
            PurchaseMethod.UserChoice
        );
    }

    private static void Populate(Node? container, QuillmarGoodsList? goods, string goodsType, CurrencyFormat format)
    {
        if (container == null || goods == null)
            return;
        // The match is exact and case-sensitive: "coins_OneSize" picks the templates with coins,
        // and "coins_onesize" or an empty text those without.
        GoodsTemplates templates =
            goodsType == WithCoins
                ? new PromotionGoodsTemplates_OneSizeWithCoins()
                : new PromotionGoodsTemplates_OneSizeWithoutCoins();
        Bg.C.goods.PopulateGoods(container, goods, templates, format, isCashier: true);
    }

    /// <summary>The game's services for features. Goods look as they do in promotions.</summary>
    private sealed class BgBonanzaBaseFeature : QMBGBaseFeature
    {
        protected override FeatureSkin skin { get; } = new();

        /// <summary>
        /// The location serves as the goods type, so only "coins_OneSize" shows coins here too.
        /// </summary>
        public override void PopulateGoods(Node container, QuillmarGoodsList goods, string location) =>
            Populate(container, goods, location, CurrencyFormat.SHORT_GROUP);

        public override void PopulateGoods(
            Node container,
            QuillmarGoodsList goods,
            string location,
            CurrencyFormat format
        ) => Populate(container, goods, location, format);
    }
}
