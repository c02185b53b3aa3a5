/*
 * Moves ScrollViews by drags, throws, the wheel, the thumb and direct calls, and checks the offset
 * they come to. Make builds a view of 300 x 300 around content of a given length, so the range is
 * that length less 300. Movement that runs on needs frames: a test either runs a fixed time to
 * look at it midway or calls Settles to wait until the scene wants no more frames.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests how views scroll by hand, by the wheel and by their bar.</summary>
public sealed class ScrollViewTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly Hand _hand;

    public ScrollViewTests() => _hand = new Hand(_stage);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void It_follows_the_hand_runs_on_and_settles()
    {
        var view = Make(2000);
        // The hand goes up by 200 and is still down, so the offset follows it one to one before
        // any throw begins.
        _hand.Drag(new SKPoint(100, 250), new SKPoint(100, 50), release: false);
        Assert.Equal(200, view.Offset, 1f);
        Assert.Equal(-view.Offset, view.Content.WorldBounds.Top, 0.1f);
        _hand.Pointer.Release(new SKPoint(100, 50));
        _stage.Run(0.1);
        // More than 40 units within a tenth of a second after the release show that the view runs
        // on with the speed of the hand.
        Assert.True(view.Offset > 240, $"{view.Offset}");

        Assert.True(Settles());
        Assert.InRange(view.Offset, 300, 1000);
    }

    [Fact]
    public void It_runs_the_same_way_at_every_frame_rate()
    {
        var offsets = new[] { 30.0, 60, 144 }.Select(rate =>
        {
            var view = Make(3000);
            view.Throw(2000);
            _stage.Run(4, 1 / rate);
            return view.Offset;
        });
        // A speed that falls as e^(-3.2t) covers 2000 / 3.2 = 625 units in all. Four seconds use
        // up nearly all of it, and the length of a frame may change the result by no more than 3.
        Assert.All(offsets, o => Assert.Equal(2000 / 3.2, o, 3f));
    }

    [Fact]
    public void Its_ends_give_way_and_come_back()
    {
        var view = Make(2000);
        _hand.Drag(new SKPoint(100, 50), new SKPoint(100, 250), release: false);
        // The hand pulls 200 past the start, but the view gives way by less than that.
        Assert.InRange(view.Offset, -150, -50);
        _hand.Pointer.Release(new SKPoint(100, 250));
        Assert.True(Settles());
        Assert.Equal(0, view.Offset);

        view.Offset = 1600;
        view.Throw(5000);
        // The range is 2000 - 300 = 1700. The throw has to overshoot it by more than 10 first, so
        // that the way back is tested as well.
        Assert.True(_stage.RunUntil(() => view.Offset > view.Range + 10));
        Assert.True(Settles());
        Assert.Equal(1700, view.Offset);
    }

    [Fact]
    public void On_a_page_that_is_read_from_the_right_it_starts_there()
    {
        var page = new Node("page", _stage.Root) { Mirrors = true }.At(0, 0, 300, 100);
        var view = new Node("view", page).At(0, 0, 300, 100).Add(new ScrollView { Horizontal = true });
        view.Content.Width = 1000;
        var first = new Node("first", view.Content).At(0, 0, 100, 50);
        var sixth = new Node("sixth", view.Content).At(500, 0, 100, 50);
        _stage.Run(0.1);
        // In a mirrored page the content begins at the right edge, so offset 0 puts the first item
        // against 300.
        Assert.Equal(300, first.WorldBounds.Right);

        _hand.Drag(new SKPoint(50, 20), new SKPoint(250, 20), release: false);
        // Reading goes to the left here, so a drag of 200 to the right raises the offset and
        // pushes the first item out to 500.
        Assert.Equal((200, 500), (view.Offset, first.WorldBounds.Right));

        view.Show(sixth, place: 0, seconds: 0);
        Assert.Equal((500, 300), (view.Offset, sixth.WorldBounds.Right));
    }

    [Fact]
    public void A_hand_that_rests_before_letting_go_throws_nothing()
    {
        var view = Make(2000);
        _hand.Drag(new SKPoint(100, 250), new SKPoint(100, 50), release: false);
        // The hand lies still long enough for its earlier speed to be forgotten, so the offset
        // stays at the 200 of the drag.
        _stage.Run(0.2);
        _hand.Pointer.Release(new SKPoint(100, 50));
        _stage.Run(1);
        Assert.Equal(200, view.Offset, 1f);
    }

    [Fact]
    public void The_wheel_adds_up_and_a_list_that_fits_leaves_it_to_the_one_around_it()
    {
        var view = Make(2000);
        var inner = Make(100, view.Content);
        _hand.Do("wheel 100,50 wheel 100,50 wheel 100,50");
        Assert.True(Settles());
        // Three turns without a pause must all count, which gives 90 for each.
        Assert.Equal(270, view.Offset, 0.5f);
        Assert.Equal(0, inner.Offset);
        // The pointer is over the inner view, but its content of 100 fits into 300, so it has no
        // range and no bar and passes the wheel on.
        Assert.Null(inner.Node.Child("bar"));
        Assert.True(view.Node.Child("bar")!.Active);
    }

    [Fact]
    public void A_drag_goes_to_the_view_that_scrolls_its_way()
    {
        var outer = Make(2000, horizontal: true);
        var inner = Make(2000, outer.Content);
        _hand.Drag(new SKPoint(250, 250), new SKPoint(100, 240));
        Assert.True(outer.Offset > 100 && inner.Offset == 0);
        // The outer view has to go back first: scrolled by more than 100, it would have moved the
        // inner one out from under x 250.
        outer.Offset = 0;
        _hand.Drag(new SKPoint(250, 250), new SKPoint(240, 100));
        Assert.True(outer.Offset == 0 && inner.Offset > 100);
    }

    [Theory]
    [InlineData(null, 700, 750)]
    [InlineData(0f, 1000, 1000)]
    [InlineData(0.5f, 875, 875)]
    [InlineData(1f, 750, 750)]
    public void It_goes_to_an_item(float? place, float fromAbove, float expected)
    {
        var view = Make(2000);
        var item = new Node("item", view.Content).At(0, 1000, 100, 50);
        view.Offset = fromAbove;
        view.Show(item, place);
        Assert.True(Settles());
        // The item spans 1000 to 1050. With a place, the goal is 1000 - place * (300 - 50), so 0.5
        // gives 875. Without one, the view moves only until the item is wholly visible: from 700
        // it sees up to 1000, so it goes on by 50 to 750.
        Assert.Equal(expected, view.Offset, 0.01f);
    }

    [Fact]
    public void The_thumb_can_be_dragged_and_everything_is_told()
    {
        var view = Make(2700);
        var heard = 0f;
        view.OnScroll.Add(p => heard = p);
        _hand.Drag(new SKPoint(292, 20), new SKPoint(292, 148));
        // The thumb moves by 128 for half of the range, so its whole way is 256 here.
        Assert.Equal(0.5f, view.Position, 0.01f);
        Assert.Equal(view.Position, heard);

        // Content shorter than the view leaves no range, so the offset must return to 0 and the
        // bar must go.
        view.Content.Height = 200;
        _stage.Run();
        Assert.Equal(0, view.Offset);
        Assert.False(view.Node.Child("bar")!.Active);
    }

    /// <summary>Creates a view of 300 x 300 in the top left corner of its parent.</summary>
    private ScrollView Make(float length, Node? parent = null, bool horizontal = false)
    {
        var node = new Node("view", parent ?? _stage.Root).At(0, 0, 300, 300);
        var content = new Node("content", node);
        // Both sides get the length, so the same content serves views that scroll down and views
        // that scroll sideways.
        content.SizeDelta = new SKSize(length, length);
        var view = node.Add(new ScrollView { Horizontal = horizontal });
        _stage.Run();
        return view;
    }

    private bool Settles()
    {
        // Each step draws before it asks, and the view has settled once no next frame is wanted.
        // The result is false if that does not happen within the limit of 5, so callers must
        // assert it.
        var sleeps = _stage.RunUntil(
            () =>
            {
                _stage.Draw().Dispose();
                return _stage.Scene.NextFrameIn == null;
            },
            5
        );
        return sleeps;
    }
}
