namespace Kestrune.LocalServer;

/// <summary>Delays what may only happen once a transaction is on disk: telling players, setting alarms.</summary>
internal static class Afterwards
{
    [ThreadStatic]
    private static List<Action>? _deeds;

    /// <summary>
    /// Does something after the present transaction or other work in <see cref="Wait{T}"/>, or at once if there is none on this
    /// thread.
    /// </summary>
    public static void Do(Action deed)
    {
        if (_deeds is { } deeds)
            deeds.Add(deed);
        else
            deed();
    }

    /// <summary>
    /// Does the work, and then everything that was to follow it; nothing of that if the work throws. Inside of other such work,
    /// all waits until that is done, too.
    /// </summary>
    public static T Wait<T>(Func<T> work)
    {
        T result = default!;
        Gather(() => result = work())();
        return result;
    }

    /// <summary>Does the work, and returns what is to follow it, for the caller to run.</summary>
    public static Action Gather(Action work)
    {
        var (outer, deeds) = (_deeds, new List<Action>());
        _deeds = deeds;
        try
        {
            work();
            return () => deeds.ForEach(Do);
        }
        finally
        {
            _deeds = outer;
        }
    }
}
