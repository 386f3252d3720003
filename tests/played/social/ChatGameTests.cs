/*
 * Checks the chat at three depths: a played game with a second player writing over his own
 * connection, a bare FirebaseChat fed with changes by hand, and the parsing of single messages
 * into text and pictures. The played test depends on its order, since each count of lines on the
 * screen builds on what was sent before. It also closes and reopens the screen, to see that
 * history, new lines and an unsent draft come together again.
 */
using OrrisKit;
using Tarvello.Live;

namespace Tarvello.Tests;

/// <summary>The whole game in a chat on its server, with somebody else in the same one.</summary>
public sealed class ChatGameTests
{
    /// <summary>
    /// Looked up anew at each use, so after hiding and reopening it gives the popup that is current
    /// then. It can be null while nothing is open, which is why the waits right after opening match
    /// it with a pattern.
    /// </summary>
    private static FirebaseChatPanelBehaviour Screen => GameMaster.PopupManager.GetCurrentPopup<FirebaseChatPanelBehaviour>()!;

    [Fact]
    public void PeopleTalkAndEachLineIsThereOnce()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        var guest = OtherPlayer.Join("Guest");
        var line = guest.Connect();
        Say(line, "First <b>!");
        Screens.Open(PopAbleType.FirebaseChat);
        game.Until(static () => Screen is { _scroll.Items.Count: 1 }, "The line from before isn't there.");

        var read = new List<string>();
        EventManager.OnAlert += alert => read.Add(alert.Tag);
        // Nothing has been typed yet, so this must end in the alert; the counts below have no room
        // for an empty line.
        Screen.SendMessage();
        Assert.Equal(["ALERT_MESSAGE_CANNOT_BE_EMPTY"], read);
        Screen._inputField.Text = "Hello 🎂";
        Screen.SendMessage();
        game.Until(static () => Screen._scroll.Items.Count == 2, "The own line doesn't come.");
        game.Until(static () => Screen._inputField.Text.Length == 0, "The field keeps what was sent.");

        // What came while the screen was closed is there at once, and nothing twice.
        Screen._inputField.Text = "Not said yet";
        GameMaster.PopupManager.Hide();
        game.Wait(6);
        Say(line, "Still here?");
        Screens.Open(PopAbleType.FirebaseChat);
        game.Until(static () => Screen is { _scroll.Items.Count: 3 }, "What was said meanwhile is missing.");
        // A second more gives a repeated line time to show itself before the exact list is
        // compared.
        game.Wait(1);
        Assert.Equal(["First <b>!", "Hello 🎂", "Still here?"], Screen._scroll.Items.Select(static message => ((ChatMessageModel)message).Msg));
        Assert.Equal("Not said yet", Screen._inputField.Text);

        Assert.Empty(game.Errors);
        Task.Run(line.StopAsync).Wait();
    }

    [Fact]
    public void AChannelTakesEachLineOnceAndGivesUpWhatWasTakenBack()
    {
        using var game = new ModelGame();
        var chat = new FirebaseChat("Global", 25);
        var heard = 0;
        chat.SetOnMsgReceived(() => heard++);
        // "a" comes twice and is taken once, so three lines are heard of. "c" has an earlier time
        // (1500) than "b" (2000) and still comes last: lines keep the order in which they arrived.
        foreach (var (key, who, time) in (ReadOnlySpan<(string, string, int)>)[("a", "ann", 1000), ("b", "bob", 2000), ("a", "ann", 1000), ("c", "bob", 1500)])
            chat.OnMessageAdded(null, Told(key, new { UserId = who, Msg = key, Ts = time }));
        // The content is a bare string and no message object. It must add no line and wake no
        // listener, so the count stays at 3.
        chat.OnMessageAdded(null, Told("broken", "no message"));
        Assert.Equal(("abc", 3), (Read(), heard));

        var before = chat.Messages;
        // Takes back what bob wrote up to 1800: "c" (1500) goes and "b" (2000) stays. The mark
        // keeps working afterwards, so "d" (1700) is refused though it arrives later, while "e"
        // (2500) is taken.
        chat.OnRemoved(null, Told("Global", new { bob = 1800 }));
        chat.OnMessageAdded(null, Told("d", new { UserId = "bob", Msg = "d", Ts = 1700 }));
        chat.OnMessageAdded(null, Told("e", new { UserId = "bob", Msg = "e", Ts = 2500 }));
        Assert.Equal("abe", Read());
        // After such changes Messages must be another object, so that comparing references is
        // enough to notice them.
        Assert.NotSame(before, chat.Messages);

        string Read() => string.Concat(chat.Messages.Select(static message => message.Msg));

        static LiveChange Told(string key, object content) => new(new LiveSnapshot(key, Newtonsoft.Json.JsonConvert.SerializeObject(content)));
    }

    /// <summary>
    /// Each row holds what was written, the text left once the pictures are taken out, and the
    /// number of pictures. The cake leaves its two neighbouring spaces behind, and the thumb with
    /// its skin tone is one picture although it is two code points.
    /// </summary>
    [Theory]
    [InlineData("<size=90>HUGE</size>", "<size=90>HUGE</size>", 0)]
    [InlineData("</noparse><sprite index=3>", "</noparse><sprite index=3>", 0)]
    [InlineData("Cake 🎂 and 👍🏽!", "Cake  and !", 2)]
    [InlineData("<color=red", "<color=red", 0)]
    [InlineData("恐竜 שלום", "恐竜 שלום", 0)]
    public void WhatSomebodyWroteIsOnlyTextAndPictures(string written, string read, int pictures)
    {
        using var game = new ModelGame(authored: ScriptableObjectConfigsManager.FromContent());
        var pieces = Markup.Parse(new ChatMessageModel { Msg = written }.Message);
        Assert.Equal((read, pictures), (string.Concat(pieces.Where(static piece => piece.Picture == null).Select(static piece => piece.Text)), pieces.Count(static piece => piece.Picture != null)));
        // Whatever tags a message holds, no piece may get a look of its own; they stay letters to
        // read.
        Assert.All(pieces, static piece => Assert.Equal(MarkupLook.Plain, piece.Look));
    }

    /// <summary>Beside the game, whose frames would wait for themselves.</summary>
    private static void Say(LiveClient player, string words) =>
        Task.Run(() => player.GetReference("Chats/Messages/Global").Push().WriteAsync(new { Msg = words })).Wait(TimeSpan.FromSeconds(30));
}
