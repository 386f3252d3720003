/*
 * Keeps the game's small remembered values on the device, and gives access to the save and to the
 * content that comes with the game. A remembered value is a Setting with its own key and default,
 * read at the first use and stored at every assignment; a property here forwards to it. The text
 * of the save goes through SavedGames, while fresh content comes from GameContent. While
 * GameMaster.DontSaveOnAppExit is set, GameSave and Prem ignore what is assigned to them, but the
 * other settings are still written.
 */
namespace Tarvello;

/// <summary>
/// What the device remembers for the game, beside the save itself (see <see cref="SavedGames"/>). A feature that remembers more adds
/// its <see cref="Setting{T}"/> in its own folder, as another part of this class.
/// </summary>
public sealed partial class Settings : GameplaySettings
{
    /// <summary>The oldest shown offers are forgotten in one go when the list is full.</summary>
    private const int MostShownOffers = 30;
    private const int ForgottenOffers = 10;

    private readonly Setting<HashSet<int>> _displayedSpecies = new("player_displayed_unlocked_species", []);
    private readonly Setting<bool> _cheatSpecialOffers = new("cheat_special_offers_enabled", false);
    private readonly Setting<AudioSnapshots> _audioSnapshot = new("player_audio", AudioSnapshots.Default);
    private readonly Setting<bool> _askedForNotifications = new("player_asked_for_notifications", false);
    private readonly Setting<string> _chosenLanguage = new("player_chosen_language", "10");
    /// <summary>
    /// The key speaks of enabled notifications, but the set holds those that are switched off. Keep
    /// the key as it is spelled: under another one, a stored set would no longer be found.
    /// </summary>
    private readonly Setting<HashSet<int>> _disabledNotifications = new("enabled_notifiactions", []);
    private readonly Setting<List<int>> _shownOffers = new("shown_offers", []);
    private readonly Setting<HashSet<int>> _seenItems = new("inventory_seen_items", []);
    private readonly Setting<HashSet<int>> _seenTrophies = new("inventory_seen_trophies", []);
    private readonly Setting<HashSet<int>> _seenAvatars = new("inventory_seen_avatars", []);
    private readonly Setting<HashSet<string>> _sentEvents = new("sent_analytic_events", []);
    private readonly Setting<bool> _skillTokenReceived = new("is_skill_token_received", false);
    private readonly Setting<bool> _gdprAccepted = new("is_gdpr_accepted", false);
    private readonly Setting<bool> _logging = new("is_IsLoggingEnabled", false);
    private readonly Setting<HashSet<int>> _hiddenCrafts = new("hidden_crafts", []);
    /// <summary>
    /// The event fires after every assignment, even one that leaves the timestamp as it was,
    /// because Setting doesn't compare the old value with the new.
    /// </summary>
    private readonly Setting<double> _dailyTaskView = new("daily_task_view_timestamp", 0, static () => GameMaster.Events.DailyTasksViewed.Invoke());
    /// <summary>
    /// Holds the interface's offset and not the slider's value: a slider at 0.5 is stored as -50.
    /// </summary>
    private readonly Setting<double> _topBarPosition = new("top_bar_position", 0);
    private readonly Setting<double> _ageAdView = new("age_ad_view_timestamp", 0);
    private readonly Setting<double> _starterPackView = new("starter_pack_view_timestamp", 0);
    private readonly Setting<string?> _messagingToken = new("firebase_msg_token", null);
    private readonly Setting<double> _prem = new("playerpcur", 0);
    /// <summary>
    /// Not a Setting, so a change lasts only as long as this object and the next start begins with
    /// true again.
    /// </summary>
    private bool _areFakeRewardedAdsEnabled = true;

    /// <summary>
    /// Setting keeps and stores the new value before it runs the callback, so a callback that reads
    /// the switch back already gets the new state. Music relies on the same order.
    /// </summary>
    internal Setting<bool> Sound { get; } = new("is_sound_enabled", true, AudioManagerBehaviour.LoadFromSettings);

    internal Setting<bool> Music { get; } = new("is_music_enabled", true, AudioManagerBehaviour.LoadFromSettings);

    internal Setting<bool> LowBatteryUsage { get; } = new("are_low_battery_usage_enabled", false, GameMaster.RefreshBatteryUsage);

    internal Setting<bool> Clouds { get; } = new("are_clouds_active", true, static () => EventManager.OnCloudSettingsChanged.Invoke());

    /// <summary>
    /// The callback reaches the value through GameMaster.Settings, because an initializer can't use
    /// the instance that is being made.
    /// </summary>
    internal Setting<bool> AutoresearchNotifications { get; } = new("ingame_notifications", true,
        static () => GameMaster.InGameNotificationsManger.SetNotifications(GameMaster.Settings.AreAutoresearchNotificationsEnabled));

    internal SavedGames SavedGames { get; } = new();

    /// <summary>The text of the whole save.</summary>
    public string? GameSave
    {
        get => SavedGames.Read();
        set
        {
            // A refused write is silent: the setter returns as usual, and the getter goes on
            // reading what SavedGames has. Who must be certain asks IsInSave.
            if (!GameMaster.DontSaveOnAppExit)
                SavedGames.Write(value);
        }
    }

    /// <summary>The save of a new game, which is also the newest content.</summary>
    public string? FreshestGameModels => GameContent.DefaultGameData;

    public string? FreshIaoff => GameContent.Text("iaoff");

    /// <summary>The daily login calendar.</summary>
    public string? FreshCalendar => GameContent.Text("daily_login_calendar");

