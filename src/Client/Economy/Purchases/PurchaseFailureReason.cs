namespace Kestrune.Client.Economy;

/// <summary>Why a purchase has failed, by the numbers that the server knows.</summary>
public enum PurchaseFailureReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,

    /// <summary>The server doesn't accept the payment.</summary>
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
}
