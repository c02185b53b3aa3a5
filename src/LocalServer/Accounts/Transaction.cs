/*
 * Keeps objects as JSON rows in the documents table, found by kind and id, and unique names and
 * counters as rows in the keys table. Execute runs what changes rows, Scalar fetches single
 * values, and Command builds the statement for both and for ReadAll. Everything runs in the one
 * SQLite transaction that Store begins and ends, so an instance is of use only during the work it
 * is passed to.
 */
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>Reads and writes documents within one piece of work.</summary>
public sealed class Transaction
{
    /// <summary>
    /// Reading and writing must share these options: they write property names in camel case, and
    /// bodies already on disk have that form.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    private readonly SqliteTransaction _transaction;

    internal Transaction(SqliteTransaction transaction) => _transaction = transaction;

    public T? Read<T>(string kind, long id)
        where T : class =>
        Scalar("SELECT body FROM documents WHERE kind = $kind AND id = $id", ("$kind", kind), ("$id", id))
            is string body
            ? JsonSerializer.Deserialize<T>(body, Json)
            : null;

    public List<T> ReadAll<T>(string kind)
        where T : class
    {
        using var command = Command("SELECT body FROM documents WHERE kind = $kind ORDER BY id", ("$kind", kind));
        using var rows = command.ExecuteReader();
        var documents = new List<T>();
        while (rows.Read())
            documents.Add(JsonSerializer.Deserialize<T>(rows.GetString(0), Json)!);
        return documents;
    }

    /// <summary>
    /// Replaces the whole body if the kind and id exist already; nothing is merged.
    /// </summary>
    public void Write<T>(string kind, long id, T document)
        where T : class =>
        Execute(
            "INSERT OR REPLACE INTO documents VALUES ($kind, $id, $body)",
            ("$kind", kind),
            ("$id", id),
            ("$body", JsonSerializer.Serialize(document, Json))
        );

    /// <summary>
    /// Deleting the highest id frees it: with 1, 2 and 3 stored, NextId gives 4, but 3 again once 3
    /// is gone.
    /// </summary>
    public void Delete(string kind, long id) =>
        Execute("DELETE FROM documents WHERE kind = $kind AND id = $id", ("$kind", kind), ("$id", id));

    /// <summary>The first free id of a kind, from a given one on.</summary>
    public long NextId(string kind, long first) =>
        Scalar("SELECT max(id) + 1 FROM documents WHERE kind = $kind", ("$kind", kind)) is long next
            ? Math.Max(next, first)
            : first;

    /// <summary>The id that a unique name stands for, or null.</summary>
    public long? FindKey(string name) => (long?)Scalar("SELECT id FROM keys WHERE name = $name", ("$name", name));

    /// <summary>False when the name is taken.</summary>
    public bool AddKey(string name, long id) =>
        Execute("INSERT OR IGNORE INTO keys VALUES ($name, $id)", ("$name", name), ("$id", id)) == 1;

    /// <summary>Counts something that never repeats: 1, 2, 3…</summary>
    public long Count(string name) =>
        (long)
            Scalar(
                "INSERT INTO keys VALUES ($name, 1) ON CONFLICT (name) DO UPDATE SET id = id + 1 RETURNING id",
                ("$name", $"count {name}")
            )!;

    /// <summary>
    /// Returns the number of rows changed, by which AddKey tells an inserted name (1) from an
    /// ignored one (0).
    /// </summary>
    private int Execute(string sql, params ReadOnlySpan<(string, object)> values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>
    /// Gives null when no row matches, but DBNull for an SQL NULL. NextId meets the latter when a
    /// kind has no documents, fails its test for long and falls back to the given first id.
    /// </summary>
    private object? Scalar(string sql, params ReadOnlySpan<(string, object)> values)
    {
        using var command = Command(sql, values);
        return command.ExecuteScalar();
    }

    /// <summary>
    /// The caller disposes the command. Values are bound as parameters and never become part of the
    /// SQL text.
    /// </summary>
    private SqliteCommand Command(string sql, params ReadOnlySpan<(string, object)> values)
    {
        var command = new SqliteCommand(sql, _transaction.Connection, _transaction);
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }
}
