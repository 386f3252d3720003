using Tarvello.Storage;

namespace Tarvello.Server;

/// <summary>
/// What happens when the disk has damaged the database. Whoever runs a server for others decides himself. Inside a game nobody
/// could, and the player's save lies there too: the file is put aside, and the last copy or a new one takes its place.
/// </summary>
internal static class DamagedFile
{
    public static Database Open(string file, IEnumerable<SchemaStep> schema, ServerOptions options, Action<Exception> onFault)
    {
        try
        {
            return options.ReplacesDamagedData ? DailyCopy.Keep(file, options.Log).Open(() => OpenChecked(file, schema, onFault)) : new Database(file, schema, onFault);
        }
        catch (Exception error) when (KeptFile.IsDamage(error))
        {
            throw new IOException($"{file} is damaged. Move it away together with {file}-wal, then rename {DailyCopy.Of(file)} to it or begin anew.", error);
        }
    }

    private static Database OpenChecked(string file, IEnumerable<SchemaStep> schema, Action<Exception> onFault)
    {
        var database = new Database(file, schema, onFault);
        try
        {
            database.Read(store =>
            {
                KeptFile.Check(store);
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
