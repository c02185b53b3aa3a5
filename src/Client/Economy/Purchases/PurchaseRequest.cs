namespace Kestrune.Client.Economy;

/// <summary>A purchase that the player has started.</summary>
/// <param name="method">Who takes the money.</param>
/// <param name="eventId">The event that led to the purchase.</param>
/// <param name="packageId">The package that the player wants.</param>
/// <param name="trackingData">Where the player found the package.</param>
/// <param name="price">The price in dollars; 0 when it isn't known.</param>
public sealed class PurchaseRequest(
    PurchaseMethod method,
    int eventId,
    string packageId,
    PurchaseTrackingData trackingData,
    string price
)
{
    private bool _hasOffer;

    public PurchaseMethod purchaseMethod => method;

    public int EventId => eventId;

    public string PackageId { get; private set; } = packageId;

    public PurchaseTrackingData TrackingData => trackingData;

    public string Price => price;

    public IMSActionValue? ActionValue { get; private set; } = trackingData.imsActionValue;

    /// <summary>The popup that was open when the player began to buy; null when there was none.</summary>
    public BgPopupBase? Popup { get; } = Bg.C.popups.activePopup;

    /// <summary>The number of the invoice; 0 until the server has opened it.</summary>
    public long InvoiceId { get; set; }

    /// <summary>Whether the web store takes the money.</summary>
    public bool isExternal => _hasOffer || method == PurchaseMethod.DirectExternal;

    /// <summary>Takes over the web store's offer, which the player prefers to the package.</summary>
    public void SetExternalOfferData(ExternalOfferData offer)
    {
        _hasOffer = true;
        ActionValue = offer.externalOfferActionValue;
        PackageId = offer.externalOfferActionValue.Value;
    }

    public override string ToString() =>
        $"purchaseMethod:{method} packageId:{PackageId} eventId:{eventId} isExternal:{isExternal} price:{price}";
}
