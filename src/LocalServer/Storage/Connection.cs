using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>A database whose statements are prepared once each, since most come again and again. One at a time may use it.</summary>
internal sealed class Connection(string source) : SqliteConnection(source)
{
    private readonly Dictionary<string, SqliteCommand> _prepared = [];

    /// <summary>Whether work has begun that hasn't reached the disk; it may end by itself when that is full.</summary>
    public bool IsAtWork => SQLitePCL.raw.sqlite3_get_autocommit(Handle) == 0;

    public void Run(string statement) => Prepare(statement).ExecuteNonQuery();

    /// <summary>A statement with its values; it is as it was left when the same is asked for again.</summary>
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
