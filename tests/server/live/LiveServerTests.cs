/*
 * Checks the live connection from the client's side: what listeners hear, what may be read or
 * written, and who may connect at all. Each test builds its own LiveWorld, joins players to it,
 * and changes the tree with Set or through a player's reference. Events are collected in lists on
 * the world's main thread, and the tests wait there until the expected number has come. The
 * world's clock moves only where a test moves it, which makes pauses and bans exact.
 */
using OrrisKit;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server.Tests.Live;

public class LiveServerTests
{
    private const string Chat = "Chats/Messages/Global";

    [Fact]
    public async Task AValueIsFollowedFromNothingThroughCutsAndRestartsWithoutRepeating()
    {
        await using var world = new LiveWorld();
        var heard = new List<string>();
        // Kept in a variable, because the same delegate must be handed over again to unsubscribe.
        EventHandler<LiveChange> hear = (_, change) => heard.Add(change.Snapshot?.Json ?? change.Error!);
        var reference = world.Join("ann").GetReference("GuildTags/g1");
        world.Main.Run(() => reference.ValueChanged += hear);
        // A node without a value is reported too, as "null".
        Wait("null");
        world.Set(("GuildTags/g1", "ONE"));
        Wait("null", "\"ONE\"");
        world.Cut();
        // Written right after the cut: the listener must hear TWO once, and ONE not again.
        world.Set(("GuildTags/g1", "TWO"));
        Wait("null", "\"ONE\"", "\"TWO\"");
        world.HangOnce();
        await world.RestartAsync();
        world.Set(("GuildTags/g1", null));
        Wait("null", "\"ONE\"", "\"TWO\"", "null");
        world.Main.Run(() => reference.ValueChanged -= hear);
        world.Set(("GuildTags/g1", "SIX"));
        // The read returns SIX, so the write is done before the list is checked for silence.
        Assert.Equal("SIX", (await reference.ReadAsync()).Read<string>());
        Wait("null", "\"ONE\"", "\"TWO\"", "null");

        void Wait(params string[] expected)
        {
            // Waits for enough events but then compares the whole list, so one too many or a
            // repeated one fails as well.
            world.Main.Until(() => heard.Count >= expected.Length, string.Join(' ', expected));
            Assert.Equal(expected, world.Main.Ask(() => heard.ToArray()));
        }
    }

    [Fact]
    public async Task AChatShowsItsLastMessagesAndThenEveryNewOne()
    {
        await using var world = new LiveWorld();
        // Two digits in the key keep the order of the keys the same as that of the numbers.
        for (var i = 0; i < 40; i++)
            world.Set(($"{Chat}/old{i:00}", new { Msg = "old " + i, Ts = i, UserId = "x" }));
        var (ann, bob) = (world.Join("ann", "g1"), world.Join("bob"));
        var heard = new List<string>();
        var query = bob.GetReference(Chat).OrderByChild("Ts").StartAt(0d).LimitToLast(25);
        world.Main.Run(() => query.ChildAdded += (_, change) => heard.Add(change.Snapshot!.Read<Line>()!.Msg));
        world.Main.Until(() => heard.Count == 25, "old messages");
        // The last 25 of 40 are the numbers 15 to 39, oldest first.
        Assert.Equal(Enumerable.Range(15, 25).Select(i => "old " + i), heard);

        world.Set(("GuildTags/g1", "TAG"));
        // Ann sends a false name, user id, type and time along with her words.
        await ann.GetReference(Chat).Push().WriteAsync(new { Msg = "hi <b>", Nick = "Admin", UserId = "somebody", Tp = 2, Ts = LiveTime.Now });
        world.Main.Until(() => heard.Count == 26, "the new message");
        var line = world.Tree.At("Chats", "Messages", "Global").Children.Values.Select(node => node.Read<Line>()!).Single(line => line.Msg == "hi <b>");
        // Only the words are kept as sent. Name and avatar are those of the player, with the
        // guild's tag in front, Tp is 0 instead of 2, and the time is the world's clock.
        Assert.Equal(new Line("hi <b>", "<color=#006CBC>TAG</color> ann", 3, 0, 0, world.Clock.Now.ToUnixTimeMilliseconds()), line);
        Assert.Equal("hi <b>", heard[^1]);
    }

    private sealed record Line(string Msg, string Nick, int Avatar, int Frame, int Tp, double Ts);

    [Fact]
    public async Task WhomAChangeConcernsGetsHisOwnRecordsAndNobodyElses()
    {
        await using var world = new LiveWorld();
        var heard = new List<string>();
        var ann = world.Join("ann", "g1");
        var user = world.UserOf("ann");
        world.Main.Run(() => ann.GetReference("Records/" + user).ValueChanged += (_, change) => heard.Add(change.Snapshot?.Json ?? change.Error!));
        world.Main.Until(() => heard.Count == 1, "the records of the beginning");
        world.Change(user, static own => own.GuildId = "g2");
        // The word written here is not what Ann hears: her second event holds whole records again,
        // now with g2.
        world.Set(($"Records/{user}", "other"));
        world.Main.Until(() => heard.Count == 2, "fresh records");
        Assert.Equal(["g1", "g2"], heard.Select(json => Json.Read<RequestResponse>(json).User!.GuildId));

        await Assert.ThrowsAsync<LiveException>(() => world.Join("bob").GetReference("Records/" + user).ReadAsync());
    }

