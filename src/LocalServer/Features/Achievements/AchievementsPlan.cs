namespace Kestrune.LocalServer.Features;

/// <summary>The tasks of a plan of achievements, and what they bring.</summary>
/// <param name="Types">
/// The types of the plans, which take turns. "S": medals buy things in a store. "B": medals lead to the prizes of a bar. "D": there
/// are only daily tasks.
/// </param>
/// <param name="TasksADay">How many tasks a player gets for each day: the first ones that the player can do.</param>
/// <param name="Stars">The lowest stakes of tables with one, two and three stars.</param>
/// <param name="Daily">Lists of daily tasks. Each day has one of the lists, in turn.</param>
/// <param name="Calendar">The multi-day tasks: a list for each day of the plan.</param>
/// <param name="DailyBar">The prizes for medals from daily tasks.</param>
/// <param name="Bar">The prizes for medals from multi-day tasks, in plans of type "B".</param>
/// <param name="Store">The offers that players can buy with medals, in plans of type "S".</param>
public sealed record AchievementsPlan(
    string[] Types,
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
    public static AchievementsPlan Load() => EmbeddedFile.Read<AchievementsPlan>("achievements/plan.json");

    public string TypeOf(Plan plan) => Types[plan.Id % Types.Length];

    public bool Has(AchievementTask task) => Array.Exists(Kinds, kind => kind.Id == task.Id);

    public Kind KindOf(AchievementTask task) => Array.Find(Kinds, kind => kind.Id == task.Id)!;

    /// <summary>The tasks that a player gets from a day's list.</summary>
    /// <param name="isOpen">Whether the player can do tasks of a kind.</param>
    /// <param name="stake">The stake in which the coins are counted that the player has to win.</param>
    public List<AchievementTask> Draw(Sketch[] day, Predicate<Kind> isOpen, int stake) =>
        [
            .. day.Select(sketch => (Sketch: sketch, Kind: Array.Find(Kinds, kind => kind.Id == sketch.Id)!))
                .Where(task => isOpen(task.Kind))
                .Take(TasksADay)
                .Select(task => new AchievementTask
                {
                    Id = task.Kind.Id,
                    Total = task.Sketch.Count * (task.Kind.Event == AchievementEvent.WinCoins ? stake : 1),
                    Second = task.Sketch.Second,
                    Prize = Goods(task.Sketch.Prize),
                }),
        ];

    /// <summary>Turns keys with their quantities into goods. The key "K4", for example, stands for packs of rarity 4.</summary>
    public static List<Good> Goods(Dictionary<string, long> goods) =>
        [.. goods.Select(good => Good.Of(good.Key, good.Value))];

    /// <summary>What a task asks for, and which players can get it.</summary>
    /// <param name="Id">The number by which clients find the task's text and picture.</param>
    /// <param name="Event">The event that counts for the task.</param>
    /// <param name="Action">The number by which clients know where the task is done.</param>
    /// <param name="Good">The code of the good that has to be used up, for tasks in other features.</param>
    /// <param name="Feature">
    /// The feature in which the task is done; null for tasks in games. Players get the task only if the feature is open at
    /// their level.
    /// </param>
    /// <param name="Stars">How many stars the table must have at least.</param>
    /// <param name="Rules">The <see cref="Table.Rules"/> that the table must have; null if any will do.</param>
    /// <param name="Level">The level below which players don't get the task, since its tables are closed to them or too dear.</param>
    public sealed record Kind(
        int Id,
        AchievementEvent Event,
        int Action,
        string Good = "",
        string? Feature = null,
        int Stars = 0,
        string? Rules = null,
        int Level = 0
    )
    {
        public bool IsOpenAt(int level) => level >= Level && (Feature == null || level >= FeatureLevels.Of(Feature));
    }

    /// <summary>A task as the plan describes it. A player's copy of it is an <see cref="AchievementTask"/>.</summary>
    /// <param name="Count">How often the task has to be done; for coins, how many stakes have to be won.</param>
    /// <param name="Second">The number on both dice, for tasks that ask for a certain double; 0 if any double counts.</param>
    public sealed record Sketch(int Id, int Count, Dictionary<string, long> Prize, int Second = 0);

    /// <summary>A prize on a bar of medals.</summary>
    /// <param name="Medals">How many medals the player needs for the prize.</param>
    public sealed record Step(int Medals, Dictionary<string, long> Prize);

    /// <summary>An offer of the medal store.</summary>
    /// <param name="Times">How often a player can buy the offer.</param>
    /// <param name="Medals">The price in medals; 0 for a free offer.</param>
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
