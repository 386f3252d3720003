/*
 * Covers friendship, blessings and gifts. The first test writes the user's record by hand and
 * checks each time limit at its very second. The other two play against the server with
 * OtherPlayer guests, who invite, accept and bless by plain requests while the game has to notice
 * by itself. Their steps build on each other: friends come first, then blessings or gifts, and the
 * gems and counters compared later sum up what went before.
 */
namespace Tarvello.Tests;

/// <summary>Friends in the game: what the player's record says of them, and the way from a face to a gift.</summary>
public sealed class FriendsGameTests
{
    private const int BlessCoin = Friends.ITEM_BLESS_COIN_INDEX;

    /// <summary>
    /// The property bears the name of its type. C# allows that, so the constant above is read from
    /// the type and the calls below go to the object.
    /// </summary>
    private static Friends Friends => GameManager.Backend.Friends;

    [Fact]
    public void BlessingsCountWhileTheyHold()
    {
        using var game = new ModelGame();
        var now = ModelGame.Start;
        var user = new UserModel { UserId = "me", FriendIds = ["a", "b"], FriendInvitations = [new() { ReciverId = "c", Timestamp = now - 259201 }] };
        // Before anybody is logged in these questions are answered with nought and no, without an
        // exception.
        Assert.Equal((0U, false, false), (Friends.GetBlessingsCount(), Friends.IsFriend("a"), Friends.IsInvited("c")));
        // The User keeps this very model, so lists put into it further down take effect without
        // another login.
        GameManager.Backend.LoggedInUser = new User(user);
        // Three days are 259200 seconds and the invitation is 259201 old. It still counts as sent,
        // but it is no longer valid.
        Assert.Equal((true, false, true, false), (Friends.IsFriend("a"), Friends.IsFriend("c"), Friends.IsInvited("c"), Friends.IsInvitationValid(user.FriendInvitations[0])));

        // One may bless the same friend again after 86400 seconds. At 86399 one second is left; at
        // exactly 86400 the way is free.
        user.SentBlessings = [new() { UserId = "a", Timestamp = now - 86399 }, new() { UserId = "b", Timestamp = now - 86400 }];
        Assert.Equal((1, 0, false, true), (Friends.SecondsLeftToNextBless("a"), Friends.SecondsLeftToNextBless("b"), Friends.IsAbleToBlessFriend("a"), Friends.IsAbleToBlessFriend("b")));

        // A received blessing holds for less than 21600 seconds, six hours, so that of "a" counts
        // and that of "b" doesn't. One blessing adds five percent: 100 becomes 105.
        user.ReceivedBlessings = [new() { UserId = "a", Timestamp = now - 21599 }, new() { UserId = "b", Timestamp = now - 21600 }];
        Assert.Equal((true, false, 1U, 105), (Friends.IsReceivedBlessFromFriend("a"), Friends.IsReceivedBlessFromFriend("b"), Friends.GetBlessingsCount(), Earned()));
        // Counted anew only every five seconds, and never more than one can have friends.
        game.Clock.Advance(2);
        // By now the blessing of "a" is 21601 seconds old and a fresh count would give 0. The 1 is
        // the number kept from before.
        Assert.Equal(1U, Friends.GetBlessingsCount());
        user.ReceivedBlessings = [.. Enumerable.Range(0, 25).Select(index => new FriendBlessModel { UserId = "f" + index, Timestamp = now })];
        game.Clock.Advance(4);
        // Six seconds have passed, so it is counted anew: 25 blessings are cut to 20. Their shares
        // are added and not multiplied, so 20 times five percent turns 100 into 200.
        Assert.Equal((20U, 20U, 200), (Friends.GetBlessingsCount(), Friends.GetBlessingsCount(), Earned()));

        static double Earned()
        {
            var watts = 100.0;
            Friends.AddBlessingsPowderModifier(ref watts);
            // Rounding takes off the tiny errors of floating point, so the sums can be compared
            // exactly.
            return Math.Round(watts, 6);
        }
    }

    [Fact]
    public void FromAFaceToAFriendAGiftAndAGoodbye()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        GameManager.Pocket.Premium.Initialize(100);
        var (pebble, hazel) = (OtherPlayer.Join("Pebble"), OtherPlayer.Join("Hazel"));
        var me = GameManager.Backend.LoggedInUser!.UserId;

        // An empty place says what to do; from a profile one asks, and the friend is there as soon as he has said yes.
        Screens.Open(PopAbleType.FriendsListPanel);
        game.Wait(1);
        // Kept through the whole test: the profile opens over this panel and closes again, and the
        // same panel must go on showing who is a friend.
        var panel = GameMaster.PopupManager.GetCurrentPopup<FriendsListPanelBehaviour>()!;
        Assert.True(panel._youDontHaveAnyFriendsNotice.Value);
        SafeUser? profile = null;
        GameManager.Backend.Users.GetProfile(pebble.Id, found => profile = found, true);
        game.Until(() => profile != null, "There is no profile.");
        Screens.Open(PopAbleType.Statistics, profile);
        game.Wait(1);
        var statistics = GameMaster.PopupManager.GetCurrentPopup<StatisticsPanelBehaviour>()!;
        statistics.OnClickInviteToFreinds();
        // The invitation has to stand in the record and the button has to be locked, so nobody
        // asks twice from the open profile.
        game.Until(() => Friends.IsInvited(pebble.Id) && !statistics._inviteToFriends.IsEnabled, "The invitation doesn't go out.");
        statistics.OnClickExitButton();
        // Here the guest is the one who answers, so friendId is this player's id.
        Assert.Equal("true", pebble.Get("users/mailbox/acceptOrDeclineFriendInvitation", ("friendId", me), ("isAccepted", "True")).RawData);
        game.Until(() => panel._scroll.Items.Count == 1, "The new friend doesn't reach the open screen.");