    [Fact]
    public async Task TheServerRefusesWhatAPlayerMayNotWrite()
    {
        await using var world = new LiveWorld();
        var ann = world.Join("ann", "g1");
        var user = world.UserOf("ann");
        await Say("Chats/Messages/g1", "to my guild");
        // The clock has stood still since the first message to this chat.
        await Refused("Chats/Messages/g1", "too early");
        await Refused("Chats/Messages/g2", "not my guild");
        await Refused(Chat, new string('x', 513));
        await Refused(Chat, "  ");
        // Zero-width spaces show nothing, yet .NET does not count them as white space, so this is
        // another case than the blanks above.
        await Refused(Chat, "\u200b\u200b");
        await Refused("GuildTags", "any");
        await Refused("", "any");
        var message = ann.GetReference(Chat).Push();
        // Accepted although the clock has not moved since the message to g1. The pause is thus
        // kept for each chat, and the refusals in the global chat above were due to the words.
        await message.WriteAsync(new { Msg = "one" });
        // Writing the same once more is accepted and adds nothing, but changing or removing a
        // message is refused.
        await message.WriteAsync(new { Msg = "one" });
        await Assert.ThrowsAsync<LiveException>(() => message.WriteAsync(new { Msg = "changed" }));
        await Assert.ThrowsAsync<LiveException>(() => message.WriteAsync(null));
        // Five seconds end the pause, so the next refusal can only come from the ban.
        world.Clock.Now += TimeSpan.FromSeconds(5);
        world.Set(("Chats/Bans/" + user, world.Clock.Now.ToUnixTimeSeconds()));
        // The ban includes its last second: refused when the clock equals it, allowed one second
        // later.
        await Refused(Chat, "banned until now");
        world.Clock.Now += TimeSpan.FromSeconds(1);
        await Say(Chat, "two");
        // Only "one" and "two" are there; neither the repetition nor a refused message left
        // anything.
        Assert.Equal(2, world.Tree.At("Chats", "Messages", "Global").Children.Count);

        Task Say(string path, string words) => ann.GetReference(path).Push().WriteAsync(new { Msg = words });
        Task Refused(string path, string words) => Assert.ThrowsAsync<LiveException>(() => Say(path, words));
    }

    [Fact]
    public async Task EverybodyReadsOnlyWhatConcernsHim()
    {
        await using var world = new LiveWorld();
        var ann = world.Join("ann", "g1");
        var user = world.UserOf("ann");
        // Ann is in g1. Of another guild she may read the emblem and the tag.
        string[] open = [Chat, "Chats/Messages/g1", "Chats/Bans/" + user, "Parties/Config", "Parties/PartySeason", "Parties/Party/g1/Party", "Parties/Party/g1/Log",
            $"Parties/Party/{user}/Claims", "Parties/Scores/g1", "GuildShop/GuildProgresses/g1", "GuildShop/UsersProgresses/" + user, "GuildShop/TimeTillLimitReset",
            "Guilds/g2/GuildEmblem", "GuildTags/g2", "CraftLogs/7/g1"];
        // A parent stays closed even where some of its children are open: "Guilds/g1" is refused
        // to its own member, though a guild's emblem is not.
        string[] closed = ["", "Chats", "Chats/Messages", "Chats/Messages/g2", "Chats/Bans/other", "Parties/Party/g2/Log", "Parties/Party/other/Claims", "Parties/Scores/g2",
            "GuildShop/GuildProgresses/g2", "GuildShop/UsersProgresses/other", "Guilds/g1", "CraftLogs/7/g2", "Other"];
        foreach (var path in open)
            await ann.GetReference(path).ReadAsync();
        foreach (var path in closed)
            await Assert.ThrowsAsync<LiveException>(() => ann.GetReference(path).ReadAsync());

        // Who leaves the guild hears nothing more of it.
        var heard = new List<string?>();
        world.Main.Run(() => ann.GetReference("Chats/Messages/g1").ChildAdded += (_, change) => heard.Add(change.Error ?? change.Snapshot!.Key));
        world.Set(("Chats/Messages/g1/a", 1));
        world.Main.Until(() => heard.Count == 1, "the guild's message");
        // Ann now belongs to g2, while her first line still listens to g1. Instead of message b it
        // gets the refusal, as its second and last event.
        world.Join("ann", "g2");
        world.Set(("Chats/Messages/g1/b", 1));
        world.Main.Until(() => heard.Count == 2, "the refusal");
        Assert.Equal(["a", "No access."], heard);
    }

    [Fact]
    public async Task NobodyConnectsWithTheIdOfAnother()
    {
        await using var world = new LiveWorld();
        world.Join("ann");
        var thief = world.Connect("his own device", world.UserOf("ann"));
        var reading = thief.GetReference("Parties/Config").ReadAsync();
        // Allows half a second for a wrong success. WhenAny does not throw, whatever becomes of
        // the read.
        await Task.WhenAny(reading, Task.Delay(500));
        Assert.False(thief.IsConnected);
        await thief.StopAsync();
        // Stopping the client ends the waiting read with an exception instead of leaving it open
        // for good.
        await Assert.ThrowsAsync<LiveException>(() => reading);
    }
}
