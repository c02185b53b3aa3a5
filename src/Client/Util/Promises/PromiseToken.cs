namespace Kestrune.Client.Util;

/// <summary>Cancels a running step, once and with a reason.</summary>
public sealed class PromiseToken
{
    private Action<string>? _callback;

    public string? reason { get; private set; }

    public bool isCancelled { get; private set; }

    /// <summary>Sets the callback for the cancellation. There is only one; a later one replaces it.</summary>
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
