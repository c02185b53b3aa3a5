namespace Kestrune.Client.Economy;

/// <summary>A payment that the server has yet to check.</summary>
/// <param name="EventId">The event that led to the purchase.</param>
/// <param name="PackageId">What was bought.</param>
/// <param name="TransactionId">The payment's number at whoever has taken the money.</param>
/// <param name="InvoiceId">Our own number of the purchase.</param>
/// <param name="ExtraData">The signed proof, where there is one.</param>
/// <param name="TrackingData">Where the player found it.</param>
/// <param name="IsRecovery">The purchase was begun before the program started.</param>
public sealed record Receipt(
    int EventId,
    string PackageId,
    string TransactionId,
    long InvoiceId,
    string ExtraData = "",
    PurchaseTrackingData TrackingData = default,
    bool IsRecovery = false
)
{
    public override string ToString() => $"id:{PackageId} recovery:{IsRecovery}";
}
