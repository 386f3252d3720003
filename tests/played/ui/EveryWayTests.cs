/*
 * Searches the game's screens breadth first, where a way is the list of button paths to press from
 * the main screen. Walk takes a way from the queue, Go replays it from a clean start, and each
 * button there is pressed once; whatever shows unpressed buttons becomes a longer way. Place names
 * the screen in front, and these names gather in _seen. The test walks once before MeetOthers
 * founds a guild and once after it, then compares _seen with the popups, offers and events that
 * should be reachable.
 */
namespace Tarvello.Tests;

/// <summary>Presses every button that a grown player sees, and then all on whatever that opens, to find what no way leads to.</summary>
public sealed class EveryWayTests : IDisposable
{
    private const double Moment = 0.5;
    private const int Gift = 441;
    private const int GuildCoin = 47;

    /// <summary>These come when it is their time, most of them by themselves. The log of an event waits for what others have made.</summary>
    private static readonly PopAbleType[] ComeByThemselves =
    [
        PopAbleType.Private, PopAbleType.PrivacyPolicyPopup, PopAbleType.ChangeNickname, PopAbleType.PassiveIncomePopup, PopAbleType.DailyCalendar,
        PopAbleType.NewAgePresentation, PopAbleType.Gift, PopAbleType.SpecialOffer, PopAbleType.AppReview, PopAbleType.GuildPromotionPanel, PopAbleType.EventLogPopup,
    ];

    /// <summary>What is asked there is not answered: a yes may end the guild, or the account, and a friend gets one gift a day.</summary>
    private static readonly PopAbleType[] Questions = [PopAbleType.ConfirmPopup, PopAbleType.UserListPopup, PopAbleType.ItemListPopup];

    /// <summary>
    /// Kept over both walks, unlike _pressed, so a screen counts if either walk has met it.
    /// </summary>
    private readonly HashSet<string> _seen = [];
    private readonly HashSet<(string Place, string Button)> _pressed = [];
    /// <summary>
    /// First in, first out, so short ways are tried before the longer ones that grow from them.
    /// </summary>
    private readonly Queue<string[]> _ways = [];
    private readonly List<string> _deadEnds = [];
    private string _pressedLast = "";

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private static GuildParty Party => GameManager.Backend.GuildParty;

    [Fact]
    public void ButtonsLeadToEveryScreenOfferAndEvent()
    {
        using var game = new PlayedGame().Play();
        // Lists make only the rows that can be seen.
        Screen.SetPixels(720, 4000);
        game.Until(static () => GameManager.Backend.IsLoggedIn && GameManager.Backend.NewEvents.NewEventsCalendar.Events.Count > 0, "No calendar comes.");
        GameMaster.Settings.IsStoreNoticeAccepted = true;
        GameManager.Player.AddExperience(1e7);
        // One of each item, so that their pages have something to show; items without an inventory
        // are passed over.
        foreach (var item in GameManager.Items.Data.Items)
            new Item(item).GetInventory()?.AddItem(item.Id, 1, 0);
        GameManager.Player.NumberOfDoneBigBangs = 3;
        GameManager.Pocket.Premium.Initialize(100_000);
        GameManager.Pocket.Watts.Initialize(1e9);
        // The alert tells nothing of its cause, so the button pressed last is blamed. Press
        // therefore sets _pressedLast before it clicks.
        EventManager.OnAlert += alert =>
        {
            if (alert.Tag == "SCREEN_NOT_READY")
                _deadEnds.Add(_pressedLast);
        };
        Walk(game);

        // Only now does the player get a guild, a party and a friend. The walk after it starts
        // afresh, since the same places may now show other buttons or lead elsewhere.
        MeetOthers(game);
        Walk(game);

        // These texts must be spelled as Place spells them, type, space and Id, or a screen that
        // was met is still reported as missing.
        var missing = Screens.Popups.Select(static popup => popup.Type).Except(ComeByThemselves).Select(static type => type.ToString())
            .Concat(GameManager.SpecialOffersManager.Offers!.Where(static offer => offer.IsNotAbleToBeDisplayedAutomaticaly).Select(static offer => $"{PopAbleType.FlashSalePopup} {offer.Id}"))
            .Concat(GameManager.Backend.NewEvents.NewEventsCalendar.Events.Where(static run => run.IsAbleToBeEntered()).Select(static run => $"{PopAbleType.EventPopup} {run.Id}"))
            .Where(wanted => !_seen.Contains(wanted)).ToList();
        Assert.True(missing.Count == 0, "No button leads to: " + string.Join(", ", missing));
        Assert.True(_deadEnds.Count == 0, "A button leads nowhere: " + string.Join(", ", _deadEnds));
        Assert.True(!game.Errors.Any(), string.Join("\n", game.Errors));
    }

