/*
 * Drives the page stack of the picker's info popup through its buttons, its methods and a pointer
 * that drags. The constructor opens the popup, lets it settle and then records page changes, the
 * start of slides and state changes in one log, so a test can compare their order as a single
 * string. Moves are only begun by a call or a click; the tests must run the client afterwards for
 * a slide to advance and for the current page to be final.
 */
using Kestrune.Client.Features.Framework;
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Pages that lie on each other and are turned. The tests use the four that explain the picker.</summary>
public sealed class DirectionalPageStackTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly FeatureInfoPopup _popup;
    private readonly DirectionalPageStack _stack;
    private readonly List<string> _log = [];

    public DirectionalPageStackTests()
    {
        _popup = Views.Show("picker/info", _client.Stage.Root).Get<FeatureInfoPopup>()!;
        _stack = _popup.Node.Find<DirectionalPageStack>()!;
        _client.Run(1);
        // The handlers are added after the popup has run for a second, so the log holds only what
        // a test itself sets off.
        _stack.onPageChange.Add(id => _log.Add($"page {id}"));
        _stack.onPageSwipeStart.Add(() => _log.Add("slides"));
        _stack.onStateChange.Add(state => _log.Add($"{state}"));
    }

    private string Log => string.Join(", ", _log);

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_button_slides_the_next_page_in_and_the_last_one_has_no_next()
    {
        _client.Click(Find("rightBtn"));
        _client.Run(0.2);
        _client.Save("PagesSlide");
        // After 0.2 seconds the slide is still under way and the button is hidden; 0.3 seconds
        // later it has ended.
        Assert.True(_stack.isMoving && !Find("rightBtn").Active);
        _client.Run(0.3);
        Assert.Equal("AutoMove, slides, page 1, Static", Log);
        Assert.True(Find("leftBtn").Active);
        _stack.MoveTo(3, animated: true);
        _client.Run(0.5);
        // The move from 1 to 3 passes over page 2, which therefore doesn't count as the previous
        // page.
        Assert.Equal((3, 1), (_stack.currentId, _stack.prevId));
        Assert.False(Find("rightBtn").Active);
        Assert.Equal([false, false, false, true], _stack.pageContainer.Children.Select(page => page.Active));
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void A_tester_can_follow_what_the_stack_does()
    {
        AnimationTester.FollowPages(_stack.Node.Name, true);
        // Page 0 is already current, so this move is the one that gets logged as aborted. The next
        // one really changes the state, and the pattern below expects the two entries in this
        // order.
        _stack.MoveTo(0, animated: true);
        _client.Run(0.1);
        _stack.MoveNext(true);
        _client.Run(1);
        var log = Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null);
        Assert.Matches("No Change, Aborting[^~]*Changed State to:AutoMove from:Static", log);
    }

    /// <summary>
    /// Without mirroring, 100 to the left turns the page, 40 is too short, and the right leads
    /// nowhere from page 0. Mirrored, the directions swap: 100 to the right turns to page 1.
    /// </summary>
    [Theory]
    [InlineData(-100, 1)]
    [InlineData(-40, 0)]
    [InlineData(100, 0)]
    [InlineData(100, 1, true)]
    [InlineData(40, 0, true)]
    [InlineData(-100, 0, true)]
    public void A_page_follows_a_steady_hand_and_turns_when_it_went_far_enough(int way, int page, bool mirrors = false)
    {
        _client.Stage.Root.Mirrors = mirrors;
        // The way as the stack sees it, negative towards the next page: 100 to the right in a
        // mirrored scene counts as -100.
        var along = mirrors ? -way : way;
        var start = _stack.pageContainer.WorldCenter;
        _client.Pointer.Press(start);
        // Eleven moves with 0.05 seconds after each take over half a second, slow enough that the
        // distance decides and not the speed.
        for (var step = 0; step <= 10; step++)
        {
            _client.Pointer.Move(start + new SKPoint(way * step / 10f, 0));
            _client.Run(0.05);
        }
        var next = _stack.GetById(0, 1)!.Value.page!;
        var isDragged = along < 0;
        Assert.Equal(isDragged, _stack.state == DirectionalPageStack.State.InputMove);
        // The gap between the two pages shrinks by the way of the pointer, less at most 20 units.
        // For -100 it must have shrunk by 80 to 100.
        if (isDragged)
            Assert.InRange(
                DirectionalPageStack.GetX(next) - DirectionalPageStack.GetX(_stack.GetPage(0)),
                _stack.pageStepX + along,
                _stack.pageStepX + along + 20
            );
        _client.Pointer.Release(start + new SKPoint(way, 0));
        _client.Run(0.6);
        Assert.Equal(page, _stack.currentId);
        Assert.False(_stack.isMoving);
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void A_page_that_is_flung_turns_after_a_short_way()
    {
        Fling(-40);
        Assert.Equal(1, _stack.currentId);
        Fling(40);
        Assert.Equal(0, _stack.currentId);

        // Covers the way in four moves with no waiting time between them. The 40 units that were
        // too short for a steady hand are enough at this speed.
        void Fling(int way)
        {
            var start = _stack.pageContainer.WorldCenter;
            _client.Pointer.Press(start);
            for (var step = 1; step <= 4; step++)
            {
                _client.Pointer.Move(start + new SKPoint(way * step / 4f, 0));
                _client.Run();
            }
            _client.Pointer.Release(start + new SKPoint(way, 0));
            _client.Run(0.6);
        }
    }

    [Fact]
    public void The_last_wish_of_a_frame_counts_and_promises_of_other_pages_break()
    {
        var (second, third) = (_stack.OnPageArrival(1), _stack.OnPageArrival(2));
        second.DoneQuietly();
        _stack.MoveTo(1, animated: false);
        _stack.MoveTo(2, animated: false);
        _client.Run();
        Assert.Equal("page 2", Log);
        // Both moves fall into one frame, so page 1 never arrives: its promise is rejected, and
        // the log names page 2 alone.
        Assert.Equal((PromiseState.Rejected, PromiseState.Resolved), (second.State, third.State));
    }

    [Fact]
    public void The_whole_stack_can_be_slid_away_and_comes_back()
    {
        // Allows the index -1, which stands before the first page, so that no page is left to see.
        _stack.allowNegativeIndex = true;
        _stack.SetPageId(_stack.GetPage(0), 0);
        _stack.MovePrev(animated: true);
        _client.Run(0.6);
        Assert.Equal(-1, _stack.currentId);
        // A page may stay active as long as it is fully transparent, so either way of hiding it is
        // accepted.
        Assert.All(_stack.pageContainer.Children, page => Assert.True(!page.Active || page.Alpha == 0));
        _stack.MoveNext(animated: true);
        _client.Run(0.6);
        Assert.Equal(0, _stack.currentId);
        Assert.Equal(1, _stack.GetPage(0).Alpha);
    }

    private Node Find(string name) => _popup.Node.Descendant(name)!;
}
