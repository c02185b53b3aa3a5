namespace Kestrune.Client.Economy;

/// <summary>Thrown when a checkout has ended without a payment.</summary>
/// <param name="code">The checkout's own number for the reason.</param>
/// <param name="message">The checkout's message.</param>
public sealed class AppChargeException(int code, string message)
    : Exception($"AppCharge SDK error. code:{code} msg:{message}")
{
    public const int Left = 3000;
    public const int Declined = 4000;

    /// <summary>Whether the player has left the checkout.</summary>
    public bool isCancellation => code is >= Left and <= Left + 2;

    public PurchaseFailureReason reason =>
        isCancellation ? PurchaseFailureReason.UserCancelled : PurchaseFailureReason.Unknown;
}
