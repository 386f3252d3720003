/*
 * Starts a server for each address and checks that known pages come with a heading, while unknown
 * names and paths that climb out of the folder are not found.
 */
using System.Net;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

public class PagesTests
{
    [Theory]
    [InlineData("pages/privacy", HttpStatusCode.OK)]
    [InlineData("pages/terms", HttpStatusCode.OK)]
    [InlineData("pages/do-not-sell", HttpStatusCode.OK)]
    [InlineData("pages/nothing", HttpStatusCode.NotFound)]
    [InlineData("pages/..%2Fdata%2Fdeployment", HttpStatusCode.NotFound)]
    [InlineData("pages/..%5Cpictures", HttpStatusCode.NotFound)]
    public async Task OnlyThePagesOfTheGameAreShown(string address, HttpStatusCode status)
    {
        using var folder = new TemporaryFolder();
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.Path });
        using var http = new HttpClient();

        using var answer = await http.GetAsync(new Uri(server.Address, address));

        Assert.Equal(status, answer.StatusCode);
        Assert.Equal(status == HttpStatusCode.OK, (await answer.Content.ReadAsStringAsync()).Contains("<h1>"));
    }
}
