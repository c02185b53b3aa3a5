using System.Collections.Concurrent;
using System.Text.Json;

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
        if (Pick(body) is { } known)
            All[id] = known;
        else
            All.TryRemove(id, out _);
    }

    /// <summary>What can't be read is set aside by whoever reads it next.</summary>
    private T? Pick(string? body)
    {
        try
        {
            return body is null ? null : pick(Transaction.Parse<TDocument>(body));
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
