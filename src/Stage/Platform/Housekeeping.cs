namespace Kestrune.Stage;

/// <summary>
/// Hands unused memory back to the system. This stops the program for some hundredths of a second, so it happens only while
/// nothing moves.
/// </summary>
internal sealed class Housekeeping
{
    /// <summary>The least number of seconds between two forced garbage collections.</summary>
    private const double Interval = 30;

    /// <summary>A garbage collection is forced only if the next frame is at least this many seconds away.</summary>
    private const double ShortestPause = 0.3;

    /// <summary>
    /// A garbage collection is forced only if at least this many bytes were allocated since the last forced one.
    /// </summary>
    private const long Worthwhile = 32 * 1024 * 1024;

    private double _next = Interval;
    private long _allocated;

    /// <param name="now">The current time in seconds.</param>
    /// <param name="pause">The seconds until the next frame; negative when none is planned.</param>
    public void Do(double now, double pause)
    {
        if (pause is >= 0 and < ShortestPause || now < _next || GC.GetTotalAllocatedBytes() < _allocated + Worthwhile)
            return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeMemory.GiveBack();
        (_next, _allocated) = (now + Interval, GC.GetTotalAllocatedBytes());
    }
}
