using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Reading and emptying one's mailbox, and gifts for those whom one knows.</summary>
internal sealed class Mailboxes(Guilds guilds, ItemCatalogue items, SharedContent content) : IFeature
{
    private const double MostModifier = 0.9;
    private const int MostReceivers = 100;

    /// <summary>Clocks and roundings differ by that much.</summary>
    private const double Tolerance = 1;

    /// <summary>Whoever runs a server may write one in his own words: <see cref="Sender"/> and <see cref="Message"/>, without keys.</summary>
    public sealed class Welcome
    {
        public string? SenderTag { get; set; }
        public string? MessageTag { get; set; }
        public string Sender { get; set; } = "";
        public string Message { get; set; } = "";

        /// <summary>Which of those who speak in the game he is.</summary>
        public int Npc { get; set; }

        public RewardModel Package { get; set; } = new();
    }

    private readonly Lazy<Welcome> _welcome = new(() =>
    {
        var welcome = content.Record<Welcome>("welcome_letter");
        if (welcome is { SenderTag: { } sender, MessageTag: { } message })
            (welcome.Sender, welcome.Message) = Letters.InEnglish(content, sender, message);
        return welcome;
    });

    public IEnumerable<SchemaStep> Schema => Letters.Schema;

    public void Map(Api api)
    {
        api.Get("users/mailbox/get", Get, Access.PlayerReader);
        api.Get("users/mailbox/claimMessage", call => Claim(call, [call.Fields.Whole("number")], areGifts: false));
        api.Get("users/mailbox/claimMultipleMessages", call => Claim(call, call.Fields.Wholes("messages", Letters.Most), areGifts: true));
        api.Post("users/mailbox/sendGift", call => Send(call, [call.Fields.Text("receiverId")]), eachMinute: 60);
        api.Post("users/mailbox/sendGifts", call => Send(call, call.Fields.Json<List<string>>("receivers", 1 << 14)), eachMinute: 20);
        api.OnVisit(Greet);
    }

    /// <summary>Whoever looks has no new letters any more. The first look brings the welcome.</summary>
    private static Reply Get(Call call)
    {
        if (call.Player.User.IsMailReceived || call.Player.LastLetter == 0)
            call.BeginWriting();
        call.Player.User.IsMailReceived = false;
        return new Reply($$"""{"Messages":[{{string.Join(',', Letters.Of(call))}}]}""", Carry.User);
    }

    /// <summary>
    /// All of them or none. The answer holds the letters, so that what is in them arrives even when the game has forgotten them; server
    /// items are the player's by then. An invitation ends with an answer instead.
    /// </summary>
    /// <param name="areGifts">Letters of the game's own team are opened one by one.</param>
    private Reply Claim(Call call, IReadOnlyList<int> numbers, bool areGifts)
    {
        var letters = numbers.Distinct().Select(number => Letters.Take(call, number)).OfType<MailboxMessage>().ToList();
        if (letters.Count == 0 || letters.Count != numbers.Count)
            throw Refusal.NotFound("There is no such letter.").With(Carry.User);
        if (letters.Exists(letter => (areGifts && letter.DevMessage) || letter.GuildIdOfInvitation != "" || letter.FriendIdInvitiation != ""))
            throw Refusal.BadInput("This letter is not claimed so.");
        foreach (var letter in letters)
            items.Grant(call.Player, letter.ItemIds.Zip(letter.ItemAmounts, static (id, amount) => KeyValuePair.Create(id, (double)amount)), call.Now);
        return Reply.Of(letters, Carry.User);
    }

    /// <summary>The game pays for all receivers, so all of them get it or none.</summary>
    private Reply Send(Call call, List<string> receivers)
    {
        var ids = call.Fields.Json<List<int>>("itemIDs", 1000);
        var amounts = call.Fields.Json<List<double>>("itemAmounts", 1000);
        var faster = call.Fields.Modifier("cooldownMod", MostModifier);
        if (!items.All.Any(item => item.Type == ItemType.Gift && GiftRule.Holds(item.PackageReward, ids, amounts)))
            throw Refusal.BadInput("There is no such gift.");
        if (receivers.Count is 0 or > MostReceivers || receivers.Distinct().Count() != receivers.Count)
            throw Refusal.BadInput("Each receiver is named once.");
        var user = call.Player.User;
        if (call.Player.IsBanned)
            throw Refusal.Unauthorized("Banned players send nothing.");
        var skills = Guilds.Find(call.Connection, user.GuildId)?.Skills ?? [];
        var pause = GiftRule.Cooldown(faster, skills, guilds.Config) - Tolerance;
        foreach (var id in receivers)
        {
            var receiver = call.Players.Find(id);
            if (receiver == null || id == user.UserId || !(user.FriendIds.Contains(id) || (user.GuildId != "" && receiver.User.GuildId == user.GuildId)))
                throw Stale("Gifts are for friends and members of one's guild.");
            if (user.SentGifts.Exists(gift => gift.ReceiverId == id && RestRule.SecondsLeft(gift.Timestamp, pause, call.Now) > 0))
                throw Stale("It is too early for the next gift.");
            if (Letters.IsFull(call, receiver))
                throw Stale("This mailbox is full.");
            Letters.Send(call, receiver, new MailboxMessage { ItemIds = ids, ItemAmounts = amounts.ConvertAll(static amount => (long)amount) });
        }
        user.SentGifts.RemoveAll(gift => receivers.Contains(gift.ReceiverId) || RestRule.SecondsLeft(gift.Timestamp, guilds.Config.MinTimeBetweenGifts, call.Now) == 0);
        user.SentGifts.AddRange(receivers.ConvertAll(id => new SentGiftModel { ReceiverId = id, Timestamp = call.Now }));
        return new Reply(Carry: Carry.User);
    }

    /// <summary>Nobody's first look into the mailbox finds it empty.</summary>
    private void Greet(Call call)
    {
        if (call.Player.LastLetter > 0 || _welcome.Value is not { Message.Length: > 0 } welcome)
            return;
        Letters.Send(call, call.Player, new MailboxMessage
        {
            DevMessage = true,
            Sender = welcome.Sender,
            SenderTag = welcome.SenderTag,
            SenderAvatar = welcome.Npc,
            Message = welcome.Message,
            MessageTag = welcome.MessageTag,
            ItemIds = welcome.Package.Items.ConvertAll(static item => item.TemplateId),
            ItemAmounts = welcome.Package.Items.ConvertAll(static item => (long)item.Amount),
        });
        call.Carry(Carry.User);
    }

    private static Refusal Stale(string reason) => Refusal.Conflict(reason).With(Carry.User);
}
