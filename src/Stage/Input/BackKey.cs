namespace Kestrune.Stage;

/// <summary>
/// The key that leads back: Escape. What is shown adds a handler and removes it when it goes; the last one added is
/// asked first, and the first that answers true took it.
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

    /// <summary>False when nobody took it.</summary>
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
