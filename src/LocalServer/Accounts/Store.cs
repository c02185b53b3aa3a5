using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>
/// Everything that outlives the server: documents by kind and id. All work happens in transactions, one at a time, and
/// what a transaction returned is on disk.
/// </summary>
public sealed class Store : IDisposable
{
    private const int Busy = 5;
    private const int Corrupt = 11;
    private const int Full = 13;
    private const int NoDatabase = 26;

    // One by one: in a batch, an error after the first result would go unnoticed.
    private static readonly string[] Preparation =
    [
        "PRAGMA locking_mode = EXCLUSIVE",
        "PRAGMA journal_mode = WAL",
        "PRAGMA synchronous = FULL",
        "CREATE TABLE IF NOT EXISTS documents (kind TEXT, id INTEGER, body TEXT NOT NULL, PRIMARY KEY (kind, id)) WITHOUT ROWID",
        "CREATE TABLE IF NOT EXISTS keys (name TEXT PRIMARY KEY, id INTEGER NOT NULL) WITHOUT ROWID",
    ];

    private readonly SqliteConnection _connection;
    private readonly Lock _gate = new();

    private Store(SqliteConnection connection) => _connection = connection;

    /// <exception cref="IOException">Another server uses the folder.</exception>
    public static Store Open(string folder)
    {
        Directory.CreateDirectory(folder);
        return OpenFile(Path.Combine(folder, "server.db"));
    }

    /// <summary>One that is forgotten with the program.</summary>
    public static Store InMemory() => OpenFile(":memory:");

    private static Store OpenFile(string file)
    {
        var source = new SqliteConnectionStringBuilder
        {
            DataSource = file,
            DefaultTimeout = 1,
            Pooling = false,
        };
        var connection = new SqliteConnection(source.ToString());
        try
        {
            connection.Open();
            foreach (var statement in Preparation)
                new SqliteCommand(statement, connection).ExecuteNonQuery();
            return new Store(connection);
        }
        catch (SqliteException error)
        {
            connection.Dispose();
            throw Explain(file, error);
        }
    }

    /// <summary>What is wrong, and what the player can do.</summary>
    private static IOException Explain(string file, SqliteException error) =>
        new(
            error.SqliteErrorCode switch
            {
                Busy => $"The accounts in {file} are in use by another server.",
                Corrupt or NoDatabase =>
                    $"The accounts in {file} are damaged. Put back a copy of that file, or move it away to begin anew.",
                Full => $"There is no room left for the accounts in {file}. Make some, then try again.",
                _ => $"The accounts in {file} can't be used: {error.Message}",
            },
            error
        );

    public void Dispose()
    {
        lock (_gate)
            _connection.Dispose();
    }

    /// <summary>Does the work as a whole or, when it throws, not at all.</summary>
    /// <exception cref="IOException">The disk is full, or the file is damaged.</exception>
    public T Do<T>(Func<Transaction, T> work)
    {
        try
        {
            lock (_gate)
            {
                using var transaction = _connection.BeginTransaction();
                var result = work(new Transaction(transaction));
                transaction.Commit();
                return result;
            }
        }
        catch (SqliteException error)
        {
            throw Explain(_connection.DataSource, error);
        }
    }
}
