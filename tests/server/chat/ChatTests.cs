/*
 * Checks who may speak, read and report in the chats of everybody and of a guild. Players act in
 * two ways: GameClient sends calls such as reports and guild actions, while the LiveClient from
 * Listen writes and reads chat paths directly. Say and Words wrap the live side, Report the calls.
 * The first two tests start a server process, and the first moves its time by restarting it at a
 * given date; the third uses a LiveWorld and moves its clock.
 */
using OrrisKit;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Live;
using Tarvello.Server.Tests.Guilds;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests.Chat;

public sealed class ChatTests
{
    /// <summary>
    /// The last part names the chat: a guild's has the guild's id in place of Global.
    /// </summary>
    private const string Everybody = "Chats/Messages/Global";

    [Fact]
    public async Task FiveGrownReportersSilenceSomebodyAndWhatHeSaidIsGone()
    {
        using var server = await ServerProcess.StartAsync();
        var (rude, kind) = (await server.JoinAsync("Rude"), await server.JoinAsync("Kind"));
        // Both connections are opened once and must still work after each restart below.
        await using var his = rude.Listen(server);
        await using var theirs = kind.Listen(server);
        await Say(his, Everybody, "Boo.");
        await Say(theirs, Everybody, "Hello.");
        var reporters = new List<GameClient>();
        // Reporters 0 to 4 have a network each, 5 to 8 share 10.0.0.5. They all join before the
        // restart, so that by the day of the reports they are no longer new.
        for (var i = 0; i < 9; i++)
            reporters.Add(await GrowAsync("Reporter" + i, $"10.0.0.{Math.Min(i, 5)}"));
        var beginner = await server.JoinAsync("Beginner", "10.0.0.6");
        server.MakeAllKnown();
        await server.RestartAsync("2030-05-02T13:00:00Z");

        // What doesn't count: beginners, players made up for it today or in one place, repetitions, oneself, people who don't exist.
        await Report(beginner, rude.UserId);
        for (var i = 0; i < 5; i++)
            await Report(await GrowAsync("Newcomer" + i, $"10.0.1.{i}"), rude.UserId);
        foreach (var neighbour in reporters.Skip(5))
            await Report(neighbour, rude.UserId);
        for (var i = 0; i < 5; i++)
            Assert.Equal([rude.UserId], (await Report(reporters[0], rude.UserId)).User!.ReportedUsers);
        Assert.NotEqual(ResponseStatus.Ok, (await Report(rude, rude.UserId)).Status);
        Assert.NotEqual(ResponseStatus.Ok, (await Report(reporters[0], "nobody")).Status);
        // Four reports count by now: one for the four neighbours together, one for reporter 0
        // however often he asked, and these two. Both lines must still be there.
        foreach (var reporter in reporters.Skip(1).Take(2))
            await Report(reporter, rude.UserId);
        Assert.Equal(["Boo.", "Hello."], await Words(theirs, Everybody));

        // The fifth that counts. It silences him and takes away his line, but nobody else's.
        await Report(reporters[4], rude.UserId);
        Assert.Equal(["Hello."], await Words(theirs, Everybody));
        // The removed chat lists whose lines are to go, by user id, so that games can drop lines
        // they already show.
        Assert.Equal([rude.UserId], (await theirs.GetReference("Chats/Removed/Global").ReadAsync()).Read<Dictionary<string, double>>()!.Keys);
        var end = (await his.GetReference("Chats/Bans/" + rude.UserId).ReadAsync()).Read<double>();
        await Assert.ThrowsAsync<LiveException>(() => Say(his, Everybody, "I wasn't finished."));

        // The end of the ban is in seconds and may have a fraction, which the cast cuts off; two
        // seconds more are surely past it. His old line stays gone after the ban.
        await server.RestartAsync(DateTimeOffset.FromUnixTimeSeconds((long)end + 2).ToString("yyyy-MM-ddTHH:mm:ssZ"));
        await Say(his, Everybody, "Sorry.");
        Assert.Equal(["Hello.", "Sorry."], await Words(theirs, Everybody));

        // Lines grow old also where nobody speaks any more, here after two and a half days.
        await server.RestartAsync("2030-05-06T02:00:00Z");
        Assert.Empty(await Words(theirs, Everybody));

        async Task<GameClient> GrowAsync(string name, string network)
        {
            var player = await server.JoinAsync(name, network);
            await player.SaveAsync("""{ "Experience": 5000 }""");
            return player;
        }
    }

