using Tarvello.Contract;
using QuickAccessButton = Tarvello.QuickAccessMenuBehaviour.QuickAccessButton;

namespace TarvelLogic;

/// <summary>What the device remembers of its player, beside the save: his id and name, how he likes to play, what waits for the server.</summary>
public sealed partial class Settings
{
    public const string EXP_BOOST_MULTIPLIER_VALUE = "exp_boost_multiplier_value";
    public const string EXP_BOOST_REWARDED_VIDEO_COOLDOWN = "exp_boost_video_cooldown";
    public const string STAMINA_POT_VIDEO_COOLDOWN = "free_stamina_pot_video_cooldown";
    public const string FREE_POTS_FOR_VIDEO_AMOUNT = "free_stamina_pot_video_amount";

    private const string UserIdKey = "ffuid";
    private const string NameKey = "gs_current_nickname";
    private const string PlayerSaveKey = "gs_player_save";
    private const string ChatViewKey = "chat_view_ts_";

    private const double SecondsBetweenVipTries = 10;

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
    private readonly Setting<string?> _userId = new(PlatformServices.Current.Server.KeyOf(UserIdKey), null);
    private readonly Setting<string?> _nick = new(PlatformServices.Current.Server.KeyOf(NameKey), null, static () => EventManager.OnPlayerNicknameChanged.Invoke());
    private readonly Setting<string?> _nickAtHome = new(NameKey, null);
    private readonly Setting<double> _nickQuestion = new("gs_nickname_asked_ts", 0);
    private readonly Setting<int> _nickQuestions = new("gs_nickname_asked", 0);
    private readonly Setting<int> _avatar = new("gs_current_avatar_id", 0);
    private readonly Setting<int> _frame = new("gs_current_frame_id", 0);
    private readonly Setting<List<string>> _lastGuilds = new("last_guilds_24", []);
    private readonly Setting<double> _lastGuildsDay = new("last_guilds_24_day", 0);
    private readonly Setting<int> _lastEventCollectionDraw = new("gs_event_last_event_collection_draw", 0);
    private readonly Setting<int> _buyingMode = new("gs_buying_mode", (int)BuyingMode.Max);
    private readonly Setting<int> _notation = new("gs_currency_notation_v4", (int)CurrencyNotation.Metric);
    private readonly Setting<bool> _vipWaiting = new("is_vip_waiting_for_registration", false);
    private readonly Setting<double> _staminaPotionVideo = new("player_stamina_pot_ts", 0);
    private readonly Setting<List<int>> _emojis = new("emojis", []);
    private readonly Setting<HashSet<int>> _quickAccess = new("quick_access_menu", [(int)QuickAccessButton.Chat], static () =>
        EventManager.OnQuickMenuStateChanged.Invoke());
    private SaveProgress? _storedPlayer;
    private double _lastTry;

    internal Setting<bool> AutoCollect { get; } = new("gs_is_autocollect_enabled", false);

    internal Setting<bool> Stopper { get; } = new("gs_is_stopper_enabled", false, static () => EventManager.OnStopperSwitchChanged.Invoke());

    internal Setting<bool> AutoGuildInvite { get; } = new("gs_is_autoguildinvite_enabled", true);

    internal Setting<bool> EventLogNotifications { get; } = new("are_event_log_notifications_enabled", true);

    /// <summary>A second copy of the player's record. A record from the server replaces it only when that is ahead.</summary>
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
                _storedPlayer = stored.Progress;
            // The one who plays always replaces it: after a crash it may hold a moment that the save never reached.
            if (_storedPlayer is { } held && value != GameManager.PlayerOrNone && !SaveOrder.IsAhead(value.Progress, held))
            {
                Log.Info("Skipping assignment of player save to the settings");
                return;
            }

