namespace OrrisKit.Tests;

/// <summary>A signed-in game whose framework API is the test's own server.</summary>
internal sealed class ApiGame : IDisposable
{
    public ApiGame(string remoteConfig = "{}")
    {
        Server = new FakeServer { RemoteConfig = remoteConfig };
        Game = ServicesGame.Start(new PlatformServices { Server = Server, CrashReporter = Crashes, Application = new ApplicationIdentity("1.2.3", "build", "com.example.game") });
        ServicesGame.StartServices();
        GameMaster.OrriskitConfig = new OrriskitConfig { FunctionsURL = Server.Address.AbsoluteUri.TrimEnd('/') };
    }

    public FakeServer Server { get; }

    public ServicesGame Game { get; }

    public CrashNotes Crashes { get; } = new();

    /// <summary>Lets real time pass until the condition holds.</summary>
    public static void Until(Func<bool> condition, double mostSeconds = 30) => ServicesGame.RunUntil(condition, frame: 0, mostSeconds);

    public static T Wait<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.Result;
    }

    public void Dispose()
    {
        GameMaster.OrriskitConfig = null;
        GameMaster.Api.ClearQueue();
        Server.Dispose();
    }
}
