namespace Kestrune.Client.Economy;

/// <summary>How a purchase has ended, whoever took the money.</summary>
/// <param name="ExternalId">What was bought, by the name that it has where it was paid.</param>
/// <param name="Result">What it has brought; null for nothing.</param>
/// <param name="FailReason">Why it has brought nothing.</param>
/// <param name="IsLate">The payment is under way, and brings the goods later.</param>
/// <param name="IsRecovery">Nobody waits for it any more: it was begun before the program started, or its answer got lost.</param>
/// <param name="Later">How it ends after all, once the server answers.</param>
/// <param name="TransactionId">The payment's number, when something was paid for nothing.</param>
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
    /// Something was paid, and the server hasn't handed the goods over. Only when it has refused them is that a failure: a payment
    /// that couldn't be checked is checked again until it is.
    /// </summary>
    /// <param name="externalId">What was bought.</param>
    /// <param name="error">Why there are no goods.</param>
    /// <param name="askAgain">Checks it until the server answers.</param>
    /// <param name="isRecovery">Nobody waits for it.</param>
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
