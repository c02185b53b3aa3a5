using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A table of the lobby: its stake, its clocks, who may sit down.</summary>
public sealed record Table
{
    // A backgammon pays three times what stands on the cube.
    private const int HighestWin = 3;

    public required int Id { get; init; }
    public required int Level { get; init; }
    public required int Bet { get; init; }

    /// <summary>The highest value that the cube may show: 1 for a game without it.</summary>
    public required int MaxDouble { get; init; }

    /// <summary>Seconds for a turn, and the reserve of a whole game.</summary>
    public required int TurnTime { get; init; }
    public int GlobalTime { get; init; } = 120;

    /// <summary>"W" wild, "L" wilder, "X" lucky seven, "A" a lesson, or nothing.</summary>
    public string Variant { get; init; } = "";

    /// <summary>Where the checkers stand when a game begins, as white sees them.</summary>
    [JsonIgnore]
    public Board Start { get; init; } = Board.Start;

    /// <summary>Numbers of what the lobby says is special about it: 1 new, 2 quick.</summary>
    public IReadOnlyList<int> Badges { get; init; } = [];

    /// <summary>Shown, but not played at yet.</summary>
    public bool ComingSoon { get; init; }

    /// <summary>How many players must be online before the table opens.</summary>
    public int OpensAt { get; init; }

    public long MaxLoss => (long)Bet * MaxDouble * HighestWin;

    public LockMode LockFor(int playersOnline) =>
        ComingSoon ? LockMode.ComingSoon
        : playersOnline < OpensAt ? LockMode.WaitsForPlayers
        : LockMode.Open;
}
