/*
 * Keeps the mailbox as last fetched, and lets the player read letters, claim them and answer
 * invitations. ClaimMessage and ClaimAllRegularGifts only send a request and report on it; the
 * goods are handed over in TakeLetters and TakeAllGifts, which MailboxFeature registers for the
 * answers. Both of these use Unpack, which adds up the goods and removes the letters from the
 * stored list. Invitations have no such handler, so their methods remove the letter themselves
 * before they raise OnMailboxRefreshed.
 */
namespace TarvelLogic;

/// <summary>
/// The player's letters: gifts, invitations and what the game's own team writes. What a letter holds is the player's once the server has
/// taken the letter out of the box, also when the game ends in between.
/// </summary>
public sealed partial class Mailbox
{
    /// <summary>As it was fetched last, without what has been claimed or answered since.</summary>
    private MailboxModel? _mailboxModel;

    /// <summary>
    /// True before the first fetch, after a failed one, which leaves no model behind, and while the
    /// user is marked as having received mail.
    /// </summary>
    public bool IsRefreshRequired => _mailboxModel == null || User?.IsMailReceived == true;

    internal bool HoldsGifts => _mailboxModel?.Messages.Exists(static letter => letter.ItemIds is { Count: > 0 }) == true;

    private static User? User => GameManager.Backend.LoggedInUser;

    /// <param name="onFinish">Gets a list of its own, or none when the letters can't be had.</param>
    public async void GetAndRefreshIfNeeded(Action<List<MailboxMessage>?>? onFinish, bool force)
    {
        if (User == null)
        {
            onFinish?.Invoke(null);
            return;
        }

        if (IsRefreshRequired || force)
        {
            if (await new GetMailboxRequest().AskAsync() is not { Status: ResponseStatus.Ok } reply)
            {
                onFinish?.Invoke(null);
                // Drops the old letters too, so that the next call asks the server again instead
                // of handing out a stale list.
                _mailboxModel = null;
                return;
            }

            // A good answer without data counts as an empty box. Left at null, it would look like
            // a failed fetch and be asked for again.
            _mailboxModel = reply.GetData<MailboxModel>() ?? new MailboxModel();
        }

        onFinish?.Invoke(GetAllMessages() ?? []);
    }

    /// <summary>
    /// Doesn't force a fetch, so it may work from the stored letters. The callback gets null when
    /// there are none to be had, and an empty list when no letter is a regular gift.
    /// </summary>
    public void GetOnlyRegularGifts(Action<List<MailboxMessage>?> onFinish) => GetAndRefreshIfNeeded(letters =>
    {
        if (letters == null)
            Log.Warning("list of messages is null");
        onFinish(letters?.FindAll(static letter => letter.IsRegularGiftMessage()));
    }, false);

    /// <summary>
    /// The list is a copy, so a caller can sort it or walk through it while Remove changes the
    /// stored one. The letters in it are the same objects.
    /// </summary>
    public List<MailboxMessage>? GetAllMessages() => GetAllMessagesToEdit() is { } letters ? [.. letters] : null;

    /// <summary>
    /// The stored list itself, which Find and Remove work on. What is changed in it changes the
    /// mailbox.
    /// </summary>
    public List<MailboxMessage>? GetAllMessagesToEdit() => _mailboxModel?.Messages;

    public async void ClaimMessage(int number, Action<bool>? result)
    {
        if (!IsLoggedInWithAlert() || Find(number, "Can't claim message, messages are null") == null)
        {
            result?.Invoke(false);
            return;
        }

        // What is in it is taken together with the answer, see TakeLetters.
        using var taps = InputBlocker.While();
        var isClaimed = await new ClaimMailboxMessageRequest(number).AskAsync() is { Status: ResponseStatus.Ok };
        result?.Invoke(isClaimed);
        if (isClaimed)
            EventManager.OnMailboxRefreshed.Invoke();
    }

    /// <summary>For a price in gems, and all at once.</summary>
    public void ClaimAllRegularGifts(Action? onFinish) => GetOnlyRegularGifts(async gifts =>
    {
        var price = GameManager.Config.ClaimAllGiftsCost;
        // The price is only checked here. TakeAllGifts pays it when the answer comes, so a refused
        // request costs nothing.
        if (!GameManager.Pocket.Premium.IsEnough(price))
        {
            AlertManager.Show("NOT_ENOUGH_GEMS_ALERT", price);
            return;
        }

        // Covers both letters that couldn't be fetched and a box without regular gifts, so the
        // server isn't asked to claim an empty list.
        if (gifts is not { Count: > 0 })
        {
            AlertManager.Show("UNABLE_TO_CLAIM_ALL_GIFTS");
        }
        else if (await new ClaimMuitipleMailboxGiftsRequest(gifts.ConvertAll(static gift => gift.Number)).AskAsync() is { Status: ResponseStatus.Ok })
        {
            EventManager.OnMailboxRefreshed.Invoke();
        }
        else
        {
            AlertManager.Show("UNABLE_TO_CLAIM_ALL_GIFTS");
        }

        onFinish?.Invoke();
    });

