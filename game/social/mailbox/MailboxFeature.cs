/*
 * Ties the mailbox into the game: its popup, its place in the menu, its badge, and the handlers
 * that move goods once the server has answered.
 */
namespace Tarvello;

internal sealed class MailboxFeature : Feature
{
    public MailboxFeature()
    {
        // Each text repeats the Route of its request, closing slash included, so the two must
        // change together.
        OpenCalls.OnAnswer("users/mailbox/claimMessage/", Mailbox.TakeLetters);
        OpenCalls.OnAnswer("users/mailbox/claimMultipleMessages/", Mailbox.TakeAllGifts);
        OpenCalls.OnAnswer("users/mailbox/sendGift", Mailbox.TakeGift);
        OpenCalls.OnAnswer("users/mailbox/sendGifts", Mailbox.TakeGift);
    }

    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Mailbox, MailboxPanelBehaviour.Create)];

    public override IEnumerable<MenuPlace> Places => [MenuPlace.To(PopAbleType.Mailbox, 20, "Mailbox", "MENU_MAILBOX", "mailbox")];

    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges => [(PopAbleType.Mailbox, static () => new MailboxBadgeBehaviour())];
}
