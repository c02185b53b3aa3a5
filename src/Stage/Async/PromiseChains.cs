using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Kestrune.Stage;

/// <summary>
/// Adds steps that follow a promise, each with a promise of its own. A rejection skips every <c>Then</c> up to the next
/// <c>Catch</c>, and an error thrown in a step rejects that step's promise. Progress is that of the current step.
/// </summary>
public static class PromiseChains
{
    /// <summary>Runs the next operation whether the promise was resolved or rejected, and settles like that operation.</summary>
    public static IPromise ContinueWith(this IPromise promise, Func<IPromise> next)
    {
        var result = new Promise();
        promise.OnProgress(result.ReportProgress);
        promise.OnSettled(() => result.Follow(Attempt(next), result.Resolve));
        return result;
    }

    [OverloadResolutionPriority(1)]
    public static IPromise<T> ContinueWith<T>(this IPromise promise, Func<IPromise<T>> next)
    {
        var result = new Promise<T>();
        promise.OnProgress(result.ReportProgress);
        promise.OnSettled(() =>
        {
            var following = Attempt(next);
            result.Follow(following, () => result.Resolve(following.Value));
        });
        return result;
    }

    public static IPromise Then(this IPromise promise, Action next) =>
        promise.Then(() =>
        {
            next();
            return promise;
        });

    [OverloadResolutionPriority(1)]
    public static IPromise Then(this IPromise promise, Func<IPromise> next) =>
        promise.ContinueWith(() => promise.State == PromiseState.Rejected ? promise : next());

    public static IPromise<T> Then<T>(this IPromise promise, Func<T> next) =>
        promise.Then(() => Promise.Resolved(next()));

    [OverloadResolutionPriority(2)]
    public static IPromise<T> Then<T>(this IPromise promise, Func<IPromise<T>> next) =>
        promise.ContinueWith(() =>
            promise.State == PromiseState.Rejected ? Promise.Rejected<T>(promise.Error!) : next()
        );

    public static IPromise Then<T>(this IPromise<T> promise, Action<T> next) => promise.Then(() => next(promise.Value));

    [OverloadResolutionPriority(1)]
    public static IPromise Then<T>(this IPromise<T> promise, Func<T, IPromise> next) =>
        promise.Then(() => next(promise.Value));

    public static IPromise<TNext> Then<T, TNext>(this IPromise<T> promise, Func<T, TNext> next) =>
        promise.Then(() => Promise.Resolved(next(promise.Value)));

    [OverloadResolutionPriority(2)]
    public static IPromise<TNext> Then<T, TNext>(this IPromise<T> promise, Func<T, IPromise<TNext>> next) =>
        promise.Then(() => next(promise.Value));

    /// <summary>Handles a rejection; the chain then continues as if the promise had been resolved.</summary>
    public static IPromise Catch(this IPromise promise, Action<Exception> recover) =>
        promise.Catch(error =>
        {
            recover(error);
            return Promise.Resolved();
        });

    /// <summary>
    /// Runs another operation if the promise was rejected; the chain then continues with the outcome of that operation.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static IPromise Catch(this IPromise promise, Func<Exception, IPromise> recover) =>
        promise.ContinueWith(() => promise.State == PromiseState.Rejected ? recover(promise.Error!) : promise);

    public static IPromise<T> Catch<T>(this IPromise<T> promise, Func<Exception, T> recover) =>
        promise.Catch(error => Promise.Resolved(recover(error)));

    [OverloadResolutionPriority(2)]
    public static IPromise<T> Catch<T>(this IPromise<T> promise, Func<Exception, IPromise<T>> recover) =>
        promise.ContinueWith(() => promise.State == PromiseState.Rejected ? recover(promise.Error!) : promise);

    /// <summary>Runs an action whether the promise was resolved or rejected; the outcome stays the same.</summary>
    public static IPromise Finally(this IPromise promise, Action last) =>
        promise.ContinueWith(() =>
        {
            last();
            return promise;
        });

    public static IPromise<T> Finally<T>(this IPromise<T> promise, Action last) =>
        promise.ContinueWith(() =>
        {
            last();
            return promise;
        });

    /// <summary>Ends a chain. A failure that wasn't caught before is reported as a failure of the program.</summary>
    public static void Done(this IPromise promise, Action? last = null) =>
        promise.OnSettled(() =>
        {
            promise.ThrowIfRejected();
            last?.Invoke();
        });

    public static void Done<T>(this IPromise<T> promise, Action<T> last) => promise.Done(() => last(promise.Value));

    public static void Done(this IPromise promise, Action last, Action<Exception> failed) =>
        promise.OnSettled(() =>
        {
            if (promise.State == PromiseState.Rejected)
                failed(promise.Error!);
            else
                last();
        });

    public static void Done<T>(this IPromise<T> promise, Action<T> last, Action<Exception> failed) =>
        promise.Done(() => last(promise.Value), failed);

    /// <summary>Ends a chain whose failure does no harm, so that it isn't reported.</summary>
    public static void DoneQuietly(this IPromise promise) => promise.OnSettled(() => { });

    public static T Progress<T>(this T promise, Action<float> callback)
        where T : IPromise
    {
        promise.OnProgress(callback);
        return promise;
    }

    internal static void ThrowIfRejected(this IPromise promise)
    {
        if (promise.State == PromiseState.Rejected)
            ExceptionDispatchInfo.Throw(promise.Error!);
    }

    private static InvalidOperationException NoPromise() => new("The next step gave no promise to wait for.");

    private static void Follow(this PromiseCore result, IPromise other, Action resolve)
    {
        other.OnProgress(result.ReportProgress);
        other.Done(resolve, result.Reject);
    }

    private static IPromise Attempt(Func<IPromise> next)
    {
        try
        {
            return next() ?? throw NoPromise();
        }
        catch (Exception error)
        {
            return Promise.Rejected(error);
        }
    }

    private static IPromise<T> Attempt<T>(Func<IPromise<T>> next)
    {
        try
        {
            return next() ?? throw NoPromise();
        }
        catch (Exception error)
        {
            return Promise.Rejected<T>(error);
        }
    }
}
