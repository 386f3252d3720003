using Engine;

namespace OrrisKit;

/// <summary>
/// What a phone would bring: accounts, ads, analytics, notifications and the like. Here each is a part of the game itself that
/// sends nothing away; a platform with the real thing, and every test, puts its own in its place.
/// Each answers a call exactly once, on a later frame, also when it fails.
/// </summary>
public sealed class PlatformServices
{
    private static PlatformServices? _current;

    public static PlatformServices Current
    {
        get => _current ??= new PlatformServices();
        set => _current = value;
    }

    /// <summary>Filled by the game, which knows where its server listens.</summary>
    public ICloudServer Server { get; init; } = new NoServer();

    /// <summary>Filled by the game too.</summary>
    public ApplicationIdentity Application { get; init; } = new("", "", "");

    /// <summary>The last call to that server took longer than it may; set by whoever calls it.</summary>
    public bool IsServerSilent { get; internal set; }

    /// <summary>Makes the line to the realtime database of that server, which may open later; filled by the game too.</summary>
    public Func<ILiveDatabase>? Connect { get; init; }

    /// <summary>Brings messages from outside; filled by the game too.</summary>
    public IPushService Push { get; init; } = new NoPush();

    public ICloudLibrary Cloud { get => field ??= new LocalCloud(Server, Connect, Push); init; }

    /// <summary>Where passwords lie protected.</summary>
    public ICredentialStore Credentials { get; init; } = new NoCredentialStore();

    public ICrashReporter CrashReporter { get => field ??= new LocalCrashLog(Path.Combine(DataFolder.Path, "crashes.log")); init; }

    /// <summary>One list for everything that the game would tell outsiders about its player; it stays in memory.</summary>
    public DataSink Sink { get; } = new();

    public IEngineAnalytics EngineAnalytics { get => field ??= Sink; init; }

    public IHostedAnalytics HostedAnalytics { get => field ??= Sink; init; }

    public IAttributionSdk Attribution { get => field ??= Sink; init; }

    public ISocialSdk Social { get => field ??= Sink; init; }

    public IAdSdk Ads { get => field ??= new LocalAds(Sink); init; }

    public INotificationService Notifications { get => field ??= new LocalNotifications(DesktopNotifier.Find(GameName.Current)); init; }

    public IContentSystem Content { get => field ??= new LocalContent(); init; }

    /// <summary>The storage from which catalogues of downloadable content come; empty while there is none.</summary>
    public string ContentHost { get; init; } = "";

    public IGameService GameService { get; init; } = new NoGameService();

    /// <summary>False while the device has no way out.</summary>
    public Func<bool> HasNetwork { get; init; } = System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable;

    public IWebBrowser Browser { get; init; } = new SystemBrowser();
}
