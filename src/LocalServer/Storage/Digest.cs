using System.Collections.Concurrent;
using System.Text.Json;

namespace Kestrune.LocalServer;

/// <summary>
/// Summaries of the documents of a kind, kept in memory by the ids of the documents and renewed with each change.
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

    /// <summary>The summary of a document; null if it has none or can't be read.</summary>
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
