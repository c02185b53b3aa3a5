using System.Collections.Concurrent;

namespace Kestrune.LocalServer;

/// <summary>Limits how often something can be done within a period.</summary>
internal sealed class Allowance(TimeProvider time, int most, TimeSpan period)
{
    private readonly Queue<long> _taken = [];

    public bool Take()
    {
        while (_taken.TryPeek(out var first) && time.GetElapsedTime(first) >= period)
            _taken.Dequeue();
        if (_taken.Count >= most)
            return false;
        _taken.Enqueue(time.GetTimestamp());
        return true;
    }
}

/// <summary>Limits how often each player, or each internet connection, can do something within a period.</summary>
internal sealed class Allowances<TOwner>(TimeProvider time, int most, TimeSpan period)
    where TOwner : notnull
{
    private readonly ConcurrentDictionary<TOwner, Allowance> _owners = [];

    public bool Take(TOwner owner)
    {
        var own = _owners.GetOrAdd(owner, _ => new(time, most, period));
        lock (own)
            return own.Take();
    }
}
