using Tarvello.Server;

namespace Tarvello.Tests;

/// <summary>One player and several servers: each knows him as its own, and what he has at home stays there.</summary>
public sealed class VisitTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tarvello-visited-").FullName;
    private readonly PlayedGame _game = new PlayedGame().Play();
    private GameServer? _visited;

    public void Dispose()
    {
        _game.Dispose();
        Close();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void HisNameGoesWithHimAndHisAccountStaysHisWhereverTheServerMoves()
    {
        GameManager.Backend.Users.ChangeNickName("Wanderer");
        _game.Wait(1);
        var home = GameManager.Settings.UserId;
        Visit();
        _game.Wait(1);
        var user = GameManager.Backend.LoggedInUser!;
        Assert.Equal("Wanderer", user.NickName);

        Close();
        Visit();
        Assert.Equal((user.UserId, "Wanderer"), (GameManager.Settings.UserId, GameManager.Backend.LoggedInUser!.NickName));
        GoHome();
        Assert.Equal(home, GameManager.Settings.UserId);
    }

    /// <summary>Its numbers and its documents count while he is there.</summary>
    [Fact]
    public void AnotherServersNumbersEndWithTheVisit()
    {
        var (numbers, price) = (GameManager.Config.MaxSecondsOffPassiveIncome, GameManager.Backend.NetworkConfiguration.GuildCreatePriceV2);
        using var server = new ListeningServer
        {
            AnswerCall = call => call.Address.Contains("=Config", StringComparison.Ordinal) ? Document(new { Version = 50, MaxSecondsOffPassiveIncome = 60 })
                : call.Address.Contains("=NetworkConfig", StringComparison.Ordinal) ? Document(new { GuildCreatePriceV2 = 7 }) : null,
        };
        _game.Server = server.Address;
        _game.Restart();
        _game.Until(static () => GameManager.Config.MaxSecondsOffPassiveIncome == 60 && GameManager.Backend.NetworkConfiguration.GuildCreatePriceV2 == 7, "The server's numbers don't count there.");
        GoHome();
        _game.Wait(1);
        Assert.Equal((numbers, price), (GameManager.Config.MaxSecondsOffPassiveIncome, GameManager.Backend.NetworkConfiguration.GuildCreatePriceV2));

        static object Document(object content) => new { status = 200, data = Newtonsoft.Json.JsonConvert.SerializeObject(content), serverTimestamp = 1800000000.0 };
    }

    /// <summary>A device's id opens its account, so each server learns another one, whatever it says of itself.</summary>
    [Fact]
    public void NobodyCanTakeTheAddressOrTheNameOfAnotherServer()
    {
        const string Home = "10.0.0.7:5001", New = "10.0.0.8:5001";
        var known = new List<VisitedServer.Known>();
        // Known by its address since before it had a key.
        Assert.Equal(Home, VisitedServer.Recognise(known, Home, null, false));
        Assert.Equal(Home, VisitedServer.Recognise(known, Home, "key", true));
        // It moves.
        Assert.Equal(Home, VisitedServer.Recognise(known, New, "key", true));
        // Others answer at its old address, or pass on what it has signed.
        Assert.DoesNotContain(VisitedServer.Recognise(known, Home, "other", true), new[] { Home, New });
        Assert.DoesNotContain(VisitedServer.Recognise(known, Home, null, false), new[] { Home, New });
        Assert.Equal("10.6.6.6:80", VisitedServer.Recognise(known, "10.6.6.6:80", "key", false));
        Assert.Equal(Home, VisitedServer.Recognise(known, Home, "key", true));
        // Whoever was met first, and passed on another one's proof, knows nothing that opens anything there.
        Assert.Equal("10.6.6.6:81", VisitedServer.Recognise(known, "10.6.6.6:81", "second", false));
        Assert.Equal("10.0.0.9:5001", VisitedServer.Recognise(known, "10.0.0.9:5001", "second", true));

        string[] ids = [.. new[] { "http://a.example:5001", "http://127.0.0.1:40123", "http://localhost:5001" }.Select(static server => new VisitedServer(new Uri(server)).DeviceIdAt(Home, "device"))];
        Assert.NotEqual("device", ids[0]);
        Assert.Equal(["device", "device"], ids[1..]);
    }

    private void Visit()
    {
        _visited = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = _folder, Clock = Time.Clock })).Result;
        _game.Server = _visited.Address;
        _game.Restart();
    }

    private void GoHome()
    {
        _game.Server = null;
        _game.Restart();
    }

    private void Close()
    {
        if (_visited is { } server)
            Task.Run(async () => await server.StopAsync()).Wait();
        _visited = null;
    }
}
