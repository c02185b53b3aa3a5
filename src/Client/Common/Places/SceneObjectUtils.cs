namespace Kestrune.Client.Common;

/// <summary>Components and children of a node, and its path.</summary>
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

    /// <summary>All names from the root down to this node.</summary>
    public static string GetFullPathInScene(this Node transform) =>
        transform.Parent == null ? transform.Name : transform.Parent.GetFullPathInScene() + SLASH + transform.Name;

    /// <summary>Looks at the children anew at each step.</summary>
    public static IEnumerable<Node> GetChildren(this Node t)
    {
        for (var i = 0; i < t.Children.Count; i++)
            yield return t.Children[i];
    }
}
