using System.Collections;
using Engine;
using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>
/// One silent account for each device. The game's server knows the device and gives it always the same user id, with a token
/// that proves it for a while; the id is kept, so that a start without a connection finds the user signed in.
/// </summary>
public sealed class LocalAccounts : IAccountService
{
    private const string Route = "signIn";
    private const string StoredKey = "anonymous_account";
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
            _user = new LocalAccount(this, userId);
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

    public Task<IAccount?> SignInWithCredentialAsync(AccountCredential credential) => throw NoOtherProviders();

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
        Tell(StateChanged, IdTokenChanged);
    }

    private static void Tell(params Action?[] listeners)
    {
        foreach (var listener in listeners)
            MainThread.Post(() => listener?.Invoke());
    }

    private static AccountException NoOtherProviders() => new(AccountError.Unknown, "This version knows silent accounts only.");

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
    private Task<string> RenewTokenAsync() => _asking is { IsCompleted: false } ? _asking : _asking = AskForTokenAsync();

    private async Task<string> AskForTokenAsync()
    {
        var user = _user;
        var token = await AskAsync();
        // Signed out meanwhile: the answer must not bring him back.
        if (_user != user)
            return token.Text;
        _token = token;
        if (_user?.UserId == token.UserId)
        {
            Tell(IdTokenChanged);
            return token.Text;
        }

        // A first sign-in, or a server that has lost its data and counts this device as new.
        PlayerData.SaveData(StoredKey, token.UserId);
        _user = new LocalAccount(this, token.UserId);
        Tell(StateChanged, IdTokenChanged);
        return token.Text;
    }

    private async Task<Token> AskAsync()
    {
        try
        {
            var answer = await CloudHttp.SendAsync(_server, HttpMethod.Post, Route, Timeout);
            if (JsonConvert.DeserializeObject<SignIn>(answer.Data) is not { Id.Length: > 0, Token.Length: > 0 } signIn)
                throw new JsonException("The sign-in has no id or no token.");
            return new Token(signIn.Id, signIn.Token, signIn.ValidUntil - answer.ServerTimestamp);
        }
        catch (HttpRequestException exception)
        {
            _failedAt = Time.UnscaledNow;
            throw new AccountException(AccountError.NetworkRequestFailed, exception.Message, exception);
        }
        catch (JsonException exception)
        {
            throw new AccountException(AccountError.Unknown, exception.Message, exception);
        }
    }

    /// <summary>The server's answer to a sign-in.</summary>
    private sealed record SignIn(string Id, string Token, double ValidUntil);

    private sealed record Token(string UserId, string Text, double Seconds)
    {
        private const double RenewBefore = 300;

        private readonly DateTimeOffset _received = Time.UtcNow;

        /// <summary>By the wall clock: the game's own time rests with a minimised window or a sleeping computer, the server's goes on.</summary>
        public bool IsFresh => (Time.UtcNow - _received).TotalSeconds is >= 0 and var age && age < Seconds - RenewBefore;
    }

    private sealed class LocalAccount(LocalAccounts accounts, string userId) : IAccount
    {
        public string UserId => userId;

        public bool IsAnonymous => true;

        public bool IsEmailVerified => false;

        public string? Email => null;

        public IReadOnlyList<AccountProviderEntry>? Providers => null;

        public Task<string> GetTokenAsync(bool forceRefresh) =>
            !forceRefresh && accounts._token is { IsFresh: true } token ? Task.FromResult(token.Text) : accounts.RenewTokenAsync();

        public Task<IAccount?> LinkAsync(AccountCredential credential) => throw NoOtherProviders();

        public Task UnlinkAsync(string providerId) => throw NoOtherProviders();

        public Task ReauthenticateAsync(AccountCredential credential) => throw NoOtherProviders();

        public Task ReloadAsync() => Task.CompletedTask;
    }
}
