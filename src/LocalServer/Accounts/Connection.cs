using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>Says in one word what work on a database needs often.</summary>
internal static class Connection
{
    public static void Run(this SqliteConnection connection, string statement)
    {
        using var command = new SqliteCommand(statement, connection);
        command.ExecuteNonQuery();
    }

    /// <summary>Whether work has begun that hasn't reached the disk; it may end by itself when that is full.</summary>
    public static bool IsAtWork(this SqliteConnection connection) =>
        SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0;
}
