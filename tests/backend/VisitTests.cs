/*
 * Takes one player from the game's own server to others and back, and checks which account he
 * gets, which device id a server is told and what stays at home. Visit starts a real server on a
 * folder that outlives it, so after Close the next Visit meets the same server at another address.
 * A ListeningServer plays the stranger who answers where that server once stood. Tests that need a
 * second address of this machine return early if Outside is a loopback address. The last test and
 * OnlyTheServerItselfIsTakenForIt ask VisitedServer directly, without a visit.
 */
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Tarvello.Live;
using Tarvello.Server;

namespace Tarvello.Tests;

/// <summary>One player and several servers: each knows him as its own, and what he has at home stays there.</summary>
public sealed class VisitTests : IDisposable
{
    /// <summary>
    /// Holds the visited server's database, and so its accounts, from one Visit to the next within
    /// a test.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("tarvello-visited-").FullName;
    private readonly PlayedGame _game = new PlayedGame().Play();
    /// <summary>
    /// The server that runs now, or null. Visit overwrites it, so Close has to come first if one is
    /// still running; otherwise nobody would stop that one.
    /// </summary>
    private GameServer? _visited;

    /// <summary>
    /// The game goes first, while its server still answers; the folder goes last, when the server
    /// has let go of its files.
    /// </summary>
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

