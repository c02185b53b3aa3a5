namespace Kestrune.Stage;

/// <summary>The components of one node that react to the pointer in one way, for example to clicks.</summary>
internal sealed class Receivers<T>
    where T : class
{
    public static readonly Receivers<T> None = new(null, []);

    private readonly List<Component> _components;

    private Receivers(Node? node, List<Component> components)
    {
        Node = node;
        _components = components;
    }

    public Node? Node { get; }

    public bool IsLive => _components.Exists(c => c.IsLive);

    /// <summary>The receivers on the nearest node that has any, from the given one upwards.</summary>
    public static Receivers<T> Above(Node? node, Func<T, bool>? wants = null)
    {
        for (; node != null; node = node.Parent)
            if (On(node, wants) is { Node: not null } found)
                return found;
        return None;
    }

    /// <summary>The receivers on every node from the given one upwards, the nearest first.</summary>
    public static IEnumerable<Receivers<T>> AllAbove(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (On(node) is { Node: not null } found)
                yield return found;
    }

    public void Call(Action<T> call)
    {
        foreach (var component in _components)
            if (component.IsLive)
                component.Scene.Guard(() => call((T)(object)component), component);
    }

    /// <summary>
    /// Calls the receivers even if they are disabled by now, so that each press, drag or hover that began for them also ends.
    /// </summary>
    public void Finish(Action<T> call)
    {
        foreach (var component in _components)
            if (!component.IsDestroyed && component.Node.SceneOrNull is { } scene)
                scene.Guard(() => call((T)(object)component), component);
    }

    private static Receivers<T> On(Node node, Func<T, bool>? wants = null)
    {
        List<Component>? found = null;
        foreach (var component in node.Components)
            if (component is T receiver && component.IsLive && Wants(component, receiver, wants))
                (found ??= []).Add(component);
        return found == null ? None : new Receivers<T>(node, found);
    }

    private static bool Wants(Component component, T receiver, Func<T, bool>? wants)
    {
        var answer = true;
        return wants == null || (component.Scene.Guard(() => answer = wants(receiver), component) && answer);
    }
}
