/*
 * Lets the player choose who receives a gift, from guild members or friends, one at a time or all
 * together. The static Show makes sure of a login and opens the screen with a Config. The
 * instance's Show picks the first list; both tab handlers end in Take, which stores users and mode
 * together and runs Setup again to refresh title, tabs, rows and foot. Choices go back to the
 * caller through the Config's callbacks, and nothing is sent from here.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Who shall get it? The gift's ribbon runs through the labels of all who could.</summary>
public sealed class UserListPopupBehaviour : PopableObject
{
    private const float FootHeight = 104;
    private const float HeadHeight = 410;

    internal readonly ButtonLoader _showGuildMemebersButton;
    internal readonly ButtonLoader _showFriendsButton;
    internal readonly ButtonLoader _selectAllButton;
    internal readonly SwitchBehaviour _loadingScreen = new();
    internal readonly SwitchBehaviour _thisListIsEmptyNotice = new();
    internal readonly TranslatorBehaviour _windowHeader;
    /// <summary>
    /// The rows are of two kinds: the head with the gift, 410 high, and user rows of 110, so
    /// heights have to be asked for row by row.
    /// </summary>
    internal readonly VirtualList _scroll = new()
    {
        Cell = UserListSlotBehaviour.Create, HeightOf = static row => row is RankingHead head ? head.Height : UserListSlotBehaviour.Height, Padding = new Padding(16, 0, 16, 24),
    };

    /// <summary>Of the light under the lid.</summary>
    private const float Reach = 440;

    private readonly OpeningGift _gift = new() { CatchesPointer = false };
    private readonly Label _emptyText = new("", Look.Body with { Size = 22, Color = SKColor.Parse("#2C1650") });
    private readonly SceneObject _foot;
    private readonly SceneObject _list;
    private readonly RankingHead _head;
    /// <summary>
    /// Kept after the first successful creation, so a price that changes in the remote
    /// configuration doesn't reach a popup that has already read it.
    /// </summary>
    private Item? _selectAllPrice;
    private List<SafeUser> _listOfUsers = [];
    private Config? _config;
    /// <summary>
    /// Changes only in Take, together with the list. While friends are loading, title and tabs
    /// therefore still describe the rows on screen.
    /// </summary>
    private Mode _mode;

    private UserListPopupBehaviour()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _showGuildMemebersButton = new ButtonLoader("GUILD_MEMBERS_TAB", ButtonColor.Tab, OnClickShowGuildMemebers);
        _showFriendsButton = new ButtonLoader("FRIENDS", ButtonColor.Tab, OnClickShowFriendsButton);
        _selectAllButton = new ButtonLoader("SELECT_ALL", ButtonColor.Gold, OnClickAll);
        // The tab buttons go into this head, so they have to exist before it is built. The tabs
        // begin 338 below the top and are 52 high, which leaves 20 of the 410 before the first
        // user row.
        _head = new RankingHead(new SceneObject("Gift")
        {
            new Glow(SKColor.Parse("#FFE082").WithAlpha(0xA0)).Create(Reach, LampLife.Breathes).At(Anchor.Top, 0, Reach - 206),
            Cloud(1, 150, 10, 176), Cloud(2, 176, 540, 214),
            new SceneObject("Ribbon", new Drawing(GiftRibbon.DrawCurve) { CatchesPointer = false }).Fill(),
            new SceneObject("Gift", _gift).Size(256, 234).At(Anchor.Top, 0, -90),
            new SceneObject("Sparkle", new Sparkle(new SKRect(0, 0, 1, 1), 8) { CatchesPointer = false }).Size(330, 250).At(Anchor.Top, 0, -90),
            new SceneObject("Tabs", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Guild", _showGuildMemebersButton, new LayoutElement { Flexible = 1 }), new SceneObject("Friends", _showFriendsButton, new LayoutElement { Flexible = 1 }),
            }.Size(460, 52).At(Anchor.Top, 0, -338),
        }, HeadHeight);
        _gift.SceneObject.Box.Rotation = 4;
        _foot = new SceneObject("Foot", new Panel(Look.Sheet)) { new SceneObject("All", _selectAllButton).Size(380, 74).At(Anchor.Center, 0, 2) }.FillBottom(FootHeight);
        // Lies directly under the head, where the first row would be. Its side inset of 16 equals
        // the list's padding, so its piece of ribbon lines up with that of the rows.
        _thisListIsEmptyNotice._trueObject = new SceneObject("Nobody", new Drawing(GiftRibbon.DrawLabel) { CatchesPointer = false })
        {
            new SceneObject("Ribbon", new Drawing(GiftRibbon.DrawStraight) { CatchesPointer = false }).Size(18, 90).At(Anchor.TopLeft, GiftRibbon.X - 9, 0),
            Look.Icon("telescope", 92).At(Anchor.Left, 74), new SceneObject("Text", _emptyText).Fill(186, 14, 28, 20),
            QuietPlace.FreeIsland().FillTop(400, 176 + 16, -16, -16),
        }.FillTop(176, HeadHeight, 16, 16).Hidden();
        _loadingScreen._trueObject = WaitingGlass.Create(84).At(Anchor.Center, 0, -120).Hidden();
        _list = Look.List("People", _scroll);
        Screen = GuildPieces.Page("Whom to Give", this, "GUILD_MEMBERS", FriendsSky.Create(hasLanterns: false), _list,
            new SceneObject("States", _thisListIsEmptyNotice) { _thisListIsEmptyNotice._trueObject, new SceneObject("Load", _loadingScreen) { _loadingScreen._trueObject }.Fill() }.Fill(), _foot);
        // Can only be looked up once the page is built. The title must stay reachable under this
        // path, or the constructor fails.
        _windowHeader = Screen.Find("Header/Title")!.Get<TranslatorBehaviour>()!;
    }

    public enum Mode
    {
        GuildList = 0,
        FriendList = 1,
    }

    /// <summary>In gems, for giving to all of them at once.</summary>
    public Item? SelectAllPrice => _selectAllPrice ??=
        Item.Create(GameMaster.Firebase.Config.GetNumber(FirebaseRemoteDefaultConfig.SELECT_ALL_BTN_PRICE), GameManager.Items.GetCurrencyTemplateId(CurrencyType.Premium));

    private SceneObject Screen { get; }

    public static SceneObject Create() => new UserListPopupBehaviour().Screen;

    public static async void Show(Config config)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            // Input is blocked only while the login runs. It may fail, hence the second look at
            // IsLoggedIn before the screen is opened.
            using (InputBlocker.While())
                await GameManager.Backend.LogInAsync();
        }

        if (GameManager.Backend.IsLoggedIn)
            Screens.Open(PopAbleType.UserListPopup, config);
        else
            AlertManager.Show("YOU_MUST_BE_CONNECTED_TO_INTERNET_TO_SEND_GIFT");
    }

    public static new void Hide() => GameMaster.PopupManager.Hide();

    public override void Show()
    {
        base.Show();
        if (GameManager.Backend.Guilds.IsInGuild)
            OnClickShowGuildMemebers();
        else
            OnClickShowFriendsButton();
    }

    public override void Setup(object? parameter)
    {
        // Anything but a Config leaves null here. The popup still works then: a default picture,
        // no cooldowns, no foot, and choosing a user does nothing.
        _config = parameter as Config;
        _gift.Id = _config?.Gift?.Graphic ?? "gift";
        _windowHeader.SetTextTag(_mode == Mode.GuildList ? "GUILD_MEMBERS" : "FRIENDS");
        // The button of the list on display is disabled, the other one stays open.
        _showGuildMemebersButton.IsEnabled = _mode != Mode.GuildList;
        _showFriendsButton.IsEnabled = _mode != Mode.FriendList;
        ReloadList();
        SetupAllButton();
    }

    public void OnClickShowGuildMemebers()
    {
        var guilds = GameManager.Backend.Guilds;
        if (!guilds.IsInGuild)
        {
            AlertManager.Show("ALERT_NOT_IN_GUILD");
            return;
        }

        // Without members to show, the present list and mode stay as they are. FindAll makes a new
        // list without the player himself, so OnAllSelected isn't handed the guild's own list.
        if (guilds.MyGuild?.Members is { Count: > 0 } members)
            Take(members.FindAll(static member => member.UserId != GameManager.Settings.UserId), Mode.GuildList);
    }

    public void OnClickShowFriendsButton()
    {
        _loadingScreen.SetValue(true, false);
        GameManager.Backend.Friends.GetAllFriends(friends =>
        {
            // The answer may come after the popup has been destroyed, and its objects mustn't be
            // touched then.
            if (IsDestroyed)
                return;
            _loadingScreen.SetValue(false, false);
            // Null leaves the previous list in place. An empty list is taken, and brings up the
            // notice.
            if (friends != null)
                Take(friends, Mode.FriendList);
        });
    }

    public void OnClickAll()
    {
        // Needs a price that exists and that IsEnough accepts. Without one, the callback isn't
        // called.
        if (SelectAllPrice?.IsEnough(true) == true)
            _config?.OnAllSelected?.Invoke(_listOfUsers);
    }

    public void OnUserChosen(SafeUser user) => _config?.OnUserSelected?.Invoke(user);

    private static SceneObject Cloud(int number, float width, float x, float y) =>
        new SceneObject("Cloud", new Picture($"things/sky/cloud-{number}") { CatchesPointer = false }).Size(width, width * 0.6f).At(Anchor.TopLeft, x, -y);

    private void Take(List<SafeUser> users, Mode mode)
    {
        (_listOfUsers, _mode) = (users, mode);
        // Setup overwrites _config with its argument, so the present one has to be passed in again
        // or the callbacks would be lost.
        Setup(_config);
    }

    private void ReloadList()
    {
        // The head is row 0 even when nobody is listed, so user number n sits at row n + 1. Rows
        // get GetCooldown as a function because they keep asking while they are visible.
        _scroll.RefillFromStart([_head, .. _listOfUsers.Select(user => new UserListSlotBehaviour.Config(user, () => OnUserChosen(user), GetCooldown))]);
        _thisListIsEmptyNotice.SetValue(_listOfUsers.Count == 0, false);
        _emptyText.Text = GameManager.Language.Get(_mode == Mode.GuildList ? "GIVE_NO_MEMBERS" : FriendsListPanelBehaviour.HowToMeet);
    }

    private int GetCooldown(SafeUser user) => _config?.GetCooldown?.Invoke(user) ?? 0;

    private void SetupAllButton()
    {
        // Giving to all needs both a callback and somebody to give to. Otherwise the foot
        // disappears and the list takes over its 104 units.
        var mayGiveToAll = _config?.OnAllSelected != null && _listOfUsers.Count > 0;
        _foot.SetActive(mayGiveToAll);
        _list.Fill(0, 0, 0, mayGiveToAll ? FootHeight : 0);
        _selectAllButton.UpdateIcon(TextIcon.Premium);
        _selectAllButton.UpdatePrice(SelectAllPrice?.Amount.ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    /// <param name="OnAllSelected">Gets all who are listed. Their price is taken together with the answer.</param>
    /// <param name="GetCooldown">Seconds until somebody can get the next one.</param>
    /// <param name="Gift">What is given.</param>
    public sealed record Config(Action<SafeUser>? OnUserSelected, Action<List<SafeUser>>? OnAllSelected, Func<SafeUser, int>? GetCooldown, Item? Gift = null);
}
