namespace TarvelLogic;

/// <summary>
/// The root of the game's model: it makes every model once, hands them out, and moves them on each frame. It comes into being
/// when it is first asked for. What the host registers and what a save brings is missing until then.
/// </summary>
public sealed partial class GameManager
{
    private const double SECONDS_BETWEEN_SAVES = 30;
    private const double TIME_BETWEEN_UPDATE = 0.1f;

    /// <summary>Between two frames no boost ends unnoticed. Beyond this the window was out of sight, the computer slept or a mini-game ran.</summary>
    private const double LongestFrame = 1;

    private static readonly PerGame<GameManager?> Running = new(end: static game => game?.End());

    private readonly Species _species = new();
    private readonly Quests _quests = new(null, true);
    private readonly Pocket _pocket = new();
    private readonly Backend _backend = new();
    private readonly Researches _researches = new(null, true);
    private readonly IncomeObjects _incomeObjects = new(null, true);
    private readonly DynamicIncomeModyfiers _dynamicIncomeModyfiers = new();
    private readonly Ages _ages = new(null, true);
    private readonly Items _items = new(null, true);
    private readonly Settings _settings = new();
    private readonly SpecialOffers _specialOffers = new();
    private readonly BackgroundBehaviourManager _backgroundBehaviour = new();
    private readonly GiftsManager _gifts = new();
    private readonly AchievementsManager _achievements = new(null, true);
    private readonly Shop _shop = new();
    private readonly SkillTree _skills = new();
    private readonly SpecialOffersManager _speciallOffersManager = new(null, true);
    private readonly Modifiers _modifiers = new();
    private readonly Crafts _crafts = new();
    private readonly Loots _loots = new();
    private readonly DailyTasks _dailyTasks = new();
    private readonly PlayerStatistics _statistics = new();
    private readonly AppReview _appReview = new();
    private readonly GameShops _shops = new(null, true);
    private readonly Autobot _autobot = new();
    private readonly Autoresearch _autoresearch = new();
    private readonly DailyLoginCalendar _dailyLoginCalendar = new();
    private readonly FirebaseChat _globalChat = new("Global", 25);
    private readonly GuildChat _guildChat = new();
    private readonly StoryLineManager _storyLine = new(null, true);
    private readonly FeatureLocks _featureLocks = new(null, true);
    private readonly Iteration _iteration = new(null, true);

    private ILanguage? _language;
    private ISettings? _localData;
    private IDevice? _device;
    private INetworkManager? _networkManager;
    private ISocial? _social;

    private readonly Action<double> _updatePocket;
    private bool _isMiniGamePlaying;
    private bool _isAbleToBeUpdated;
    private double _lastSaveTimeStamp;
    private double _lastPocketUpdateTs;

    private GameManager() => _updatePocket = UpdatePocket;

    public static GameManager Instance => Running.Value ??= new GameManager();

    public static Species Species => Instance._species;

    public static Quests Quests => Instance._quests;

    public static Pocket Pocket => Instance._pocket;

    public static Backend Backend => Instance._backend;

    public static Researches Researches => Instance._researches;

    public static IncomeObjects IncomeObjects => Instance._incomeObjects;

    public static DynamicIncomeModyfiers DynamicIncomeModyfiers => Instance._dynamicIncomeModyfiers;

    public static Ages Ages => Instance._ages;

    public static Items Items => Instance._items;

    public static Settings Settings => Instance._settings;

    public static SpecialOffers SpecialOffers => Instance._specialOffers;

    public static BackgroundBehaviourManager BackgroundBehaviour => Instance._backgroundBehaviour;

    public static GiftsManager Gifts => Instance._gifts;

    public static AchievementsManager Achievements => Instance._achievements;

    public static Shop Shop => Instance._shop;

    public static SkillTree Skills => Instance._skills;

    public static SpecialOffersManager SpecialOffersManager => Instance._speciallOffersManager;

    public static Modifiers Modifiers => Instance._modifiers;

    public static Crafts Crafts => Instance._crafts;

    public static Loots Loots => Instance._loots;

    public static DailyTasks DailyTasks => Instance._dailyTasks;

    public static PlayerStatistics Statistics => Instance._statistics;

    public static AppReview AppReview => Instance._appReview;

    public static GameShops Shops => Instance._shops;

    public static Autobot Autobot => Instance._autobot;

    public static Autoresearch Autoresearch => Instance._autoresearch;

    public static DailyLoginCalendar DailyLoginCalendar => Instance._dailyLoginCalendar;

    public static FirebaseChat GlobalChat => Instance._globalChat;

    public static IChatInterface GuildChat => Instance._guildChat;

