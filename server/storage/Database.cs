using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;
using Tarvello.Storage;

namespace Tarvello.Server;

/// <summary>
/// The server's memory: one SQLite file. What <see cref="Write{T}"/> has returned is on disk.
/// </summary>
/// <remarks>
/// One thread writes. Whoever comes while it is busy waits for the next round, and a whole round shares one commit:
/// a thousand players who save at once cost a handful of disk flushes, not a thousand.
/// </remarks>
public sealed class Database : IDisposable
{
    private const int LargestRound = 256;

    private readonly ConcurrentBag<SqliteConnection> _readers = [];
    private readonly BlockingCollection<Job> _jobs = [];
    private readonly SqliteConnection _writer;
    private readonly Thread _thread;
    private readonly FileStream _lock;
    private readonly Action<Exception>? _onFault;

    /// <param name="onFault">Hears of what goes wrong after a change was stored, when nobody who asked is concerned any more.</param>
    public Database(string file, IEnumerable<SchemaStep> schema, Action<Exception>? onFault = null)
    {
        _onFault = onFault;
        File = Path.GetFullPath(file);
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        _lock = Lock(File);
        try
        {
            _writer = Connect(File);
            _writer.Run("pragma journal_mode = wal");
            SchemaStep.Apply(_writer, [.. schema]);
        }
        catch
        {
            _writer?.Dispose();
            _lock.Dispose();
            throw;
        }
        _thread = new Thread(WriteRounds) { IsBackground = true, Name = "Database writer" };
        _thread.Start();
    }

    public string File { get; }

    public static string FileIn(string dataFolder) => Path.Combine(Path.GetFullPath(dataFolder), "server.db");

    /// <summary>Raised on the writing thread after each commit, before anybody is told that his change is stored.</summary>
    public event Action<SqliteConnection>? Committed;

    /// <summary>Everything that <paramref name="read"/> asks belongs to one moment. It can't change anything.</summary>
    public T Read<T>(Func<SqliteConnection, T> read)
    {
        if (!_readers.TryTake(out var connection))
        {
            connection = Connect(File);
            connection.Run("pragma query_only = on");
        }
        try
        {
            using var moment = connection.BeginTransaction(deferred: true);
            return read(connection);
        }
        finally
        {
            _readers.Add(connection);
        }
    }

    /// <summary>Runs alone. When it throws, nothing of it stays; when it returns, all of it is on disk.</summary>
    public T Write<T>(Func<SqliteConnection, SqliteTransaction, T> write) => WriteAsync(write).GetAwaiter().GetResult();

    public void Write(Action<SqliteConnection, SqliteTransaction> write) =>
        Write((connection, transaction) =>
        {
            write(connection, transaction);
            return true;
        });

    public Task<T> WriteAsync<T>(Func<SqliteConnection, SqliteTransaction, T> write)
    {
        if (Thread.CurrentThread == _thread)
            throw new InvalidOperationException("A write inside a write would wait for itself: use the connection that it was given.");
        var job = new Job<T>(write);
        _jobs.Add(job);
        return job.Task;
    }

    /// <summary>Others go on reading and writing meanwhile.</summary>
    /// <param name="check">Throws when the present state is not worth the place of the last copy.</param>
    public void CopyAside(KeptFile kept, Action<SqliteConnection>? check = null)
    {
        using var connection = Connect(File);
        check?.Invoke(connection);
        kept.Copy(connection);
    }

    /// <summary>Looks through the whole file, beside all others. Large ones take a while, and a server that ends doesn't wait.</summary>
    /// <exception cref="InvalidDataException">Something is damaged.</exception>
    public void Check(CancellationToken end)
    {
        using var connection = Connect(File);
        using var interrupt = end.Register(() => SQLitePCL.raw.sqlite3_interrupt(connection.Handle));
        KeptFile.Check(connection, isLarge: true);
    }

    /// <summary>Finishes what was asked for, then closes the file.</summary>
    public void Dispose()
    {
        if (_jobs.IsAddingCompleted)
            return;
        _jobs.CompleteAdding();
        _thread.Join();
        while (_readers.TryTake(out var reader))
            reader.Dispose();
        _writer.Dispose();
        _jobs.Dispose();
        _lock.Dispose();
    }

    /// <summary>Two servers on one file would each miss what the other tells its players. The lock ends with the process, however that ends.</summary>
    private static FileStream Lock(string file)
    {
        try
        {
            return new FileStream(file + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error)
        {
            throw new IOException($"{file} can't be opened, or another server is using it.", error);
        }
    }

    /// <summary>What is deleted is overwritten too: nobody finds a deleted account in the free parts of the file.</summary>
    internal static SqliteConnection Connect(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            connection.Run("pragma synchronous = full; pragma busy_timeout = 5000; pragma foreign_keys = on; pragma wal_autocheckpoint = 4000; pragma secure_delete = on");
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private void WriteRounds()
    {
        var round = new List<Job>();
        foreach (var first in _jobs.GetConsumingEnumerable())
        {
            round.Add(first);
            while (round.Count < LargestRound && _jobs.TryTake(out var next))
                round.Add(next);
            WriteRound(round);
            round.Clear();
        }
    }

    private void WriteRound(List<Job> round)
    {
        try
        {
            using var transaction = _writer.BeginTransaction();
            foreach (var job in round)
            {
                transaction.Save("job");
                if (!job.Run(_writer, transaction))
                    transaction.Rollback("job");
                transaction.Release("job");
            }
            transaction.Commit();
        }
        catch (Exception error)
        {
            // The disk refused (full, gone): nobody in this round may believe that his change is stored.
            foreach (var job in round)
                job.Fail(error);
            return;
        }
        try
        {
            Committed?.Invoke(_writer);
        }
        catch (Exception error)
        {
            // All of it is on disk, so nobody may believe that his change has failed.
            _onFault?.Invoke(error);
        }
        foreach (var job in round)
            job.Answer();
    }

    private abstract class Job
    {
        public abstract bool Run(SqliteConnection connection, SqliteTransaction transaction);
        public abstract void Answer();
        public abstract void Fail(Exception error);
    }

    private sealed class Job<T>(Func<SqliteConnection, SqliteTransaction, T> write) : Job
    {
        private readonly TaskCompletionSource<T> _answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T _result = default!;
        private Exception? _error;

        public Task<T> Task => _answer.Task;

        public override bool Run(SqliteConnection connection, SqliteTransaction transaction)
        {
            try
            {
                _result = write(connection, transaction);
                return true;
            }
            catch (Exception error)
            {
                _error = error;
                return false;
            }
        }

        public override void Answer()
        {
            if (_error == null)
                _answer.SetResult(_result);
            else
                _answer.SetException(_error);
        }

        public override void Fail(Exception error) => _answer.SetException(_error ?? error);
    }
}
