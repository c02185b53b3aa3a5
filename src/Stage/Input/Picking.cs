using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Finds the topmost thing at a place: it walks the tree as the drawing does, and what is met last lies on top.</summary>
internal static class Picking
{
    public static Node? At(Node root, SKPoint point)
    {
        if (!root.Active || !root.Hittable)
            return null;
        Node? top = null;
        List<Node> lifted = [];
        Visit(root, point, lifted, ref top);
        while (lifted.Count > 0)
        {
            var next = lifted.OrderBy(n => n.SortingOrder).ToArray();
            lifted.Clear();
            foreach (var node in next)
                Visit(node, point, lifted, ref top);
        }
        return top;
    }

    private static void Visit(Node node, SKPoint point, List<Node> lifted, ref Node? top, bool clipped = false)
    {
        if (!clipped)
            clipped = !Admits(node, point);
        if (!clipped && Meets(node, point))
            top = node;
        foreach (var child in node.Children)
            if (!child.Active || !child.Hittable || child.Alpha <= 0)
                continue;
            else if (child.SortingOrder.HasValue)
                lifted.Add(child);
            else if (!clipped || child.Scene.HasLifted)
                Visit(child, point, lifted, ref top, clipped);
    }

    private static bool Admits(Node node, SKPoint point)
    {
        foreach (var component in node.Components)
            if (component is Wrapper { IsLive: true } wrapper && !(Locate(node, point) is { } at && wrapper.Admits(at)))
                return false;
        return true;
    }

    private static bool Meets(Node node, SKPoint point)
    {
        foreach (var component in node.Components)
            if (component is Graphic { IsLive: true, Hittable: true, Color.Alpha: > 0 } graphic)
                if (Locate(node, point) is { } at && graphic.Contains(at))
                    return true;
        return false;
    }

    /// <summary>The point in the node's coordinates; null when the node is squeezed to nothing.</summary>
    private static SKPoint? Locate(Node node, SKPoint point) =>
        node.ToWorld.TryInvert(out var inverse) ? inverse.MapPoint(point) : null;
}
