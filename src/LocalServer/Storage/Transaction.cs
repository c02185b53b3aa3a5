using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>Reads and writes documents and named ids within one transaction.</summary>
public sealed class Transaction
{
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    private const string Aside = "set aside ";
    private const int IoError = 10;

    /// <summary>The SQL that reads a document's player, for documents whose own id isn't the player's.</summary>
    private const string Owner = "json_extract(body, '$.player')";
    private const string IsOwned = "kind IN ('payment', 'delivered payment', 'invoice')";

    // Names with the id of the player who has done or got something: "… of 1001", "… by 1001", "… to 1001", "… of 1001, 2".
    private const string Digits = "'0123456789'";
    private const string IsNote = "name GLOB '* [obt][fyo] [0-9]*'";
    private const string Noted =
        $"CASE WHEN rtrim(name, {Digits}) GLOB '*, ' THEN rtrim(rtrim(name, {Digits}), ', ') ELSE name END";
    private const string Noter = $"CAST(substr({Noted}, length(rtrim({Noted}, {Digits})) + 1) AS INTEGER)";

    /// <summary>The indexes that find a player's documents and keys without reading everybody's.</summary>
    internal static readonly string[] Indexes =
    [
        $"CREATE INDEX IF NOT EXISTS owners ON documents ({Owner}) WHERE {IsOwned}",
        $"CREATE INDEX IF NOT EXISTS noters ON keys ({Noter}) WHERE {IsNote}",
        "CREATE INDEX IF NOT EXISTS meanings ON keys (id)",
    ];

    private readonly Connection _connection;
    private readonly Action<string> _log;
    private readonly Action<object> _announce;
    private readonly List<((string Kind, long Id) Key, string? Body)> _changes = [];
    private readonly Dictionary<(string Kind, long Id), string?> _read = [];

    /// <param name="announce">Passes on what <see cref="Announce"/> was given.</param>
    internal Transaction(Connection connection, TimeProvider time, Action<string> log, Action<object> announce) =>
        (_connection, Time, _log, _announce) = (connection, time, log, announce);

    public TimeProvider Time { get; }

    /// <summary>Whether the transaction may have something to bring to the disk.</summary>
    internal bool HasWritten { get; private set; }

    /// <summary>The documents that the transaction has changed; the text is null for one that was deleted or set aside.</summary>
    internal IReadOnlyList<((string Kind, long Id) Key, string? Body)> Changes => _changes;

    /// <summary>
    /// The summaries that this transaction has made, by the kind of the documents. Other threads can use them only after the
    /// transaction.
    /// </summary>
    internal Dictionary<string, IDigest> Digests { get; } = [];

    /// <summary>Runs a part of the transaction: all of it happens or, when it throws, nothing.</summary>
    internal T Do<T>(Func<Transaction, T> part)
    {
        _connection.Run("SAVEPOINT part");
        var before = _changes.Count;
        try
        {
            var result = part(this);
            _connection.Run("RELEASE part");
            return result;
        }
        catch
        {
            if (_connection.IsAtWork)
            {
                _connection.Run("ROLLBACK TO part");
                _connection.Run("RELEASE part");
            }
            _read.Clear();
            Digests.Clear();
            _changes.RemoveRange(before, _changes.Count - before);
            throw;
        }
    }

    /// <summary>
    /// Tells the listeners of <see cref="Store.OnNews"/> what this transaction has changed, once that is on disk.
    /// </summary>
    public void Announce(object news) => Afterwards.Do(() => _announce(news));

    /// <summary>Reads a document. Returns null if there is none, or if it can't be read.</summary>
    public T? Read<T>(string kind, long id)
        where T : class => ReadBody(kind, id) is { } body ? Read<T>(kind, id, body) : null;

    internal string? ReadBody(string kind, long id) =>
        _read.TryGetValue((kind, id), out var known)
            ? known
            : _read[(kind, id)] =
                Scalar("SELECT body FROM documents WHERE kind = $kind AND id = $id", ("$kind", kind), ("$id", id))
                as string;

