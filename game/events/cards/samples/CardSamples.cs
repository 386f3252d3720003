/*
 * Builds the card board of one event in fixed states for samples. Each sample calls Show with a
 * stock of pickaxes, a number of open cards and, where needed, a click to run. Show makes the
 * progress, answers openCard through a sample server and runs the click 0.4 seconds after the
 * set-up.
 */
namespace Tarvello;

/// <summary>The board of stones in all its states.</summary>
internal static class CardSamples
{
    private const int Dig = 3;
    private const int Pickaxe = 603;
    private const int FreshGround = 609;

    [Sample("event dig")]
    public static SceneObject Typical() => Show(14, 4);

    [Sample("event dig opening", After = 1.3)]
    public static SceneObject Opening() => Show(14, 3, static content => content.OnClickOnCard(content._cards[4]));

    [Sample("event dig dealing", After = 0.4)]
    public static SceneObject Dealing() => Show(14, 0);

    /// <summary>
    /// Eight cards lie open, so the click on index 8 turns the ninth and last.
    /// </summary>
    [Sample("event dig last", After = 4)]
    public static SceneObject Last() => Show(99, 8, static content => content.OnClickOnCard(content._cards[8]));

    [Sample("event dig without pickaxes")]
    public static SceneObject WithoutPickaxes() => Show(0, 2);

    [Sample("event dig over")]
    public static SceneObject Over() => Show(3, 5, over: true);

    private static SceneObject Show(int pickaxes, int open, Action<CardGameEventContent>? then = null, bool over = false)
    {
        // The first of them lie open.
        EventCardProgressModel[] board = [.. Enumerable.Range(1, 9).Select(id => new EventCardProgressModel { CardId = id, IsDiscovered = id <= open })];
        // The spread copies the list but not its entries, so the server below changes the same
        // card objects that the progress was given.
        return EventSamples.Show(Dig, new() { [Pickaxe] = pickaxes, [FreshGround] = 2 }, new EventProgressModel { CardsProgressModel = new() { Board = [.. board] } }, () =>
        {
            new SampleServer().On("users/newEvents/openCard", request =>
            {
                board.First(card => card.CardId.ToString() == request.GetParams()!["cardId"]).IsDiscovered = true;
                // The answer to the last card already closes them all, as a new board would be.
                if (board.All(static card => card.IsDiscovered))
                    board.ToList().ForEach(static card => card.IsDiscovered = false);
                return null;
            }).Use();
            if (over)
                SpinSamples.End();
            if (then != null)
                SampleGame.After(0.4, () => then(GameMaster.PopupManager.GetCurrentPopup<EventPopup>()!.SceneObject.GetInChildren<CardGameEventContent>().First()));
        });
    }
}
