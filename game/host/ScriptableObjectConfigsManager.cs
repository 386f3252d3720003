using Tarvello;
using Tarvello.Scriptables;

/// <summary>Everything that authors made for the game beside its numbers, by feature.</summary>
public sealed class ScriptableObjectConfigsManager
{
    internal MineConfig _fireMineConfig = new();
    internal MineConfig _greenMineConfig = new();
    internal MineConfig _iceMineConfig = new();
    internal MineConfig _yellowMineConfig = new();

    public ChatEmojisConfig Emojis { get; init; } = new();
    public SoulOfTheGodLocalConfig SoulOfTheGodLocalConfig { get; init; } = new();
    public EventsMainConfig EventsConfig { get; init; } = new();
    public SpecialOffersConfiguration InApps { get; init; } = new();
    public ItemTemplates Items { get; init; } = new();
    public FirstPurchaseBonusConfig FirstPurchaseBonusConfig { get; init; } = new();
    public VIPConfig VipConfig { get; init; } = new();
    public GameShopConfigurations InGameShopConfig { get; init; } = new();
    public StoryLineDatabase StoryLine { get; init; } = new();
    public FeatureLocksConfig FeatureLocks { get; init; } = new();
    public GuildShopConfig GuildShop { get; init; } = new();
    public ResearchesConfig Researches { get; init; } = new();
    public AppReviewReward AppReviewRewardConfig { get; init; } = new();
    public IncomeObjectsConfig IncomeObjects { get; init; } = new();
    public QuestsAndAchievements QuestsAndAchievements { get; init; } = new();
    public GuildEmblemsConfigScriptable GuildEmblemsConfigScriptable { get; init; } = new();
    public NewGuildPartyMilestonesModel GuildPartyMilestonesConfig { get; init; } = new();
    public GluttonyConfigModel GluttonyConfig { get; init; } = new();

    public MineConfig GetConfig(MineType mineType) => mineType switch
    {
        MineType.Green => _greenMineConfig,
        MineType.Ice => _iceMineConfig,
        MineType.Yellow => _yellowMineConfig,
        _ => _fireMineConfig,
    };

    public MineConfig GetConfig(int mineTypeNumber) => GetConfig((MineType)mineTypeNumber);
}
