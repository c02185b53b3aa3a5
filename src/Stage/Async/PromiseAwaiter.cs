using System.Runtime.CompilerServices;

namespace Kestrune.Stage;

/// <summary>Lets a method await a promise.</summary>
public readonly struct PromiseAwaiter(IPromise promise) : INotifyCompletion
{
    public bool IsCompleted => promise.State != PromiseState.Pending;

    public void OnCompleted(Action continuation) => promise.OnSettled(continuation);

    public void GetResult() => promise.ThrowIfRejected();
}

/// <summary>Lets a method await a promise of a value.</summary>
public readonly struct PromiseAwaiter<T>(IPromise<T> promise) : INotifyCompletion
{
    public bool IsCompleted => promise.State != PromiseState.Pending;

    public void OnCompleted(Action continuation) => promise.OnSettled(continuation);

    public T GetResult()
    {
        promise.ThrowIfRejected();
        return promise.Value;
    }
}
