/*
 * Builds four mailboxes to look at without a real server. Each sample gives Show a function that
 * writes its letters; Show prepares a typical player, and a sample server answers the mailbox
 * request with them. Gift and Team build on From, which fills in what all letters share and then
 * lets them write the rest.
 */
namespace Tarvello;

/// <summary>The mailbox as it is on most days, empty, full and in other scripts.</summary>
internal static class MailboxSamples
{
    /// <summary>
    /// Ages are counted back from the server's clock, so a letter sent 600 seconds ago stays that
    /// old whenever the sample is run.
    /// </summary>
    private static double Now => Timer.ServerTimestamp();

    /// <summary>
    /// Has every kind of letter. The guild invitation is 75,000 seconds old, well within the
    /// 259,200 for which one is valid.
    /// </summary>
    [Sample("mailbox", After = 1)]
    public static SceneObject Typical() => Show(static () =>
    [
        Gift(9, "Pebble", 39, 441, 600), Team(8, "The weather office", "The sea was closed for an hour last night. We are sorry!", 33_000, (3, 50), (151, 5)),
        From(7, "Bruna", 226, 75_000, letter =>
            (letter.GuildIdOfInvitation, letter.GuildInvitationTimestamp, letter.Message) = ("tidepool", letter.Timestamp, "The Tidepool Club")),
        From(6, "Miss Paws", 221, 88_000, letter => (letter.FriendIdInvitiation, letter.FriendInvitationTimestamp) = ("m6", letter.Timestamp)),
        Gift(5, "Rusty", 37, 442, 90_000), Gift(4, "Tikta", 232, 443, 95_000), Gift(3, "Hazel", 229, 444, 99_000),
    ]);

    [Sample("mailbox empty", After = 1)]
    public static SceneObject Empty() => Show(static () => []);

    /// <summary>
    /// A thousand letters, numbered from 1000 down to 1 and each 4000 seconds older than the one
    /// before, so the last is 3,996,000 seconds old, about 46 days. The wide names try the room for
    /// the sender, while gifts 441 to 444 and frames 0 to 5 take turns.
    /// </summary>
    [Sample("mailbox full", After = 1)]
    public static SceneObject Full() => Show(static () =>
        [.. Enumerable.Range(0, 1000).Select(static number =>
            Gift(1000 - number, "WWWWWWWWWWWW", 200 + (number % 30), 441 + (number % 4), number * 4000, frame: number % 6))]);

    /// <summary>
    /// Mixes scripts that run left to right and right to left, and puts bold tags into a text and
    /// into a name. The player is in a guild already and has a single gem.
    /// </summary>
    [Sample("mailbox in several scripts", After = 1)]
    public static SceneObject Scripts() => Show(static () =>
    [
        Team(5, "Почта", "Сегодня ночью море было закрыто на час. Нам очень жаль, и в конверте лежит кое-что от нас. <b>Спасибо</b> за терпение!", 60, (3, 50)),
        From(4, "恐竜の友", 39, 80, letter => (letter.GuildIdOfInvitation, letter.Message) = ("old", "אגודת הדינוזאורים")),
        Gift(3, "صديق", 226, 441, 700), Team(2, "דואר", "הים היה סגור הלילה לשעה.", 9000), Gift(1, "<b>Ωκεανός", 37, 444, 99_000),
    ], isInGuild: true, gems: 1);

    /// <summary>
    /// The letters come as a function because they need the game's items and clock. They are made
    /// when the request arrives, after the player has been set up, and anew for each request.
    /// </summary>
    private static SceneObject Show(Func<List<MailboxMessage>> letters, bool isInGuild = false, int gems = 1250) => SampleGame.Show(PopAbleType.Mailbox, () =>
    {
        SampleRuns.Typical();
        SampleRuns.Reach(AgeType.Dewon, level: 27);
        SampleRuns.LogIn("Mossy");
        GameManager.Settings.CurrentAvatarId = 38;
        GameManager.Pocket.Premium.Initialize(gems);
        GameManager.Backend.LoggedInUser!.Data.GuildId = isInGuild ? "tidepool" : "";
        new SampleServer().On("users/mailbox/get", _ => new MailboxModel { Messages = letters() }).Use();
    });

    /// <summary>
    /// The writer runs last, so it can read the time already set, as the invitations do, and
    /// replace what was filled in, as Team does with the sender's id.
    /// </summary>
    private static MailboxMessage From(int number, string sender, int avatar, double ago, Action<MailboxMessage> write)
    {
        var letter = new MailboxMessage { Number = number, Sender = sender, SenderId = "m" + number, SenderAvatar = avatar, Timestamp = Now - ago };
        write(letter);
        return letter;
    }

    /// <summary>
    /// Takes ids and amounts from the gift's own template, so that Mailbox.FindGift can match them
    /// to it and the letter, which has no words, can say what fits the gift.
    /// </summary>
    private static MailboxMessage Gift(int number, string sender, int avatar, int gift, double ago, int frame = 0) => From(number, sender, avatar, ago, letter =>
    {
        var goods = GameManager.Items.TryGetTemplateById(gift)!.PackageReward!.Items;
        (letter.ItemIds, letter.ItemAmounts, letter.Frame) = (goods.ConvertAll(static item => item.TemplateId), goods.ConvertAll(static item => (long)item.Amount), frame);
    });

    /// <summary>
    /// Without goods both lists are empty rather than null, so GetPackage gives an empty package
    /// and no warning.
    /// </summary>
    private static MailboxMessage Team(int number, string sender, string words, double ago, params (int Id, long Amount)[] goods) => From(number, sender, 0, ago, letter =>
        (letter.SenderId, letter.DevMessage, letter.Message, letter.ItemIds, letter.ItemAmounts) =
            ("", true, words, [.. goods.Select(static item => item.Id)], [.. goods.Select(static item => item.Amount)]));
}
