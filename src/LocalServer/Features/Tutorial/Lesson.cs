using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>One game against the teacher: where its checkers stand, and how the dice fall while there is something to learn.</summary>
/// <param name="Course">"O" for the five lessons, "A" for the games of those who know a little.</param>
/// <param name="Stage">Its place in the course, from 1.</param>
/// <param name="Table">The table at which it is played.</param>
public sealed record Lesson(string Course, int Stage, int Table)
{
    public const string Onboarding = "O";
    public const string Alternative = "A";

    /// <summary>Checkers by point, as white sees them; the rest is borne off. Without any, a whole game is played.</summary>
    public IReadOnlyDictionary<int, int>? White { get; init; }
    public IReadOnlyDictionary<int, int>? Black { get; init; }

    /// <summary>The first throws, such as "65", the player's and the teacher's in turn.</summary>
    public IReadOnlyList<string> Rolls { get; init; } = [];

    /// <summary>What the player gets for a game that he has won.</summary>
    public int Coins { get; init; }
    public int Experience { get; init; }

    [JsonIgnore]
    public Board Start =>
        White is null || Black is null
            ? Board.Start
            : new() { Own = Place(White, Side.White), Their = Place(Black, Side.Black) };

    /// <summary>
    /// The dice from a turn on. The player always begins; when nothing is laid down any more, they are kinder to him than to
    /// his teacher.
    /// </summary>
    /// <param name="turn">The turn whose throw comes next, from 1.</param>
    /// <param name="fair">Where chance comes from.</param>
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
            // White has to throw more than black to begin.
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
        checkers[Checkers.Off] = (sbyte)(Checkers.Total - counts.Values.Sum());
        return checkers;
    }
}