    internal static T Parse<T>(string body) => JsonSerializer.Deserialize<T>(body, Json)!;

    public bool Exists(string kind, long id) =>
        Scalar("SELECT 1 FROM documents WHERE kind = $kind AND id = $id", ("$kind", kind), ("$id", id)) is not null;

    public List<T> ReadAll<T>(string kind)
        where T : class => Read<T>(kind, "SELECT id, body FROM documents WHERE kind = $kind ORDER BY id");

    /// <summary>
    /// Reads a player's documents of a kind. Finds only kinds that <see cref="IsOwned"/> lists, whose documents name their player
    /// inside.
    /// </summary>
    public List<T> ReadOf<T>(string kind, long player)
        where T : class =>
        Read<T>(
            kind,
            $"SELECT id, body FROM documents WHERE kind = $kind AND {IsOwned} AND {Owner} = $player ORDER BY id",
            ("$player", player)
        );

    private List<T> Read<T>(string kind, string sql, params ReadOnlySpan<(string, object)> values)
        where T : class =>
        [.. ReadBodies(sql, [("$kind", kind), .. values]).Select(one => Read<T>(kind, one.Id, one.Body)).OfType<T>()];

    /// <summary>The texts of all documents of a kind that can be read.</summary>
    internal IEnumerable<(long Id, string Body)> ReadBodies<T>(string kind)
        where T : class =>
        ReadBodies("SELECT id, body FROM documents WHERE kind = $kind", ("$kind", kind))
            .Where(one => Read<T>(kind, one.Id, one.Body) is not null);

    private List<(long Id, string Body)> ReadBodies(string sql, params ReadOnlySpan<(string, object)> values)
    {
        var bodies = new List<(long, string)>();
        using var rows = Command(sql, values).ExecuteReader();
        while (rows.Read())
            bodies.Add((rows.GetInt64(0), rows.GetString(1)));
        return bodies;
    }

    private T? Read<T>(string kind, long id, string body)
        where T : class
    {
        try
        {
            return Parse<T>(body);
        }
        catch (JsonException error)
        {
            SetAside(kind, id, error.Message);
            return null;
        }
    }

    /// <summary>Hides an unusable document from all readers, without deleting it.</summary>
    internal void SetAside(string kind, long id, string reason)
    {
        _log($"The {kind} {id} is set aside: {reason}");
        Execute(
            "UPDATE OR REPLACE documents SET kind = $aside WHERE kind = $kind AND id = $id",
            ("$aside", Aside + kind),
            ("$kind", kind),
            ("$id", id)
        );
        _read.Remove((kind, id));
        _changes.Add(((kind, id), null));
    }

    public void Write<T>(string kind, long id, T document)
        where T : class
    {
        var body = JsonSerializer.Serialize(document, Json);
        // Documents are often written back without a change.
        if (_read.GetValueOrDefault((kind, id)) == body)
            return;
        _read[(kind, id)] = body;
        Execute(
            "INSERT OR REPLACE INTO documents VALUES ($kind, $id, $body)",
            ("$kind", kind),
            ("$id", id),
            ("$body", body)
        );
        _changes.Add(((kind, id), body));
    }

    public void Delete(string kind, long id)
    {
        Execute("DELETE FROM documents WHERE kind = $kind AND id = $id", ("$kind", kind), ("$id", id));
        _read.Remove((kind, id));
        _changes.Add(((kind, id), null));
    }

    /// <summary>Deletes the documents that have this id, of all kinds but the given ones.</summary>
    public void DeleteAll(long id, IEnumerable<string> except)
    {
        foreach (var kind in ReadKinds().Except(except))
            if (Exists(kind, id))
                Delete(kind, id);
    }

