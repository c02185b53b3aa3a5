/*
 * Runs an async method that returns a promise on the platform's task builder, and gives its caller
 * a promise that settles with that task. The generated code calls Create, then Start, which runs
 * the method up to its first unfinished await, and then reads Task. After each such await the
 * method resumes through the task builder, until SetResult or SetException ends the task and
 * ToPromise passes the outcome on.
 */
using System.Runtime.CompilerServices;

namespace Kestrune.Stage;

/// <summary>Lets the compiler build methods that are <c>async IPromise</c>, with the machinery of a task.</summary>
public struct PromiseMethodBuilder
{
    /// <summary>
    /// Must not be readonly: the task builder is a mutable struct, so calls would change a copy and
    /// lose the task.
    /// </summary>
    private AsyncTaskMethodBuilder _builder;

    public IPromise Task => _builder.Task.ToPromise();

    public static PromiseMethodBuilder Create() => new() { _builder = AsyncTaskMethodBuilder.Create() };

    public void Start<TMachine>(ref TMachine machine)
        where TMachine : IAsyncStateMachine => _builder.Start(ref machine);

    public void SetStateMachine(IAsyncStateMachine machine) => _builder.SetStateMachine(machine);

    public void SetResult() => _builder.SetResult();

    /// <summary>
    /// An OperationCanceledException cancels the task instead of failing it, so the promise is
    /// rejected with a new TaskCanceledException, not with this error.
    /// </summary>
    public void SetException(Exception error) => _builder.SetException(error);

    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion
        where TMachine : IAsyncStateMachine => _builder.AwaitOnCompleted(ref awaiter, ref machine);

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion
        where TMachine : IAsyncStateMachine => _builder.AwaitUnsafeOnCompleted(ref awaiter, ref machine);
}

/// <summary>Lets the compiler build methods that are <c>async IPromise&lt;T&gt;</c>, with the machinery of a task.</summary>
public struct PromiseMethodBuilder<T>
{
    private AsyncTaskMethodBuilder<T> _builder;

    /// <summary>
    /// Each read wraps the same task in another promise.
    /// </summary>
    public IPromise<T> Task => _builder.Task.ToPromise();

    public static PromiseMethodBuilder<T> Create() => new() { _builder = AsyncTaskMethodBuilder<T>.Create() };

    public void Start<TMachine>(ref TMachine machine)
        where TMachine : IAsyncStateMachine => _builder.Start(ref machine);

    public void SetStateMachine(IAsyncStateMachine machine) => _builder.SetStateMachine(machine);

    public void SetResult(T value) => _builder.SetResult(value);

    public void SetException(Exception error) => _builder.SetException(error);

    /// <summary>
    /// Awaiting a promise leads here, because PromiseAwaiter implements only INotifyCompletion;
    /// awaiting a task takes the unsafe variant.
    /// </summary>
    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion
        where TMachine : IAsyncStateMachine => _builder.AwaitOnCompleted(ref awaiter, ref machine);

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion
        where TMachine : IAsyncStateMachine => _builder.AwaitUnsafeOnCompleted(ref awaiter, ref machine);
}
