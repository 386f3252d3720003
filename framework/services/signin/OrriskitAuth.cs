using Engine;

namespace OrrisKit;

/// <summary>
/// Keeps the signed-in user and the user's current token in step with the sign-in service. The token is a secret: it is
/// never logged or shown.
/// </summary>
public sealed partial class OrriskitAuth(MobileAndEditorFirebase hub)
{
    private const string Tag = "[OrriskitAuth] ";

    private IAccountService? _auth;
    private IAccount? _firebaseUser;

    public MobileFirebaseUser? User { get; private set; }

    public IAccount? FirebaseUser
    {
        get => _firebaseUser;
        set
        {
            _firebaseUser = value;
            if (value == null)
                Token = null;
            User = new MobileFirebaseUser(value);
        }
    }

    public string? Token { get; private set; }

    public bool IsLoggedIn => hub.IsSafeToUse && FirebaseUser != null && User != null;

    public bool IsGameCenterLoggedIn => false;

    public void Initialize()
    {
        if (!hub.IsSafeToUse)
        {
            Log.Error("Firebase is not safe to use!!");
            return;
        }

        _auth = hub.Application?.Accounts;
        if (_auth == null)
            return;
        Log.Info(Tag + "Registering AuthOnStateChanged callback");
        _auth.StateChanged += AuthOnStateChanged;
        Log.Info(Tag + "Calling AuthOnStateChanged callback initialy on start");
        AuthOnStateChanged();
        Log.Info(Tag + "Registering AuthOnIdTokenChanged callback");
        _auth.IdTokenChanged += AuthOnIdTokenChanged;
    }

    public void AuthOnStateChanged()
    {
        FirebaseUser = _auth?.CurrentUser;
        if (FirebaseUser is { } user)
        {
            try
            {
                TryLoginToLinkedSocialAccount();
                GameMaster.Analytics?.SetupUserSpecifics();
                GameMaster.Analytics?.SetUserId(user.UserId);
                hub.Crashlytics.SetUserId(user.UserId);
            }
            catch (Exception exception)
            {
                Log.Exception($"Firebase Auth State {exception}");
            }
        }

        EventManager.OnFirebaseAuthStateChanged.Invoke();
    }

    public void AuthOnIdTokenChanged()
    {
        Log.Info(Tag + " AuthOnIdTokenChanged is called");
        RefreshToken(retry: false, forceRefreshToken: false);
    }

    /// <summary>Calls back once, on a later frame, whatever comes of it: the queue of requests waits for it.</summary>
    public async void RefreshToken(bool retry, bool forceRefreshToken, Action? onFinish = null)
    {
        try
        {
            if (_auth?.CurrentUser is not { } user)
            {
                Log.Info(Tag + "_auth.Firebase user is null, returning");
                Token = null;
            }
            else
            {
                Log.Info(Tag + "Refreshing token async");
                var token = await user.GetTokenAsync(forceRefreshToken).Within(Patience.Seconds, "The sign-in service");
                KeepToken(user, token);
                Log.Info(Tag + "Token was refreshed");
            }
        }
        catch (AccountException exception) when (!retry)
        {
            if (exception.Error == AccountError.NetworkRequestFailed)
            {
                Log.Info(Tag + "Retrying refresh because of network connection error");
            }
            else if (exception.Error == AccountError.Unknown)
            {
                Log.Info(exception.Message);
                Log.Info($"{Tag}Retrying refresh because of unknown error ({(int)exception.Error})");
            }

            RefreshToken(retry: true, forceRefreshToken, onFinish);
            return;
        }
        catch (Exception exception)
        {
            Log.Info(Tag + exception);
            Log.Exception(Tag + "Unable to refresh token because of error");
        }

        Post(onFinish);
    }

    /// <summary>Calls back once, at once or on a later frame, after it has tried to get the token that was missing.</summary>
    public void RequireToken(Action onFinish)
    {
        if (Token != null)
            onFinish();
        else if (IsLoggedIn)
            RefreshToken(retry: false, forceRefreshToken: false, onFinish);
        else
            LoginAnonymously(_ => onFinish());
    }

