/*
 * Drives a Dragging piece with a scripted pointer and checks where it ends up and which events
 * were raised. The constructor puts the piece on a clipping shelf at the left and a DropTarget at
 * x 400, then links the events of both to one log, so their order across the two can be compared.
 * xUnit builds a new instance for each test case, so the log and the scene start fresh.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

public sealed class DraggingTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];
    private readonly Hand _hand;
    private readonly Dragging _piece;
    private readonly DropTarget _box;

    public DraggingTests()
    {
        _hand = new Hand(_stage);
        var shelf = Add("shelf", _stage.Root, 0, 0, 200);
        shelf.Add<Clip>();
        _piece = Add("piece", shelf, 20, 20, 50).Add<Dragging>();
        _box = Add("box", _stage.Root, 400, 0, 200).Add<DropTarget>();
        _piece.OnLift.Add(() => _log.Add("lift"));
        _piece.OnDrop.Add(t => _log.Add($"dropped on {t.Node}"));
        _piece.OnReturn.Add(() => _log.Add("return"));
        _box.OnEnter.Add(d => _log.Add($"{d.Node.Name} over"));
        _box.OnLeave.Add(_ => _log.Add("away"));
        _box.OnDrop.Add(_ => _log.Add("got it"));
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void It_follows_the_pointer_and_stays_where_it_is_accepted()
    {
        _hand.Do("press 30,30 move 60,30 move 450,100");
        // The press at 30,30 takes the piece 10 units inside its corner at 20,20, and that grip is
        // kept: 450 - 10 = 440 and 100 - 10 = 90.
        Assert.Equal(SKRect.Create(440, 90, 50, 50), _piece.Node.WorldBounds);
        _hand.Do("release 450,100");
        // The target is told that the piece has left before either side hears of the drop.
        Assert.Equal(["lift", "piece over", "away", "dropped on box", "got it"], _log);
        Assert.Equal(_box.Node, _piece.Node.Parent);
        Assert.Equal(SKRect.Create(440, 90, 50, 50), _piece.Node.WorldBounds);
        Assert.Null(_piece.Node.SortingOrder);
    }

    [Theory]
    [InlineData("elsewhere")]
    [InlineData("refused")]
    [InlineData("paused")]
    public void It_goes_back_when_nobody_takes_it(string why)
    {
        if (why == "refused")
            _box.Accepts = _ => false;
        _hand.Do(why == "elsewhere" ? "press 30,30 move 450,600" : "press 30,30 move 450,100");
        if (why == "paused")
            _stage.Scene.Pause(true);
        // The wait gives the piece time to travel back before its place is checked.
        _hand.Do("release 450,600 wait 0.3");
        Assert.Equal("return", _log[^1]);
        Assert.DoesNotContain("got it", _log);
        Assert.Equal(SKRect.Create(20, 20, 50, 50), _piece.Node.WorldBounds);
        Assert.Equal(_piece.Node, _hand.Pointer.HitAt(new SKPoint(30, 30)));
    }

    [Fact]
    public void It_can_be_held_back_and_held_in()
    {
        _piece.MayLift = () => false;
        _hand.Do("press 30,30 move 450,100 release 450,100");
        Assert.Empty(_log);
        _piece.MayLift = null;
        _piece.Within = _piece.Node.Parent;
        _hand.Do("press 30,30 move 450,100");
        // The shelf ends at 200, so the 50 wide piece stops at 150, while 90 already fits and
        // stays.
        Assert.Equal(SKRect.Create(150, 90, 50, 50), _piece.Node.WorldBounds);
    }

    private static Node Add(string name, Node parent, float x, float y, float size)
    {
        var node = new Node(name, parent).At(x, y, size, size);
        node.Add<HitArea>();
        return node;
    }
}
