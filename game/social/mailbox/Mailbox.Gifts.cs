/*
 * Sends gifts from the bag to one player or to several, and takes them from the bag once the
 * server has answered. Both SendGift methods check the login, the bag and the waiting time, then
 * give Send a function that makes the request. Send lets one request through at a time and tells
 * the caller how it went, but doesn't touch the bag. That is left to TakeGift, which
 * MailboxFeature registers for the answers of both routes and which works from the parameters of
 * the call alone.
 */
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>Gifts for others. One that is sent leaves the bag when the server says that it has it.</summary>
public sealed partial class Mailbox
{
    /// <summary>
    /// True while Send waits for an answer. The bag still counts the gift as owned during that
    /// time, so a second tap would otherwise pass the same checks again.
    /// </summary>
    private bool _isRequestInProgress;

    public void SendGift(Item item, string receiverId, Action<bool>? result)
    {
        var wait = 0;
        if (!IsLoggedInWithAlert() || !IsInBag(item))
        {
            result?.Invoke(false);
        }
        else if ((wait = GetSecondsLeftTillNextGift(receiverId)) > 0)
        {
            AlertManager.Show("COOLDOWN", StringFormatter.TimeWithSymbols(wait));
            result?.Invoke(false);
        }
        else
        {
            Send(item, 1, () => new SendGiftRequest(receiverId, item.Package), result);
        }
    }

    /// <summary>To as many of them as there are gifts in the bag, in the order of the list. Who still has to wait for the next one is left out.</summary>
    public void SendGift(Item item, List<SafeUser> users, Action<bool>? result)
    {
        if (!IsLoggedInWithAlert() || !IsInBag(item))
        {
            result?.Invoke(false);
            return;
        }

        // Those who must wait are dropped before the list is cut. With 3 gifts and 5 users of whom
        // the first still waits, users 2, 3 and 4 get one. The smaller of the two numbers is taken
        // before the cast, so a huge amount in the bag can't overflow the int.
        var receivers = users.Where(user => GetSecondsLeftTillNextGift(user.UserId) <= 0).Take((int)Math.Min(item.GetOwnedAmount(), users.Count)).ToList();
        if (receivers.Count > 0)
            Send(item, receivers.Count, () => new SendGiftToAllRequest(receivers, item.Package), result);
        else
            result?.Invoke(false);
    }

    public int GetSecondsLeftTillNextGift(string receiverId) => FindSentGift(receiverId)?.GetSecondsLeft() ?? 0;

    /// <summary>
    /// No gift on record gives null, which is not false, so a first gift may go. Without a logged
    /// in user the answer is no.
    /// </summary>
    public bool IsAbleToBeSent(string receiverId) => User != null && FindSentGift(receiverId)?.IsAbleToBeSentAgain() != false;

    /// <summary>Also when the game was started anew before the answer came. The call names what is in the gift, and so the gift.</summary>
    internal static void TakeGift(RequestResponse answer, OpenCall call)
    {
        var said = call.Params!;
        var count = 1;
        // Only the request to several carries this list. Its price in premium currency is paid
        // once, however many receivers there are, while the gift itself is paid once for each of
        // them.
        if (said.GetValueOrDefault("receivers") is { } receivers)
        {
            count = Read<string>(receivers).Count;
            GuildParty.Pay(GameManager.Items.GetCurrencyTemplateId(CurrencyType.Premium), GameMaster.Firebase.Config.GetNumber(FirebaseRemoteDefaultConfig.SELECT_ALL_BTN_PRICE));
        }

        // These names and their JSON form are written by GiftRequest.ParamsFor, so both places
        // have to change together.
        var (ids, amounts) = (Read<int>(said["itemIDs"]!), Read<double>(said["itemAmounts"]!));
        if (FindGift(ids, amounts) is { } gift)
            GuildParty.Pay(gift.Id, count);
        GameManager.Player.IncrementTaskProgress(TaskType.SendGift, count);
        GameManager.Player.IncrementSendGiftsStatisticsCount((uint)count);

        static List<T> Read<T>(string json) => GameMaster.Serializer.Deserialize<List<T>>(json) ?? [];
    }

    /// <summary>The one that holds just this.</summary>
    internal static ItemModel? FindGift(List<int> ids, List<double> amounts) =>
        GameManager.Items.Data?.Items?.Find(template => template.Type == ItemType.Gift && GiftRule.Holds(template.PackageReward, ids, amounts));

    private static SentGiftModel? FindSentGift(string receiverId) => User?.SentGifts?.Find(gift => gift.ReceiverId == receiverId);

    private static bool IsInBag(Item item)
    {
        if (item.GetOwnedAmount() >= 1)
            return true;
        Log.Error("Can't send gift no more there is not enough of this item in inventory");
        return false;
    }

    private async void Send(Item item, int count, Func<Request> request, Action<bool>? result)
    {
        if (WhyNot(item) is { } reason)
        {
            Log.Error(reason);
            result?.Invoke(false);
            return;
        }

        if (_isRequestInProgress)
        {
            Log.Warning("This was attempt to send request double");
            result?.Invoke(false);
            return;
        }

        RequestResponse? reply;
        _isRequestInProgress = true;
        try
        {
            reply = await Ask(request());
        }
        finally
        {
            // Done in finally, since a request that throws would otherwise leave the flag set and
            // block later gifts.
            _isRequestInProgress = false;
        }

        var isSent = reply is { Status: ResponseStatus.Ok };
        if (isSent)
            GameMaster.Analytics?.SendEvent("GiftSend", new Parameter("GiftId", item.Id), new Parameter("amount", count));
        // No reply at all means no connection, while a reply with another status means that the
        // server refused.
        AlertManager.Show(isSent ? "ALERT_GIFT_SENT_SUCCESFULY" : reply == null ? "WE_CANT_CONNECT_TO_SERVER" : "THERE_WAS_A_PROBLEM_WITH_SENDING_GIFT_PLASE_TRY_AGAIN_LATER");
        result?.Invoke(isSent);
    }

    private static string? WhyNot(Item item) =>
        item.Type != ItemType.Gift ? "Can't send item that is not in gift type"
        : item.Data.PackageReward is not { Items.Count: > 0 } ? "Can't send gift becuase it doesn't have it's package"
        : null;
}
