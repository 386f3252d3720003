using Tarvello.Live;

namespace Tarvello;

/// <summary>The game without its window. Whoever steps the frame loop plays it: the window, a script or a test.</summary>
public static class GameHost
{
    private static PlayedFiles? _files;
    private static OwnServer? _server;

    /// <summary>The server that the player has named; none plays on the one inside the game, with its data among his own files.</summary>
    public static Uri? NamedServer { get; private set; }

    /// <summary>This run of the game ends so that the next one begins at once, in the same window.</summary>
    public static bool BeginsAnew { get; private set; }

    /// <summary>Makes sure that nobody else plays with these files and that they can be read; the start does it too.</summary>
    /// <exception cref="IOException">Another game does, or the disk gives nothing.</exception>
    public static void TakeFiles(GameOptions options)
    {
        _files ??= new PlayedFiles(options.DataFolder);
        _ = Preferences.Current;
    }

    /// <summary>Call it once the frame loop was started. The game then loads by itself, frame by frame.</summary>
    public static void Start(GameOptions options)
    {
        TakeFiles(options);
        new Logger().Initialize();
        TextIcons.Install();
        BeginsAnew = false;
        NamedServer = options.Server;
        PlatformServices.Current = new PlatformServices
        {
            Server = NamedServer == null ? _server = new OwnServer() : new VisitedServer(NamedServer),
            Application = ApplicationInfo.Identity,
            Connect = Connect,
            Push = new LivePush(),
            GameService = new OwnGameService(),
            Credentials = options.Credentials ?? SystemCredentials.Find(nameof(Tarvello)),
        };
        StartScene.Create();
    }

    public static void BeginAnew()
    {
        BeginsAnew = true;
        OrriskitApplication.Quit();
    }

    /// <summary>The game is closed: it saves, and its server ends.</summary>
    public static void Stop()
    {
        Runtime.Shutdown();
        if (OrrisKit.GameMaster.Firebase.Application?.Database is IAsyncDisposable line)
            Task.Run(async () => await line.DisposeAsync()).Wait(TimeSpan.FromSeconds(2));
        _server?.Stop();
        _server = null;
        _files?.Dispose();
        _files = null;
        PlatformServices.Current = new PlatformServices();
    }

    /// <summary>The line for chats and guild parties. It opens once the player is known, and by then the server is too.</summary>
    private static LiveClient Connect()
    {
        var client = new LiveClient(new LiveClientOptions
        {
            Server = static () => BackendAddresses.Server, Headers = Identity, IsStillThere = PlatformServices.Current.Server.IsStillThereAsync,
            Post = MainThread.Post, Clock = Time.Clock,
        });
        client.Start();
        return client;
    }

    private static Dictionary<string, string>? Identity() => GameManager.Backend.LoggedInUser is { } user
        ? new() { [Request.HEADER_USER_ID] = user.Data.UserId, [Request.HEADER_DEVICE_ID] = Request.DeviceId }
        : null;
}
