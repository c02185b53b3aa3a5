using System.Diagnostics;

namespace Kestrune.Benchmarks;

/// <summary>Takes the time of things that are done again and again.</summary>
internal static class Stopwatches
{
    /// <summary>Seconds in which code that runs often gets its last, quickest form.</summary>
    private const double WarmUp = 3;

    /// <summary>Whatever else the machine does passes, so the quickest of several rounds is that of the code.</summary>
    private const int Rounds = 5;

    /// <summary>Milliseconds that one run takes, as most of them do; the first ones, still being compiled, don't count.</summary>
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

    /// <summary>How often it can be done in a second.</summary>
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
