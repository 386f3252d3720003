/*
 * Stands in for the sign-in service, with its accounts in a dictionary and one user at a time.
 * Calls that can go wrong await Struggle first, so Trouble decides whether they go on, throw or
 * never end, and a call in trouble changes nothing. Signing in passes through Enter, which
 * replaces CurrentUser and raises StateChanged. Mails that would have been sent are only listed in
 * Mails.
 */
namespace OrrisKit.Tests;

/// <summary>A sign-in service with e-mail accounts. "fails" and "silent" are what it can do instead of answering.</summary>
internal sealed class FakeAccounts : IAccountService
{
    public event Action? StateChanged;

    /// <summary>
    /// Subscribers are accepted and forgotten, since this event is not raised here.
    /// </summary>
    public event Action? IdTokenChanged { add { } remove { } }

    public Dictionary<string, string> Passwords { get; } = new() { ["ann@mail.example"] = "secret" };

    public string Trouble { get; set; } = "";

    public List<string> Mails { get; } = [];

    public IAccount? CurrentUser { get; private set; }

    public Task<IAccount?> SignInAnonymouslyAsync() => Enter(null);

    /// <summary>
    /// The credential is not looked at: the result is an account without an address, as after an
    /// anonymous sign-in.
    /// </summary>
    public Task<IAccount?> SignInWithCredentialAsync(AccountCredential credential) => Enter(null);

    public async Task<IAccount?> CreateUserAsync(string email, string password)
    {
        await Struggle();
        // TryAdd leaves a taken address with its old password, and a new account is signed in
        // right away.
        return Passwords.TryAdd(email, password) ? await Enter(email) : throw new AccountException(AccountError.Unknown, "taken");
    }

    public async Task<IAccount?> SignInWithPasswordAsync(string email, string password)
    {
        await Struggle();
        // An unknown address gives null, which equals no password, so it fails with the same error
        // as a wrong password.
        return Passwords.GetValueOrDefault(email) == password ? await Enter(email) : throw new AccountException(AccountError.Unknown, "wrong password");
    }

    public async Task SendPasswordResetAsync(string email)
    {
        await Struggle();
        Mails.Add("reset " + email);
    }

    public void SignOut()
    {
        CurrentUser = null;
        StateChanged?.Invoke();
    }

    /// <summary>
    /// The silent task belongs to a source that nobody completes, so whoever awaits it needs a time
    /// limit of their own.
    /// </summary>
    public Task Struggle() => Trouble switch
    {
        "fails" => Task.FromException(new AccountException(AccountError.Unknown, "no luck")),
        "silent" => new TaskCompletionSource().Task,
        _ => Task.CompletedTask,
    };

    private Task<IAccount?> Enter(string? email)
    {
        // Set before the event, so that handlers already see the new user.
        CurrentUser = new Account(this, email);
        StateChanged?.Invoke();
        return Task.FromResult<IAccount?>(CurrentUser);
    }

    private sealed class Account(FakeAccounts accounts, string? email) : IAccount
    {
        /// <summary>
        /// An account is anonymous exactly while this list is empty, so linking ends that state and
        /// removing the last provider brings it back.
        /// </summary>
        private readonly List<AccountProviderEntry> _providers = email == null ? [] : [new("password", "id", email)];

        public string UserId => email ?? "silent";

        public bool IsAnonymous => _providers.Count == 0;

        public bool IsEmailVerified => false;

        /// <summary>
        /// Stays as it was at sign-in: linking adds a provider but no address, which is why the
        /// verification mail of a linked account is listed as "linked".
        /// </summary>
        public string? Email => email;

        public IReadOnlyList<AccountProviderEntry>? Providers => _providers;

        public Task<string> GetTokenAsync(bool forceRefresh) => Task.FromResult("token of " + UserId);

        public async Task<IAccount?> LinkAsync(AccountCredential credential)
        {
            await accounts.Struggle();
            _providers.Add(new(credential.ProviderId, "id", credential.User));
            return this;
        }

        public Task UnlinkAsync(string providerId)
        {
            _providers.RemoveAll(entry => entry.ProviderId == providerId);
            return Task.CompletedTask;
        }

        public Task ReauthenticateAsync(AccountCredential credential) => Task.CompletedTask;

        public Task ReloadAsync() => Task.CompletedTask;

        public async Task SendVerificationAsync()
        {
            await accounts.Struggle();
            accounts.Mails.Add("verify " + (email ?? "linked"));
        }
    }
}
