/*
 * Starts a game server on a copy of the shared content in which one more event folder has been
 * written, then plays that event as a client. The run must show up in the login's calendar, and a
 * video spin must pay out and leave its time in the event's progress. No code or table is touched
 * in between, so the folder alone has to be enough.
 */
using Newtonsoft.Json.Linq;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests.Events;

/// <summary>Whoever makes an event writes a folder, and nothing else.</summary>
public sealed class TenthEventTests
{
    [Fact]
    public async Task AFolderIsAllThatANewEventNeeds()
    {
        using var folder = new TemporaryFolder();
        var own = new SharedContent(SharedContent.FindFolder());
        foreach (var file in Directory.EnumerateFiles(Path.Combine(own.Folder, "data"), "*.json", SearchOption.AllDirectories))
        {
            // The path below the shared folder is kept, so "data/x/y.json" lands in
            // "content/data/x/y.json", where the server looks for it. File.Copy needs the
            // directory to exist beforehand.
            var copy = Path.Combine(folder.Path, "content", Path.GetRelativePath(own.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        var wheel = JObject.Parse(File.ReadAllText(own.FileOf("events/wheel/event")));
        // The wheel serves as the pattern; only its id and its plan are changed.
        wheel["Config"]!["EventId"] = 10;
        wheel["Plan"] = new JObject { ["Every"] = 365, ["From"] = 0, ["Days"] = 364 };
        Directory.CreateDirectory(Path.Combine(folder.Path, "content/data/events/tenth"));
        File.WriteAllText(Path.Combine(folder.Path, "content/data/events/tenth/event.json"), wheel.ToString());

        // A fixed clock keeps the outcome independent of the day on which the test runs.
        var clock = new Clock { Now = new DateTimeOffset(2030, 5, 1, 12, 0, 0, TimeSpan.Zero) };
        var server = await GameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(folder.Path, "players"), ContentFolder = Path.Combine(folder.Path, "content"), Clock = clock });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var player = await GameClient.ConnectAsync(() => http, "curious");
        Assert.Contains((await player.GetAsync("users/login")).EventsCalendar!, static run => run.Id == 10);
        player.EventId = 10;
        var reply = await player.GetAsync("users/newEvents/spinVideo");
        Assert.Equal((ResponseStatus.Ok, 1), (reply.Status, reply.User!.Inventory.ItemIdToAmount[601]));
        Assert.True(reply.EventProgress!.Progress[10].EventSpinProgress!.LastVideoTs > 0);
        await server.StopAsync();
    }
}