    /// <summary>
    /// The screen size is static and outlives the test. The test runner calls this also after a
    /// failure, so later tests find the usual size.
    /// </summary>
    public void Dispose() => Screen.SetPixels(720, 1280);

    /// <summary>A guild with a party, and a friend in it.</summary>
    private static void MeetOthers(PlayedGame game)
    {
        // The steps build on each other: the friend can join only a guild that exists, cook only
        // once the party is active, and the bag fills only after a purchase. Hence the wait after
        // each step that the server must confirm.
        Guilds.CreateGuild("Soup and Company", "Bring a spoon.", "SOUP", GuildEmblems.BaseEmblem, new GuildSettingsModel { IsFreeToJoin = true }, null);
        game.Until(static () => Guilds.MyGuild != null && Party.Ingredients is { Count: > 0 }, "There is no plan for a party.");
        var (me, friend) = (GameManager.Backend.LoggedInUser!.UserId, OtherPlayer.Join("Pebble"));
        friend.Get("users/guilds/join", ("guildId", Guilds.MyGuild!.GuildId));
        friend.Get("users/mailbox/inviteUserToFriends", ("receiverId", me));
        MailboxMessage? letter = null;
        GameManager.Backend.Mailbox.GetAndRefreshIfNeeded(letters => letter = letters?.Find(static letter => letter.IsFriendInvitation()), true);
        game.Until(() => letter != null, "The letter doesn't arrive.");
        GameManager.Backend.Mailbox.SendResponseToFriendInvitations(true, letter!.Number, null);
        GameManager.Player.GetInventory().AddItem(Gift, 5, 0);
        GameManager.Player.GetInventory().AddItem(GuildCoin, 10_000, 0);
        GameManager.Player.VipStatus = VipStatusType.StarterPackClaimed;
        Party.OpenParty(null);
        game.Until(static () => Party.IsActive, "The party doesn't begin.");
        // Sent as the friend's own request, so the leaderboard gets a cook without the player
        // giving anything.
        friend.Post("users/guilds/insertIngredient", ("itemId", Party.Ingredients!.Find(static one => one.TierId == 1)!.ItemId.ToString()), ("itemAmount", "20"), ("isBoosted", "false"));
        game.Until(static () => Party.Leaderboard is { Count: > 0 }, "Nobody cooks.");
        Screens.Open(PopAbleType.GuildShop);
        game.Wait(1);
        GameManager.Backend.GuildShop.LeaderProducts[0].Buy(null);
        game.Until(static () => Guilds.MyGuild!.Inventory.GetItems() is { Count: > 0 }, "The guild's bag stays empty.");
    }

