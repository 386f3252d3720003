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

    /// <summary>Numbers travel with 15 digits.</summary>
    private const double Rounding = 1e-12;

    internal sealed class Levels
    {
        public List<ulong> LevelThresholds { get; set; } = [];
        public double ExperiencePerWatt { get; set; }

        public double Sum => LevelThresholds.Count == 0 ? double.PositiveInfinity : LevelThresholds.Sum(threshold => (double)threshold);
    }

    private readonly Lazy<Levels> _levels = new(() => content.Record<Levels>("config"));

    public void Map(Api api) => api.Post("users/reportScore", Report);

    private Reply Report(Call call)
    {
        if (call.Fields.Text("rankType") != "experience") throw Refusal.BadInput("Only experience can be reported.");
        var score = call.Fields.Number("score");
        var watts = call.Fields.Number("powder");
        var modifier = Math.Min(call.Fields.Number("extraExpModifier"), MostExtraModifier);
        var player = call.Player;
        if (Math.Abs(call.Now - player.ScoreTs) < SecondsBetweenReports) throw Refusal.TooOften();
        if (score < player.Experience * (1 - Rounding)) throw Refusal.Conflict("Experience never falls.");

        player.ScoreTs = call.Now;
        player.Experience = Math.Max(player.Experience, score);
        if (score < _levels.Value.Sum) return new Reply();
        player.User.ExtraExperience += watts * _levels.Value.ExperiencePerWatt * (1 + modifier);
        return new Reply(Carry: Carry.User);
    }
}
