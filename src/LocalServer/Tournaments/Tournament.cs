namespace Kestrune.LocalServer.Tournaments;

/// <summary>A knock-out, or a series of matches, that is open to whoever has reached its level.</summary>
public sealed record Tournament
{
    /// <summary>The number of its table in the lobby.</summary>
    public required int Id { get; init; }

    /// <summary>In two parts, of which the first is the city.</summary>
    public required string Name { get; init; }
    public required int Level { get; init; }

    /// <summary>Which ring is won here, and how many tournaments that takes.</summary>
    public required int Ring { get; init; }
    public required int WinsForRing { get; init; }
    public required IReadOnlyList<Round> Rounds { get; init; }

    /// <summary>Two play a match in each round, with the cube, instead of single games in a pyramid.</summary>
    public bool IsSeries => Rounds[0].MatchTo > 0;

    public Round Final => Rounds[^1];

    /// <summary>The coins that all rounds pay.</summary>
    public int Prizes => Rounds.Sum(round => round.Winner + round.Second);

    /// <summary>Whether it is played in the room's city.</summary>
    public bool IsIn(Room room) => Name.Split('~')[0].Equals(room.Name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Nobody pays for a single game, and none is doubled.</summary>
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

/// <summary>A knock-out of its own: who wins it may play the next one.</summary>
public sealed record Round
{
    public required int Id { get; init; }

    /// <summary>Games that the winner plays.</summary>
    public required int Sets { get; init; }

    /// <summary>Coins for a place; 0 when it takes a ticket, which the winner of the round before has.</summary>
    public int BuyIn { get; init; }

    /// <summary>Coins for the first and the second place.</summary>
    public int Winner { get; init; }
    public int Second { get; init; }

    /// <summary>The winner gets a ticket for the next round.</summary>
    public bool WinnerTicket { get; init; }

    public int Players => 1 << Sets;

    public bool TakesTicket => BuyIn == 0;

    /// <summary>The points that win a match; 0 in a knock-out.</summary>
    public int MatchTo { get; init; }

    /// <summary>The highest value of the cube; 1 without it.</summary>
    public int MaxDouble { get; init; } = 1;

    /// <summary>Games are played for points, and those of a knock-out for nothing but the next place.</summary>
    public Table TableOf(Tournament tournament) =>
        tournament.Table with
        {
            Bet = MatchTo > 0 ? 1 : 0,
            MaxDouble = MaxDouble,
        };
}
