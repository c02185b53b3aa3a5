using System.Collections.Concurrent;

namespace Kestrune.Stage;

/// <summary>
/// The one thread on which a scene runs. Callbacks posted from other threads run at the start of the next frame, and awaited
/// tasks resume on this thread.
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

    /// <summary>
    /// Raised, on any thread, when the scene needs a frame for a posted callback or a completed task, so that a sleeping window
    /// wakes up.
    /// </summary>
    public event Action? Woken;

    /// <summary>The main thread that is running the calling code; null on every other thread.</summary>
    public static new MainThread? Current => SynchronizationContext.Current as MainThread;

    public bool HasWork => !_posted.IsEmpty;

    /// <summary>
    /// Whether an <see cref="Errand"/> of this scene is still running. Tests, which move the scene's time by hand, wait until it
    /// is done.
    /// </summary>
    public bool HasErrands => Volatile.Read(ref _errands) > 0;

    internal Rejections Rejections { get; } = new();

    public bool IsCurrent => Current == this;

    /// <summary>Reports a failure that nobody handles; the same error is reported only once.</summary>
    public void Report(Exception error)
    {
        if (Rejections.IsNews(error))
            _report(error);
    }

    /// <summary>Runs a callback at the start of the next frame.</summary>
    public void Post(Action callback)
    {
        _posted.Enqueue(callback);
        Woken?.Invoke();
    }

    /// <summary>Runs a callback at once when called on this thread, otherwise at the start of the next frame.</summary>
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

    /// <summary>Asks for a frame when the task has completed, for code that checks the task in each frame.</summary>
    internal void WakeAfter(Task task)
    {
        if (!task.IsCompleted)
            task.ContinueWith(_ => Woken?.Invoke(), TaskContinuationOptions.ExecuteSynchronously);
    }

    internal void CountErrands(int change) => Interlocked.Add(ref _errands, change);

    /// <summary>Runs the callbacks posted so far; those that they post themselves wait for the next frame.</summary>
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
