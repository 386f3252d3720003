/*
 * Wraps one account, or none, and turns the failures it catches into a result of false and a log
 * line, in some cases with an alert. Linking checks the credential and then asks the account; if
 * the service demands a recent login, it proves the user again from what is at hand and tries once
 * more. Unlinking reloads the account and looks whether the way in is gone. Provider entries are
 * read anew for each question, so answers follow the account's present state.
 */
using Engine;

namespace OrrisKit;

/// <summary>Answers questions about the signed-in user, and links further ways to sign in. After a sign-out it wraps nobody.</summary>
public sealed class MobileFirebaseUser(IAccount? user)
{
    private const string LinkFailed = "Wasn't able to link email and password because of exception: ";

    public string? UserId => user?.UserId;

    /// <summary>
    /// False also when nobody is signed in, so it doesn't prove that there is a full account.
    /// </summary>
    public bool IsAnonymous => user?.IsAnonymous ?? false;

    /// <summary>
    /// A Google or Facebook entry is enough by itself; only the e-mail way also needs the account's
    /// own flag. IsLinked is false without a user, which is why user can't be null behind it.
    /// </summary>
    public bool IsEmailVerified =>
        IsLinked(AuthProvider.Google) || IsLinked(AuthProvider.Facebook) || IsLinked(AuthProvider.Email) && user!.IsEmailVerified;

    public bool IsLinked(AuthProvider provider) => IsLinked(AuthProviders.GetProviderId(provider));

    /// <summary>
    /// An e-mail is matched by address, not by id: an entry "google" with a valid address makes the
    /// question for "password" true. Missing entries count as an empty list.
    /// </summary>
    public bool IsLinked(string providerId)
    {
        if (user is not { IsAnonymous: false })
        {
            Log.Info("");
            return false;
        }

        var isEmail = providerId == AuthProviders.GetProviderId(AuthProvider.Email);
        foreach (var entry in user.Providers ?? [])
        {
            Log.Info($"{entry.ProviderId}:{Masked.UserId(entry.UserId)}");
            // Any entry with an address will do for an e-mail sign-in, whoever vouches for it.
            if (isEmail ? GameMaster.Device.IsValidEmail(entry.Email) : entry.ProviderId == providerId)
                return true;
        }

        return false;
    }

    /// <summary>
    /// The retry flag ends the loop: a second demand for a recent login no longer matches the first
    /// catch, falls through to the general one and is shown to the player.
    /// </summary>
    public async Task<bool> LinkWithCredentials(AccountCredential? credential, bool itsRetry)
    {
        if (!IsUsable(credential) || user == null)
            return false;
        // A way that is linked already counts as success, and the account isn't asked again.
        if (IsLinked(credential!.ProviderId))
        {
            Log.Error("Is Linked with provider");
            return true;
        }

        try
        {
            // An answer of null is a failure too, but one without a log line or an alert.
            return await user.LinkAsync(credential) != null;
        }
        catch (AccountException exception) when (exception.Error == AccountError.RequiresRecentLogin && !itsRetry)
        {
            Log.Exception($"{LinkFailed}{(int)exception.Error}: {exception.Message} , Retrying to link");
            return await RetryLink(credential);
        }
        catch (Exception exception)
        {
            Log.Exception($"{LinkFailed}{Code(exception)}: {exception.Message}");
            GameMaster.ShowAlertUntranslated(exception.Message);
            return false;
        }
    }

    /// <summary>
    /// Without a new proof the player sees no alert, only the log gets a warning. The second
    /// attempt handles its own exceptions.
    /// </summary>
    public async Task<bool> RetryLink(AccountCredential credential)
    {
        try
        {
            if (await Reauthenticate())
            {
                Log.Info("Reauthenticate result is true, linking with credentals");
                return await LinkWithCredentials(credential, itsRetry: true);
            }

            Log.Warning("Wasn't able to reauthenticate user account, skipping email connection");
        }
        catch (Exception exception)
        {
            Log.Exception($"Wasn't able to link email and password because of exception during reauthentication: ${exception}");
            GameMaster.ShowAlertUntranslated(exception.Message);
        }

        return false;
    }

    public async Task<bool> UnLinkCredentials(AccountCredential? credential)
    {
        if (!IsUsable(credential) || !IsLinked(credential!.ProviderId))
            return false;
        try
        {
            await user!.UnlinkAsync(credential.ProviderId);
            // IsLinked reads the account's entries, so they are loaded again before the check that
            // decides the result.
            await user.ReloadAsync();
            return !IsLinked(credential.ProviderId);
        }
        catch (AccountException exception)
        {
            Log.Exception($"Wasn't able to unlin email and password because of exception: {(int)exception.Error}: {exception.Message}");
            GameMaster.ShowAlertUntranslated(exception.Message);
            return false;
        }
    }

    /// <summary>
    /// Tries Play Games first if its session is logged in, then the e-mail address with the
    /// password kept in the settings. Any other account gives false at once.
    /// </summary>
    public async Task<bool> Reauthenticate()
    {
        if (user is not { IsAnonymous: false })
        {
            Log.Info("Reauthenticating");
            return false;
        }

        AccountCredential? credential;
        if (IsLinked(AuthProvider.PlayGames) && OrriskitPlayGames.IsLoggedIn)
        {
            credential = OrriskitPlayGames.GetCredential();
        }
        else if (IsLinked(AuthProvider.Email))
        {
            var password = GameMaster.Settings?.AuthPass;
            // The e-mail way can count as linked through another provider's entry, so the
            // account's own address may still be empty here.
            if (string.IsNullOrEmpty(user.Email) || string.IsNullOrEmpty(password))
            {
                Log.Warning("Is linked with email but email and passwords are not stored in the save");
                return false;
            }

            credential = new AccountCredential(AuthProviders.GetProviderId(AuthProvider.Email), user.Email, password);
        }
        else
        {
            return false;
        }

        if (credential is not { IsValid: true })
        {
            Log.Error(credential == null ? "Credentials are null" : "Credentials are not valid");
            return false;
        }

        try
        {
            Log.Info("Credentials valid, reauthenticating");
            await user.ReauthenticateAsync(credential);
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception($"Unable to reauthenticate user because of the exception: {exception}");
            return false;
        }
    }

    /// <summary>
    /// Callers can't await this or catch from it, so a failed reload is caught and logged here. The
    /// callback is posted in any case, even without a user, and therefore doesn't mean that the
    /// reload worked.
    /// </summary>
    public async void Reload(Action onFinished)
    {
        try
        {
            if (user != null)
                await user.ReloadAsync();
        }
        catch (Exception exception)
        {
            Log.Error($"Unable to reload user because of exception: {exception}");
        }

        MainThread.Post(onFinished);
    }

    /// <summary>
    /// Exceptions that don't come from the sign-in service are logged as 0, the value of Unknown.
    /// </summary>
    private static int Code(Exception exception) => (int)((exception as AccountException)?.Error ?? AccountError.Unknown);

    /// <summary>
    /// Logs the reason for a refusal itself, so callers just return false.
    /// </summary>
    private static bool IsUsable(AccountCredential? credential)
    {
        if (credential is { IsValid: true })
            return true;
        Log.Error(credential == null ? "Credential is null or undefined" : "Credential is not valid");
        return false;
    }
}
