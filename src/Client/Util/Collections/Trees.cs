namespace Kestrune.Client.Util;

/// <summary>Walks over any tree that is given by its head and a function from a node to its children.</summary>
public static class Trees
{
    /// <summary>All below the head; the children of one node come together, before any grandchild.</summary>
    public static IEnumerable<T> Descendants<T>(T head, Func<T, IEnumerable<T>> childrenFunc)
    {
        var children = childrenFunc(head);
        return children.Concat(children.SelectMany(child => Descendants(child, childrenFunc)));
    }

    /// <summary>The head and all below it, each node before its children.</summary>
    public static IEnumerable<T> AsDFS<T>(T head, Func<T, IEnumerable<T>> childrenFunc)
    {
        yield return head;
        foreach (var child in childrenFunc(head))
        foreach (var node in AsDFS(child, childrenFunc))
            yield return node;
    }

    /// <summary>The head and all below it, one level after the other.</summary>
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
