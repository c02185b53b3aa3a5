namespace Kestrune.Client.Util;

/// <summary>Visits the nodes of any tree, which is given by its root and a function for the children of a node.</summary>
public static class Trees
{
    /// <summary>All nodes below the root. The children of a node come together, before any grandchild.</summary>
    public static IEnumerable<T> Descendants<T>(T head, Func<T, IEnumerable<T>> childrenFunc)
    {
        var children = childrenFunc(head);
        return children.Concat(children.SelectMany(child => Descendants(child, childrenFunc)));
    }

    /// <summary>The root and all nodes below it, each before its children.</summary>
    public static IEnumerable<T> AsDFS<T>(T head, Func<T, IEnumerable<T>> childrenFunc)
    {
        yield return head;
        foreach (var child in childrenFunc(head))
        foreach (var node in AsDFS(child, childrenFunc))
            yield return node;
    }

    /// <summary>The root and all nodes below it, one level after another.</summary>
    public static IEnumerable<T> AsBFS<T>(T head, Func<T, IEnumerable<T>> childrenFunc)
    {
        var open = new Queue<T>([head]);
        while (open.TryDequeue(out var node))
        {
            yield return node;
            foreach (var child in childrenFunc(node))
                open.Enqueue(child);
        }
    }
}
