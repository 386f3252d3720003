namespace Tarvello;

/// <summary>What the device remembers for the game, beside the save itself (see <see cref="SavedGames"/>).</summary>
public sealed class Settings : GameplaySettings
{
    private const string TAG_DISPLAYED_SPECIES = "player_displayed_unlocked_species";
    private const string TAG_CHEAT_SPECIAL_OFFERS = "cheat_special_offers_enabled";
    private const string TAG_AUDIO = "player_audio";
    private const string TAG_ASKED_FOR_NOTIFICATIONS = "player_asked_for_notifications";
    private const string TAG_LOW_BATTERY_USAGE = "are_low_battery_usage_enabled";
    private const string TAG_CHOSEN_LANGUAGE = "player_chosen_language";
    private const string TAG_SOUND_ENABLED = "is_sound_enabled";
    private const string TAG_MUSIC_ENABLED = "is_music_enabled";
    private const string TAG_SHOWN_OFFERS = "shown_offers";
    private const string TAG_INGAME_NOTIFICATIONS_ENABLED = "ingame_notifications";
    private const string TAG_CLOUD_ACTIVE = "are_clouds_active";
    private const string DisabledNotificationsKey = "enabled_notifiactions";
    private const string SeenItemsKey = "inventory_seen_items";
    private const string SeenTrophiesKey = "inventory_seen_trophies";
    private const string SeenAvatarsKey = "inventory_seen_avatars";
    private const string SentEventsKey = "sent_analytic_events";
    private const string SkillTokenKey = "is_skill_token_received";
    private const string GdprKey = "is_gdpr_accepted";
    private const string LoggingKey = "is_IsLoggingEnabled";
    private const string HiddenCraftsKey = "hidden_crafts";
    private const string DailyTaskViewKey = "daily_task_view_timestamp";
    private const string TopBarPositionKey = "top_bar_position";
    private const string AgeAdViewKey = "age_ad_view_timestamp";
    private const string MessagingTokenKey = "firebase_msg_token";
    private const string PremKey = "playerpcur";

    /// <summary>The oldest shown offers are forgotten in one go when the list is full.</summary>
    private const int MostShownOffers = 30;
    private const int ForgottenOffers = 10;

    private readonly SavedGames _savedGames = new();
    private HashSet<int>? _displayedSpecies;
    private HashSet<int>? _disabledNotifications;
    private List<int>? _shownOffers;
    private HashSet<int>? _seenItems;
    private HashSet<int>? _seenTrophies;
    private HashSet<int>? _seenAvatars;
    private HashSet<string>? _sentEvents;
    private bool? _isGDPRAccepted;
    private HashSet<int>? _hiddenCrafts;
    private double? _ageAdViewTimestamp;
    private bool _areFakeRewardedAdsEnabled = true;
    private string? _msgToken;
    private double? _prem;

    /// <summary>The text of the whole save.</summary>
    public string? GameSave
    {
        get => _savedGames.Read();
        set
        {
            if (!GameMaster.DontSaveOnAppExit)
                _savedGames.Write(value);
        }
    }

    /// <summary>The save of a new game, which is also the newest content.</summary>
    public string? FreshestGameModels => GameContent.DefaultGameData;

    public string? FreshIaoff => GameContent.Text("iaoff");

    /// <summary>The daily login calendar.</summary>
    public string? FreshCalendar => GameContent.Text("daily_login_calendar");

    public GameShopConfigurations? ShopConfigs =>
        GameContent.Text("game_shops") is { } text ? GameMaster.Serializer.Deserialize<GameShopConfigurations>(text) : null;

    public HashSet<int> DisplayedSpecies
    {
        get => _displayedSpecies ??= LoadSet<int>(TAG_DISPLAYED_SPECIES);
        set => Save(_displayedSpecies = value, TAG_DISPLAYED_SPECIES);
    }

    public bool CheatSpecialOffersEnabled
    {
        get => Load(TAG_CHEAT_SPECIAL_OFFERS, false);
        set => Save(value, TAG_CHEAT_SPECIAL_OFFERS);
    }

    public AudioSnapshots AudioSnapshot
    {
        get => Load(TAG_AUDIO, AudioSnapshots.Default);
        set => Save(value, TAG_AUDIO);
    }

    public bool WasPlayerAskedForPushNotificationsOnIos
    {
        get => Load(TAG_ASKED_FOR_NOTIFICATIONS, false);
        set => Save(value, TAG_ASKED_FOR_NOTIFICATIONS);
    }

    public bool IsLowBatteryUsageEnabled
    {
        get => Load(TAG_LOW_BATTERY_USAGE, false);
        set => Save(value, TAG_LOW_BATTERY_USAGE);
    }

    public string CurrentLanguage
    {
        get => Load(TAG_CHOSEN_LANGUAGE, "10");
        set => Save(value, TAG_CHOSEN_LANGUAGE);
    }

    /// <summary>The kinds of local notifications that the player switched off.</summary>
    public HashSet<int> DisabledNotifications
    {
        get => _disabledNotifications ??= LoadSet<int>(DisabledNotificationsKey);
        set => Save(_disabledNotifications = value, DisabledNotificationsKey);
    }

