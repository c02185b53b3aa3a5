using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Kestrune.Stage;

/// <summary>
/// The promises that were rejected while nobody handled their failure. If nobody does by the end of the next frame, the failure
/// is reported.
/// </summary>
internal sealed class Rejections
{
    private readonly ConditionalWeakTable<Exception, object> _reported = [];
    private List<Rejection> _thisFrame = [];
    private List<Rejection> _lastFrame = [];

    public bool AreWaiting => _thisFrame.Count + _lastFrame.Count > 0;

    /// <summary>
    /// Adds a rejected promise. An error that was never thrown has no stack trace; the one of the rejection is kept instead.
    /// </summary>
    public void Add(PromiseCore promise, Exception error) =>
        _thisFrame.Add(new Rejection(promise, error, error.StackTrace == null ? new StackTrace() : null));

    /// <summary>Whether an error is reported for the first time: several chains may end with the same error.</summary>
    public bool IsNews(Exception error) => _reported.TryAdd(error, error);

    public void EndFrame(Action<Exception, object?> report)
    {
        var late = _lastFrame;
        (_lastFrame, _thisFrame) = (_thisFrame, []);
        foreach (var (promise, error, place) in late)
        {
            if (promise.IsFollowed || !IsNews(error))
                continue;
            if (place != null && error.StackTrace == null)
                ExceptionDispatchInfo.SetRemoteStackTrace(error, place.ToString());
            report(error, promise);
        }
    }

    private readonly record struct Rejection(PromiseCore Promise, Exception Error, StackTrace? Place);
}
