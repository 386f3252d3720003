namespace TarvelLogic;

/// <summary>The end of a run: its Watts become experience, and everything that only the run had begins anew.</summary>
public sealed partial class Player
{
    /// <summary>What a big bang would bring now, before the potion and a running event.</summary>
    public double GetExpToAddAfterBigBang() => Math.Floor(GetExpFor(GameManager.Pocket.Watts.Amount));

    /// <summary>With fewer a big bang brings nothing.</summary>
    public double GetWattsForFirstExp() => Math.Ceiling(1 / GetExpFor(1));

    public bool IsAbleToMakeBigBang() => GetExpToAddAfterBigBang() > 0;

    /// <summary>What it would bring on the way through the extra levels. Neither potion nor event makes it more, and only a server counts it.</summary>
    /// <param name="experience">That the big bang brings: the run that reaches the last level counts here as well.</param>
    public double GetExtraExpToAddAfterBigBang(double experience = 0) => !GameManager.Backend.IsLoggedIn ? 0 : ExtraExperienceRule.Gain(
        Experience + experience, GameManager.Pocket.Watts.Amount, GetExtraExperienceModifier() + GameManager.Backend.SoulOfTheGod.GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType.ExtraExperience),
        GameManager.Config.LevelThresholds ?? [], GameManager.Config.ExperiencePerWatt);

    /// <summary>What the potion makes of it.</summary>
    public double GetBoostedExtValue(double exp) =>
        Math.Floor(GameMaster.Firebase.Config.GetLongValue("exp_boost_multiplier_value") / 100f * exp + exp);

    /// <summary>What the running events make of it.</summary>
    public double GetEventModifiedExp(double expToGett) =>
        expToGett + expToGett * GameManager.Backend.NewEvents.GetAllExpBoostersFromAllEvents();

    /// <summary>
    /// Ends the run. The record changes in memory only and is saved once, when all of it is done: a game that is killed on the way
    /// still has the old run, with its Watts and the potion.
    /// </summary>
    public void MakeBigBang()
    {
        var watts = GameManager.Pocket.Watts.Amount;
        if (watts < 1)
        {
            Log.Warning("Tried to make big bang without any watts");
            return;
        }

        if (GameManager.GetCleanConfig() is not { Config: { } config } save)
        {
            Log.Warning("Can't make big bang because clear config of the game is null");
            return;
        }

        GameMaster.PopupManager.HideAll();
        GainExperience(TakeExperienceOfTheRun());
        // Newer numbers of the server outlive the run as well.
        if (GameManager.Config.Version > config.Version)
            save.Config = GameManager.Config;
        PrepareNeededDataWhichHaveToStayBetweenPrestige(save);
        CleanIterationData();
        // What an absence earned belonged to the run, whether it was fetched or not.
        UnclaimedIncome = UnclaimedSeconds = 0;
        NumberOfDoneBigBangs++;
        GameManager.Instance.OverrideSave(save);

        EventManager.OnBigBangDone.Invoke();
        GameManager.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(null);
        GameManager.Backend.Leaderboards.ReportExperience(watts);
    }

    /// <summary>The player goes on in the new save, with his gems and the boosts that run.</summary>
    public void PrepareNeededDataWhichHaveToStayBetweenPrestige(GameSave newSave)
    {
        Premium = (long)Math.Truncate(GameManager.Pocket.Premium.Amount);
        newSave.CurrModifiers = RunningBoosts = GameManager.DynamicIncomeModyfiers.GetSave();
        newSave.Player = this;
    }

    /// <summary>Begins a new run.</summary>
    public void CleanIterationData() => GameManager.Iteration.Refresh(IterationData = new IterationData { StartTs = Timer.Timestamp() });

    private double TakeExperienceOfTheRun()
    {
        var experience = GetExpToAddAfterBigBang();
        if (IsNextBigBangBoosted && GetInventory().IsEnough(GameManager.Config.ExpBoostPotionItemId, 1))
        {
            GetInventory().Spend(GameManager.Config.ExpBoostPotionItemId, 1);
            experience = GetBoostedExtValue(experience);
        }

        IsNextBigBangBoosted = false;
        return GameManager.Backend.IsLoggedIn ? GetEventModifiedExp(experience) : experience;
    }

    private void GainExperience(double experience)
    {
        var level = GetCurrentLevel();
        AddExperience(experience);
        if (GetCurrentLevel() > level)
            GameMaster.Analytics?.SendEvent("level_up", new Parameter("value", GetCurrentLevel()));
        IncrementDailyTaskProgress(TaskType.CollectExperience, experience);
    }

    private static double GetExpFor(double watts)
    {
        var experience = watts * GameManager.Config.ExperiencePerWatt;
        GameManager.Skills.AddModifier(ref experience, SkillType.ExperienceModifier);
        if (GameManager.Backend.IsLoggedIn)
            experience += experience * GameManager.Backend.SoulOfTheGod.GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType.ExperienceBoost);
        return experience + (experience * GameManager.Items.GetExperienceModifier());
    }
}
