/*
 * Plays callers who flood, stall, break off or only look on, and checks that the server stays
 * within its bounds while others are still served. Some tests run the server as a process; others
 * start a GameServer inside the test, which lets them move its clock, read its log, reach its
 * database or add a feature. GameClient makes whole calls, and bare TCP connections send what no
 * proper client would, such as half a request. Each test has a server and data folder of its own,
 * so none depends on another.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>What somebody can do who isn't a player, or only just.</summary>
public sealed class StrangersTests
{
    /// <summary>
    /// A cast from the number, so that it compares directly with the status of a reply.
    /// </summary>
    private const ResponseStatus TooOften = (ResponseStatus)429;

    [Fact]
    public async Task AStrangerIsAnsweredBeforeHisContentIsRead()
    {
        using var server = await ServerProcess.StartAsync();
        using var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, server.Address.Port);
        // Three million bytes are promised and five are sent. A server that waited for the content
        // before looking at who asks would stay silent, and the read below would end in a timeout
        // instead of a 403.
        await line.GetStream().WriteAsync(
            "POST /api/users/saveUser HTTP/1.1\r\nHost: x\r\ndeviceId: invented\r\nuserId: x\r\nContent-Length: 3000000\r\n\r\nsave="u8.ToArray());
        var answer = new byte[100];
        var length = await line.GetStream().ReadAsync(answer).AsTask().WaitAsync(TimeSpan.FromMinutes(2));
        Assert.StartsWith("HTTP/1.1 403", Encoding.ASCII.GetString(answer, 0, length));
    }

    /// <summary>Whatever one network uses up, the players of another one don't notice.</summary>
    [Fact]
    public async Task OneNetworkMakesFewPlayersWhoStoreLittleAndItsNeighboursGetIn()
    {
        using var folder = new TemporaryFolder();
        var clock = new Clock();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Clock = clock, Proxy = IPAddress.Loopback });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var made = new List<GameClient>();
        // Even numbers come in by users/login with an id worked out from their device, odd ones by
        // connectDevice. Refused ones are skipped, so the list holds those who got in. The clock
        // moves on at 0, 40, 80 and 120 to keep the limit per minute out of the way.
        for (var i = 0; i < 150; i++)
        {
            // Forty a minute, half of them by the log-in.
            if (i % 40 == 0)
                clock.Now = clock.Now.AddMinutes(1);
            // The neighbour below has the same first address and differs in the last one. That he
            // gets in shows that the last one tells networks apart.
            var player = new GameClient(() => http, $"invented {i}") { Network = "9.9.9.9, 10.0.0.1" };
            if (i % 2 == 0)
                player.UserId = Identity.FirstUserOf(Identity.KeyOf(player.DeviceId));
            var reply = await player.GetAsync(i % 2 == 0 ? "users/login" : "connectDevice");
            if (reply.Status != ResponseStatus.Ok)
                continue;
            // The log-in returns a whole user, connectDevice the bare id as its data.
            player.UserId = reply.User?.UserId ?? reply.RawData!;
            made.Add(player);
        }
        // 150 tried and 100 got in, both ways of entering counted together.
        Assert.Equal(100, made.Count);

        var save = $$"""{"Padding":"{{new string('x', 1_000_000)}}"}""";
        var answers = new List<ResponseStatus>();
        foreach (var player in made.Take(25))
            answers.Add((await player.SaveAsync(save)).Status);
        // Each player stores about one megabyte, so 25 of them try to store 25 and the network
        // gets about 20. The neighbour's save of the same size must still go in.
        Assert.Equal(20, answers.Count(static answer => answer == ResponseStatus.Ok));
        var neighbour = await GameClient.ConnectAsync(() => http, "neighbour", "9.9.9.9, 10.0.0.2");
        Assert.Equal(SaveAnswer.Stored, (await neighbour.SaveAsync(save)).RawData);
    }

    /// <summary>Friends in one house, and everybody who comes through a proxy: what nobody may do without end they all do once.</summary>
    [Theory]
    [InlineData(30, false)]
    [InlineData(100, true)]
    public async Task NewcomersOfOneMomentAllGetIn(int count, bool isEachAtHome)
    {
        using var server = await ServerProcess.StartAsync();
        // Each of the 50,000 quotes is written with a backslash, which makes 100,000 characters.
        // The comparison at the end also shows that the escapes come back exactly as they were
        // sent.
        var save = $$"""{"Experience":1,"Padding":"{{new string('"', 50_000).Replace("\"", "\\\"")}}"}""";
        // All newcomers run at once. With 30 of them behind one address, the configs alone are 180
        // calls from a single network.
        await Task.WhenAll(Enumerable.Range(0, count).Select(async i =>
        {
            var player = await GameClient.ConnectAsync(server, $"newcomer {i}", isEachAtHome ? $"10.0.0.{i}" : "10.0.0.1");
            await using var line = player.Listen(server);
            await player.SignInAsync();
            foreach (var config in new[] { "Config", "RemoteShop", "NetworkConfig", "VipConfig", "HellMineConfig", "SoulOfTheGodConfig" })
                Assert.Equal(ResponseStatus.Ok, (await player.GetAsync("configs/getConfig", ("configName", config))).Status);
            Assert.Equal(SaveAnswer.Stored, (await player.SaveAsync(save)).RawData);
            await line.GetReference("Chats/Messages/Global").ReadAsync();
            Assert.Equal(save, (await player.LogInAsync()).Save);
        }));
    }

    [Fact]
    public async Task SilentConnectionsTakeOnlyTheirOwnPlaces()
    {
        using var folder = new TemporaryFolder();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path });
        var lines = new List<TcpClient>();
        for (var i = 0; i < 320; i++)
        {
            lines.Add(new TcpClient());
            await lines[i].ConnectAsync(IPAddress.Loopback, server.Address.Port);
        }
        // These connections send nothing, so a pending read ends when the server closes the line.
        // An error counts as well, since IsCompleted doesn't ask how the read ended.
        var closed = lines.Select(static line => line.GetStream().ReadAsync(new byte[1]).AsTask()).ToList();
        // Of 320 connections at least 20 must be closed by the server. The two minutes are for the
        // next closing, not for all of them, because each turn starts a new wait.
        while (closed.Count(static one => one.IsCompleted) < 20)
            await Task.WhenAny(closed.Where(static one => !one.IsCompleted)).WaitAsync(TimeSpan.FromMinutes(2));
        foreach (var line in lines)
            line.Dispose();
        using var http = new HttpClient();
        Assert.Equal("ok", await http.GetStringAsync(new Uri(server.Address, "health")));
    }

    [Fact]
    public async Task AnswersThatNobodyTakesAreFew()
    {
        using var server = await ServerProcess.StartAsync();
        var player = await GameClient.ConnectAsync(server, "lazy");
        // A log-in returns the save, so from now on each log-in of this player is answered with
        // about a megabyte.
        await player.SaveAsync($$"""{"Padding":"{{new string('x', 1_000_000)}}"}""");
        var lines = new List<TcpClient>();
        for (var i = 0; i < 20; i++)
        {
            // Nobody reads from these lines, and the small buffer takes in little of the answer by
            // itself, so the rest stays with the server.
            var line = new TcpClient { ReceiveBufferSize = 2048 };
            await line.ConnectAsync(IPAddress.Loopback, server.Address.Port);
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"GET /api/users/login HTTP/1.1\r\nHost: x\r\ndeviceId: {player.DeviceId}\r\nuserId: {player.UserId}\r\n\r\n"));
            lines.Add(line);
        }
        // The server gets to the twenty requests in its own time, so the test asks until it is
        // refused. The other player's log-in, just as large a kind of call, must still be
        // answered.
        while ((await player.GetAsync("users/login")).Status != TooOften)
            await Task.Delay(50);
        Assert.Equal(ResponseStatus.Ok, (await (await GameClient.ConnectAsync(server, "other")).GetAsync("users/login")).Status);
        // What is small can always be said.
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("users/changeNick", ("nick", "Lazy"))).Status);
        foreach (var line in lines)
            line.Dispose();
    }

    /// <summary>Who has lost an answer may ask again for it, but not without end.</summary>
    [Fact]
    public async Task ARepeatedCallIsCountedToo()
    {
        using var server = await ServerProcess.StartAsync();
        var player = await GameClient.ConnectAsync(server, "echo");
        (player.RequestId, player.IsKept) = ("the same", true);
        var heard = new List<ResponseStatus>();
        // Ten a minute are answered, and ten repeated. A minute may end in between.
        for (var i = 0; i < 41; i++)
            heard.Add((await player.GetAsync("users/getCoupon", ("coupon", "WRONG"))).Status);
        Assert.Equal(Enumerable.Repeat(ResponseStatus.Ok, 20), heard.Take(20));
        Assert.Contains(TooOften, heard);
    }

    [Fact]
    public async Task WhoeverIsRefusedWithoutEndIsShutOutAndTheLogSaysWhere()
    {
        using var folder = new TemporaryFolder();
        var log = new List<string>();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Clock = new Clock(), Proxy = IPAddress.Loopback, Log = log.Add });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var isOut = false;
        // Sixteen devices share one network and have never connected, so their log-ins are
        // refused. An empty text instead of a refusal is taken as being shut out, and the shared
        // flag then ends all the loops.
        await Task.WhenAll(Enumerable.Range(0, 16).Select(async i =>
        {
            var pest = new GameClient(() => http, $"pest {i}") { Network = "9.9.9.9" };
            for (var call = 0; call < 5000 && !isOut; call++)
                isOut |= await pest.TextAsync(new HttpRequestMessage(HttpMethod.Get, "users/login")) == "";
        }));
        Assert.True(isOut);
        // Single demands one line for all those refusals together, and it must name the network.
        Assert.Contains("9.9.9.9", Assert.Single(log));
        // An address that differs by one is still let in, so the shutting out covers no whole
        // range of neighbours.
        Assert.NotEqual("", (await GameClient.ConnectAsync(() => http, "neighbour", "9.9.9.8")).UserId);
    }

    /// <summary>Whoever runs the server reads what to mend, however often games try.</summary>
    [Fact]
    public async Task AProxyThatHoldsSomethingBackIsNotedOnce()
    {
        using var folder = new TemporaryFolder();
        var log = new List<string>();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Proxy = IPAddress.Loopback, Log = log.Add });
        using var http = new HttpClient { BaseAddress = server.Address };
        for (var i = 0; i < 3; i++)
        {
            await http.GetStringAsync("health");
            using var call = await http.GetAsync("api/users/login");
            // The request carries a websocket key but doesn't ask for an upgrade, as when a proxy
            // has dropped that part. The call before it lacks the header that names the caller's
            // network.
            using var line = new HttpRequestMessage(HttpMethod.Get, "live") { Headers = { { "Sec-WebSocket-Key", "x" } } };
            using var answer = await http.SendAsync(line);
        }
        // Three rounds give two lines, one for each thing held back. Collection checks their
        // number and their order.
        Assert.Collection(log, static first => Assert.Contains("X-Forwarded-For", first), static second => Assert.Contains("websockets", second));
    }

    [Fact]
    public async Task AnUploadThatBreaksOffIsNoFaultOfTheServer()
    {
        using var folder = new TemporaryFolder();
        var log = new List<string>();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Log = log.Add });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var player = await GameClient.ConnectAsync(() => http, "leaving");
        for (var i = 0; i < 50; i++)
        {
            // Lingering for zero seconds makes closing reset the connection at once, instead of
            // ending it in the normal way.
            using var line = new TcpClient { LingerState = new LingerOption(true, 0) };
            await line.ConnectAsync(IPAddress.Loopback, server.Address.Port);
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(
                $"POST /api/users/saveUser HTTP/1.1\r\nHost: x\r\ndeviceId: {player.DeviceId}\r\nuserId: {player.UserId}\r\n" +
                "Content-Type: application/x-www-form-urlencoded\r\nContent-Length: 3000000\r\n\r\nsave="));
            // From nothing up to 980,000 bytes follow, less than the promised three million, so
            // the uploads break off at fifty different depths.
            await line.GetStream().WriteAsync(new byte[i * 20_000]);
        }
        // The server is stopped before the log is read, so that a complaint about the last uploads
        // would already be in it.
        await server.StopAsync();
        Assert.Empty(log);
    }

    /// <summary>Neither the tables nor the free parts of the file tell who he was.</summary>
    [Fact]
    public async Task NothingIsLeftOfADeletedAccount()
    {
        using var folder = new TemporaryFolder();
        var clock = new Clock();
        string[] traces;
        // The inner block closes the server before the file is read as a whole.
        await using (var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, Clock = clock }))
        {
            using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
            var player = await GameClient.ConnectAsync(() => http, "vanishing");
            (player.RequestId, player.IsKept) = ("naming", true);
            await player.PostAsync("users/changeNick", ("nick", "Vanishing"));
            await player.SaveAsync("""{"SelectedAge":33}""");
            player.Token = await player.SignInAsync();
            player.RequestId = "deletion";
            Assert.True((await player.PostAsync("users/delete")).IsAccountDeleted);
            Assert.True((await player.GetAsync("users/login")).IsAccountDeleted);
            // One trace for each kind of thing stored: the player's id, the key of his device, his
            // name and a word from his save.
            traces = [player.UserId, Identity.KeyOf(player.DeviceId), "Vanishing", "SelectedAge"];
            // What he has said is gone from all games after three days, and then nobody has to know of it.
            clock.Now += TimeSpan.FromDays(4);
            await GameClient.ConnectAsync(() => http, "other");
        }
        // Latin1 turns every byte into one character, so a binary file can be searched like a
        // text. The traces are found wherever they lie, in used pages or free ones.
        var file = Encoding.Latin1.GetString(await File.ReadAllBytesAsync(folder.File));
        Assert.All(traces, trace => Assert.DoesNotContain(trace, file));
    }

    [Fact]
    public async Task TheLiveLineKeepsNothingForWhoOnlyAsks()
    {
        using var server = await ServerProcess.StartAsync();
        // The leading slash leaves "api/" behind. Negotiating would have the server set aside a
        // connection for somebody who may never come, so there is nothing at this address.
        using (var answer = await server.Http.PostAsync("/live/negotiate?negotiateVersion=1", null)) Assert.Equal(HttpStatusCode.NotFound, answer.StatusCode);
        await using var line = LineOf(await GameClient.ConnectAsync(server, "greedy"), server.Address);
        await line.StartAsync();
        await line.InvokeAsync("Listen", Listeners(60), Array.Empty<int>());
        // Sixty listeners were accepted, six hundred in one call are not. The client reports an
        // error of the hub's method as a HubException.
        await Assert.ThrowsAsync<HubException>(() => line.InvokeAsync("Listen", Listeners(600), Array.Empty<int>()));

        static LiveListener[] Listeners(int count) => [.. Enumerable.Range(0, count).Select(static i => new LiveListener(i, ".", LiveQuery.All, false))];
    }

    /// <summary>He follows his own records four times over, others change them again and again, and then he hangs up.</summary>
    [Fact]
    public async Task WhatOthersChangeCostsTheServerOnceHoweverManyListen()
    {
        using var folder = new TemporaryFolder();
        var reader = new Reader();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path, MoreFeatures = [reader] });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var player = await GameClient.ConnectAsync(() => http, "listener");
        var records = "Records/" + player.UserId;
        var line = LineOf(player, server.Address);
        await line.StartAsync();
        await line.InvokeAsync("Listen", Enumerable.Range(1, 4).Select(id => new LiveListener(id, records, LiveQuery.All, false)).ToArray(), Array.Empty<int>());
        // All 300 changes are made before the client asks for its first update, so they have piled
        // up when the stream opens.
        for (var i = 0; i < 300; i++)
            server.Database.Write((store, _) => server.Live.Set(store, (records, i)));
        // Readings up to here don't count, just those made for the updates.
        reader.Count = 0;
        await foreach (var updates in line.StreamAsync<LiveUpdate[]>("Updates"))
        {
            // Each batch has an entry for all four listeners, and each entry carries the long
            // padding, so none is answered with less.
            Assert.Equal(4, updates.Count(static update => update.Value!.Length > Reader.Length));
            // He has heard all that was new.
            if (reader.Count > 1)
                break;
        }
        await line.DisposeAsync();
        // Gives readings that might still follow the hang-up the time to be counted.
        await Task.Delay(1000);
        // Reading anew for each change and listener would make 300 * 4 = 1200 readings. The server
        // may make two to five.
        Assert.InRange(reader.Count, 2, 5);
    }

    /// <summary>Makes each player's record long, and counts how often one is read.</summary>
    private sealed class Reader : IFeature
    {
        public const int Length = 100_000;

        public int Count { get; set; }

        /// <summary>
        /// Adds a step that runs when a user's envelope is filled. The padding goes into the error
        /// text since that travels with the record, and each run adds one to the count.
        /// </summary>
        public void Map(Api api) => api.Fill(Carry.User, (_, envelope) =>
        {
            envelope.Error = new string('x', Length);
            Count++;
        });
    }

    /// <summary>
    /// Builds the connection without starting it; the caller starts and disposes it. Skipping the
    /// negotiation works with websockets alone, so the transport is fixed too. The two headers tell
    /// the server which player is on the line.
    /// </summary>
    private static HubConnection LineOf(GameClient player, Uri server) => new HubConnectionBuilder().WithUrl(new Uri(server, "/live"), options =>
    {
        options.SkipNegotiation = true;
        options.Transports = Microsoft.AspNetCore.Http.Connections.HttpTransportType.WebSockets;
        options.Headers["deviceId"] = player.DeviceId;
        options.Headers["userId"] = player.UserId;
    }).Build();

    /// <summary>Games know who signed the certificate of whoever signed the server's own.</summary>
    [Fact]
    public async Task AnEncryptedAddressShowsAllOfItsCertificateFile()
    {
        using var root = Sign("Root", null);
        using var middle = Sign("Middle", root);
        using var own = Sign("Own", middle);
        using var folder = new TemporaryFolder();
        var (file, key) = (Path.Combine(folder.Path, "certificate.pem"), Path.Combine(folder.Path, "key.pem"));
        // The file holds the server's certificate and the one that signed it, but not the root.
        await File.WriteAllTextAsync(file, own.ExportCertificatePem() + "\n" + middle.ExportCertificatePem());
        await File.WriteAllTextAsync(key, own.GetRSAPrivateKey()!.ExportPkcs8PrivateKeyPem());

        using var server = await ServerProcess.StartAsync(more: ["--certificate", file, "--key", key], url: "https://127.0.0.1:0");
        using var handler = new SocketsHttpHandler();
        // The client trusts the root alone and may not download what is missing. It can build the
        // chain only if the server sends the middle certificate along.
        handler.SslOptions.CertificateChainPolicy = new X509ChainPolicy
        {
            TrustMode = X509ChainTrustMode.CustomRootTrust, CustomTrustStore = { root }, RevocationMode = X509RevocationMode.NoCheck, DisableCertificateDownloads = true,
        };
        using var http = new HttpClient(handler);
        Assert.Equal("ok", await http.GetStringAsync(new Uri(server.Address, "health")));
        // Whoever only passes this on has another certificate.
        var proof = JsonConvert.DeserializeObject<ServerProofModel>((string)JObject.Parse(await http.GetStringAsync(new Uri(server.Address, "api/server?question=who")))["data"]!)!;
        using var identity = ECDsa.Create();
        identity.ImportSubjectPublicKeyInfo(proof.Key, out _);
        // The signature covers the question and the SHA-256 hash of the certificate. The hash is
        // taken from the test's own copy, so the check fails if the server signed for any other
        // certificate.
        Assert.True(identity.VerifyData(ServerProofModel.SignedCertificate("who", own.GetCertHashString(HashAlgorithmName.SHA256)), proof.CertificateSignature, HashAlgorithmName.SHA256));
        // Here the address is the default one, which isn't encrypted. With a certificate given,
        // the server ends before it prints its address, and that is what StartAsync throws for.
        await Assert.ThrowsAsync<InvalidOperationException>(() => ServerProcess.StartAsync(more: ["--certificate", file, "--key", key]));
    }

    /// <summary>
    /// Makes a certificate with a key of its own. Without a signer it signs itself and is a root;
    /// otherwise the signer must hold its private key. The caller disposes the result.
    /// </summary>
    private static X509Certificate2 Sign(string name, X509Certificate2? signer)
    {
        var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=" + name, key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        // All but "Own" may sign other certificates.
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(name != "Own", false, 0, true));
        // macOS believes no server whose certificate isn't made for servers.
        if (name == "Own")
            request.CertificateExtensions.Add(new X509EnhancedKeyUsageExtension([new Oid("1.3.6.1.5.5.7.3.1")], false));
        var names = new SubjectAlternativeNameBuilder();
        // The client connects by IP address, so the certificate must name that address.
        names.AddIpAddress(IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        DateTimeOffset today = DateTime.UtcNow.Date;
        // A certificate must not outlast the one that signs it, or Create refuses. The signer's
        // dates are therefore taken over; a root runs from yesterday to the day after tomorrow.
        var (begin, end) = (signer?.NotBefore ?? today.AddDays(-1), signer?.NotAfter ?? today.AddDays(2));
        if (signer == null)
            return request.CreateSelfSigned(begin, end);
        // The serial number is the length of the name, 6 for "Middle" and 3 for "Own", which is
        // enough to tell them apart.
        using var signed = request.Create(signer, begin, end, [(byte)name.Length]);
        // Create returns the certificate without its private key. "Middle" needs the key to sign,
        // and that of "Own" is exported for the server.
        return signed.CopyWithPrivateKey(key);
    }
}
