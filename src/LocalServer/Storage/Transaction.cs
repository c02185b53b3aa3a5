using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>Reads and writes documents within one piece of work.</summary>
public sealed class Transaction
{
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    private const string Aside = "set aside ";
    private const int IoError = 10;

    /// <summary>Of documents with numbers of their own.</summary>
    private const string Owner = "json_extract(body, '$.player')";
    private const string IsOwned = "kind IN ('payment', 'delivered payment', 'invoice')";

    // Names that end with what a player has done or got: "… of 1001", "… by 1001", "… of 1001, 2".
    private const string Digits = "'0123456789'";
    private const string IsNote = "name GLOB '* [obt][fyo] [0-9]*'";
    private const string Noted =
        $"CASE WHEN rtrim(name, {Digits}) GLOB '*, ' THEN rtrim(rtrim(name, {Digits}), ', ') ELSE name END";
    private const string Noter = $"CAST(substr({Noted}, length(rtrim({Noted}, {Digits})) + 1) AS INTEGER)";

    /// <summary>They find what belongs to a player without going through everybody's.</summary>
    internal static readonly string[] Indexes =
    [
        $"CREATE INDEX IF NOT EXISTS owners ON documents ({Owner}) WHERE {IsOwned}",
        $"CREATE INDEX IF NOT EXISTS noters ON keys ({Noter}) WHERE {IsNote}",
        "CREATE INDEX IF NOT EXISTS meanings ON keys (id)",
    ];

    private readonly Connection _connection;
    private readonly Action<string> _log;
    private readonly List<((string Kind, long Id) Key, string? Body)> _changes = [];
    private readonly Dictionary<(string Kind, long Id), string?> _read = [];

    internal Transaction(Connection connection, TimeProvider time, Action<string> log) =>
        (_connection, Time, _log) = (connection, time, log);

    public TimeProvider Time { get; }

    /// <summary>Whether there is anything to bring to the disk.</summary>
    internal bool HasWritten { get; private set; }

    /// <summary>Documents written, or deleted when they have no body.</summary>
    internal IReadOnlyList<((string Kind, long Id) Key, string? Body)> Changes => _changes;

    /// <summary>Made in this work. They have what it has written, which may still be undone, so others get them when all is done.</summary>
    internal Dictionary<string, IDigest> Digests { get; } = [];

    /// <summary>Does a part of the work as a whole or, when it throws, not at all.</summary>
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

    /// <summary>What can't be read, since another version of the game has written it, counts as if it wasn't there.</summary>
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

    /// <summary>The same of those that say that they are a player's.</summary>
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

    /// <summary>All documents of a kind that can be read, as they are written.</summary>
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

    /// <summary>Keeps a document that is of no use here for a version that can do something with it.</summary>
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
        // Who only looks at something often writes it back as it was.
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

    /// <summary>Deletes all documents with an id, except those of some kinds.</summary>
    public void DeleteAll(long id, IEnumerable<string> except)
    {
        foreach (var kind in ReadKinds().Except(except))
            if (Exists(kind, id))
                Delete(kind, id);
    }

    /// <summary>Goes from one kind to the next, and not through all documents.</summary>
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

    /// <summary>Deletes the documents of a kind that say that they are a player's.</summary>
    public void DeleteOf(long player, string kind)
    {
        foreach (var id in FindOf(kind, player))
            Delete(kind, id);
    }

    /// <summary>Keeps only the latest documents of a kind that say that they are a player's.</summary>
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

    /// <summary>The first free id of a kind, from a given one on.</summary>
    public long NextId(string kind, long first) =>
        Scalar(
            "SELECT max(id) + 1 FROM documents WHERE kind IN ($kind, $aside)",
            ("$kind", kind),
            ("$aside", Aside + kind)
        )
            is long next
            ? Math.Max(next, first)
            : first;

    /// <summary>The id that a unique name stands for, or null.</summary>
    public long? FindKey(string name) => (long?)Scalar("SELECT id FROM keys WHERE name = $name", ("$name", name));

    /// <summary>False when the name is taken.</summary>
    public bool AddKey(string name, long id) =>
        Execute("INSERT OR IGNORE INTO keys VALUES ($name, $id)", ("$name", name), ("$id", id)) == 1;

    public void SetKey(string name, long id) =>
        Execute("INSERT OR REPLACE INTO keys VALUES ($name, $id)", ("$name", name), ("$id", id));

    public void RemoveKey(string name) => Execute("DELETE FROM keys WHERE name = $name", ("$name", name));

    /// <summary>Removes all names with a certain beginning that stand for an id.</summary>
    public void RemoveKeys(string beginning, long id) =>
        Execute("DELETE FROM keys WHERE id = $id AND name GLOB $names", ("$id", id), ("$names", $"{beginning}*"));

    /// <summary>Removes all names that end by saying what a player has done or got.</summary>
    public void RemoveNotes(long player) =>
        Execute($"DELETE FROM keys WHERE {IsNote} AND {Noter} = $player", ("$player", player));

    /// <summary>Counts something that never repeats: 1, 2, 3…</summary>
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
        // What the disk has failed once would go on without what was written before.
        if (!_connection.IsAtWork)
            throw new SqliteException("The disk has failed an earlier part of this work.", IoError);
        return _connection.Prepare(sql, values);
    }
}
