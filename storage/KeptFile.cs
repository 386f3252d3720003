using Microsoft.Data.Sqlite;

namespace Tarvello.Storage;

/// <summary>
/// An SQLite file that survives a damaged disk: what is damaged is set aside, and the last good copy takes its place. Whoever keeps
/// something in it knows only his own tables.
/// </summary>
/// <param name="copy">Lies beside it. <see cref="Copy"/> renews it, as often as its owner likes.</param>
/// <param name="tell">Hears what happened to the file, in words for the log.</param>
public sealed class KeptFile(string file, string copy, Action<string> tell)
{
    private const int Corrupt = 11;
    private const int NoDatabase = 26;

    public string File => file;

    /// <summary>Ends with what <paramref name="open"/> has made of a whole file: the present one, its last copy, or a new one.</summary>
    /// <param name="open">Makes the file when there is none, looks through it with <see cref="Check"/>, and closes it when that fails.</param>
    public T Open<T>(Func<T> open) where T : class
    {
        // A crash between setting aside and copying leaves a copy alone.
        var isLost = !System.IO.File.Exists(file) && System.IO.File.Exists(copy);
        if (!isLost && TryOpen(open) is { } present)
            return present;
        if (System.IO.File.Exists(copy))
        {
            tell($"{file} goes on from its last good copy, of {System.IO.File.GetLastWriteTime(copy):g}");
            System.IO.File.Copy(copy, file + ".new", overwrite: true);
            System.IO.File.Move(file + ".new", file);
            if (TryOpen(open) is { } former)
                return former;
        }

        tell($"{file} starts empty: there is no good copy");
        return open();
    }

    /// <summary>Keeps the damaged file, with its date, for whoever can still read something in it.</summary>
    public void SetAside(string reason)
    {
        string aside;
        // A damaged copy may follow its file within the same moment.
        do
            aside = Path.ChangeExtension(file, $".damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-ffffff}{Path.GetExtension(file)}");
        while (System.IO.File.Exists(aside));
        foreach (var part in new[] { "", "-wal", "-shm" })
        {
            if (System.IO.File.Exists(file + part))
                System.IO.File.Move(file + part, aside + part);
        }

        tell($"{file} is damaged ({reason}). It was set aside as {aside}");
    }

    /// <summary>A whole copy of this moment, or none. It takes only room that others can spare.</summary>
    /// <param name="from">A connection of its own: others go on reading and writing meanwhile.</param>
    public void Copy(SqliteConnection from)
    {
        var unfinished = copy + ".new";
        System.IO.File.Delete(unfinished);
        if (new DriveInfo(Path.GetDirectoryName(Path.GetFullPath(file))!).AvailableFreeSpace < 2 * new FileInfo(file).Length)
            throw new IOException($"There is too little room on the disk for a copy of {file}.");
        try
        {
            using (var command = from.CreateCommand())
            {
                command.CommandText = "vacuum into $file";
                command.Parameters.AddWithValue("$file", unfinished);
                command.ExecuteNonQuery();
            }

            using (var written = new FileStream(unfinished, FileMode.Open))
                written.Flush(flushToDisk: true);
            System.IO.File.Move(unfinished, copy, overwrite: true);
        }
        catch
        {
            System.IO.File.Delete(unfinished);
            throw;
        }
    }

    /// <summary>Looks through all pages; a player's own files take milliseconds.</summary>
    /// <exception cref="InvalidDataException">Something is damaged.</exception>
    public static void Check(SqliteConnection database)
    {
        using var command = database.CreateCommand();
        command.CommandText = "pragma quick_check(1)";
        if (command.ExecuteScalar() is not "ok" and var fault)
            throw new InvalidDataException(fault?.ToString());
    }

    /// <summary>Another program that holds the file, or a full disk, is no damage.</summary>
    public static bool IsDamage(Exception fault) => fault is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt or NoDatabase };

    private T? TryOpen<T>(Func<T> open) where T : class
    {
        try
        {
            return open();
        }
        catch (Exception fault) when (IsDamage(fault))
        {
            SetAside(fault.Message);
            return null;
        }
    }
}
