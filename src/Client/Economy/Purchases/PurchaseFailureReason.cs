namespace Kestrune.Client.Economy;

/// <summary>The reasons for which a purchase can fail. The server knows the reasons by their numbers.</summary>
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
