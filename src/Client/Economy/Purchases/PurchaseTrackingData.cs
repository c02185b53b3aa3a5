namespace Kestrune.Client.Economy;

/// <summary>What goes back to the message service with a purchase.</summary>
/// <param name="imsMetaData">Metadata of the message or store page that offered the package.</param>
/// <param name="imsOriginMetaData">Metadata of the message that led there.</param>
/// <param name="imsActionValue">What the offer's button says.</param>
/// <param name="popupIndex">Which popup of the message it was.</param>
/// <param name="clientMetaData">What the client adds of its own.</param>
public readonly record struct PurchaseTrackingData(
    string imsMetaData = "",
    string imsOriginMetaData = "",
    IMSActionValue? imsActionValue = null,
    int popupIndex = 0,
    string clientMetaData = ""
);
