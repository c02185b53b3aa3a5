using System.Collections.Concurrent;

namespace Kestrune.LocalServer;

/// <summary>Lets something happen only so often in a while.</summary>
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

/// <summary>The same for each player by himself.</summary>
internal sealed class Allowances(TimeProvider time, int most, TimeSpan period)
{
    private readonly ConcurrentDictionary<long, Allowance> _players = [];

    public bool Take(long player)
    {
        var own = _players.GetOrAdd(player, _ => new(time, most, period));
        lock (own)
            return own.Take();
    }
}
