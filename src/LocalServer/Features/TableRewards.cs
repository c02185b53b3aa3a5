using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>How many items of a feature something in a game is worth, by the stake of its table.</summary>
/// <param name="Event">The number by which clients know what is rewarded; it stands in <see cref="GameEvents"/>.</param>
/// <param name="Steps">From which stake on it is how much, the lowest first.</param>
public sealed record TableRewards(int Event, TableRewards.Step[] Steps)
{
    private const int EveryTable = -1;

    public int At(Table table) => Steps.LastOrDefault(step => step.Bet <= table.Bet)?.Items ?? 0;

    /// <summary>The table configuration that clients read.</summary>
    /// <param name="boost">How many times as much as usual there is.</param>
    public IEnumerable<Param> Describe(int boost = 1) =>
        Steps.Select(
            (step, index) =>
                QuillmarMessages.Group(
                    step.Bet,
                    index + 1 < Steps.Length ? Steps[index + 1].Bet - 1 : long.MaxValue,
                    new[] { EveryTable },
                    step.Items * boost,
                    new Param[] { QuillmarMessages.Group(Event, 0, step.Items * boost) },
                    "", // special tables or not
                    new CompositeParam(), // variants, and parts of them
                    new CompositeParam()
                )
        );

    public sealed record Step(long Bet, int Items);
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
