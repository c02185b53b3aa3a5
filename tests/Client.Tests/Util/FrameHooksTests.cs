/*
 * Checks callbacks tied to frames, waiting on conditions, merged requests and components that
 * exist only once. The static FrameHooks act on the scene of the Headless stage, and each Run or
 * Doze lets its frames pass. What was called is gathered in _log, whose order and length the tests
 * compare. The scene must also be able to rest once nothing is waiting.
 */
namespace Kestrune.Client.Tests;

/// <summary>Callbacks for each frame or for the next one, and components that exist only once.</summary>
public sealed class FrameHooksTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];

    public FrameHooksTests()
    {
        // Some tests throw on purpose inside callbacks, and this empty handler receives the
        // failures.
        _stage.Scene.Failed += _ => { };
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Calls_come_in_their_frame_after_those_of_every_frame()
    {
        _stage.Run();
        // Frames are counted from here, so the next Run is frame 1. A delay of 3 means the third
        // frame, while 0 and no number both mean the next one. The end-of-frame call is registered
        // first and still comes last.
        var start = _stage.Scene.Clock.Frame;
        FrameHooks.OnEndOfFrame(() => Log("end of next"));
        FrameHooks.OnEnterFrame(3, () => Log("third"));
        FrameHooks.OnEnterFrame(0, () => Log("next"));
        FrameHooks.OnEnterFrame(() => throw new IOException("reported"));
        FrameHooks.OnEnterFrame(() => Log("next too"));
        FrameHooks.onFrame += Every;
        for (var i = 0; i < 4; i++)
            _stage.Run();
        FrameHooks.onFrame -= Every;

        Assert.Equal(
            ["1 every", "1 next", "1 next too", "1 end of next", "2 every", "3 every", "3 third", "4 every"],
            _log
        );
        _stage.Run();
        _stage.Draw().Dispose();
        // With the hook removed and the picture drawn, nothing asks for another frame.
        Assert.Null(_stage.Scene.NextFrameIn);

        void Every() => Log("every");

        void Log(string text) => _log.Add($"{_stage.Scene.Clock.Frame - start} {text}");
    }

    [Fact]
    public void What_waits_is_called_as_soon_as_it_needs_not_and_never_after_the_end()
    {
        var isBusy = true;
        // The log is empty when this inner wait begins, so its callback has to run within the same
        // frame.
        FrameHooks.OnEnterFrame(() => FrameHooks.WaitWhile(() => _log.Count > 0, () => _log.Add("at once")));
        FrameHooks.WaitWhile(() => isBusy, () => _log.Add("later"));
        _stage.Run();
        Assert.Equal(["at once"], _log);
        isBusy = false;
        _stage.Run();
        Assert.Equal(["at once", "later"], _log);

        // Hooks set after the end are accepted but never called, and a routine started then is
        // done at once. The stage is disposed again after the test, so a second Dispose must do no
        // harm.
        _stage.Dispose();
        FrameHooks.onFrame += () => _log.Add("never");
        FrameHooks.WaitWhile(() => false, () => _log.Add("never"));
        Assert.True(AppTools.isQuitting && FrameHooks.StartRoutine(new[] { 1 }.GetEnumerator()).IsDone);
        Assert.Equal(2, _log.Count);
    }

    [Fact]
    public void What_waits_lets_the_scene_sleep_and_is_called_soon_all_the_same()
    {
        var isBusy = true;
        FrameHooks.WaitWhile(() => isBusy, () => _log.Add("done"));
        _stage.Run(1);
        // Waiting may wake the scene now and then, at most 120 times in ten seconds or 12 a
        // second. Once the wait is over, hardly a frame is left.
        Assert.InRange(_stage.Doze(10).Frames, 1, 120);
        isBusy = false;
        _stage.Doze(0.25);
        Assert.Equal(["done"], _log);
        Assert.InRange(_stage.Doze(10).Frames, 0, 2);
    }

    [Fact]
    public void Requests_of_one_frame_become_one_call_in_the_next()
    {
        EventSync sync = null!;
        sync = new EventSync(() =>
        {
            _log.Add("call");
            // A request made during the call must not lead to another call. The exception that
            // follows it must not block later requests either, as the second call shows.
            sync.Invoke();
            if (_log.Count == 1)
                throw new IOException("reported");
        });
        sync.Invoke();
        sync.Invoke();
        Assert.Empty(_log);
        _stage.Run(0.1);
        Assert.Single(_log);
        sync.Invoke();
        _stage.Run(0.1);
        Assert.Equal(2, _log.Count);
    }

    [Fact]
    public void A_single_component_is_found_or_made_and_a_second_one_goes()
    {
        var first = new Node("mine", _stage.Root).Add<Only>();
        var second = new Node("other", _stage.Root).Add<Only>();
        _stage.Run();
        Assert.Same(first, Only.instance);
        Assert.True(second.IsDestroyed);

        first.Node.Destroy();
        _stage.Run();
        // Once the first one is destroyed, instance makes a new component, and reading it again
        // returns that same one.
        Assert.NotSame(first, Only.instance);
        Assert.Same(Only.instance, Only.instance);
    }

    private sealed class Only : SingletonBehaviour<Only>;
}
