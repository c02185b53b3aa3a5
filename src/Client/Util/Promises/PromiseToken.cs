namespace Kestrune.Client.Util;

/// <summary>Calls a running step off, once and with a reason.</summary>
public sealed class PromiseToken
{
    private Action<string>? _callback;

    public string? reason { get; private set; }

    public bool isCancelled { get; private set; }

    /// <summary>There is one callback: a later one takes the place of the earlier.</summary>
    public void OnCancel(Action<string> callback) => _callback = callback;

    public void Cancel(string why)
    {
        if (isCancelled)
            return;
        isCancelled = true;
        reason = why;
        _callback?.Invoke(why);
    }
}
