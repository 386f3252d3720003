using System.Collections;
using System.Net;
using Engine;
using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>
/// The accounts of the game's server. Each device has a silent one, always the same, with a token that proves it for a while; an e-mail
/// address or the games service can lead into another. Who is signed in is kept, so that a start without a connection finds him.
/// </summary>
public sealed class LocalAccounts : IAccountService
{
    private const string Route = "signIn";
    private const string StoredKey = "anonymous_account";
    private const string WaysKey = "account_ways";
    private const double ShortestWait = 15;
    private const double LongestWait = 600;
    private const double SecondsOfFailure = 5;
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(8);

    private readonly ICloudServer _server;
    private LocalAccount? _user;
    private Token? _token;
    private Routine? _renewal;
    private Task<string>? _asking;
    private double _failedAt;

    /// <summary>Asks the server at once: beside the other services that are starting, a silent one costs less waiting.</summary>
    public LocalAccounts(ICloudServer server)
    {
        _server = server;
        if (PlayerData.LoadData(StoredKey) is { Length: > 0 } userId)
            _user = new LocalAccount(this, userId, ReadWays());
        _renewal = Routine.Start(KeepTokenFresh());
    }

    public event Action? StateChanged;

    public event Action? IdTokenChanged;

    public IAccount? CurrentUser => _user;

    public async Task<IAccount?> SignInAnonymouslyAsync()
    {
        if (_user != null)
            return _user;
        // Whoever can't be signed in now will be as soon as there is a connection.
        if (_renewal == null)
            _renewal = Routine.Start(KeepTokenFresh());
        // A server that has failed a moment ago is asked again by the routine, without anybody waiting for it.
        await (_asking is { IsFaulted: true } && Time.UnscaledNow - _failedAt < SecondsOfFailure ? _asking : RenewTokenAsync());
        return _user;
    }

    public Task<IAccount?> SignInWithCredentialAsync(AccountCredential credential) =>
        EnterAsync(credential.ProviderId == AuthProviders.GetProviderId(AuthProvider.Email) ? "/password" : "/credential", credential);

    public Task<IAccount?> CreateUserAsync(string email, string password) => EnterAsync("/create", Email(email, password));

    public Task<IAccount?> SignInWithPasswordAsync(string email, string password) => EnterAsync("/password", Email(email, password));

    public Task SendPasswordResetAsync(string email) => TellAsync("/reset", Email(email, ""));

    public void SignOut()
    {
        if (_user == null)
            return;
        _user = null;
        _token = null;
        _asking = null;
        _renewal?.Stop();
        _renewal = null;
        PlayerData.DeleteKey(StoredKey);
        PlayerData.DeleteKey(WaysKey);
        Tell(StateChanged, IdTokenChanged);
    }

    private static void Tell(params Action?[] listeners)
    {
        foreach (var listener in listeners)
            MainThread.Post(() => listener?.Invoke());
    }

    private static AccountCredential Email(string email, string password) => new(AuthProviders.GetProviderId(AuthProvider.Email), email, password);

    private static IReadOnlyList<Way> ReadWays() => JsonConvert.DeserializeObject<List<Way>>(PlayerData.LoadData(WaysKey) ?? "[]") ?? [];

    /// <summary>Another account becomes the present one, or the present one gets another way in.</summary>
    private async Task<IAccount?> EnterAsync(string route, AccountCredential credential)
    {
        await RefreshAsync();
        await (_asking = AskForTokenAsync(route, credential));
        _renewal ??= Routine.Start(KeepTokenFresh());
        return _user;
    }

    /// <summary>For what changes nobody's account.</summary>
    private async Task TellAsync(string route, AccountCredential? credential = null)
    {
        await RefreshAsync();
        await AskAsync(route, credential);
    }

    /// <summary>Whoever is signed in has to show it, and no answer may arrive in the middle.</summary>
    private async Task RefreshAsync()
    {
        while (_asking is { IsCompleted: false } other)
            await Task.WhenAny(other);
        if (_user != null && _token is not { IsFresh: true })
            await RenewTokenAsync();
    }

    /// <summary>Renews the token before it ends, and goes on trying while there is no connection.</summary>
    private IEnumerator KeepTokenFresh()
    {
        var wait = ShortestWait;
        while (true)
        {
            if (_token is { IsFresh: true })
            {
                yield return Wait.RealSeconds(ShortestWait);
                continue;
            }

            var renewal = RenewTokenAsync();
            yield return Task.WhenAny(renewal);
            wait = renewal.IsCompletedSuccessfully ? ShortestWait : Math.Min(wait * 2, LongestWait);
            yield return Wait.RealSeconds(wait);
        }
    }

