using System.Diagnostics;

namespace Kestrune.Benchmarks;

/// <summary>Measures how long actions take, by running them again and again.</summary>
internal static class Stopwatches
{
    /// <summary>The seconds for which an action runs before it is measured, so that its code is optimised.</summary>
    private const double WarmUp = 3;

    /// <summary>
    /// The number of rounds that are measured. Only the quickest counts, since other programs may have slowed down the
    /// rest.
    /// </summary>
    private const int Rounds = 5;

    /// <summary>The median time of an action in milliseconds, measured after it has run for a while.</summary>
    public static double Median(Action run, int times = 400)
    {
        var warmUp = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(warmUp).TotalSeconds < WarmUp)
            run();
        return Enumerable.Range(0, Rounds).Min(_ => MedianOf(run, times));
    }

    private static double MedianOf(Action run, int times)
    {
        var taken = new double[times];
        for (var i = 0; i < times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            run();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(taken);
        return taken[times / 2];
    }

    /// <summary>How often an action can run in a second.</summary>
    public static double Rate(Action run)
    {
        Median(run, 2000);
        var (count, start) = (0, Stopwatch.GetTimestamp());
        while (Stopwatch.GetElapsedTime(start).TotalSeconds < 1)
        {
            for (var i = 0; i < 100; i++)
                run();
            count += 100;
        }
        return count / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
