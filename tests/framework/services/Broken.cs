/*
 * Builds a platform for a named failure, in which the service concerned gets a task that has
 * already failed or one that never ends. Platform picks the case; Fail and Silence make the tasks,
 * and the nested classes return them from the call under test while their other members answer
 * simply, pass on to a local service or throw. The cloud cases go through With, the social, ads
 * and server cases set up the platform directly.
 */
namespace OrrisKit.Tests;

/// <summary>Platforms on which one service fails or never answers.</summary>
internal static class Broken
{
    /// <summary>
    /// The names are matched word for word, and an unknown one throws, so a misspelt case cannot
    /// pass as a working platform.
    /// </summary>
    public static PlatformServices Platform(string failure)
    {
        var server = new DeadServer();
        // In the cloud cases the dead server is reached only through the application that Usual
        // builds; the social and ads cases also make it the platform's server. Silent ads have a
        // Start that returns without reporting anything.
        return failure switch
        {
            "the check fails" => With(new TestCloud(Usual, Fail<DependencyStatus>())),
            "the check is silent" => With(new TestCloud(Usual, Silence<DependencyStatus>())),
            "the services are missing" => With(new TestCloud(Usual, Task.FromResult(DependencyStatus.Unavailable))),
            "accounts fail" => With(new TestCloud(() => Usual() with { Accounts = new Accounts(Fail<IAccount?>()) })),
            "accounts are silent" => With(new TestCloud(() => Usual() with { Accounts = new Accounts(Silence<IAccount?>()) })),
            "configuration fails" => With(new TestCloud(() => Usual() with { RemoteConfig = new RemoteConfig(new LocalRemoteConfig(server), Fail<bool>()) })),
            "configuration is silent" =>
                With(new TestCloud(() => Usual() with { RemoteConfig = new RemoteConfig(new LocalRemoteConfig(server), Silence<bool>()) })),
            "the social SDK fails" => new PlatformServices { Server = server, CrashReporter = new CrashNotes(), Social = new Social(Fail<bool>()) },
            "the social SDK is silent" => new PlatformServices { Server = server, CrashReporter = new CrashNotes(), Social = new Social(Silence<bool>()) },
            "ads fail" => new PlatformServices { Server = server, CrashReporter = new CrashNotes(),
                Ads = new FakeAds { Start = static () => throw new InvalidOperationException("broken") } },
            "ads are silent" => new PlatformServices { Server = server, CrashReporter = new CrashNotes(), Ads = new FakeAds { Start = static () => { } } },
            "the server never starts" => new PlatformServices { Server = new LateServer(), CrashReporter = new CrashNotes() },
            _ => throw new ArgumentException(failure),
        };

        // Handed over as a function or called inside one, because the application may be created
        // only when the services start and a game is running.
        CloudApplication Usual() => new LocalCloud(server).DefaultApplication!;
    }

    private static PlatformServices With(ICloudLibrary cloud) => new() { Cloud = cloud, CrashReporter = new CrashNotes() };

    private static Task<T> Fail<T>() => Task.FromException<T>(new InvalidOperationException("broken"));

    /// <summary>
    /// Nothing keeps the source, so the task can never be completed; whoever awaits it needs a time
    /// limit of its own.
    /// </summary>
    private static Task<T> Silence<T>() => new TaskCompletionSource<T>().Task;

    /// <summary>
    /// Both ways of signing in return the same task, and there is no current user to fall back on.
    /// The events drop their subscribers, since no change is ever raised.
    /// </summary>
    private sealed class Accounts(Task<IAccount?> answer) : IAccountService
    {
        public event Action? StateChanged { add { } remove { } }

        public event Action? IdTokenChanged { add { } remove { } }

        public IAccount? CurrentUser => null;

        public Task<IAccount?> SignInAnonymouslyAsync() => answer;

        public Task<IAccount?> SignInWithCredentialAsync(AccountCredential credential) => answer;

        public void SignOut()
        {
        }
    }

    /// <summary>
    /// Only the fetch is broken: settings and activation complete at once, while defaults and
    /// reading go to the inner service, so values can still be read after a failed fetch.
    /// </summary>
    private sealed class RemoteConfig(IRemoteConfigService inner, Task fetch) : IRemoteConfigService
    {
        public FetchInfo LastFetch => inner.LastFetch;

        /// <summary>
        /// With no values from an earlier session, the game cannot skip the fetch on their account.
        /// </summary>
        public bool HasEarlierValues => false;

        public Task SetSettingsAsync(TimeSpan fetchTimeout, TimeSpan minimumFetchInterval) => Task.CompletedTask;

        public Task SetDefaultsAsync(IReadOnlyDictionary<string, object> defaults) => inner.SetDefaultsAsync(defaults);

        public Task FetchAsync() => fetch;

        public Task ActivateAsync() => Task.CompletedTask;

        public double GetDouble(string key) => inner.GetDouble(key);

        public bool GetBool(string key) => inner.GetBool(key);

        public string GetString(string key) => inner.GetString(key);
    }

    /// <summary>
    /// Since the start never succeeds, using the SDK afterwards throws and so exposes a caller that
    /// did not check.
    /// </summary>
    internal sealed class Social(Task start) : ISocialSdk
    {
        public Task InitializeAsync() => start;

        public void SetAutoLogAppEventsEnabled(bool isEnabled) => throw new InvalidOperationException("It never started.");

        public Task<AppLink?> FetchDeferredAppLinkAsync() => throw new InvalidOperationException("It never started.");

        public void LogAppEvent(string name, IReadOnlyDictionary<string, object>? values) => throw new InvalidOperationException("It never started.");

        public void SetAdvertiserTrackingEnabled(bool isEnabled) => throw new InvalidOperationException("It never started.");

        /// <summary>
        /// Accepted without effect, unlike the calls above, so setting these options does not fail
        /// even before a start.
        /// </summary>
        public void SetDataProcessingOptions(string[] options, int country, int state)
        {
        }
    }
}
