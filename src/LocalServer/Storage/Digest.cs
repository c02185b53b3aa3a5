using System.Collections.Concurrent;
using System.Text.Json;

namespace Kestrune.LocalServer;

/// <summary>
/// The summaries of the documents of one kind, kept in memory. A document's summary is renewed whenever the document changes.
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
