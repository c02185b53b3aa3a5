namespace Kestrune.LocalServer.Features;

/// <summary>The boards, tiers and prizes of snakes and ladders.</summary>
/// <param name="Days">The length of a plan.</param>
/// <param name="Welcome">The rolls that everybody gets at the beginning of a plan.</param>
/// <param name="Bar">How many items fill the bar.</param>
/// <param name="Rolls">The rolls that a full bar brings.</param>
/// <param name="Points">The points of the backgammon board on which items lie when a game begins.</param>
/// <param name="Boards">The tiles of each board, in the form that <see cref="SnakesBoard"/> reads.</param>
/// <param name="Prize">The plan's prize, which follows that of the last tier.</param>
/// <param name="Again">The tiers that take turns once the player has finished all others.</param>
/// <param name="Packs">The chances of rarity 1, 2 and so on for a pack whose rarity is drawn, in thousandths.</param>
/// <param name="DoubleSeconds">The seconds for which prizes count twice.</param>
/// <param name="Wheel">What each wedge of the wheel wins.</param>
public sealed record SnakesPlan(
    int Days,
    int Welcome,
    int Bar,
    int Rolls,
    int[] Points,
    TableRewards Rewards,
    Dictionary<string, string[]> Boards,
    SnakesPlan.Tier[] Tiers,
    Good[] Prize,
    SnakesPlan.Tier[] Again,
    int[] Packs,
    int DoubleSeconds,
    SnakesPlan.DiceMania Mania,
    Good[][] Wheel,
    SnakesPlan.ClosedBoxes Boxes,
    SnakesPlan.ExclusiveStage Exclusive
)
{
    private readonly Dictionary<string, SnakesBoard> _boards = Boards.ToDictionary(
        board => board.Key,
        board => SnakesBoard.OfSections(board.Value)
    );

    private readonly SnakesBoard[] _stages = [.. Exclusive.Tiers.Select(tier => SnakesBoard.OfTiles(tier.Board))];

    public RollSource Source => new(Welcome, Points, Rewards, Bar, Rolls);

    public static SnakesPlan Load() => EmbeddedFile.Read<SnakesPlan>("snakes/plan.json");

    public Tier TierAt(int index) => index < Tiers.Length ? Tiers[index] : Again[(index - Tiers.Length) % Again.Length];

    public SnakesBoard BoardAt(int tier) => _boards[TierAt(tier).Board];

    public Stage StageAt(int index) => Exclusive.Tiers[Math.Min(index, Exclusive.Tiers.Length - 1)];

    /// <summary>The board of an exclusive stage.</summary>
    public SnakesBoard StageBoardAt(int index) => _stages[Math.Min(index, _stages.Length - 1)];

    /// <summary>A tier of the plan: a board that the player has to finish, and its prize.</summary>
    /// <param name="Board">The name of the board.</param>
    public sealed record Tier(string Board, Good[] Prize);

    /// <summary>The meter that brings a roll of many dice.</summary>
    /// <param name="Threshold">The points that fill the meter.</param>
    /// <param name="Tile">The points that a tile adds to the meter.</param>
    /// <param name="Dice">How many dice are rolled at once.</param>
    public sealed record DiceMania(int Threshold, int Tile, int Dice);

    /// <summary>The boxes on the tiles of a tier.</summary>
    /// <param name="Most">How many boxes of a tier hold something.</param>
    /// <param name="Goods">What a box can hold; each is equally likely.</param>
    public sealed record ClosedBoxes(int Most, Good[][] Goods);

    /// <summary>The exclusive stages, to which a tile leads and in which all rolls but the first cost gems.</summary>
    /// <param name="Most">How often a tier can lead into an exclusive stage.</param>
    /// <param name="Prices">The gems for each roll, one after the other; the last price stays.</param>
    public sealed record ExclusiveStage(int Most, int[] Prices, Stage[] Tiers);

    /// <summary>An exclusive stage, with its tiles and its prize.</summary>
    public sealed record Stage(string Board, Good[] Prize);
}