    /// <summary>The kinds of all documents. Each query jumps to the next kind instead of reading all documents.</summary>
    private List<string> ReadKinds()
    {
        var kinds = new List<string>();
        while (
            Scalar("SELECT min(kind) FROM documents WHERE kind > $last", ("$last", kinds.LastOrDefault("")))
                is string kind
        )
            kinds.Add(kind);
        return kinds;
    }

    /// <summary>
    /// Deletes a player's documents of a kind. The kind must be one whose documents name their player inside, such as payments.
    /// </summary>
    public void DeleteOf(long player, string kind)
    {
        foreach (var id in FindOf(kind, player))
            Delete(kind, id);
    }

    /// <summary>
    /// Deletes a player's documents of a kind, except the latest ones. The kind must be one whose documents name their player
    /// inside, such as invoices.
    /// </summary>
    /// <param name="kept">How many of the latest documents stay.</param>
    public void DeleteOldest(string kind, long player, int kept)
    {
        foreach (var id in FindOf(kind, player).SkipLast(kept))
            Delete(kind, id);
    }

    private List<long> FindOf(string kind, long player) =>
        [
            .. ReadBodies(
                    $"SELECT id, '' FROM documents WHERE kind = $kind AND {IsOwned} AND {Owner} = $player ORDER BY id",
                    ("$kind", kind),
                    ("$player", player)
                )
                .Select(one => one.Id),
        ];

    /// <summary>The next free id for a document of a kind, but at least the given first one.</summary>
    public long NextId(string kind, long first) =>
        Scalar(
            "SELECT max(id) + 1 FROM documents WHERE kind IN ($kind, $aside)",
            ("$kind", kind),
            ("$aside", Aside + kind)
        )
            is long next
            ? Math.Max(next, first)
            : first;

    /// <summary>The id or count that is stored under a name; null when there is none.</summary>
    public long? FindKey(string name) => (long?)Scalar("SELECT id FROM keys WHERE name = $name", ("$name", name));

    /// <summary>Stores an id under a new name. False when the name is taken.</summary>
    public bool AddKey(string name, long id) =>
        Execute("INSERT OR IGNORE INTO keys VALUES ($name, $id)", ("$name", name), ("$id", id)) == 1;

    public void SetKey(string name, long id) =>
        Execute("INSERT OR REPLACE INTO keys VALUES ($name, $id)", ("$name", name), ("$id", id));

    public void RemoveKey(string name) => Execute("DELETE FROM keys WHERE name = $name", ("$name", name));

    /// <summary>Removes those names of an id that begin with a given text.</summary>
    public void RemoveKeys(string beginning, long id) =>
        Execute("DELETE FROM keys WHERE id = $id AND name GLOB $names", ("$id", id), ("$names", $"{beginning}*"));

    /// <summary>Removes names like "rating of 1001", which record what a player has done or got.</summary>
    public void RemoveNotes(long player) =>
        Execute($"DELETE FROM keys WHERE {IsNote} AND {Noter} = $player", ("$player", player));

    /// <summary>Adds 1 to the counter with this name, and returns its new value; the first is 1.</summary>
    public long Count(string name)
    {
        HasWritten = true;
        return (long)
            Scalar(
                "INSERT INTO keys VALUES ($name, 1) ON CONFLICT (name) DO UPDATE SET id = id + 1 RETURNING id",
                ("$name", $"count {name}")
            )!;
    }

    private int Execute(string sql, params ReadOnlySpan<(string, object)> values)
    {
        HasWritten = true;
        return Command(sql, values).ExecuteNonQuery();
    }

    private object? Scalar(string sql, params ReadOnlySpan<(string, object)> values) =>
        Command(sql, values).ExecuteScalar();

    private SqliteCommand Command(string sql, params ReadOnlySpan<(string, object)> values)
    {
        // After a failure of the disk, the rest would be written without what came before it.
        if (!_connection.IsAtWork)
            throw new SqliteException("The disk has failed an earlier part of this work.", IoError);
        return _connection.Prepare(sql, values);
    }
}
