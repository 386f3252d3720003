/*
 * Sends an item to one user or to many through the mailbox. OpenSendGiftPopup gives the user list
 * its callbacks for sending and for each user's cooldown, and both ways of sending have the
 * mailbox call CloseAfterLast.
 */
namespace Tarvello;

/// <summary>From a gift to those who could get it.</summary>
public static partial class ItemExtensions
{
    public static void OpenSendGiftPopup(Item item) => UserListPopupBehaviour.Show(new UserListPopupBehaviour.Config(
        user => SendGift(user, item), users => SendGiftsToAll(users, item), GetGiftCooldownForUser, item));

    public static void SendGift(SafeUser? selectedUser, Item item)
    {
        if (selectedUser != null)
            GameManager.Backend.Mailbox.SendGift(item, selectedUser.UserId, _ => CloseAfterLast(item));
    }

    public static void SendGiftsToAll(List<SafeUser> users, Item item) => GameManager.Backend.Mailbox.SendGift(item, users, _ => CloseAfterLast(item));

    public static int GetGiftCooldownForUser(SafeUser? user) => user == null ? 0 : GameManager.Backend.Mailbox.GetSecondsLeftTillNextGift(user.UserId);

    private static void CloseAfterLast(Item item)
    {
        // Pieces may remain for another gift, and the list may be gone when the answer comes, so
        // it is hidden only if neither is so.
        if (!IsEnough(item, 1, false) && GameMaster.PopupManager.GetCurrentPopup<UserListPopupBehaviour>() != null)
            UserListPopupBehaviour.Hide();
    }
}
