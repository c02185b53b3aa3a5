namespace Kestrune.Stage;

/// <summary>
/// Something that another thread does or waits for on a scene's behalf. Its outcome comes with a later frame, however quick it
/// was: whoever has asked for it always gets to the end of his own work first.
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
