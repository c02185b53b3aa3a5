namespace Kestrune.LocalServer.Features;

/// <summary>The tasks of a plan of achievements, and what they bring.</summary>
/// <param name="Type">"S" has a store for medals, "B" a bar in its place, and "D" only tasks of the day.</param>
/// <param name="TasksADay">How many of a day's tasks a player gets: the first that are possible at the player's level.</param>
/// <param name="Stars">The stakes from which on tables have one star, two and three.</param>
/// <param name="Daily">Lists of daily tasks, which take turns.</param>
/// <param name="Calendar">The longer tasks: a list for each day of the plan.</param>
/// <param name="DailyBar">The prizes that the day's medals lead to.</param>
/// <param name="Bar">The prizes that all other medals lead to, in a plan with a bar.</param>
/// <param name="Store">The offers that medals can buy.</param>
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

    /// <summary>The tasks that a player of this level gets from a day's list.</summary>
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

    /// <summary>Turns keys into goods: "K4" are packs of rarity 4.</summary>
    public static List<Good> Goods(Dictionary<string, long> goods) =>
        [.. goods.Select(good => Good.Of(good.Key, good.Value))];

    /// <summary>What a task asks for, and which players can get it.</summary>
    /// <param name="Id">The number by which clients find the task's text and picture.</param>
    /// <param name="Event">The event that counts.</param>
    /// <param name="Action">The number by which clients know where the task is done.</param>
    /// <param name="Good">The good that has to be used up, for tasks in another feature.</param>
    /// <param name="Feature">The feature in which the task is done, whose level players need; null for games.</param>
    /// <param name="Stars">How many stars the table must have.</param>
    /// <param name="Level">The level from which on players find tables with these stars.</param>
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

    /// <summary>A task of a day, from which players get an <see cref="AchievementTask"/>.</summary>
    /// <param name="Count">How often the task has to be done, or how many coins have to be won.</param>
    /// <param name="Second">The double that has to be thrown, for tasks that ask for a certain one.</param>
    public sealed record Sketch(int Id, int Count, Dictionary<string, long> Prize, int Second = 0);

    /// <summary>A prize on a bar of medals.</summary>
    /// <param name="Medals">The medals that lead to the prize.</param>
    public sealed record Step(int Medals, Dictionary<string, long> Prize);

    /// <summary>Something that the store sells for medals.</summary>
    /// <param name="Times">How often a player can buy the offer.</param>
    public sealed record Offer(int Medals, int Times, Dictionary<string, long> Goods);
}

/// <summary>The events that can count for a task.</summary>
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

    /// <summary>The player uses something up in another feature.</summary>
    Use,
}
