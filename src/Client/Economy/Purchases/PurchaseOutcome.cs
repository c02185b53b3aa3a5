namespace Kestrune.Client.Economy;

/// <summary>How a purchase has ended, in the platform's store or on the web.</summary>
/// <param name="ExternalId">The name of the product at the platform's store, or else the id of the package.</param>
/// <param name="Result">What the purchase has brought; null for nothing.</param>
/// <param name="FailReason">Why the purchase has brought nothing; null for one that succeeded or is still under way.</param>
/// <param name="IsLate">Whether the payment has yet to be made or checked.</param>
/// <param name="IsRecovery">
/// Whether the player no longer waits for the purchase, for instance since it is from an earlier run.
/// </param>
/// <param name="Later">The final outcome, when the server has yet to check the payment.</param>
/// <param name="TransactionId">The number of a payment that has brought no goods.</param>
public sealed record PurchaseOutcome(
    string ExternalId,
    PurchaseResult? Result,
    PurchaseFailureReason? FailReason = null,
    bool IsLate = false,
    bool IsRecovery = false,
    IPromise<PurchaseOutcome>? Later = null,
    string TransactionId = ""
)
{
    public static PurchaseOutcome Failure(string externalId, PurchaseFailureReason reason, bool isRecovery = false) =>
        new(externalId, null, reason, IsRecovery: isRecovery);

    /// <summary>
    /// The outcome of a payment for which no goods have come. Unless the server has refused it, the payment is checked again
    /// until it is accepted or refused.
    /// </summary>
    /// <param name="externalId">The name of the product at the platform's store, or else the id of the package.</param>
    /// <param name="error">Why there are no goods.</param>
    /// <param name="askAgain">Has the payment checked until the server accepts or refuses it.</param>
    /// <param name="isRecovery">Whether the player no longer waits for the purchase.</param>
    public static PurchaseOutcome Undelivered(
        string externalId,
        Exception error,
        Func<IPromise<PurchaseResult>> askAgain,
        bool isRecovery = false
    ) =>
        CommManager.IsUndecided(error)
            ? new(
                externalId,
                null,
                IsLate: true,
                IsRecovery: isRecovery,
                Later: askAgain().Then(result => new PurchaseOutcome(externalId, result, IsRecovery: true))
            )
            : Failure(externalId, PurchaseFailureReason.SignatureInvalid, isRecovery);
}
