using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using TarvelLogic;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>What somebody can do who isn't a player, or only just.</summary>
public sealed class StrangersTests
{
    [Fact]
    public async Task AStrangerIsAnsweredBeforeHisContentIsReadAndMakesFewAccounts()
    {
        using var server = await ServerProcess.StartAsync();
        using var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, server.Address.Port);
        await line.GetStream().WriteAsync(
            "POST /api/users/saveUser HTTP/1.1\r\nHost: x\r\ndeviceId: invented\r\nuserId: x\r\nContent-Length: 3000000\r\n\r\nsave="u8.ToArray());
        var answer = new byte[100];
        var length = await line.GetStream().ReadAsync(answer).AsTask().WaitAsync(TimeSpan.FromSeconds(20));
        Assert.StartsWith("HTTP/1.1 403", Encoding.ASCII.GetString(answer, 0, length));

        var heard = new List<ResponseStatus>();
        // One more than two minutes allow, because one may end in between.
        for (var i = 0; i < 121; i++) heard.Add((await new GameClient(server, $"invented {i}").GetAsync("connectDevice")).Status);
        Assert.Contains((ResponseStatus)429, heard);
        Assert.Equal(ResponseStatus.Ok, heard[0]);
    }

    [Fact]
    public async Task AnEncryptedAddressNeedsOnlyACertificate()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        using var folder = new TemporaryFolder();
        var options = new ServerOptions { Url = "https://127.0.0.1:0", DataFolder = folder.Path, Certificate = certificate };
        await using var server = await GameServer.StartAsync(options);
        using var http = new HttpClient(new HttpClientHandler { ServerCertificateCustomValidationCallback = (_, shown, _, _) => shown!.Equals(certificate) });
        Assert.Equal("ok", await http.GetStringAsync(new Uri(server.Address, "health")));
    }
}
