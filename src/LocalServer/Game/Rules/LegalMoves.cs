using System.Runtime.InteropServices;

namespace Kestrune.LocalServer;

/// <summary>
/// Finds the legal moves of a roll, one for each position that can follow. They use as many dice as the rules demand. An instance
/// reuses its list, so that looking ahead doesn't make new ones.
/// </summary>
public sealed class LegalMoves
{
    private readonly List<Move> _found = [];
    private int _longest;

    /// <summary>The legal moves of a roll; empty when nothing can move. The list is valid until the next call.</summary>
    public IReadOnlyList<Move> Find(in Board board, Roll roll)
    {
        _found.Clear();
        _longest = 0;
        if (roll.IsDouble)
        {
            Extend(new(board), [roll.High, roll.High, roll.High, roll.High], Checkers.Bar, atLeast: 1);
            return _found;
        }

        Extend(new(board), [roll.High, roll.Low], Checkers.Bar, atLeast: 1);
        var bearsOffTheLast = _longest == 1 && _found[0].After.IsWon;
        // Where only one die fits, the smaller counts only if the larger one has no move at all.
        if (!bearsOffTheLast)
            Extend(new(board), [roll.Low, roll.High], Checkers.Bar, atLeast: _longest == 1 ? 2 : 1);
        return _found;
    }

    private void Extend(in Move move, ReadOnlySpan<int> dice, int rearmost, int atLeast)
    {
        var isFull = true;
        if (dice.Length > 0 && !move.After.IsWon)
        {
            // Equal dice are played from back to front: every other order leads to the same position.
            var isDouble = dice.Length > 1 && dice[0] == dice[1];
            for (var from = rearmost; from > Checkers.Off; from--)
            {
                if (!move.After.Allows(from, dice[0]))
                    continue;
                isFull = false;
                Extend(move.With(from, dice[0]), dice[1..], isDouble ? from : Checkers.Bar, atLeast);
            }
        }
        if (isFull && move.Length >= atLeast)
            Keep(move);
    }

    private void Keep(in Move move)
    {
        if (move.Length < _longest)
            return;
        if (move.Length > _longest)
            _found.Clear();
        _longest = move.Length;
        foreach (ref readonly var known in CollectionsMarshal.AsSpan(_found))
            if (known.LeadsWhere(move))
                return;
        _found.Add(move);
    }
}
