namespace Kestrune.Client.Util;

/// <summary>Finds nodes by their names, at any depth below another node.</summary>
public static class TransformDeepChildExtension
{
    /// <summary>
    /// Finds a node by its name; null when there is none. Children are preferred to nodes further down. The name may also be a
    /// path with slashes.
    /// </summary>
    public static Node? FindDeepChild(this Node aParent, string aName) =>
        aParent.Child(aName) ?? aParent.Children.Select(child => child.FindDeepChild(aName)).NotNull().FirstOrDefault();

    public static IEnumerable<Node> FindDeepChildren(this Node aParent, string aName) =>
        Trees.AsDFS(aParent, node => node.Children).Skip(1).Where(node => node.Name == aName);

    /// <summary>
    /// Finds all nodes below another one whose names contain a text, in upper or lower case. Children come before nodes further
    /// down.
    /// </summary>
    public static IEnumerable<Node> FindDeepChildsContains(this Node aParent, string aNameContains) =>
        Trees
            .AsBFS(aParent, node => node.Children)
            .Skip(1)
            .Where(node => node.Name.Contains(aNameContains, StringComparison.OrdinalIgnoreCase));

    public static Label? FindDeepChildRichText(this Node aParent) => aParent.Find<Label>();
}
