namespace Kestrune.LocalServer.Features;

/// <summary>What can be done for achievements, and what that brings.</summary>
/// <param name="Type">"S" has a store for medals, "B" a bar in its place, and "D" only tasks of the day.</param>
/// <param name="TasksADay">So many of a day's tasks a player gets: the first that he can do.</param>
/// <param name="Stars">From which stake on tables have one star, two, three.</param>
/// <param name="Kinds">All that a task can ask for.</param>
/// <param name="Daily">The tasks of a day; these lists take turns.</param>
/// <param name="Calendar">The longer tasks, a list for each day of the plan.</param>
/// <param name="DailyBar">What medals of the day lead to.</param>
/// <param name="Bar">The same for the others, in a plan with a bar.</param>
/// <param name="Store">What medals buy.</param>
public sealed record AchievementsPlan(
    string Type,
    int TasksADay,
    int[] Stars,
    AchievementsPlan.Kind[] Kinds,
    AchievementsPlan.Sketch[][] Daily,
    AchievementsPlan.Sketch[][] Calendar,
    AchievementsPlan.Step[] DailyBar,
    AchievementsPlan.Step[] Bar,
    AchievementsPlan.Offer[] Store
)
{
    public static AchievementsPlan Load(Edition edition = Edition.Present) =>
        edition.Read<AchievementsPlan>("achievements");

    public bool Has(AchievementTask task) => Array.Exists(Kinds, kind => kind.Id == task.Id);

    public Kind KindOf(AchievementTask task) => Array.Find(Kinds, kind => kind.Id == task.Id)!;

    /// <summary>The tasks of a day for a player of this level.</summary>
    public List<AchievementTask> Draw(Sketch[] day, int level) =>
        [
            .. day.Where(sketch => Array.Find(Kinds, kind => kind.Id == sketch.Id)!.IsOpenAt(level))
                .Take(TasksADay)
                .Select(sketch => new AchievementTask
                {
                    Id = sketch.Id,
                    Total = sketch.Count,
                    Second = sketch.Second,
                    Prize = Goods(sketch.Prize),
                }),
        ];

    /// <summary>Goods by their keys: "K4" are packs of rarity 4.</summary>
    public static List<Good> Goods(Dictionary<string, long> goods) =>
        [.. goods.Select(good => Good.Of(good.Key, good.Value))];

    /// <param name="Id">Names the task's text and picture.</param>
    /// <param name="Event">What counts.</param>
    /// <param name="Action">The number by which clients know where it is done.</param>
    /// <param name="Good">What is used up, for what is done in another feature.</param>
    /// <param name="Feature">That feature; players need its level.</param>
    /// <param name="Stars">So many the table must have.</param>
    /// <param name="Level">From which on players find such tables.</param>
    public sealed record Kind(
        int Id,
        AchievementEvent Event,
        int Action,
        string Good = "",
        string? Feature = null,
        int Stars = 0,
        int Level = 0
    )
    {
        public bool IsOpenAt(int level) => level >= Level && (Feature == null || level >= FeatureLevels.Of(Feature));
    }

    /// <param name="Second">The double that has to be thrown, for tasks that ask for one.</param>
    public sealed record Sketch(int Id, int Count, Dictionary<string, long> Prize, int Second = 0);

    public sealed record Step(int Medals, Dictionary<string, long> Prize);

    /// <param name="Times">So often it can be bought.</param>
    public sealed record Offer(int Medals, int Times, Dictionary<string, long> Goods);
}

/// <summary>What can count for a task.</summary>
public enum AchievementEvent
{
    Play,
    Win,
    WinInARow,
    WinGammon,
    WinCoins,
    Double,
    Hit,
    BearOff,

    /// <summary>Something is used up in another feature.</summary>
    Use,
}
