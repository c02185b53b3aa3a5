namespace Kestrune.Stage;

/// <summary>
/// The key that leads back: Escape. A component adds a handler while it wants the key. The newest handler is asked first, and the
/// first one that returns true has handled the key.
/// </summary>
public sealed class BackKey
{
    private readonly List<Func<bool>> _handlers = [];

    public void Add(Func<bool> handler) => _handlers.Add(handler);

    public void Remove(Func<bool> handler)
    {
        var last = _handlers.LastIndexOf(handler);
        if (last >= 0)
            _handlers.RemoveAt(last);
    }

    /// <summary>Passes the key to the handlers, the newest first; false when none has handled it.</summary>
    public bool Press()
    {
        foreach (var handler in _handlers.AsEnumerable().Reverse().ToArray())
        {
            var taken = false;
            Scene.Current.Guard(() => taken = handler(), handler.Target);
            if (taken)
                return true;
        }
        return false;
    }
}
