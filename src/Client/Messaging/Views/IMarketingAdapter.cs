namespace Kestrune.Client.Messaging;

/// <summary>All that a view which came with a message asks of the game around it.</summary>
public interface IMarketingAdapter
{
    IBaseFeature baseFeature { get; }

    QuillmarRemoteAssetManager remoteAssetManager { get; }

    void LogError(string message);

    /// <summary>What a game of luck can give, one list for each prize.</summary>
    List<QuillmarGoodsList> ParseGoodsLists(IMSInteractionZone iZone);

    /// <param name="container">Emptied before; one that isn't there takes nothing.</param>
    /// <param name="goodsType">"coins_OneSize" shows coins among the goods, anything else leaves them out.</param>
    void PopulateGoods(Node? container, QuillmarGoodsList? goods, string goodsType);

    /// <summary>Does what the button of an offer does; how that ends is told to the popup.</summary>
    void ExecuteOffer(IMSInteractionZone iZone, int offerIndex);

    /// <inheritdoc cref="ExecuteOffer"/>
    void ExecuteAction(IMSInteractionZone iZone, int actionIndex);

    CashierItem ParseCashierItem(IMSInteractionZone iZone, int offerIndex);

    string GetPriceText(CashierItem item);

    /// <summary>The bundle that the player can put together.</summary>
    DiyOfferData ParseDiyOfferData(IMSInteractionZone iZone, int offerIndex);

    /// <summary>The package that holds just these options.</summary>
    IPromise<IMSActionValue> GetDiyOffer(IMSInteractionZone iZone, IEnumerable<int> optionIds);

    /// <summary>Buys it; how that ends is told to the popup.</summary>
    void BuyDiyPackage(IMSActionValue package, IMSInteractionZone iZone);
}
