namespace Kestrune.LocalServer.Features;

/// <summary>The tiles, bosses and prizes of the dice board.</summary>
/// <param name="Days">How many days a plan lasts.</param>
/// <param name="Welcome">The rolls that everybody gets at the beginning of a plan.</param>
/// <param name="Bar">How many items from games fill the bar.</param>
/// <param name="Rolls">How many rolls a full bar brings.</param>
/// <param name="Points">The points of the backgammon board on which items lie when a game begins.</param>
/// <param name="Packs">How many in a thousand packs from tiles are of rarity 1, 2 and so on.</param>
/// <param name="DoubleSeconds">The seconds for which prizes count twice.</param>
/// <param name="Wheel">What each wedge of the wheel wins.</param>
/// <param name="Hit">The health that an attack takes from a boss.</param>
/// <param name="Again">The tier that is played again and again after the last one.</param>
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

    public static DiceBoardPlan Load() => EmbeddedFile.Read<DiceBoardPlan>("diceboard/plan.json");

    public Tier TierAt(int index) => index < Tiers.Length ? Tiers[index] : Again;

    /// <summary>What a tile does. The numbers from 50 on are those of the markers that clients show on tiles.</summary>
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

    /// <summary>A tile of the dice board, whose tiles form a loop.</summary>
    /// <param name="To">The tile to which the player is sent from here; null to stay.</param>
    public sealed record Tile(TileKind Kind = TileKind.Prize, Good[]? Goods = null, int? To = null);

    /// <summary>How long the prison holds a player, and what opens it earlier.</summary>
    /// <param name="Seconds">The seconds until the prison opens by itself.</param>
    /// <param name="Price">The gems for which it opens at once.</param>
    /// <param name="Step">By how much each roll in the prison lowers the price.</param>
    /// <param name="Number">The number on the die that opens the prison.</param>
    public sealed record Jail(int Seconds, int Price, int Step, int Number);

    /// <summary>The bar that the player fills by passing the first tile, and its chests.</summary>
    /// <param name="Threshold">The points that fill the bar and bring a chest.</param>
    /// <param name="Passed">The points for passing the first tile.</param>
    /// <param name="Landed">The points for landing on the first tile.</param>
    public sealed record GoBar(int Threshold, int Passed, int Landed, Chest[] Chests);

    /// <summary>A chest that the full bar can bring.</summary>
    /// <param name="Chance">The chance of this chest, in a thousand.</param>
    public sealed record Chest(int Rarity, int Chance, Good[] Goods);

    /// <summary>A boss, and the prize for beating it.</summary>
    /// <param name="Boss">The health of the tier's boss.</param>
    /// <param name="Times">The factor by which the tier multiplies the coins on tiles.</param>
    public sealed record Tier(int Boss, int Times, Good[] Prize);
}
