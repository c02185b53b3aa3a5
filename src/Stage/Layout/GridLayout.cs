using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Arranges the children of its node in rows of equal cells.</summary>
public sealed class GridLayout : Layout
{
    public SKSize Cell { get; set; } = new(100, 100);

    public SKSize Gap { get; set; }

    public float Padding { get; set; }

    /// <summary>The number of cells in a row; 0 takes as many as fit.</summary>
    public int Columns { get; set; }

    /// <summary>The position of a row that is shorter than the node: 0 at the start, 0.5 in the middle, 1 at the end.</summary>
    public float Align { get; set; }

    /// <summary>Whether the node takes the height of its content.</summary>
    public bool Fit { get; set; }

    public override SKSize Measure(float mostWidth)
    {
        var count = Items.Count();
        var columns = Math.Min(Math.Max(1, count), ColumnsIn(mostWidth));
        var rows = (count + columns - 1) / columns;
        return new SKSize(Span(columns, Cell.Width, Gap.Width), Span(rows, Cell.Height, Gap.Height));
    }

    protected internal override void Arrange()
    {
        var items = Items.ToArray();
        var columns = ColumnsIn(Node.Width);
        if (Fit)
            Node.Height = Measure(Node.Width).Height;
        for (var i = 0; i < items.Length; i++)
        {
            var row = i / columns;
            var inRow = Math.Min(columns, items.Length - row * columns);
            var spare = Node.Width - Span(inRow, Cell.Width, Gap.Width);
            var x = Padding + spare * Align + i % columns * (Cell.Width + Gap.Width);
            var y = Padding + row * (Cell.Height + Gap.Height);
            PlaceChild(items[i], SKRect.Create(x, y, Cell.Width, Cell.Height));
        }
    }

    private int ColumnsIn(float width) =>
        Columns > 0
            ? Columns
            : Math.Max(1, (int)((width - 2 * Padding + Gap.Width + 0.01f) / (Cell.Width + Gap.Width)));

    private float Span(int count, float cell, float gap) => 2 * Padding + count * (cell + gap) - (count > 0 ? gap : 0);
}
