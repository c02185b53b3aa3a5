using System.Numerics;

namespace Kestrune.LocalServer;

/// <summary>What players see in a position beyond the places of the checkers: which can be hit, and which are shut in.</summary>
internal static class Threats
{
    /// <summary>How many points ahead of a checker are looked at for blocks.</summary>
    private const int Sight = 12;

    private const int Six = 6;

    /// <summary>For each distance, the rolls that cover it, grouped by the points on the way that have to be free.</summary>
    private static readonly Way[][] Ways = [.. Enumerable.Range(0, Checkers.Bar).Select(FindWays)];

    /// <summary>For each pattern of blocked points ahead of a checker, the share of rolls that get past the next six.</summary>
    private static readonly float[] Escapes = [.. Enumerable.Range(0, 1 << Sight).Select(CountEscapes)];

    /// <summary>About how many of the 36 rolls hit a blot of the other side, and how many pips that costs on average.</summary>
    public static (int Rolls, float Pips) Shots(in Checkers hitter, in Checkers target)
    {
        // All points are counted in the hitter's direction.
        var (points, blots) = Turn(target);
        var men = hitter[Checkers.Bar] > 1 ? 1u << Checkers.Bar : Places(hitter, 1);
        var (all, pips) = (0UL, 0);
        for (; blots != 0; blots &= blots - 1)
        {
            var blot = BitOperations.TrailingZeroCount(blots);
            var (rolls, blocked) = (0UL, points >> blot);
            for (var distances = men >> blot & ~1u; distances != 0; distances &= distances - 1)
            {
                foreach (var way in Ways[BitOperations.TrailingZeroCount(distances)])
                    rolls |= (way.Between & blocked) == 0 ? way.Rolls : 0;
            }
            all |= rolls;
            pips += BitOperations.PopCount(rolls) * blot;
        }
        return (BitOperations.PopCount(all), pips / 36f);
    }

    /// <summary>
    /// What stands before the rearmost checker: the number of blocked points among the next six, and the share of rolls that get
    /// past them.
    /// </summary>
    public static (int Points, float Escape) Blockade(in Checkers runner, in Checkers blocker)
    {
        var shift = runner.Rearmost - Sight;
        var points = Turn(blocker).Points;
        var ahead = (int)(shift > 0 ? points >> shift : points << -shift) & (1 << Sight) - 1;
        return (BitOperations.PopCount((uint)ahead >> Sight - Six), Escapes[ahead]);
    }

    public static int HomePoints(in Checkers side) => BitOperations.PopCount(Places(side, 2) & 0b1111110);

    /// <summary>The places with at least this many checkers, except those borne off.</summary>
    private static uint Places(in Checkers side, int atLeast)
    {
        var places = 0u;
        for (var place = 1; place <= Checkers.Bar; place++)
            places |= side[place] >= atLeast ? 1u << place : 0;
        return places;
    }

    /// <summary>A side's points and blots, counted as the other side does.</summary>
    private static (uint Points, uint Blots) Turn(in Checkers side)
    {
        var (points, blots) = (0u, 0u);
        for (var place = 1; place < Checkers.Bar; place++)
        {
            if (side[place] == 1)
                blots |= 1u << Checkers.Bar - place;
            else if (side[place] > 1)
                points |= 1u << Checkers.Bar - place;
        }
        return (points, blots);
    }

    private static Way[] FindWays(int distance)
    {
        var ways = new Dictionary<uint, ulong>();
        for (var roll = 0; roll < 36; roll++)
        {
            var (one, other) = (roll / Six + 1, roll % Six + 1);
            foreach (var way in one == other ? Double(one) : [(one, 0u), (other, 0u), .. Both(one, other)])
            {
                if (way.Distance == distance)
                    ways[way.Between] = ways.GetValueOrDefault(way.Between) | 1UL << roll;
            }
        }
        return [.. ways.Select(way => new Way(way.Value, way.Key))];

        // The points on the way are counted back from its end.
        static IEnumerable<(int Distance, uint Between)> Double(int die) =>
            Enumerable
                .Range(1, 4)
                .Select(steps =>
                    (steps * die, Enumerable.Range(1, steps - 1).Aggregate(0u, (all, step) => all | 1u << step * die))
                );

        static (int, uint)[] Both(int one, int other) => [(one + other, 1u << one), (one + other, 1u << other)];
    }

    private static float CountEscapes(int ahead)
    {
        var rolls = 0;
        for (var one = 1; one <= Six; one++)
        for (var other = 1; other <= Six; other++)
        {
            var far =
                one == other ? Enumerable.Range(1, 4).TakeWhile(step => IsFree(step * one)).Count() * one
                : !IsFree(one) && !IsFree(other) ? 0
                : IsFree(one + other) ? one + other
                : IsFree(Math.Max(one, other)) ? Math.Max(one, other)
                : Math.Min(one, other);
            rolls += far > Six ? 1 : 0;
        }
        return rolls / 36f;

        bool IsFree(int distance) => distance > Sight || (ahead >> Sight - distance & 1) == 0;
    }

    private readonly record struct Way(ulong Rolls, uint Between);
}
