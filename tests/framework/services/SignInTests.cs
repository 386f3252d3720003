/*
 * Checks how the game signs in, renews its token, signs out, links another way to sign in and
 * stores the address for push messages. The constructor starts a game on a cloud made of the fakes
 * Accounts and FakePush, which the tests steer through the fields. Most tests then call
 * StartServices, which signs the player in as "ann", change what the fakes answer, and let frames
 * pass before they look at Auth. CrashNotes gathers the log, so that secrets can be searched for
 * in it.
 */
using Newtonsoft.Json.Linq;

namespace OrrisKit.Tests;

public sealed class SignInTests
{
    private readonly Accounts _accounts = new();
    private readonly CrashNotes _crashes = new();
    private readonly FakePush _push = new();

    public SignInTests()
    {
        // Each application made here gets the same _accounts and _push, so a test always steers
        // the objects that the game is using.
        var cloud = new TestCloud(() => new CloudApplication { Accounts = _accounts, Documents = new LocalDocuments(), Push = _push });
        ServicesGame.Start(new PlatformServices { Cloud = cloud, CrashReporter = _crashes });
    }

    /// <summary>
    /// Looked up anew each time, because ServicesGame.Start puts a new Firebase in place.
    /// </summary>
    private static OrriskitAuth Auth => GameMaster.Firebase.Auth;

    [Theory]
    // what the service answers one after another, and the token that the game then has
    [InlineData("new", "new")]
    [InlineData("!19 new", "new")]
    [InlineData("!0 new", "new")]
    [InlineData("!19 !19 new", "old")]
    public void AFailedRenewalIsTriedOnceMoreAndAnswersOnce(string answers, string token)
    {
        // "old" is the token fetched during the start. The answers for the renewal are put in only
        // afterwards, or the sign-in would use them up.
        _accounts.Answers = new Queue<string>(["old"]);
        ServicesGame.StartServices();
        _accounts.Answers = new Queue<string>(answers.Split(' '));
        var calls = 0;

        // With "!19 new" the first try fails, the second gets "new". With "!19 !19 new" both tries
        // fail, the third answer is left in the queue and the token stays "old". The callback
        // comes once either way.
        Auth.RefreshToken(false, true, () => calls++);
        ServicesGame.Run(1);

        Assert.Equal((token, 1), (Auth.Token, calls));
    }

    [Fact]
    public void AfterSigningOutNobodyIsThereAndARenewalStillAnswers()
    {
        ServicesGame.StartServices();
        var changes = 0;
        void Count() => changes++;
        EventManager.OnFirebaseAuthStateChanged += Count;
        Auth.SignOut();
        // Taken off right after the sign-out, so that only its own changes are counted and no
        // handler outlives the test.
        EventManager.OnFirebaseAuthStateChanged -= Count;
        var calls = 0;

        Auth.RefreshToken(false, true, () => calls++);
        ServicesGame.Run(0.2);

        // User is still an object after the sign-out, only without an id. The fake raises two
        // events then, yet the game reports one change.
        Assert.Equal((false, null, null, 1, 1), (Auth.IsLoggedIn, Auth.Token, Auth.User!.UserId, changes, calls));
        Assert.False(Auth.User.IsLinked(AuthProvider.Email));
    }

    [Fact]
    public void ATokenThatArrivesAfterTheSignOutIsDropped()
    {
        ServicesGame.StartServices();
        // Set after the start, so that the sign-in is not held up. The renewal then hangs in
        // GetTokenAsync until SetResult, which comes after the sign-out.
        _accounts.Delay = new TaskCompletionSource();
        Auth.RefreshToken(false, true);

        Auth.SignOut();
        _accounts.Delay.SetResult();
        ServicesGame.Run(0.2);

        Assert.Null(Auth.Token);
    }

    [Theory]
    [InlineData("password", null, true, 2)]
    [InlineData("password", "", false, 1)]
    public async Task AnOldSignInIsRenewedBeforeAnotherWayInIsAdded(string password, string? stored, bool isLinked, int attempts)
    {
        // The user is built straight on this account, so the services need not be started. Its
        // e-mail address makes it count as linked by password.
        var account = new Account(_accounts) { IsAnonymous = false, Email = "ann@mail.example", NeedsRecentLogin = true };
        // Only null is replaced by the password; the second case keeps its own text and so has
        // nothing to renew the sign-in with.
        GameMaster.Settings!.AuthPass = stored ?? password;
        var user = new MobileFirebaseUser(account);

        Assert.Equal(isLinked, await user.LinkWithCredentials(new AccountCredential("google", "ann", "proof"), itsRetry: false));
        // With the password the first link is refused, the sign-in renewed and the second link
        // accepted, which makes 2. Without it the first refusal is final.
        Assert.Equal(attempts, account.Links);
        Assert.Equal((true, isLinked), (user.IsLinked(AuthProvider.Email), user.IsLinked(AuthProvider.Google)));
    }

