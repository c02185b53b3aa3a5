using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>A lesson: one game whose starting position and first throws can be fixed beforehand.</summary>
/// <param name="Course">"O" for the five lessons, "A" for the games by which newcomers learn in other ways.</param>
/// <param name="Stage">The lesson's place in the course, counted from 1.</param>
/// <param name="Table">The id of the table at which the lesson is played.</param>
public sealed record Lesson(string Course, int Stage, int Table)
{
    public const string Onboarding = "O";
    public const string Alternative = "A";

    /// <summary>
    /// White's checkers by point, as white sees them; missing ones are borne off. Null for the usual starting position.
    /// </summary>
    public IReadOnlyDictionary<int, int>? White { get; init; }

    /// <summary>
    /// Black's checkers by point, as white sees them; missing ones are borne off. Null for the usual starting position.
    /// </summary>
    public IReadOnlyDictionary<int, int>? Black { get; init; }

    /// <summary>The first throws, such as "65": the player's and the opponent's in turn.</summary>
    public IReadOnlyList<string> Rolls { get; init; } = [];

    /// <summary>The coins for winning the lesson.</summary>
    public int Coins { get; init; }

    /// <summary>The experience for winning the lesson.</summary>
    public int Experience { get; init; }

    [JsonIgnore]
    public Board Start =>
        White is null || Black is null
            ? Board.Start
            : new() { Own = Place(White, Side.White), Their = Place(Black, Side.Black) };

    /// <summary>
    /// The dice of the lesson, from a turn on. The player always begins. After the game's first throw and those in
    /// <see cref="Rolls"/>, the player gets the better of two random throws, and the opponent the worse.
    /// </summary>
    /// <param name="turn">The number of the turn that throws next, counted from 1.</param>
    /// <param name="fair">The source of random throws.</param>
    public Dice DiceFrom(int turn, Dice fair)
    {
        var second = (int?)null;
        return new(() =>
        {
            if (second is { } left)
            {
                second = null;
                return left;
            }
            var roll = Throw(turn++, fair);
            second = roll.Second;
            return roll.First;
        });
    }

    private Roll Throw(int turn, Dice fair)
    {
        if (Rolls.ElementAtOrDefault(turn - 1) is { } laidDown)
            return new(laidDown[0] - '0', laidDown[1] - '0');
        var (one, other) = (fair.Throw(), fair.Throw());
        if (turn == 1)
            // The first throw begins the game, for which white's die has to be the higher one.
            return one.IsDouble ? new(6, 4) : new(one.High, one.Low);
        var isPlayers = turn % 2 == 1;
        return isPlayers == Worth(one) >= Worth(other) ? one : other;
    }

    private static int Worth(Roll roll) => roll.IsDouble ? roll.Sum * 2 : roll.Sum;

    private static Checkers Place(IReadOnlyDictionary<int, int> counts, Side side)
    {
        var checkers = new Checkers();
        foreach (var (point, count) in counts)
            checkers[side.Point(point)] = (sbyte)count;
        checkers[Checkers.Off] = (sbyte)(Checkers.Most - counts.Values.Sum());
        return checkers;
    }
}
