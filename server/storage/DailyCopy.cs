using Tarvello.Storage;

namespace Tarvello.Server;

/// <summary>
/// A copy of the database beside it, never much older than a day. To copy the file itself while the server runs would miss what
/// was written last.
/// </summary>
/// <param name="isOwn">Inside a game nobody reads a log, or looks after the copy himself.</param>
internal sealed class DailyCopy(Database database, FaultLog faults, bool isOwn)
{
    private static readonly TimeSpan Age = TimeSpan.FromDays(1);

    /// <summary>Nobody shall wait for it who has just started his game.</summary>
    private static readonly TimeSpan First = TimeSpan.FromMinutes(2);

    /// <summary>What has gone wrong once goes wrong again a moment later.</summary>
    private static readonly TimeSpan AfterFailure = TimeSpan.FromHours(1);

    private readonly KeptFile _kept = Keep(database.File, static _ => { });
    private readonly Lock _gate = new();

    /// <summary>Counted in time that has passed: a clock that is put right must not put it off.</summary>
    private long _next = Environment.TickCount64 + (long)First.TotalMilliseconds;

    private bool _isAccountOver;

    public static string Of(string file) => file + ".copy";

    public static KeptFile Keep(string file, Action<string> tell) => new(file, Of(file), tell);

    /// <summary>Also false for one that was made while the clock ran ahead.</summary>
    public static bool IsFresh(string file) => File.Exists(Of(file)) && (DateTime.UtcNow - File.GetLastWriteTimeUtc(Of(file))).Duration() < Age;

    /// <summary>Who deletes his account in a game of his own is told that all of it is gone, and may never play again: the copy goes at once.</summary>
    public void EndWithAccounts(Api api)
    {
        if (!isOwn)
            return;
        api.OnAccountEnd(_ => _isAccountOver = true);
        database.Committed += _ =>
        {
            if (!_isAccountOver)
                return;
            _isAccountOver = false;
            // One that is just being made may still hold him.
            lock (_gate)
                _kept.Forget();
        };
    }

    public void RunIfDue()
    {
        if (Environment.TickCount64 < _next)
            return;
        _next = Environment.TickCount64 + (long)First.TotalMilliseconds;
        if (IsFresh(database.File))
            return;
        try
        {
            lock (_gate)
                database.CopyAside(_kept, isOwn ? DamagedFile.Check : null);
        }
        catch (Exception error)
        {
            faults.Report("daily copy", error);
            _next = Environment.TickCount64 + (long)AfterFailure.TotalMilliseconds;
        }
    }
}
