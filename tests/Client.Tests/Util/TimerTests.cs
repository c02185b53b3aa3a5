/*
 * Drives Timer and FeatureTimer by hand or through the Headless stage, and notes callbacks in
 * _log, whose order is what the facts compare. Update is called directly where the counting of
 * intervals matters. Elsewhere _stage.Run moves the scene's time on, and _stage.Time.Slept adds
 * time for which the machine was asleep. No real waiting takes place.
 */
namespace Kestrune.Client.Tests;

/// <summary>Timers that run by the scene's time.</summary>
public sealed class TimerTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The interval is 1. An update of 3.2 ends three intervals but calls back once, and 5 - 3 = 2
    /// remain. The last interval calls complete and isn't counted down, so 1 remains. Zero repeats
    /// without end, while -2 completes after one interval. A tick comes only from an update that
    /// ends no interval: 0.4 and 0.8 tick, 1.2 repeats.
    /// </summary>
    [Theory]
    [InlineData(1, "2.5", "complete", 1, false)]
    [InlineData(5, "3.2", "repeat", 2, true)]
    [InlineData(3, "1 1 1", "repeat repeat complete", 1, false)]
    [InlineData(0, "1 1 1", "repeat repeat repeat", 0, true)]
    [InlineData(-2, "1", "complete", -2, false)]
    [InlineData(2, "0.4 0.4 0.4", "tick tick repeat", 1, true)]
    public void An_update_ends_whole_intervals_and_drops_the_rest(
        int repeatCount,
        string updates,
        string expected,
        int remaining,
        bool running
    )
    {
        var timer = new Timer(1, repeatCount, () => _log.Add("complete"), () => _log.Add("repeat"));
        timer.onTick += () => _log.Add("tick");
        timer.Start();
        foreach (var elapsed in updates.Split(' '))
            timer.Update(float.Parse(elapsed));

        Assert.Equal(expected, string.Join(' ', _log));
        Assert.Equal((remaining, running), (timer.remainingCount, timer.isRunning));
    }

    [Fact]
    public void Delays_and_repeats_run_by_the_scenes_time_and_let_it_sleep_between()
    {
        _stage.Run();
        // A frame is run and drawn first, so that what the scene waits for next is the nearest
        // timer, 1 second away.
        _stage.Draw().Dispose();
        Timer.Delay(2, () => _log.Add("delay"));
        // The last argument is a condition that ends the timer. Here it holds from the start, so
        // this callback doesn't come.
        Timer.Delay(2, () => _log.Add("unwanted"), () => true);
        Timer.Repeat(1, 3, () => _log.Add("repeat"));
        Timer.Repeat(1, 0, () => _log.Add("endless"), () => _log.Contains("delay"));
        Assert.Equal(1, _stage.Scene.NextFrameIn!.Value, 0.001);

        _stage.Run(10);
        // At 1 both repeats fire. At 2 the delay comes first, which ends the endless one before
        // its turn. The third repeat at 3 is a completion, for which no callback was given.
        Assert.Equal(["repeat", "endless", "delay", "repeat"], _log);
        Assert.Null(_stage.Scene.NextFrameIn);
    }

    [Fact]
    public void Only_long_timers_count_the_time_for_which_the_machine_sleeps()
    {
        var offer = new Timer(1, 3600, () => _log.Add("offer")).Start();
        Timer.Delay(7200, () => _log.Add("bonus"));
        Timer.Delay(30, () => _log.Add("answer"));
        new Timer(1, 120, () => _log.Add("turn")) { isHeld = () => false }.Start();
        _stage.Run(1);
        _stage.Time.Slept += TimeSpan.FromMinutes(50);
        _stage.Run(5);
        // 50 minutes are 3000 seconds, and about 6 more have run: 3600 - 3006 = 594, with some
        // room for the length of frames.
        Assert.InRange(offer.remainingCount, 592, 596);
        _stage.Time.Slept += TimeSpan.FromHours(8);
        _stage.Run(5);
        // The 8 hours end both long timers. The answer and the turn have counted only the 11
        // seconds that ran, less than their 30 and 120.
        Assert.Equal(["offer", "bonus"], _log);
    }

    /// <summary>The server has some seconds to tell its time, in case this machine's clock was set.</summary>
    [Fact]
    public void A_plan_ends_only_some_seconds_after_the_clock_has_jumped_beyond_its_end()
    {
        var plan = new FeatureTimer();
        plan.onPlanTimerEnd.Add(() => _log.Add("end"));
        plan.StartTimerByDuration(3600);
        _stage.Run(1);
        _stage.Time.Slept += TimeSpan.FromHours(2);
        _stage.Run(2.5);
        // The plan is an hour past its end after the sleep, yet 2.5 seconds later it is still
        // open; it ends within the next 3.
        Assert.Empty(_log);
        _stage.Run(3);
        Assert.Equal(["end"], _log);
    }

    [Fact]
    public void A_disposed_timer_is_silent_and_a_failing_callback_harms_no_other_timer()
    {
        Timer? timer = new Timer(1, 1, () => _log.Add("never")).Start();
        Assert.True(Timer.Dispose(ref timer));
        Assert.False(Timer.Dispose(ref timer));
        QuillmarLogger.WritesToConsole = false;
        // The text is cut to 34 characters because the details of the exception follow. With
        // "Error " in front that makes the 40 compared below.
        QuillmarLogger.OnLog += (text, level) => _log.Add($"{level} {text[..34]}");
        Timer.Delay(1, () => throw new IOException());
        Timer.Delay(1, () => _log.Add("fine"));
        _stage.Run(1.1);
        Assert.Equal(["Error Timer onComplete callback error:Sy"[..40], "fine"], _log);
    }

    [Fact]
    public void A_timer_can_stop_another_that_is_due_at_the_same_moment()
    {
        Timer? second = null;
        // The first timer was started earlier and so runs earlier in the same update. The second
        // must be checked again at its own turn, or it would still fire.
        new Timer(1, 1, () => second!.Stop()).Start();
        second = new Timer(1, 1, () => _log.Add("second")).Start();
        _stage.Run(2);
        Assert.Empty(_log);
    }

    [Fact]
    public void A_token_ends_a_delay_early_and_late_cancels_do_nothing()
    {
        var token = new PromiseToken();
        var early = Timer.Delay(1, token);
        token.Cancel("enough");
        // The first reason stays: a promise that is already rejected ignores another cancel, as
        // the resolved one does below.
        token.Cancel("again");
        Assert.Equal("enough", Assert.IsType<CancelException>(early.Error).Message);

        token = new PromiseToken();
        var late = Timer.Delay(1, token);
        _stage.Run(1.1);
        token.Cancel("too late");
        Assert.Equal(PromiseState.Resolved, late.State);
    }
}