        // The other way round a letter asks.
        hazel.Get("users/mailbox/inviteUserToFriends", ("receiverId", me));
        List<MailboxMessage>? letters = null;
        GameManager.Backend.Mailbox.GetAndRefreshIfNeeded(found => letters = found, true);
        game.Until(() => letters?.Exists(static letter => letter.IsFriendInvitation()) == true, "The letter doesn't arrive.");
        // Built by hand without its screen. The callback passes the answer on to the mailbox,
        // which finds the letter by its number.
        var invitation = new FriendInvitationBehaviour(static (isAccepted, letter) => GameManager.Backend.Mailbox.SendResponseToFriendInvitations(isAccepted, letter.Number, null));
        invitation.Setup(letters!.Find(static letter => letter.IsFriendInvitation()));
        invitation.AcceptFriendInvitation();
        game.Until(() => panel._scroll.Items.Count == 2, "The answer makes no friend.");

        // A blessing earns a coin, and those of others raise the income while one looks.
        var bag = GameManager.Player.GetInventory();
        panel._scroll.Cells[0].Get<FriendsListSlotBehaviour>()!.OnClickSendBless();
        // No frame lies between the two taps. The second must earn nothing: one coin now, and two
        // in all once the other friend is blessed too.
        panel._scroll.Cells[0].Get<FriendsListSlotBehaviour>()!.OnClickSendBless();
        game.Until(() => bag.GetAmount(BlessCoin) == 1, "Blessing earns nothing.");
        panel.OnClickBlessAll();
        game.Until(() => bag.GetAmount(BlessCoin) == 2, "Nobody else is blessed.");
        // Blessing one friend is free and blessing all is paid for, so the price goes off once
        // while the task and the counter stand at two.
        Assert.Equal((100 - GameManager.Config.MaxAllButtonCost, 2, 2U),
            (GameManager.Pocket.Premium.Amount, GameManager.Player.DailyTasksProgress![TaskType.BlessFriend], GameManager.Player.NumberOfBlessingsGiven));
        game.Wait(1);
        // With both friends blessed there is nobody left to pay for, so the button is locked.
        Assert.False(panel._blessAll.IsEnabled);
        pebble.Get("users/blessFriend", ("friendId", me));
        game.Until(static () => Friends.IsReceivedBlessFromFriend(GameManager.Backend.LoggedInUser!.ReceivedBlessings.FirstOrDefault()?.UserId ?? ""), "The blessing doesn't arrive.");

        // A gift goes to the friend whose island opened the bag.
        bag.AddItem(441, 1, 0);
        // The bag is opened from a friend's row and remembers him, so choosing the item is enough
        // to send it.
        panel._scroll.Cells[1].Get<FriendsListSlotBehaviour>()!.OnClickSendGift();
        game.Wait(1);
        var gifts = GameMaster.PopupManager.GetCurrentPopup<ItemsListPopupBehaviour>()!;
        gifts._scroll.Cells[0].Get<ItemListSlot>()!.OnClickChoose();
        // The gift must have left the bag and also stand in the user's record as sent.
        game.Until(() => bag.GetAmount(441) == 0 && GameManager.Backend.LoggedInUser!.SentGifts.Count == 1, "The gift stays here.");

        Friends.RemoveFriend(pebble.Id, null);
        game.Until(() => panel._scroll.Items.Count == 1, "He doesn't leave the screen.");
        Assert.Empty(game.Errors);
    }
    /// <summary>The way from a gift in the bag. Two who ask each other are friends at once.</summary>
    [Fact]
    public void AGiftFindsAllWhoMayGetIt()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        // The day's tasks are dealt first.
        game.Wait(6);
        GameManager.Pocket.Premium.Initialize(100);
        foreach (var name in new[] { "Tikta", "Rusty" })
        {
            var other = OtherPlayer.Join(name);
            other.Get("users/mailbox/inviteUserToFriends", ("receiverId", GameManager.Backend.LoggedInUser!.UserId));
            Friends.InviteFriend(other.Id, null);
            game.Until(() => Friends.IsFriend(other.Id), "Both want it, and yet nothing comes of it.");
        }

        var bag = GameManager.Player.GetInventory();
        bag.AddItem(442, 3, 0);
        Item.Create(1, 442)!.ItemAction();
        // The list has three items for two friends, so a position in it is not a position among
        // the friends.
        game.Until(static () => GameMaster.PopupManager.GetCurrentPopup<UserListPopupBehaviour>()?._scroll.Items.Count == 3, "Nobody stands at the ribbon.");
        var people = GameMaster.PopupManager.GetCurrentPopup<UserListPopupBehaviour>()!;
        people.OnClickAll();
        game.Until(() => bag.GetAmount(442) == 1, "Not everybody gets one.");
        game.Wait(1);
        // Giving to all costs 25 of the 100 gems, and both gifts count for the daily task and for
        // the total.
        Assert.Equal((75, 2, 2U), (GameManager.Pocket.Premium.Amount, GameManager.Player.DailyTasksProgress![TaskType.SendGift], GameManager.Player.NumberOfGiftsSended));

        // Whoever has one waits for the next, and nothing is paid for nobody.
        var row = people._scroll.Cells[1].GetInChildren<UserListSlotBehaviour>().Single();
        Assert.Equal((true, false), (row._cooldownGo.IsActive, row.chooseButton.IsEnabled));
        // A gift and enough gems are still there, so the waiting time alone must stop this one.
        people.OnClickAll();
        game.Wait(1);
        Assert.Equal((75, 1), (GameManager.Pocket.Premium.Amount, bag.GetAmount(442)));
        Assert.Empty(game.Errors);
    }
}
