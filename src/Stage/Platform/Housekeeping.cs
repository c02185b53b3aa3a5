namespace Kestrune.Stage;

/// <summary>
/// Hands unused memory back to the system. This stops the program for some hundredths of a second, so it happens only while
/// nothing moves.
/// </summary>
internal sealed class Housekeeping
{
    /// <summary>The least number of seconds between two collections.</summary>
    private const double Patience = 30;

    /// <summary>The fewest seconds until the next frame that leave enough time for a collection.</summary>
    private const double Rest = 0.3;

    /// <summary>The bytes that must have been allocated since the last collection to make another one worth it.</summary>
    private const long Worthwhile = 32 * 1024 * 1024;

    private double _next = Patience;
    private long _allocated;

    /// <param name="now">The current time in seconds.</param>
    /// <param name="rest">The seconds until the next frame; negative when none is planned.</param>
    public void Do(double now, double rest)
    {
        if (rest is >= 0 and < Rest || now < _next || GC.GetTotalAllocatedBytes() < _allocated + Worthwhile)
            return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeMemory.GiveBack();
        (_next, _allocated) = (now + Patience, GC.GetTotalAllocatedBytes());
    }
}
