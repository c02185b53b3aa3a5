namespace Kestrune.Client.Economy;

/// <summary>The purchase that is under way.</summary>
/// <param name="method">Who is to take the money.</param>
/// <param name="eventId">The event that led to it.</param>
/// <param name="packageId">What the player wants.</param>
/// <param name="trackingData">Where he found it.</param>
/// <param name="price">In dollars.</param>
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

    /// <summary>0 as long as there is none.</summary>
    public long InvoiceId { get; set; }

    /// <summary>The web store takes the money.</summary>
    public bool isExternal => _hasOffer || method == PurchaseMethod.DirectExternal;

    /// <summary>The player prefers what the web store gives for the same price.</summary>
    public void SetExternalOfferData(ExternalOfferData offer)
    {
        _hasOffer = true;
        ActionValue = offer.externalOfferActionValue;
        PackageId = offer.externalOfferActionValue.Value;
    }

    public override string ToString() =>
        $"purchaseMethod:{method} packageId:{PackageId} eventId:{eventId} isExternal:{isExternal} price:{price}";
}
