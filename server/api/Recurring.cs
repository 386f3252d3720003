using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>All begin at midnight UTC, a week on Monday.</summary>
internal enum Period
{
    /// <summary>For tidying up: nobody remembers over a restart whether it was done.</summary>
    Minute,
    Day,
    Week,
    Month,
}

/// <summary>
/// What the server does by itself, once in each period. That it was done is stored together with what it did, so after a
/// stop it is made up for, once, and never done twice. On a new server all of it is due at once. A clock that lies before what was done
/// last is wrong, or was: until it is set right, or a whole period has passed by it, nothing is begun anew.
/// </summary>
internal sealed class Recurring(Database database, FaultLog faults, TimeProvider clock)
{
    private const double SecondsBeforeNextTry = 60;

    public static readonly SchemaStep[] Schema =
    [
        new("recurring 1", "create table recurring (name text primary key, begun real not null) without rowid"),
        new("recurring 2", "alter table recurring add column behind_since real not null default 0"),
    ];

    private sealed class Work(string name, Period period, Action<Call> action)
    {
        public string Name => name;
        public Period Period => period;
        public Action<Call> Action => action;

        /// <summary>Start of the period in which it was done last.</summary>
        public double Begun { get; set; } = double.NaN;

        /// <summary>Start of the period in which the clock was first seen to lie before that; 0 when it does not.</summary>
        public double BehindSince { get; set; }

        public double FailedAt { get; set; } = double.NegativeInfinity;

        public bool IsDue(double now) => StartOf(period, now) is var start && start != Begun && Math.Abs(now - FailedAt) >= SecondsBeforeNextTry &&
            (!(start < Begun) || period == Period.Minute || (BehindSince > 0 && start > BehindSince));

        /// <summary>What <see cref="BehindSince"/> is by this clock.</summary>
        public double LookBehind(double now) => StartOf(period, now) is var start && (period == Period.Minute || !(start < Begun)) ? 0
            : BehindSince > 0 && BehindSince <= start ? BehindSince
            : start;
    }

    private readonly List<Work> _works = [];
    private readonly SemaphoreSlim _turn = new(1);

    public void Add(string name, Period period, Action<Call> action) => _works.Add(new Work(name, period, action));

    /// <summary>A new day has begun, and nothing of it may be answered before the server has turned the page.</summary>
    public bool IsNewDay(double now) => _works.Exists(work => work.Period != Period.Minute && work.IsDue(now));

    public static double StartOf(Period period, double now)
    {
        var time = DateTimeOffset.FromUnixTimeMilliseconds((long)(now * 1000)).UtcDateTime;
        var start = period switch
        {
            Period.Minute => time.Date.AddMinutes(Math.Floor(time.TimeOfDay.TotalMinutes)),
            Period.Day => time.Date,
            Period.Week => time.Date.AddDays(-((int)time.DayOfWeek + 6) % 7),
            _ => new DateTime(time.Year, time.Month, 1),
        };
        return (start - DateTime.UnixEpoch).TotalSeconds;
    }

    public void Load()
    {
        var known = database.Read(store => store.Rows("select name, begun, behind_since from recurring", row => (Name: row.GetString(0), Begun: row.GetDouble(1), Behind: row.GetDouble(2))))
            .ToDictionary(static row => row.Name);
        foreach (var work in _works)
            if (known.TryGetValue(work.Name, out var row))
                (work.Begun, work.BehindSince) = (row.Begun, row.Behind);
    }

    /// <summary>Does what is due, in the order of the features. All of it usually shares one commit.</summary>
    public async Task RunAsync(Func<SqliteConnection, Call> begin)
    {
        await _turn.WaitAsync();
        try
        {
            var now = clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000d;
            await NoticeWrongClockAsync(now);
            await Task.WhenAll(_works.Where(work => work.IsDue(now)).Select(work => RunAsync(work, begin, now)));
        }
        finally
        {
            _turn.Release();
        }
    }

    private async Task NoticeWrongClockAsync(double now)
    {
        var changed = _works.FindAll(work => work.BehindSince != work.LookBehind(now));
        if (changed.Count == 0)
            return;
        if (changed.Exists(static work => work.BehindSince == 0))
            faults.Tell($"The clock says {clock.GetUtcNow():yyyy-MM-dd}, but this server has been further already. Until it is right, no day, week or month begins.");
        foreach (var work in changed)
            work.BehindSince = work.LookBehind(now);
        try
        {
            await database.WriteAsync((store, _) => changed.Sum(work => store.Run("update recurring set behind_since = $2 where name = $1", work.Name, work.BehindSince)));
        }
        catch (Exception error)
        {
            faults.Report("wrong clock", error);
        }
    }

    private async Task RunAsync(Work work, Func<SqliteConnection, Call> begin, double now)
    {
        var start = StartOf(work.Period, now);
        try
        {
            await database.WriteAsync((store, _) =>
            {
                var call = begin(store);
                work.Action(call);
                call.Players.Store(call.Now);
                return work.Period == Period.Minute || store.Run("replace into recurring values ($1, $2, 0)", work.Name, start) > 0;
            });
            (work.Begun, work.BehindSince) = (start, 0);
        }
        catch (Exception error)
        {
            work.FailedAt = now;
            faults.Report(work.Name, error);
        }
    }
}
