namespace Kestrune.Client.Common;

/// <summary>Shortcuts for the components, children and paths of nodes.</summary>
public static class SceneObjectUtils
{
    public const string SLASH = "/";

    public static T GetComponentOrAdd<T>(this Node obj)
        where T : Component, new() => obj.GetOrAdd<T>();

    public static void RemoveComponentIfExists<T>(this Node obj)
        where T : Component => obj.Get<T>()?.Destroy();

    public static void RemoveComponentsIfExists<T>(this Node obj)
        where T : Component
    {
        foreach (var component in obj.Components.OfType<T>().ToArray())
            component.Destroy();
    }

    /// <summary>The names of all nodes from the root down to this one.</summary>
    public static string GetFullPathInScene(this Node transform) =>
        transform.Parent == null ? transform.Name : transform.Parent.GetFullPathInScene() + SLASH + transform.Name;

    /// <summary>The children of a node, including those that are added during the loop.</summary>
    public static IEnumerable<Node> GetChildren(this Node t)
    {
        for (var i = 0; i < t.Children.Count; i++)
            yield return t.Children[i];
    }
}
