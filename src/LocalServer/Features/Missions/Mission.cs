using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>A player's mission of one day: challenges that are met one after the other, and a safe at the end.</summary>
public sealed record Mission
{
    public required int Id { get; init; }
    public required string Name { get; init; }
    public required DateTimeOffset Start { get; init; }
    public required DateTimeOffset End { get; init; }
    public required List<Challenge> Challenges { get; init; }

    /// <summary>The goods in the safe at the end of the mission.</summary>
    public required List<Good> Prize { get; init; }
    public bool IsPaid { get; set; }

    /// <summary>The first challenge that isn't met yet; null when all are.</summary>
    [JsonIgnore]
    public Challenge? Current => Challenges.Find(challenge => !challenge.IsDone);

    [JsonIgnore]
    public bool IsDone => Current is null;

    /// <summary>Whether the player has won something in the mission that isn't collected yet.</summary>
    [JsonIgnore]
    public bool HasPrizes =>
        Challenges.Exists(challenge => challenge is { IsDone: true, IsPaid: false }) || CanOpenSafe;

    [JsonIgnore]
    public bool CanOpenSafe => IsDone && !IsPaid;

    /// <summary>
    /// Whether the mission is over. One that begins later than tomorrow counts as over, too: it was given while the clock was
    /// wrong.
    /// </summary>
    public bool HasEndedAt(DateTimeOffset now) => now >= End || now < Start.AddDays(-1);

    public MissionStatus StatusAt(DateTimeOffset now) =>
        IsPaid ? MissionStatus.Awarded
        : IsDone ? MissionStatus.Completed
        : HasEndedAt(now) ? MissionStatus.Ended
        : MissionStatus.Active;

    public string StateOf(Challenge challenge) =>
        challenge.IsPaid ? States.Awarded
        : challenge.IsDone ? States.Complete
        : challenge == Current ? States.InProgress
        : "G";
}

/// <summary>The state of a mission, numbered as clients know it.</summary>
public enum MissionStatus
{
    Active = 1,
    Completed = 2,
    Awarded = 3,
    Ended = 4,
}

/// <summary>A challenge: a number of games to play or win, or of coins to win, at certain tables.</summary>
public sealed record Challenge
{
    public required int Id { get; init; }
    public required ChallengeTask Task { get; init; }
    public required int Total { get; init; }
    public required List<int> Tables { get; init; }
    public required List<Good> Prize { get; init; }
    public int Count { get; set; }
    public bool IsPaid { get; set; }

    [JsonIgnore]
    public bool IsDone => Count >= Total;

    public void Take(GameFinished game)
    {
        var count = Task switch
        {
            ChallengeTask.WinInARow when !game.HasWon => 0,
            _ when game.IsHollow => Count,
            ChallengeTask.Play => Count + 1,
            _ when !game.HasWon => Count,
            ChallengeTask.WinCoins => Count + game.Coins,
            ChallengeTask.WinGammons when game.Result.Win < Win.Gammon => Count,
            ChallengeTask.WinBackgammons when game.Result.Win < Win.Backgammon => Count,
            _ => Count + 1,
        };
        Count = (int)Math.Min(count, Total);
    }
}
