using OrrisKit.PopupSystem;

namespace Tarvello;

/// <summary>
/// The game's application object. It owns what the host offers, gives the model its ways to the outside, drives both each
/// frame, and saves when the game is put away.
/// </summary>
public sealed partial class GameMaster : OrrisKit.GameMaster
{
    public const int BaseSortingOrder = 100;
    public const int SortingOrderGap = 20;

    /// <summary>Somebody may be speaking, or a great moment be under way.</summary>
    private const int AboveAll = 10000;

    /// <summary>The player had everything deleted: from now on nothing is saved any more.</summary>
    private static readonly PerGame<bool> EndsUnsaved = new();

    internal SceneObject? _gameScene;
    internal SceneObject? _loading;
    internal ScriptableObjectConfigsManager? _scriptableObjectConfigsManager;

    /// <summary>Read while the first picture is drawn.</summary>
    internal Task<ScriptableObjectConfigsManager>? _configsOnTheirWay;
    internal SceneManager _sceneManager = new();

    private readonly Settings _settings = new();
    private readonly EventsManager _events = new();
    private readonly PopupManager<PopAbleType> _popupManager = new(BaseSortingOrder, SortingOrderGap);
    private readonly NotificationsManager _notifications = new();
    private readonly InGameNotificationsManager _inGameNotificationsManger = new();
    private readonly PurchasePorcessing _processingPurchase = new();
    private INetworkManager? _networkManager;
    private FramesManager? _framesManager;

    /// <summary>He has closed the window, and was asked whether he leaves although nothing can be saved.</summary>
    private bool _isToldOfLoss;

    /// <summary>When this save fails a question says so, and no note beside it.</summary>
    private bool _isSavingToLeave;

    public static bool DontSaveOnAppExit { get => EndsUnsaved.Value; set => EndsUnsaved.Value = value; }

    static GameMaster() => ResourceLoader.AddSource(Resources.Find);

    /// <summary>There is one from its creation to the end of the run.</summary>
    public static GameMaster Instance { get => field!; private set; }

    public static new Settings Settings => Instance._settings;

    /// <summary>Every screen is shown and hidden through it.</summary>
    public static PopupManager<PopAbleType> PopupManager => Instance._popupManager;

    public static SceneManager SceneManager => Instance._sceneManager;

    public static INetworkManager NetworkManager => Instance._networkManager ??= new NetworkManager();

    public static FramesManager FrameManager => Instance._framesManager ??= new FramesManager();

    public static NotificationsManager NotificationsManager => Instance._notifications;

    public static InGameNotificationsManager InGameNotificationsManger => Instance._inGameNotificationsManger;

    public static PurchasePorcessing PurchaseProcessing => Instance._processingPurchase;

    public static Backend Backend => GameManager.Backend;

    public static EventsManager Events => Instance._events;

    public static ScriptableObjectConfigsManager ScriptableObjectConfigsManager =>
        Instance._scriptableObjectConfigsManager ??= Instance._configsOnTheirWay?.Result ?? new ScriptableObjectConfigsManager();

    /// <summary>Who pressed the back key once too often stays with one tap, or by pressing it again.</summary>
    internal static ConfirmPopup.SetupConfig QuitQuestion => new(AnswerQuit, "CONFIRM_QUIT")
    {
        YesButtonText = "QUIT_LEAVE", NoButtonText = "QUIT_STAY", YesButtonColor = ButtonColor.Blue,
    };

    /// <summary>The disk takes nothing: whoever leaves now loses what he has played since the last save.</summary>
    internal static ConfirmPopup.SetupConfig UnsavedQuitQuestion => new(AnswerQuit, "CANT_SAVE")
    {
        YesButtonText = "QUIT_LEAVE", NoButtonText = "QUIT_STAY", YesButtonColor = ButtonColor.Red,
    };

    public static void RefreshBatteryUsage() => Time.TargetFrameRate = Settings.IsLowBatteryUsageEnabled ? 30 : 60;

    public static void SwitchBatteryUsage()
    {
        Settings.IsLowBatteryUsageEnabled = !Settings.IsLowBatteryUsageEnabled;
        RefreshBatteryUsage();
    }

    public override Action BlockInput() => InputBlocker.Block;

    public override Action<bool> UnblockInput() => static _ => InputBlocker.Unblock();

    protected override bool IsAbleToAlert => GameManager.IsPlaying && !_isSavingToLeave;

    protected override IJsonSerializer CreateSerializer() => new JsonSerializer();

    protected override OrriskitConfig GetOrriskitConfig() => new KitConfig();

    protected override PrivacyConfig GetPrivacyConfig() => new VantorPrivacyConfig().GetConfig();

    protected override void ShowAlertInternal(string stringTag) => AlertManager.Show(stringTag);

