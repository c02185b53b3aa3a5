namespace Kestrune.Stage;

/// <summary>Finds out which of several nodes is drawn first.</summary>
internal static class PaintOrder
{
    /// <summary>
    /// The node among the given ones that is drawn first; null when each is outside the tree or below a hidden node. If that node
    /// is part of a picture that is drawn as a whole, the result is the picture's node.
    /// </summary>
    public static Node? First(Node root, HashSet<Node> among)
    {
        var lifted = new List<(Node, float)>();
        return Visit(root, 1, lifted, among) ?? VisitLifted(lifted, among);
    }

    private static Node? Visit(Node node, float alpha, List<(Node, float)> lifted, HashSet<Node> among)
    {
        if (among.Contains(node))
            return node;
        alpha *= node.Alpha;
        if (!node.Active || alpha <= 0)
            return null;
        var (isOne, sorts) = (false, false);
        foreach (var component in node.Components)
            if (component is Wrapper { IsLive: true } wrapper)
                (isOne, sorts) = (isOne || wrapper.IsOnePicture(alpha), sorts || wrapper.SortsWithin);
        if (sorts)
            lifted = [];
        Node? first = null;
        for (var i = 0; i < node.Children.Count && first == null; i++)
            if (node.Children[i].SortingOrder.HasValue)
                lifted.Add((node.Children[i], alpha));
            else
                first = Visit(node.Children[i], alpha, lifted, among);
        if (sorts)
            first ??= VisitLifted(lifted, among);
        return first != null && isOne ? node : first;
    }

    private static Node? VisitLifted(List<(Node Node, float Alpha)> lifted, HashSet<Node> among)
    {
        while (lifted.Count > 0)
        {
            var next = lifted.OrderBy(l => l.Node.SortingOrder).ToList();
            lifted.Clear();
            foreach (var (node, alpha) in next)
                if (Visit(node, alpha, lifted, among) is { } first)
                    return first;
        }
        return null;
    }
}
