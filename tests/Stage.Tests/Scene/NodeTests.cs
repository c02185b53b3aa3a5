/*
 * Builds small trees of nodes on a headless stage and checks how their parts live, where they
 * stand and what still runs. Probe writes its callbacks to _log, so the order of entries shows the
 * order of life; Quiet and Restless own routines. Run without a time makes one frame, and tests
 * rely on what happens at once and what waits for that frame. Places are compared in world
 * coordinates, mostly through WorldBounds.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests nodes with their components and routines: their lives, places and failures.</summary>
public sealed class NodeTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_component_lives_its_life_in_order()
    {
        var parent = new Node("parent", _stage.Root) { Active = false };
        var probe = new Node("child", parent).Add(new Probe(_log));
        _stage.Run();
        // Below an inactive parent even OnCreate waits.
        Assert.Empty(_log);

        parent.Active = true;
        _stage.Run();
        // Switching off and on acts at once, between frames, and doesn't bring a second "start".
        probe.Node.Active = false;
        probe.Node.Active = true;
        _stage.Run();
        parent.Destroy();
        // Destroying an attached node waits for the frame: the component still gets one more
        // update before "disable" and "destroy".
        Assert.False(parent.IsDestroyed);
        _stage.Run();

        Assert.True(probe.IsDestroyed);
        Assert.Equal("create enable start update disable enable update update disable destroy", string.Join(' ', _log));
    }

    [Fact]
    public void A_failing_callback_is_reported_once_with_its_place_and_the_frame_goes_on()
    {
        var problems = new List<Problem>();
        _stage.Scene.Failed += problems.Add;
        var broken = new Node("broken", _stage.Root).Add(new Probe(_log) { Fails = true });
        new Node("sound", _stage.Root).Add(new Probe(_log));
        _stage.Run();

        // Both starts come before the first update. The single "update" is from the sound
        // component, as the broken one throws before it logs.
        Assert.Equal(["create", "enable", "create", "enable", "start", "start", "update"], _log);
        Assert.Contains("broken", Assert.Single(problems).Place);
        Assert.True(broken.IsLive);
    }

    [Fact]
    public void A_page_that_is_read_from_the_right_changes_sides_but_not_the_board_on_it()
    {
        var page = new Node("page", _stage.Root).At(0, 0, 200, 100);
        var board = new Node("board", page).At(10, 0, 50, 50);
        var point = new Node("point", board).At(5, 0, 10, 10);
        page.Mirrors = true;
        // Mirrored, the board's left edge is 200 − 10 − 50 = 140, and the point lies 50 − 5 − 10 =
        // 35 inside it, at 175.
        Assert.Equal((140, 175), (board.WorldBounds.Left, point.WorldBounds.Left));

        // This turns only what is on the board: its own place is still mirrored by the page, and
        // the point is now 5 inside it, at 145.
        board.Mirrors = false;
        Assert.Equal((140, 145), (board.WorldBounds.Left, point.WorldBounds.Left));

        // The world position is that of the pivot, here the middle, so the left edge is 30 − 25 =
        // 5.
        board.WorldPosition = new SKPoint(30, 25);
        Assert.Equal((5, 30), (board.WorldBounds.Left, board.WorldPosition.X));

        // Null takes the direction from above, which isn't mirrored. The board keeps its local
        // place, so the left edge goes from 5 to 200 − 5 − 50 = 145.
        page.Mirrors = null;
        Assert.Equal(145, board.WorldBounds.Left);
    }

    [Fact]
    public void On_a_mirrored_page_a_hammer_strikes_towards_the_other_side()
    {
        var page = new Node("page", _stage.Root).At(0, 0, 200, 100);
        var hammer = new Node("hammer", page) { Pivot = new SKPoint(0.5f, 1), Rotation = 90 }.At(50, 20, 10, 40);
        // The pivot is the middle of the lower edge, at x = 55. Turned by 90 degrees, the 40 of
        // height reach right to 95; mirrored, the pivot is at 145 and they reach left to 105.
        Assert.Equal((55, 95), (hammer.WorldBounds.Left, hammer.WorldBounds.Right));
        page.Mirrors = true;
        Assert.Equal((105, 145), (hammer.WorldBounds.Left, hammer.WorldBounds.Right));
    }

    /// <summary>
    /// The parent measures 200 by 100. In the second case the right edge is 200 − 10 = 190, so the
    /// left is 160. In the last the anchors span the parent and the size is added to that span: 200
    /// − 20 = 180 wide, with a margin of 10 on either side.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 0, 0, 10, 20, 30, 40, "10,20,30,40")]
    [InlineData(1, 1, 1, 1, 1, 1, -10, -20, 30, 40, "160,40,30,40")]
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0, 0, 30, 40, "85,30,30,40")]
    [InlineData(0, 0, 1, 1, 0.5f, 0.5f, 0, 0, -20, -20, "10,10,180,80")]
    public void A_rectangle_hangs_between_its_anchors(
        float minX,
        float minY,
        float maxX,
        float maxY,
        float pivotX,
        float pivotY,
        float x,
        float y,
        float width,
        float height,
        string expected
    )
    {
        var parent = new Node("parent", _stage.Root).At(100, 50, 200, 100);
        var node = new Node("node", parent)
        {
            AnchorMin = new SKPoint(minX, minY),
            AnchorMax = new SKPoint(maxX, maxY),
            Pivot = new SKPoint(pivotX, pivotY),
            Position = new SKPoint(x, y),
            SizeDelta = new SKSize(width, height),
        };

        // Taken from the parent's corner at (100, 50), so the expected text is free of its place.
        var place = node.WorldBounds;
        Assert.Equal(expected, $"{place.Left - 100},{place.Top - 50},{place.Width},{place.Height}");
    }

    [Fact]
    public void Moving_to_another_parent_can_keep_the_place_on_screen()
    {
        var small = new Node("small", _stage.Root).At(50, 50, 100, 100);
        small.Scale = new SKPoint(0.5f, 0.5f);
        var large = new Node("large", _stage.Root).At(300, 300, 400, 400);
        large.Rotation = 90;
        var node = new Node("node", small).At(10, 10, 20, 20);
        var before = node.WorldCenter;

        node.MoveTo(large, keepWorldPlace: true);

        Assert.Equal(before.X, node.WorldCenter.X, 0.01f);
        Assert.Equal(before.Y, node.WorldCenter.Y, 0.01f);
        // The new parent isn't scaled, so the node itself must take over the 0.5 of the old one.
        Assert.Equal(0.5f, node.WorldScale, 0.001f);
    }

    [Fact]
    public void Routines_wait_for_frames_seconds_conditions_and_each_other()
    {
        var owner = new Node("owner", _stage.Root).Add<Quiet>();
        var open = false;
        var routine = owner.Run(Steps());
        // Run carries out the first step at once, without waiting for a frame.
        Assert.Equal(["first"], _log);
        _stage.Run();
        // The inner routine's 0.3 seconds are over, but it now waits for the condition, which
        // holds up the outer one as well.
        _stage.Run(0.5);
        Assert.Equal(["first", "frame", "inner"], _log);
        open = true;
        _stage.Run();
        Assert.Equal("seconds", _log[^1]);
        // Switching the node off closes its routines at once, so the finally block runs without
        // another frame.
        owner.Node.Active = false;
        Assert.Equal("finally", _log[^1]);
        Assert.True(routine.IsDone);

        IEnumerator Steps()
        {
            try
            {
                _log.Add("first");
                yield return null;
                _log.Add("frame");
                yield return Inner();
                _log.Add("seconds");
                yield return Wait.Seconds(100);
            }
            finally
            {
                _log.Add("finally");
            }
        }

        IEnumerator Inner()
        {
            yield return Wait.Seconds(0.3);
            _log.Add("inner");
            yield return Wait.Until(() => open);
        }
    }

    [Fact]
    public void A_routine_that_ends_itself_is_closed_once_and_goes_no_further()
    {
        var owner = new Node("owner", _stage.Root).Add<Quiet>();
        Routine? stopped = null;
        stopped = owner.Run(Steps(() => stopped!.Stop()));
        _stage.Run(0.1);
        Assert.Equal(["end", "still in the step", "finally"], _log);

        _log.Clear();
        owner.Run(SwitchedOff());
        _stage.Run(0.1);
        Assert.Equal(["off"], _log);

        IEnumerator Steps(Action end)
        {
            try
            {
                // The first step runs before Run has returned, when the variable "stopped" is
                // still null. This yield puts off the stop until it is set.
                yield return null;
                _log.Add("end");
                end();
                // Stopping from within lets the running step go on to its next yield; then the
                // finally block runs once.
                _log.Add("still in the step");
            }
            finally
            {
                _log.Add("finally");
            }
        }

        IEnumerator SwitchedOff()
        {
            _log.Add("off");
            // This happens while Run is still carrying out the first step, so the routine must end
            // although its caller hasn't got it back yet.
            owner.Node.Active = false;
            yield return null;
            _log.Add("runs on");
        }
    }

    [Fact]
    public void What_is_put_aside_rests_and_goes_on_when_it_is_back()
    {
        var aside = new Node("aside", _stage.Root) { Active = false, PutsAside = true };
        var node = new Node("node", _stage.Root);
        var owner = node.Add(new Restless(_log));
        // Both waits, this one and that from OnEnable, would be over after 1 second. This one
        // rests with the node and needs just the remaining 0.5 after the return.
        owner.Run(owner.Wait("going on"));
        node.Tween().Fade(0, 1, Ease.Linear);
        _stage.Run(0.5);
        node.MoveTo(aside);
        _stage.Run(5);
        Assert.Empty(_log);
        Assert.Equal(0.5f, node.Alpha, 0.05f);
        _stage.Draw().Dispose();
        Assert.Null(_stage.Scene.NextFrameIn);

        node.MoveTo(_stage.Root);
        _stage.Run(0.6);
        Assert.Equal(["going on"], _log);
        // The routine from OnEnable starts over when the node is back, so its entry comes a full
        // second after the return, and only once.
        _stage.Run(0.5);
        Assert.Equal(["going on", "begun anew"], _log);
        Assert.Equal(0, node.Alpha);

        var left = owner.Run(owner.Wait("never"));
        // A resting routine must end with its node, or whoever waits for it would wait for ever.
        node.MoveTo(aside);
        node.Destroy();
        _stage.Run();
        Assert.True(left.IsDone);
    }

    [Fact]
    public void A_detached_node_can_be_destroyed()
    {
        var probe = new Node("loose", _stage.Root).Add(new Probe(_log));
        probe.Node.Detach();
        probe.Node.Destroy();
        // Detached, the node is destroyed at once, without a frame, and its component still knows
        // its scene.
        Assert.Equal(["create", "enable", "disable", "destroy"], _log);
        Assert.Same(_stage.Scene, probe.Scene);
    }

    [Fact]
    public void Callbacks_of_the_scene_neither_stop_each_other_nor_the_frame()
    {
        var problems = new List<Problem>();
        _stage.Scene.Failed += problems.Add;
        _stage.Scene.Paused += _ => throw new IOException("deaf");
        _stage.Scene.Paused += paused => _log.Add($"paused {paused}");
        _stage.Scene.Pause(true);
        Assert.Equal(["paused True"], _log);
        Assert.Equal("deaf", Assert.Single(problems).Error.Message);

        var rounds = 0;
        Again();
        _stage.Run();
        _stage.Run();
        // The direct call makes the first round and each frame one more: a callback set for 0
        // seconds from within a callback waits for the next frame. The limit of 1000 keeps a
        // mistake there from looping for ever.
        Assert.Equal(2, rounds - 1);

        void Again()
        {
            if (++rounds < 1000)
                _stage.Scene.After(0, Again);
        }
    }

    [Fact]
    public void A_still_scene_sleeps_and_wakes_for_its_next_alarm()
    {
        new Node("quiet", _stage.Root).Add<Quiet>();
        _stage.Run();
        _stage.Draw().Dispose();
        Assert.Null(_stage.Scene.NextFrameIn);

        _stage.Scene.After(2, () => _log.Add("alarm"));
        Assert.Equal(2, _stage.Scene.NextFrameIn!.Value, 0.001);
        _stage.Run(2.1);
        Assert.Equal(["alarm"], _log);
        // The alarm changed nothing visible, so no drawing is needed before the scene sleeps
        // again. Changing Alpha below asks for a frame at once.
        Assert.Null(_stage.Scene.NextFrameIn);

        _stage.Root.Child("quiet")!.Alpha = 0.5f;
        Assert.Equal(0, _stage.Scene.NextFrameIn);
    }

    /// <summary>
    /// Overrides nothing, so it can own routines without keeping the scene awake.
    /// </summary>
    private sealed class Quiet : Component;

    private sealed class Restless(List<string> log) : Component
    {
        public IEnumerator Wait(string then)
        {
            // Written with its namespace because the method's own name hides the class Wait here.
            yield return Stage.Wait.Seconds(1);
            log.Add(then);
        }

        protected override void OnEnable() => Run(Wait("begun anew"));
    }

    private sealed class Probe(List<string> log) : Component
    {
        public bool Fails { get; init; }

        protected override void OnCreate() => log.Add("create");

        protected override void OnEnable() => log.Add("enable");

        protected override void OnStart() => log.Add("start");

        protected override void OnUpdate()
        {
            // Throws before logging, so a failed update leaves no entry.
            if (Fails)
                throw new InvalidOperationException("no");
            log.Add("update");
        }

        protected override void OnDisable() => log.Add("disable");

        protected override void OnDestroy() => log.Add("destroy");
    }
}
