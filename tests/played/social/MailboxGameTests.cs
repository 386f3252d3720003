/*
 * Leads one player through the mailbox in a single long test: making a friend, claiming letters,
 * surviving a kill amid a claim, answering an invitation and sending gifts. Claims and gifts are
 * answered later, so the test waits for each result before it goes on. The steps can't be
 * reordered, since gems and bag are counted on from one to the next and the gifts at the end go to
 * the two friends made on the way.
 */
namespace Tarvello.Tests;

/// <summary>The whole game and its server, with a friend who writes.</summary>
public sealed class MailboxGameTests
{
    private const int Picnic = 441;
    private const int Berries = 12;

    private static Mailbox Mailbox => GameManager.Backend.Mailbox;

    private static Inventory Bag => GameManager.Player.GetInventory();

    [Fact]
    public void LettersArriveWhileOnePlaysAndWhatIsInThemComesOnce()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        var guest = OtherPlayer.Join("Guest");
        GameManager.Backend.Friends.InviteFriend(guest.Id, null);
        game.Until(static () => GameManager.Backend.LoggedInUser!.FriendInvitations.Count == 1, "Nobody is invited.");
        // The guest is the one who answers, so friendId is the id of this player.
        guest.Get("users/mailbox/acceptOrDeclineFriendInvitation", ("friendId", GameManager.Backend.LoggedInUser!.UserId), ("isAccepted", "True"));
        game.Until(() => GameManager.Backend.Friends.IsFriend(guest.Id), "The answer never comes.");

        // The first letter is there before anybody has written.
        Screens.Open(PopAbleType.Mailbox);
        game.Wait(1);
        var screen = GameMaster.PopupManager.GetCurrentPopup<MailboxPanelBehaviour>()!;
        game.Until(() => screen._scroll.Items.Count == 1, "There is no letter of welcome.");
        // One gift costs nothing, so nobody is offered to pay for all of them.
        Assert.False(screen._claimAllPlace.IsActiveSelf);
        var gems = GameManager.Pocket.Premium.Amount;
        Mailbox.ClaimMessage(((MailboxMessage)screen._scroll.Items[0]).Number, null);
        game.Until(() => screen._isEmpty.Value, "The letter stays.");
        Assert.Equal(gems + 10, GameManager.Pocket.Premium.Amount);

        // One that comes now is there at once; one that comes later leaves its mark.
        Send(guest);
        game.Until(() => screen._scroll.Items.Count == 1, "The open mailbox doesn't hear of the gift.");
        // The open screen has already fetched the letter, so there is nothing to download, but the
        // gift in it still waits to be claimed.
        Assert.Equal((false, true), (BadgeActions.IsMailToDownload(), BadgeActions.IsMailWaiting()));
        screen.OnClickExitButton();
        game.Wait(1);
        // The guest is a friend already, so his invitation must leave no letter. Only that of the
        // stranger remains at the count of 1 below.
        guest.Get("users/mailbox/inviteUserToFriends", ("receiverId", GameManager.Backend.LoggedInUser!.UserId));
        var stranger = OtherPlayer.Join("Stranger");
        stranger.Get("users/mailbox/inviteUserToFriends", ("receiverId", GameManager.Backend.LoggedInUser!.UserId));
        game.Until(BadgeActions.IsMailToDownload, "Nothing says that a letter waits.");

        // Killed between the claim and its answer: it comes once, and costs once.
        GameManager.Pocket.Premium.Initialize(100);
        GameManager.SaveImmediate();
        var berries = Bag.GetAmount(Berries);
        Mailbox.ClaimAllRegularGifts(null);
        // Goes on as soon as the gift is there or the claim is written down among the open calls.
        // A kill before that would lose the claim itself, and the restart would have nothing to
        // finish.
        game.Until(
            () => Bag.GetAmount(Berries) > berries || GameManager.PlayerData.Load("open_calls", new List<OpenCall>()).Exists(static call => call.Route.Contains("claimMultiple")),
            "Nobody claims.");
        game.Kill();
        game.Restart(30);
        game.Until(() => Bag.GetAmount(Berries) > berries, "The gift is lost.");
        game.Wait(5);
        // Five berries and two gems, each counted once, though the claim may have been sent both
        // before and after the kill.
        Assert.Equal((berries + 5, 98), (Bag.GetAmount(Berries), GameManager.Pocket.Premium.Amount));
        var left = 0;
        Mailbox.GetAndRefreshIfNeeded(letters => left = letters!.Count, true);
        game.Until(() => left > 0, "The letters don't come.");
        Assert.Equal(1, left);
        Mailbox.SendResponseToFriendInvitations(true, Mailbox.GetAllMessages()![0].Number, null);
        game.Until(() => GameManager.Backend.Friends.IsFriend(stranger.Id), "The stranger stays one.");

        // A gift leaves the bag once, and the next one has to wait.
        var gift = GameManager.Items.GetItem(Picnic)!;
        Bag.AddItem(Picnic, 3, 0);
        var results = new List<bool>();
        Mailbox.SendGift(gift, guest.Id, results.Add);
        Mailbox.SendGift(gift, guest.Id, results.Add);
        game.Until(() => results.Count == 2, "The post is silent.");
        Mailbox.SendGift(gift, guest.Id, results.Add);
        var friends = new List<SafeUser> { new(new SafeUserModel { UserId = guest.Id }), new(new SafeUserModel { UserId = stranger.Id }) };
        Mailbox.SendGift(gift, friends, results.Add);
        game.Until(() => results.Count == 4, "The post is silent.");
        // The first false is the second call, refused while the first is still on its way and so
        // answered sooner. The third call fails because the guest has to wait. The fourth succeeds
        // for the stranger, although the guest is on the list too.
        Assert.Equal([false, true, false, true], results);
        // Two of three gifts are gone, one to each friend. Sending to several costs 25 gems, which
        // takes 98 down to 73.
        Assert.Equal((1, 2U, false, 73), (Bag.GetAmount(Picnic), GameManager.Player.NumberOfGiftsSended, Mailbox.IsAbleToBeSent(stranger.Id), GameManager.Pocket.Premium.Amount));
        Assert.InRange(Mailbox.GetSecondsLeftTillNextGift(guest.Id), 7100, 7200);
    }

    /// <summary>
    /// Items and amounts are two lists matched by position: five of item 12, the berries, and three
    /// of item 14.
    /// </summary>
    private static void Send(OtherPlayer guest) => Assert.Equal(ResponseStatus.Ok, guest.Post("users/mailbox/sendGift",
        ("receiverId", GameManager.Backend.LoggedInUser!.UserId), ("itemIDs", "[12,14]"), ("itemAmounts", "[5,3]")).Status);
}