    private void Walk(PlayedGame game)
    {
        // Forgetting the presses lets a second walk try everything again. The empty way stands for
        // the main screen.
        _pressed.Clear();
        _ways.Enqueue([]);
        while (_ways.TryDequeue(out var way))
        {
            Go(game, way);
            var place = Place();
            // Drops the scene before the slash and keeps both the full name and its first word:
            // "/EventPopup 7" gives "EventPopup 7" for the event and "EventPopup" for the popup
            // type.
            _seen.UnionWith([place[(place.IndexOf('/') + 1)..], place[(place.IndexOf('/') + 1)..].Split(' ')[0]]);
            // A question counts as seen, but its buttons are left alone.
            if (Array.Exists(Questions, GameMaster.PopupManager.IsOpened))
                continue;
            // Add both filters and marks: a path is taken only the first time it is met in this
            // place. ToArray fixes the list before any click changes the screen. As each pair is
            // pressed from here only once, the search ends when no new pairs turn up.
            foreach (var button in Buttons().Select(static button => button.SceneObject.Path).Where(button => _pressed.Add((place, button))).ToArray())
            {
                if (!Press(game, button))
                {
                    // The last one has turned the page.
                    Go(game, way);
                    if (!Press(game, button))
                        continue;
                }

                // Another page, or another leaf of this one.
                var there = Place();
                // The same place may be queued by several ways before it is visited; the later
                // visits then find its buttons already marked and press nothing.
                var isNew = Buttons().Any(next => !_pressed.Contains((there, next.SceneObject.Path)));
                if (isNew)
                    _ways.Enqueue([.. way, button]);
                // Replaying a way costs a wait for each button, so it is skipped if the press led
                // nowhere new and the place is the same. The next button is then tried on the
                // screen as it stands.
                if (isNew || there != place)
                    Go(game, way);
            }
        }
    }

    private void Go(PlayedGame game, string[] way)
    {
        // Popups and the folding menu go first, then a scene other than the main one is left, so
        // that each way starts from the same screen.
        GameMaster.PopupManager.HideAll();
        BottomMenuBehaviour.TryFoldMenuMore();
        game.Wait(Moment);
        if (GameMaster.SceneManager.GetCurrentGameScene() != null)
        {
            GameMaster.SceneManager.ShowGameScene(GameSceneType.Main, null);
            game.Wait(Moment);
        }

        foreach (var button in way)
            Press(game, button);
    }

    private bool Press(PlayedGame game, string path)
    {
        // Whole paths are dear to put together, and most buttons have another name.
        var name = path[(path.LastIndexOf('/') + 1)..];
        // The short name sorts out most buttons before a full path is compared. False means that
        // the button is hidden, gone or can't be pressed now.
        if (Buttons(name).FirstOrDefault(button => button.SceneObject.Path == path) is not { } found)
            return false;
        _pressedLast = $"{path} ({Place()})";
        found.Click();
        game.Wait(Moment);
        return true;
    }

    /// <summary>
    /// The switch binds tighter than the plus, so the scene type stands before each of its results.
    /// Popups that show different things under one type add what they show, or the walk would take
    /// two events for one place.
    /// </summary>
    private static string Place() => $"{GameMaster.SceneManager.GetCurrentGameScene()?.Type}/" + GameMaster.PopupManager.GetCurrentPopup<PopableObject>() switch
    {
        null => BottomMenuBehaviour.IsMenuMoreOpen ? "Cabinet" : "",
        EventPopup page => $"{page.PopupType} {page.SceneObject.GetInChildren<EventPopupComponent>(includeInactive: false).FirstOrDefault()?.EventId}",
        ItemPopupBehaviour page => $"{page.PopupType} {page.Item?.Type} {page.Item?.Target}",
        SpecialOfferPanelBehaviour page => $"{page.PopupType} {page.Offer?.Id}",
        var page => page.PopupType.ToString(),
    };

    /// <summary>
    /// With a popup open only its own buttons count, not those behind it. The sequence is evaluated
    /// lazily, so it must be read out before a click changes the screen.
    /// </summary>
    private static IEnumerable<Button> Buttons(string? name = null) => (GameMaster.PopupManager.GetCurrentPopup<PopableObject>()?.SceneObject ?? Scenes.Root)
        .GetInChildren<Button>(includeInactive: false).Where(button => (name == null || button.SceneObject.Name == name) && button.CanInteract);
}
