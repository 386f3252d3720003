using OrrisKit.PopupSystem;

namespace Tarvello;

/// <summary>
/// The game's application object. It owns what the host offers, gives the model its ways to the outside, drives both each
/// frame, and saves when the game is put away.
/// </summary>
public sealed class GameMaster : OrrisKit.GameMaster
{
    public const int BaseSortingOrder = 100;
    public const int SortingOrderGap = 20;

    /// <summary>The player had everything deleted: from now on nothing is saved any more.</summary>
    public static bool DontSaveOnAppExit;

    internal ScriptableObjectConfigsManager _scriptableObjectConfigsManager = new();
    internal SceneManager _sceneManager = new();

    private readonly Settings _settings = new();
    private readonly EventsManager _events = new();
    private readonly PopupManager<PopAbleType> _popupManager = new(BaseSortingOrder, SortingOrderGap);
    private readonly InGameNotificationsManager _inGameNotificationsManger = new();
    private readonly PurchasePorcessing _processingPurchase = new();
    private INetworkManager? _networkManager;
    private FramesManager? _framesManager;

    /// <summary>There is one from its creation to the end of the run.</summary>
    public static GameMaster Instance { get; private set; } = null!;

    public static new Settings Settings => Instance._settings;

    /// <summary>Every screen is shown and hidden through it.</summary>
    public static PopupManager<PopAbleType> PopupManager => Instance._popupManager;

    public static SceneManager SceneManager => Instance._sceneManager;

    public static INetworkManager NetworkManager => Instance._networkManager ??= new NetworkManager();

    public static FramesManager? FrameManager => Instance._framesManager;

    public static InGameNotificationsManager InGameNotificationsManger => Instance._inGameNotificationsManger;

    public static PurchasePorcessing PurchaseProcessing => Instance._processingPurchase;

    public static Backend Backend => GameManager.Backend;

    public static EventsManager Events => Instance._events;

    public static ScriptableObjectConfigsManager ScriptableObjectConfigsManager => Instance._scriptableObjectConfigsManager;

    public override Action BlockInput() => InputBlocker.Block;

    public override Action<bool> UnblockInput() => static _ => InputBlocker.Unblock();

    protected override IJsonSerializer CreateSerializer() => new JsonSerializer();

    protected override PrivacyConfig GetPrivacyConfig() => new VantorPrivacyConfig().GetConfig();

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
        GameManager.RegisterDevice(Device);
        GameManager.RegisterNetworkManager(NetworkManager);
        _framesManager = Get<FramesManager>();
        GameManager.RegisterSaveDelegate(save => Settings.GameSave = save);
        GameManager.RegisterLoadConfigFunc(() => Settings.FreshestGameModels);
        GameManager.RegisterSettings(new PlayerData());
        GameManager.RegisterLanguage(new Language());
        AdViews.Install();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        GameManager.Update();
        NetworkManager.Loop();
    }
}
