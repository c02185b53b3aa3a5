namespace Kestrune.Stage;

/// <summary>A promise without a value that its owner settles.</summary>
public sealed partial class Promise : PromiseCore
{
    public static IPromise Resolved()
    {
        var promise = new Promise();
        promise.Resolve();
        return promise;
    }

    public static IPromise<T> Resolved<T>(T value)
    {
        var promise = new Promise<T>();
        promise.Resolve(value);
        return promise;
    }

    public static IPromise Rejected(Exception error)
    {
        var promise = new Promise();
        promise.Reject(error);
        return promise;
    }

    public static IPromise<T> Rejected<T>(Exception error)
    {
        var promise = new Promise<T>();
        promise.Reject(error);
        return promise;
    }

    /// <summary>A promise that resolves after this many seconds of real time.</summary>
    public static IPromise Delay(double seconds)
    {
        var promise = new Promise();
        Scene.Current.After(seconds, promise.Resolve);
        return promise;
    }

    public void Resolve() => Settle(PromiseState.Resolved, null);
}

/// <summary>A promise of a value that its owner settles.</summary>
public sealed class Promise<T> : PromiseCore, IPromise<T>
{
    private T _value = default!;

    public T Value => State == PromiseState.Resolved ? _value : throw new PromiseStateException(this, "give a value");

    public void Resolve(T value) => Settle(PromiseState.Resolved, null, () => _value = value);
}