    /// <summary>
    /// Being kicked must work on both ways into the chat: the call refreshChat is refused, and the
    /// live path neither takes his words nor shows him any. His earlier line disappears for those
    /// who stay.
    /// </summary>
    [Fact]
    public async Task WhoIsKickedNeitherHearsTheGuildNorIsHeardThere()
    {
        using var server = await ServerProcess.StartAsync();
        var (leader, member) = (await server.JoinAsync("Leader"), await server.JoinAsync("Member"));
        var guild = (await leader.FoundAsync("The guild")).Guild().GuildId;
        await member.AskAsync("join", "guildId", guild);
        await using var his = member.Listen(server);
        await using var theirs = leader.Listen(server);
        var chat = "Chats/Messages/" + guild;
        await Say(his, chat, "Boo.");
        // Said with a call, it is the same chat with the same rules.
        var said = new[] { await leader.PostAsync("users/guilds/sendMessage", ("message", "Out.")), await leader.PostAsync("users/guilds/sendMessage", ("message", "At once!")) };
        // The two calls ran one after the other, and the second came too soon. The list below
        // shows that a refused line isn't stored.
        Assert.Equal((ResponseStatus.Ok, (ResponseStatus)409), (said[0].Status, said[1].Status));
        Assert.Equal(["Boo.", "Out."], Json.Read<List<Line>>((await member.AskAsync("refreshChat")).RawData!).Select(static line => line.Msg));
        await leader.AskAsync("kick", "kickId", member.UserId);
        Assert.Equal(["Out."], await Words(theirs, chat));
        Assert.NotEqual(ResponseStatus.Ok, (await member.AskAsync("refreshChat")).Status);
        await Assert.ThrowsAsync<LiveException>(() => Say(his, chat, "Let me in."));
        await Assert.ThrowsAsync<LiveException>(() => Words(his, chat));
        // Only the leader's last line is remembered: nobody leaves anything behind in guild after guild.
        Assert.Equal(1, server.Count("chat_lines"));
    }

    /// <summary>His line was stored, its answer got lost, and until he asks again a hundred others have spoken.</summary>
    [Fact]
    public async Task ALineThatIsSentAgainCountsOnceHoweverLate()
    {
        await using var world = new LiveWorld();
        var (ann, bob) = (world.Join("ann"), world.Join("bob"));
        // Push chooses the key once. Writing to this same reference again is what makes the second
        // write a repetition and not a new line.
        var line = ann.GetReference(Everybody).Push();
        await line.WriteAsync(new { Msg = "one\u2028 line" });
        // The line separator U+2028 comes back as a space, which together with the one after it
        // makes two.
        Assert.Equal(["one  line"], await Words(bob, Everybody));
        world.Clock.Now += TimeSpan.FromSeconds(1);
        var now = world.Clock.Now.ToUnixTimeMilliseconds();
        // Set puts the hundred lines there directly, without a hundred players having to speak.
        // Their times begin a second after Ann's line, so hers is the oldest.
        world.Set([.. Enumerable.Range(0, 100).Select(i => ($"{Everybody}/other{i:000}", (object?)new { Msg = "other", UserId = "x", Ts = now + i }))]);
        await Say(bob, Everybody, "bob's");
        await line.WriteAsync(new { Msg = "one\u2028 line" });
        var words = await Words(bob, Everybody);
        // Of the 102 lines written, a reader gets 50. Ann's repetition is accepted without an
        // exception but must not bring her old line back among them.
        Assert.Equal((50, false), (words.Length, words.Contains("one  line")));
    }

    /// <summary>
    /// Each call pushes a new key, so the same words said twice are two lines. A refusal comes out
    /// as a LiveException from the returned task.
    /// </summary>
    private static Task Say(LiveClient player, string chat, string words) => player.GetReference(chat).Push().WriteAsync(new { Msg = words, Ts = LiveTime.Now });

    /// <summary>
    /// A dictionary promises no order, so the lines are sorted by their time. An empty chat reads
    /// as null and becomes an empty array.
    /// </summary>
    private static async Task<string[]> Words(LiveClient player, string chat) =>
        [.. ((await player.GetReference(chat).ReadAsync()).Read<Dictionary<string, Line>>() ?? []).Values.OrderBy(static line => line.Ts).Select(static line => line.Msg)];

    private static Task<RequestResponse> Report(GameClient reporter, string userId) => reporter.GetAsync("users/newchat/report/", ("reportedUserId", userId));

    private sealed record Line(string Msg, double Ts);
}
