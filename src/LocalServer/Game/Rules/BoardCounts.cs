namespace Kestrune.LocalServer;

/// <summary>The board as 28 signed counts, white positive and black negative: points 1 to 24, both bars, both trays.</summary>
public static class BoardCounts
{
    public const int Length = 28;
    private const int Bars = 24;
    private const int Trays = 26;

    /// <summary>Returns the counts for a board that is seen from this side.</summary>
    public static int[] Of(Board board, Side side)
    {
        var counts = new int[Length];
        Write(side, board.Own);
        Write(side.Other(), board.Their);
        return counts;

        void Write(Side owner, Checkers checkers)
        {
            var sign = owner == Side.White ? 1 : -1;
            for (var point = 1; point <= 24; point++)
                counts[owner.Point(point) - 1] += sign * checkers[point];
            counts[Bars + (int)owner] = sign * checkers[Checkers.Bar];
            counts[Trays + (int)owner] = sign * checkers[Checkers.Off];
        }
    }

    /// <summary>
    /// Returns the board as this side sees it. Bars and trays are empty if the list of counts ends after the points.
    /// </summary>
    public static Board Read(IReadOnlyList<int> counts, Side side)
    {
        return new() { Own = Of(side), Their = Of(side.Other()) };

        Checkers Of(Side owner)
        {
            var checkers = new Checkers();
            for (var point = 1; point <= 24; point++)
                checkers[point] = Count(owner, owner.Point(point) - 1);
            checkers[Checkers.Bar] = Count(owner, Bars + (int)owner);
            checkers[Checkers.Off] = Count(owner, Trays + (int)owner);
            return checkers;
        }

        sbyte Count(Side owner, int index) =>
            index < counts.Count ? (sbyte)Math.Max(owner == Side.White ? counts[index] : -counts[index], 0) : (sbyte)0;
    }
}
