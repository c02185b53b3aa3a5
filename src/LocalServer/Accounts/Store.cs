using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>
/// Everything that outlives the server: documents by kind and id. All work happens in transactions, one at a time, and
/// what a transaction has written is on disk when it returns. Waiting for the disk is what takes time, so those who come
/// meanwhile go there together; who only reads may see what is still on its way.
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

    /// <summary>More is forgotten rather than kept in memory.</summary>
    private const int MostKnown = 20_000;

    private readonly Line _line = new();
    private readonly ConcurrentDictionary<(string Kind, long Id), string?> _known = [];
    private Batch? _open;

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
        _line.Enter();
        _connection.Dispose();
        _line.Leave();
    }

    /// <summary>Does the work as a whole or, when it throws, not at all.</summary>
    /// <exception cref="IOException">The disk is full, or the file is damaged.</exception>
    public T Do<T>(Func<Transaction, T> work)
    {
        try
        {
            var result = Join(work, out var batch, out var isFirst);
            if (isFirst)
                Finish(batch!);
            batch?.AwaitDisk();
            return result;
        }
        catch (SqliteException error)
        {
            throw Explain(_connection.DataSource, error);
        }
    }

    /// <summary>
    /// What a document says now, at once and without standing in line: for what is asked very often. It may say something
    /// that reaches the disk only a moment later.
    /// </summary>
    public T? Peek<T>(string kind, long id)
        where T : class
    {
        if (!_known.TryGetValue((kind, id), out var body))
            body = Do(work =>
            {
                if (_known.Count > MostKnown)
                    _known.Clear();
                return _known[(kind, id)] = work.ReadBody(kind, id);
            });
        return body == null ? null : Transaction.Parse<T>(body);
    }

    /// <summary>Brings up to date what others peek at; null stands for whatever a deletion may have hit.</summary>
    private void Learn(IEnumerable<((string Kind, long Id) Key, string? Body)?> changes)
    {
        foreach (var change in changes)
            if (change is not { } known)
                _known.Clear();
            else if (_known.ContainsKey(known.Key))
                _known[known.Key] = known.Body;
    }

    /// <param name="work">What is done.</param>
    /// <param name="batch">Those with whom it goes to the disk; null when it has written nothing.</param>
    /// <param name="isFirst">Whoever writes first takes the others along.</param>
    private T Join<T>(Func<Transaction, T> work, out Batch? batch, out bool isFirst)
    {
        _line.Enter();
        isFirst = false;
        var current = _open;
        try
        {
            current ??= new Batch(_connection.BeginTransaction());
            var result = current.Run(work, out var done);
            batch = done.HasWritten ? current : null;
            if (batch != null && _open == null)
                (_open, isFirst) = (batch, true);
            Learn(done.Changes);
            return result;
        }
        finally
        {
            if (current != _open)
                current?.Cancel();
            _line.Leave();
        }
    }

    /// <summary>Whoever stands in line by now still joins.</summary>
    private void Finish(Batch batch)
    {
        _line.Enter();
        _open = null;
        if (!batch.Commit())
            _known.Clear();
        _line.Leave();
    }

    /// <summary>Works that reach the disk together. Each succeeds or fails by itself, unless the disk fails them all.</summary>
    private sealed class Batch(SqliteTransaction transaction)
    {
        private const string Work = "work";

        private readonly ManualResetEventSlim _isOver = new(false, spinCount: 0);
        private SqliteException? _error;

        public T Run<T>(Func<Transaction, T> work, out Transaction done)
        {
            transaction.Save(Work);
            try
            {
                var result = work(done = new Transaction(transaction));
                transaction.Release(Work);
                return result;
            }
            catch
            {
                transaction.Rollback(Work);
                throw;
            }
        }

        /// <returns>False when nothing of it reached the disk; everybody in it hears why.</returns>
        public bool Commit()
        {
            try
            {
                transaction.Commit();
            }
            catch (SqliteException error)
            {
                _error = error;
            }
            transaction.Dispose();
            _isOver.Set();
            return _error == null;
        }

        public void Cancel() => transaction.Dispose();

        public void AwaitDisk()
        {
            _isOver.Wait();
            if (_error != null)
                throw _error;
        }
    }
}
