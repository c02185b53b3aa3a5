using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A component that knows how large it would like to be.</summary>
public interface IMeasured
{
    /// <summary>The size that the component would like to have when it may be at most this wide.</summary>
    SKSize Measure(float mostWidth);
}

/// <summary>A component that arranges the children of its node.</summary>
public abstract class Layout : Component, IMeasured
{
    public abstract SKSize Measure(float mostWidth);

    protected internal abstract void Arrange();

    protected override void OnEnable() => Node.RequestLayout();

    /// <summary>The children that the layout arranges: those that are active and don't opt out.</summary>
    protected IEnumerable<Node> Items => Node.Children.Where(c => c.Active && c.Get<LayoutItem>()?.Ignore != true);

    protected static SKSize SizeOf(Node child, float mostWidth)
    {
        var wish = child.Get<LayoutItem>();
        var most = wish == null ? mostWidth : wish.Width ?? Math.Min(mostWidth, wish.MostWidth);
        var size = child.Get<IMeasured>()?.Measure(most) ?? child.Size;
        return new SKSize(wish?.Width ?? size.Width, wish?.Height ?? size.Height);
    }

    protected static void PlaceChild(Node child, SKRect place) =>
        child.At(place.Left, place.Top, place.Width, place.Height);
}

/// <summary>How the <see cref="Layout"/> of the parent sizes and places this node.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>Whether the layout leaves this node alone.</summary>
    public bool Ignore { get; set; }

    public float? Width { get; set; }

    /// <summary>
    /// The greatest width that the layout offers to the node. A text that may shrink does so instead of becoming wider.
    /// </summary>
    public float MostWidth { get; set; } = float.PositiveInfinity;

    public float? Height { get; set; }

    /// <summary>
    /// The node's share of the room that is left over in a row or column, in proportion to the shares of the other nodes; 0 for
    /// none.
    /// </summary>
    public float Grow { get; set; }
}
