using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Takes the experience that a player reports after each big bang. Only the game can count it; the server sees to it
/// that it never falls, comes at a believable pace and with a believable bonus.
/// </summary>
internal sealed class Scores(SharedContent content) : IFeature
{
    private const double SecondsBetweenReports = 3;

    /// <summary>Above all that skills and items can add together.</summary>
    private const double MostExtraModifier = 5;

    /// <summary>Ten thousand times what somebody reaches who plays all day for two months. Whoever invents more shares the first place with all who do.</summary>
    public const double MostExperience = 1e12;

    /// <summary>What somebody reaches who plays all day for his first three days. See <see cref="FairShares"/>.</summary>
    public const double MostOfNewcomers = 2e5;

    /// <summary>Numbers travel with 15 digits.</summary>
    private const double Rounding = 1e-12;

    /// <summary>A big bang multiplies what a player has, but not without end.</summary>
    private const double LargestLeap = 100;

    public const string Experience = "experience";

    /// <summary>What was gained since Monday.</summary>
    public const string Weekly = "experience_weekly";

    public const string Mine = "mine";

    /// <summary>Each run of an event has a ranking of its own; the name goes on with the time of its start and its number.</summary>
    public const string Event = "event";

    private const double SecondsOfOldEvents = 60 * OnceADay.Day;

    internal sealed class Levels
    {
        public List<ulong> LevelThresholds { get; set; } = [];
        public double ExperiencePerWatt { get; set; }

        public double Sum => LevelThresholds.Sum(threshold => (double)threshold);
    }

    private readonly Lazy<Levels> _levels = new(() => content.Record<Levels>("config"));
    private readonly Lazy<SoulOfTheGodConfigModel> _soul = new(() => content.Record<SoulOfTheGodConfigModel>("soul_config"));

    public IEnumerable<SchemaStep> Schema =>
    [
        new("scores 1", """
            create table scores (kind text, user text references users on delete cascade, score real not null, primary key (kind, user)) without rowid;
            create index scores_by_rank on scores (kind, score desc);
            """),
        // Whoever is deleted leaves all rankings, and nobody waits until each line was looked at.
        new("scores 2", "create index scores_by_user on scores (user)"),
    ];

    public void Map(Api api)
    {
        api.Post("users/reportScore", Report);
        api.Each(Period.Week, "weekly ranking", static call => Clear(call, Weekly));
    }

    /// <summary>Points that the caller has earned in an event.</summary>
    public static void AddInEvent(Call call, CalendarEventModel run, double points)
    {
        call.Connection.Run("delete from scores where kind > $1 and kind < $2", Event + " ", StartedAt(run.StartTs - SecondsOfOldEvents));
        Add(call, RunOf(run), points);
    }

    private Reply Report(Call call)
    {
        if (call.Fields.Text("rankType") != Experience)
            throw Refusal.BadInput("Only experience can be reported.");
        var score = Math.Min(call.Fields.Number("score"), MostExperience);
        var watts = call.Fields.Number("powder");
        var modifier = call.Fields.Modifier("extraExpModifier", MostExtraModifier);
        var (player, levels) = (call.Player, _levels.Value);
        if (Math.Abs(call.Now - player.ScoreTs) < SecondsBetweenReports)
            throw Refusal.TooOften();
        if (score < (player.Score ?? 0) * (1 - Rounding))
            throw Refusal.Conflict("Experience never falls.");
        var most = LargestLeap * Math.Max(player.Experience, player.Score ?? 0) + levels.Sum;
        if (score > most || watts * levels.ExperiencePerWatt > most)
            throw Refusal.BadInput("Nobody gains that much at once.");

        // What came with a save and was never reported here was earned elsewhere: it counts for all time, not for the week or an event.
        var before = score > player.Experience * (1 + Rounding) ? player.Experience : player.ExperienceBefore;
        var gain = Math.Max(0, score - Math.Max(player.Score ?? score, before));
        call.Count(EventCounter.XpToGainWithinEvent, gain);
        Add(call, Weekly, gain);
        player.ScoreTs = call.Now;
        player.Score = score;
        player.Experience = Math.Min(Math.Max(player.Experience, score), MostExperience);
        Set(call, Experience, player.Experience);
        modifier += SoulRule.ValueOf(_soul.Value, player.User.Enhances, SoulOfTheGodEnhanceType.ExtraExperience);
        var extra = ExtraExperienceRule.Gain(score, watts, modifier, levels.LevelThresholds, levels.ExperiencePerWatt);
        if (extra == 0)
            return new Reply();
        player.User.ExtraExperience += extra;
        return new Reply(Carry: Carry.User);
    }

    /// <summary>Enters the caller in one of the rankings.</summary>
    public static void Set(Call call, string kind, double score) =>
        call.Connection.Run("replace into scores values ($1, $2, $3)", kind, call.Player.Id, score);

    private static void Add(Call call, string kind, double points)
    {
        if (points > 0)
            call.Connection.Run("insert into scores values ($1, $2, $3) on conflict do update set score = score + excluded.score", kind, call.Player.Id, points);
    }

    /// <summary>Several may begin on one day.</summary>
    public static string RunOf(CalendarEventModel run) => $"{StartedAt(run.StartTs)} {run.Id}";

    private static string StartedAt(double start) => $"{Event} {(long)Math.Max(0, start):D12}";

    /// <summary>Begins a ranking anew.</summary>
    public static void Clear(Call call, string kind) => call.Connection.Run("delete from scores where kind = $1", kind);
}
