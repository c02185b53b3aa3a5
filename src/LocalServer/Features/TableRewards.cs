using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>How many items of a feature something in a game is worth.</summary>
/// <param name="Event">The number by which clients know what is rewarded; it stands in <see cref="GameEvents"/>.</param>
/// <param name="Items">At tables whose stake is a quarter of the player's measure, half of it, and all of it.</param>
public sealed record TableRewards(int Event, int[]? Items = null)
{
    /// <summary>In place of a table's number.</summary>
    internal const int EveryTable = -1;

    private static readonly int[] Usual = [1, 2, 4];

    public int At(Table table, Feed feed) => feed.At(table) is > 0 and var step ? (Items ?? Usual)[step - 1] : 0;

    /// <summary>Tells what a moment of a game has brought of these items, or only how it stands.</summary>
    /// <param name="plan">Of the feature that gives them.</param>
    public GameAward Award(int plan, GameNews news, int items) =>
        new(plan, news.Game) { Event = items > 0 ? Event : GameEvents.None, Items = items };

    /// <summary>The table configuration that clients read.</summary>
    /// <param name="feed">What tables give the player.</param>
    /// <param name="boost">How many times as much as usual there is.</param>
    /// <param name="tables">The tables that this is about. They come before all others, so that they aren't taken for them.</param>
    public IEnumerable<Param> Describe(Feed feed, int boost = 1, int[]? tables = null) =>
        (Items ?? Usual).Select(
            (items, step) =>
                QuillmarMessages.Group(
                    feed.Steps[step],
                    feed.EndOf(step),
                    tables ?? [EveryTable],
                    items * boost,
                    new Param[] { QuillmarMessages.Group(Event, 0, items * boost) },
                    "", // special tables or not
                    new CompositeParam(), // variants, and parts of them
                    new CompositeParam()
                )
        );
}

/// <summary>What can be rewarded in a game, numbered as on the wire.</summary>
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
