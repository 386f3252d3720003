using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using SQLitePCL;
using Tarvello.Storage;

namespace Engine;

/// <summary>
/// Text by key. A value is on disk when <see cref="Set"/> returns, whatever happens to the machine afterwards.
/// A damaged file is set aside, and the last good copy takes its place.
/// </summary>
public sealed class Preferences : IDisposable
{
    /// <summary>A text under a key that ends so is only the one before another. When it is damaged, nothing else is given up for it.</summary>
    public const string Reserve = "_previous";

    private static readonly TimeSpan BetweenCopies = TimeSpan.FromMinutes(10);
    // Seconds that the game stands still for another program that holds the file, such as a backup. From then on it asks
    // without waiting, until the file is free.
    private const int LongestLock = 1;

    private static Preferences? _current;

    private readonly Lock _gate = new();
    private readonly string _folder;
    private readonly string _file;
    private readonly KeptFile _kept;
    private SqliteConnection _database;
    private bool _isAlone;
    private bool _isHeld;
    private Task _copying = Task.CompletedTask;
    private long _copied;

    /// <exception cref="IOException">There is no way to read the file now. It says why, in words for the player.</exception>
    public Preferences(string? folder = null)
    {
        _folder = Directory.CreateDirectory(folder ?? DataFolder.Path).FullName;
        _file = Path.Combine(_folder, "preferences.db");
        _kept = new KeptFile(_file, Path.Combine(_folder, "preferences.copy.db"), EngineLog.Error);
        _database = Open();
        Repair = _kept.Repair;
        CopyAside();
    }

    /// <summary>What was damaged or lost when the file was opened, until somebody has told the player of it.</summary>
    public Repair? Repair { get; set; }

    /// <summary>The player's preferences in <see cref="DataFolder"/>, also when that has moved.</summary>
    public static Preferences Current
    {
        get
        {
            if (_current?._folder == DataFolder.Path)
                return _current;
            _current?.Dispose();
            return _current = new Preferences();
        }
    }

    public bool Has(string key) => Run("select 1 from preferences where key = $key", key, null, command => command.ExecuteScalar() is not null);

    public string? Get(string key) => Run("select value from preferences where key = $key", key, null, command => command.ExecuteScalar() as string);

    public void Set(string key, string value)
    {
        Write("insert into preferences values ($key, $value, $sum) on conflict do update set value = $value, sum = $sum", key, value);
        if (Stopwatch.GetElapsedTime(_copied) > BetweenCopies)
            CopyAside();
    }

    public void Delete(string key) => Write("delete from preferences where key = $key", key, null);

    /// <summary>Everything that is set and deleted inside the call goes to the disk at once: all of it or, after a failure, nothing.</summary>
    public void Together(Action changes)
    {
        lock (_gate)
        {
            if (raw.sqlite3_get_autocommit(_database.Handle) == 0)
            {
                changes();
                return;
            }

            Write("begin immediate", null, null);
            try
            {
                changes();
                Write("commit", null, null);
            }
            finally
            {
                if (raw.sqlite3_get_autocommit(_database.Handle) == 0)
                    Execute(_database, "rollback");
            }
        }
    }

    public void DeleteAll()
    {
        Write("delete from preferences", null, null);
        // What the player wanted gone must not come back from a copy, nor stay where somebody could still read it: also when there is no
        // room for a new copy. One that is under way still holds all of it.
        _copying.Wait();
        _kept.Forget();
        CopyAside().Wait();
        Write("pragma wal_checkpoint(truncate)", null, null);
    }

    public void Dispose()
    {
        CopyAside().Wait();
        lock (_gate)
            _database.Dispose();
        if (_current == this)
            _current = null;
    }

    private void Write(string sql, string? key, string? value)
    {
        lock (_gate)
        {
            if (_isHeld && raw.sqlite3_get_autocommit(_database.Handle) != 0 && raw.sqlite3_exec(_database.Handle, "begin immediate; rollback") == raw.SQLITE_BUSY)
                throw new IOException($"{_file} is still held by another program, so it did not take \"{key}\"");
            Run(sql, key, value, static command => command.ExecuteNonQuery());
            _isHeld = false;
            if (_isAlone && raw.sqlite3_get_autocommit(_database.Handle) != 0)
                OpenWithOthers();
        }
    }

    private T Run<T>(string sql, string? key, string? value, Func<SqliteCommand, T> run)
    {
        lock (_gate)
        {
            try
            {
                return Once();
            }
            catch (SqliteException e) when (KeptFile.IsDamage(e))
            {
                _database.Dispose();
                _kept.SetAside(e.Message);
                _database = _kept.Open(OpenOnce);
                return Once();
            }
            catch (SqliteException e)
            {
                _isHeld |= IsHeld(e);
                throw new IOException($"{_file} did not take or give \"{key}\": {e.Message}", e);
            }
        }

        T Once()
        {
            using var command = _database.CreateCommand();
            command.CommandText = sql;
            if (key is not null)
                command.Parameters.AddWithValue("$key", key);
            if (value is not null)
            {
                command.Parameters.AddWithValue("$value", value);
                command.Parameters.AddWithValue("$sum", Sum(value));
            }
            return run(command);
        }
    }

