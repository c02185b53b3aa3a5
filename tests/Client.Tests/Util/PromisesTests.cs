/*
 * Follows promises from their making to their end and reads State, Error and Value there.
 * Time-outs need the Headless stage, because both the timer that resolves and the one that rejects
 * run by the scene's time. The other cases settle within the call that triggers them, so they run
 * no frame. Two events on the test class itself serve as sources that are looked up by name.
 */
namespace Kestrune.Client.Tests;

/// <summary>Promises with time-outs, in sequences, and made of events or callbacks.</summary>
public sealed class PromisesTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];

    public PromisesTests()
    {
        _stage.Scene.Failed += _ => { };
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The limit is 1 second. An answer after 0.5 comes in time; after 1.5 the promise has already
    /// been rejected, with the given message or, without one, with a text that names the limit and
    /// the state.
    /// </summary>
    [Theory]
    [InlineData(0.5f, null, "Resolved")]
    [InlineData(1.5f, "too slow", "too slow")]
    [InlineData(1.5f, null, "Promise Has Expired after:1. promise:Pending promise")]
    public void A_promise_settles_in_time_or_is_rejected(float after, string? message, string expected)
    {
        var answer = new Promise<int>();
        Timer.Delay(after, () => answer.Resolve(3));
        var timed = answer.SetTimeout(1, message);
        _stage.Run(2);
        Assert.Equal(expected, timed.Error?.Message ?? timed.State.ToString());
        Assert.True(timed.Error is null or RejectedException);
    }

    [Fact]
    public void A_time_out_of_nothing_is_reported_and_ignored()
    {
        QuillmarLogger.WritesToConsole = false;
        QuillmarLogger.OnLog += (text, _) => _log.Add(text);
        var promise = new Promise();
        // A time-out of zero gives back the same promise and one line in the log, without an
        // exception.
        Assert.Same(promise, promise.SetTimeout(0));
        Assert.Contains("must be greater than zero", Assert.Single(_log));
    }

    [Fact]
    public void A_loose_sequence_runs_every_step_and_always_resolves()
    {
        var first = new Promise();
        var fractions = new List<float>();
        var sequence = Promises
            .LooseSequence(
                () => first,
                () => throw new IOException(),
                () =>
                {
                    _log.Add("third");
                    return Promises.Reject("no");
                }
            )
            .Progress(fractions.Add);
        first.ReportProgress(0.5f);
        // Resolving the first step runs the other two within this call. The second throws and the
        // third rejects, yet neither stops the sequence.
        first.Resolve();
        Assert.Equal(["third"], _log);
        // Half of the first of three steps is 0.5 / 3, its end 1/3, and the end of the failed
        // second 2/3. The end of the last shows as Resolved, not as a further report.
        Assert.Equal([0.5f / 3, 1f / 3, 2f / 3], fractions);
        Assert.Equal(PromiseState.Resolved, sequence.State);
        Assert.Equal(PromiseState.Resolved, Promises.LooseSequence().State);
    }

    [Fact]
    public void Promises_are_made_of_events_callbacks_and_functions()
    {
        var click = new Signal();
        var clicked = click.ToPromise();
        var opened = Promises.ToPromise(this, nameof(onOpened));
        var named = Promises.ToPromise<string>(this, nameof(onNamed));
        var called = Promises.ToPromise<int>(resolve => resolve(4));
        click.Raise();
        onOpened?.Invoke();
        onNamed?.Invoke("x");

        Assert.All([clicked, opened, named, called], p => Assert.Equal(PromiseState.Resolved, p.State));
        Assert.Equal(("x", 4), (named.Value, called.Value));
        // Each source is let go after its one call, or the signal and the event would still hold a
        // handler.
        Assert.True(click.IsEmpty);
        Assert.Null(onOpened);
        // A wrong name and a failing function both end in a rejected promise; nothing is thrown
        // here.
        Assert.IsType<ArgumentException>(Promises.ToPromise(this, "onNothing").Error);
        Assert.IsType<FormatException>(Promises.ToPromise(() => int.Parse("x")).Error);
    }

    [Fact]
    public void A_callback_gets_one_result_whatever_it_does()
    {
        var results = new List<string>();
        Promise.Resolved(3).ToCallback(Take);
        Promises.Reject<int>("no").ToCallback(Take);
        Assert.Equal(["isSuccess:True error: value:3", "isSuccess:False error:System.Exception: no value:0"], results);

        // Throwing after the result is noted shows that a failing callback isn't called again with
        // its own error: two promises give two entries.
        void Take(Result<int> result)
        {
            results.Add(result.ToString());
            throw new IOException("reported, not called again");
        }
    }

    [Fact]
    public void Results_keep_what_they_hold_when_they_change_their_form()
    {
        var error = new IOException();
        Result<int> failure = error;
        Assert.Equal(Result.Failure(error), failure.ToResult());
        // The value survives the way through the untyped form and back. The last line shows that
        // this way back is a cast and no conversion: the string "7" isn't parsed.
        Assert.Equal(7, ((Result<int>)7).ToResult().ToResult<int>().value);
        Assert.Same(error, failure.ToPromise().Error);
        Assert.Equal("isSuccess:True error:", Result.Success().ToString());
        Assert.Throws<InvalidCastException>(() => Result.Success("7").ToResult<int>());
    }

    public event Action? onOpened;

    public event Action<string>? onNamed;
}
