namespace OrrisKit;

/// <summary>Knows who is signed in on this device.</summary>
public interface IAccountService
{
    IAccount? CurrentUser { get; }

    /// <summary>Someone signed in or out. May come on any thread.</summary>
    event Action? StateChanged;

    /// <summary>The same, and whenever the user's token was renewed. May come on any thread.</summary>
    event Action? IdTokenChanged;

    Task<IAccount?> SignInAnonymouslyAsync();

    Task<IAccount?> SignInWithCredentialAsync(AccountCredential credential);

    /// <summary>The new user is then the current one.</summary>
    Task<IAccount?> CreateUserAsync(string email, string password) => throw NoMail();

    Task<IAccount?> SignInWithPasswordAsync(string email, string password) => throw NoMail();

    /// <summary>Must end alike for addresses that have an account and those that have none.</summary>
    Task SendPasswordResetAsync(string email) => throw NoMail();

    void SignOut();

    private static AccountException NoMail() => new(AccountError.Unknown, "This service knows no accounts with an e-mail address.");
}

/// <summary>One user of the sign-in service. Operations fail with an <see cref="AccountException"/>.</summary>
public interface IAccount
{
    string UserId { get; }

    bool IsAnonymous { get; }

    bool IsEmailVerified { get; }

    string? Email { get; }

    IReadOnlyList<AccountProviderEntry>? Providers { get; }

    /// <summary>Proves for a short while who the user is. It is a secret.</summary>
    Task<string> GetTokenAsync(bool forceRefresh);

    Task<IAccount?> LinkAsync(AccountCredential credential);

    Task UnlinkAsync(string providerId);

    Task ReauthenticateAsync(AccountCredential credential);

    Task ReloadAsync();

    /// <summary>Sends a mail whose link proves that the address is the user's.</summary>
    Task SendVerificationAsync() => throw new AccountException(AccountError.Unknown, "This service sends no mails.");
}

/// <summary>A way to sign in that belongs to a user.</summary>
public sealed record AccountProviderEntry(string ProviderId, string UserId, string? Email);

/// <summary>A proof of another provider that can be exchanged for a sign-in. What it holds is a secret.</summary>
public sealed class AccountCredential(string providerId, string user, string secret)
{
    public string ProviderId => providerId;

    public bool IsValid => user != "" && secret != "";

    internal string User => user;

    internal string Secret => secret;
}

public enum AccountError
{
    Unknown = 0,
    RequiresRecentLogin = 9,
    NetworkRequestFailed = 19,
}

/// <summary>A failure that the sign-in service itself reports.</summary>
public sealed class AccountException(AccountError error, string message, Exception? cause = null) : Exception(message, cause)
{
    public AccountError Error => error;
}
