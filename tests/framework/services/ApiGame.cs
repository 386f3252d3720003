/*
 * Builds the game that the API tests share and lets them wait for it. The constructor creates the
 * server first, because the cloud services are made from it when the services start, and sets the
 * API's address last. Until and Wait step the game while real time passes, and Dispose clears the
 * static state that a later test would otherwise meet.
 */
namespace OrrisKit.Tests;

/// <summary>A signed-in game whose framework API is the test's own server.</summary>
internal sealed class ApiGame : IDisposable
{
    public ApiGame(string remoteConfig = "{}", IDocumentDatabase? documents = null, IAccountService? accounts = null, IGameService? games = null)
    {
        Server = new FakeServer { RemoteConfig = remoteConfig };
        Game = ServicesGame.Start(new PlatformServices
        {
            Server = Server,
            Cloud = new TestCloud(() => Services(documents, accounts)),
            GameService = games ?? new NoGameService(),
            CrashReporter = Crashes,
            Application = new ApplicationIdentity("1.2.3", "build", "com.example.game"),
            HasNetwork = () => HasNetwork,
        });
        ServicesGame.StartServices();
        // The trailing slash goes, so that a path beginning with its own slash does not get two.
        GameMaster.OrriskitConfig = new OrriskitConfig { FunctionsURL = Server.Address.AbsoluteUri.TrimEnd('/') };
    }

    /// <summary>
    /// Each reading enters the game before it hands out the server.
    /// </summary>
    public FakeServer Server
    {
        get
        {
            ServicesGame.Enter();
            return field;
        }
    }

    /// <summary>
    /// The platform gets a function that reads this anew, so a test can change it while the game
    /// runs.
    /// </summary>
    public bool HasNetwork { get; set; } = true;

    public ServicesGame Game { get; }

    public CrashNotes Crashes { get; } = new();

    /// <summary>Lets real time pass until the condition holds.</summary>
    public static void Until(Func<bool> condition, double mostSeconds = 30) => ServicesGame.RunUntil(condition, frame: 0, mostSeconds);

    /// <summary>A test that awaits would go on in a frame that nobody steps.</summary>
    public static void Wait(Task task)
    {
        Until(() => task.IsCompleted);
        // Rethrows the task's own exception, where Result in the overload below would wrap it.
        task.GetAwaiter().GetResult();
    }

    public static T Wait<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.Result;
    }

    private CloudApplication Services(IDocumentDatabase? documents, IAccountService? accounts)
    {
        var usual = new LocalCloud(Server).DefaultApplication!;
        return usual with { Documents = documents ?? usual.Documents, Accounts = accounts ?? usual.Accounts };
    }

    public void Dispose()
    {
        GameMaster.OrriskitConfig = null;
        GameMaster.Api.ClearQueue();
        Server.Dispose();
    }
}

/// <param name="create">Runs when the services start: they need a running game.</param>
internal sealed class TestCloud(Func<CloudApplication> create, Task<DependencyStatus>? check = null) : ICloudLibrary
{
    /// <summary>
    /// Created at the first reading and kept, so later readers get the same application.
    /// </summary>
    public CloudApplication? DefaultApplication => field ??= create();

    public Task<DependencyStatus> CheckAndFixDependenciesAsync() => check ?? Task.FromResult(DependencyStatus.Available);
}