    protected override void ShowAlertUntranslatedInternal(string stringTag) => AlertManager.ShowUntranslated(stringTag);

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
        GameManager.RegisterDevice(Device);
        GameManager.RegisterNetworkManager(NetworkManager);
        _notifications.Initialize();
        _framesManager = Get<FramesManager>();
        if (_framesManager == null)
            Log.Warning("Frame Manager not found. Frame Manager Script must be attached to Game Master Object");
        GameManager.RegisterSaveDelegate(save => Settings.GameSave = save);
        GameManager.RegisterLoadConfigFunc(() => Settings.FreshestGameModels);
        GameManager.RegisterSettings(new PlayerData());
        GameManager.RegisterLanguage(new Language());
        GameManager.SetSocial(GameCenter.Instance);
        Listen(Screen.CoverChanged, OnCover);
        Runtime.MayClose = MayClose;
        AdViews.Install();
        PadFocus.Install();
        InstallDeveloperTools();
        Listen(WebLinks.NotOpened, static address =>
        {
            // Of a letter that nobody can write here, the player needs the address alone.
            var (isLetter, text) = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeMailto ? (true, $"{uri.UserInfo}@{uri.Host}") : (false, address);
            Clipboard.Write(text);
            AlertManager.Show(isLetter ? "NO_MAIL_ALERT" : "NO_BROWSER_ALERT", text);
        });
        _loading?.SetActive(true);
    }

    protected override void OnEnable()
    {
        LoadingPanelBehaviour.OnLoadFinished = () => _gameScene?.SetActive(true);
        RefreshBatteryUsage();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Whatever fails here, the back key and the next frame still work.
        Faults.Guard(GameManager.Update);
        Faults.Guard(NetworkManager.Loop);
        if (Input.WasKeyReleased(Key.Escape))
            CheckButtonBack();
    }

    /// <summary>Only development builds have any.</summary>
    static partial void InstallDeveloperTools();

    protected override void OnPause(bool isPaused)
    {
        if (!GameManager.IsPlaying)
            return;
        if (!isPaused)
        {
            Log.Info("Game unpaused from background, cancelling notification");
            _notifications.CancelAllNotifications();
            _notifications.RemoveDeliveredNotifications();
            return;
        }

        Log.Info("Game is going to be paused");
        SaveAndCallBack();
    }

    protected override void OnQuit()
    {
        // A game that is closed before its save was read has nothing to remember.
        if (GameManager.PlayerOrNone == null)
            return;
        SaveAndCallBack();
    }

    protected override void OnDestroy()
    {
        GameManager.GlobalChat.Disconnect();
        base.OnDestroy();
    }

    /// <summary>The save comes first: nothing that fails over a notification may cost it.</summary>
    private void SaveAndCallBack()
    {
        // Nobody calls back a player who wanted to be forgotten.
        var isForgotten = DontSaveOnAppExit;
        if (!isForgotten)
            GameManager.SaveImmediate();
        // The settings plan too, and since then a kind may have been switched off.
        _notifications.CancelAllNotifications();
        // Nor somebody who has read the first questions and didn't want to play.
        if (!isForgotten && GameManager.Player.CompletePrivacy)
            _notifications.SheduleAll();
    }

    /// <summary>Behind other windows the game goes on, but its player sees nothing of it.</summary>
    private void OnCover(bool isCovered)
    {
        if (!GameManager.IsPlaying || Runtime.IsPaused)
            return;
        _notifications.CancelAllNotifications();
        if (isCovered)
            _notifications.ScheduleWhilePlaying();
        else
            _notifications.RemoveDeliveredNotifications();
    }

    /// <summary>Closes what is in front, step by step, then goes back to the world, then offers to leave.</summary>
    private void CheckButtonBack()
    {
        // While the game loads there is no screen to leave, and its questions wait for an answer.
        if (!GameManager.IsPlaying || AdViews.TryLeaveBreak() || Sunrise.TrySkip() || RewardPopupBehaviour.TryTake() || NpcsManager.TryListenOn() || BottomMenuBehaviour.TryFoldMenuMore())
            return;
        if (_popupManager.GetCurrentPopup<PopableObject>() is { } front)
            front.GoBack();
        else if (_popupManager.IsAnythingOpened())
            _popupManager.Hide();
        else if (!_sceneManager.IsVisible(GameSceneType.Main))
            _sceneManager.ShowGameScene(GameSceneType.Main, null);
        else
            _popupManager.Show(PopAbleType.ConfirmPopup, TrySave() ? QuitQuestion : UnsavedQuitQuestion);
    }

    /// <summary>The window's cross asks nothing, as long as nothing is lost by it. Pressed again it ends the game all the same.</summary>
    private bool MayClose()
    {
        if (!GameManager.IsPlaying || _isToldOfLoss || TrySave())
            return true;
        _isToldOfLoss = true;
        _popupManager.Show(PopAbleType.ConfirmPopup, UnsavedQuitQuestion, AboveAll);
        return false;
    }

    private bool TrySave()
    {
        var isSaved = false;
        _isSavingToLeave = true;
        Faults.Guard(() =>
        {
            GameManager.SaveImmediate();
            isSaved = OrrisKit.PlayerData.IsKept;
        });
        _isSavingToLeave = false;
        return isSaved;
    }

    private static void AnswerQuit(bool isSure)
    {
        Instance._isToldOfLoss = false;
        if (isSure)
            OrriskitApplication.Quit();
    }
}
