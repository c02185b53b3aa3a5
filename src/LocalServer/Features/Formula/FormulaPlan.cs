namespace Kestrune.LocalServer.Features;

/// <summary>The codes, the bar and the store of the formula.</summary>
/// <param name="Days">How many days a plan lasts.</param>
/// <param name="Welcome">The guesses that everybody gets at the beginning of a plan.</param>
/// <param name="Bar">How many items from games fill the bar.</param>
/// <param name="Guesses">How many guesses a full bar brings.</param>
/// <param name="Throws">How many throws count in one game.</param>
/// <param name="History">How many judged rows are kept.</param>
/// <param name="Tiers">The codes to break, one after the other; the last one is followed by others like it.</param>
/// <param name="Gifts">What can lie under a place of the row.</param>
/// <param name="Store">The offers at each place of the store, one after the other; the last one stays.</param>
public sealed record FormulaPlan(
    int Days,
    int Welcome,
    int Bar,
    int Guesses,
    int Throws,
    TableRewards Rewards,
    FormulaPlan.MissBar Misses,
    int History,
    FormulaPlan.Tier[] Tiers,
    Good[][] Gifts,
    FormulaPlan.Offer[][] Store
)
{
    public static FormulaPlan Load() => EmbeddedFile.Read<FormulaPlan>("formula/plan.json");

    public Tier TierAt(int index) => Tiers[Math.Min(index, Tiers.Length - 1)];

    /// <summary>The bar that wrong orbs fill.</summary>
    /// <param name="Cap">How many wrong orbs fill the bar.</param>
    /// <param name="Guesses">How many guesses a full bar brings.</param>
    public sealed record MissBar(int Cap, int Guesses);

    /// <summary>A code to break.</summary>
    /// <param name="Places">The number of places in the code.</param>
    /// <param name="Colors">The number of orbs in the bank, each of another colour.</param>
    /// <param name="Gifts">The number of places with a gift.</param>
    /// <param name="Jackpot">The essence that breaking the code brings, to be spent in the store.</param>
    public sealed record Tier(int Places, int Colors, int Gifts, int Jackpot);

    /// <summary>Something that the store sells for essence.</summary>
    public sealed record Offer(int Price, Good[] Goods);
}
