using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A table of the lobby: its stake, its clocks, and who can sit down.</summary>
public sealed record Table
{
    // The factor of a backgammon, the highest win.
    private const int HighestWin = 3;

    public required int Id { get; init; }

    /// <summary>The level that opens the table to players.</summary>
    public required int Level { get; init; }

    /// <summary>
    /// The level of the players for whom the table's stake is meant. It decides how strong the server's own opponents are and how
    /// much experience a game brings. Only at special tables does it differ from the <see cref="Level"/>.
    /// </summary>
    [JsonIgnore]
    public int StakeLevel
    {
        get => field > 0 ? field : Level;
        init;
    }

    public required int Bet { get; init; }

    /// <summary>The highest value of the cube; 1 for a game without it.</summary>
    public required int MaxDouble { get; init; }

    /// <summary>The seconds for each turn.</summary>
    public required int TurnTime { get; init; }

    /// <summary>
    /// The extra seconds that each side has for the whole game, used up by turns that take longer than their own time.
    /// </summary>
    public int GlobalTime { get; init; } = 120;

    /// <summary>The kind of game: "W" wild, "L" wilder, "X" lucky seven, "A" a lesson; empty for plain backgammon.</summary>
    public string Variant { get; init; } = "";

    /// <summary>
    /// The coins that the winner gets, on top of the stake, for each point (pip) by which the loser is behind at the end; 0 at
    /// most tables.
    /// </summary>
    public int CoinsForPoint { get; init; }

    /// <summary>The position in which a game begins, as white sees it.</summary>
    [JsonIgnore]
    public Board Start { get; init; } = Board.Start;

    /// <summary>Whether each side has only three checkers.</summary>
    public bool IsShort
    {
        get => Start.Equals(Board.ShortStart);
        init => Start = value ? Board.ShortStart : Start;
    }

    /// <summary>How many games at the table take as long as a full one, and so bring as much experience and count as one.</summary>
    [JsonIgnore]
    public int GamesInFullOne => IsShort ? 3 : 1;

    /// <summary>What makes the table's games special: "points", "short", or their <see cref="Variant"/>.</summary>
    public string Rules =>
        CoinsForPoint > 0 ? "points"
        : IsShort ? "short"
        : Variant;

    /// <summary>The numbers of the badges that the lobby shows at the table: 1 is new, 2 quick.</summary>
    public IReadOnlyList<int> Badges { get; init; } = [];

    /// <summary>The days on which the table is worth more than usual.</summary>
    public IReadOnlyList<Occasion> Occasions { get; init; } = [];

    /// <summary>Whether the table is announced, but can't be played at yet.</summary>
    public bool ComingSoon { get; init; }

    /// <summary>How many players must be online for the table to open.</summary>
    public int OpensAt { get; init; }

    /// <summary>The most coins that a game can cost the loser.</summary>
    public long MaxLoss => (long)Bet * MaxDouble * HighestWin + (long)CoinsForPoint * Checkers.MostPips;

    public Occasion? OccasionAt(DateTimeOffset moment) => Occasions.FirstOrDefault(occasion => occasion.IsOn(moment));

    /// <summary>
    /// The factor on the experience of a game that begins at a moment. Occasions last a minute longer here, since the player may
    /// have searched for an opponent meanwhile.
    /// </summary>
    public double ExperienceAt(DateTimeOffset moment) =>
        new[] { moment, moment.AddMinutes(-1) }.Max(one => OccasionAt(one)?.Experience ?? 1);

    /// <summary>The level that players need for the table at a moment.</summary>
    public int LevelAt(DateTimeOffset moment) => OccasionAt(moment) is { IsOpenToAll: true } ? 1 : Level;

    public LockMode LockFor(int playersOnline) =>
        ComingSoon ? LockMode.ComingSoon
        : playersOnline < OpensAt ? LockMode.WaitsForPlayers
        : LockMode.Open;
}
