namespace Kestrune.Stage;

/// <summary>
/// Runs work on another thread for a scene. The promise settles in a later frame, however quick the work was, so the calling
/// method always finishes first.
/// </summary>
public static class Errand
{
    public static IPromise<T> Run<T>(Func<T> work) => Run(() => Task.FromResult(work()));

    public static IPromise<T> Run<T>(Func<Task<T>> work)
    {
        var promise = new Promise<T>();
        var home = MainThread.Current;
        home?.CountErrands(1);
        Task.Run(work)
            .ContinueWith(
                done =>
                {
                    if (done.IsCompletedSuccessfully)
                        promise.Resolve(done.Result);
                    else
                        promise.Reject(done.Exception?.InnerException ?? new TaskCanceledException(done));
                    home?.CountErrands(-1);
                },
                TaskScheduler.Default
            );
        return promise;
    }
}
