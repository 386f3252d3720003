/*
 * Polls the game for progress and keeps a list of moments, from which it prints a curve and a
 * table of waits. Look compares the game with what it saw before, so a moment carries the second
 * of the call that noticed it; calls must come with rising seconds. Describe moves a marker past
 * what it has told, while Summary reads the whole list and changes nothing.
 */
namespace Tarvello.Benchmarks;

/// <summary>The moments at which the player saw something new: a research done, a family opened, an eon begun.</summary>
internal sealed class News
{
    private readonly List<(double Second, string What)> _moments = [(0, "start")];
    private readonly HashSet<int> _researches = [];
    private AgeType _age = AgeType.Archean;
    /// <summary>
    /// Skips the "start" entry, which is only the zero point of the first wait.
    /// </summary>
    private int _told = 1;

    public void Look(double second)
    {
        // Comparing counts first spares the set difference on calls where nothing was added.
        if (GameManager.Iteration.CompletedResearches is { } completed && completed.Count > _researches.Count)
        {
            foreach (var id in completed.Except(_researches).ToArray())
            {
                _researches.Add(id);
                // BEING_SEA_LILY would become "sea lily".
                _moments.Add((second, GameManager.Researches.GetById(id)!.IncomeObjectName["BEING_".Length..].ToLowerInvariant().Replace('_', ' ')));
            }
        }

        if (GameManager.Ages.CurrentAge() == _age)
            return;
        _age = GameManager.Ages.CurrentAge();
        _moments.Add((second, "*" + _age + "*"));
    }

    /// <summary>One line of the curve, with what came since the last one.</summary>
    public string Describe(double second)
    {
        var jules = GameManager.Pocket.Jules;
        var owned = string.Join(' ', GameManager.IncomeObjects.GetAll().Select(static incomeObject => incomeObject.Amount));
        var experience = Math.Floor(GameManager.Pocket.Watts.Amount * GameManager.Config.ExperiencePerWatt);
        var line = $"{Clock(second),6}  {jules.GetIncomePerSecond(false),9:0.0e0}/s  eon {(int)_age,2}  level {PlayersMath.GetCurrentLevel(experience),2}"
            + $"  [{owned}]  {string.Join(", ", _moments.Skip(_told).Select(static moment => moment.What))}";
        _told = _moments.Count;
        return line;
    }

    /// <summary>How long the player waited for something new, by stretch of the game.</summary>
    public string Summary()
    {
        var lines = new List<string> { "\nwaits for something new (seconds)" };
        foreach (var (from, to) in new[] { (0, 300), (300, 600), (600, 1800), (1800, 3600), (3600, 7200), (7200, 14400), (14400, 36000) })
        {
            var waits = new List<double>();
            for (var i = 1; i < _moments.Count; i++)
            {
                // A wait belongs to the stretch in which it ended: moments at 250 and 320 put 70
                // seconds into the stretch from 300.
                if (_moments[i].Second >= from && _moments[i].Second < to)
                    waits.Add(_moments[i].Second - _moments[i - 1].Second);
            }

            lines.Add(waits.Count == 0
                ? $"{Clock(from),6} to {Clock(to),6}: nothing new"
                : $"{Clock(from),6} to {Clock(to),6}: {waits.Count,3} times, {waits.Average(),5:0} on average, {waits.Max(),5:0} at most");
        }

        return string.Join('\n', lines);
    }

    /// <summary>
    /// 3725 becomes 1:02:05, and 3720 just 1:02.
    /// </summary>
    private static string Clock(double second) => $"{(int)second / 3600}:{(int)second / 60 % 60:00}" + (second % 60 >= 1 ? $":{(int)second % 60:00}" : "");
}
