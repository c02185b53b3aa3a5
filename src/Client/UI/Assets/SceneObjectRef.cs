namespace Kestrune.Client.UI;

/// <summary>The template of a view, from which any number of copies can be made.</summary>
public sealed class SceneObjectRef(string path) : ResourceRef<Template>(path)
{
    /// <summary>A new copy and its component of type T. Without a parent it rests, unseen, until it gets one.</summary>
    public T Instantiate<T>(Node? parent = null)
        where T : class => Found.Create<T>(parent ?? Loose);

    public Node Instantiate(Node? parent = null) => Found.Create(parent ?? Loose);

    /// <summary>Where views wait that nobody has put anywhere yet.</summary>
    internal static Node Loose =>
        Scene.Current.Single(() => new LooseViews(new Node("looseViews", Scene.Current.Root) { Active = false })).Node;

    private Template Found => Get() ?? throw new FileNotFoundException($"there is no view '{path}'");

    private sealed record LooseViews(Node Node);
}
