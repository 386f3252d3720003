/*
 * Gives access to the authored configuration, one property for each kind. A getter fills its
 * backing field through GameContent at the first read and gives the same object from then on; some
 * join two files, and some keep the raw text beside the parsed model. FromContent runs all public
 * getters at once, on the thread StartFiles gives it, so the filled object can be handed over. The
 * mines are private and stay outside that pass: GetConfig reads them when it is first called.
 */
using Tarvello;
using Tarvello.Scriptables;

/// <summary>
/// Everything that authors made for the game beside its numbers. Each is read from its file in content/data when it is first asked
/// for. A feature that has more adds its property in its own folder, as another part of this class.
/// </summary>
public sealed partial class ScriptableObjectConfigsManager
{
    /// <summary>
    /// A value given through init takes the place of the file, since the getter reads only while
    /// the field is null. No lock guards this first read, here or in the properties below.
    /// </summary>
    public ChatEmojisConfig Emojis { get => field ??= GameContent.Record<ChatEmojisConfig>("emojis"); init; }

    public SoulOfTheGodLocalConfig SoulOfTheGodLocalConfig { get => field ??= GameContent.Record<SoulOfTheGodLocalConfig>("soul_look"); init; }

    public EventsMainConfig EventsConfig { get => field ??= EventsMainConfig.FromContent(); init; }

    public SpecialOffersConfiguration InApps { get => field ??= GameContent.Record<SpecialOffersConfiguration>("special_offers"); init; }

    public ItemTemplates Items { get => field ??= new ItemTemplates { Items = GameContent.List<ItemModel>("items") }; init; }

    public FirstPurchaseBonusConfig FirstPurchaseBonusConfig { get => field ??= GameContent.Record<FirstPurchaseBonusConfig>("first_purchase_bonus"); init; }

    public VIPConfig VipConfig { get => field ??= GameContent.Record<VIPConfig>("vip_config"); init; }

    public GameShopConfigurations InGameShopConfig { get => field ??= GameContent.Record<GameShopConfigurations>("game_shops"); init; }

    public StoryLineDatabase StoryLine { get => field ??= GameContent.Record<StoryLineDatabase>("story_line"); init; }

    public FeatureLocksConfig FeatureLocks
    {
        // The same file is taken twice, once parsed and once as raw text, so the two agree.
        get => field ??= new FeatureLocksConfig { Locks = GameContent.Record<FeatureLocksModel>("feature_locks"), SerializedLocks = TextOf("feature_locks") };
        init;
    }

    public GuildShopConfig GuildShop
    {
        get
        {
            if (field != null)
                return field;
            // Two different files meet here: the object comes from "guild_shop_videos", its
            // serialized model from "guild_shop".
            field = GameContent.Record<GuildShopConfig>("guild_shop_videos");
            field.SerializedGuildShopModel = TextOf("guild_shop");
            return field;
        }
        init;
    }

    public ResearchesConfig Researches
    {
        // Researches and ages are separate files but share one config, so the first read of either
        // loads both.
        get => field ??= new ResearchesConfig { Researches = GameContent.List<ResearchModel>("researches"), Ages = GameContent.List<AgeModel>("ages") };
        init;
    }

    public AppReviewReward AppReviewRewardConfig
    {
        get => field ??= new AppReviewReward { Reward = GameContent.Record<RewardModel>("app_review_reward"), Serialized = TextOf("app_review_reward") };
        init;
    }

    public IncomeObjectsConfig IncomeObjects
    {
        get => field ??= new IncomeObjectsConfig { IncomeObjects = GameContent.List<IncomeObjectModel>("income_objects") };
        init;
    }

    public QuestsAndAchievements QuestsAndAchievements
    {
        get => field ??= new QuestsAndAchievements { Quests = GameContent.List<QuestModel>("quests"), Achievements = GameContent.List<AchievementModel>("achievements") };
        init;
    }

    public GuildEmblemsConfigScriptable GuildEmblemsConfigScriptable { get => field ??= GameContent.Record<GuildEmblemsConfigScriptable>("guild_emblems"); init; }

    public NewGuildPartyMilestonesModel GuildPartyMilestonesConfig
    {
        // WithText sets the raw text on the parsed model and hands the model back, which keeps
        // this a single expression.
        get => field ??= WithText(GameContent.Record<NewGuildPartyMilestonesModel>("guild_party_milestones"), "guild_party_milestones");
        init;
    }

    public GluttonyConfigModel GluttonyConfig { get => field ??= GameContent.Record<GluttonyConfigModel>("gluttony"); init; }

    /// <summary>
    /// The order is a contract with GetConfig, which picks by index: 0 fire, 1 green, 2 ice, 3
    /// yellow. The first access reads all four files.
    /// </summary>
    private MineConfig[] Mines => field ??= [.. new[] { "mine_fire", "mine_green", "mine_ice", "mine_yellow" }.Select(GameContent.Record<MineConfig>)];

    /// <summary>Reads all of it now, so that nobody waits for a file later. For a thread beside the game's.</summary>
    public static ScriptableObjectConfigsManager FromContent()
    {
        // Stands before the first read: if it throws, no config is built and the task that
        // StartFiles holds fails.
        GameContent.Files.Check();
        var authored = new ScriptableObjectConfigsManager();
        // Without flags, reflection finds the public properties, also those declared in other
        // parts of the class, so a new one needs no entry here. It must not be an indexer, as none
        // gets an argument. An exception from a getter arrives wrapped in a
        // TargetInvocationException.
        foreach (var property in typeof(ScriptableObjectConfigsManager).GetProperties())
            property.GetValue(authored);
        // The value is dropped; the access is made here so that the work of a first read falls to
        // this thread.
        _ = GameContent.DefaultGameData;
        return authored;
    }

    /// <summary>
    /// Whatever isn't green, ice or yellow gets the fire mine, including numbers without a name.
    /// </summary>
    public MineConfig GetConfig(MineType mineType) => mineType switch
    {
        MineType.Green => Mines[1],
        MineType.Ice => Mines[2],
        MineType.Yellow => Mines[3],
        _ => Mines[0],
    };

    /// <summary>
    /// The cast checks nothing; a number that matches no case ends at the fire mine too.
    /// </summary>
    public MineConfig GetConfig(int mineTypeNumber) => GetConfig((MineType)mineTypeNumber);

    /// <summary>
    /// Only a missing text becomes an empty JSON object; an empty one is passed on as it is.
    /// </summary>
    private static string TextOf(string name) => GameContent.Text(name) ?? "{}";

    private static NewGuildPartyMilestonesModel WithText(NewGuildPartyMilestonesModel model, string name)
    {
        model.Serialized = TextOf(name);
        return model;
    }
}
