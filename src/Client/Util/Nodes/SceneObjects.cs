namespace Kestrune.Client.Util;

/// <summary>Creates and destroys nodes, and visits their children.</summary>
public static class SceneObjects
{
    private static Node Leaving =>
        Scene.Current.Single(() => new LeavingNodes(new Node("leaving", Scene.Current.Root) { Active = false })).Node;

    /// <summary>
    /// Removes a node from its parent at once, and destroys it at the end of the frame. Returns false when the node is null or
    /// was destroyed before.
    /// </summary>
    public static bool Destroy(Node? node)
    {
        if (node is null or { IsDestroyed: true } || node.Parent == Leaving)
            return false;
        node.Active = false;
        node.MoveTo(Leaving);
        node.Destroy();
        return true;
    }

    /// <summary>
    /// Destroys the node of a component, and sets the variable to null. Does nothing and returns false when the node is gone
    /// already.
    /// </summary>
    public static bool Destroy<T>(ref T? component)
        where T : Component
    {
        var isGone = Destroy(component?.Node);
        if (isGone)
            component = null;
        return isGone;
    }

    public static bool IsDestroyed(Node? node) => node is { IsDestroyed: true };

    /// <summary>Finds the components of a type on the direct children of a node.</summary>
    public static IEnumerable<T> Children<T>(this Node node)
        where T : class => node.Children.Select(child => child.Get<T>()).NotNull();

    /// <summary>All nodes below a node: first its children, then the descendants of each child.</summary>
    public static IEnumerable<Node> Descendants(this Node node) => Trees.Descendants(node, n => n.Children);

    /// <summary>Removes all children of a node at once, and destroys them at the end of the frame.</summary>
    public static void DestroyChildren(Node node)
    {
        foreach (var child in node.Children.Reverse().ToArray())
            Destroy(child);
    }

    /// <summary>
    /// Creates a node with a component of the given type. Unless another name is given, the node is named after the type.
    /// </summary>
    public static T Create<T>(Node parent, string? name = null)
        where T : Component, new() => new Node(name ?? typeof(T).Name, parent).Add<T>();

    private sealed record LeavingNodes(Node Node);
}
