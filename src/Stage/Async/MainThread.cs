using System.Collections.Concurrent;

namespace Kestrune.Stage;

/// <summary>
/// The one thread on which a scene lives. Callbacks posted from elsewhere wait here and run at the start of the next
/// frame, and awaited tasks resume here.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    private readonly ConcurrentQueue<Action> _posted = new();
    private readonly Action<Exception> _report;
    private int _errands;

    public MainThread(Action<Exception> report)
    {
        _report = report;
    }

    /// <summary>Called on the posting thread, so that a sleeping window can be woken.</summary>
    public event Action? Woken;

    /// <summary>The one on whose behalf this thread works just now; null on every other thread.</summary>
    public static new MainThread? Current => SynchronizationContext.Current as MainThread;

    public bool HasWork => !_posted.IsEmpty;

    /// <summary>Whether others are at work for it; whoever moves the clock by hand lets it stand still meanwhile.</summary>
    public bool HasErrands => Volatile.Read(ref _errands) > 0;

    internal Rejections Rejections { get; } = new();

    public bool IsCurrent => Current == this;

    /// <summary>Hands over a failure that nobody else waits for; each is reported once.</summary>
    public void Report(Exception error)
    {
        if (Rejections.IsNews(error))
            _report(error);
    }

    /// <summary>Runs the callback with the next frame.</summary>
    public void Post(Action callback)
    {
        _posted.Enqueue(callback);
        Woken?.Invoke();
    }

    /// <summary>Runs the callback now when this is the main thread, else with the next frame.</summary>
    public void Invoke(Action callback)
    {
        if (IsCurrent)
            callback();
        else
            Post(callback);
    }

    public override void Post(SendOrPostCallback callback, object? state) => Post(() => callback(state));

    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (IsCurrent)
        {
            callback(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(() =>
        {
            try
            {
                callback(state);
            }
            finally
            {
                done.Set();
            }
        });
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Whoever looks whether the task is over gets a frame for it.</summary>
    internal void WakeAfter(Task task)
    {
        if (!task.IsCompleted)
            task.ContinueWith(_ => Woken?.Invoke(), TaskContinuationOptions.ExecuteSynchronously);
    }

    internal void CountErrands(int change) => Interlocked.Add(ref _errands, change);

    /// <summary>Runs what was posted up to now; what these callbacks post waits for the next frame.</summary>
    public void Run()
    {
        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var callback); left--)
            try
            {
                callback();
            }
            catch (Exception error)
            {
                _report(error);
            }
    }
}
