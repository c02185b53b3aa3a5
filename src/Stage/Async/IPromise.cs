using System.Runtime.CompilerServices;

namespace Kestrune.Stage;

/// <summary>
/// The outcome of an operation that may take a while. A promise settles once; its callbacks run at that moment, in the order in
/// which they were added. Chains are built with <see cref="PromiseChains"/> or with await: a method may be <c>async IPromise</c>.
/// A failure that nobody handles by the end of the next frame is reported.
/// </summary>
[AsyncMethodBuilder(typeof(PromiseMethodBuilder))]
public interface IPromise
{
    /// <summary>The promise's name in the log; null for none.</summary>
    string? Name { get; set; }

    PromiseState State { get; }

    /// <summary>The error with which the promise was rejected, or null. Reading it counts as handling the failure.</summary>
    Exception? Error { get; }

    /// <summary>Calls back when the promise has settled, or at once if it already has.</summary>
    void OnSettled(Action callback);

    /// <summary>Calls back with the operation's progress, from 0 to 1, each time it is reported.</summary>
    void OnProgress(Action<float> callback);
}

/// <summary>A promise of a value.</summary>
[AsyncMethodBuilder(typeof(PromiseMethodBuilder<>))]
public interface IPromise<out T> : IPromise
{
    /// <summary>
    /// The value with which the promise was resolved. Throws while the promise is pending, and after it was rejected.
    /// </summary>
    T Value { get; }
}
