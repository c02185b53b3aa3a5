namespace Kestrune.Client.Util;

/// <summary>Keeps unused objects for later, since they are expensive to make.</summary>
public class Pool<T>(Func<T> create, int capacity = 0, Action<T>? onSpawned = null, Action<T>? onDespawned = null)
    where T : class
{
    private readonly Func<T> _factory = create ?? throw new ArgumentNullException(nameof(create));

    protected Stack<T> Free { get; } = new(Math.Max(capacity, 0));

    public int FreeCount => Free.Count;

    /// <summary>Makes objects until the pool has this number of unused ones.</summary>
    public void Prewarm(int targetCount)
    {
        while (Free.Count < targetCount)
            Free.Push(_factory());
    }

    public T Spawn()
    {
        var target = Free.TryPop(out var spare) ? spare : _factory();
        onSpawned?.Invoke(target);
        return target;
    }

    public virtual void Despawn(T target)
    {
        ArgumentNullException.ThrowIfNull(target);
        if (Free.Contains(target))
            throw new ArgumentException("Target is already despawned!", nameof(target));
        onDespawned?.Invoke(target);
        Free.Push(target);
    }
}
