using Microsoft.Data.Sqlite;
using Tarvello.Storage;

namespace Tarvello.Server;

/// <summary>
/// What happens when the disk has damaged the database. Whoever runs a server for others decides himself. Inside a game nobody
/// could, and the player's save lies there too: the file is put aside, and the last copy or a new one takes its place.
/// </summary>
internal static class DamagedFile
{
    private const int UnknownName = 1;

    public static Database Open(string file, IEnumerable<SchemaStep> schema, ServerOptions options, Action<Exception> onFault)
    {
        if (options.ReplacesDamagedData)
            return DailyCopy.Keep(file, options.Log).Open(() => OpenChecked(file, schema, onFault));
        // The next copy would replace the only thing that is left.
        if (!KeptFile.HoldsSomething(file) && KeptFile.HoldsSomething(DailyCopy.Of(file)))
            throw new IOException($"{file} is missing or empty, but its copy of {File.GetLastWriteTime(DailyCopy.Of(file)):g} is there. {WayBack(file)}");
        try
        {
            return new Database(file, schema, onFault);
        }
        catch (Exception error) when (KeptFile.IsDamage(error))
        {
            throw new IOException(Advice(file), error);
        }
    }

    /// <summary>A damaged page may lie where only some players' data are. To look for it before the start would keep all others waiting.</summary>
    public static void LookThrough(Database database, ServerOptions options, CancellationToken end)
    {
        try
        {
            if (!options.ReplacesDamagedData)
                database.Check(end);
        }
        catch (Exception error) when (KeptFile.IsDamage(error))
        {
            options.Log("Stop this server. " + Advice(database.File));
        }
        catch (SqliteException)
        {
            // The server ends, or the disk is busy otherwise.
        }
    }

    /// <summary>
    /// The database checks its own pages, but not what they hold. One changed letter in his record would keep the player out for ever, however
    /// whole his save is.
    /// </summary>
    /// <exception cref="InvalidDataException">Something is damaged.</exception>
    public static void Check(SqliteConnection store)
    {
        KeptFile.Check(store);
        try
        {
            Players.Check(store);
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode == UnknownName)
        {
            // These names have been there since the schema's steps, so it is the list of tables that was damaged.
            throw new InvalidDataException(fault.Message, fault);
        }
    }

    private static string Advice(string file) => $"{file} is damaged. {WayBack(file)}";

    /// <summary>What lies beside the file belongs to it: it would be worked into the copy, and spoil that as well.</summary>
    private static string WayBack(string file) =>
        $"Move it away together with {file}-wal and {file}-shm, as far as they are there. Then rename {DailyCopy.Of(file)} to it, or move that away too to begin anew.";

    private static Database OpenChecked(string file, IEnumerable<SchemaStep> schema, Action<Exception> onFault)
    {
        // No step may build on a damaged page.
        if (KeptFile.HoldsSomething(file))
        {
            using var before = Database.Connect(file);
            KeptFile.Check(before);
        }

        var database = new Database(file, schema, onFault);
        try
        {
            database.Read(store =>
            {
                Check(store);
                return true;
            });
            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }
}