        // The same folder with a newly chosen port: the server has moved, and the player must
        // still be the same one there.
        Close();
        Visit();
        Assert.Equal((user.UserId, "Wanderer"), (GameManager.Settings.UserId, GameManager.Backend.LoggedInUser!.NickName));
        GoHome();
        Assert.Equal(home, GameManager.Settings.UserId);
    }

    /// <summary>It answers to each other one, too: at home he plays on the server's own machine, and his friends come from outside.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ThisMachinesAddressesAreOneServer(bool beginsAtHome)
    {
        var home = new Uri("http://127.0.0.1:0");
        // One case goes from the loopback address to the one in the network, the other the
        // opposite way. The folder is the same, so a new account at the second address would show
        // as another user id.
        Visit(beginsAtHome ? home : Outside);
        _game.Wait(1);
        var user = GameManager.Settings.UserId;
        Close();
        Visit(beginsAtHome ? Outside : home);
        Assert.Equal(user, GameManager.Settings.UserId);
    }

    /// <summary>Earlier games named only one of the two, by the address at which they played.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverHasPlayedOnThisMachineIsKnownAtItsNumberInTheNetwork(bool wasAtHome)
    {
        Visit();
        _game.Wait(1);
        var user = GameManager.Settings.UserId;
        Close();
        // A visit leaves two rows, one for the device's own id and one for the id used elsewhere.
        // If he was at home, the other row is deleted and his own stays; if not, his own goes.
        // Either way one is left, as if he had played at one address only, and the server must
        // know him by it.
        Change($"delete from devices where device {(wasAtHome ? "<>" : "=")} '{Fingerprint.Of(GameMaster.Device.GetDeviceUniqueIdentifier())}'");

        Visit(Outside);
        Assert.Equal(user, GameManager.Settings.UserId);
    }

    /// <summary>Earlier games made two accounts of them, and one version became the first at both addresses.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverHasAnAccountAtEachOfThisMachinesAddressesKeepsBoth(bool wasConfused)
    {
        // Without a network both addresses would be the same, and there would be nothing to tell
        // apart.
        if (Outside.IsLoopback)
            return;
        Visit();
        _game.Wait(1);
        var (first, elsewhere) = (GameManager.Settings.UserId, PlatformServices.Current.Server.DeviceIdElsewhere!);
        // Frees the id used elsewhere, so that Ada can join with it and get an account of her own.
        // Now the two ids of this device stand for two accounts.
        Change($"delete from devices where device = '{Fingerprint.Of(elsewhere)}'");
        var second = OtherPlayer.Join("Ada", elsewhere).Id;
        Assert.NotEqual(first, second);
        Close();

        // Started without Visit, because the wrong id must be noted under the new address before
        // the game starts there. The port, and with it the key of that note, is known only once
        // the server runs.
        _visited = Start(Outside);
        if (wasConfused)
            GameplaySettings.Save(first, $"ffuid@{_visited.Address.Authority}");
        _game.Server = _visited.Address;
        _game.Restart();
        _game.Wait(1);
        // The account that belongs to the id used elsewhere counts here, even if the device's own
        // note names the first one.
        Assert.Equal((second, "Ada"), (GameManager.Settings.UserId, GameManager.Backend.LoggedInUser!.NickName));
        Close();
        Visit();
        Assert.Equal(first, GameManager.Settings.UserId);
    }

    /// <summary>At its number in the network any program of this machine may answer. Only one that he has met at home is his own.</summary>
    [Fact]
    public void AServerThatHeNeverMetAtHomeDoesNotLearnWhoTheDeviceIs()
    {
        if (Outside.IsLoopback)
            return;
        var device = GameMaster.Device.GetDeviceUniqueIdentifier();
        Visit(Outside);
        Assert.NotNull(GameManager.Backend.LoggedInUser);
        // He has met this server only at its number in the network, so no header may hold the
        // device's own id.
        Assert.DoesNotContain(device, new GetMailboxRequest().GetHeaders().Values);
        Close();
        // The same server is now met at the loopback address. After that it may be told the
        // device's own id at its other address, too.
        Visit();
        Close();
        Visit(Outside);
        Assert.Equal(device, PlatformServices.Current.Server.DeviceIdElsewhere);
    }

    [Fact]
    public void WhoeverGetsItsOldAddressLearnsNothingThatOpensAnAccountThere()
    {
        if (Outside.IsLoopback)
            return;
        Visit(Outside);
        var (old, device, user) = (_visited!.Address, Request.DeviceId, GameManager.Settings.UserId);
        Close();
        Visit(Outside);
        // The server has moved and is still told the same id, so the id can't depend on the
        // address alone.
        Assert.Equal((device, user), (Request.DeviceId, GameManager.Settings.UserId));

        using var http = new HttpClient { BaseAddress = _visited.Address };
        // The stranger stands at the old address and passes the calls about the server on to the
        // real one, so what it shows was truly signed, but by somebody else.
        using var stranger = new ListeningServer(old)
        {
            AnswerCall = call => call.Address.StartsWith("/api/server", StringComparison.Ordinal) ? http.GetStringAsync(call.Address).Result : null,
        };
        _game.Server = old;
        _game.Restart();
        _game.Wait(1);
        // Some device id must have been sent, or the next check would prove nothing. It just may
        // not be the one that opens the account on the real server.
        Assert.Contains(stranger.Calls, static call => call.Headers["deviceId"] != null);
        Assert.DoesNotContain(stranger.Calls, call => call.Headers["deviceId"] == device);
    }

    [Fact]
    public void WhoeverGetsItsAddressWhileHePlaysLearnsNothingEither()
    {
        if (Outside.IsLoopback)
            return;
        Visit(Outside);
        var at = _visited!.Address;
        Close();
        // The server first comes back at its own address, so the game is connected again and has
        // met it anew before the stranger takes its place.
        _visited = Start(at);
        _game.Until(() => Ask() != null && GameMaster.Firebase.Application?.Database is LiveClient { IsConnected: true }, "The game does not come back to its server.");
        // For a moment the game stays sure of whom it has met.
        Thread.Sleep(200);
        Close();
        using var stranger = new ListeningServer(at);
        Assert.Null(Ask());
        // Assert.All is content with an empty list, so there must be calls for the next check to
        // mean anything.
        Assert.NotEmpty(stranger.Calls);
        Assert.All(stranger.Calls, static call => Assert.Null(call.Headers["deviceId"]));

        // Waits for one call to end and returns its answer, or null if it got none.
        RequestResponse? Ask()
        {
            var asked = new GetMailboxRequest().AskAsync();
            _game.Until(() => asked.IsCompleted, "The call never ends.");
            return asked.Result;
        }
    }

    /// <summary>What it has signed says whether it stands at the other end of the line.</summary>
    [Theory]
    [InlineData("http://192.168.0.7:5001", "192.168.0.7:5001", "192.168.0.20", null, null, true)]
    [InlineData("http://192.168.0.7:5001", "192.168.0.8:5001", "192.168.0.20", null, null, false)]
    [InlineData("http://192.168.0.7:5001", "192.168.0.7:5001", "203.0.113.9", null, null, false)]
    [InlineData("http://203.0.113.7:5001", "203.0.113.7:5001", "198.51.100.9", null, null, true)]
    [InlineData("http://203.0.113.7:5001", "192.168.0.7:5001", "198.51.100.9", null, null, false)]
    [InlineData("http://game.example:5001", "192.168.0.7:5001", "192.168.0.20", null, null, false)]
    [InlineData("https://game.example:5001", "192.168.0.7:5001", "203.0.113.9", "its own", "its own", true)]
    [InlineData("https://game.example:5001", "192.168.0.7:5001", "203.0.113.9", "its own", "another", false)]
    [InlineData("https://game.example:5001", "192.168.0.7:5001", "203.0.113.9", null, "another", false)]
    public void OnlyTheServerItselfIsTakenForIt(string asked, string reached, string asker, string? signed, string? shown, bool isItself)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var proof = new ServerProofModel { Key = key.ExportSubjectPublicKeyInfo(), Address = reached, Asker = asker };
        // With TLS the signed certificate decides, and the address need not match the name: "its
        // own" signed and shown passes, while another one shown, or none signed, fails.
        if (signed != null)
            proof.CertificateSignature = key.SignData(ServerProofModel.SignedCertificate("question", signed), HashAlgorithmName.SHA256);
        Assert.Equal(isItself, new VisitedServer(new Uri(asked)).IsNobodyBetween(proof, "question", shown));
    }

    /// <summary>Its numbers and its documents count while he is there.</summary>
    [Fact]
    public void AnotherServersNumbersEndWithTheVisit()
    {
        var (numbers, price) = (GameManager.Config.MaxSecondsOffPassiveIncome, GameManager.Backend.NetworkConfiguration.GuildCreatePriceV2);
        // The equals sign keeps the two documents apart: "=Config" does not occur in
        // "=NetworkConfig", so the order of the two questions doesn't matter.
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

        // The content is turned into text first, because data holds a document as a string and not
        // as an object.
        static object Document(object content) => new { status = 200, data = Newtonsoft.Json.JsonConvert.SerializeObject(content), serverTimestamp = 1800000000.0 };
    }

    /// <summary>The day's gift of a VIP and the boost of a party, which bears the day's number everywhere. Earlier games noted both once for all.</summary>
    [Fact]
    public void WhatHeHasHadAtHomeTodayWaitsForHimOnAnotherServer()
    {
        BecomeVip();
        GameManager.Backend.GuildParty.BoostParty();
        Assert.True(GameManager.Backend.GuildParty.IsBoosted);
        Visit();
        // The party bears the same number here, so a note without the server's name would make it
        // look boosted already.
        Assert.False(GameManager.Backend.GuildParty.IsBoosted);
        BecomeVip();
        GameManager.Backend.GuildParty.BoostParty();
        GoHome();
        Assert.True(GameManager.Backend.GuildParty.IsBoosted);
        // Counted after he has come home. If the visit had overwritten the note of today's gift, a
        // second ticket would come within these seconds.
        var tickets = Tickets;
        _game.Wait(5);
        Assert.Equal(tickets, Tickets);

        // The count is taken before the purchase, and the wait is for exactly one ticket more, so
        // this fails on a server that holds the gift to be given already.
        void BecomeVip()
        {
            var before = Tickets;
            _game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
            new BuyInStoreRequest("vip.day", 0, OfferType.VipOffer).Send();
            new SetVipStatusRequest().Send();
            _game.Until(() => Tickets == before + 1, "There is no gift for a VIP.");
        }
    }

    [Fact]
    public void WhatEarlierGamesHaveNotedForAllServersCounts()
    {
        _game.Close();
        // Whole days since 1970: 1800000000 seconds, for example, are day 20833, and the 28800
        // seconds left over are dropped.
        var today = (long)(_game.Clock.GetUtcNow().ToUnixTimeSeconds() / 86400);
        // Written while no game runs, under a key without a server's name, so that the next start
        // finds it as an earlier game left it.
        Preferences.Current.Set("vip_gift_day", $"{today}");
        _game.Play();
        GameManager.Player.BoostedParties = [GameManager.Backend.GuildParty.Id];
        Assert.Equal((today, true), (GameMaster.Settings.VipGiftDay, GameManager.Backend.GuildParty.IsBoosted));
    }

    /// <summary>A device's id opens its account, so each server learns another one, whatever it says of itself.</summary>
    [Fact]
    public void NobodyCanTakeTheAddressOrTheNameOfAnotherServer()
    {
        const string Home = "10.0.0.7:5001", New = "10.0.0.8:5001";
        // Recognise is given this list each time and remembers there whom it has met, so the calls
        // below build on one another and their order counts.
        var known = new List<VisitedServer.Known>();
        // Known by its address since before it had a key.
        Assert.Equal(Home, VisitedServer.Recognise(known, Home, null, false));
        // The last argument says whether the proof holds. With true the name becomes bound to the
        // key, and from here on the address alone no longer earns it.
        Assert.Equal(Home, VisitedServer.Recognise(known, Home, "key", true));
        // It moves.
        Assert.Equal(Home, VisitedServer.Recognise(known, New, "key", true));
        // Others answer at its old address, or pass on what it has signed.
        var stranger = VisitedServer.Recognise(known, Home, "key", false);
        // Right address and right key, but no proof: this one gets another name, and the next line
        // shows that it keeps it.
        Assert.NotEqual(Home, stranger);
        Assert.Equal(stranger, VisitedServer.Recognise(known, Home, "key", false));
        Assert.DoesNotContain(VisitedServer.Recognise(known, Home, "other", true), new[] { Home, New, stranger });
        // The same call as the very first one, which was given the name Home. Now that Home has a
        // key, coming without one is not enough.
        Assert.DoesNotContain(VisitedServer.Recognise(known, Home, null, false), new[] { Home, New });
        Assert.Equal("10.6.6.6:80", VisitedServer.Recognise(known, "10.6.6.6:80", "key", false));
        // None of the strangers has taken anything from the real server, which is still Home at
        // its old address.
        Assert.Equal(Home, VisitedServer.Recognise(known, Home, "key", true));
        // Whoever was met first, and passed on another one's proof, knows nothing that opens anything there.
        Assert.Equal("10.6.6.6:81", VisitedServer.Recognise(known, "10.6.6.6:81", "second", false));
        Assert.Equal("10.0.0.9:5001", VisitedServer.Recognise(known, "10.0.0.9:5001", "second", true));

        // Even under the name Home a distant server gets an id derived for it; the two loopback
        // addresses get the device's own.
        string[] ids = [.. new[] { "http://a.example:5001", "http://127.0.0.1:40123", "http://localhost:5001" }.Select(static server => new VisitedServer(new Uri(server)).DeviceIdAt(Home, "device"))];
        Assert.NotEqual("device", ids[0]);
        Assert.Equal(["device", "device"], ids[1..]);
    }

    /// <summary>
    /// Read from the present player each time, so on a visited server it counts what he has there.
    /// </summary>
    private static double Tickets => GameManager.Player.GetInventory().GetAmount(151);

    /// <summary>Without a network there is nothing to try.</summary>
    private static Uri Outside => new($"http://{OwnAddress.InNetwork}:0");

    /// <summary>
    /// Port 0 lets the system choose, so the game is given the server's Address and not the one
    /// asked for. It takes up the new server with the restart.
    /// </summary>
    private void Visit(Uri? at = null)
    {
        _visited = Start(at ?? new Uri("http://127.0.0.1:0"));
        _game.Server = _visited.Address;
        _game.Restart();
    }

    /// <summary>
    /// The folder is the same for every address, which makes it one server wherever it runs.
    /// </summary>
    private GameServer Start(Uri at) => Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = _folder, Clock = Time.Clock, Url = at.OriginalString })).Result;

    /// <summary>One line of what the server knows.</summary>
    private void Change(string line)
    {
        // A connection of its own beside the server's, unpooled so that the file is let go at the
        // end. Exactly one row must change; otherwise the visit didn't leave what the test relies
        // on, and it fails here.
        using var store = new SqliteConnection($"Data Source={_folder}/server.db;Pooling=False");
        store.Open();
        using var change = store.CreateCommand();
        change.CommandText = line;
        Assert.Equal(1, change.ExecuteNonQuery());
    }

    /// <summary>
    /// No server set means the game's own. The visited one keeps running until Close or Dispose.
    /// </summary>
    private void GoHome()
    {
        _game.Server = null;
        _game.Restart();
    }

    /// <summary>
    /// Does nothing if no server runs, so Dispose may call it after a test has. The folder stays
    /// for the next Visit.
    /// </summary>
    private void Close()
    {
        if (_visited is { } server)
            Task.Run(async () => await server.StopAsync()).Wait();
        _visited = null;
    }
}
