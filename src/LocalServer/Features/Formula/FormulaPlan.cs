namespace Kestrune.LocalServer.Features;

/// <summary>What plans of the formula are made of.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">Guesses that everybody begins a plan with.</param>
/// <param name="Bar">Items that fill the bar during games.</param>
/// <param name="Guesses">What a full bar brings.</param>
/// <param name="Throws">So many count in one game.</param>
/// <param name="History">Judged rows that are kept.</param>
/// <param name="Tiers">Codes to break, one after the other; the last one is followed by others like it.</param>
/// <param name="Gifts">What can lie under a place.</param>
/// <param name="Store">Offers for each of its places, one after the other.</param>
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
    public static FormulaPlan Load(Edition edition = Edition.Present) => edition.Read<FormulaPlan>("formula");

    public Tier TierAt(int index) => Tiers[Math.Min(index, Tiers.Length - 1)];

    /// <param name="Cap">Wrong orbs that fill it.</param>
    /// <param name="Guesses">What it brings then.</param>
    public sealed record MissBar(int Cap, int Guesses);

    /// <param name="Places">Of the code.</param>
    /// <param name="Colors">Orbs from which it is made, each of another colour.</param>
    /// <param name="Gifts">Places with a gift.</param>
    /// <param name="Jackpot">What the code is worth in the store.</param>
    public sealed record Tier(int Places, int Colors, int Gifts, int Jackpot);

    public sealed record Offer(int Price, Good[] Goods);
}
