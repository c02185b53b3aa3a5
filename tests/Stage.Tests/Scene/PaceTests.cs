/*
 * Counts the frames a headless stage needs while its time passes, where steady motion comes to
 * about 60 a second. Each test is a chain of Doze calls whose order matters, since clock, tweens
 * and routines carry over from one stretch to the next. The Wheel counts its own updates, which
 * shows whether endless motion stood still or only went unseen.
 */
using System.Collections;

namespace Kestrune.Stage.Tests;

/// <summary>Tests that a scene asks for no more frames than it needs.</summary>
public sealed class PaceTests : IDisposable
{
    private readonly Headless _stage = new(320, 180);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void What_never_ends_rests_while_nobody_watches_unless_something_is_on_its_way()
    {
        var wheel = new Node("wheel", _stage.Root).Add<Wheel>();
        var light = new Node("light", _stage.Root);
        light.Tween().Fade(0, 1, Ease.Linear).Loop(yoyo: true);
        Assert.InRange(_stage.Doze(1).Frames, 59, 61);

        _stage.Scene.IsWatched = false;
        // The change settles for a moment before the values are taken, since the ten seconds after
        // it must pass without a single frame.
        _stage.Doze(0.1);
        var (turns, alpha) = (wheel.Turns, light.Alpha);
        Assert.Equal(0, _stage.Doze(10).Frames);
        // A frame that something else has asked for moves neither the wheel nor the light.
        _stage.Run();
        Assert.Equal((turns, alpha), (wheel.Turns, light.Alpha));

        // A tween with an end wakes the stage for 0.5 s, about 30 frames, and the wheel turns
        // along in them. The rest of the ten seconds is still again.
        new Node("coin", _stage.Root).Tween().Move(new(100, 0), 0.5);
        Assert.InRange(_stage.Doze(10).Frames, 29, 33);
        Assert.InRange(wheel.Turns, turns + 28, turns + 33);

        _stage.Scene.IsWatched = true;
        Assert.InRange(_stage.Doze(1).Frames, 59, 61);
    }

    [Fact]
    public void What_never_ends_rests_where_it_has_faded_out()
    {
        var page = new Node("page", _stage.Root);
        new Node("wheel", page).Add<Wheel>();
        page.Alpha = 0;
        _stage.Run();
        Assert.InRange(_stage.Doze(10).Frames, 0, 1);
        page.Alpha = 1;
        Assert.InRange(_stage.Doze(1).Frames, 59, 61);
    }

    [Fact]
    public void A_routine_that_waits_asks_for_no_frames()
    {
        var (isOpen, log) = (false, new List<string>());
        var task = new TaskCompletionSource();
        _stage.Scene.Routines.Start(Steps());
        _stage.Run();
        Assert.Equal(0, _stage.Doze(10).Frames);

        // The routine goes on in the very frame in which its condition comes true, or in the next one.
        _stage.Scene.After(0.5, () => isOpen = true);
        Assert.InRange(_stage.Doze(1).Frames, 1, 2);
        Assert.Equal(["open"], log);

        task.SetResult();
        Assert.InRange(_stage.Doze(1).Frames, 1, 2);
        Assert.Equal(["open", "task"], log);

        // isOpen stays true, so only the limit of 4 s can end this wait. It began early in the
        // previous second: after 1 + 2.5 s it still holds, and it runs out within the next second.
        Assert.Equal(0, _stage.Doze(2.5).Frames);
        Assert.InRange(_stage.Doze(1).Frames, 1, 2);
        Assert.Equal(["open", "task", "tired"], log);

        IEnumerator Steps()
        {
            yield return Wait.Until(() => isOpen);
            log.Add("open");
            yield return task.Task;
            log.Add("task");
            yield return Wait.Until(() => !isOpen, most: 4);
            log.Add("tired");
        }
    }

    [Fact]
    public void A_sequence_sleeps_between_its_tweens()
    {
        var node = new Node("n", _stage.Root);
        // The fades fill 0 to 0.5 s and 5.5 to 6 s. The three stretches below end at 3, 5.4 and
        // 8.4 s, so the middle one lies wholly inside the wait.
        node.Tween().Sequence().Append(node.Tween().Fade(0, 0.5)).Wait(5).Append(node.Tween().Fade(1, 0.5));
        Assert.InRange(_stage.Doze(3).Frames, 29, 33);
        Assert.InRange(_stage.Doze(2.4).Frames, 0, 1);
        Assert.InRange(_stage.Doze(3).Frames, 29, 33);
        Assert.Equal(1, node.Alpha);
    }

    private sealed class Wheel : Component
    {
        public int Turns { get; private set; }

        protected override bool IsEndless => true;

        protected override void OnUpdate() => Turns++;
    }
}
