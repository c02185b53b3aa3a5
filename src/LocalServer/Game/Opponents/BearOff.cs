namespace Kestrune.LocalServer;

/// <summary>
/// A table that tells, for every position in a home board, how many more rolls it is likely to take until all checkers are off.
/// From that follows who is likely to win when both sides are bearing off.
/// </summary>
public sealed class BearOff
{
    private static readonly Lazy<BearOff> Computed = new(() => new());

    /// <summary>
    /// The number of checkers above which a side can hardly bear off all of them before the other side has borne off one.
    /// </summary>
    private const int TooManyForGammon = 8;

    private readonly Dictionary<int, RollsLeft> _byHome = new() { [0] = new([1], 0) };

    private BearOff()
    {
        foreach (var home in Homes(Checkers.Home, Checkers.Most).Where(home => home != 0).OrderBy(Pips))
            _byHome.Add(home, Foresee(home));
    }

    public static BearOff Table => Computed.Value;

    /// <summary>Begins to compute the table in the background, since that takes a while.</summary>
    public static void Prepare() => Task.Run(() => Computed.Value);

    /// <summary>Whether both sides are bearing off, and a gammon is as good as impossible.</summary>
    public static bool Covers(in Board board) =>
        board.Own.Rearmost <= Checkers.Home
        && board.Their.Rearmost <= Checkers.Home
        && (board.Own[Checkers.Off] > 0 || board.Their.Left > TooManyForGammon)
        && (board.Their[Checkers.Off] > 0 || board.Own.Left > TooManyForGammon);

    /// <summary>The probability that the side about to roll wins.</summary>
    public float ChanceToWin(in Board board)
    {
        var (own, their) = (_byHome[Read(board.Own)].Chances, _byHome[Read(board.Their)].Chances);
        var (chance, unfinished) = (0f, 1f);
        for (var rolls = 1; rolls < own.Length; rolls++)
        {
            chance += own[rolls] * unfinished;
            unfinished -= rolls < their.Length ? their[rolls] : 0;
        }
        return chance;
    }

    private RollsLeft Foresee(int home)
    {
        var chances = new float[Pips(home) + 1];
        var longest = 0;
        foreach (var roll in Roll.All)
        {
            var best = roll.IsDouble
                ? Best(home, [roll.High, roll.High, roll.High, roll.High])
                : Quicker(Best(home, [roll.High, roll.Low]), Best(home, [roll.Low, roll.High]));
            for (var rolls = 0; rolls < best.Chances.Length; rolls++)
                chances[rolls + 1] += best.Chances[rolls] * roll.Ways / 36;
            longest = Math.Max(longest, best.Chances.Length);
        }
        var mean = 0f;
        for (var rolls = 1; rolls <= longest; rolls++)
            mean += chances[rolls] * rolls;
        return new(chances[..(longest + 1)], mean);
    }

    /// <summary>
    /// The rolls that a home position still needs after these dice have been played in this order, in the best way.
    /// </summary>
    private RollsLeft Best(int home, ReadOnlySpan<int> dice, int rearmost = Checkers.Home)
    {
        if (dice.IsEmpty || home == 0)
            return _byHome[home];
        RollsLeft? best = null;
        // Equal dice are played from back to front: every other order leads to the same position.
        var isDouble = dice.Length > 1 && dice[0] == dice[1];
        var isBehind = false;
        for (var from = Checkers.Home; from > 0; from--)
        {
            if (Count(home, from) == 0)
                continue;
            if (from <= rearmost && (from >= dice[0] || !isBehind))
                best = Quicker(
                    Best(home - At(from) + At(from - dice[0]), dice[1..], isDouble ? from : Checkers.Home),
                    best
                );
            isBehind = true;
        }
        return best ?? _byHome[home];
    }

    private static RollsLeft Quicker(RollsLeft one, RollsLeft? other) => other?.Mean < one.Mean ? other : one;

    /// <summary>All positions in a home with at most this many checkers, none of them behind the given point.</summary>
    private static IEnumerable<int> Homes(int point, int checkers) =>
        point == 0
            ? [0]
            : from count in Enumerable.Range(0, checkers + 1)
            from rest in Homes(point - 1, checkers - count)
            select rest + count * At(point);

    private static int Read(in Checkers side)
    {
        var home = 0;
        for (var point = 1; point <= Checkers.Home; point++)
            home += side[point] * At(point);
        return home;
    }

    // A position in a home board is kept as a number with four bits for each point.
    private static int At(int point) => point > 0 ? 1 << 4 * (point - 1) : 0;

    private static int Count(int home, int point) => (home >> 4 * (point - 1)) & 15;

    private static int Pips(int home)
    {
        var pips = 0;
        for (var point = 1; point <= Checkers.Home; point++)
            pips += Count(home, point) * point;
        return pips;
    }

    /// <summary>The probability of each number of rolls until all checkers are off, and their average.</summary>
    private sealed record RollsLeft(float[] Chances, float Mean);
}
