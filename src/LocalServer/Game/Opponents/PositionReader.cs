namespace Kestrune.LocalServer;

/// <summary>Turns a position into the inputs of a network. Most of them are 0 and left out, which makes judging fast.</summary>
public static class PositionReader
{
    /// <summary>The most inputs that can differ from 0 at once.</summary>
    public const int MostActive = 2 * (Checkers.Most + 3 + 6);

    // The inputs for each point: a blot, a made point, a spare checker, and how many more.
    private const int PerPoint = 4;
    private const int PerSide = 24 * PerPoint + 3;

    // The inputs for what a side threatens: its shots and their cost, the points that it holds in its home and before the other
    // side's rearmost checker, and how well that checker can escape or enter.
    private const int Threatening = 2 * Checkers.Home + 4;

    public const int Inputs = 2 * (PerSide + Threatening);

    /// <summary>Writes the inputs that differ from 0 and returns their number.</summary>
    public static int Read(in Board board, Span<int> indices, Span<float> values)
    {
        var active = new Active(indices, values);
        Read(board.Own, 0, ref active);
        Read(board.Their, PerSide, ref active);
        if (board.HasContact)
        {
            ReadThreats(board.Own, board.Their, 2 * PerSide, ref active);
            ReadThreats(board.Their, board.Own, 2 * PerSide + Threatening, ref active);
        }
        return active.Count;
    }

    private static void Read(in Checkers side, int start, ref Active active)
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
                active.Add(first, 1);
                continue;
            }
            active.Add(first + 1, 1);
            if (checkers > 2)
                active.Add(first + 2, 1);
            if (checkers > 3)
                active.Add(first + 3, (checkers - 3) / 2f);
        }
        var rest = start + 24 * PerPoint;
        active.Add(rest, side[Checkers.Bar] / 2f);
        active.Add(rest + 1, side[Checkers.Off] / 8f);
        active.Add(rest + 2, pips / 100f);
    }

    private static void ReadThreats(in Checkers side, in Checkers other, int start, ref Active active)
    {
        var (rolls, pips) = Threats.Shots(side, other);
        active.Add(start, rolls / 18f);
        active.Add(start + 1, pips / 12f);
        var home = Threats.HomePoints(side);
        var (blockade, escape) = Threats.Blockade(other, side);
        active.Add(start + 2, escape * 36 / 21);
        active.Add(start + 3, home * other[Checkers.Bar] / 6f);
        if (home > 0)
            active.Add(start + 3 + home, 1);
        if (blockade > 0)
            active.Add(start + 3 + Checkers.Home + blockade, 1);
    }

    /// <summary>Collects the inputs that differ from 0.</summary>
    private ref struct Active(Span<int> indices, Span<float> values)
    {
        private readonly Span<int> _indices = indices;
        private readonly Span<float> _values = values;

        public int Count { get; private set; }

        public void Add(int index, float value)
        {
            if (value == 0)
                return;
            _indices[Count] = index;
            _values[Count++] = value;
        }
    }
}
