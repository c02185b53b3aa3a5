namespace Kestrune.LocalServer;

/// <summary>Holds back what must wait until a transaction is on disk, such as messages to players and alarms.</summary>
internal static class Afterwards
{
    [ThreadStatic]
    private static List<Action>? _deeds;

    /// <summary>
    /// Runs an action after the current transaction or other work of this thread has succeeded; without such work, immediately.
    /// </summary>
    public static void Do(Action deed)
    {
        if (_deeds is { } deeds)
            deeds.Add(deed);
        else
            deed();
    }

    /// <summary>Does the work. The actions that it passes to <see cref="Do"/> run after it, and don't run if it throws.</summary>
    public static T Wait<T>(Func<T> work)
    {
        T result = default!;
        Gather(() => result = work())();
        return result;
    }

    /// <summary>
    /// Does the work, and holds back the actions that it passes to <see cref="Do"/> until the returned function is called.
    /// </summary>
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