    public static StoryLineManager StoryLine => Instance._storyLine;

    public static FeatureLocks FeatureLocks => Instance._featureLocks;

    public static Iteration Iteration => Instance._iteration;

    public static ILanguage Language => Instance._language!;

    /// <summary>The preferences of the device.</summary>
    public static ISettings PlayerData => Instance._localData!;

    public static IDevice Device => Instance._device!;

    public static INetworkManager NetworkManager => Instance._networkManager!;

    public static ISocial? Social => Instance._social;

    /// <summary>There is one as soon as a save is installed; what may run before asks <see cref="ConfigOrNone"/>.</summary>
    public static Config Config => Instance._config ?? throw new InvalidOperationException("No save is installed yet, so there is no configuration.");

    public static Config? ConfigOrNone => Instance._config;

    /// <summary>There is one as soon as a save is installed; what may run before asks <see cref="PlayerOrNone"/>.</summary>
    public static Player Player => Instance._player ?? throw new InvalidOperationException("No save is installed yet, so there is no player.");

    public static Player? PlayerOrNone => Instance._player;

    /// <summary>The game runs: not while it loads.</summary>
    public static bool IsPlaying => Running.Value is { _isAbleToBeUpdated: true };

    public static void RegisterDevice(IDevice device) => Instance._device = device;

    public static void RegisterNetworkManager(INetworkManager networking) => Instance._networkManager = networking;

    public static void RegisterLanguage(ILanguage language) => Instance._language = language;

    public static void RegisterSettings(ISettings settings) => Instance._localData = settings;

    public static void SetSocial(ISocial social) => Instance._social = social;

    /// <summary>A mini-game stops currencies, researches and the periodic save.</summary>
    public static void SetMiniGameState(bool enabled) => Instance._isMiniGamePlaying = enabled;

    public static void EnableUpdate()
    {
        if (Instance._isAbleToBeUpdated)
            return;
        Instance._isAbleToBeUpdated = true;
        // So that the income on show is right before the first tap, too, and that of the save just installed.
        Instance._pocket.SetEvents();
        Instance._pocket.ResetCache();
        EventManager.OnGameStarted.Invoke();
    }

    /// <summary>From now on the world stands still.</summary>
    public static void Stop() => Instance._isAbleToBeUpdated = false;

    /// <summary>Stops the game and sends it through its loading steps.</summary>
    public static void Reload()
    {
        Stop();
        EventManager.OnNeedToBeReloaded.Invoke();
    }

    /// <summary>Works out what was earned while the game was away. From now on the pocket earns again, so that no second is paid twice.</summary>
    public static void CalculatePassiveIncome()
    {
        BackgroundBehaviour.CalculatePassiveIncome();
        Player.Timestamp = Timer.Timestamp();
        Instance._lastPocketUpdateTs = Player.Timestamp;
    }

    public static void Update()
    {
        if (IsPlaying)
            Instance.Tick(Timer.Timestamp());
        if (IsPlaying && Instance._isSaveDue)
            SaveGame(false);
    }

    /// <summary>Lets the pocket earn up to this moment: for screens on which incomes move with every frame.</summary>
    public static void UpdatePocket()
    {
        if (Instance is { _isAbleToBeUpdated: true, _isMiniGamePlaying: false } game)
            game.UpdatePocket(Timer.Timestamp());
    }

    private void End()
    {
        _pocket.Dispose();
        _items.Dispose();
    }

    private void Tick(double now)
    {
        if (_backgroundBehaviour.IsGameTooLongInBackground(now))
        {
            Reload();
            return;
        }

        if (_isMiniGamePlaying)
            return;
        if (Math.Abs(now - Player.Timestamp) < TIME_BETWEEN_UPDATE)
        {
            // What lies beyond a cycle's end is lost. With every frame that is next to nothing, also where cycles are short.
            Faults.Guard(_updatePocket, now);
            return;
        }

        EventManager.Loop.Invoke();
        Faults.Guard(_updatePocket, now);
        Features.Tick(now);
        Player.Timestamp = now;
        TrySaveGameAsync();
    }

    private void UpdatePocket(double now)
    {
        if (_lastPocketUpdateTs <= 0.1)
            _lastPocketUpdateTs = Player.Timestamp;
        if (now - _lastPocketUpdateTs > LongestFrame)
            _pocket.CatchUp(_lastPocketUpdateTs, now);
        else
            // A clock that was set back earns nothing, and takes nothing away.
            _pocket.Update(Math.Max(0, now - _lastPocketUpdateTs));
        _lastPocketUpdateTs = now;
    }
}
