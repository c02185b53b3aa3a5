using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The board of the exclusive stage: a winding path that shows only as many tiles as the stage has, in the middle of the view.
/// Usually that is one row.
/// </summary>
public sealed class SnlBoardExclusiveView : BaseBoardView, ISnLExclusiveBoardView
{
    private const int TilesInARow = 10;

    [FromView]
    private readonly Node _bgContainer = null!;

    /// <summary>The paths, one below each row of tiles.</summary>
    [FromView]
    private readonly Node _ways = null!;

    /// <summary>All tiles, from the end of the path to its start.</summary>
    [FromView("tilesContainers")]
    private readonly SnLTileExclusiveView[] _allTiles = null!;

    [FromView("tilesContainers")]
    private readonly Node _path = null!;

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
        var places = _allTiles[..amount].Select(tile => tile.Node.LocalPosition).ToList();
        var (left, right) = (places.Min(place => place.X), places.Max(place => place.X));
        var down = (places[0].Y - places[^1].Y) / 2;
        _path.Offset = new SKPoint(_path.Width / 2 - (left + right) / 2, down);
        _ways.Offset = new SKPoint(0, down);
        for (var row = 0; row < _ways.Children.Count; row++)
            _ways.Children[row].Active = row * TilesInARow < amount;
    }

    private void UpdateView() => container.Active = controller.isExclusiveStageActive;
}
