namespace Kestrune.Stage;

/// <summary>
/// Hands back what a program doesn't need any more. It stops everything for some hundredths of a second, so it waits until nothing
/// moves.
/// </summary>
internal sealed class Housekeeping
{
    /// <summary>Seconds between two times.</summary>
    private const double Patience = 30;

    /// <summary>Seconds without a frame that tell that nothing moves.</summary>
    private const double Rest = 0.3;

    /// <summary>With so many new bytes it is worth it again.</summary>
    private const long Worthwhile = 32 * 1024 * 1024;

    private double _next = Patience;
    private long _allocated;

    /// <param name="now">In seconds.</param>
    /// <param name="rest">Seconds until the next frame; below 0 when there is none.</param>
    public void Do(double now, double rest)
    {
        if (rest is >= 0 and < Rest || now < _next || GC.GetTotalAllocatedBytes() < _allocated + Worthwhile)
            return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeMemory.GiveBack();
        (_next, _allocated) = (now + Patience, GC.GetTotalAllocatedBytes());
    }
}