    private SqliteConnection Open()
    {
        try
        {
            return _kept.Open(OpenOnce);
        }
        catch (SqliteException e) when (!IsHeld(e))
        {
            // Readers and writers agree over a file beside this one, for which a full disk has no room. Alone the game does without.
            EngineLog.Error($"{_file} could not be opened as usual ({e.Message}): is the disk full? The game starts from what is there");
            _isAlone = true;
        }
        catch (SqliteException e)
        {
            throw new IOException($"Another program holds {_file}. Close it, then start the game again.", e);
        }

        try
        {
            return _kept.Open(OpenOnce);
        }
        catch (SqliteException e)
        {
            throw new IOException($"{_file} can't be read: {e.Message}. Is the disk full? Make room, then start the game again.", e);
        }
    }

    /// <summary>The disk takes data again, so the copies can be made again too.</summary>
    private void OpenWithOthers()
    {
        _database.Dispose();
        _isAlone = false;
        _database = Open();
    }

    private SqliteConnection OpenOnce()
    {
        var database = Connect(_file);
        try
        {
            if (_isAlone)
                Execute(database, "pragma locking_mode = exclusive");
            Execute(database, "pragma secure_delete = on; pragma journal_mode = wal; pragma synchronous = full; create table if not exists preferences (key text primary key, value text not null, sum blob not null)");
            KeptFile.Check(database);
            var damaged = FindDamaged(database);
            if (damaged.Find(static key => !key.EndsWith(Reserve, StringComparison.Ordinal)) is { } key)
                throw new InvalidDataException($"\"{key}\" is not what was written");
            if (damaged.Count > 0)
            {
                EngineLog.Error($"{_file}: {string.Join(" and ", damaged)} was damaged. It is only a reserve, so the rest goes on without it");
                foreach (var reserve in damaged)
                    Execute(database, "delete from preferences where key = $key", ("$key", reserve));
            }

            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>The database checks its own pages, but not what they hold: a changed letter in a save would go unnoticed.</summary>
    private static List<string> FindDamaged(SqliteConnection database)
    {
        using var command = database.CreateCommand();
        command.CommandText = "select key, value, sum from preferences";
        using var rows = command.ExecuteReader();
        var damaged = new List<string>();
        while (rows.Read())
            if (!rows.GetFieldValue<byte[]>(2).AsSpan().SequenceEqual(Sum(rows.GetString(1))))
                damaged.Add(rows.GetString(0));
        return damaged;
    }

    /// <summary>Copies the present state beside the game, from a view of its own that no later change disturbs.</summary>
    private Task CopyAside()
    {
        _copied = Stopwatch.GetTimestamp();
        if (_isAlone)
            return _copying;
        return _copying = _copying.ContinueWith(_ =>
        {
            try
            {
                if (!KeptFile.HoldsSomething(_file))
                {
                    WriteAnew();
                    return;
                }

                using var from = Connect(_file);
                Copy(from);
            }
            catch (Exception e) when (e is SqliteException or IOException or InvalidDataException or UnauthorizedAccessException)
            {
                EngineLog.Warning($"The preferences could not be copied: {e.Message}");
            }
        }, TaskScheduler.Default);
    }

    private void Copy(SqliteConnection from)
    {
        KeptFile.Check(from);
        if (FindDamaged(from) is [var key, ..])
            throw new InvalidDataException($"\"{key}\" is not what was written");
        _kept.Copy(from);
    }

    /// <summary>Somebody has deleted the file while the game runs. All of it can still be read here, and nowhere else.</summary>
    private void WriteAnew()
    {
        lock (_gate)
        {
            Copy(_database);
            var anew = _kept.Open(OpenOnce);
            _database.Dispose();
            _database = anew;
        }
    }

    private static SqliteConnection Connect(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = LongestLock }.ToString());
        connection.Open();
        return connection;
    }

    private static void Execute(SqliteConnection database, string sql, params ReadOnlySpan<(string Name, object Value)> values)
    {
        using var command = database.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        command.ExecuteNonQuery();
    }

    private static byte[] Sum(string value) => SHA256.HashData(Encoding.UTF8.GetBytes(value))[..8];

    private static bool IsHeld(SqliteException e) => e.SqliteErrorCode is raw.SQLITE_BUSY or raw.SQLITE_LOCKED;
}
