using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer;

/// <summary>
/// The server's database: documents by kind and id, and ids by name. Transactions run one at a time, and what a transaction has
/// written is on disk when it returns.
/// </summary>
public sealed class Store : IDisposable
{
    /// <summary>The version of the stored data. Later versions of the game read what earlier ones have written.</summary>
    private const long Version = 1;

    private const int Busy = 5;
    private const int IoError = 10;
    private const int Corrupt = 11;
    private const int Full = 13;
    private const int NoDatabase = 26;

    // The statements run one by one: in a batch, an error after the first result would go unnoticed.
    private static readonly string[] Preparation =
    [
        "PRAGMA locking_mode = EXCLUSIVE",
        "PRAGMA journal_mode = WAL",
        "PRAGMA synchronous = FULL",
        "CREATE TABLE IF NOT EXISTS documents (kind TEXT, id INTEGER, body TEXT NOT NULL, PRIMARY KEY (kind, id)) WITHOUT ROWID",
        "CREATE TABLE IF NOT EXISTS keys (name TEXT PRIMARY KEY, id INTEGER NOT NULL) WITHOUT ROWID",
        .. Transaction.Indexes,
    ];

    private readonly Connection _connection;
    private readonly TimeProvider _time;
    private readonly Action<string> _log;

    /// <summary>The most documents that are kept in memory for quick reading; with more, all are forgotten.</summary>
    private const int MostKnown = 20_000;

    private readonly Line _line = new();
    private readonly ConcurrentDictionary<(string Kind, long Id), Known> _known = [];
    private readonly ConcurrentDictionary<string, IDigest> _digests = [];
    private Batch? _open;

    // The thread of the present transaction, and the transaction itself.
    private volatile int _thread;
    private Transaction? _work;

    private Store(Connection connection, TimeProvider time, Action<string> log) =>
        (_connection, _time, _log) = (connection, time, log);

    /// <summary>Raised with everything that transactions have announced, once they are on disk.</summary>
    public event Action<object>? OnNews;

    /// <summary>Opens the store in a folder.</summary>
    /// <param name="folder">The folder of the accounts.</param>
    /// <param name="time">The clock for everything that is stored; null for the real one.</param>
    /// <param name="log">Logs documents that can't be used.</param>
    /// <exception cref="IOException">
    /// The accounts are damaged, can't be written, were written by a newer version, or another server uses them.
    /// </exception>
    public static Store Open(string folder, TimeProvider? time = null, Action<string>? log = null)
    {
        Directory.CreateDirectory(folder);
        return OpenFile(Path.Combine(folder, "server.db"), time, log ?? (_ => { }));
    }

    /// <summary>Opens a store that is kept only in memory.</summary>
    public static Store InMemory(TimeProvider? time = null) => OpenFile(":memory:", time, _ => { });

    private static Store OpenFile(string file, TimeProvider? time, Action<string> log)
    {
        var source = new SqliteConnectionStringBuilder
        {
            DataSource = file,
            DefaultTimeout = 1,
            Pooling = false,
        };
        var connection = new Connection(source.ToString());
        try
        {
            connection.Open();
            foreach (var statement in Preparation)
                connection.Run(statement);
            var version = (long)connection.Prepare("PRAGMA user_version").ExecuteScalar()!;
            if (version > Version)
                throw new IOException($"The accounts in {file} were written by a newer version of the game.");
            if (version < Version)
                connection.Run($"PRAGMA user_version = {Version}");
            return new Store(connection, time ?? TimeProvider.System, log);
        }
        catch (Exception error)
        {
            connection.Dispose();
            if (error is not SqliteException reason)
                throw;
            // The file isn't opened here if another server has it, since closing a file gives up all locks that a program has on
            // it.
            throw reason.SqliteErrorCode == Busy || CanWrite(file)
                ? Explain(file, reason)
                : new IOException($"The accounts in {file} can't be written. Allow that, then try again.", reason);
        }
    }

