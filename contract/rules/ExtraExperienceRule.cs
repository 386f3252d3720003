namespace Tarvello.Contract;

/// <summary>Who has passed the last level collects extra experience, by the Watts that his big bangs turn into it.</summary>
public static class ExtraExperienceRule
{
    /// <param name="experience">After the big bang.</param>
    /// <param name="modifier">0.05 is 5 % more.</param>
    public static double Gain(double experience, double watts, double modifier, List<ulong> levelThresholds, double experiencePerWatt) =>
        levelThresholds.Count == 0 || experience < levelThresholds.Sum(static threshold => (double)threshold) ? 0 : watts * experiencePerWatt * (1 + modifier);
}
