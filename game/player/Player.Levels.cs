namespace TarvelLogic;

/// <summary>The level, which follows from the experience alone.</summary>
public sealed partial class Player
{
    private int? _currentLevel;

    public int GetCurrentLevel() => _currentLevel ??= PlayersMath.GetCurrentLevel(Experience);

    public double GetExpOnCurrentLevel() => PlayersMath.GetExpOnCurrentLevel(Experience);

    public ulong GetExpNeededForNextLevel() => PlayersMath.GetExpNeededForNextLevel(Experience);

    public bool IsMaxLevelReached() => PlayersMath.IsMaxLevelReached(Experience);

    public float GetCurrentProgress() => PlayersMath.GetCurrentProgress(Experience);

    /// <summary>The number of thresholds. Who has passed all of them stands one level higher.</summary>
    public int GetMaximalLevel() => GameManager.Config.LevelThresholds?.Count ?? 0;

    public void AddExperience(double exp)
    {
        if (exp < 0)
        {
            Log.Warning("Experience to add is smaller than 0");
            return;
        }

        if (exp == 0)
            return;
        _currentLevel = null;
        Experience += exp;
        Log.Info($"ADDED EXPERIENCE : {exp}");
    }

    /// <summary>The share that the levels past the table add to every income of Jules.</summary>
    public double GetExtraExperienceBoostValue() => GameManager.Backend.LoggedInUser?.GetExtraLevelInformation().Level is > 0 and var level ? GetBoostOfExtraLevels(level) : 0;

    /// <summary>What so many of them add.</summary>
    public double GetBoostOfExtraLevels(int levels)
    {
        var boost = levels * GameMaster.Firebase.Config.GetNumber("boost_per_extra_level");
        return boost
            + boost * GameManager.Skills.GetModifier(SkillType.ExtraExpBooster)
            + boost * GameManager.Backend.SoulOfTheGod.GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType.ExtraExperienceBoost);
    }

    /// <summary>Trophies and skills that make extra experience more. The server adds the soul's part.</summary>
    public double GetExtraExperienceModifier() => GameManager.Items.GetExtraExperienceModifier() + GameManager.Skills.GetModifier(SkillType.ExtraExpModifier);

    /// <summary>Until the next experience booster can be had for a video.</summary>
    public int GetSecondsLeftOfExpBoostCooldown() =>
        Timer.GetRestLeft(LastExpBoosterCollectTs, GameMaster.Firebase.Config.GetLongValue("exp_boost_video_cooldown") * 3600, true);

    public bool IsAbleToClaimExpBooster() => GetSecondsLeftOfExpBoostCooldown() <= 0;
}
