/*
 * Shows the friends in two columns, or a notice when there are none, with a foot that holds the
 * fitting button. Refresh asks Friends for the list and ReloadList turns the last one received
 * into cells and decides which notice and button are seen. Events from the server lead to
 * TakeNews, which fetches again only if the friends themselves have changed. While gifts are
 * chosen, MakeRoom widens the space below the islands, and CloseUp takes it back.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>All friends, each on his island in the evening light.</summary>
public sealed class FriendsListPanelBehaviour : PopableObject
{
    private const float FootHeight = 104;
    private const float Top = 200;
    private const float BetweenSparks = 0.08f;

    /// <summary>After so much of scrolling the title has its dusk.</summary>
    private const float WayToDusk = 60;

    /// <summary>So that the island of the last friend, too, can go up to make room for the gifts.</summary>
    private const float RoomForGifts = 640;

    internal readonly SwitchBehaviour _isLoading = new();
    internal readonly SwitchBehaviour _youDontHaveAnyFriendsNotice = new();
    internal readonly ButtonLoader _blessAll;
    internal readonly VirtualList _scroll = new()
    {
        Cell = FriendsListSlotBehaviour.Create, CellHeight = FriendsListSlotBehaviour.Height, Columns = 2, Spacing = new Vector2(44, 0), Padding = AllFriends,
    };

    /// <summary>
    /// Being static, it is ready when the initializer of _scroll reads it. CloseUp also compares
    /// with it to learn whether room was made.
    /// </summary>
    private static readonly Padding AllFriends = new(26, Top, 26, 30);

    /// <summary>So that the title can be read when islands pass behind it.</summary>
    private static readonly PanelStyle BelowTitle = new() { Fill = SKColor.Parse("#14125A"), FillBottom = SKColor.Parse("#14125A").WithAlpha(0) };

    private readonly CanvasGroup _dusk = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly NobodyInSight _nobody = new("FRIENDS_NONE");
    private readonly SceneObject _meet;
    private readonly SceneObject _retry;
    private readonly SceneObject _foot = new("Foot", new Panel(Look.Sheet));
    /// <summary>
    /// The last list that arrived. It outlives a failed request, so the friends stay in sight.
    /// </summary>
    private List<SafeUser> _listOfFriends = [];

    /// <summary>
    /// The buttons are made here because field initializers can't refer to methods of the instance.
    /// </summary>
    public FriendsListPanelBehaviour()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _blessAll = new ButtonLoader("FRIENDS_BLESS_ALL", ButtonColor.Green, OnClickBlessAll);
        _meet = Foot("Meet Players", new ButtonLoader("FRIENDS_MEET", ButtonColor.Green, MeetPlayers));
        _retry = Foot("Try Again", new ButtonLoader("TRY_AGAIN", ButtonColor.Green, Refresh));
    }

    /// <summary>On his own machine a player meets nobody: in its rankings he stands alone.</summary>
    internal static string HowToMeet => GameHost.NamedServer == null ? "GUILDS_EMPTY_HOW" : "FRIENDS_NONE_HINT";

    private static Friends Friends => GameManager.Backend.Friends;

    public static SceneObject Create()
    {
        var panel = new FriendsListPanelBehaviour();
        panel._youDontHaveAnyFriendsNotice._trueObject = panel._nobody.Create().Fill(0, 0, 0, FootHeight).Hidden();
        panel._isLoading._trueObject = WaitingGlass.Create(84).At(Anchor.Center, 0, 40).Hidden();
        panel._foot.Add(Foot("Bless All", panel._blessAll));
        panel._foot.Add(panel._meet);
        panel._foot.Add(panel._retry);
        return Look.Place("Friends", panel, "FRIENDS_HEADER", new SceneObject("Night")
        {
            FriendsSky.Create(hasLanterns: true),
            // Seen while the menu is away.
            new SceneObject("Below", new Panel(Look.Sheet.FillBottom!.Value)).FillBottom(Look.MenuHeight),
            new SceneObject("Friends", new MenuRoom())
            {
                new ListLight(panel._scroll).Create().Fill(0, 0, 0, FootHeight),
                Look.List("Islands", panel._scroll).Fill(0, 0, 0, FootHeight),
                new SceneObject("Below The Title", new Panel(BelowTitle) { CatchesPointer = false }, panel._dusk).FillTop(Top - 4),
                new SceneObject("States", panel._youDontHaveAnyFriendsNotice)
                {
                    panel._youDontHaveAnyFriendsNotice._trueObject,
                    new SceneObject("Load", panel._isLoading) { panel._isLoading._trueObject }.Fill(),
                }.Fill(),
                panel._foot.FillBottom(FootHeight),
            }.Fill(0, 0, 0, Look.MenuHeight),
        });
    }

    public override void Setup(object? parameter) => Refresh();

    public void Refresh()
    {
        _isLoading.SetValue(true, false);
        Friends.GetAllFriends(friends =>
        {
            // The answer may come after the panel was closed for good, when there is nothing left
            // to fill.
            if (IsDestroyed)
                return;
            _isLoading.SetValue(false, false);
            // None means that nobody is logged in. An empty list is a real answer and does replace
            // the old one.
            if (friends != null)
                _listOfFriends = friends;
            ReloadList();
        });
    }

    public void ReloadList()
    {
        _scroll.Replace(_listOfFriends.Select(friend => new FriendsListSlotBehaviour.Config(friend, MakeRoom)));
        // An empty list is a failure if the record knows of friends or if nobody is logged in.
        // With 6 friends in the record and none received, the player is offered another try
        // instead of being told that he has no friends.
        var (isEmpty, isFailed) = (_listOfFriends.Count == 0, _listOfFriends.Count == 0 && (Friends.CurrentFriendsCount() > 0 || !GameManager.Backend.IsLoggedIn));
        _youDontHaveAnyFriendsNotice.SetValue(isEmpty, false);
        _nobody.Explain(isFailed ? "FRIENDS_FAILED" : Friends.IsAnybodyAsked ? "FRIENDS_ASKED" : HowToMeet);
        // One friend has a button of his own, for nothing.
        var hasMany = _listOfFriends.Count > 1;
        _blessAll.SceneObject.SetActive(hasMany);
        _meet.SetActive(isEmpty && !isFailed);
        _retry.SetActive(isFailed);
        // Without a named server there is nobody to meet, so an empty list then has no foot, even
        // though the button in it is switched on.
        var hasFoot = hasMany || isFailed || (isEmpty && GameHost.NamedServer != null);
        _foot.SetActive(hasFoot);
        // The notice gets the height of the foot as well when that is away, and so stays in the
        // middle of what is free.
        _youDontHaveAnyFriendsNotice._trueObject!.Fill(0, 0, 0, hasFoot ? FootHeight : 0);
        SetupBlessAll();
    }

    /// <summary>
    /// Nothing is shown when the gems don't suffice, nobody can be blessed or the server doesn't
    /// agree: all of them arrive as false.
    /// </summary>
    public void OnClickBlessAll() => Friends.BlessAll(isDone =>
    {
        if (!isDone || IsDestroyed)
            return;
        // The cells are put in order of their places first, as a dictionary promises none. They
        // rise one after another: the third waits 2 * 0.08 = 0.16 seconds.
        foreach (var (place, cell) in _scroll.Cells.OrderBy(static cell => cell.Key).Index())
            cell.Value.Get<FriendsListSlotBehaviour>()?.Rise(place * BetweenSparks);
        SetupBlessAll();
    });

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnFriendsRefresh, Refresh);
        Listen(EventManager.OnUserRefreshed, TakeNews);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, CloseUp);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Grows evenly with the way scrolled: 30 gives one half, 60 and more the full dusk.
        // Pulling the list beyond its top gives no less than 0.
        _dusk.Alpha = Math.Clamp(_scroll.Get<ScrollView>()!.Offset.Y / WayToDusk, 0, 1);
    }

    private static SceneObject Foot(string name, ButtonLoader button) => new SceneObject(name, button).Size(380, 74).At(Anchor.Center, 0, 2).Hidden();

    /// <summary>Rankings list nobody before his first big bang, but everybody can speak.</summary>
    private static void MeetPlayers() => Screens.Open(PopAbleType.FirebaseChat);

    /// <summary>Somebody has accepted an invitation, has blessed the player or has gone, while he looks.</summary>
    private void TakeNews()
    {
        // While a list is on its way its answer will reload everything anyway, and a second
        // request would be in vain.
        if (_isLoading.Value || GameManager.Backend.LoggedInUser?.FriendIds is not { } ids)
            return;
        // Compared as sets, so another order alone doesn't fetch the list again. With the same
        // friends it is enough to refresh the cells, which may have new blessings to show.
        if (!ids.ToHashSet().SetEquals(_listOfFriends.Select(static friend => friend.UserId)))
            Refresh();
        else
            _scroll.RefreshCells();
        SetupBlessAll();
    }

    private void SetupBlessAll()
    {
        _blessAll.UpdateIcon(TextIcon.Premium);
        _blessAll.UpdatePrice(StringFormat.FormatPremiumCurrency(GameManager.Config.MaxAllButtonCost));
        // Needs at least two friends who can be blessed right now, since a single one can be
        // blessed on his island without paying. Has to be called again after each blessing,
        // because nothing here watches the cooldowns.
        _blessAll.IsEnabled = _listOfFriends.Count(static friend => Friends.IsAbleToBlessFriend(friend.UserId)) > 1;
    }

    /// <summary>
    /// The room has to be there before the glide, or the last rows couldn't go up far enough. The
    /// reload lays the list out with the new padding.
    /// </summary>
    private void MakeRoom(int place)
    {
        _scroll.Padding = AllFriends with { Bottom = RoomForGifts };
        ReloadList();
        // Whole-number division turns a place into its row of two: places 4 and 5 both give row 2
        // and glide by two heights.
        _scroll.Get<ScrollView>()!.GlideTo(new Vector2(0, place / 2 * FriendsListSlotBehaviour.Height));
    }

    /// <summary>
    /// Hears of every change among the popups, so it acts only if room was made and the choice of
    /// gifts is no longer open.
    /// </summary>
    private void CloseUp()
    {
        if (_scroll.Padding == AllFriends || GameMaster.PopupManager.IsOpened(PopAbleType.ItemListPopup))
            return;
        _scroll.Padding = AllFriends;
        ReloadList();
    }
}
