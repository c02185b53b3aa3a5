using System.Diagnostics;
using Kestrune.Gallery;

namespace Kestrune.Benchmarks;

/// <summary>Measures what a window costs while nothing moves in it.</summary>
internal static class IdleCost
{
    /// <summary>The percentage of one core that a still window uses. The machine needs a display.</summary>
    public static double Window(double seconds)
    {
        using var scene = new Scene();
        Exhibit.All.Single(e => e.Name == "Album").Hang(scene);
        using var window = new Stage.Window(scene, "Still");
        var (before, after) = (TimeSpan.Zero, TimeSpan.Zero);
        // The program is still being compiled and its memory tidied in the first seconds.
        scene.After(3, () => before = Process.GetCurrentProcess().TotalProcessorTime);
        scene.After(
            3 + seconds,
            () =>
            {
                after = Process.GetCurrentProcess().TotalProcessorTime;
                window.Close();
            }
        );
        window.Run();
        return (after - before).TotalSeconds / seconds * 100;
    }
}