            Save(value, PlayerSaveKey);
            _storedPlayer = value.Progress;
        }
    }

    /// <summary>The id by which the server knows this device's player.</summary>
    public string? UserId { get => _userId.Value; set => _userId.Value = value; }

    /// <summary>Who has no name on the server that he visits brings along the one that he has at home.</summary>
    public string? CurrentNickname { get => _nick.Value ?? _nickAtHome.Value; set => _nick.Value = value; }

    /// <summary>The day on which the player was last asked for his name.</summary>
    public double NicknameQuestionTs { get => _nickQuestion.Value; set => _nickQuestion.Value = value; }

    /// <summary>How often he was asked.</summary>
    public int NicknameQuestions { get => _nickQuestions.Value; set => _nickQuestions.Value = value; }

    /// <summary>Until one is chosen, one of those that everybody has: drawn once, then his.</summary>
    public int CurrentAvatarId
    {
        get
        {
            if (_avatar.Value == 0 && AnyFreeAvatar() is > 0 and var drawn)
                _avatar.Value = drawn;
            return _avatar.Value;
        }
        set => _avatar.Value = value;
    }

    /// <summary>Frames are for VIP players.</summary>
    public int CurrentFrameId { get => GameManager.Player.IsVip() ? _frame.Value : 0; set => _frame.Value = value; }

    /// <summary>The guilds that the automatic invitation brought the player into within the last 24 hours.</summary>
    public List<string> ListOfGuildIdsThatBeenMemberOfSinceLast24HByAutoInviteByAutoInvite
    {
        get
        {
            if (Math.Abs(Timer.Timestamp() - _lastGuildsDay.Value) >= OnceADay.Day)
                _lastGuilds.Value.Clear();
            return _lastGuilds.Value;
        }
        set
        {
            _lastGuilds.Value = value;
            _lastGuildsDay.Value = Timer.Timestamp();
        }
    }

    public AgeType LastEventCollectionDraw { get => (AgeType)_lastEventCollectionDraw.Value; set => _lastEventCollectionDraw.Value = (int)value; }

    public BuyingMode CurrentBuyingMode { get => GetCurrentBuyingMode(); set => SetCurrentBuyingMode(value, false); }

    public bool IsAutoCollectIcomeModifierEnabled { get => AutoCollect.Value; set => AutoCollect.Value = value; }

    public bool IsStopperEnabled { get => Stopper.Value; set => Stopper.Value = value; }

    public bool IsAutoGuildInviteEnabled { get => AutoGuildInvite.Value; set => AutoGuildInvite.Value = value; }

    public bool AreEventLogNotificationsEnabled { get => EventLogNotifications.Value; set => EventLogNotifications.Value = value; }

    /// <summary>VIP was bought, and the server does not know it yet.</summary>
    public bool IsVipWaitingForRegistration { get => _vipWaiting.Value; set => _vipWaiting.Value = value; }

    public double StaminaPotionVideoTs { get => _staminaPotionVideo.Value; set => _staminaPotionVideo.Value = value; }

    public List<int> Emojis => _emojis.Value;

    /// <summary>Numbers of <see cref="QuickAccessButton"/>.</summary>
    public HashSet<int> QuickAccessMenu => _quickAccess.Value;

    /// <summary>What it costs in gems not to wait.</summary>
    public static int GetCostForTime(int seconds) => seconds switch
    {
        <= 1800 => Math.Max(1, seconds / 60),
        <= 3600 => seconds / 120 + 15,
        _ => seconds / 180 + 25,
    };

    public BuyingMode GetCurrentBuyingMode() => (BuyingMode)_buyingMode.Value;

    /// <param name="fireEvent">Without effect: the screen that changes the mode shows it itself.</param>
    public void SetCurrentBuyingMode(BuyingMode value, bool fireEvent) => _buyingMode.Value = (int)value;

    public CurrencyNotation GetCurrencyNotation() => (CurrencyNotation)_notation.Value;

    public void SetCurrencyNotation(CurrencyNotation value)
    {
        _notation.Value = (int)value;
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
        _emojis.Save();
    }

    public void SwitchQuickAccessMenuBtn(QuickAccessButton type)
    {
        if (!QuickAccessMenu.Remove((int)type))
            QuickAccessMenu.Add((int)type);
        _quickAccess.Save();
    }

    public void ExtendVipStarterPackValidity() => ExtendVipValidity(true);

    /// <summary>Tells the server of a bought VIP status, again and again until it has heard.</summary>
    public void ExtendVipValidity(bool isStarterPack)
    {
        var now = Timer.Timestamp();
        if (!IsVipWaitingForRegistration || Math.Abs(now - _lastTry) <= SecondsBetweenVipTries)
            return;
        _lastTry = now;
        // Who asks again doesn't know what was bought.
        if (isStarterPack || GameManager.PlayerOrNone?.VipStatus == VipStatusType.StarterPackClaimed)
            new SetVipStarterpackStatusRequest(OnVipAnswered).Send();
        else
            new SetVipStatusRequest(OnVipAnswered).Send();
    }

    /// <summary>The account on this server is no more. What the game remembers beside it stays.</summary>
    internal void ForgetAccount()
    {
        foreach (var key in new[] { UserIdKey, NameKey })
            GameplaySettings.DeleteKey(PlatformServices.Current.Server.KeyOf(key));
    }

    private static T Load<T>(string key, T defaultValue) => GameManager.PlayerData.Load(key, defaultValue);

    private static void Save<T>(T value, string key) => GameManager.PlayerData.Save(value, key);

    private static int AnyFreeAvatar() =>
        GameManager.ConfigOrNone?.AlwaysUnlockedAvatars is { Count: > 0 } avatars ? avatars[Luck.Dice.Next(avatars.Count)] : 0;

    private void OnVipAnswered(RequestResponse? reply)
    {
        var isRegistered = reply is { Status: ResponseStatus.Ok };
        if (isRegistered)
            IsVipWaitingForRegistration = false;
        new Alert(isRegistered ? "VIP_SIGNED_INFORMATION" : "VIP_IS_WAITING_FOR_REGISTRATION").Raise();
        EventManager.OnVipExtended.Invoke();
        EventManager.OnFrameChanged.Invoke();
    }
}
