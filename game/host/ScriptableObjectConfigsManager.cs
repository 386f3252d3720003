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

    /// <summary>Reads them from the files in content/data. What remote configuration may replace is kept as text too, so that both are the same.</summary>
    public static ScriptableObjectConfigsManager FromContent() => new()
    {
        _fireMineConfig = GameContent.Record<MineConfig>("mine_fire"),
        _greenMineConfig = GameContent.Record<MineConfig>("mine_green"),
        _iceMineConfig = GameContent.Record<MineConfig>("mine_ice"),
        _yellowMineConfig = GameContent.Record<MineConfig>("mine_yellow"),
        Emojis = GameContent.Record<ChatEmojisConfig>("emojis"),
        SoulOfTheGodLocalConfig = GameContent.Record<SoulOfTheGodLocalConfig>("soul_look"),
        EventsConfig = GameContent.Record<EventsMainConfig>("events"),
        InApps = GameContent.Record<SpecialOffersConfiguration>("special_offers"),
        Items = new ItemTemplates { Items = GameContent.List<ItemModel>("items") },
        FirstPurchaseBonusConfig = GameContent.Record<FirstPurchaseBonusConfig>("first_purchase_bonus"),
        VipConfig = GameContent.Record<VIPConfig>("vip_config"),
        InGameShopConfig = GameContent.Record<GameShopConfigurations>("game_shops"),
        StoryLine = GameContent.Record<StoryLineDatabase>("story_line"),
        FeatureLocks = new FeatureLocksConfig
        {
            Locks = GameContent.Record<FeatureLocksModel>("feature_locks"),
            SerializedLocks = TextOf("feature_locks"),
        },
        GuildShop = new GuildShopConfig { SerializedGuildShopModel = TextOf("guild_shop") },
        Researches = new ResearchesConfig
        {
            Researches = GameContent.List<ResearchModel>("researches"),
            Ages = GameContent.List<AgeModel>("ages"),
        },
        AppReviewRewardConfig = new AppReviewReward
        {
            Reward = GameContent.Record<RewardModel>("app_review_reward"),
            Serialized = TextOf("app_review_reward"),
        },
        IncomeObjects = new IncomeObjectsConfig { IncomeObjects = GameContent.List<IncomeObjectModel>("income_objects") },
        QuestsAndAchievements = new QuestsAndAchievements
        {
            Quests = GameContent.List<QuestModel>("quests"),
            Achievements = GameContent.List<AchievementModel>("achievements"),
        },
        GuildEmblemsConfigScriptable = GameContent.Record<GuildEmblemsConfigScriptable>("guild_emblems"),
        GuildPartyMilestonesConfig = WithText(GameContent.Record<NewGuildPartyMilestonesModel>("guild_party_milestones"), "guild_party_milestones"),
        GluttonyConfig = GameContent.Record<GluttonyConfigModel>("gluttony"),
    };

    public MineConfig GetConfig(MineType mineType) => mineType switch
    {
        MineType.Green => _greenMineConfig,
        MineType.Ice => _iceMineConfig,
        MineType.Yellow => _yellowMineConfig,
        _ => _fireMineConfig,
    };

    public MineConfig GetConfig(int mineTypeNumber) => GetConfig((MineType)mineTypeNumber);

    private static string TextOf(string name) => GameContent.Text(name) ?? "{}";

    private static NewGuildPartyMilestonesModel WithText(NewGuildPartyMilestonesModel model, string name)
    {
        model.Serialized = TextOf(name);
        return model;
    }
}
