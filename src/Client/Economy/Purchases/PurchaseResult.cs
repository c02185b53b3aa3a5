namespace Kestrune.Client.Economy;

/// <summary>The goods and other changes that a purchase has brought.</summary>
/// <param name="NewCoinsBalance">The balance after the purchase.</param>
/// <param name="Goods">The goods that were bought.</param>
/// <param name="Cashier">The content of the store from now on.</param>
/// <param name="IsTestUser">Whether the player is a tester, who hasn't paid real money.</param>
/// <param name="RaffleWinningIndex">The index of the drawn prize, when a game of luck was bought.</param>
/// <param name="AreKnown">Whether the amounts from the latest login already include these goods.</param>
public sealed record PurchaseResult(
    long NewCoinsBalance,
    QuillmarGoodsList Goods,
    Cashier Cashier,
    bool IsTestUser,
    int RaffleWinningIndex,
    bool AreKnown = false
);
