/*
 * Starts tweens on nodes of a headless stage, lets time pass with Run and compares the nodes with
 * values worked out by hand. The test framework makes a new instance for each case, so _stage,
 * _node and _log begin afresh. Within a test the times given to Run add up, so an expected value
 * depends on the calls before it. Linear eases stand where an exact value on the way matters.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests how tweens move nodes, call back and end, alone and in sequences.</summary>
public sealed class TweenTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];
    private readonly Node _node;

    public TweenTests()
    {
        _node = new Node("node", _stage.Root).At(0, 0, 100, 100);
        // From zero, the expected positions equal the distance travelled.
        _node.Position = default;
    }

    private Tweens Tweens => _stage.Scene.System<Tweens>();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_tween_waits_goes_its_way_and_calls_back()
    {
        _node
            .Tween()
            .Move(new SKPoint(100, 0), 1, Ease.Linear, from: new SKPoint(50, 0))
            .After(0.5)
            .OnStart(() => _log.Add("start"))
            .OnDone(() => _log.Add("done"));
        // The given start applies at once, even while the delay still runs.
        Assert.Equal(50, _node.Position.X);
        _stage.Run(0.4);
        Assert.Empty(_log);
        // If the scene wants a frame now, the remaining delay shows only after drawing. After 0.4
        // of 0.5 seconds, 0.1 is left.
        Assert.Equal(0.1, _stage.Scene.NextFrameIn is { } wait and > 0 ? wait : Draw(), 0.01);

        // At 1.0 seconds the move has run for 0.5, halfway from 50 to 100.
        _stage.Run(0.6);
        Assert.Equal(75, _node.Position.X, 0.01f);
        _stage.Run(0.5);
        Assert.Equal(100, _node.Position.X);
        Assert.Equal(["start", "done"], _log);
        Draw();
        Assert.Null(_stage.Scene.NextFrameIn);
    }

    [Fact]
    public void The_start_is_where_the_node_stands_when_the_delay_is_over()
    {
        _node.Tween().MoveX(100, 1, Ease.Linear).After(1);
        // The node is moved to 60 during the delay. At 1.5 seconds the tween is halfway from there
        // to 100, which is 80; a start taken at creation would give 50.
        _stage.Run(0.5);
        _node.Position = new SKPoint(60, 0);
        _stage.Run(1);
        Assert.Equal(80, _node.Position.X, 0.01f);
    }

    /// <summary>
    /// Without yoyo the second round begins at 0 again, so 1.25 seconds gives 25; with yoyo it runs
    /// back and gives 75. After 100 whole rounds of an endless yoyo the next one goes forwards, so
    /// 100.25 gives 25.
    /// </summary>
    [Theory]
    [InlineData(1, false, 1.5, 100)]
    [InlineData(2, false, 1.25, 25)]
    [InlineData(2, false, 5, 100)]
    [InlineData(2, true, 1.25, 75)]
    [InlineData(2, true, 5, 0)]
    [InlineData(Tween.Forever, true, 100.25, 25)]
    public void Rounds_begin_anew_or_go_there_and_back(int rounds, bool yoyo, double seconds, float expected)
    {
        _node.Tween().MoveX(100, 1, Ease.Linear).Loop(rounds, yoyo);
        _stage.Run(seconds);
        Assert.Equal(expected, _node.Position.X, 0.1f);
    }

    [Fact]
    public async Task A_tween_can_be_awaited_and_yielded_and_a_killed_one_keeps_nobody_waiting()
    {
        var owner = _node.Add<Quiet>();
        var first = owner.Tween().Rotate(720, 1);
        var second = owner.Tween().Fade(0, 1);
        var routine = owner.Run(Steps());
        _stage.Run(0.5);
        // Killing the tween must free the routine that waits for it, which then goes on to wait
        // for the second tween.
        first.Kill();
        _stage.Run();
        Assert.Equal(["killed"], _log);
        Assert.InRange(_node.Rotation, 360, 719);
        _stage.Run(0.5);
        Assert.True(routine.IsDone);
        // Ended yields false for a killed tween and true for one that ran out. Both are over by
        // now, which matters because nothing moves the stage's time during the await.
        Assert.False(await first.Ended);
        Assert.True(await second.Ended);

        IEnumerator Steps()
        {
            yield return first;
            _log.Add("killed");
            yield return second;
        }
    }

    [Fact]
    public void Tweens_end_by_target_id_and_owner_and_complete_if_wished()
    {
        var other = new Node("other", _stage.Root);
        _node.Tween().MoveX(100, 1).OnDone(() => _log.Add("move"));
        _node.Tween().Fade(0, 1).Named("fade").OnDone(() => _log.Add("fade"));
        other.Tween().Fade(0, 1).Named("fade").OnDone(() => _log.Add("other"));
        var lost = other.Tween().Number(0, 1, 1, _ => { });
        _stage.Run(0.5);

        // An id reaches across nodes: both tweens named "fade" jump to their ends and call back.
        // Their order isn't promised here, hence the sorted log.
        Tweens.Kill("fade", complete: true);
        Assert.Equal(0, _node.Alpha);
        Assert.Equal(["fade", "other"], _log.Order());
        // Killed without completing, the move stops on its way and "move" is never logged.
        // Destroying the other node ends its number tween too.
        _node.Tween().Kill();
        other.Destroy();
        _stage.Run(2);
        Assert.InRange(_node.Position.X, 50, 99);
        Assert.Equal(2, _log.Count);
        Assert.True(lost.IsDone);
    }

    [Fact]
    public void Pausing_stops_only_the_tweens_that_exist_below_a_node()
    {
        var below = new Node("below", _node) { Position = default };
        _node.Tween().MoveX(100, 1, Ease.Linear);
        below.Tween().MoveX(100, 1, Ease.Linear);
        _stage.Run(0.5);
        // The node's own tween isn't below it and runs on to 100. The child's tween rests at 50,
        // while one begun after the pause runs normally.
        Tweens.PauseBelow(_node);
        below.Tween().MoveY(100, 1, Ease.Linear);
        _stage.Run(1);
        Assert.Equal(100, _node.Position.X);
        Assert.Equal(50, below.Position.X, 0.1f);
        Assert.Equal(100, below.Position.Y);
        Tweens.ResumeAll();
        _stage.Run(0.5);
        Assert.Equal(100, below.Position.X);
    }

    [Fact]
    public void Real_time_goes_on_while_game_time_stands()
    {
        _stage.Scene.Clock.Scale = 0;
        _node.Tween().MoveX(100, 1, Ease.Linear);
        _node.Tween().MoveY(100, 1, Ease.Linear).RealTime();
        _stage.Run(0.5);
        Assert.Equal(new SKPoint(0, 50), new SKPoint(_node.Position.X, MathF.Round(_node.Position.Y)));
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_order_and_each_begins_where_the_last_ended()
    {
        var sequence = _node.Tween().Sequence();
        sequence
            .Append(_node.Tween().MoveX(100, 1, Ease.Linear).OnDone(() => _log.Add("there")))
            .Join(_node.Tween().Fade(0.5, 0.5))
            .Wait(0.5)
            .Append(_node.Tween().MoveBy(new SKPoint(0, 50), 1, Ease.Linear))
            .Call(() => _log.Add("end"))
            .CallAt(0.25, () => _log.Add("early"))
            .OnDone(() => _log.Add("done"));
        _stage.Run(0.5);
        Assert.Equal(50, _node.Position.X, 0.1f);
        Assert.Equal(0.5f, _node.Alpha);
        _stage.Run(1.5);
        Assert.Equal(25, _node.Position.Y, 0.1f);
        Assert.Equal(["early", "there"], _log);
        _stage.Run(0.5);
        Assert.Equal(new SKPoint(100, 50), _node.Position);
        Assert.Equal(["early", "there", "end", "done"], _log);
        Assert.True(sequence.IsDone);
    }

    /// <summary>
    /// A round takes 2 seconds. With yoyo, 2.25 lies 0.25 into the way back, at 1.75 of the round:
    /// x is 100 and y 75. Calls are made on the way forwards but not back, so three rounds make 4
    /// calls with yoyo and 6 without.
    /// </summary>
    [Theory]
    [InlineData(false, 2.25, 25, 0, 3)]
    [InlineData(false, 10, 100, 100, 6)]
    [InlineData(true, 2.25, 100, 75, 2)]
    [InlineData(true, 3.5, 50, 0, 2)]
    [InlineData(true, 10, 100, 100, 4)]
    public void A_sequence_loops_as_a_whole(bool yoyo, double seconds, float x, float y, int calls)
    {
        var sequence = _node.Tween().Sequence();
        sequence
            .Append(_node.Tween().MoveX(100, 1, Ease.Linear))
            .Append(_node.Tween().MoveY(100, 1, Ease.Linear))
            .CallAt(0.1, () => _log.Add("call"))
            .CallAt(1, () => _log.Add("call"))
            .Loop(3, yoyo);
        _stage.Run(seconds);
        Assert.Equal(x, _node.Position.X, 0.1f);
        Assert.Equal(y, _node.Position.Y, 0.1f);
        Assert.Equal(calls, _log.Count);
    }

    [Fact]
    public void Completing_a_sequence_leaves_everything_at_its_end()
    {
        var sequence = _node.Tween().Sequence();
        sequence
            .Append(_node.Tween().MoveX(100, 1))
            .Call(() => _log.Add("call"))
            .Append(_node.Tween().MoveX(30, 1))
            .Join(_node.Tween().Scale(2, 0.5));
        _stage.Run(0.5);
        // Completing also makes the call that was still ahead and takes the later parts to their
        // ends, so x is 30 and not 100.
        sequence.Complete();
        Assert.Equal(30, _node.Position.X);
        Assert.Equal(2, _node.Scale.X);
        Assert.Equal(["call"], _log);
    }

    [Fact]
    public void Punches_shakes_and_hops_come_back_to_rest()
    {
        _node.Tween().PunchScale(0.2, 0.5);
        _node.Tween().Shake(8, 0.5);
        _stage.Run(0.05);
        Assert.True(_node.Scale.X > 1.1f);
        // A shake moves Offset and leaves Position alone, so it can run beside a move.
        Assert.NotEqual(default, _node.Offset);
        _stage.Run(0.5);
        Assert.Equal(1, _node.Scale.X, 0.0001f);
        Assert.Equal(default, _node.Offset);

        _node.Tween().Jump(new SKPoint(100, 0), 40, 1, Ease.Linear);
        _stage.Run(0.5);
        // Y grows downwards, so the top of a hop of 40 is at -40.
        Assert.Equal(-40, _node.Position.Y, 0.1f);
        _stage.Run(0.5);
        Assert.Equal(new SKPoint(100, 0), _node.Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_jump_ends_at_its_place_whichever_way_the_page_is_read(bool isMirrored)
    {
        _stage.Root.Mirrors = isMirrored;
        _node.Tween().Jump(new SKPoint(100, 30), 40, 1);
        _stage.Run(1.1);
        Assert.Equal(new SKPoint(100, 30), _node.LocalPosition);
    }

    [Fact]
    public void A_path_is_travelled_at_an_even_speed_through_its_points()
    {
        var path = MotionPath.Through(new SKPoint(0, 0), new SKPoint(10, 0), new SKPoint(400, 0));
        // Progress follows the length of the path, not the number of points: half of 400 is 200,
        // though the middle point lies at 10.
        Assert.Equal(200, path.At(0.5f).X, 1f);
        _node.Tween().Along(path, 1, Ease.Linear);
        _stage.Run(1);
        Assert.Equal(new SKPoint(400, 0), _node.WorldPosition);

        // The curve is symmetric, so half its length is also its middle: y is (3 × 100 + 3 × 100)
        // / 8 = 75.
        var bend = MotionPath.Bezier(new(0, 0), new(0, 100), new(100, 100), new(100, 0));
        Assert.Equal(50, bend.At(0.5f).X, 0.01f);
        Assert.Equal(75, bend.At(0.5f).Y, 0.01f);
    }

    [Fact]
    public void A_tween_that_fails_is_reported_once_and_ends()
    {
        var problems = new List<Problem>();
        _stage.Scene.Failed += problems.Add;
        // The setter throws, which must end this tween alone; the move beside it still arrives.
        var tween = _node.Tween().Number(0, 1, 1, _ => throw new InvalidOperationException("no"));
        _node.Tween().MoveX(100, 1);
        _stage.Run(1);
        Assert.Equal("node", Assert.Single(problems).Place);
        Assert.True(tween.IsDone);
        Assert.Equal(100, _node.Position.X);
    }

    [Fact]
    public void Running_tweens_make_no_garbage()
    {
        for (var i = 0; i < 1000; i++)
            new Node("n", _stage.Root).Tween().Move(new SKPoint(i, i), 100, Ease.OutBack);
        // Starting up may allocate, so it happens before the measuring. The tweens last 100
        // seconds, so none ends meanwhile.
        _stage.Run(0.1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++)
            _stage.Scene.Step();
        // Ten steps of 1000 tweens are 10,000 updates, so even one byte for each would break the
        // limit.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }

    /// <summary>
    /// Returns -1 where the scene wants no further frame, so that this can't be taken for a wait of
    /// 0.
    /// </summary>
    private double Draw()
    {
        _stage.Draw().Dispose();
        return _stage.Scene.NextFrameIn ?? -1;
    }

    private sealed class Quiet : Component;
}
