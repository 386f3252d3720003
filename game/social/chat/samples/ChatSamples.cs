/*
 * Stages the chat popup in many states without a real server. Show makes the player Own, puts a
 * silent client under the database if wanted and lets prepare fill the channels; a tenth of a
 * second later it picks the guild tab and runs then. Hear builds lines and hands them straight to
 * OnMessageAdded, so they take the same path as lines from the server.
 */
using OrrisKit;
using Tarvello.Live;

namespace Tarvello;

/// <summary>The chat as one finds it: busy, quiet, closed, and full of whatever people write.</summary>
internal static class ChatSamples
{
    /// <summary>
    /// Show puts this into Settings.UserId, which ChatLineShape compares to find the player's own
    /// lines.
    /// </summary>
    private const string Own = "5f2e9c41";

    /// <summary>Seconds from one line to the next.</summary>
    private const double Pause = 21;

    /// <summary>
    /// Rank is cast to SenderType: 0 is unknown, 1 an officer, 2 the leader.
    /// </summary>
    private static readonly (string Who, string Name, int Avatar, int Rank, string Words)[] Typical =
    [
        ("m1", "Pebble", 39, 1, "Who put bananas in the soup again?"), (Own, "Mossy", 38, 0, "It was a scientific experiment."),
        ("m3", "Tikta", 232, 0, "The soup has just grown a backbone. Somebody please come and look."),
        ("m4", "Hazel", 229, 0, "😂🍌🦕"), ("m0", "Bruna", 226, 2, "The party starts in five minutes. Bring cake! 🎂"),
    ];

    /// <summary>
    /// Tags that must stay plain text, letters with piled-up marks, and scripts of both directions,
    /// with digits amid the Hebrew and Arabic.
    /// </summary>
    private static readonly string[] Scripts =
    [
        "<size=90><color=red>FREE GEMS</color></size> <sprite index=3> </noparse><b>", "Z̷̡̢̛̗̘̙̜̹̣̱̤̥̦̩̪̫̬̭̮̯̰̲̳͇͈͉͍͎̀́̂̃̄̅à̷̡̛̖̗̘̙̜̝̞̟̠́̂̃̄̅̆̇̈̉̊̋̌̍̎̏l̷̛̖̗̘̙̜̝̀́̂̃̄̅̆̇̈̉̊̋̌g̸̛̖̗̘̙̜̝̀́̂̃̄̅̆̇̈̉̊̋̌o", "Γειά σου! ❤️ 🔥🔥🔥🔥🔥🔥🔥🔥🔥🔥🔥🔥",
        "Кто опять положил бананы в суп?", "恐竜の友の会へようこそ。スープは熱いです。", "안녕하세요! 👩‍🚒👍🏽", "สวัสดีครับ ซุปอร่อยมาก", "नमस्ते, सूप में केला किसने डाला?",
        "שלום! מי שם 3 בננות במרק?", "مرحبا، الحساء جاهز الآن 🍲 (تقريبا)!",
    ];

    [Sample("chat", After = 1)]
    public static SceneObject Guild() => Show(static () => Hear("Guild", Typical), static () =>
    {
        Screen.OnClickEmojis();
        // Needs at least three lines in the channel; Typical brings five.
        Screen.OpenMenu(GameManager.GuildChat.Messages[2]);
        Screen._inputField.Text = "I have honey and no regrets";
    });

    [Sample("chat of everybody", After = 1)]
    public static SceneObject Everybody() => Show(static () =>
    {
        Hear("Global", Typical[..2]);
        Hear("Guild", Typical);
    }, isGuild: false);

    /// <summary>
    /// Four lines stand there first, and the fifth comes half a second after the tab is picked. Its
    /// numbering starts at 4, since key 00000 would be dropped as known.
    /// </summary>
    [Sample("chat with a new line", After = 1)]
    public static SceneObject Arriving() => Show(static () => Hear("Guild", Typical[..4]), static () => SampleGame.After(0.5, static () => Hear("Guild", Typical[4..], 4)));