    /// <summary>
    /// Whether the server has the right to write the file; the database itself may only say that something is wrong with
    /// the disk.
    /// </summary>
    private static bool CanWrite(string file)
    {
        try
        {
            using var accounts = File.OpenWrite(file);
            using var beside = File.Create($"{file}-try", bufferSize: 1, FileOptions.DeleteOnClose);
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            return false;
        }
        catch (IOException)
        {
            return true;
        }
    }

    /// <summary>The exception that explains an error of the database.</summary>
    private static IOException Explain(string file, SqliteException error) =>
        new(
            error.SqliteErrorCode switch
            {
                Busy => $"The accounts in {file} are in use by another server.",
                Corrupt or NoDatabase =>
                    $"The accounts in {file} are damaged. Move it and {Path.GetFileName(file)}-wal away; then put back a copy, or begin anew.",
                Full => $"There is no room left for the accounts in {file}. Make some, then try again.",
                _ => $"The accounts in {file} can't be used: {error.Message}",
            },
            error
        );

    /// <summary>Makes the disk seem full (true) or normal again (false), for tests.</summary>
    internal void Fill(bool isFull)
    {
        _line.Enter();
        // New pages then fail at once, and what fits into old ones fails when it is written to the disk.
        _connection.Run($"PRAGMA max_page_count = {(isFull ? 1 : uint.MaxValue - 1)}");
        SQLitePCL.raw.sqlite3_commit_hook(_connection.Handle, isFull ? _ => 1 : null, null);
        _line.Leave();
    }

    public void Dispose()
    {
        _line.Enter();
        _connection.Dispose();
        _line.Leave();
    }

    /// <summary>
    /// Runs a transaction: all of it happens or, when it throws, nothing. A transaction within another one becomes a part of the
    /// outer one. Messages to players are sent only when the outermost transaction is on disk.
    /// </summary>
    /// <exception cref="IOException">The disk is full, or the file is damaged.</exception>
    public T Do<T>(Func<Transaction, T> work)
    {
        try
        {
            return Afterwards.Wait(() => IsWithinWork ? _work!.Do(work) : BringToDisk(work));
        }
        catch (SqliteException error)
        {
            throw Explain(_connection.DataSource, error);
        }
    }

    /// <inheritdoc cref="Do{T}(Func{Transaction, T})"/>
    public void Do(Action<Transaction> work) =>
        Do(one =>
        {
            work(one);
            return true;
        });

    private bool IsWithinWork => _thread == Environment.CurrentManagedThreadId;

    private T BringToDisk<T>(Func<Transaction, T> work)
    {
        Batch? batch = null;
        var isFirst = false;
        T result;
        try
        {
            result = Join(work, out batch, out isFirst);
        }
        finally
        {
            // Others may already wait for the batch, even when this transaction has failed after joining it.
            if (isFirst)
                Finish(batch!);
        }
        batch?.AwaitDisk();
        return result;
    }

    /// <summary>Reads a document, from memory if possible. Callers share the returned object, and mustn't change it.</summary>
    public T? Peek<T>(string kind, long id)
        where T : class
    {
        if (IsWithinWork)
            return _work!.Read<T>(kind, id);
        if (!_known.TryGetValue((kind, id), out var known))
            known = Do(work =>
            {
                if (_known.Count > MostKnown)
                    _known.Clear();
                // This sets an unreadable document aside. Otherwise its text would be kept in memory, and fail at each reading.
                work.Read<T>(kind, id);
                return _known[(kind, id)] = new(work.ReadBody(kind, id));
            });
        return known.Read<T>();
    }

    /// <summary>
    /// Summaries of the documents of a kind, by document id. They stay in memory, so each kind can have only one sort of summary.
    /// </summary>
    /// <param name="pick">Makes the summary of a document; null leaves the document out.</param>
    public IReadOnlyDictionary<long, T> Digest<TDocument, T>(string kind, Func<TDocument, T?> pick)
        where TDocument : class
        where T : class
    {
        if (_digests.TryGetValue(kind, out var known))
            return ((Digest<TDocument, T>)known).All;
        return Do(work =>
        {
            if (!work.Digests.TryGetValue(kind, out known))
            {
                work.Digests[kind] = known = new Digest<TDocument, T>(pick);
                foreach (var (id, body) in work.ReadBodies<TDocument>(kind))
                    known.Note(id, body);
            }
            return ((Digest<TDocument, T>)known).All;
        });
    }

