namespace Kestrune.Client.Messaging;

/// <summary>What the views that come with messages need from the game.</summary>
public interface IMarketingAdapter
{
    IBaseFeature baseFeature { get; }

    QuillmarRemoteAssetManager remoteAssetManager { get; }

    void LogError(string message);

    /// <summary>The prizes of a game of luck, one list of goods for each.</summary>
    List<QuillmarGoodsList> ParseGoodsLists(IMSInteractionZone iZone);

    /// <param name="container">The node that shows the goods; null shows nothing.</param>
    /// <param name="goods">The goods that replace those in the container; null changes nothing.</param>
    /// <param name="goodsType">"coins_OneSize" shows coins among the goods, anything else leaves them out.</param>
    void PopulateGoods(Node? container, QuillmarGoodsList? goods, string goodsType);

    /// <summary>Carries out the action of an offer's button, without waiting for its end.</summary>
    void ExecuteOffer(IMSInteractionZone iZone, int offerIndex);

    /// <summary>Carries out an action of a message, without waiting for its end.</summary>
    void ExecuteAction(IMSInteractionZone iZone, int actionIndex);

    CashierItem ParseCashierItem(IMSInteractionZone iZone, int offerIndex);

    string GetPriceText(CashierItem item);

    /// <summary>Reads which options a bundle has that the player puts together.</summary>
    DiyOfferData ParseDiyOfferData(IMSInteractionZone iZone, int offerIndex);

    /// <summary>Asks the server for the package that has exactly the chosen options.</summary>
    IPromise<IMSActionValue> GetDiyOffer(IMSInteractionZone iZone, IEnumerable<int> optionIds);

    /// <summary>Starts the purchase of a bundle that the player has put together.</summary>
    void BuyDiyPackage(IMSActionValue package, IMSInteractionZone iZone);
}
