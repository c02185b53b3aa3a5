namespace Kestrune.Client.Util;

/// <summary>Makes nodes, ends them, and walks over them.</summary>
public static class SceneObjects
{
    private static Node Leaving =>
        Scene.Current.Single(() => new LeavingNodes(new Node("leaving", Scene.Current.Root) { Active = false })).Node;

    /// <summary>Takes the node away at once and ends it with the frame; false when it has ended already.</summary>
    public static bool Destroy(Node? node)
    {
        if (node is null or { IsDestroyed: true } || node.Parent == Leaving)
            return false;
        node.Active = false;
        node.MoveTo(Leaving);
        node.Destroy();
        return true;
    }

    /// <summary>Ends the component's node.</summary>
    public static bool Destroy<T>(ref T? component)
        where T : Component
    {
        var isGone = Destroy(component?.Node);
        if (isGone)
            component = null;
        return isGone;
    }

    public static bool IsDestroyed(Node? node) => node is { IsDestroyed: true };

    /// <summary>Each one's component of this type, where it has one.</summary>
    public static IEnumerable<T> Children<T>(this Node node)
        where T : class => node.Children.Select(child => child.Get<T>()).NotNull();

    /// <summary>All below, the children of one node together and before any grandchild.</summary>
    public static IEnumerable<Node> Descendants(this Node node) => Trees.Descendants(node, n => n.Children);

    /// <summary>Afterwards the node has no children left.</summary>
    public static void DestroyChildren(Node node)
    {
        foreach (var child in node.Children.Reverse().ToArray())
            Destroy(child);
    }

    /// <summary>A new node with this component, named after it unless it gets a name.</summary>
    public static T Create<T>(Node parent, string? name = null)
        where T : Component, new() => new Node(name ?? typeof(T).Name, parent).Add<T>();

    private sealed record LeavingNodes(Node Node);
}