    /// <summary>Updates the documents and summaries in memory after a transaction.</summary>
    private void Learn(Transaction work)
    {
        foreach (var (kind, digest) in work.Digests)
            _digests[kind] = digest;
        foreach (var (key, body) in work.Changes)
            if (_known.ContainsKey(key))
                _known[key] = new(body);
        // A summary that can't be made must not keep the documents from being up to date.
        foreach (var (key, body) in work.Changes)
            if (_digests.TryGetValue(key.Kind, out var digest))
                digest.Note(key.Id, body);
    }

    /// <summary>Forgets all documents in memory, since some of their changes never reached the disk.</summary>
    private void Forget()
    {
        _known.Clear();
        _digests.Clear();
    }

    /// <summary>Runs a transaction as part of a batch.</summary>
    /// <param name="batch">The batch with which the transaction goes to the disk; null when it has written nothing.</param>
    /// <param name="isFirst">
    /// Whether the transaction was the first of its batch to write, so that the caller has to finish the batch.
    /// </param>
    private T Join<T>(Func<Transaction, T> work, out Batch? batch, out bool isFirst)
    {
        (batch, isFirst) = (null, false);
        _line.Enter();
        try
        {
            var current = _open ?? new Batch(_connection);
            try
            {
                _work = new(_connection, _time, _log, news => OnNews?.Invoke(news));
                _thread = Environment.CurrentManagedThreadId;
                var result = _work.Do(work);
                if (_work.HasWritten)
                    (batch, isFirst, _open) = (current, _open == null, current);
                Learn(_work);
                return result;
            }
            finally
            {
                (_thread, _work) = (0, null);
                if (current != _open)
                    current.Cancel();
                else if (!_connection.IsAtWork)
                    GiveUp(current);
            }
        }
        finally
        {
            _line.Leave();
        }
    }

    /// <summary>Brings a batch to the disk. Transactions that already wait in line still join it.</summary>
    private void Finish(Batch batch)
    {
        _line.Enter();
        try
        {
            // If the disk has failed during one of its transactions, the batch has already ended.
            if (batch == _open && !batch.Commit())
                Forget();
        }
        finally
        {
            if (batch == _open)
                _open = null;
            _line.Leave();
        }
    }

    /// <summary>Ends a batch after a failure of the disk, when the database has already undone all its transactions.</summary>
    private void GiveUp(Batch batch)
    {
        batch.Fail(new("The disk has failed somebody who wrote at the same time.", IoError));
        _open = null;
        Forget();
    }

    /// <summary>A document in memory; its text is null when the document doesn't exist.</summary>
    private sealed class Known(string? body)
    {
        private object? _document;

        public T? Read<T>()
            where T : class => body == null ? null : (T)(_document ??= Transaction.Parse<T>(body));
    }

    /// <summary>Transactions that go to the disk together. Each succeeds or fails by itself, unless the disk fails.</summary>
    private sealed class Batch
    {
        private readonly Connection _connection;
        private readonly ManualResetEventSlim _isOver = new(false, spinCount: 0);
        private SqliteException? _error;

        public Batch(Connection connection)
        {
            _connection = connection;
            connection.Run("BEGIN IMMEDIATE");
        }

        /// <summary>Brings the batch to the disk.</summary>
        /// <returns>False when nothing of it has reached the disk; all its transactions then fail with the reason.</returns>
        public bool Commit()
        {
            try
            {
                _connection.Run("COMMIT");
                _isOver.Set();
                return true;
            }
            catch (SqliteException error)
            {
                Fail(error);
                Cancel();
                return false;
            }
        }

        public void Fail(SqliteException error)
        {
            _error = error;
            _isOver.Set();
        }

        /// <summary>Undoes the batch, unless the database has already done so by itself, as with a full disk.</summary>
        public void Cancel()
        {
            if (_connection.IsAtWork)
                _connection.Run("ROLLBACK");
        }

        public void AwaitDisk()
        {
            _isOver.Wait();
            if (_error != null)
                throw _error;
        }
    }
}