    [Sample("chat in several scripts", After = 1)]
    public static SceneObject InScripts() => Show(static () => Hear("Guild",
        [.. Scripts.Select(static (words, index) =>
            (index == 4 ? Own : "s" + index, index % 2 == 0 ? "WWWWWWWWWWWW" : "Мамонтёнок", 200 + index, index % 3, words))]));

    /// <summary>
    /// Even the shortest words, 7 chars with their space, give 560 after 80 repeats, so cutting at
    /// 512 or 200 stays within the text.
    /// </summary>
    [Sample("chat with long lines", After = 1)]
    public static SceneObject Long() => Show(static () => Hear("Guild",
        [.. Typical.Select(static line =>
            line with { Words = string.Concat(Enumerable.Repeat(line.Words + " ", 80))[..(line.Rank == 2 ? 512 : 200)] })]));

    /// <summary>
    /// Speakers go 0, 2, 4, 1, 3 while words go 0 to 4, so the pairs get mixed.
    /// </summary>
    [Sample("chat with 5000 lines", After = 1)]
    public static SceneObject Endless() => Show(static () => Hear("Guild",
        [.. Enumerable.Range(0, 5000).Select(static index =>
            Typical[index * 7 % 5] with { Words = $"{index}. {Typical[index % 5].Words}" })]));

    [Sample("chat without a word", After = 1)]
    public static SceneObject Quiet() => Show(static () => { }, isGuild: false);

    [Sample("chat without a server", After = 1)]
    public static SceneObject Offline() => Show(static () => { }, isGuild: false, isConnected: false);

    /// <summary>
    /// Show has joined a guild before this runs, so it is taken away again here.
    /// </summary>
    [Sample("chat without a guild", After = 1)]
    public static SceneObject Alone() => Show(static () => (GameManager.Backend.LoggedInUser!.Data.GuildId, GameManager.Backend.Guilds.MyGuild) = ("", null));

    private static FirebaseChatPanelBehaviour Screen => GameMaster.PopupManager.GetCurrentPopup<FirebaseChatPanelBehaviour>()!;

    private static SceneObject Show(Action prepare, Action? then = null, bool isGuild = true, bool isConnected = true) => SampleGame.Show(PopAbleType.FirebaseChat,
        static () => GuildSamples.JoinTypical(), () =>
    {
        GameManager.Settings.UserId = Own;
        if (isConnected)
            Connect();
        prepare();
        // Screen finds the popup only once it is open, hence the delay.
        SampleGame.After(0.1, () =>
        {
            if (isGuild)
                Screen._tabs.OnClickButton(Screen._tabs._settings[1]);
            then?.Invoke();
        });
        return null;
    });

    /// <summary>A line to the live database on which nobody says anything.</summary>
    private static void Connect()
    {
        var silent = new LiveClient(new LiveClientOptions { Server = static () => new Uri("http://localhost"), Headers = static () => null, Post = MainThread.Post });
        GameMaster.Firebase.Application = GameMaster.Firebase.Application! with { Database = silent };
        GameMaster.Firebase.Database.Initialize();
        // Set by hand, because no answer about a ban comes from the silent client.
        GameManager.GlobalChat.IsHeard = true;
    }

    private static void Hear(string chat, (string Who, string Name, int Avatar, int Rank, string Words)[] lines, int first = 0)
    {
        // The guild's channel is created on first use and needs a guild; without one this would be
        // null.
        var channel = chat == "Guild" ? ((GuildChat)GameManager.GuildChat).GetGuildChat()! : GameManager.GlobalChat;
        for (var i = 0; i < lines.Length; i++)
        {
            var (who, name, avatar, rank, words) = lines[i];
            // The last line is 21 seconds old, the first of five 105.
            var line = new ChatMessageModel
            {
                UserId = who, Nick = name, Avatar = avatar, Tp = (ChatMessageModel.SenderType)rank, Msg = words,
                Ts = (Timer.ServerTimestamp() - ((lines.Length - i) * Pause)) * 1000,
            };
            channel.OnMessageAdded(null, new LiveChange(new LiveSnapshot($"{first + i:00000}", Newtonsoft.Json.JsonConvert.SerializeObject(line))));
        }
    }
}
