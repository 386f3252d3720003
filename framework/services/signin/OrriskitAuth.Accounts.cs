using Engine;

namespace OrrisKit;

/// <summary>Accounts with an e-mail address, and further ways into the present one. The e-mail forms call them.</summary>
public sealed partial class OrriskitAuth
{
    private const string Service = "The sign-in service";

    /// <summary>A link may need a new sign-in and a second try.</summary>
    private const double LongestLink = 3 * Patience.Seconds;

    /// <summary>Afterwards nobody is signed in: the player comes back with the new account.</summary>
    public async void CreateEmailAndPasswordAccount(string email, string password, Action<bool>? action)
    {
        var isCreated = false;
        if (!IsLoggedIn && _auth != null)
        {
            IAccount? user = null;
            try
            {
                user = await _auth.CreateUserAsync(email, password).Within(Patience.Seconds, Service);
                if (user != null)
                {
                    await user.SendVerificationAsync().Within(Patience.Seconds, Service);
                    isCreated = true;
                }
            }
            catch (Exception exception)
            {
                Log.Info(exception.Message);
            }

            Post(action, isCreated);
            if (user != null)
                SignOut();
            return;
        }

        Post(action, isCreated);
    }

    public async void LoginByEmail(string email, string password, Action<MobileFirebaseUser?> onFinish)
    {
        MobileFirebaseUser? result = null;
        try
        {
            if (_auth != null && await _auth.SignInWithPasswordAsync(email, password).Within(Patience.Seconds, Service) is { } user)
            {
                await Enter(user);
                result = new MobileFirebaseUser(user);
            }
        }
        catch (Exception exception)
        {
            Log.Info("Couldn't login by email and password because of error: " + exception.Message);
        }

        MainThread.Post(() => onFinish(result));
    }

    public void SendResetPasswordEmail(string email, Action<bool>? onFinish)
    {
        if (GameMaster.Device.IsValidEmail(email))
            Run("A reset mail could not be sent: ", auth => auth.SendPasswordResetAsync(email), onFinish);
        else
            onFinish?.Invoke(false);
    }

    public void ResendVerificationEmail(Action<bool>? result) => Run("unable to send verification email becauef of error: ", static async auth =>
    {
        await (auth.CurrentUser ?? throw new InvalidOperationException("Nobody is signed in.")).SendVerificationAsync();
        Log.Info("Succesfuly sent email link");
    }, result);

    public async void LinkEmailAndPassword(string email, string password, Action<bool>? onFinish)
    {
        if (!IsLoggedIn)
        {
            onFinish?.Invoke(false);
            Log.Error("Can't link email and password because user is not logged in");
            return;
        }

        if (User!.IsLinked(AuthProvider.Email))
        {
            onFinish?.Invoke(true);
            return;
        }

        var credential = MakeCredential(email, password);
        if (!credential.IsValid)
        {
            Log.Error("Credentials are not valid");
            onFinish?.Invoke(false);
            return;
        }

        var isLinked = false;
        try
        {
            isLinked = await User.LinkWithCredentials(credential, itsRetry: false).Within(LongestLink, Service);
        }
        catch (Exception exception)
        {
            Log.Exception($"Wasn't able to link email and password because of exception: ${exception.Message}");
        }

        Post(onFinish, isLinked);
    }

    public async Task<bool> UnlinkEmailPassword(string email, string password)
    {
        var credential = MakeCredential(email, password);
        if (credential.IsValid)
            return User != null && await User.UnLinkCredentials(credential);
        Log.Error("Credentials are not valid");
        return false;
    }

    public async void UnlinkEmailPassword(string email, string password, Action<bool>? result)
    {
        var isUnlinked = false;
        try
        {
            isUnlinked = await UnlinkEmailPassword(email, password).Within(LongestLink, Service);
        }
        catch (Exception exception)
        {
            Log.Exception("The e-mail address could not be taken from the account: " + exception.Message);
        }

        result?.Invoke(isUnlinked);
    }

    public async Task<bool> LinkWithCredentialsAsync(AccountCredential? credential)
    {
        if (FirebaseUser == null || User == null || credential is not { IsValid: true })
        {
            Log.Warning("_firebase, User, credential is null or credential is not valid");
            return false;
        }

        try
        {
            Log.Info("linking a user with credential");
            var isLinked = await User.LinkWithCredentials(credential, itsRetry: false).Within(LongestLink, Service);
            Log.Info($"Linked credentials with result: ${credential.ProviderId}={isLinked}");
            return isLinked;
        }
        catch (Exception exception)
        {
            Log.Exception($"Wasn't able to link with credentials: {exception.Message} : {(exception as AccountException)?.Error ?? AccountError.Unknown}");
            return false;
        }
    }

    public async void LinkWithCredentials(AccountCredential? credential, Action<bool>? onFinish)
    {
        var isLinked = await LinkWithCredentialsAsync(credential);
        Post(onFinish, isLinked);
    }

    public void LinkPlayGames(Action<bool>? onFinish)
    {
        if (OrriskitPlayGames.GetCredential() is { } credential)
        {
            LinkWithCredentials(credential, onFinish);
            return;
        }

        onFinish?.Invoke(false);
        Log.Info("Google play games credentials are null");
    }

    /// <summary>No platform of this game has a game centre.</summary>
    public void LinkGameCenter(Action<bool>? onFinish) => onFinish?.Invoke(false);

    private static AccountCredential MakeCredential(string email, string password) => new(AuthProviders.GetProviderId(AuthProvider.Email), email, password);

    private async void Run(string failure, Func<IAccountService, Task> work, Action<bool>? onFinish)
    {
        var isDone = false;
        try
        {
            await work(_auth ?? throw new InvalidOperationException("There is no sign-in service.")).Within(Patience.Seconds, Service);
            isDone = true;
        }
        catch (Exception exception)
        {
            Log.Exception(failure + exception.Message);
        }

        Post(onFinish, isDone);
    }
}