    public async Task<bool> LoginAnonymously()
    {
        if (IsLoggedIn)
            return true;
        if (_auth == null)
            return false;
        try
        {
            var user = await _auth.SignInAnonymouslyAsync().Within(Patience.Seconds, "The sign-in service");
            if (user == null)
            {
                Log.Info($"Login task was canceled or faulted ( {false} | {false} | {true})");
                return false;
            }

            await Enter(user);
            return FirebaseUser != null;
        }
        catch (Exception exception)
        {
            Log.Exception($"Login task was canceled or faulted because of exception: {exception}");
            return false;
        }
    }

    public async void LoginAnonymously(Action<bool>? onFinish)
    {
        var result = await LoginAnonymously();
        Post(onFinish, result);
    }

    public async Task<bool> LoginWithCredentialAsync(AccountCredential credential)
    {
        try
        {
            if (_auth == null || await _auth.SignInWithCredentialAsync(credential).Within(Patience.Seconds, "The sign-in service") is not { } user)
                return false;
            await Enter(user);
            return FirebaseUser != null;
        }
        catch (AccountException exception)
        {
            Log.Info($"Login task was canceled or faulted ( {exception.Error}) : {exception} ");
            return false;
        }
    }

    public async void LoginWithCredential(AccountCredential credential, Action<bool> onFinish)
    {
        Log.Info("Trying to login with credential: " + credential.ProviderId);
        var result = false;
        try
        {
            result = await LoginWithCredentialAsync(credential);
        }
        catch (Exception exception)
        {
            Log.Exception($"{Tag}{exception}");
        }

        Post(onFinish, result);
    }

    public void TryLoginToLinkedSocialAccount(Action<bool>? onFinish = null)
    {
        if (User?.IsLinked(AuthProvider.PlayGames) != true)
        {
            Log.Info("Tried to login to linked acc but account is not linked ");
            onFinish?.Invoke(false);
        }
        else if (OrriskitPlayGames.IsLoggedIn)
        {
            Log.Info("Tried to login to linked acc but account is already logged in");
            onFinish?.Invoke(true);
        }
        else
        {
            Log.Info("User is alread linked with Play games loggin user to his social account");
            OrriskitPlayGames.Login(onFinish, withInitialization: true);
        }
    }

    public void LoginByPlayGames(Action<bool>? onFinish = null)
    {
        if (User?.IsLinked(AuthProvider.PlayGames) == true)
        {
            Log.Info("Trying to login by google play games but this current account is already linked to google play games account.");
            onFinish?.Invoke(false);
            return;
        }

        Log.Info("Trying to link google play games credentials to firebase account");
        if (!OrriskitPlayGames.IsLoggedIn)
        {
            onFinish?.Invoke(false);
            Log.Info("Social local user is not authenticated");
            return;
        }

        Log.Info("Starting login by google play games in auth");
        if (OrriskitPlayGames.GetCredential() is { } credential)
        {
            LoginWithCredential(credential, result => onFinish?.Invoke(result));
            return;
        }

        onFinish?.Invoke(false);
        Log.Info("Google play games credentials are null");
    }

    /// <summary>No platform of this game has a game centre.</summary>
    public void LoginByGameCenter(Action<bool>? onFinish = null) => onFinish?.Invoke(false);

    public void SignOut() => _auth?.SignOut();

    public void LogOut()
    {
        if (IsLoggedIn)
            SignOut();
    }

    private static void Post(Action? callback)
    {
        if (callback != null)
            MainThread.Post(callback);
    }

    private static void Post(Action<bool>? callback, bool result)
    {
        if (callback != null)
            MainThread.Post(() => callback(result));
    }

    /// <summary>Who signed out while the answer was on its way must leave nothing behind.</summary>
    private void KeepToken(IAccount user, string token)
    {
        if (FirebaseUser?.UserId == user.UserId)
            Token = token;
    }

    private async Task Enter(IAccount user)
    {
        FirebaseUser = user;
        Log.Info($"{Tag}User signed in succesfuly with id {Masked.UserId(user.UserId)}, awaiting token");
        var token = await user.GetTokenAsync(forceRefresh: true).Within(Patience.Seconds, "The sign-in service");
        KeepToken(user, token);
        Log.Info($"{Tag}User with id {Masked.UserId(user.UserId)} has its token");
    }
}
