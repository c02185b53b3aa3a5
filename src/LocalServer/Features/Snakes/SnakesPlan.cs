namespace Kestrune.LocalServer.Features;

/// <summary>What plans of snakes and ladders are made of.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">Rolls that everybody begins a plan with.</param>
/// <param name="Bar">Items that fill the bar during games.</param>
/// <param name="Rolls">What a full bar brings.</param>
/// <param name="Points">Of the backgammon board, on which items lie when a game begins.</param>
/// <param name="Boards">The tiles of each board, as <see cref="SnakesBoard"/> reads them.</param>
/// <param name="Prize">Comes with the last of the tiers.</param>
/// <param name="Again">What tiers are like after the last one, in turn.</param>
/// <param name="Packs">In a thousand, how many of the packs that tiles give are of rarity 1, 2 and so on.</param>
/// <param name="DoubleSeconds">How long prizes count twice.</param>
/// <param name="Wheel">What its wedges win.</param>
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

    public static SnakesPlan Load(Edition edition = Edition.Present) => edition.Read<SnakesPlan>("snakes");

    public Tier TierAt(int index) => index < Tiers.Length ? Tiers[index] : Again[(index - Tiers.Length) % Again.Length];

    public SnakesBoard BoardAt(int tier) => _boards[TierAt(tier).Board];

    public Stage StageAt(int index) => Exclusive.Tiers[Math.Min(index, Exclusive.Tiers.Length - 1)];

    /// <summary>That of an exclusive stage.</summary>
    public SnakesBoard StageBoardAt(int index) => _stages[Math.Min(index, _stages.Length - 1)];

    /// <param name="Times">As many times as usual tiles pay their coins.</param>
    public sealed record Tier(string Board, int Times, Good[] Prize);

    /// <param name="Threshold">What fills the meter.</param>
    /// <param name="Tile">What a tile adds to it.</param>
    public sealed record DiceMania(int Threshold, int Tile, int Dice);

    /// <param name="Most">Boxes of a tier in which there is something.</param>
    public sealed record ClosedBoxes(int Most, Good[][] Goods);

    /// <param name="Most">How many times a tier opens it.</param>
    /// <param name="Prices">In gems, for one roll after the other; the last price stays.</param>
    public sealed record ExclusiveStage(int Most, int[] Prices, Stage[] Tiers);

    public sealed record Stage(string Board, Good[] Prize);
}
