using SkiaSharp;

namespace Kestrune.Client.Core;

/// <summary>Uses short-lived things again, such as flying coins, instead of making new ones.</summary>
public class PoolingController
{
    private readonly Dictionary<string, Pool> objectPools = [];

    /// <param name="template">What the thing is a copy of.</param>
    /// <param name="position">Its place in the whole scene.</param>
    /// <param name="parent">The layer of effects when there is none.</param>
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

    /// <summary>Takes a thing back; the next one who wants its like gets it.</summary>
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
            // It may have faded out in the very moment in which it was taken back.
            spare.Alpha = 1;
            if (spare.Find<Picture>() is { } image)
                image.Color = image.Color.WithAlpha(255);
            return spare;
        }
        Bg.ReportError($"the pool held a destroyed object:{name}");
        return null;
    }

    /// <summary>Things of one kind that wait for their next use.</summary>
    public sealed class Pool(string name)
    {
        public Stack<Node> stack { get; } = new();

        public Node parent { get; } = new($"{name} pool", Pools);

        private static Node Pools =>
            Scene.Current.Single(() => new PoolsParent(new Node("Object pools", Scene.Current.Root))).Node;

        private sealed record PoolsParent(Node Node);
    }
}