    public async void SendResponseToGuildInvitation(bool isAccepted, string guildId, int messageNumber, Action<bool>? onFinish)
    {
        // Checked from left to right, stopping at the first that fails, so only that one shows its
        // alert or writes its error.
        if (!IsLoggedInWithAlert() || !HasGuild(guildId) || Find(messageNumber, "Can't claim message, messages are null") is not { } letter)
        {
            onFinish?.Invoke(false);
            return;
        }

        if (await Ask(new AcceptDeclineGuildInvitationMailboxRequest(guildId, isAccepted)) is not { Status: ResponseStatus.Ok } reply)
        {
            onFinish?.Invoke(false);
            return;
        }

        // A good status says only that the server handled the answer; the value in it says whether
        // the player got into the guild. A declined invitation shows no alert. In all three cases
        // the letter is used up and removed below.
        if (isAccepted && !reply.GetBool())
            AlertManager.Show("ALERT_GUILD_INVITATION_ACCEPT_DECLINE");
        else if (isAccepted)
        {
            AlertManager.Show("YOU_HAVE_JOINED_GUILD", letter.Message);
            GuildNews.Forget();
        }

        Remove(messageNumber);
        EventManager.OnMailboxRefreshed.Invoke();
        onFinish?.Invoke(true);
    }

    public async void SendResponseToFriendInvitations(bool isAccepted, int messageNumber, Action? onFinish)
    {
        if (!IsLoggedInWithAlert() || Find(messageNumber, "Can't claim message, messages are null") is not { } letter)
        {
            onFinish?.Invoke();
            return;
        }

        if (!letter.IsFriendInvitation())
        {
            Log.Error("This message is not friend invitation.");
            onFinish?.Invoke();
            return;
        }

        // Accepting with a full list sends no request, yet the letter still leaves the stored list
        // below. Declining needs no room, so it goes on to the request.
        if (isAccepted && GameManager.Backend.Friends.IsFriendsListFull())
        {
            // The server still has it: it may come back when there is room.
            AlertManager.Show("ALERT_FULL_FRIENDS_LIST", GameManager.Backend.NetworkConfiguration.MaxNumberOfFriends);
        }
        else if (await Ask(new AcceptDeclineFriendInvitationRequest(letter.FriendIdInvitiation, isAccepted)) is not { Status: ResponseStatus.Ok } reply || !reply.GetBool())
        {
            AlertManager.Show("ALERT_FRIEND_NOT_ACCEPTED");
            return;
        }

        Remove(messageNumber);
        onFinish?.Invoke();
        EventManager.OnMailboxRefreshed.Invoke();
    }

    /// <summary>The server has taken these out of the box. Also when the game was started anew before the answer came.</summary>
    internal static void TakeLetters(RequestResponse answer, OpenCall call)
    {
        var content = Unpack(answer);
        // The letter has said what is in it.
        using (ShownGains.AtFinger())
            content.Claim(false, 1, false);
    }

    /// <summary>
    /// Works from the letters in the answer, not from the stored ones, so it also does its job when
    /// no mailbox has been fetched in this run; Remove then has nothing to do. A letter without
    /// item lists adds nothing to the sum but is still removed.
    /// </summary>
    private static Reward Unpack(RequestResponse answer)
    {
        var content = new Reward();
        foreach (var letter in answer.GetData<List<MailboxMessage>>() ?? [])
        {
            if (letter.GetPackage() is { } package)
                content.SumReward(package);
            GameManager.Backend.Mailbox.Remove(letter.Number);
        }

        return content;
    }

    internal static void TakeAllGifts(RequestResponse answer, OpenCall call)
    {
        // The price is read when the answer is handled, not when the request was sent.
        GuildParty.Pay(GameManager.Items.GetCurrencyTemplateId(CurrencyType.Premium), GameManager.Config.ClaimAllGiftsCost);
        Unpack(answer).Claim(false, 1, false);
    }

    private static bool IsLoggedInWithAlert()
    {
        if (User == null)
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
        return User != null;
    }

    private static bool HasGuild(string guildId)
    {
        if (string.IsNullOrEmpty(guildId))
            Log.Error("Guild ID is null");
        return !string.IsNullOrEmpty(guildId);
    }

    private static Task<RequestResponse?> Ask(Request request) => request.AskAloneAsync();

    /// <summary>
    /// The text is logged when no letters have been fetched; a number that isn't among them has an
    /// error of its own. Both end in null, so callers have a single case to handle.
    /// </summary>
    private MailboxMessage? Find(int number, string withoutLetters)
    {
        if (GetAllMessagesToEdit() is not { } letters)
            Log.Error(withoutLetters);
        else if (letters.Find(letter => letter.Number == number) is { } found)
            return found;
        else
            Log.Error("Can't claim message by number, couldnt find it in mailbox");
        return null;
    }

    private void Remove(int number) => GetAllMessagesToEdit()?.RemoveAll(letter => letter.Number == number);
}
