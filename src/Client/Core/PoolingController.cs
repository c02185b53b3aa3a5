using SkiaSharp;

namespace Kestrune.Client.Core;

/// <summary>Keeps short-lived nodes, such as flying coins, and uses them again.</summary>
public class PoolingController
{
    private readonly Dictionary<string, Pool> objectPools = [];

    /// <param name="position">The position of the node in the scene.</param>
    /// <param name="parent">The parent of the node; the layer of effects when null.</param>
    public Node Spawn(Template template, SKPoint position, Node? parent = null)
    {
        parent ??= Bg.V.effectsLayer;
        var node = TakeSpare(template.Name) ?? template.Create(parent);
        node.Name = template.Name;
        node.MoveTo(parent);
        node.WorldPosition = position;
        node.Active = true;
        return node;
    }

    public Node Spawn(SceneObjectRef templateRef, Node? parent = null) => Spawn(templateRef.Get()!, default, parent);

    /// <summary>Takes a node back, so that it can be used again.</summary>
    public void Despawn(Node obj)
    {
        if (!objectPools.TryGetValue(obj.Name, out var pool))
            objectPools[obj.Name] = pool = new Pool(obj.Name);
        if (pool.stack.Contains(obj))
            return;
        obj.Active = false;
        pool.stack.Push(obj);
        obj.MoveTo(pool.parent);
    }

    private Node? TakeSpare(string name)
    {
        if (!objectPools.TryGetValue(name, out var pool) || !pool.stack.TryPop(out var spare))
            return null;
        if (!spare.IsDestroyed)
        {
            // A node that had faded out would otherwise stay invisible.
            spare.Alpha = 1;
            if (spare.Find<Picture>() is { } image)
                image.Color = image.Color.WithAlpha(255);
            return spare;
        }
        Bg.ReportError($"the pool held a destroyed object:{name}");
        return null;
    }

    /// <summary>Unused nodes of the same template.</summary>
    public sealed class Pool(string name)
    {
        public Stack<Node> stack { get; } = new();

        public Node parent { get; } = new($"{name} pool", Pools);

        private static Node Pools =>
            Scene.Current.Single(() => new PoolsParent(new Node("Object pools", Scene.Current.Root))).Node;

        private sealed record PoolsParent(Node Node);
    }
}
