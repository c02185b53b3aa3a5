using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>
/// A database connection that prepares each statement once, since most come again and again. Only one thread may use it at a
/// time.
/// </summary>
internal sealed class Connection(string source) : SqliteConnection(source)
{
    private readonly Dictionary<string, SqliteCommand> _prepared = [];

    /// <summary>Whether a transaction is open; a full disk can end it.</summary>
    public bool IsAtWork => SQLitePCL.raw.sqlite3_get_autocommit(Handle) == 0;

    public void Run(string statement) => Prepare(statement).ExecuteNonQuery();

    /// <summary>Returns a prepared statement with these values. The same object is returned for the same text.</summary>
    public SqliteCommand Prepare(string statement, params ReadOnlySpan<(string Name, object Value)> values)
    {
        if (!_prepared.TryGetValue(statement, out var command))
            _prepared.Add(statement, command = new SqliteCommand(statement, this));
        command.Parameters.Clear();
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }
}
