using QuickAccessButton = Tarvello.QuickAccessMenuBehaviour.QuickAccessButton;

namespace TarvelLogic;

/// <summary>What the device remembers of its player, beside the save: his id and name, how he likes to play, what waits for the server.</summary>
public sealed class Settings
{
    public const string EXP_BOOST_MULTIPLIER_VALUE = "exp_boost_multiplier_value";
    public const string EXP_BOOST_REWARDED_VIDEO_COOLDOWN = "exp_boost_video_cooldown";
    public const string STAMINA_POT_VIDEO_COOLDOWN = "free_stamina_pot_video_cooldown";
    public const string FREE_POTS_FOR_VIDEO_AMOUNT = "free_stamina_pot_video_amount";

    private const string PlayerSaveKey = "gs_player_save";
    private const string UserIdKey = "ffuid";
    private const string NicknameKey = "gs_current_nickname";
    private const string AvatarKey = "gs_current_avatar_id";
    private const string FrameKey = "gs_current_frame_id";
    private const string LastGuildsKey = "last_guilds_24";
    private const string LastGuildsDayKey = "last_guilds_24_day";
    private const string LastEventDrawKey = "gs_event_last_event_collection_draw";
    private const string BuyingModeKey = "gs_buying_mode";
    private const string NotationKey = "gs_currency_notation_v4";
    private const string AutoCollectKey = "gs_is_autocollect_enabled";
    private const string StopperKey = "gs_is_stopper_enabled";
    private const string AutoGuildInviteKey = "gs_is_autoguildinvite_enabled";
    private const string ChatViewKey = "chat_view_ts_";
    private const string EventLogKey = "are_event_log_notifications_enabled";
    private const string VipWaitingKey = "is_vip_waiting_for_registration";
    private const string StaminaPotKey = "player_stamina_pot_ts";
    private const string EmojisKey = "emojis";
    private const string QuickAccessKey = "quick_access_menu";

    private const double SecondsBetweenVipTries = 10;
    private const double SecondsInDay = 86400;

    private static readonly Dictionary<TaskType, (string Name, string Description)> TaskTags = new()
    {
        [TaskType.Research] = ("DAILY_TASK_NAME_RESEARCH", "DAILY_TASK_DESCRIPTION_RESEARCH"),
        [TaskType.Quest] = ("DAILY_TASK_NAME_QUESTS", "DAILY_TASK_DESCRIPTION_QUESTS"),
        [TaskType.CreateIncomeObject] = ("DAILY_TASK_NAME_INCOME_OBJECTS", "DAILY_TASK_DESCRIPTION_INCOME_OBJECTS"),
        [TaskType.TapTap] = ("DAILY_TASK_NAME_TAP_TAP", "DAILY_TASK_DESCRIPTION_TAP_TAP"),
        [TaskType.Donate] = ("DAILY_TASK_NAME_DONATE", "DAILY_TASK_DESCRIPTION_DONATE"),
        [TaskType.SendGift] = ("DAILY_TASK_NAME_GIFT", "DAILY_TASK_DESCRIPTION_SEND_GIFT"),
        [TaskType.CraftItem] = ("DAILY_TASK_NAME_CRAFT", "DAILY_TASK_DESCRIPTION_CRAFT"),
        [TaskType.CollectExperience] = ("DAILY_TASK_NAME_COLLECT_EXP", "DAILY_TASK_DESCRIPTION_COLLECT_EXP"),
        [TaskType.ProcessAeon] = ("DAILY_TASK_NAME_PROCESS_AEON", "DAILY_TASK_DESCRIPTION_PROCESS_AEON"),
        [TaskType.DonateGuildParty] = ("DAILY_TASK_NAME_DONATE_GUILD_PARTY", "DAILY_TASK_DESCRIPTION_DONATE_GUILD_PARTY"),
        [TaskType.MineFloors] = ("DAILY_TASK_NAME_MINE_FLOORS", "DAILY_TASK_DESCRIPTION_MINE_FLOORS"),
        [TaskType.MineDrops] = ("DAILY_TASK_NAME_MINE_DROPS", "DAILY_TASK_DESCRIPTION_MINE_DROPS"),
        [TaskType.BlessFriend] = ("DAILY_TASK_NAME_BLESS_FRIEND", "DAILY_TASK_DESCRIPTION_BLESS_FREIND"),
        [TaskType.StaminaUse] = ("DAILY_TASK_NAME_STAMINA_USE", "DAILY_TASK_DESCRIPTION_STAMINA_USE"),
    };

