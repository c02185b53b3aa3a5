using System.Collections.Immutable;

namespace Kestrune.LocalServer;

/// <summary>
/// A turn under way, as the mover sees it: the position, and the dice still to be played. Each step gives a new turn that
/// remembers the one before.
/// </summary>
/// <remarks>
/// The order of the dice matters: the client keeps the same list and decides by it which die a bear-off uses up.
/// </remarks>
public sealed record Turn(Board Board, ImmutableArray<int> Dice)
{
    private Turn? _before;
    private int _played;
    private int[] _step = [];

    /// <summary>Begins a turn in which these moves are legal. Its dice are those that the moves use, the larger first.</summary>
    public static Turn With(Board board, IReadOnlyList<Move> moves)
    {
        var dice = new List<int>();
        if (moves.Count > 0)
        {
            foreach (var step in moves[0].Steps)
                dice.Add(step.Die);
        }
        return new(board, [.. dice.OrderDescending()]);
    }

    public bool HasSteps => _before is not null;

    /// <summary>The steps of the turn so far. Each is a pair of places: from and to.</summary>
    public IReadOnlyList<int[]> Steps => _before is null ? [] : [.. _before.Steps, _step];

    /// <summary>The die of the last step; 0 before the first.</summary>
    public int LastPlayed => _played;

    /// <summary>The turn as it was before its first step.</summary>
    public Turn Start => _before is null ? this : _before.Start;

    /// <summary>Moves a checker to a point or off the board; null when that is illegal or would waste a die.</summary>
    public Turn? Step(int from, int to)
    {
        if (from is <= Checkers.Off or > Checkers.Bar || to is < Checkers.Off or >= Checkers.Bar)
            return null;
        var die = to == Checkers.Off ? DieToBearOff(from) : from - to;
        if (!Dice.Contains(die) || !Board.Allows(from, die))
            return null;
        var next = new Turn(Board.After(from, die), Dice.Remove(die))
        {
            _before = this,
            _played = die,
            _step = [from, to],
        };
        return CanPlayAll(next.Board, next.Dice.AsSpan()) ? next : null;
    }

    /// <summary>Takes back the last step, whose die goes to the end of the list; null before the first step.</summary>
    public Turn? Undo() => _before is null ? null : _before with { Dice = [.. Dice, _played] };

    private int DieToBearOff(int from) => Dice.LastOrDefault(die => die >= from && Board.Allows(from, die));

    /// <summary>
    /// Whether the dice that are left can all be played. After a step there is one die left, or several equal ones, so their
    /// order doesn't matter.
    /// </summary>
    private static bool CanPlayAll(in Board board, ReadOnlySpan<int> dice)
    {
        if (dice.IsEmpty || board.IsWon)
            return true;
        for (var from = Checkers.Bar; from > Checkers.Off; from--)
        {
            if (board.Allows(from, dice[0]) && CanPlayAll(board.After(from, dice[0]), dice[1..]))
                return true;
        }
        return false;
    }
}
