namespace Kestrune.Client.Economy;

/// <summary>A payment that the server has yet to check.</summary>
/// <param name="EventId">The event that led to the purchase.</param>
/// <param name="PackageId">The package that was bought.</param>
/// <param name="TransactionId">The number of the payment at the store that has taken the money.</param>
/// <param name="InvoiceId">The game's own number of the purchase.</param>
/// <param name="ExtraData">The proof of the payment, where there is one.</param>
/// <param name="TrackingData">Where the player found the package.</param>
/// <param name="IsRecovery">
/// Whether the player no longer waits for the purchase, for instance since it was begun before the program started.
/// </param>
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
