namespace Kestrune.LocalServer;

/// <summary>A position as one side sees it. Point p of one side is point 25 - p of the other.</summary>
public struct Board : IEquatable<Board>
{
    public Checkers Own;
    public Checkers Their;

    public static readonly Board Start = Symmetric((24, 2), (13, 5), (8, 3), (6, 5));

    /// <summary>The position in which a short game begins, with three checkers a side.</summary>
    public static readonly Board ShortStart = Symmetric((24, 1), (23, 1), (22, 1));

    public readonly bool IsWon => Own.Rearmost == Checkers.Off;

    /// <summary>Whether any checker still has to pass one of the other side's.</summary>
    public readonly bool HasContact => Own.Rearmost + Their.Rearmost > 24;

    /// <summary>Whether the other side holds its whole home, so that nothing can enter from the bar.</summary>
    public readonly bool IsHomeClosed
    {
        get
        {
            for (var point = 25 - Checkers.Home; point <= 24; point++)
            {
                if (!IsBlocked(point))
                    return false;
            }
            return true;
        }
    }

    /// <summary>The position as the other side sees it.</summary>
    public readonly Board Turned() => new() { Own = Their, Their = Own };

    public readonly bool IsBlocked(int point) => Their[25 - point] > 1;

    public readonly bool HasBlot(int point) => point > Checkers.Off && Their[25 - point] == 1;

    /// <summary>Whether the rules allow a checker to go from a place by one die, whatever else is to be played.</summary>
    public readonly bool Allows(int from, int die)
    {
        if (Own[from] == 0)
            return false;
        var to = from - die;
        if (to > Checkers.Off)
            return !IsBlocked(to) && (from == Checkers.Bar || Own[Checkers.Bar] == 0);
        var rearmost = Own.Rearmost;
        return rearmost <= Checkers.Home && (to == Checkers.Off || from == rearmost);
    }

    /// <summary>The position after a checker has gone from a place by one die; a blot that it meets goes to the bar.</summary>
    public readonly Board After(int from, int die)
    {
        var after = this;
        var to = Math.Max(from - die, Checkers.Off);
        after.Own[from]--;
        after.Own[to]++;
        if (HasBlot(to))
        {
            after.Their[25 - to]--;
            after.Their[Checkers.Bar]++;
        }
        return after;
    }

    public readonly bool Equals(Board other) => IsSameAs(other);

    /// <summary>Compares two boards without copying them, since looking ahead does it very often.</summary>
    public readonly bool IsSameAs(in Board other) =>
        ((ReadOnlySpan<sbyte>)Own).SequenceEqual(other.Own) && ((ReadOnlySpan<sbyte>)Their).SequenceEqual(other.Their);

    public override readonly bool Equals(object? other) => other is Board board && Equals(board);

    public override readonly int GetHashCode()
    {
        var hash = new HashCode();
        for (var place = 0; place < Checkers.Places; place++)
            hash.Add(Own[place] * 16 + Their[place]);
        return hash.ToHashCode();
    }

    private static Board Symmetric(params ReadOnlySpan<(int Point, int Count)> checkers)
    {
        var side = new Checkers();
        foreach (var (point, count) in checkers)
            side[point] = (sbyte)count;
        return new() { Own = side, Their = side };
    }
}
