namespace Tarvello;

/// <summary>
/// Every remote value that the game reads, with what holds while nobody sets another. The type of a default counts: see
/// <see cref="FirebaseConfig"/>.
/// </summary>
public sealed class FirebaseRemoteDefaultConfig : IFirebaseRemoteConfigDefaultsProvider
{
    public const string REWARDED_VIDEO_SETTING = "rewarded_video_settings";
    public const string REWARDED_VIDEO_MAX_SECONDS_TO_SHOW_BUTTON = "rewarded_video_max_seconds_to_show_button";
    public const string REWARDED_VIDEO_AGE_COOLDOWN = "rewarded_video_age_cooldown";
    public const string SUPPORT_CONTACT_ADRESS = "support_contact_adress";
    public const string ENHANCE_REQ_LVL = "enhance_all_req_lvl";
    public const string ENHANCE_ALL_COST = "enhance_all_cost";
    public const string VIDEO_TICKET_ID = "video_ticket_item_id";
    public const string AD_SKIPPERS_SPECIAL_OFFER = "ad_skippers_offer_id";
    public const string TIME_BETWEEN_MSGS = "time_between_chat_msgs";
    public const string ARE_REEDEEM_CODES_ENABLED = "redeem_codes_enabled";
    public const string MULTIPLIER_FOR_EXTRA_EXP_FORMULA = "extra_exp_formula_mul";
    public const string BOOST_PER_EXTRA_LVL = "boost_per_extra_level";
    public const string BASE_FOR_EXTRA_EXP_FORMULA = "extra_exp_formula_base";
    public const string MIN_LEVEL_FOR_EXTRA_EXP = "extra_level_min_req_lvl";
    public const string TOP_BAR_ICON_TEST = "top_bar_icon_test";
    public const string MAX_GUILD_TAG_CHARS = "max_guild_tag_chars";
    public const string BOARD_CARDS_AMOUNT = "event_cardboard_cards_amount";
    public const string PRICE_FOR_QUESTS_CLAIM_ALL = "quests_claim_all_price";
    public const string GUILD_PARTY_CLOSE_TS = "guild_party_close_ts";
    public const string GUILD_PARTY_OPEN_TS = "guild_party_open_ts";
    public const string SELECT_ALL_BTN_PRICE = "select_all_button_price";
    public const string POST_SPLASHSCREEN_INTERSTITIAL = "is_interstitial_enabled";
    public const string SPECIAL_OFFER_PRICE_INDEX_DECREMENT_TIME = "special_offer_price_index_decrement_time";
    public const string GUILD_PARTY_TIME = "guild_party_time";
    public const string FEATURE_LOCKS_CONFIG = "feature_locks_config";
    public const string GUILD_SHOP_CONFIG = "guild_shop_config";
    public const string APP_REVIEW_REWARD = "app_review_reward";
    public const string GUILD_BASE_EMBLEMS_CONFIG = "guild_base_emblem_config";
    public const string GUILD_PARTY_MILESTONES = "guild_party_milestones";
    public const string GUILD_PARTY_CONFIG = "guild_party_config";

    private readonly Dictionary<string, object> _defaults;

    /// <summary>The configurations that authors made must be loaded by now.</summary>
    public FirebaseRemoteDefaultConfig()
    {
        Log.Info("Initializing the firebase remote config");
        var configs = GameMaster.ScriptableObjectConfigsManager;
        var deployment = Deployment.Current;
        _defaults = new Dictionary<string, object>
        {
            [REWARDED_VIDEO_SETTING] = 1L,
            [REWARDED_VIDEO_MAX_SECONDS_TO_SHOW_BUTTON] = 3600L,
            [REWARDED_VIDEO_AGE_COOLDOWN] = 1800L,
            [SUPPORT_CONTACT_ADRESS] = deployment.SupportAddress,
            ["exp_boost_multiplier_value"] = 50,
            ["exp_boost_video_cooldown"] = 6,
            ["free_stamina_pot_video_cooldown"] = 21600L,
            ["free_stamina_pot_video_amount"] = 3L,
            [ENHANCE_REQ_LVL] = 10,
            [ENHANCE_ALL_COST] = 10,
            [VIDEO_TICKET_ID] = 151,
            [AD_SKIPPERS_SPECIAL_OFFER] = 46,
            [TIME_BETWEEN_MSGS] = 5,
            [ARE_REEDEEM_CODES_ENABLED] = false,
            [MULTIPLIER_FOR_EXTRA_EXP_FORMULA] = 1.05,
            [BOOST_PER_EXTRA_LVL] = 0.05f,
            [BASE_FOR_EXTRA_EXP_FORMULA] = 1000000,
            [MIN_LEVEL_FOR_EXTRA_EXP] = 40,
            [TOP_BAR_ICON_TEST] = 1,
            [MAX_GUILD_TAG_CHARS] = 6,
            [BOARD_CARDS_AMOUNT] = 9,
            [PRICE_FOR_QUESTS_CLAIM_ALL] = 2,
            [GUILD_PARTY_CLOSE_TS] = 1584835200,
            [GUILD_PARTY_OPEN_TS] = 1584835200,
            [SELECT_ALL_BTN_PRICE] = 25,
            [POST_SPLASHSCREEN_INTERSTITIAL] = false,
            [SPECIAL_OFFER_PRICE_INDEX_DECREMENT_TIME] = 604800,
            [GUILD_PARTY_TIME] = 3600,
            [FEATURE_LOCKS_CONFIG] = configs.FeatureLocks.SerializedLocks,
            [GUILD_SHOP_CONFIG] = configs.GuildShop.SerializedGuildShopModel,
            [APP_REVIEW_REWARD] = configs.AppReviewRewardConfig.Serialized,
            [GUILD_BASE_EMBLEMS_CONFIG] = configs.GuildEmblemsConfigScriptable.Serialized,
            [GUILD_PARTY_MILESTONES] = configs.GuildPartyMilestonesConfig.Serialized,
            [FirebaseConfig.TAG_MAX_SDK_KEY] = deployment.AdSdkKey,
            [FirebaseConfig.TAG_MAX_REWARDED_AD_ID_IOS] = "",
            [FirebaseConfig.TAG_MAX_REWARDED_AD_ID_ANDROID] = deployment.RewardedAdUnit,
            [FirebaseConfig.TAG_MAX_BANNER_AD_ID_ANDROID] = deployment.BannerAdUnit,
            [FirebaseConfig.TAG_DATA_COLLECTOR_COMPANY_NAME] = deployment.CompanyName,
            [FirebaseConfig.TAG_PRIVACY_POLICY_LINK] = WebPages.AddressOf(deployment.PrivacyPolicyPage, "privacy"),
            [FirebaseConfig.TAG_TERMS_OF_SERVICE_LINK] = WebPages.AddressOf(deployment.TermsOfServicePage, "terms"),
            [FirebaseConfig.TAG_DO_NOT_SELL_MY_DATA_LINK] = WebPages.AddressOf(deployment.DoNotSellMyDataPage, "do-not-sell"),
        };
        AddDefaultGuildPartyConfig(_defaults);
        foreach (var (key, value) in Features.All.SelectMany(static feature => feature.RemoteDefaults))
            _defaults[key] = value;
    }

    public IReadOnlyDictionary<string, object> GetDefaults() => _defaults;

    public static void AddDefaultGuildPartyConfig(IDictionary<string, object> defaults) =>
        defaults.Add(GUILD_PARTY_CONFIG, GameContent.Text("guild_party_config") ?? "{}");
}
