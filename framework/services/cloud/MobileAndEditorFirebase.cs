using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>
/// The hub of the cloud services. It looks once whether they can be used and starts them in their order; until then, and when
/// they can't, each behaves as if it were not there and the game goes on.
/// </summary>
public sealed class MobileAndEditorFirebase
{
    private bool _areDependenciesChecked;

    public MobileAndEditorFirebase()
    {
        Crashlytics = new FirebaseCrashlytics(this);
        Database = new FirebaseDb(this);
        Messaging = new FirebaseMessaging(this);
        Config = new FirebaseConfig(this);
        Auth = new OrriskitAuth(this);
        Firestore = new FirebaseFirestore(this);
    }

    public bool IsSafeToUse { get; private set; }

    public CloudApplication? Application { get; set; }

    public FirebaseFirestore Firestore { get; }

    public FirebaseDb Database { get; }

    public FirebaseConfig Config { get; }

    public FirebaseCrashlytics Crashlytics { get; }

    public FirebaseMessaging Messaging { get; }

    public OrriskitAuth Auth { get; }

    public async Task<bool> CheckTheFirebaseState()
    {
        try
        {
            var status = await PlatformServices.Current.Cloud.CheckAndFixDependenciesAsync().Within(Patience.Seconds, "The check of the cloud services");
            Log.Info($"Firebase app have checked it's dependencies. Dependency status: {status}");
            if (status == DependencyStatus.Available)
                return true;
            Log.Warning("Firebase is not safe to use");
        }
        catch (Exception exception)
        {
            Log.Exception($"Wasn't able to check firebase dependencies because of error {exception}");
        }

        return false;
    }

    /// <summary>The first answer holds for the run: the start-up goes on without the services when they can't be used.</summary>
    public async void CheckDependencies(Action? onFinished)
    {
        try
        {
            IsSafeToUse = await CheckTheFirebaseState();
            _areDependenciesChecked = true;
            InitializeAnalytics();
        }
        catch (Exception exception)
        {
            Log.Exception($"The first step of the analytics failed: {exception}");
        }
        finally
        {
            if (onFinished != null)
                MainThread.Post(onFinished);
        }
    }

    /// <summary>Calls back once, on a later frame, also when a service fails on the way: the start-up waits for it.</summary>
    public async void Initialize(IFirebaseRemoteConfigDefaultsProvider? configProvider, Action? onFinish, bool initializeMessaging, IFirestoreConfig? firestoreConfig = null)
    {
        try
        {
            if (!_areDependenciesChecked)
            {
                Log.Error("Unable to initialize firebase because dependencies are not checked yet!");
                return;
            }

            Application = PlatformServices.Current.Cloud.DefaultApplication;
            if (!IsSafeToUse)
                return;
            Start("The document database", () => Firestore.Initialize(firestoreConfig));
            Start("The sign-in service", Auth.Initialize);
            Start("The realtime database", Database.Initialize);
            Log.Info($"[FirebaseMessaging] Initializing Firebase Messaging step. is able to initialize : {initializeMessaging}");
            if (initializeMessaging)
                await Messaging.Initialize();
            await Config.Initialize(configProvider).Within(Patience.Seconds, "Remote configuration");
        }
        catch (Exception exception)
        {
            Log.Exception($"A cloud service could not be started: {exception}");
        }
        finally
        {
            if (onFinish != null)
                MainThread.Post(onFinish);
        }
    }

    /// <summary>Asks again and again until the services can be used.</summary>
    public IEnumerator CheckDependencies(Func<IEnumerator>? beforeRetry = null)
    {
        if (_areDependenciesChecked && IsSafeToUse)
        {
            Log.Info("[Firebase] Dependencies are already checked and safe to use");
            yield break;
        }

        while (true)
        {
            var isFinished = false;
            CheckDependencies(() => isFinished = true);
            while (!isFinished)
                yield return null;
            if (IsSafeToUse)
            {
                Log.Info("[Firebase] Dependencies are checked and safe to use");
                yield break;
            }

            Log.Info("[Firebase] Dependencies are not ready yet. Retrying...");
            yield return beforeRetry?.Invoke();
        }
    }

    public IEnumerator Initialize(IFirebaseRemoteConfigDefaultsProvider? configProvider, bool initializeMessaging, IFirestoreConfig? firestoreConfig = null)
    {
        if (Application != null)
            yield break;
        var isFinished = false;
        Initialize(configProvider, () => isFinished = true, initializeMessaging, firestoreConfig);
        while (!isFinished)
            yield return null;
    }

    public void InitializeAnalytics()
    {
        if (IsSafeToUse)
            GameMaster.Analytics?.SetFirebaseFirstOpenTs();
    }

    /// <summary>One service that fails must not keep the next from starting.</summary>
    private static void Start(string service, Action initialize)
    {
        try
        {
            initialize();
        }
        catch (Exception exception)
        {
            Log.Exception($"{service} could not be started: {exception}");
        }
    }
}