    [Fact]
    public void TheAddressForPushMessagesLiesWithItsUserAndInNoLog()
    {
        ServicesGame.StartServices();
        _push.Tell("secret-address");
        ServicesGame.Run(0.1);

        // The document is named after the user, here the fixed id of the fake account.
        var stored = GameMaster.Firebase.Application!.Documents!.GetAsync(new DocumentReference("FCMTokens/ann")).Result;
        Assert.Equal("secret-address", (string?)stored.Fields!["Token"]);
        // The clock goes on after the address is stored, hence the tolerance.
        Assert.Equal(ServicesGame.Clock.GetUtcNow(), stored.Fields["Ts"]!.Value<DateTimeOffset>(), TimeSpan.FromSeconds(5));
        Assert.Equal(1, _push.Permissions);
        Assert.DoesNotContain(_crashes.Lines.Concat(_crashes.Reports), static line => line.Contains("secret-address") || line.Contains("token-of-ann")
            || line.Contains("FCMTokens/ann"));
    }

    private sealed class Accounts : IAccountService
    {
        public event Action? StateChanged;

        public event Action? IdTokenChanged;

        /// <summary>Tokens; "!19" stands for a failure with that number.</summary>
        public Queue<string> Answers { get; set; } = new();

        public TaskCompletionSource? Delay { get; set; }

        public IAccount? CurrentUser { get; private set; }

        public Task<IAccount?> SignInAnonymouslyAsync()
        {
            // Set before the event is raised, so that a listener already finds the new account.
            CurrentUser = new Account(this);
            StateChanged?.Invoke();
            return Task.FromResult<IAccount?>(CurrentUser);
        }

        public Task<IAccount?> SignInWithCredentialAsync(AccountCredential credential) => SignInAnonymouslyAsync();

        public void SignOut()
        {
            CurrentUser = null;
            StateChanged?.Invoke();
            IdTokenChanged?.Invoke();
        }
    }

    private sealed class Account(Accounts accounts) : IAccount
    {
        private readonly List<AccountProviderEntry> _providers = [];

        public string UserId => "ann";

        public bool IsAnonymous { get; init; } = true;

        public bool IsEmailVerified => true;

        public string? Email { get; init; }

        public bool NeedsRecentLogin { get; set; }

        public int Links { get; private set; }

        /// <summary>
        /// An account with an e-mail address has the password entry first, followed by whatever was
        /// linked later.
        /// </summary>
        public IReadOnlyList<AccountProviderEntry>? Providers => Email == null ? _providers : [new("password", "ann", Email), .. _providers];

        public async Task<string> GetTokenAsync(bool forceRefresh)
        {
            // Waits before it takes an answer, so a test may still change Answers while a request
            // hangs.
            if (accounts.Delay is { } delay)
                await delay.Task;
            var answer = accounts.Answers.Count > 0 ? accounts.Answers.Dequeue() : "token-of-ann";
            // "!19" throws an AccountException with error 19, and any other text is the token
            // itself. An entry must have at least one character, because the first one is looked
            // at.
            return answer[0] == '!' ? throw new AccountException((AccountError)int.Parse(answer[1..]), "failed") : answer;
        }

        public Task<IAccount?> LinkAsync(AccountCredential credential)
        {
            // Counted before the check, so refused attempts are included.
            Links++;
            if (NeedsRecentLogin)
                return Task.FromException<IAccount?>(new AccountException(AccountError.RequiresRecentLogin, "too old"));
            _providers.Add(new AccountProviderEntry(credential.ProviderId, "ann", null));
            return Task.FromResult<IAccount?>(this);
        }

        public Task UnlinkAsync(string providerId) => Task.CompletedTask;

        public Task ReauthenticateAsync(AccountCredential credential)
        {
            // From here on LinkAsync accepts, which is what makes a second attempt succeed.
            NeedsRecentLogin = false;
            return Task.CompletedTask;
        }

        public Task ReloadAsync() => Task.CompletedTask;
    }

    private sealed class FakePush : IPushService
    {
        public event Action<string>? TokenReceived;

        /// <summary>
        /// Handlers are taken and dropped, as no test here sends a message.
        /// </summary>
        public event Action<PushMessage>? MessageReceived { add { } remove { } }

        public int Permissions { get; private set; }

        public bool IsTokenRegistrationOnInitEnabled { get; set; }

        public void Tell(string token) => TokenReceived?.Invoke(token);

        public Task RequestPermissionAsync()
        {
            Permissions++;
            return Task.CompletedTask;
        }

        public Task<string> GetTokenAsync() => Task.FromResult("");
    }
}
