namespace Kestrune.Client.UI;

/// <summary>A reference to the template of a view, from which any number of views can be made.</summary>
public sealed class SceneObjectRef(string path) : ResourceRef<Template>(path)
{
    /// <summary>
    /// Makes a view and returns its component of type T. Without a parent, the view is inactive until it gets one.
    /// </summary>
    public T Instantiate<T>(Node? parent = null)
        where T : class => Found.Create<T>(parent ?? Loose);

    public Node Instantiate(Node? parent = null) => Found.Create(parent ?? Loose);

    /// <summary>The inactive node that holds views until they get a parent.</summary>
    internal static Node Loose =>
        Scene.Current.Single(() => new LooseViews(new Node("looseViews", Scene.Current.Root) { Active = false })).Node;

    private Template Found => Get() ?? throw new FileNotFoundException($"there is no view '{path}'");

    private sealed record LooseViews(Node Node);
}
