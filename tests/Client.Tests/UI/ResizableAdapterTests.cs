/*
 * Checks at which number of items a list or grid starts to scroll, and that the adapter's overflow
 * state, the player's permission to scroll and the scroll range agree on it.
 */
namespace Kestrune.Client.Tests;

/// <summary>When lists and grids can be scrolled.</summary>
public sealed class ResizableAdapterTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>Five rows would fit into the view if there were no gaps between them.</summary>
    [Theory]
    [InlineData(4, 1, false)]
    [InlineData(5, 1, true)]
    [InlineData(8, 2, false)]
    [InlineData(9, 2, true)]
    public void A_list_can_be_scrolled_when_it_is_longer_than_its_view(int items, int columns, bool expected)
    {
        // Five rows take 5 * 68 = 340 of 344, but four gaps of 6 make it 364, so they overflow;
        // four rows take 290. With two columns, eight items make four rows and the ninth starts a
        // fifth.
        var node = new Node("list", _client.Stage.Root).At(0, 0, 300, 344);
        ResizableAdapter adapter = columns > 1 ? node.Add<ResizableGridAdapter>() : node.Add<ResizableListAdapter>();
        var list = adapter.list;
        (list.RowLength, list.Gap, list.Columns) = (68, 6, columns);
        list.MakeRow = parent => new("row", parent);
        adapter.SafeResetItems(items);
        _client.Run();
        Assert.Equal((expected, expected), (adapter.overflowState, list.Scroll.PlayerScrolls));
        Assert.Equal(expected, list.Scroll.Range > 0);
    }
}
