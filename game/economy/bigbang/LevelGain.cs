namespace Tarvello;

/// <summary>How far a gain of experience brings the player.</summary>
/// <param name="Level">On which he is now.</param>
/// <param name="Next">The level that it reaches, or the next one when it reaches none.</param>
/// <param name="Before">His experience since he came to his level.</param>
/// <param name="Needed">From his level to <paramref name="Next"/>; 0 at the top, where nothing more is needed.</param>
internal sealed record LevelGain(int Level, int Next, double Before, double Gain, double Needed)
{
    /// <summary>Past the last level they go on, and each makes all Jules more.</summary>
    public bool IsExtra { get; private init; }

    public double After => Before + Gain;

    public double Missing => Math.Ceiling(Needed - After);

    public bool IsTop => Needed <= 0;

    public bool IsNewLevel => !IsTop && After >= Needed;

    /// <summary>From the last level on only the Watts count: more experience is good for the rankings alone.</summary>
    public bool IsAtLast => IsExtra || (IsNewLevel && Next > GameManager.Config.LevelThresholds?.Count);

    /// <summary>Of the way, from 0 to 1.</summary>
    public float Share => IsTop ? 1 : (float)Math.Clamp(After / Needed, 0, 1);

    /// <param name="experience">What the run has come to, before the running events add theirs.</param>
    public static LevelGain OfBigBang(double experience)
    {
        var (player, backend) = (GameManager.Player, GameManager.Backend);
        var gain = Of(player.Experience, backend.IsLoggedIn ? player.GetEventModifiedExp(experience) : experience);
        return gain.IsTop && GameManager.Config.LevelThresholds is { Count: > 0 }
            ? OfExtra()
            : gain;
    }

    /// <summary>What the run brings on the way through the extra levels; nothing before the last level is reached.</summary>
    /// <param name="experience">That it brings besides.</param>
    public static LevelGain OfExtra(double experience = 0) =>
        OfExtra(GameManager.Backend.LoggedInUser?.ExtraExperience ?? 0, GameManager.Player.GetExtraExpToAddAfterBigBang(experience));

    public static LevelGain Of(double experience, double gain)
    {
        var (level, reached) = (PlayersMath.GetCurrentLevel(experience), PlayersMath.GetCurrentLevel(experience + gain));
        var thresholds = GameManager.Config.LevelThresholds ?? [];
        var next = Math.Min(Math.Max(reached, level + 1), thresholds.Count + 1);
        return new LevelGain(level, next, PlayersMath.GetExpOnCurrentLevel(experience), Math.Floor(gain), thresholds[(level - 1)..(next - 1)].Sum(static needed => (double)needed));
    }

    /// <summary>The same on the way through the extra levels, which have an experience of their own.</summary>
    public static LevelGain OfExtra(double experience, double gain)
    {
        gain = Math.Floor(gain);
        var (now, then) = (new ExtraLevelInformation(experience), new ExtraLevelInformation(experience + gain));
        var next = Math.Max(then.Level, now.Level + 1);
        var needed = Enumerable.Range(now.Level + 1, next - now.Level).Sum(ExtraLevelInformation.GetRequiredExpForExtraLevel);
        return new LevelGain(now.Level, next, now.ExpOnCurrentLevel, gain, needed) { IsExtra = true };
    }
}
