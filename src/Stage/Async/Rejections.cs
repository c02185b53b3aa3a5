using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Kestrune.Stage;

/// <summary>
/// Promises that failed while nobody followed them. Who comes in the same frame or in the next one is in time; after
/// that the failure is reported.
/// </summary>
internal sealed class Rejections
{
    private readonly ConditionalWeakTable<Exception, object> _reported = [];
    private List<Rejection> _thisFrame = [];
    private List<Rejection> _lastFrame = [];

    public bool AreWaiting => _thisFrame.Count + _lastFrame.Count > 0;

    /// <summary>An error that was never thrown knows no place: then it is where the promise was rejected.</summary>
    public void Add(PromiseCore promise, Exception error) =>
        _thisFrame.Add(new Rejection(promise, error, error.StackTrace == null ? new StackTrace() : null));

    /// <summary>False when the error was reported before: several chains may end with the same one.</summary>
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