    private readonly Dictionary<string, double> _chatViewTimestamps = [];
    private (double Experience, double Timestamp)? _storedPlayer;
    private string? _userId;
    private string? _nick;
    private int? _currentAvatarId;
    private int? _currentFrameId;
    private List<string>? _lastGuilds;
    private int? _lastEventCollectionDraw;
    private int? _buyingMode;
    private int? _notation;
    private bool? _isAutoCollectEnabled;
    private bool? _isStopperEnabled;
    private bool? _isAutoGuildInviteEnabled;
    private bool? _areEventLogEnabled;
    private bool? _isVipWaitingForRegistration;
    private double? _staminaPotVidTs;
    private List<int>? _emojis;
    private HashSet<int>? _quickAcces;
    private double _lastTry;

    /// <summary>A second copy of the player's record. It is replaced by one that is ahead in experience or time.</summary>
    public Player? PlayerSave
    {
        get => Load<Player?>(PlayerSaveKey, null);
        set
        {
            if (value == null)
            {
                _storedPlayer = null;
                return;
            }

            if (GameMaster.DontSaveOnAppExit)
                return;
            if (_storedPlayer == null && PlayerSave is { } stored)
                _storedPlayer = (stored.Experience, stored.Timestamp);
            if (_storedPlayer is { } held && held.Experience >= value.Experience && held.Timestamp >= value.Timestamp)
            {
                Log.Info("Skipping assignment of player save to the settings");
                return;
            }

            Save(value, PlayerSaveKey);
            _storedPlayer = (value.Experience, value.Timestamp);
        }
    }

    /// <summary>The id by which the server knows this device's player.</summary>
    public string? UserId
    {
        get => string.IsNullOrEmpty(_userId) ? _userId = Load<string?>(UserIdKey, null) : _userId;
        set => Save(_userId = value, UserIdKey);
    }

    public string? CurrentNickname
    {
        get => string.IsNullOrEmpty(_nick) ? _nick = Load<string?>(NicknameKey, null) : _nick;
        set
        {
            Save(_nick = value, NicknameKey);
            EventManager.OnPlayerNicknameChanged.Invoke();
        }
    }

    /// <summary>Until one is chosen, one of those that everybody has.</summary>
    public int CurrentAvatarId
    {
        get => _currentAvatarId ??= Load(AvatarKey, AnyFreeAvatar());
        set => Save((_currentAvatarId = value).Value, AvatarKey);
    }

    /// <summary>Frames are for VIP players.</summary>
    public int CurrentFrameId
    {
        get => GameManager.Player.IsVip() ? _currentFrameId ??= Load(FrameKey, 0) : 0;
        set => Save((_currentFrameId = value).Value, FrameKey);
    }

    /// <summary>The guilds that the automatic invitation brought the player into within the last 24 hours.</summary>
    public List<string> ListOfGuildIdsThatBeenMemberOfSinceLast24HByAutoInviteByAutoInvite
    {
        get
        {
            _lastGuilds ??= Load<List<string>?>(LastGuildsKey, null) ?? [];
            if (Math.Abs(Timer.Timestamp() - Load(LastGuildsDayKey, 0.0)) >= SecondsInDay)
                _lastGuilds.Clear();
            return _lastGuilds;
        }
        set
        {
            Save(_lastGuilds = value, LastGuildsKey);
            Save(Timer.Timestamp(), LastGuildsDayKey);
        }
    }

    public AgeType LastEventCollectionDraw
    {
        get => (AgeType)(_lastEventCollectionDraw ??= Load(LastEventDrawKey, 0));
        set => Save((_lastEventCollectionDraw = (int)value).Value, LastEventDrawKey);
    }

    public BuyingMode CurrentBuyingMode
    {
        get => GetCurrentBuyingMode();
        set => SetCurrentBuyingMode(value, false);
    }

    public bool IsAutoCollectIcomeModifierEnabled
    {
        get => _isAutoCollectEnabled ??= Load(AutoCollectKey, false);
        set => Save((_isAutoCollectEnabled = value).Value, AutoCollectKey);
    }

    public bool IsStopperEnabled
    {
        get => _isStopperEnabled ??= Load(StopperKey, false);
        set
        {
            Save((_isStopperEnabled = value).Value, StopperKey);
            EventManager.OnStopperSwitchChanged.Invoke();
        }
    }

    public bool IsAutoGuildInviteEnabled
    {
        get => _isAutoGuildInviteEnabled ??= Load(AutoGuildInviteKey, true);
        set => Save((_isAutoGuildInviteEnabled = value).Value, AutoGuildInviteKey);
    }

    public bool AreEventLogNotificationsEnabled
    {
        get => _areEventLogEnabled ??= Load(EventLogKey, true);
        set => Save((_areEventLogEnabled = value).Value, EventLogKey);
    }

