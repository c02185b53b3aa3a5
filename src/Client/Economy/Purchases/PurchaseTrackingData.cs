namespace Kestrune.Client.Economy;

/// <summary>Data that goes back to the message service with a purchase.</summary>
/// <param name="imsMetaData">The metadata that came with the offer.</param>
/// <param name="imsOriginMetaData">The metadata of the message that opened the one with the offer.</param>
/// <param name="imsActionValue">The value of the offer's button.</param>
/// <param name="popupIndex">The index of the message's popup.</param>
/// <param name="clientMetaData">The client's own additions.</param>
public readonly record struct PurchaseTrackingData(
    string imsMetaData = "",
    string imsOriginMetaData = "",
    IMSActionValue? imsActionValue = null,
    int popupIndex = 0,
    string clientMetaData = ""
);
