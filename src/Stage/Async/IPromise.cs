using System.Runtime.CompilerServices;

namespace Kestrune.Stage;

/// <summary>
/// The outcome of a step that may take a while. It settles once; what waits for it runs before the call that settles it
/// returns, in the order in which it was attached. Chains are built with <see cref="PromiseChains"/>, or with await:
/// a method may be <c>async IPromise</c>. A failure that nobody follows by the end of the next frame is reported.
/// </summary>
[AsyncMethodBuilder(typeof(PromiseMethodBuilder))]
public interface IPromise
{
    /// <summary>For people who read logs.</summary>
    string? Name { get; set; }

    PromiseState State { get; }

    /// <summary>Why it was rejected. Who asks for it deals with the failure.</summary>
    Exception? Error { get; }

    /// <summary>Calls back once it has settled; at once when it has already.</summary>
    void OnSettled(Action callback);

    /// <summary>Calls back with every fraction from 0 to 1 that the step reports.</summary>
    void OnProgress(Action<float> callback);
}

/// <summary>A promise of a value.</summary>
[AsyncMethodBuilder(typeof(PromiseMethodBuilder<>))]
public interface IPromise<out T> : IPromise
{
    /// <summary>What it was resolved with; an error before that.</summary>
    T Value { get; }
}
