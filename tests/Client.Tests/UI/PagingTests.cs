/*
 * Turns the room pages of a sample lobby by dragging, flicking and the wheel. The constructor
 * fills and shows the lobby, lets it settle and then logs the start and end of page changes, where
 * the start names the change and the end names the page reached. Drag leaves the pointer pressed,
 * so a test can look at the list in between and has to release the pointer itself.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>Pages that are turned by dragging. The tests use the rooms of the lobby.</summary>
public sealed class PagingTests : IDisposable
{
    private const float Begin = 600;

    private readonly ClientStage _client = new();
    private readonly HorizontalGroupList _list;
    private readonly List<string> _log = [];

    public PagingTests()
    {
        SampleLobby.Fill();
        _list = SampleLobby.Show().roomGroupView.horGroupList;
        _client.Run(0.1);
        _list.onPageChangeStart.Add(start => _log.Add($"start {start.change}"));
        _list.onPageChangedEnd.Add(page => _log.Add($"end {page}"));
    }

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// From page 0, 150 to the left is far enough and 100 is not. To the right there is no page, so
    /// the drag starts and ends with no change.
    /// </summary>
    [Theory]
    [InlineData(-150, "start 1, end 1")]
    [InlineData(-100, "start 0, end 0")]
    [InlineData(150, "start 0, end 0")]
    public void A_drag_turns_the_page_only_beyond_the_threshold(int way, string log)
    {
        Drag(way, steps: 10);
        // The container follows the pointer to the left one to one, but stays at 0 when pulled to
        // the right on the first page.
        Assert.Equal(Math.Min(way, 0), _list.Node.Descendant("container")!.Position.X, 0.01);
        _client.Pointer.Release(new(Begin + way, 300));
        _client.Run(0.6);
        Assert.Equal(log, string.Join(", ", _log));
    }

    [Fact]
    public void A_flick_turns_the_page_before_the_finger_lifts()
    {
        // Two moves of 120 each are fast enough to turn the page while the pointer is still down.
        // The later release must not turn a second one.
        Drag(-240, steps: 2);
        _client.Run(0.6);
        Assert.Equal(1, _list.currentPage);
        _client.Pointer.Release(new(Begin - 240, 300));
        _client.Run(0.6);
        Assert.Equal(["start 1", "end 1"], _log);
    }

    [Fact]
    public void Nothing_leads_beyond_the_last_page_and_a_wheel_that_spins_turns_one()
    {
        // The argument is a change and not a page number: 7 leads from page 0 to the last page,
        // and one more has no effect.
        _list.ChangePage(7, false);
        _list.ChangePage(1, true);
        _client.Run(0.6);
        Assert.Equal(7, _list.currentPage);
        // Three turns of the wheel within 0.06 seconds count as one, so page 7 is followed by 6
        // and not by 4.
        for (var i = 0; i < 3; i++)
        {
            _client.Pointer.Wheel(new(Begin, 300), new(0, -1));
            _client.Run(0.02);
        }
        _client.Run(0.6);
        Assert.Equal(6, _list.currentPage);
    }

    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 2)]
    public void A_wheel_that_turns_to_the_right_leads_to_the_page_on_the_right(bool isMirrored, int page)
    {
        // In a mirrored list the pages run from right to left, so the page to the right of 3 is 2.
        _list.Node.Mirrors = isMirrored;
        _list.ChangePage(3, false);
        _client.Pointer.Wheel(new(Begin, 300), new(1, 0));
        _client.Run(0.6);
        Assert.Equal(page, _list.currentPage);
    }

    /// <summary>Presses, moves far enough to begin a drag, and then moves by the given distance.</summary>
    private void Drag(int way, int steps)
    {
        // The press lies 20 units back against the direction: for -150 it is at 620, the first
        // move to 600 begins the drag, and the last one ends at 450.
        _client.Pointer.Press(new(Begin - 20 * Math.Sign(way), 300));
        _client.Run();
        for (var step = 0; step <= steps; step++)
        {
            _client.Pointer.Move(new(Begin + (float)way * step / steps, 300));
            _client.Run();
        }
    }
}
