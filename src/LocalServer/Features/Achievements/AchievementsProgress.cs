using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player is with the tasks of a plan.</summary>
public sealed record AchievementsProgress
{
    /// <summary>The day to which the daily tasks belong, from 1; 0 before the first.</summary>
    public int Today { get; set; }

    /// <summary>A day has begun since, whose tasks are yet to be drawn.</summary>
    public bool IsNewDay { get; set; }
    public List<AchievementTask> Daily { get; set; } = [];

    /// <summary>Steps of the day's bar that were collected.</summary>
    public HashSet<int> DailySteps { get; set; } = [];

    /// <summary>The longer tasks of all days up to tomorrow.</summary>
    public List<List<AchievementTask>> Days { get; set; } = [];
    public HashSet<int> Steps { get; set; } = [];

    /// <summary>How often each offer of the store was bought.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    /// <summary>What games count for now.</summary>
    [JsonIgnore]
    public IEnumerable<AchievementTask> Open => Days.Take(Today).SelectMany(day => day).Concat(Daily);

    [JsonIgnore]
    public int DaysWaiting => Days.Take(Today).SelectMany(day => day).Count(task => task.IsWaiting);

    [JsonIgnore]
    public int DailyWaiting => Daily.Count(task => task.IsWaiting);
}

/// <summary>Something to do so many times.</summary>
public sealed record AchievementTask
{
    /// <summary>Of its kind.</summary>
    public required int Id { get; init; }
    public required int Total { get; init; }
    public int Second { get; init; }
    public required List<Good> Prize { get; init; }
    public int Count { get; set; }
    public bool IsPaid { get; set; }

    [JsonIgnore]
    public bool IsDone => Count >= Total;

    /// <summary>It is done and not yet collected.</summary>
    [JsonIgnore]
    public bool IsWaiting => IsDone && !IsPaid;

    /// <summary>Takes in what has happened.</summary>
    /// <returns>Whether the task was done by it.</returns>
    public bool Add(long count)
    {
        if (IsDone)
            return false;
        Count = (int)Math.Clamp(Count + count, 0, Total);
        return IsDone;
    }

    /// <summary>What something in a game counts for it; a game that breaks a row takes all back.</summary>
    /// <param name="kind">What it asks for.</param>
    /// <param name="news">What has happened.</param>
    /// <param name="stars">Of the table.</param>
    public long CountOf(AchievementsPlan.Kind kind, GameNews news, int stars) =>
        stars < kind.Stars
            ? 0
            : (kind.Event, news) switch
            {
                (AchievementEvent.WinInARow, GameFinished { HasWon: false }) => -Count,
                (_, GameFinished { IsHollow: true }) => 0,
                (AchievementEvent.Play, GameFinished) => 1,
                (AchievementEvent.Win, GameFinished { HasWon: true }) => 1,
                (AchievementEvent.WinInARow, GameFinished) => 1,
                (AchievementEvent.WinGammon, GameFinished { HasWon: true, Result.Win: >= Win.Gammon }) => 1,
                (AchievementEvent.WinCoins, GameFinished { HasWon: true } game) => game.Coins,
                (AchievementEvent.Double, DiceThrown { Roll: var roll }) when roll.First == roll.Second => Second == 0
                || Second == roll.First
                    ? 1
                    : 0,
                (AchievementEvent.Hit, TurnPlayed turn) => turn.Steps.Count(step => step.Hit),
                (AchievementEvent.BearOff, TurnPlayed turn) => turn.Steps.Count(step => step.To == null),
                _ => 0,
            };
}
