using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Finds the topmost node at a place. It visits the tree in drawing order, so the last node found lies on top.</summary>
internal sealed class Picking
{
    private readonly SKPoint _point;
    private Node? _top;

    private Picking(SKPoint point) => _point = point;

    public static Node? At(Node root, SKPoint point)
    {
        var picking = new Picking(point);
        if (root.Active && root.Hittable)
            picking.VisitSorted(root, isClipped: false);
        return picking._top;
    }

    /// <summary>
    /// Visits a node and everything below it in the order in which they are drawn: nodes with a sorting order come last.
    /// </summary>
    private void VisitSorted(Node node, bool isClipped)
    {
        List<Node> lifted = [];
        Visit(node, isClipped, lifted);
        while (lifted.Count > 0)
        {
            var next = lifted.OrderBy(n => n.SortingOrder).ToArray();
            lifted.Clear();
            foreach (var one in next)
                Enter(one, isClipped, lifted);
        }
    }

    private void Enter(Node node, bool isClipped, List<Node> lifted)
    {
        if (node.SortsWithin)
            VisitSorted(node, isClipped);
        else
            Visit(node, isClipped, lifted);
    }

    private void Visit(Node node, bool isClipped, List<Node> lifted)
    {
        isClipped = isClipped || !Admits(node);
        if (!isClipped && Meets(node))
            _top = node;
        foreach (var child in node.Children)
        {
            if (!child.Active || !child.Hittable || child.Alpha <= 0)
                continue;
            if (child.SortingOrder.HasValue)
                lifted.Add(child);
            else if (!isClipped || child.Scene.HasLifted)
                Enter(child, isClipped, lifted);
        }
    }

    private bool Admits(Node node)
    {
        foreach (var component in node.Components)
            if (component is Wrapper { IsLive: true } wrapper && !(Locate(node) is { } at && wrapper.Admits(at)))
                return false;
        return true;
    }

    private bool Meets(Node node)
    {
        foreach (var component in node.Components)
            if (component is Graphic graphic && graphic.IsMetAt(_point))
                return true;
        return false;
    }

    /// <summary>The searched point in a node's coordinates; null when the node is scaled to nothing.</summary>
    private SKPoint? Locate(Node node) => node.ToWorld.TryInvert(out var inverse) ? inverse.MapPoint(_point) : null;
}
