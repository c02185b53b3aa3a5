namespace Kestrune.LocalServer.Features;

/// <summary>What plans of the dice board are made of.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">Rolls that everybody begins a plan with.</param>
/// <param name="Bar">Items that fill the bar during games.</param>
/// <param name="Rolls">What a full bar brings.</param>
/// <param name="Points">Of the backgammon board, on which items lie when a game begins.</param>
/// <param name="Packs">In a thousand, how many of the packs that tiles give are of rarity 1, 2 and so on.</param>
/// <param name="DoubleSeconds">How long prizes count twice.</param>
/// <param name="Wheel">What its wedges win.</param>
/// <param name="Hit">What an attack takes from a boss.</param>
/// <param name="Again">What tiers are like after the last one.</param>
public sealed record DiceBoardPlan(
    int Days,
    int Welcome,
    int Bar,
    int Rolls,
    int[] Points,
    TableRewards Rewards,
    DiceBoardPlan.Tile[] Tiles,
    int[] Packs,
    int DoubleSeconds,
    DiceBoardPlan.Jail Prison,
    Good[][] Wheel,
    DiceBoardPlan.GoBar Go,
    int Hit,
    DiceBoardPlan.Tier[] Tiers,
    DiceBoardPlan.Tier Again,
    Good[] Prize
)
{
    public RollSource Source => new(Welcome, Points, Rewards, Bar, Rolls);

    public static DiceBoardPlan Load(Edition edition = Edition.Present) => edition.Read<DiceBoardPlan>("diceboard");

    public Tier TierAt(int index) => index < Tiers.Length ? Tiers[index] : Again;

    /// <summary>What a tile does, numbered as clients know its marker. The first two have none: their goods lie open.</summary>
    public enum TileKind
    {
        Prize = 0,
        Pack = 1,
        Attack = 50,
        Banana = 51,
        Teleport = 52,
        Double = 54,
        Prison = 55,
        Wheel = 56,
        Go = 57,
        Empty = 59,
    }

    /// <param name="To">Where it sends whoever lands there; none when he stays.</param>
    public sealed record Tile(TileKind Kind = TileKind.Prize, Good[]? Goods = null, int? To = null);

    /// <param name="Seconds">Until it opens by itself.</param>
    /// <param name="Price">Gems for which it opens at once.</param>
    /// <param name="Step">By which each roll lowers the price.</param>
    /// <param name="Number">Of the die, which opens it.</param>
    public sealed record Jail(int Seconds, int Price, int Step, int Number);

    /// <param name="Threshold">Points for a chest.</param>
    /// <param name="Passed">Points for coming past the first tile.</param>
    /// <param name="Landed">Points for staying there.</param>
    public sealed record GoBar(int Threshold, int Passed, int Landed, Chest[] Chests);

    /// <param name="Chance">In a thousand.</param>
    public sealed record Chest(int Rarity, int Chance, Good[] Goods);

    /// <param name="Boss">His health.</param>
    /// <param name="Times">As many times as usual tiles pay their coins.</param>
    public sealed record Tier(int Boss, int Times, Good[] Prize);
}