    /// <summary>
    /// Parses the text again at every read and returns a new object, so keep the result instead of
    /// reading this in a loop. It is null when the content has no such text.
    /// </summary>
    public GameShopConfigurations? ShopConfigs =>
        GameContent.Text("game_shops") is { } text ? GameMaster.Serializer.Deserialize<GameShopConfigurations>(text) : null;

    /// <summary>
    /// The getter hands out the kept set itself. Adding to it changes the value in memory but
    /// stores nothing until the set is assigned back; the other lists and sets here follow the same
    /// rule.
    /// </summary>
    public HashSet<int> DisplayedSpecies { get => _displayedSpecies.Value; set => _displayedSpecies.Value = value; }

    public bool CheatSpecialOffersEnabled { get => _cheatSpecialOffers.Value; set => _cheatSpecialOffers.Value = value; }

    public AudioSnapshots AudioSnapshot { get => _audioSnapshot.Value; set => _audioSnapshot.Value = value; }

    public bool WasPlayerAskedForPushNotificationsOnIos { get => _askedForNotifications.Value; set => _askedForNotifications.Value = value; }

    public bool IsLowBatteryUsageEnabled { get => LowBatteryUsage.Value; set => LowBatteryUsage.Value = value; }

    public string CurrentLanguage { get => _chosenLanguage.Value; set => _chosenLanguage.Value = value; }

    /// <summary>The kinds of local notifications that the player switched off.</summary>
    public HashSet<int> DisabledNotifications { get => _disabledNotifications.Value; set => _disabledNotifications.Value = value; }

    public bool AreAutoresearchNotificationsEnabled { get => AutoresearchNotifications.Value; set => AutoresearchNotifications.Value = value; }

    public bool AreCloudsEnabled { get => Clouds.Value; set => Clouds.Value = value; }

    public bool IsSoundEnabled { get => Sound.Value; set => Sound.Value = value; }

    public bool IsMusicEnabled { get => Music.Value; set => Music.Value = value; }

    public List<int> IdsOfShownOffers { get => _shownOffers.Value; set => _shownOffers.Value = value; }

    public HashSet<int> SeenItems { get => _seenItems.Value; set => _seenItems.Value = value; }

    public HashSet<int> SeenTrophies { get => _seenTrophies.Value; set => _seenTrophies.Value = value; }

    public HashSet<int> SeenAvatars { get => _seenAvatars.Value; set => _seenAvatars.Value = value; }

    public HashSet<string> SentEvents { get => _sentEvents.Value; set => _sentEvents.Value = value; }

    public bool IsSkillTokenReceived { get => _skillTokenReceived.Value; set => _skillTokenReceived.Value = value; }

    public bool IsGDPRAccepted { get => _gdprAccepted.Value; set => _gdprAccepted.Value = value; }

    public bool IsLoggingEnabled { get => _logging.Value; set => _logging.Value = value; }

    public HashSet<int> HiddenCrafts { get => _hiddenCrafts.Value; set => _hiddenCrafts.Value = value; }

    public double DailyTaskViewTimestamp { get => _dailyTaskView.Value; set => _dailyTaskView.Value = value; }

    public double TopBarPosition { get => _topBarPosition.Value; set => _topBarPosition.Value = value; }

    public double AgeAdViewTimestamp { get => _ageAdView.Value; set => _ageAdView.Value = value; }

    /// <summary>When the first crown was last offered by itself.</summary>
    public double StarterPackViewTimestamp { get => _starterPackView.Value; set => _starterPackView.Value = value; }

    public string? MessagingToken { get => _messagingToken.Value; set => _messagingToken.Value = value; }

    /// <summary>The premium balance once more, beside the save.</summary>
    public double Prem
    {
        get => _prem.Value;
        set
        {
            // The same condition as for GameSave, so that the balance and the save stop being
            // written together.
            if (!GameMaster.DontSaveOnAppExit)
                _prem.Value = value;
        }
    }

    /// <summary>Test builds may take a reward without watching the video.</summary>
    public bool IsFakeRewardedVideoEnabled
    {
        // Both must hold: setting this to true has no effect on a device that doesn't count as a
        // development one.
        get => _areFakeRewardedAdsEnabled && GameMaster.Device.IsDevelopment();
        set => _areFakeRewardedAdsEnabled = value;
    }

    /// <summary>Asks the disk, which may have refused the last save.</summary>
    public bool IsInSave(string text) => SavedGames.Holds(text);

    /// <summary>The save before a player from the cloud takes its place.</summary>
    public void SetSaveAside() => SavedGames.SetAside("cloud");

    /// <summary>An older game drops what it doesn't know of a newer one's save.</summary>
    public void KeepSaveOfNewerGame(int? version)
    {
        // A null version compares as false, so a save without a version is not set aside. With
        // content version 12, a save of version 13 is set aside and one of version 12 is not.
        if (version > GameContent.Version)
            SavedGames.SetAside("older_game");
    }

    public void MarkOfferAsShown(int id)
    {
        var shown = IdsOfShownOffers;
        // New ids go to the end, so the oldest are at the front. At 30 entries the first 10 go, 20
        // stay, and the new one makes 21. An id that is shown twice takes two places.
        if (shown.Count >= MostShownOffers)
            shown.RemoveRange(0, ForgottenOffers);
        shown.Add(id);
        // It is the same list as before, but only this assignment stores it on the device.
        IdsOfShownOffers = shown;
    }
}
