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
/// stop it is made up for, once, and never done twice. On a new server all of it is due at once.
/// </summary>
internal sealed class Recurring(Database database, FaultLog faults, TimeProvider clock)
{
    private const double SecondsBeforeNextTry = 60;

    public static readonly SchemaStep Schema = new("recurring 1", "create table recurring (name text primary key, begun real not null) without rowid");

    private sealed class Work(string name, Period period, Action<Call> action)
    {
        public string Name => name;
        public Period Period => period;
        public Action<Call> Action => action;

        /// <summary>Start of the period in which it was done last.</summary>
        public double Begun { get; set; } = double.NaN;

        public double FailedAt { get; set; } = double.NegativeInfinity;

        public bool IsDue(double now) => Begun != StartOf(period, now) && Math.Abs(now - FailedAt) >= SecondsBeforeNextTry;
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
        var begun = database.Read(store => store.Rows("select name, begun from recurring", row => KeyValuePair.Create(row.GetString(0), row.GetDouble(1))))
            .ToDictionary();
        foreach (var work in _works)
            work.Begun = begun.GetValueOrDefault(work.Name, double.NaN);
    }

    /// <summary>Does what is due, in the order of the features. All of it usually shares one commit.</summary>
    public async Task RunAsync(Func<SqliteConnection, Call> begin)
    {
        await _turn.WaitAsync();
        try
        {
            var now = clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000d;
            await Task.WhenAll(_works.Where(work => work.IsDue(now)).Select(work => RunAsync(work, begin, now)));
        }
        finally
        {
            _turn.Release();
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
                return work.Period == Period.Minute || store.Run("replace into recurring values ($1, $2)", work.Name, start) > 0;
            });
            work.Begun = start;
        }
        catch (Exception error)
        {
            work.FailedAt = now;
            faults.Report(work.Name, error);
        }
    }
}
