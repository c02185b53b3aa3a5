/*
 * Settles promises by hand and records what follows in two lists: _log for steps that ran,
 * _problems for failures that the scene reported. Tables of chains and of followers cover how
 * outcomes pass on and when a failure counts as dealt with. The other tests cover groups,
 * awaiting, delays, settling from another thread, and what a settled promise keeps alive. Frames
 * advance only when a test calls Run on the stage, so the tests decide exactly when postponed
 * callbacks and reports may happen.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Kestrune.Stage.Tests;

/// <summary>Tests in which order promises call back, how they pass on failures, and how they return to the main thread.</summary>
public sealed class PromiseTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];
    private readonly List<string> _problems = [];

    public PromiseTests()
    {
        // Subscribed before a test begins, so that failures reported during it end up in the list.
        _stage.Scene.Failed += problem => _problems.Add(problem.Error.Message);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void What_waits_runs_in_order_before_the_settling_call_returns()
    {
        var promise = new Promise<int>();
        promise.Then(v => _log.Add($"first {v}")).Then(() => _log.Add("behind the first"));
        promise.Done(v => _log.Add($"second {v}"));
        promise.Resolve(7);
        _log.Add("returned");
        promise.Done(v => _log.Add($"late {v}"));

        // A step's own followers run before the next step on the same promise, so 'behind the
        // first' precedes 'second 7'. A step added after settling runs at once, within the call
        // that adds it.
        Assert.Equal(["first 7", "behind the first", "second 7", "returned", "late 7"], _log);
        Assert.Throws<PromiseStateException>(() => promise.Resolve(8));
        Assert.Equal(7, promise.Value);
    }

    /// <summary>
    /// Each row holds how the first promise settles, the chain built on it, and the final state
    /// with the error's message, if there is one. A step that throws or returns a rejected promise
    /// rejects the chain, one that returns a pending promise keeps it pending, and a Catch that
    /// succeeds resolves it.
    /// </summary>
    public static TheoryData<string, Func<IPromise, IPromise>, string> Chains =>
        new()
        {
            { "resolve", p => p.Then(() => { }), "Resolved" },
            { "reject", p => p.Then(() => Assert.Fail("skipped")), "Rejected no" },
            { "resolve", p => p.Then(() => throw new IOException("thrown")), "Rejected thrown" },
            { "resolve", p => p.Then(() => Promise.Rejected(new IOException("next"))), "Rejected next" },
            { "resolve", p => p.Then(() => new Promise()), "Pending" },
            { "resolve", p => p.Then(() => (IPromise)null!), "Rejected The next step gave no promise to wait for." },
            { "reject", p => p.Catch(_ => { }), "Resolved" },
            { "reject", p => p.Catch(_ => throw new IOException("worse")), "Rejected worse" },
            { "reject", p => p.Catch(e => Promise.Rejected(new IOException(e.Message + "!"))), "Rejected no!" },
            { "resolve", p => p.Catch(_ => Promise.Rejected(new IOException("unused"))), "Resolved" },
            { "reject", p => p.Finally(() => { }), "Rejected no" },
            { "resolve", p => p.Finally(() => throw new IOException("last")), "Rejected last" },
            { "reject", p => p.ContinueWith(() => Promise.Resolved(3)), "Resolved" },
            { "reject", p => p.Then(() => 3).Catch(_ => 4).Then(v => Assert.Equal(4, v)), "Resolved" },
            { "resolve", p => p.Then(() => Promise.Resolved("a")).Then(v => Assert.Equal("a", v)), "Resolved" },
            { "resolve", p => p.Then(async () => await Promise.Rejected(new IOException("async"))), "Rejected async" },
        };

    [Theory]
    [MemberData(nameof(Chains), DisableDiscoveryEnumeration = true)]
    public void A_chain_passes_outcomes_on(string outcome, Func<IPromise, IPromise> chain, string expected)
    {
        var before = new Promise();
        var promise = chain(before);
        // The chain is built before anything settles, so no step may have run yet.
        Assert.Equal(PromiseState.Pending, promise.State);
        if (outcome == "resolve")
            before.Resolve();
        else
            before.Reject(new IOException("no"));

        Assert.Equal(expected, $"{promise.State} {promise.Error?.Message}".Trim());
        // Failures that nobody deals with are reported only after a later frame, and this test
        // runs none, so the rejected chains leave the list empty.
        Assert.Empty(_problems);
    }

    [Fact]
    public void What_nobody_caught_is_reported_at_the_end_of_the_chain_and_keeps_no_other_from_running()
    {
        var promise = new Promise();
        promise.Done(() => throw new IOException("in the end"));
        promise.Then(() => throw new IOException("caught by nobody")).Done();
        promise.Done(() => _log.Add("still here"));
        promise.Resolve();

        // A callback given to Done has nobody behind it, so its exception is reported directly.
        // The chain's failure follows when its closing Done is reached, and the last callback
        // still runs.
        Assert.Equal(["in the end", "caught by nobody"], _problems);
        Assert.Equal(["still here"], _log);
    }

    /// <summary>
    /// The number says how often the failure is reported. Following alone doesn't count as dealing
    /// with it: somebody has to catch it, ask for the error, or say that it doesn't matter. Several
    /// open branches still give one report, not one each.
    /// </summary>
    public static TheoryData<string, Action<IPromise>, int> Followers =>
        new()
        {
            { "nobody", _ => { }, 1 },
            { "a chain without an end", p => p.Then(() => { }).Finally(() => { }), 1 },
            { "two chains without an end", p => p.Then(() => p.Then(() => { })).Progress(_ => { }), 1 },
            { "a chain that ends", p => p.Then(() => { }).Done(), 1 },
            { "an end beside an open chain", BranchAndEnd, 1 },
            { "one who catches", p => p.Then(() => { }).Catch(_ => { }), 0 },
            { "a routine that waits and asks for the error", p => Scene.Current.Routines.Start(WaitAndAsk(p)), 0 },
            { "a routine that only waits", p => Scene.Current.Routines.Start(WaitAndAsk(p, asks: false)), 1 },
            { "one who doesn't mind", p => p.DoneQuietly(), 0 },
            { "the loser of a race", p => Promise.Race(Promise.Resolved(), p), 0 },
            { "a method that awaits and catches", AwaitAndCatch, 0 },
            { "a method that awaits", p => _ = Await(p), 1 },
        };

    [Theory]
    [MemberData(nameof(Followers), DisableDiscoveryEnumeration = true)]
    public void A_failure_is_reported_once_unless_somebody_deals_with_it(
        string who,
        Action<IPromise> follow,
        int reports
    )
    {
        // The follower comes either before the failure or one frame after it. The outcome must be
        // the same, so a late follower still has that frame to deal with the failure.
        foreach (var isLate in (bool[])[false, true])
        {
            _problems.Clear();
            var promise = new Promise();
            if (!isLate)
                follow(promise);
            promise.Reject(new IOException(who));
            _stage.Run();
            if (isLate)
                follow(promise);
            _stage.Run(0.2);
            // The row's name is also the exception's message, so the comparison checks both the
            // number of reports and whose they are.
            Assert.Equal(Enumerable.Repeat(who, reports), _problems);
        }
    }

    [Fact]
    public void A_failure_without_a_follower_wakes_the_scene_and_names_its_place_after_the_next_frame()
    {
        var problems = new List<Problem>();
        _stage.Scene.Failed += problems.Add;
        _stage.Run();
        _stage.Draw().Dispose();
        // After a frame and a drawing the scene has nothing left to do and asks for no further
        // frame. Only then does the check for 0 below prove that the rejection woke it.
        Assert.Null(_stage.Scene.NextFrameIn);

        var promise = new Promise { Name = "picture" };
        // Posted, so that the rejection happens inside a frame. That frame must not report it yet;
        // it only asks for the next one, which does.
        _stage.Scene.Main.Post(() => promise.Reject(new IOException("never thrown")));
        _stage.Run();
        Assert.Empty(problems);
        Assert.Equal(0, _stage.Scene.NextFrameIn);
        _stage.Run();
        var problem = Assert.Single(problems);
        Assert.Equal("Rejected promise 'picture'", problem.Place);
        // The exception was never thrown and so has no stack trace of its own; the name of this
        // method must come from what the promise recorded.
        Assert.Contains(
            nameof(A_failure_without_a_follower_wakes_the_scene_and_names_its_place_after_the_next_frame),
            problem.ToString()
        );
        Assert.Null(_stage.Scene.NextFrameIn);

        // An end added after the report must not cause a second one.
        promise.Done();
        _stage.Run(0.1);
        Assert.Single(problems);
    }

    /// <summary>
    /// Puts two followers on the same promise, one open and one that ends, to show that together
    /// they cause one report.
    /// </summary>
    private static void BranchAndEnd(IPromise promise)
    {
        promise.Then(() => { });
        promise.Done();
    }

    /// <summary>
    /// Reading Error after the wait is what counts as dealing with the failure. With asks: false
    /// the routine only waits, and the failure is still reported.
    /// </summary>
    private static IEnumerator WaitAndAsk(IPromise promise, bool asks = true)
    {
        yield return promise;
        if (asks)
            Assert.NotNull(promise.Error);
    }

    private static async void AwaitAndCatch(IPromise promise)
    {
        try
        {
            await promise;
        }
        catch (IOException) { }
    }

    /// <summary>
    /// The failure passes to the promise that this method returns. The caller drops it, so it is
    /// reported from there.
    /// </summary>
    private static async IPromise Await(IPromise promise) => await promise;

    [Fact]
    public void Groups_settle_with_all_with_the_first_or_one_after_the_other()
    {
        Promise<int> a = new(),
            b = new();
        // The values keep the order of the arguments: b settles first with 2, yet the result is
        // '1,2'.
        var all = Promise.All(a, b).Then(values => string.Join(',', values));
        var race = Promise.Race(a, b);
        b.Resolve(2);
        Assert.Equal((PromiseState.Pending, 2), (all.State, race.Value));
        a.Resolve(1);
        Assert.Equal("1,2", all.Value);
        // With nothing to wait for, the group is resolved from the start.
        Assert.Equal(PromiseState.Resolved, Promise.All().State);

        Promise c = new(),
            d = new();
        var broken = Promise.All(c, d);
        c.Reject(new IOException("c"));
        d.Reject(new IOException("d"));
        // The first rejection decides; the later one from d changes nothing.
        Assert.Equal("c", broken.Error!.Message);

        Promise first = new(),
            second = new();
        var fractions = new List<float>();
        // Steps are functions, so each starts only when the one before has resolved. The second
        // rejects, so 'three' is not even begun and its pending promise holds nothing up.
        var sequence = Promise
            .Sequence(Step("one", first), Step("two", second), Step("three", new Promise()))
            .Progress(fractions.Add);
        first.ReportProgress(0.5f);
        first.Resolve();
        second.Reject(new IOException("stop"));
        Assert.Equal(["one", "two"], _log);
        // Each of the three steps counts for a third: half of the first gives 0.5 / 3, and its end
        // gives 1 / 3.
        Assert.Equal([0.5f / 3, 1f / 3], fractions);
        Assert.Equal("stop", sequence.Error!.Message);

        Func<IPromise> Step(string name, IPromise promise) =>
            () =>
            {
                _log.Add(name);
                return promise;
            };
    }

    [Fact]
    public void Methods_await_promises_and_tasks_on_the_main_thread()
    {
        var main = Environment.CurrentManagedThreadId;
        var gate = new Promise<int>();
        var sum = Sum();
        var task = sum.ToAsyncTask();
        gate.Resolve(1);
        // Resolve was called on the main thread, so the method continued before that call
        // returned.
        Assert.Equal("after the gate", _log[^1]);

        // The task ends on a pool thread and its continuation needs a frame on this one, so frames
        // are run until the sum settles, for at most five seconds.
        Assert.True(SpinWait.SpinUntil(() => Framed(() => sum.State != PromiseState.Pending), 5000));
        Assert.Equal(3, sum.Value);
        Assert.Equal(3, task.Result);

        async IPromise<int> Sum()
        {
            var value = await gate;
            _log.Add("after the gate");
            value += await Task.Run(() => 2);
            // A failure here would reject the sum, and the check of its value would then fail.
            Assert.Equal(main, Environment.CurrentManagedThreadId);
            return value;
        }
    }

    [Fact]
    public void A_promise_settled_elsewhere_continues_on_the_main_thread_with_the_next_frame()
    {
        var promise = new Promise();
        var thread = 0;
        promise.Done(() => thread = Environment.CurrentManagedThreadId);
        var other = new Thread(promise.Resolve);
        other.Start();
        other.Join();
        // Resolve has returned on the other thread, but the state changes only with a frame on the
        // main thread.
        Assert.Equal(PromiseState.Pending, promise.State);
        _stage.Run();
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void A_delay_ends_by_the_scenes_time()
    {
        var delay = Promise.Delay(2);
        // The two runs add up to 1.9 + 0.2 = 2.1 seconds, just past the delay of 2.
        _stage.Run(1.9);
        Assert.Equal(PromiseState.Pending, delay.State);
        _stage.Run(0.2);
        Assert.Equal(PromiseState.Resolved, delay.State);
    }

    /// <summary>A list that was loaded once is kept as a promise, and each view that opens adds a step to it.</summary>
    [Fact]
    public void A_settled_promise_does_not_keep_the_steps_that_follow_it()
    {
        var kept = Promise.Resolved(7);
        var step = Follow();
        // Only the kept promise could still hold the step here. If it did, the weak reference
        // would survive the collection, and a promise kept for long would gather a step from each
        // view that opened.
        GC.Collect();
        Assert.False(step.IsAlive);
        GC.KeepAlive(kept);

        // In a method of its own, since a variable here would keep the step.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Follow() => new(kept.Then(_ => { }));
    }

    /// <summary>
    /// Runs one frame before each look at the condition, since waiting alone would not bring
    /// callbacks back to this thread.
    /// </summary>
    private bool Framed(Func<bool> condition)
    {
        _stage.Run();
        return condition();
    }
}
