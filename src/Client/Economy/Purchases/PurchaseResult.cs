namespace Kestrune.Client.Economy;

/// <summary>What a purchase has brought.</summary>
/// <param name="NewCoinsBalance">All coins that the player has now.</param>
/// <param name="Goods">What was bought.</param>
/// <param name="Cashier">What the store sells from now on.</param>
/// <param name="IsTestUser">Nobody has paid real money.</param>
/// <param name="RaffleWinningIndex">Where a wheel has to stop.</param>
/// <param name="AreKnown">The goods are among what the player was told of when he logged in last.</param>
public sealed record PurchaseResult(
    long NewCoinsBalance,
    QuillmarGoodsList Goods,
    Cashier Cashier,
    bool IsTestUser,
    int RaffleWinningIndex,
    bool AreKnown = false
);
