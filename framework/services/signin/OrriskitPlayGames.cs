using Engine;

namespace OrrisKit;

/// <summary>
/// The games service of a platform as a way to sign in. It starts by itself when the player's account is linked to it. Where there is
/// none, everything here answers no.
/// </summary>
public static class OrriskitPlayGames
{
    private const string Tag = "GooglePlay: ";
    private const string ServiceName = "The games service";

    /// <summary>The player may have to type something.</summary>
    private const double LongestSignIn = 120;

    /// <summary>Good for one use. A secret.</summary>
    private static string _serverSideToken = "";

    public static bool IsInitialized { get; private set; }

    public static bool IsLoggedIn
    {
        get
        {
            try
            {
                return IsInitialized && Service.IsAuthenticated;
            }
            catch (Exception exception)
            {
                Log.Warning($"Something went wrong Is LoggedIn returned exception: {exception.Message}");
                return false;
            }
        }
    }

    public static string? UserId => IsLoggedIn ? Service.PlayerId : null;

    private static IGameService Service => PlatformServices.Current.GameService;

    public static void ActivateGPGS()
    {
        if (!Service.IsAvailable)
            return;
        Service.SetDebugLog(GameMaster.Device.IsDevelopment());
        Service.Activate();
        IsInitialized = true;
    }

    /// <summary>Uses the code up and fetches the next one.</summary>
    public static AccountCredential? GetCredential()
    {
        if (!IsLoggedIn || _serverSideToken == "")
            return null;
        var credential = new AccountCredential(AuthProviders.GetProviderId(AuthProvider.PlayGames), UserId ?? "", _serverSideToken);
        _serverSideToken = "";
        _ = FetchCode();
        return credential;
    }

    /// <summary>Calls back once.</summary>
    public static async void Login(Action<bool>? onFinish, bool withInitialization)
    {
        try
        {
            if (withInitialization && !IsInitialized)
                ActivateGPGS();
            if (!IsInitialized)
            {
                Log.Error("Play games platform is not initialized");
                onFinish?.Invoke(false);
                return;
            }

            if (IsLoggedIn && _serverSideToken != "")
            {
                SetFirebaseInfo();
                Log.Info(Tag + "Play games already logged in with server side access token");
                MainThread.Post(() => OnLoggedIn(true, onFinish));
                return;
            }

            if (Service.IsAuthenticated)
            {
                Log.Info(Tag + "Play games is authenticated but server side token is not set");
            }
            else
            {
                Log.Info(Tag + "Beggining manual authentication");
                if (!(await Service.AuthenticateAsync().Within(LongestSignIn, ServiceName)).IsSignedIn)
                {
                    MainThread.Post(() => OnLoggedIn(false, onFinish));
                    return;
                }
            }
        }
        catch (Exception exception)
        {
            Log.Exception($"Wasn't able to login to google play because of exception: {exception.Message}");
            MainThread.Post(() => OnLoggedIn(false, onFinish));
            return;
        }

        RequestServerAccesToken(onFinish);
    }

    public static async void RequestServerAccesToken(Action<bool>? onFinish)
    {
        Log.Info(Tag + "requesting server side token");
        var isThere = await FetchCode();
        MainThread.Post(() => OnLoggedIn(isThere, onFinish));
    }

    public static void OnLoggedIn(bool result, Action<bool>? onFinish)
    {
        Log.Info($"Google play login result: {result}");
        if (result)
            SetFirebaseInfo();
        else
            Log.Warning("Unable to connect to the google play");
        try
        {
            onFinish?.Invoke(result);
        }
        finally
        {
            EventManager.OnSocialAuthStateChanged.Invoke();
        }
    }

    /// <summary>Helps to tell crash reports apart.</summary>
    public static void SetFirebaseInfo()
    {
        GameMaster.Firebase.Crashlytics.SetCustomKey("gpgs_id", Masked.UserId(UserId));
        GameMaster.Firebase.Crashlytics.SetCustomKey("lang", LanguageHelper.SystemLanguage.ToString());
    }

    public static void ShowAchievements(Action<bool>? result) => Show(static () => Service.ShowAchievements(), result);

    public static void ShowLeaderboard(string id, Action<bool>? result) => Show(() => Service.ShowLeaderboard(id), result);

    /// <summary>Adds this way in to the account of whoever is signed in.</summary>
    public static async void TryLinkToFirebase(Action<bool>? onResult)
    {
        var auth = GameMaster.Firebase.Auth;
        if (!auth.IsLoggedIn)
        {
            Log.Info("Unable to connect firebase is not logged in yet ");
            onResult?.Invoke(false);
            return;
        }

        if (!IsLoggedIn)
        {
            Log.Warning("Unable to connect because google play games is not loggedIn ");
            onResult?.Invoke(false);
            return;
        }

        Log.Info("Trying to get credentials");
        var isLinked = false;
        try
        {
            if (GetCredential() is { } credential)
            {
                isLinked = await auth.User!.LinkWithCredentials(credential, itsRetry: false).Within(LongestSignIn, "The sign-in service");
                Log.Info($"Google play link with firebase result: {isLinked}");
            }
            else
            {
                Log.Info($"Link with google play games result: {false} we are unable to get firebase credentials");
            }
        }
        catch (Exception exception)
        {
            var code = (int)((exception as AccountException)?.Error ?? AccountError.Unknown);
            Log.Exception($"Wasn't able to link google play credentials because of error: {exception.Message} ErrorCode: {code}");
        }

        if (onResult != null)
            MainThread.Post(() => onResult(isLinked));
    }

    internal static void Reset() => (IsInitialized, _serverSideToken) = (false, "");

    private static async Task<bool> FetchCode()
    {
        try
        {
            _serverSideToken = await Service.GetServerAccessCodeAsync().Within(Patience.Seconds, ServiceName) ?? "";
            if (_serverSideToken == "")
                Log.Info(Tag + "returned token is null or empty");
        }
        catch (Exception exception)
        {
            _serverSideToken = "";
            Log.Warning($"{Tag}no server side token: {exception.Message}");
        }

        return _serverSideToken != "";
    }

    private static void Show(Action open, Action<bool>? result)
    {
        if (!Service.IsAvailable)
            result?.Invoke(false);
        else if (IsLoggedIn)
            Open(true);
        else
            Login(Open, withInitialization: false);

        void Open(bool isSignedIn)
        {
            if (isSignedIn)
                open();
            result?.Invoke(isSignedIn);
        }
    }
}

/// <summary>Where an application would name its own keys for this sign-in. Nothing reads them.</summary>
public sealed class GoogleSignInCertificates : RemoteScriptableObject
{
    public string WebApiClientId { get; set; } = "";

    public string WebApiKey { get; set; } = "";

    public string DevWebApiClientId { get; set; } = "";

    public string DevWebApiKey { get; set; } = "";
}

/// <summary>A token as such a service's web interface would answer it.</summary>
public sealed class RestApiAuthTokenResponseModel
{
    public string? access_token { get; set; }

    public int expires_in { get; set; }

    public string? scope { get; set; }

    public string? token_type { get; set; }

    public string? id_token { get; set; }
}
