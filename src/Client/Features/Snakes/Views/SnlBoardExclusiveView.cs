using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The board of the exclusive stage: one row, of which as much is shown as there are tiles. A short one stands in the middle.
/// </summary>
public sealed class SnlBoardExclusiveView : BaseBoardView, ISnLExclusiveBoardView
{
    [FromView]
    private readonly Node _bgContainer = null!;

    /// <summary>From the end of the row to its start.</summary>
    [FromView("tilesContainers")]
    private readonly SnLTileExclusiveView[] _allTiles = null!;

    [FromView("tilesContainers")]
    private readonly Node _row = null!;

    protected override void OnModel()
    {
        controller.GetExclusiveBackground()?.Create(_bgContainer);
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        UpdateView();
    }

    protected override IReadOnlyList<SnLTileView> GenerateBoard()
    {
        var amount = controller.exclusiveTilesCount;
        if (amount > _allTiles.Length)
        {
            QuillmarLogger.Error(
                $"Invalid tiles amount {amount} ,cannot be supported by tiles max views amount of {_allTiles.Length}"
            );
            amount = _allTiles.Length;
        }
        for (var place = 0; place < _allTiles.Length; place++)
        {
            _allTiles[place].Node.Active = place < amount;
            if (place < amount)
                _allTiles[place].Init(amount - 1 - place);
        }
        Center(amount);
        return [.. _allTiles[..amount].Reverse()];
    }

    protected override void ClearBoard()
    {
        foreach (var tile in _allTiles)
            tile.DestroyTileContent();
        base.ClearBoard();
    }

    private void Center(int amount)
    {
        if (amount == 0)
            return;
        var (last, first) = (_allTiles[0].Node.LocalPosition.X, _allTiles[amount - 1].Node.LocalPosition.X);
        _row.Offset = new SKPoint(_row.Width / 2 - (first + last) / 2, 0);
    }

    private void UpdateView() => container.Active = controller.isExclusiveStageActive;
}