    public bool AreAutoresearchNotificationsEnabled
    {
        get => Load(TAG_INGAME_NOTIFICATIONS_ENABLED, true);
        set
        {
            GameMaster.InGameNotificationsManger.SetNotifications(value);
            Save(value, TAG_INGAME_NOTIFICATIONS_ENABLED);
        }
    }

    public bool AreCloudsEnabled
    {
        get => Load(TAG_CLOUD_ACTIVE, true);
        set => Save(value, TAG_CLOUD_ACTIVE);
    }

    public bool IsSoundEnabled
    {
        get => Load(TAG_SOUND_ENABLED, true);
        set
        {
            Save(value, TAG_SOUND_ENABLED);
            AudioManagerBehaviour.LoadFromSettings();
        }
    }

    public bool IsMusicEnabled
    {
        get => Load(TAG_MUSIC_ENABLED, true);
        set
        {
            Save(value, TAG_MUSIC_ENABLED);
            AudioManagerBehaviour.LoadFromSettings();
        }
    }

    public List<int> IdsOfShownOffers
    {
        get => _shownOffers ??= Load<List<int>?>(TAG_SHOWN_OFFERS, null) ?? [];
        set => Save(_shownOffers = value, TAG_SHOWN_OFFERS);
    }

    public HashSet<int> SeenItems
    {
        get => _seenItems ??= LoadSet<int>(SeenItemsKey);
        set => Save(_seenItems = value, SeenItemsKey);
    }

    public HashSet<int> SeenTrophies
    {
        get => _seenTrophies ??= LoadSet<int>(SeenTrophiesKey);
        set => Save(_seenTrophies = value, SeenTrophiesKey);
    }

    public HashSet<int> SeenAvatars
    {
        get => _seenAvatars ??= LoadSet<int>(SeenAvatarsKey);
        set => Save(_seenAvatars = value, SeenAvatarsKey);
    }

    public HashSet<string> SentEvents
    {
        get => _sentEvents ??= LoadSet<string>(SentEventsKey);
        set => Save(_sentEvents = value, SentEventsKey);
    }

    public bool IsSkillTokenReceived
    {
        get => Load(SkillTokenKey, false);
        set => Save(value, SkillTokenKey);
    }

    public bool IsGDPRAccepted
    {
        get => _isGDPRAccepted ??= Load(GdprKey, false);
        set => Save((_isGDPRAccepted = value).Value, GdprKey);
    }

    public bool IsLoggingEnabled
    {
        get => Load(LoggingKey, false);
        set => Save(value, LoggingKey);
    }

    public HashSet<int> HiddenCrafts
    {
        get => _hiddenCrafts ??= LoadSet<int>(HiddenCraftsKey);
        set => Save(_hiddenCrafts = value, HiddenCraftsKey);
    }

    public double DailyTaskViewTimestamp
    {
        get => Load(DailyTaskViewKey, 0.0);
        set
        {
            Save(value, DailyTaskViewKey);
            GameMaster.Events.DailyTasksViewed?.Invoke();
        }
    }

    public double TopBarPosition
    {
        get => Load(TopBarPositionKey, 0.0);
        set => Save(value, TopBarPositionKey);
    }

    public double AgeAdViewTimestamp
    {
        get => _ageAdViewTimestamp ??= Load(AgeAdViewKey, 0.0);
        set => Save((_ageAdViewTimestamp = value).Value, AgeAdViewKey);
    }

    public string? MessagingToken
    {
        get => _msgToken ??= Load<string?>(MessagingTokenKey, null);
        set => Save(_msgToken = value, MessagingTokenKey);
    }

    /// <summary>The premium balance once more, beside the save.</summary>
    public double Prem
    {
        get => _prem ??= Load(PremKey, 0.0);
        set
        {
            if (!GameMaster.DontSaveOnAppExit && value != Prem)
                Save((_prem = value).Value, PremKey);
        }
    }

    /// <summary>Test builds may take a reward without watching the video.</summary>
    public bool IsFakeRewardedVideoEnabled
    {
        get => _areFakeRewardedAdsEnabled && GameMaster.Device.IsDevelopment();
        set => _areFakeRewardedAdsEnabled = value;
    }

    /// <summary>Sets the newest save aside, because it can't be read, and answers with the next best.</summary>
    public string? FallBackToOlderSave() => _savedGames.ReadOlder();

    /// <summary>Asks the disk, which may have refused the last save.</summary>
    public bool IsInSave(string text) => _savedGames.Holds(text);

    /// <summary>The save before a player from the cloud takes its place.</summary>
    public void SetSaveAside() => _savedGames.SetAside("cloud");

    /// <summary>An older game drops what it doesn't know of a newer one's save.</summary>
    public void KeepSaveOfNewerGame(int? version)
    {
        if (version > GameContent.Version)
            _savedGames.SetAside("older_game");
    }

    public void MarkOfferAsShown(int id)
    {
        var shown = IdsOfShownOffers;
        if (shown.Count >= MostShownOffers)
            shown.RemoveRange(0, ForgottenOffers);
        shown.Add(id);
        IdsOfShownOffers = shown;
    }

    private static HashSet<T> LoadSet<T>(string key) => Load<HashSet<T>?>(key, null) ?? [];
}
