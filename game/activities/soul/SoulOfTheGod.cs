using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>The stone that the player enhances for lasting effects. The server keeps it and draws what becomes of each try.</summary>
public sealed class SoulOfTheGod
{
    private readonly Dictionary<SoulOfTheGodEnhanceType, double> _values = [];
    private List<int>? _valuesOf;

    /// <summary>The server is asked. Until it has answered, nobody knows what became of the stone.</summary>
    public bool IsEnhancing { get; private set; }

    /// <summary>Powder alone polishes nothing.</summary>
    public bool HasStone => GetAllEnhanceItems().Exists(static item => Config.Effects.Exists(effect => effect.EnhanceStoneItemId == item.Id));

    private static SoulOfTheGodConfigModel Config => GameManager.Backend.SoulOfTheGodConfig;

    private static List<int> Enhances => GameManager.Backend.LoggedInUser?.Enhances ?? [];

    /// <summary>Sends the stone to the server. What comes of it, <see cref="EventManager.OnSoulOfTheGodUpgradeResult"/> tells.</summary>
    /// <param name="boosterId">0 for none.</param>
    public async void UpgradeSoulOfTheGod(int stoneId, int boosterId, int enhanceSkillBooster)
    {
        IsEnhancing = true;
        var result = await new EnhanceSoulOfGodRequest(stoneId, boosterId, enhanceSkillBooster).AskAsync<SoulOfTheGodEnhanceResultModel>();
        IsEnhancing = false;
        EventManager.OnSoulOfTheGodUpgradeResult.Invoke(result);
    }

    /// <summary>Makes what the server keeps: stones, and whatever else a recipe turns out there.</summary>
    /// <param name="result">Hears once whether it was made.</param>
    public async void CraftEnhanceStone(int stoneId, int amount, Action<bool>? result)
    {
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new CraftEnhanceStoneRequest(stoneId, amount).AskAsync();
        var answer = reply is { Status: ResponseStatus.Ok } ? reply.GetData<SoulOfTheGodCraftResultModel>() : null;
        if (!string.IsNullOrEmpty(answer?.AlertTag))
            AlertManager.Show(answer.AlertTag);
        if (!string.IsNullOrEmpty(answer?.AlertMessage))
            AlertManager.ShowUntranslated(answer.AlertMessage);
        result?.Invoke(answer?.Result == true);
        if (reply is not { Status: ResponseStatus.Ok })
            AlertManager.Show("CONNECTION_PROBLEMS");
    }

    /// <summary>Takes the soul apart. The answer brings what is left of it.</summary>
    /// <param name="onFinish">Called once, whatever came of it.</param>
    public async void ResetSoulOfTheGod(Action? onFinish)
    {
        await new SoulOfTheGodResetRequest().AskAsync();
        onFinish?.Invoke();
    }

    public bool IsSoulOfTheGodUnlocked() => GameManager.Player.GetCurrentLevel() >= GameManager.Backend.NetworkConfiguration.SoulOfTheGodRequiredLevel;

    public List<int> GetAllEffects() => Config.Effects.ConvertAll(static effect => effect.EnhanceId);

    public List<int> GetBoostPowderIds() => Config.Boosters.ConvertAll(static booster => booster.ItemId);

    public List<int> GetEnahancePowderIds() => Config.Effects.ConvertAll(static effect => effect.EnhanceStoneItemId);

    /// <summary>The stones and powders that the player has.</summary>
    public List<Item> GetAllEnhanceItems()
    {
        var stones = GameManager.Backend.LoggedInUser == null ? [] : GameManager.Backend.GetServerItems();
        var powders = GameManager.Player.GetInventory().GetItems();
        return
        [
            .. stones.Where(static item => Config.Effects.Exists(effect => effect.EnhanceStoneItemId == item.Id)),
            .. powders.Where(static item => GameManager.Config.EnhantBoostersItemIds?.Contains(item.Id) == true),
        ];
    }

    /// <summary>An empty one for what is no stone.</summary>
    public SoulEffectConfigModel GetEnhanceStoneConfigByItemId(int itemId) => Config.Effects.Find(effect => effect.EnhanceStoneItemId == itemId) ?? new();

    /// <summary>In percentage points.</summary>
    public int GetBoosterChanceUpgradeValue(Item booster) => Config.Boosters.Find(known => known.ItemId == booster.Id)?.BoostValue ?? 1;