    /// <summary>VIP was bought, and the server does not know it yet.</summary>
    public bool IsVipWaitingForRegistration
    {
        get => _isVipWaitingForRegistration ??= Load(VipWaitingKey, false);
        set => Save((_isVipWaitingForRegistration = value).Value, VipWaitingKey);
    }

    public double StaminaPotionVideoTs
    {
        get => _staminaPotVidTs ??= Load(StaminaPotKey, 0.0);
        set => Save((_staminaPotVidTs = value).Value, StaminaPotKey);
    }

    public List<int> Emojis => _emojis ??= Load<List<int>?>(EmojisKey, null) ?? [];

    /// <summary>Numbers of <see cref="QuickAccessButton"/>.</summary>
    public HashSet<int> QuickAccessMenu => _quickAcces ??= Load<HashSet<int>?>(QuickAccessKey, null) ?? [(int)QuickAccessButton.Chat];

    /// <summary>What it costs in gems not to wait.</summary>
    public static int GetCostForTime(int seconds) => seconds switch
    {
        <= 1800 => Math.Max(1, seconds / 60),
        <= 3600 => seconds / 120 + 15,
        _ => seconds / 180 + 25,
    };

    public BuyingMode GetCurrentBuyingMode() => (BuyingMode)(_buyingMode ??= Load(BuyingModeKey, (int)BuyingMode.Max));

    /// <param name="fireEvent">Nobody listens: the screen that changes the mode shows it itself.</param>
    public void SetCurrentBuyingMode(BuyingMode value, bool fireEvent) => Save((_buyingMode = (int)value).Value, BuyingModeKey);

    public CurrencyNotation GetCurrencyNotation() => (CurrencyNotation)(_notation ??= Load(NotationKey, (int)CurrencyNotation.Metric));

    public void SetCurrencyNotation(CurrencyNotation value)
    {
        Save((_notation = (int)value).Value, NotationKey);
        // The framework writes numbers too, and remembers the same key.
        OrrisKit.GameMaster.Settings?.SetCurrencyNotation((OrrisKit.CurrencyNotation)value);
        EventManager.OnNotationTypeChanged.Invoke();
    }

    public string GetTaskName(TaskType type) => GameManager.Language.Get(TaskTags[type].Name);

    public string GetTaskDescription(TaskType type, params object?[] par) => GameManager.Language.Get(TaskTags[type].Description, par);

    public double GetLastChatViewTimestamp(string chatId)
    {
        if (!_chatViewTimestamps.TryGetValue(chatId, out var timestamp))
            _chatViewTimestamps[chatId] = timestamp = Load(ChatViewKey + chatId, 0.0);
        return timestamp;
    }

    public void SetLastChatViewTimestamp(string chatId, double ts)
    {
        _chatViewTimestamps[chatId] = ts;
        Save(ts, ChatViewKey + chatId);
    }

    public void AddEmoji(int id)
    {
        if (Emojis.Contains(id))
            return;
        Emojis.Add(id);
        Save(Emojis, EmojisKey);
    }

    public void SwitchQuickAccessMenuBtn(QuickAccessButton type)
    {
        if (!QuickAccessMenu.Remove((int)type))
            QuickAccessMenu.Add((int)type);
        Save(QuickAccessMenu, QuickAccessKey);
        EventManager.OnQuickMenuStateChanged.Invoke();
    }

    public void ExtendVipStarterPackValidity() => ExtendVipValidity(true);

    /// <summary>Tells the server of a bought VIP status, again and again until it has heard.</summary>
    public void ExtendVipValidity(bool isStarterPack)
    {
        var now = Timer.Timestamp();
        if (!IsVipWaitingForRegistration || Math.Abs(now - _lastTry) <= SecondsBetweenVipTries)
            return;
        _lastTry = now;
        if (isStarterPack)
            new SetVipStarterpackStatusRequest(OnVipAnswered).Send();
        else
            new SetVipStatusRequest(OnVipAnswered).Send();
    }

    private static T Load<T>(string key, T defaultValue) => GameManager.PlayerData.Load(key, defaultValue);

    private static void Save<T>(T value, string key) => GameManager.PlayerData.Save(value, key);

    private static int AnyFreeAvatar() =>
        GameManager.Config?.AlwaysUnlockedAvatars is { Count: > 0 } avatars ? avatars[Luck.Dice.Next(avatars.Count)] : 0;

    private void OnVipAnswered(RequestResponse? reply)
    {
        var isRegistered = reply is { Status: ResponseStatus.Ok };
        if (isRegistered)
            IsVipWaitingForRegistration = false;
        AlertManager.Show(isRegistered ? "VIP_SIGNED_INFORMATION" : "VIP_IS_WAITING_FOR_REGISTRATION");
        EventManager.OnVipExtended.Invoke();
        EventManager.OnFrameChanged.Invoke();
    }
}
