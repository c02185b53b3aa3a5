using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The attributes that every node in a view can have, most of them for its place and size. <c>anchor</c> is a corner, an edge, the
/// center, or <c>fill</c>, <c>top-wide</c>, <c>bottom-wide</c>, <c>left-tall</c>, <c>right-tall</c>; <c>at</c> the distance from
/// there. Without an anchor, <c>at</c> counts from the top left, a size alone means the center, and nothing at all fills the
/// parent.
/// </summary>
internal static class NodeAttributes
{
    private static readonly Dictionary<string, (SKPoint Min, SKPoint Max)> Anchors = new()
    {
        ["top-left"] = At(0, 0),
        ["top"] = At(0.5f, 0),
        ["top-right"] = At(1, 0),
        ["left"] = At(0, 0.5f),
        ["center"] = At(0.5f, 0.5f),
        ["right"] = At(1, 0.5f),
        ["bottom-left"] = At(0, 1),
        ["bottom"] = At(0.5f, 1),
        ["bottom-right"] = At(1, 1),
        ["fill"] = (new SKPoint(0, 0), new SKPoint(1, 1)),
        ["top-wide"] = (new SKPoint(0, 0), new SKPoint(1, 0)),
        ["bottom-wide"] = (new SKPoint(0, 1), new SKPoint(1, 1)),
        ["left-tall"] = (new SKPoint(0, 0), new SKPoint(0, 1)),
        ["right-tall"] = (new SKPoint(1, 0), new SKPoint(1, 1)),
    };

    /// <summary>
    /// Takes out of the dictionary the attributes that every node can have, and returns the action that applies them to a node.
    /// </summary>
    public static Action<Node> Take(Dictionary<string, string> attributes)
    {
        var size = Value("size", default(SKPoint));
        var width = Value("width", size.X);
        var height = Value("height", size.Y);
        var at = attributes.ContainsKey("at");
        var sized = width != 0 || height != 0;
        var anchorName =
            Text("anchor")
            ?? (
                at ? "top-left"
                : sized ? "center"
                : "fill"
            );
        if (!Anchors.TryGetValue(anchorName, out var anchor))
            throw new FormatException($"'{anchorName}' is none of the anchors {string.Join(", ", Anchors.Keys)}");
        var place = Value("at", default(SKPoint));
        var margin = Text("margin") is { } m ? Values.Four(m) : default;
        var pivot = Value("pivot", new SKPoint(0.5f, 0.5f));
        var wide = anchor.Max.X > anchor.Min.X;
        var tall = anchor.Max.Y > anchor.Min.Y;
        var delta = new SKSize(wide ? -margin.Left - margin.Right : width, tall ? -margin.Top - margin.Bottom : height);
        var position = new SKPoint(
            place.X + (wide ? margin.Left - (margin.Left + margin.Right) * pivot.X : (pivot.X - anchor.Min.X) * width),
            place.Y + (tall ? margin.Top - (margin.Top + margin.Bottom) * pivot.Y : (pivot.Y - anchor.Min.Y) * height)
        );
        var scale = Value("scale", new SKPoint(1, 1));
        var rotation = Value("rotation", 0f);
        var alpha = Value("alpha", 1f);
        var active = Value("active", true);
        var hittable = Value("hittable", true);
        var order = Value("order", (int?)null);
        var mirrors = Value("mirrors", (bool?)null);
        return node =>
        {
            node.AnchorMin = anchor.Min;
            node.AnchorMax = anchor.Max;
            node.Pivot = pivot;
            node.SizeDelta = delta;
            node.Position = position;
            node.Scale = scale;
            node.Rotation = rotation;
            node.Alpha = alpha;
            node.Active = active;
            node.Hittable = hittable;
            node.SortingOrder = order;
            node.Mirrors = mirrors;
        };

        string? Text(string name) => attributes.Remove(name, out var text) ? text : null;

        T Value<T>(string name, T fallback)
        {
            if (Text(name) is not { } text)
                return fallback;
            try
            {
                return (T)Values.Read(typeof(T), text);
            }
            catch (FormatException error)
            {
                throw new FormatException($"{name}: {error.Message}", error);
            }
        }
    }

    private static (SKPoint, SKPoint) At(float x, float y) => (new SKPoint(x, y), new SKPoint(x, y));
}
