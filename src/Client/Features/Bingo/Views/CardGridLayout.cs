using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Places the tiles of a card row by row, and knows which of them form a line. Tiles are counted from 0.</summary>
public sealed class CardGridLayout : Layout
{
    /// <summary>The distance from one tile to the next.</summary>
    public SKSize size { get; set; } = new(70, 70);

    public int columns { get; set; } = 5;

    public int rows { get; set; } = 5;

    /// <summary>The smallest grid with room for this number of tiles: a square, or one row less than that.</summary>
    public static (int Rows, int Columns) GetSquareRowsAndColumns(int count)
    {
        var side = (int)Math.Ceiling(Math.Sqrt(count));
        return (side * (side - 1) < count ? side : side - 1, side);
    }

    public void SetRowsAndColumns(int newRows, int newColumns)
    {
        if (newRows >= 0)
            rows = newRows;
        if (newColumns >= 0)
            columns = newColumns;
    }

    public int[] GetRowItemsIndexes(int row) =>
        [.. Enumerable.Range(0, columns).Select(column => row * columns + column)];

    public int[] GetColumnItemsIndexes(int column) =>
        [.. Enumerable.Range(0, rows).Select(row => row * columns + column)];

    /// <summary>The tiles from the top left to the bottom right.</summary>
    public int[] GetDownwardDiagonalItemsIndexes() => [.. Enumerable.Range(0, rows).Select(row => row * (columns + 1))];

    /// <summary>The tiles from the bottom left to the top right.</summary>
    public int[] GetUpwardDiagonalItemsIndexes() =>
        [.. Enumerable.Range(0, rows).Select(row => (columns - 1) * (row + 1)).Reverse()];

    /// <summary>Places the tiles. A last row that isn't full stands in the middle.</summary>
    public void SetTilesPosition()
    {
        var tiles = Node.Children;
        var free = rows * columns - tiles.Count;
        for (var i = 0; i < tiles.Count; i++)
        {
            var (row, column) = (i / columns, i % columns);
            var shift = row == rows - 1 ? free / 2f : 0;
            tiles[i].Position = new(
                (column - (columns - 1) / 2f + shift) * size.Width,
                (row - (rows - 1) / 2f) * size.Height
            );
        }
    }

    public override SKSize Measure(float mostWidth) => new(columns * size.Width, rows * size.Height);

    protected override void Arrange() => SetTilesPosition();
}
