namespace Kestrune.Client.Util;

/// <summary>Adds timeouts to promises, and makes promises from events, callbacks and functions.</summary>
public static class Promises
{
    /// <summary>
    /// Limits the time that a promise may take. If it hasn't settled after the given seconds, the returned promise is rejected.
    /// </summary>
    public static IPromise SetTimeout(this IPromise promise, float timeoutSeconds, string? message = null) =>
        CanExpire(timeoutSeconds)
            ? Promise.Race(
                promise,
                Timer.Delay(timeoutSeconds).Then(() => throw Expired(promise, timeoutSeconds, message))
            )
            : promise;

    public static IPromise<T> SetTimeout<T>(this IPromise<T> promise, float timeoutSeconds, string? message = null) =>
        CanExpire(timeoutSeconds)
            ? Promise.Race(
                promise,
                Timer.Delay(timeoutSeconds).Then<T>(() => throw Expired(promise, timeoutSeconds, message))
            )
            : promise;

    /// <summary>Runs steps one after another. If one fails, the next ones run all the same.</summary>
    public static IPromise LooseSequence(params IEnumerable<Func<IPromise>> steps) =>
        Promise.Sequence(steps.Select<Func<IPromise>, Func<IPromise>>(step => () => Try(step).Catch(_ => { })));

    /// <summary>Resolves when an object next raises the event of the given name.</summary>
    public static IPromise ToPromise(object dispatcher, string name) =>
        ToPromise(resolve => new Listeners().AddOnce(dispatcher, name, resolve));

    public static IPromise<T> ToPromise<T>(object dispatcher, string name) =>
        ToPromise<T>(resolve => new Listeners().AddOnce(dispatcher, name, resolve));

    /// <summary>Resolves when the signal is next raised, for instance by a click.</summary>
    public static IPromise ToPromise(this Signal dispatcher) =>
        ToPromise(resolve => Events.AddOnce(dispatcher, resolve));

    /// <summary>Passes an action to <c>start</c>, and resolves when that action is called.</summary>
    public static IPromise ToPromise(Action<Action> start)
    {
        var promise = new Promise();
        return Try(() =>
        {
            start(promise.Resolve);
            return promise;
        });
    }

    public static IPromise<T> ToPromise<T>(Action<Action<T>> start)
    {
        var promise = new Promise<T>();
        return Try(() =>
        {
            start(promise.Resolve);
            return promise;
        });
    }

    public static IPromise ToPromise(Action action) => Promise.Resolved().Then(action);

    public static IPromise<T> ToPromise<T>(Func<T> function) => Promise.Resolved().Then(function);

    /// <summary>Converts a promise with a value to one without.</summary>
    public static IPromise ToPromise<T>(this IPromise<T> promise) => promise.Then(() => { });

    /// <summary>
    /// Runs a function that returns a promise. If the function itself throws, the returned promise is rejected.
    /// </summary>
    public static IPromise Try(Func<IPromise> factory) => Promise.Resolved().Then(factory);

    public static IPromise<T> Try<T>(Func<IPromise<T>> factory) => Promise.Resolved().Then(factory);

    public static void ToCallback(this IPromise promise, Action<Result>? callback) =>
        promise.Done(() => callback?.Invoke(Result.Success()), error => callback?.Invoke(error));

    public static void ToCallback<T>(this IPromise<T> promise, Action<Result<T>>? callback) =>
        promise.Done(value => callback?.Invoke(value), error => callback?.Invoke(error));

    public static IPromise Reject(string message) => Promise.Rejected(new Exception(message));

    public static IPromise<T> Reject<T>(string message) => Promise.Rejected<T>(new Exception(message));

    private static bool CanExpire(float timeoutSeconds)
    {
        if (timeoutSeconds > 0)
            return true;
        QuillmarLogger.Error(new ArgumentOutOfRangeException(nameof(timeoutSeconds), "must be greater than zero"));
        return false;
    }

    private static RejectedException Expired(IPromise promise, float seconds, string? message) =>
        new(message ?? $"Promise Has Expired after:{seconds}. promise:{promise}");
}
