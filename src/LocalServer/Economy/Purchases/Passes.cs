namespace Kestrune.LocalServer;

/// <summary>Random words that stand for a player for a while. They are forgotten when the server ends.</summary>
internal sealed class Passes(TimeProvider time, TimeSpan life)
{
    private readonly Lock _gate = new();
    private readonly Dictionary<string, (long Player, DateTimeOffset End)> _passes = [];

    public void Add(string word, long player)
    {
        lock (_gate)
        {
            var now = time.GetUtcNow();
            foreach (var old in _passes.Where(pass => pass.Value.End <= now).Select(pass => pass.Key).ToArray())
                _passes.Remove(old);
            _passes[word] = (player, now + life);
        }
    }

    public long? Find(string word)
    {
        lock (_gate)
            return _passes.TryGetValue(word, out var pass) && time.GetUtcNow() < pass.End ? pass.Player : null;
    }

    /// <summary>
    /// Finds the player for whom a word stands, and makes the word invalid; null for an unknown or expired word.
    /// </summary>
    public long? Take(string word)
    {
        lock (_gate)
        {
            var player = Find(word);
            _passes.Remove(word);
            return player;
        }
    }
}
