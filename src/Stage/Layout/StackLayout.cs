using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Arranges the children of its node side by side, or one below the other.</summary>
public sealed class StackLayout : Layout
{
    private const float Tolerance = 0.01f;

    /// <summary>Whether the children form a column instead of a row.</summary>
    public bool Vertical { get; set; }

    /// <summary>
    /// Whether the last child comes first. Pages that are read from right to left don't need this: their rows are mirrored
    /// anyway.
    /// </summary>
    public bool Reversed { get; set; }

    public float Gap { get; set; }

    /// <summary>The free space on all four sides, in units.</summary>
    public float Padding { get; set; }

    /// <summary>
    /// The position of the children along the stack when there is room left: 0 at its start, 0.5 in the middle, 1 at its end.
    /// </summary>
    public float Align { get; set; }

    /// <summary>The position of the children across the stack, from 0 to 1; null stretches them.</summary>
    public float? Across { get; set; } = 0.5f;

    /// <summary>Whether the node takes the size of its content along the stack.</summary>
    public bool Fit { get; set; }

    public override SKSize Measure(float mostWidth)
    {
        var (length, breadth) = Total(Sizes([.. Items], mostWidth));
        return Vertical ? new SKSize(breadth, length) : new SKSize(length, breadth);
    }

    /// <summary>
    /// Scales the row down as a whole if its content is wider than its node. Without this, only those children would shrink that
    /// can, such as texts.
    /// </summary>
    public void ScaleToFit()
    {
        var (room, taken) = (Node.Width, Measure(float.PositiveInfinity).Width);
        if (taken <= room)
            return;
        Node.Width = taken;
        Node.Scale = new(room / taken, room / taken);
    }

    protected internal override void Arrange()
    {
        var items = Reversed ? Items.Reverse().ToArray() : Items.ToArray();
        var sizes = Sizes(items, MostWidth);
        var (length, _) = Total(sizes);
        if (Fit)
            Node.Size = Vertical ? new SKSize(Node.Width, length) : new SKSize(length, Node.Height);
        var room = Along(Node.Size);
        var spare = Math.Max(0, room - length);
        var shares = items.Sum(i => i.Get<LayoutItem>()?.Grow ?? 0);
        var at = Padding + (shares > 0 ? 0 : spare * Align);
        for (var i = 0; i < items.Length; i++)
        {
            var grown = shares > 0 ? spare * (items[i].Get<LayoutItem>()?.Grow ?? 0) / shares : 0;
            var step = Along(sizes[i]) + grown;
            PlaceChild(items[i], PlaceOf(sizes[i], at, step));
            at += step + Gap;
        }
    }

    /// <summary>
    /// The greatest width that the row may have. A row that takes the size of its content has no limit, unless another layout sets
    /// one.
    /// </summary>
    private float MostWidth =>
        Vertical || (Node.Width > 0 && !(Fit && Node.Parent?.Get<Layout>() == null))
            ? Node.Width
            : float.PositiveInfinity;

    /// <summary>
    /// The sizes of the children. When a row is too short, its longest children shrink first, if they can: a text may take smaller
    /// type.
    /// </summary>
    private SKSize[] Sizes(Node[] items, float mostWidth)
    {
        var sizes = Array.ConvertAll(items, i => SizeOf(i, mostWidth - 2 * Padding));
        var lack = Vertical ? 0 : Total(sizes).Length - mostWidth;
        foreach (var i in Enumerable.Range(0, items.Length).OrderByDescending(i => sizes[i].Width).ToArray())
        {
            if (lack <= Tolerance)
                break;
            var less = SizeOf(items[i], Math.Max(1, sizes[i].Width - lack));
            lack -= sizes[i].Width - less.Width;
            sizes[i] = less;
        }
        return sizes;
    }

    private (float Length, float Breadth) Total(IEnumerable<SKSize> sizes)
    {
        float length = 2 * Padding - Gap,
            breadth = 0;
        foreach (var size in sizes)
        {
            length += Along(size) + Gap;
            breadth = Math.Max(breadth, Vertical ? size.Width : size.Height);
        }
        return (Math.Max(length, 2 * Padding), breadth + 2 * Padding);
    }

    private float Along(SKSize size) => Vertical ? size.Height : size.Width;

    private SKRect PlaceOf(SKSize size, float at, float length)
    {
        var room = (Vertical ? Node.Width : Node.Height) - 2 * Padding;
        var breadth =
            Across == null ? room
            : Vertical ? size.Width
            : size.Height;
        var side = Padding + (room - breadth) * (Across ?? 0);
        return Vertical ? SKRect.Create(side, at, breadth, length) : SKRect.Create(at, side, length, breadth);
    }
}
