using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come with the achievements of a plan.</summary>
public sealed record AchievementsProgress : PlanProgress
{
    /// <summary>The type of the player's plan, one of <see cref="AchievementsPlan.Types"/>.</summary>
    public string Type { get; set; } = "";

    /// <summary>The day of the plan, counted from 1, to which the daily tasks belong; 0 before the player has got any.</summary>
    public int Today { get; set; }

    /// <summary>Whether a new day has begun and its daily tasks haven't been drawn yet.</summary>
    public bool IsNewDay { get; set; }
    public List<AchievementTask> Daily { get; set; } = [];

    /// <summary>The places of the prizes for daily medals that the player has collected today.</summary>
    public HashSet<int> DailySteps { get; set; } = [];

    /// <summary>The multi-day tasks: a list for each day of the plan up to tomorrow.</summary>
    public List<List<AchievementTask>> Days { get; set; } = [];
    public HashSet<int> Steps { get; set; } = [];

    /// <summary>How often the player has bought each offer of the medal store, by the offer's place there.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    /// <summary>The id of the plan in which the player has got their present medals.</summary>
    [OutlastsPlan]
    public int MedalsFrom { get; set; }

    /// <summary>
    /// The tasks that are unlocked, complete or not: the daily ones, and the multi-day tasks of all days up to today.
    /// </summary>
    [JsonIgnore]
    public IEnumerable<AchievementTask> Open => Days.Take(Today).SelectMany(day => day).Concat(Daily);

    [JsonIgnore]
    public int DaysWaiting => Days.Take(Today).SelectMany(day => day).Count(task => task.IsWaiting);

    [JsonIgnore]
    public int DailyWaiting => Daily.Count(task => task.IsWaiting);
}

/// <summary>A player's task, and how much of it is done.</summary>
public sealed record AchievementTask
{
    /// <summary>The id of the task's <see cref="AchievementsPlan.Kind"/>.</summary>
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

    /// <summary>
    /// How much an event of a game adds to the task's count. A lost game takes back everything from a task that asks for wins in
    /// a row.
    /// </summary>
    /// <param name="kind">The task's kind, which says what it asks for.</param>
    /// <param name="stars">How many stars the table has.</param>
    public long CountOf(AchievementsPlan.Kind kind, GameNews news, int stars) =>
        stars < kind.Stars || kind.Rules is { } rules && news.Table.Rules != rules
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
