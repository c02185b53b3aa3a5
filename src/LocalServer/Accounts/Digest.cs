using System.Collections.Concurrent;

namespace Kestrune.LocalServer;

/// <summary>
/// What is needed of all documents of a kind, by their ids, for what compares everybody: it stays in memory and follows each
/// change.
/// </summary>
internal interface IDigest
{
    void Note(long id, string? body);
}

/// <inheritdoc/>
internal sealed class Digest<TDocument, T>(Func<TDocument, T?> pick) : IDigest
    where TDocument : class
    where T : class
{
    public ConcurrentDictionary<long, T> All { get; } = [];

    public void Note(long id, string? body)
    {
        if (body is not null && pick(Transaction.Parse<TDocument>(body)) is { } known)
            All[id] = known;
        else
            All.TryRemove(id, out _);
    }
}
