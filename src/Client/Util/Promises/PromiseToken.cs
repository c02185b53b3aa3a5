namespace Kestrune.Client.Util;

/// <summary>Lets a caller cancel a running operation, with a reason.</summary>
public sealed class PromiseToken
{
    private Action<string>? _callback;

    public string? reason { get; private set; }

    public bool isCancelled { get; private set; }

    /// <summary>Sets the callback for the cancellation. It replaces an earlier callback.</summary>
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