    /// <summary>In percent, with all that raises it.</summary>
    public int GetChance(Item? booster) =>
        SoulRule.Chance(Config, Enhances.Count, (booster == null ? 0 : GetBoosterChanceUpgradeValue(booster)) + GetSkillBooster());

    public int GetSkillBooster() => (int)GameManager.Skills.GetModifier(SkillType.EnhanceBoost);

    /// <summary>What all of the player's enhancements of one kind give him.</summary>
    public double GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType type)
    {
        if (type == SoulOfTheGodEnhanceType.Unknown || GameManager.Backend.LoggedInUser?.Enhances is not { Count: > 0 } enhances)
            return 0;
        if (_valuesOf != enhances)
        {
            // Each new record of the player brings a new list.
            _values.Clear();
            _valuesOf = enhances;
        }

        if (!_values.TryGetValue(type, out var value))
            _values[type] = value = SoulRule.ValueOf(Config, enhances, type);
        return value;
    }

    /// <summary>None for a kind that no stone gives.</summary>
    public SoulEffectConfigModel? GetSoulEffectOfType(SoulOfTheGodEnhanceType type)
    {
        if (Find((int)type) is { } effect)
            return effect;
        Log.Warning($"Didn't found soul effect by type: {type}");
        return null;
    }

    public int GetSoulEffectTypeLevel(SoulOfTheGodEnhanceType type) => SoulRule.CountOf(Enhances, (int)type);

    /// <summary>How often it can be gained.</summary>
    public int GetCapOfEffectType(int enhanceId) => Find(enhanceId) is { Cap: >= 1 and var cap } ? cap : int.MaxValue;

    public bool IsCapReached(int enhanceId) => Find(enhanceId) is { } effect && SoulRule.IsCapReached(effect, Enhances);

    /// <summary>0 for a kind that has no stone.</summary>
    public int GetEnhanceStoneByEnhanceId(int enhanceId) => Find(enhanceId)?.EnhanceStoneItemId ?? 0;

    /// <summary>None for a kind that has no stone.</summary>
    public Item? GetEnhanceStoneItem(int enhanceId)
    {
        if (GetEnhanceStoneByEnhanceId(enhanceId) is > 0 and var id)
            return Item.Create(0, id);
        Log.Error($"Can't get enhance stone by enhance id: {enhanceId}");
        return null;
    }

    /// <summary>All that the player has gained of it.</summary>
    public string GetPlayersSoulEffectValueDescrption(int enhanceId) =>
        GetEffectValueFormatted((SoulOfTheGodEnhanceType)enhanceId, GetPlayersSoulEffectValue((SoulOfTheGodEnhanceType)enhanceId));

    /// <summary>What one more brings.</summary>
    public string GetPlayersSingleValueOfEffect(int enhanceId) => GetFormattedValueOfEffectId(enhanceId, 1);

    /// <param name="quantity">Between two whole ones it counts up.</param>
    public string GetFormattedValueOfEffectId(int effectId, double quantity) =>
        GetEffectValueFormatted((SoulOfTheGodEnhanceType)effectId, quantity * (Find(effectId)?.Value ?? 0));

    public string GetEffectValueFormatted(SoulOfTheGodEnhanceType type, double value) => type switch
    {
        SoulOfTheGodEnhanceType.Unknown or > SoulOfTheGodEnhanceType.ExtraExperienceBoost or < 0 => "",
        SoulOfTheGodEnhanceType.StaminaAddition => $"+{Math.Floor(Math.Round(value, 6))}",
        SoulOfTheGodEnhanceType.StaminaTimeCut => "-" + StringFormatter.Stopper((int)value),
        SoulOfTheGodEnhanceType.CatalystDropChance => "+" + StringFormatter.Percents(value.ToString("0.###", Translations.Culture)),
        // Three times 0.05 is a little less than 0.15.
        _ => "+" + StringFormatter.Percents($"{Math.Floor(Math.Round(value * 100, 6))}"),
    };

    /// <summary>What taking the soul apart brings.</summary>
    public Reward GetRewardForReset() => new() { ItemIdsAmount = SoulRule.RewardForReset(Config, Enhances.Count) };

    private static SoulEffectConfigModel? Find(int enhanceId) => Config.Effects.Find(effect => effect.EnhanceId == enhanceId);
}
