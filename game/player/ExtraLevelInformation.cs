namespace TarvelLogic;

/// <summary>The levels past the end of the level table. Each needs more than the one before, by a fixed factor.</summary>
public sealed class ExtraLevelInformation
{
    private const int MostLevels = 10000;

    public ExtraLevelInformation(double xp)
    {
        ExtraExperience = ExpOnCurrentLevel = xp;
        for (var i = 0; i < MostLevels; i++)
        {
            ExpNeededForNextLevel = GetRequiredExpForExtraLevel(Level + 1);
            // Before remote configuration is ready a level would cost nothing.
            if (!(ExpOnCurrentLevel >= ExpNeededForNextLevel) || ExpNeededForNextLevel <= 0)
                break;
            ExpOnCurrentLevel -= ExpNeededForNextLevel;
            Level++;
        }

        Progress = ExpNeededForNextLevel > 0 ? (float)Math.Clamp(ExpOnCurrentLevel / ExpNeededForNextLevel, 0, 1) : 0;
    }

    public int Level { get; }

    public double ExpOnCurrentLevel { get; }

    public double ExpNeededForNextLevel { get; }

    public double ExtraExperience { get; }

    public float Progress { get; }

    public static double GetRequiredExpForExtraLevel(int lvl)
    {
        var config = GameMaster.Firebase.Config;
        return config.GetNumber("extra_exp_formula_base") * Math.Pow(config.GetNumber("extra_exp_formula_mul"), lvl);
    }
}
