namespace Kestrune.LocalServer.Tournaments;

/// <summary>A tournament of one or more rounds, for players who have reached its level.</summary>
public sealed record Tournament
{
    /// <summary>The number of the tournament's table in the lobby.</summary>
    public required int Id { get; init; }

    /// <summary>The city and the title of the tournament, separated by ~.</summary>
    public required string Name { get; init; }
    public required int Level { get; init; }

    public string City => Name.Split('~')[0];

    /// <summary>
    /// The number of the ring that players get for winning this tournament often enough: that of the city's room in the lobby, or
    /// 0 for a city without one.
    /// </summary>
    public required int Ring { get; init; }

    /// <summary>How often a player must win the tournament to get its ring.</summary>
    public required int WinsForRing { get; init; }

    public required IReadOnlyList<Round> Rounds { get; init; }

    /// <summary>Whether each round is a single match between two players, instead of a knock-out of many.</summary>
    public bool IsSeries => Rounds[0].MatchTo > 0;

    public Round Final => Rounds[^1];

    /// <summary>How many players enter the first round for one who wins the last.</summary>
    public int Players => 1 << Rounds.Sum(round => round.Sets);

    /// <summary>The coins that all rounds pay together.</summary>
    public int Prizes => Rounds.Sum(round => round.Winner + round.Second);

    /// <summary>Whether the tournament belongs to the city of a room.</summary>
    public bool IsIn(Room room) => City.Equals(room.Name, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The tournament's table in the lobby. Each round has a table of its own for its games: see <see cref="Round.TableOf"/>.
    /// </summary>
    public Table Table { get; private init; } = null!;

    public static readonly IReadOnlyList<Tournament> All =
    [
        .. EmbeddedFile.Read<Tournament[]>("tournaments.json").Select(one => one with { Table = TableOf(one) }),
    ];

    private static Table TableOf(Tournament tournament) =>
        new()
        {
            Id = tournament.Id,
            Level = tournament.Level,
            Bet = 0,
            MaxDouble = 1,
            TurnTime = 30,
        };
}

/// <summary>A round of a tournament: a knock-out of many players or a match of two. The winner can play the next round.</summary>
public sealed record Round
{
    public required int Id { get; init; }

    /// <summary>How many opponents the winner has to beat.</summary>
    public required int Sets { get; init; }

    /// <summary>The coins that it costs to enter the round; 0 when a ticket is needed instead.</summary>
    public int BuyIn { get; init; }

    /// <summary>The coins for the first place.</summary>
    public int Winner { get; init; }

    /// <summary>The coins for the second place.</summary>
    public int Second { get; init; }

    /// <summary>Whether the winner gets a ticket for the next round.</summary>
    public bool WinnerTicket { get; init; }

    public int Players => 1 << Sets;

    public bool TakesTicket => BuyIn == 0;

    /// <summary>The points that win a match; 0 in a knock-out.</summary>
    public int MatchTo { get; init; }

    /// <summary>The highest value of the cube; 1 for games without it.</summary>
    public int MaxDouble { get; init; } = 1;

    /// <summary>The table of the round's games. The stake is one point in a match, and nothing in a knock-out.</summary>
    public Table TableOf(Tournament tournament) =>
        tournament.Table with
        {
            Bet = MatchTo > 0 ? 1 : 0,
            MaxDouble = MaxDouble,
        };
}
