/*
 * Bridges promises and tasks in both directions. GetAwaiter makes promises awaitable, which both
 * ToAsyncTask methods rely on. Both ToPromise methods return a promise that Settle resolves or
 * rejects once the task has ended.
 */
namespace Kestrune.Stage;

/// <summary>Converts promises to tasks and tasks to promises.</summary>
public static class PromiseToAsyncTask
{
    public static async Task ToAsyncTask(this IPromise promise) => await promise;

    public static async Task<T> ToAsyncTask<T>(this IPromise<T> promise) => await promise;

    public static PromiseAwaiter GetAwaiter(this IPromise promise) => new(promise);

    public static PromiseAwaiter<T> GetAwaiter<T>(this IPromise<T> promise) => new(promise);

    public static IPromise ToPromise(this Task task)
    {
        var promise = new Promise();
        Settle(task, promise, promise.Resolve);
        return promise;
    }

    public static IPromise<T> ToPromise<T>(this Task<T> task)
    {
        var promise = new Promise<T>();
        // Result is read only after success, so it neither blocks nor throws.
        Settle(task, promise, () => promise.Resolve(task.Result));
        return promise;
    }

    private static async void Settle(Task task, PromiseCore promise, Action resolve)
    {
        // SuppressThrowing lets a failed task reach the check below. Task<T> refuses this option,
        // so the parameter must stay a plain Task.
        await task.ConfigureAwait(
            ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing
        );
        // A failure rejects with the first inner error, not the AggregateException; a cancelled
        // task has no Exception.
        if (task.IsCompletedSuccessfully)
            resolve();
        else
            promise.Reject(task.Exception?.InnerException ?? new TaskCanceledException(task));
    }
}
