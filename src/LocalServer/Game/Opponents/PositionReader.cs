namespace Kestrune.LocalServer;

/// <summary>
/// Turns a position into the numbers that a network looks at. Most are 0 and are left out, which makes judging fast.
/// </summary>
public static class PositionReader
{
    /// <summary>More inputs than this are never different from 0.</summary>
    public const int MostActive = 2 * (Checkers.Total + 3 + 6);

    // For each point: a blot, a made point, a spare checker, and how many more.
    private const int PerPoint = 4;
    private const int PerSide = 24 * PerPoint + 3;

    // What a side threatens: shots, their cost, points in its home and before the other side's last checker, and whether
    // that can escape or enter.
    private const int Threatening = 2 * Checkers.Home + 4;

    public const int Inputs = 2 * (PerSide + Threatening);

    /// <summary>Writes which inputs are active and returns their number.</summary>
    public static int Read(in Board board, Span<int> indices, Span<float> values)
    {
        var count = 0;
        Read(board.Own, 0, indices, values, ref count);
        Read(board.Their, PerSide, indices, values, ref count);
        if (board.HasContact)
        {
            ReadThreats(board.Own, board.Their, 2 * PerSide, indices, values, ref count);
            ReadThreats(board.Their, board.Own, 2 * PerSide + Threatening, indices, values, ref count);
        }
        return count;
    }

    private static void Read(in Checkers side, int start, Span<int> indices, Span<float> values, ref int count)
    {
        var pips = side[Checkers.Bar] * Checkers.Bar;
        for (var point = 1; point <= 24; point++)
        {
            int checkers = side[point];
            if (checkers == 0)
                continue;
            pips += checkers * point;
            var first = start + (point - 1) * PerPoint;
            if (checkers == 1)
            {
                Add(first, 1, indices, values, ref count);
                continue;
            }
            Add(first + 1, 1, indices, values, ref count);
            if (checkers > 2)
                Add(first + 2, 1, indices, values, ref count);
            if (checkers > 3)
                Add(first + 3, (checkers - 3) / 2f, indices, values, ref count);
        }
        var rest = start + 24 * PerPoint;
        Add(rest, side[Checkers.Bar] / 2f, indices, values, ref count);
        Add(rest + 1, side[Checkers.Off] / 8f, indices, values, ref count);
        Add(rest + 2, pips / 100f, indices, values, ref count);
    }

    private static void ReadThreats(
        in Checkers side,
        in Checkers other,
        int start,
        Span<int> indices,
        Span<float> values,
        ref int count
    )
    {
        var (rolls, pips) = Threats.Shots(side, other);
        Add(start, rolls / 18f, indices, values, ref count);
        Add(start + 1, pips / 12f, indices, values, ref count);
        var home = Threats.HomePoints(side);
        var (blockade, escape) = Threats.Blockade(other, side);
        Add(start + 2, escape * 36 / 21, indices, values, ref count);
        Add(start + 3, home * other[Checkers.Bar] / 6f, indices, values, ref count);
        if (home > 0)
            Add(start + 3 + home, 1, indices, values, ref count);
        if (blockade > 0)
            Add(start + 3 + Checkers.Home + blockade, 1, indices, values, ref count);
    }

    private static void Add(int index, float value, Span<int> indices, Span<float> values, ref int count)
    {
        if (value == 0)
            return;
        indices[count] = index;
        values[count++] = value;
    }
}
