namespace Kestrune.Stage;

/// <summary>Finds components and nodes on this node, below it and above it.</summary>
public sealed partial class Node
{
    /// <summary>The first component of type T on this node; T may be an interface.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
            if (component is T found && !component.IsDestroyed)
                return found;
        return null;
    }

    /// <summary>The first component of type T on this node or below it, parents before children.</summary>
    public T? Find<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !_active)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
            if (child.Find<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>All components of type T on this node and below it, parents before children.</summary>
    public List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    /// <summary>The nearest component of type T on this node or above it.</summary>
    public T? FindAbove<T>()
        where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The node at a path of names below this one, such as "window/title"; null when there is none.</summary>
    public Node? Child(string path)
    {
        var node = this;
        foreach (var name in path.Split('/'))
        {
            node = node._children.Find(c => c.Name == name);
            if (node == null)
                return null;
        }
        return node;
    }

    /// <summary>The first node of this name anywhere below, even if hidden; depth first.</summary>
    public Node? Descendant(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name)
                return child;
            if (child.Descendant(name) is { } found)
                return found;
        }
        return null;
    }

    public bool IsBelow(Node other)
    {
        for (var node = Parent; node != null; node = node.Parent)
            if (node == other)
                return true;
        return false;
    }

    private void Collect<T>(List<T> found, bool includeInactive)
        where T : class
    {
        if (!includeInactive && !_active)
            return;
        foreach (var component in _components)
            if (component is T match && !component.IsDestroyed)
                found.Add(match);
        foreach (var child in _children)
            child.Collect(found, includeInactive);
    }
}
