using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Arranges the children of its node in rows of equal cells. An unfinished last row is aligned on its own.</summary>
public sealed class CustomGridLayout : Kestrune.Stage.Layout
{
    /// <summary>How each row is aligned in the node.</summary>
    public enum HorizontalAlignment
    {
        Left = 0,
        Center = 1,
        Right = 2,
    }

    /// <summary>How the rows as a whole are aligned in the height of the node.</summary>
    public enum VerticalAlignment
    {
        Top = 0,
        Middle = 1,
        Bottom = 2,
    }

    public int itemsPerRow { get; set; } = 3;

    /// <summary>Whether the cells are squares, as large as fits. Otherwise, they have the <see cref="cellSize"/>.</summary>
    public bool fitToParent { get; set; } = true;

    public SKSize cellSize { get; set; } = new(100, 100);

    /// <summary>Whether the gaps between columns are chosen so that a full row takes the whole width.</summary>
    public bool autoHorizontalSpacing { get; set; }

    public float manualHorizontalSpacing { get; set; }

    /// <summary>Whether the gaps between rows are chosen so that all rows take the whole height.</summary>
    public bool autoVerticalSpacing { get; set; }

    public float manualVerticalSpacing { get; set; }

    public float leftPadding { get; set; }

    public float topPadding { get; set; }

    public float rightPadding { get; set; }

    public float bottomPadding { get; set; }

    public HorizontalAlignment horizontalAlignment { get; set; } = HorizontalAlignment.Center;

    /// <summary>
    /// Where the rows are in the node. With <see cref="VerticalAlignment.Bottom"/>, the first row is the lowest.
    /// </summary>
    public VerticalAlignment verticalAlignment { get; set; } = VerticalAlignment.Middle;

    /// <summary>Whether cells get smaller when there isn't enough room.</summary>
    public bool constrainToParent { get; set; } = true;

    public override SKSize Measure(float mostWidth) => Node.Size;

    public void UpdateGrid()
    {
        var count = Node.Children.Count;
        if (count == 0)
            return;
        var rows = (count + itemsPerRow - 1) / itemsPerRow;
        var (cell, gap) = Sizes(rows);
        var height = Span(rows, cell.Height, gap.Height);
        var top = verticalAlignment switch
        {
            VerticalAlignment.Top => topPadding,
            VerticalAlignment.Middle => (Node.Height - height) / 2,
            _ => Node.Height - bottomPadding - cell.Height,
        };
        var down = verticalAlignment == VerticalAlignment.Bottom ? -1 : 1;
        for (var i = 0; i < count; i++)
        {
            var (row, column) = Math.DivRem(i, itemsPerRow);
            // An unfinished last row is aligned by its own width, not by that of a full one.
            var inRow = Math.Min(itemsPerRow, count - row * itemsPerRow);
            var x = LeftOf(Span(inRow, cell.Width, gap.Width)) + column * (cell.Width + gap.Width);
            var y = top + down * row * (cell.Height + gap.Height);
            PlaceChild(Node.Children[i], SKRect.Create(x, y, cell.Width, cell.Height));
        }
    }

    protected override void Arrange() => UpdateGrid();

    private (SKSize Cell, SKSize Gap) Sizes(int rows)
    {
        var (width, height) = (Node.Width - leftPadding - rightPadding, Node.Height - topPadding - bottomPadding);
        var side = Math.Min(width / itemsPerRow, height / rows);
        var cell = fitToParent ? new SKSize(side, side) : cellSize;
        var gap = new SKSize(
            autoHorizontalSpacing && itemsPerRow > 1
                ? (width - cell.Width * itemsPerRow) / (itemsPerRow - 1)
                : manualHorizontalSpacing,
            autoVerticalSpacing && rows > 1 ? (height - cell.Height * rows) / (rows - 1) : manualVerticalSpacing
        );
        if (!constrainToParent)
            return (cell, gap);
        var share = Math.Min(
            ShareOf(width, Span(itemsPerRow, cell.Width, gap.Width)),
            ShareOf(height, Span(rows, cell.Height, gap.Height))
        );
        return (new(cell.Width * share, cell.Height * share), new(gap.Width * share, gap.Height * share));
    }

    private float LeftOf(float width) =>
        horizontalAlignment switch
        {
            HorizontalAlignment.Left => leftPadding,
            HorizontalAlignment.Center => (Node.Width - width) / 2,
            _ => Node.Width - rightPadding - width,
        };

    private static float ShareOf(float room, float content) => content > 0 ? Math.Min(room / content, 1) : 1;

    private static float Span(int count, float cell, float gap) => cell * count + gap * (count - 1);
}
