using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>
/// What happens when the disk has damaged the database. Whoever runs a server for others decides himself. Inside a game nobody
/// could, and the player's save lies there too: the file is put aside, and the last copy or a new one takes its place.
/// </summary>
internal static class DamagedFile
{
    private const int Corrupt = 11;
    private const int NoDatabase = 26;

    public static Database Open(string file, IEnumerable<SchemaStep> schema, ServerOptions options, Action<Exception> onFault)
    {
        var copy = DailyCopy.Of(file);
        try
        {
            return options.ReplacesDamagedData ? OpenChecked(file, schema, onFault) : new Database(file, schema, onFault);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Corrupt or NoDatabase)
        {
            if (!options.ReplacesDamagedData) throw new IOException($"{file} is damaged. Move it away together with {file}-wal, then rename {copy} to it or begin anew.", error);
            options.Log($"{file} is damaged. It is kept as {file}.damaged, and {(File.Exists(copy) ? "its last copy takes its place" : "a new one begins")}.");
            foreach (var part in new[] { "", "-wal", "-shm" })
                if (File.Exists(file + part)) File.Move(file + part, $"{file}.damaged{part}", overwrite: true);
            if (!File.Exists(copy)) return new Database(file, schema, onFault);
            File.Move(copy, file);
            return Open(file, schema, options, onFault);
        }
    }

    /// <summary>A game's own database is small: to look through all of it takes a few milliseconds.</summary>
    private static Database OpenChecked(string file, IEnumerable<SchemaStep> schema, Action<Exception> onFault)
    {
        var database = new Database(file, schema, onFault);
        try
        {
            var verdict = database.Read(store => store.Value<string>("pragma quick_check(1)"));
            return verdict == "ok" ? database : throw new SqliteException("The check found damage.", Corrupt);
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }
}
