using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come with the tasks of a plan.</summary>
public sealed record AchievementsProgress
{
    /// <summary>The day of the plan to which the daily tasks belong, counted from 1; 0 before the first.</summary>
    public int Today { get; set; }

    /// <summary>Whether a day has begun whose tasks are yet to be drawn.</summary>
    public bool IsNewDay { get; set; }
    public List<AchievementTask> Daily { get; set; } = [];

    /// <summary>The steps of the daily bar whose prizes were collected.</summary>
    public HashSet<int> DailySteps { get; set; } = [];

    /// <summary>The longer tasks: a list for each day up to tomorrow.</summary>
    public List<List<AchievementTask>> Days { get; set; } = [];
    public HashSet<int> Steps { get; set; } = [];

    /// <summary>How often the player has bought each offer of the store, by its place there.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    /// <summary>The tasks that the player can do now: the daily ones, and those of the plan's days up to today.</summary>
    [JsonIgnore]
    public IEnumerable<AchievementTask> Open => Days.Take(Today).SelectMany(day => day).Concat(Daily);

    [JsonIgnore]
    public int DaysWaiting => Days.Take(Today).SelectMany(day => day).Count(task => task.IsWaiting);

    [JsonIgnore]
    public int DailyWaiting => Daily.Count(task => task.IsWaiting);
}

/// <summary>A task: something to be done a number of times.</summary>
public sealed record AchievementTask
{
    /// <summary>The number of the task's kind.</summary>
    public required int Id { get; init; }
    public required int Total { get; init; }
    public int Second { get; init; }
    public required List<Good> Prize { get; init; }
    public int Count { get; set; }
    public bool IsPaid { get; set; }

    [JsonIgnore]
    public bool IsDone => Count >= Total;

    /// <summary>Whether the task is done, and its prize not yet collected.</summary>
    [JsonIgnore]
    public bool IsWaiting => IsDone && !IsPaid;

    /// <summary>Counts what the player has done for the task.</summary>
    /// <returns>Whether this has completed the task.</returns>
    public bool Add(long count)
    {
        if (IsDone)
            return false;
        Count = (int)Math.Clamp(Count + count, 0, Total);
        return IsDone;
    }

    /// <summary>How much an event of a game counts for the task; a game that breaks a row takes back everything.</summary>
    /// <param name="kind">The task's kind, which says what it asks for.</param>
    /// <param name="news">The event.</param>
    /// <param name="stars">The stars of the table.</param>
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
