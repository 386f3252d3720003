namespace TarvelLogic;

/// <summary>The stone that the player enhances for lasting effects.</summary>
public sealed class SoulOfTheGod
{
    public double GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType type) => 0;

    /// <summary>Makes what the server keeps: stones, and whatever else a recipe turns out there.</summary>
    /// <param name="result">Hears once whether it was made.</param>
    public async void CraftEnhanceStone(int stoneId, int amount, Action<bool>? result)
    {
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new CraftEnhanceStoneRequest(stoneId, amount).AskAsync();
        var answer = reply is { Status: ResponseStatus.Ok } ? reply.GetData<CraftResult>() : null;
        if (!string.IsNullOrEmpty(answer?.AlertTag))
            AlertManager.Show(answer.AlertTag);
        if (!string.IsNullOrEmpty(answer?.AlertMessage))
            AlertManager.ShowUntranslated(answer.AlertMessage);
        result?.Invoke(answer?.Result == true);
        if (reply is not { Status: ResponseStatus.Ok })
            AlertManager.Show("CONNECTION_PROBLEMS");
    }

    public sealed class CraftResult
    {
        public bool Result { get; set; }

        /// <summary>A translation key.</summary>
        public string? AlertTag { get; set; }

        public string? AlertMessage { get; set; }
    }
}

public enum SoulOfTheGodEnhanceType
{
    Unknown = 0,
    GuildDonateExpBoost = 1,
    ExperienceBoost = 2,
    StaminaAddition = 3,
    StaminaTimeCut = 4,
    EnergyIncome = 5,
    PowderIncome = 6,
    CatalystDropChance = 7,
    ExtraExperience = 8,
    ExtraExperienceBoost = 9,
}