    /// <summary>One question at a time: whoever asks meanwhile gets the same answer.</summary>
    private Task<string> RenewTokenAsync() => _asking is { IsCompleted: false } ? _asking : _asking = AskForTokenAsync("");

    private async Task<string> AskForTokenAsync(string route, AccountCredential? credential = null)
    {
        var user = _user;
        var token = Read(await AskAsync(route, credential));
        // Signed out meanwhile: the answer must not bring him back.
        if (_user != user)
            return token.Text;
        _token = token;
        if (token.Ways.Count > 0 || _user?.Ways.Count > 0)
            PlayerData.SaveData(WaysKey, JsonConvert.SerializeObject(token.Ways));
        if (_user?.UserId == token.UserId)
        {
            _user.Ways = token.Ways;
            Tell(IdTokenChanged);
            return token.Text;
        }

        // A first sign-in, or a server that has lost its data and counts this device as new.
        PlayerData.SaveData(StoredKey, token.UserId);
        _user = new LocalAccount(this, token.UserId, token.Ways);
        Tell(StateChanged, IdTokenChanged);
        return token.Text;
    }

    private async Task<CloudAnswer> AskAsync(string route, AccountCredential? credential)
    {
        try
        {
            // A renewal says for whom: the server gives an account with a password to nobody else on this device.
            var form = credential != null ? new() { ["provider"] = credential.ProviderId, ["name"] = credential.User, ["secret"] = credential.Secret }
                : route == "" && _user != null ? new Dictionary<string, string> { ["account"] = _user.UserId }
                : null;
            return await CloudHttp.SendAsync(_server, HttpMethod.Post, Route + route, Timeout, _token?.Text, form);
        }
        catch (HttpRequestException exception)
        {
            _failedAt = Time.UnscaledNow;
            throw new AccountException(exception.StatusCode switch
            {
                HttpStatusCode.Unauthorized => AccountError.RequiresRecentLogin,
                null or HttpStatusCode.TooManyRequests => AccountError.NetworkRequestFailed,
                _ => AccountError.Unknown,
            }, exception.Message, exception);
        }
    }

    private static Token Read(CloudAnswer answer)
    {
        try
        {
            return JsonConvert.DeserializeObject<SignIn>(answer.Data) is { Id.Length: > 0, Token.Length: > 0 } signIn
                ? new Token(signIn.Id, signIn.Token, signIn.ValidUntil - answer.ServerTimestamp, signIn.Ways ?? [])
                : throw new JsonException("The sign-in has no id or no token.");
        }
        catch (JsonException exception)
        {
            throw new AccountException(AccountError.Unknown, exception.Message, exception);
        }
    }

    /// <summary>The server's answer to a sign-in.</summary>
    private sealed record SignIn(string Id, string Token, double ValidUntil, List<Way>? Ways);

    /// <summary>What leads into an account beside the device.</summary>
    private sealed record Way(string Provider, string Name, bool IsVerified);

    private sealed record Token(string UserId, string Text, double Seconds, IReadOnlyList<Way> Ways)
    {
        private const double RenewBefore = 300;

        private readonly DateTimeOffset _received = Time.UtcNow;

        /// <summary>By the wall clock: the game's own time rests with a minimised window or a sleeping computer, the server's goes on.</summary>
        public bool IsFresh => (Time.UtcNow - _received).TotalSeconds is >= 0 and var age && age < Seconds - RenewBefore;
    }

    private sealed class LocalAccount(LocalAccounts accounts, string userId, IReadOnlyList<Way> ways) : IAccount
    {
        public IReadOnlyList<Way> Ways { get; set; } = ways;

        public string UserId => userId;

        public bool IsAnonymous => Ways.Count == 0;

        public bool IsEmailVerified => Address is { IsVerified: true };

        public string? Email => Address?.Name;

        public IReadOnlyList<AccountProviderEntry>? Providers => [.. Ways.Select(way => new AccountProviderEntry(way.Provider, way.Name, way == Address ? way.Name : null))];

        private Way? Address => Ways.FirstOrDefault(static way => way.Provider == AuthProviders.GetProviderId(AuthProvider.Email));

        public Task<string> GetTokenAsync(bool forceRefresh) =>
            !forceRefresh && accounts._token is { IsFresh: true } token ? Task.FromResult(token.Text) : accounts.RenewTokenAsync();

        public Task<IAccount?> LinkAsync(AccountCredential credential) => accounts.EnterAsync("/link", credential);

        public Task UnlinkAsync(string providerId) => accounts.EnterAsync("/unlink", new AccountCredential(providerId, "", ""));

        public Task ReauthenticateAsync(AccountCredential credential) => accounts.EnterAsync("/prove", credential);

        public Task ReloadAsync() => accounts.RenewTokenAsync();

        public Task SendVerificationAsync() => accounts.TellAsync("/verify");
    }
}
