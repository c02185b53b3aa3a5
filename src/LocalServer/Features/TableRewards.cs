using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>How many items of a feature an event in a game brings at each table.</summary>
/// <param name="Event">The event that is rewarded, one of <see cref="GameEvents"/>.</param>
/// <param name="Items">The items at each of the <see cref="Feed.Steps"/>; null for 1, 2 and 4.</param>
public sealed record TableRewards(int Event, int[]? Items = null)
{
    /// <summary>Stands for all tables in place of a table's id.</summary>
    internal const int EveryTable = -1;

    private static readonly int[] Usual = [1, 2, 4];

    public int At(Table table, Feed feed) => feed.At(table) is > 0 and var step ? (Items ?? Usual)[step - 1] : 0;

    /// <summary>
    /// The award for an event in a game. With 0 items it names no event, and only tells clients how far the player is.
    /// </summary>
    /// <param name="plan">
    /// The number by which clients know what is rewarded: usually the id of the feature's present plan.
    /// </param>
    public GameAward Award(int plan, GameNews news, int items) =>
        new(plan, news.Game) { Event = items > 0 ? Event : GameEvents.None, Items = items };

    /// <summary>Describes for clients how many items tables give.</summary>
    /// <param name="feed">What tables give the player for side features.</param>
    /// <param name="boost">The factor on the items, such as that of a booster.</param>
    /// <param name="tables">
    /// The ids of the tables to which the entries are limited; null for all tables. Clients take the first entry that fits a
    /// table, so limited entries must come first.
    /// </param>
    public IEnumerable<Param> Describe(Feed feed, int boost = 1, int[]? tables = null) =>
        (Items ?? Usual).Select(
            (items, step) =>
                QuillmarMessages.Group(
                    feed.Steps[step],
                    feed.EndOf(step),
                    tables ?? [EveryTable],
                    items * boost,
                    new Param[] { QuillmarMessages.Group(Event, 0, items * boost) },
                    "", // special tables and others
                    new CompositeParam(), // all variants of the game
                    new CompositeParam() // all subvariants
                )
        );
}

/// <summary>The events in a game that can be rewarded, numbered as clients know them.</summary>
public static class GameEvents
{
    public const int None = 0;
    public const int Hit = 1;
    public const int Double = 2;
    public const int LuckyDie = 3;
    public const int SumOfDice = 4;
    public const int LandOnPoint = 5;
    public const int EarnCoins = 6;
    public const int Win = 7;
    public const int LandOnPointOfSnakes = 8;
    public const int MoveChecker = 16;
}
