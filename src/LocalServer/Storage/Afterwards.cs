namespace Kestrune.LocalServer;

/// <summary>What follows from a piece of work, and may happen only once that is on disk: players are told, alarms are set.</summary>
internal static class Afterwards
{
    [ThreadStatic]
    private static List<Action>? _deeds;

    /// <summary>At once, when this thread isn't at work.</summary>
    public static void Do(Action deed)
    {
        if (_deeds is { } deeds)
            deeds.Add(deed);
        else
            deed();
    }

    /// <summary>Does what was to follow when the work is done; nothing of it when it throws.</summary>
    public static T Wait<T>(Func<T> work)
    {
        T result = default!;
        Gather(() => result = work())();
        return result;
    }

    /// <summary>Does the work, and leaves it to the caller when the rest follows.</summary>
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
