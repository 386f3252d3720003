using Tarvello.Storage;

namespace Tarvello.Server;

/// <summary>
/// A copy of the database beside it, never much older than a day. To copy the file itself while the server runs would miss what
/// was written last.
/// </summary>
internal sealed class DailyCopy(Database database, FaultLog faults)
{
    private static readonly TimeSpan Age = TimeSpan.FromDays(1);

    /// <summary>Nobody shall wait for it who has just started his game.</summary>
    private static readonly TimeSpan First = TimeSpan.FromMinutes(2);

    /// <summary>What has gone wrong once goes wrong again a moment later.</summary>
    private static readonly TimeSpan AfterFailure = TimeSpan.FromHours(1);

    private readonly string _file = Of(database.File);
    private readonly KeptFile _kept = Keep(database.File, static _ => { });
    private DateTime _next = DateTime.UtcNow + First;

    public static string Of(string file) => file + ".copy";

    public static KeptFile Keep(string file, Action<string> tell) => new(file, Of(file), tell);

    public void RunIfDue()
    {
        if (DateTime.UtcNow < _next)
            return;
        _next = DateTime.UtcNow + First;
        if (File.Exists(_file) && DateTime.UtcNow - File.GetLastWriteTimeUtc(_file) < Age)
            return;
        try
        {
            database.CopyAside(_kept);
        }
        catch (Exception error)
        {
            faults.Report("daily copy", error);
            _next = DateTime.UtcNow + AfterFailure;
        }
    }
}
