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

    /// <summary>What the last damage has cost. None while the file was always whole.</summary>
    public Repair? Repair { get; private set; }

    /// <summary>Ends with what <paramref name="open"/> has made of a whole file: the present one, its last copy, or a new one.</summary>
    /// <param name="open">Makes the file when there is none, looks through it with <see cref="Check"/>, and closes it when that fails.</param>
    public T Open<T>(Func<T> open) where T : class
    {
        var aside = "";
        // A crash may leave nothing in the file, or come between setting aside and copying. What still lies beside it belongs to what
        // is lost, and would be worked into the copy.
        if (!HoldsSomething(file) && (HoldsSomething(copy) || HoldsSomething(file + "-wal")))
            aside = SetAside("it is missing or empty");
        else if (TryOpen(open, ref aside) is { } present)
            return present;
        if (HoldsSomething(copy))
        {
            var time = System.IO.File.GetLastWriteTime(copy);
            tell($"{file} goes on from its last good copy, of {time:g}");
            System.IO.File.Copy(copy, file + ".new", overwrite: true);
            System.IO.File.Move(file + ".new", file, overwrite: true);
            if (TryOpen(open, ref aside) is { } former)
            {
                Repair = new Repair(time, aside);
                return former;
            }

            // It lies aside as well now, and must not pass for a copy of the new file.
            System.IO.File.Delete(copy);
        }

        tell($"{file} starts empty: there is no good copy");
        Repair = new Repair(null, aside);
        return open();
    }

    /// <summary>Keeps what is left of the file, with its date, for whoever can still read something in it.</summary>
    /// <returns>Its new place; empty when nothing was left.</returns>
    public string SetAside(string reason)
    {
        string aside;
        // A damaged copy may follow its file within the same moment.
        do
            aside = Path.ChangeExtension(file, $".damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-ffffff}{Path.GetExtension(file)}");
        while (System.IO.File.Exists(aside));
        var kept = "";
        foreach (var part in new[] { "", "-wal", "-shm" })
        {
            if (!HoldsSomething(file + part))
                continue;
            System.IO.File.Move(file + part, aside + part);
            if (kept == "")
                kept = aside + part;
        }

        tell($"{file} is damaged ({reason}). " + (kept == "" ? "Nothing was left of it" : $"It was set aside as {kept}"));
        return kept;
    }

    /// <summary>Deletes the copy and all that was set aside: what somebody wanted gone must not come back, nor lie where others could read it.</summary>
    public void Forget()
    {
        System.IO.File.Delete(copy);
        foreach (var damaged in Directory.GetFiles(Path.GetDirectoryName(Path.GetFullPath(file))!, Path.GetFileNameWithoutExtension(file) + ".damaged-*"))
            System.IO.File.Delete(damaged);
    }

    /// <summary>A whole copy of this moment, or none. It takes only room that others can spare.</summary>
    /// <param name="from">A connection of its own: others go on reading and writing meanwhile.</param>
    public void Copy(SqliteConnection from)
    {
        var unfinished = copy + ".new";
        System.IO.File.Delete(unfinished);
        // Somebody has taken the file away, and the database has begun another one in its place.
        if (Read(from, "select count(*) from sqlite_master") is 0L)
            throw new InvalidDataException($"{file} holds nothing any more, so its copy stays as it is.");
        var size = (long)Read(from, "select page_count * page_size from pragma_page_count, pragma_page_size")!;
        // A folder in the network has no drive that could be asked.
        if (Path.GetDirectoryName(Path.GetFullPath(file))! is var folder && !folder.StartsWith(@"\\", StringComparison.Ordinal) && new DriveInfo(folder).AvailableFreeSpace < 2 * size)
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
    /// <param name="isLarge">Leaves out whether everything is found under its key, which takes several times as long.</param>
    /// <exception cref="InvalidDataException">Something is damaged.</exception>
    public static void Check(SqliteConnection database, bool isLarge = false)
    {
        if (Read(database, isLarge ? "pragma quick_check(1)" : "pragma integrity_check(1)") is not "ok" and var fault)
            throw new InvalidDataException(fault?.ToString());
    }

    /// <summary>Nothing is in a file that is missing or empty.</summary>
    public static bool HoldsSomething(string path) => new FileInfo(path) is { Exists: true, Length: > 0 };

    /// <summary>Another program that holds the file, or a full disk, is no damage.</summary>
    public static bool IsDamage(Exception fault) => fault is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt or NoDatabase };

    private static object? Read(SqliteConnection database, string sql)
    {
        using var command = database.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    /// <param name="aside">Keeps the first place: what was damaged later is only the copy.</param>
    private T? TryOpen<T>(Func<T> open, ref string aside) where T : class
    {
        try
        {
            return open();
        }
        catch (Exception fault) when (IsDamage(fault))
        {
            var place = SetAside(fault.Message);
            if (aside == "")
                aside = place;
            return null;
        }
    }
}

/// <summary>A file was damaged or lost.</summary>
/// <param name="CopyOf">When the copy was made that took its place; none when there was no good one.</param>
/// <param name="Aside">Where the damaged file lies now; empty when nothing was left of it.</param>
public sealed record Repair(DateTime? CopyOf, string Aside);
