/*
 * The requests about letters, gifts and invitations, each giving its route and the parameters the
 * server reads. Claims and gifts also set Keeping, and they are the ones whose answers have a
 * handler in MailboxFeature. Both gift requests build on GiftRequest, which adds up the goods and
 * writes the shared parameters. TakeGift later reads those same parameters back to know what to
 * take from the bag.
 */
namespace TarvelLogic;

public sealed class GetMailboxRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/mailbox/get/";
}

public sealed class ClaimMailboxMessageRequest(int number, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "users/mailbox/claimMessage/";

    public override Params GetParams() => new() { ["number"] = Text(number) };
}

public sealed class ClaimMuitipleMailboxGiftsRequest(List<int> numbers, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "users/mailbox/claimMultipleMessages/";

    public override ParamLists GetParamsList() => new() { ["messages[]"] = numbers.ConvertAll(Text) };
}

/// <summary>What both ways of giving have in common. Equal items are added up.</summary>
public abstract class GiftRequest : Request
{
    /// <summary>
    /// Ids and amounts are sent as two separate lists that belong together by position, so the
    /// order has to be kept. Goods of 50 of item 3, 5 of item 151 and 10 more of item 3 become the
    /// ids 3, 151 and the amounts 60, 5.
    /// </summary>
    private readonly OrderedDictionary<int, double> _items = [];

    protected GiftRequest(BackendReward reward, Action<RequestResponse?>? onFinish)
        : base(onFinish)
    {
        // An item seen for the first time starts from 0; one seen before keeps its place and
        // grows.
        foreach (var item in reward.Data.Items)
            _items[item.TemplateId] = (_items.TryGetValue(item.TemplateId, out var amount) ? amount : 0) + item.Amount;
    }

    public override Method GetMethod() => Method.Post;

    public override Keeping Keeping => Keeping.Wish;

    public override bool IsSaveRequired() => true;

    /// <param name="to">The name and text that say who gets it.</param>
    protected Params ParamsFor(string name, string to)
    {
        var values = new Params { [name] = to, ["itemIDs"] = Json(_items.Keys), ["itemAmounts"] = Json(_items.Values) };
        // The player's skills and items, the same sum that SentGifts starts from. The guild's
        // skills, which are counted there too, are not part of this number.
        var cooldown = GameManager.Skills.GetModifier(SkillType.GiftsCooldownModifier) + GameManager.Items.GetGiftsCooldownModifier();
        // A sum of zero, or a rounding remnant near it, leaves the parameter out altogether.
        if (cooldown > 0.001)
            values["cooldownMod"] = Text(cooldown);
        return values;
    }
}

public sealed class SendGiftRequest(string receiverId, BackendReward reward, Action<RequestResponse?>? onFinish = null)
    : GiftRequest(reward, onFinish)
{
    public override string Route() => "users/mailbox/sendGift";

    public override Params GetParams() => ParamsFor("receiverId", receiverId);
}

public sealed class SendGiftToAllRequest(List<SafeUser> receivers, BackendReward reward, Action<RequestResponse?>? onFinish = null)
    : GiftRequest(reward, onFinish)
{
    /// <summary>
    /// The ids are copied when the request is made, so later changes to the list of users don't
    /// reach it.
    /// </summary>
    private readonly List<string> _receivers = receivers.ConvertAll(static receiver => receiver.UserId);

    public override string Route() => "users/mailbox/sendGifts";

    /// <summary>
    /// TakeGift tells a gift to several from a gift to one by this name, and counts the ids in it
    /// to know how many gifts to take.
    /// </summary>
    public override Params GetParams() => ParamsFor("receivers", Json(_receivers));
}

public sealed class InviteFriendRequest(string receiverId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/mailbox/inviteUserToFriends/";

    public override Params GetParams() => new() { ["receiverId"] = receiverId };
}

public sealed class AcceptDeclineFriendInvitationRequest(string friendId, bool isAccepted, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/mailbox/acceptOrDeclineFriendInvitation/";

    /// <summary>
    /// Accepting and declining share one route, and only this flag tells them apart.
    /// </summary>
    public override Params GetParams() => new() { ["friendId"] = friendId, ["isAccepted"] = Text(isAccepted) };
}

public sealed class SendGuildInvitationRequest(string receiverId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/mailbox/inviteToGuild/";

    public override Params GetParams() => new() { ["receiverId"] = receiverId };
}

public sealed class AcceptDeclineGuildInvitationMailboxRequest(string guildId, bool isAccepted, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/mailbox/acceptDeclineInvitation/";

    public override Params GetParams() => new() { ["guildId"] = guildId, ["isAccepted"] = Text(isAccepted) };
}
