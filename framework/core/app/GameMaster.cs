using Engine;
using OrrisKit.Tweens;

namespace OrrisKit;

/// <summary>
/// The application object: it lives for the whole run, makes the framework's services and hands them out. The game derives
/// its own from it and fills in the serializer, the input lock, the privacy answers and the alerts.
/// </summary>
public abstract class GameMaster : Component
{
    public static readonly OrriskitStoredData OrriskitStoredData;
    public static readonly Api Api;

    private static readonly PerGame<IDevice?> Machine = new();
    private static SceneObject? _requiredBehaviours;
    private static readonly PerGame<MobileAndEditorFirebase?> CloudHub = new();
    private static GameMaster? _orriskitInstance;
    private static readonly PerGame<OrriskitConfig?> Config = new();

    private readonly InnerSettings _settings = new();
    private readonly MemoryManager _memory = new();
    private readonly OrriskitAnalytics _analytics = new();
    private readonly ImageAssetBundles _imageAssetBundles = new();
    private ScheduledEvents? _scheduledEvents = new();
    private readonly AddressableManager _addressable = new();
    private readonly Facebook _facebook = new();
    private IJsonSerializer? _serializer;
    private Privacy? _privacy;
    private MaxSdkAdsManager? _maxSdkAdsManager;

    static GameMaster()
    {
        OrriskitStoredData = new OrriskitStoredData();
        Api = new Api();
    }

    /// <summary>The living application object, if there is one.</summary>
    public static GameMaster? OrriskitInstance => _orriskitInstance is { IsDestroyed: false } instance ? instance : null;

    /// <summary>There is one from the creation of the application object on; whoever asks earlier gets none and a line in the log.</summary>
    public static IJsonSerializer Serializer
    {
        get
        {
            if (OrriskitInstance?._serializer is { } serializer)
                return serializer;
            Log.Exception("Serializer is null");
            return null!;
        }
    }

    public static InnerSettings? Settings => OrriskitInstance?._settings;

    public static MemoryManager? MemoryManager => OrriskitInstance?._memory;

    public static OrriskitAnalytics? Analytics => OrriskitInstance?._analytics;

    public static AddressableManager? AddressableManager => OrriskitInstance?._addressable;

    public static ScheduledEvents? ScheduledEvents => OrriskitInstance?._scheduledEvents;

    public static ImageAssetBundles? ImageAssetBundles => OrriskitInstance?._imageAssetBundles;

    /// <summary>None where nobody plays with a gamepad.</summary>
    public static GamepadOverrideManager? GamepadControlsOverrideManager { get => field is { IsDestroyed: false } ? field : null; set; }

    public static Facebook? Facebook => OrriskitInstance?._facebook;

    public static MaxSdkAdsManager? MaxSdkAdsManager =>
        OrriskitInstance is { } instance ? instance._maxSdkAdsManager ??= new MaxSdkAdsManager() : null;

    public static MobileAndEditorFirebase Firebase
    {
        get => CloudHub.Value ??= new MobileAndEditorFirebase();
        internal set => CloudHub.Value = value;
    }

    public static IDevice Device
    {
        get => Machine.Value ??= new Device();
        internal set => Machine.Value = value;
    }

    public static Privacy? Privacy
    {
        get
        {
            if (OrriskitInstance is not { } instance)
                Log.Error("1Orriskit instance is null!");
            else if (instance._privacy == null)
                Log.Error("Privacy has never been initialized.");
            else
                return instance._privacy;
            return null;
        }
    }

    public static OrriskitConfig? OrriskitConfig
    {
        get => Config.Value ??= OrriskitInstance?.GetOrriskitConfig();
        internal set => Config.Value = value;
    }

    /// <summary>Where the log leaves its traces. It must not be the log that makes the cloud hub, which writes to the log itself.</summary>
    internal static FirebaseCrashlytics? Crashlytics => CloudHub.Value?.Crashlytics;

    /// <summary>Whether the player would see one now.</summary>
    public static bool CanShowAlerts => OrriskitInstance is { IsAbleToAlert: true };

    /// <param name="msg">A translation key.</param>
    public static void ShowAlert(string msg) => OrriskitInstance?.ShowAlertInternal(msg);

    public static void ShowAlertUntranslated(string msg) => OrriskitInstance?.ShowAlertUntranslatedInternal(msg);

    protected virtual bool IsAbleToAlert => true;

    protected abstract IJsonSerializer CreateSerializer();

    public abstract Action BlockInput();

    public abstract Action<bool> UnblockInput();

    protected abstract PrivacyConfig GetPrivacyConfig();

    protected override void OnUpdate()
    {
        TweensManager.Update();
        _scheduledEvents?.Update();
    }

    protected virtual OrriskitConfig? GetOrriskitConfig()
    {
        Log.Error("GetOrriskitConfig function has to be overriden.");
        return null;
    }

    protected virtual void ShowAlertInternal(string stringTag) => Log.Error("ShowAlert function has to be overriden.");

    protected virtual void ShowAlertUntranslatedInternal(string stringTag) => Log.Error("ShowAlert function has to be overriden.");

    protected override void OnCreate() => Initialize();

    protected override void OnDestroy()
    {
        _scheduledEvents?.Dispose();
        _scheduledEvents = null;
    }

    private static void CreateRequiredBehaviours()
    {
        if (_requiredBehaviours is { IsDestroyed: false })
            return;
        _requiredBehaviours = Scenes.Keep(new SceneObject("Persistent", new RoutineInvoker()));
        _requiredBehaviours.MakeFirstSibling();
    }

    private void Initialize()
    {
        _orriskitInstance = this;
        _serializer = CreateSerializer();
        CreateRequiredBehaviours();
        _privacy = new Privacy(GetPrivacyConfig());
    }
}
