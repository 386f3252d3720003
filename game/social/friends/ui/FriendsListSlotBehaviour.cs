/*
 * Shows one friend as a cell of a list that reuses its cells: ScrollCellIndex stores the index and
 * the Config, and Setup rewrites the cell from that user. OnUpdate sways the island and compares
 * the waiting times and the blessing with what is shown, calling Setup again when a wait has ended
 * or the blessing has changed. The buttons ask Friends and Mailbox to act, and their answers come
 * later, so Rise and SetupIfHere first check that the cell still shows the same user. Without a
 * Config the cell is emptied.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A friend on his small island, and what can be done for him.</summary>
public sealed class FriendsListSlotBehaviour : Component, IListCell, ILitCell
{
    /// <summary>
    /// The island takes 216 of it and the buttons end at 216 + 54 = 270, which leaves 12 below
    /// them.
    /// </summary>
    internal const float Height = 282;
    internal const float FaceSize = 114;

    /// <summary>
    /// Fifteen minutes. The comparison is strict, so at exactly 900 seconds the green light is
    /// already off.
    /// </summary>
    internal const double SecondsOfGreen = 900;
    internal const double SecondsOfYellow = 1800;

    /// <summary>The right column stands a little lower than the left one.</summary>
    private const float Stagger = 22;

    private const float HeightOfSway = 5;
    /// <summary>
    /// Counted down from the top of the island, hence the minus signs where it is used. The
    /// pictures left and right of the face end at the same depth although their sizes differ: 64 +
    /// 64 and 88 + 40 both give 128.
    /// </summary>
    private const float Ground = 124;
    private const float LanternX = -96;

    /// <summary>Of the lantern's light.</summary>
    private const float Reach = 255;

    private static readonly SKColor Flame = SKColor.Parse("#FFC460").WithAlpha(0xC8);

    /// <summary>What may grow there, from the left to the right of the face.</summary>
    private static readonly (string Left, string Right)[] Gardens =
    [
        ("palm", ""), ("tulip", "clover"), ("sunflower", ""), ("tree", "mushroom"), ("cactus", "rose"),
        ("mushroom", "herb"), ("cherry blossom", "shell"), ("seedling", "snail"), ("lotus", ""), ("rose", "tulip"),
    ];

    internal readonly AvatarBehaviour _avatarBehaviouir = new() { _isUsedAsOtherPlayerAvatar = true };
    internal readonly Label _userName = new("", GuildPieces.Name with { Size = 26, Align = TextAlign.Center, Outline = 5, Shadow = 2, SmallestSize = 18 });
    internal readonly Label _lastActive = new("", Look.Small with { Size = 18, Align = TextAlign.Center, Color = SKColor.Parse("#FFF0D8"), Outline = 3.5f, SmallestSize = 16 });
    internal readonly SceneObject _delateFriendButton;
    internal readonly ButtonLoader _sendGiftButton;
    internal readonly ButtonLoader _sendBlessButton;
    internal readonly SceneObject _timeToNextBlessOverlay;
    internal readonly Label _timeToNextBlessOverlayTimer = Clock();
    internal readonly SceneObject _timeToNextGiftOverlay;
    internal readonly Label _timeToNextGiftOverlayTimer = Clock();
    internal readonly SceneObject _loggedInGreenLight = Light(SKColor.Parse("#45DC7C"));
    internal readonly SceneObject _loggedInYellowLight = Light(SKColor.Parse("#FFCB3A"));
    internal readonly SceneObject _blessIcon;

    private readonly IslandEarth _earth = new() { CatchesPointer = false };
    private readonly StandingPicture _left = new() { CatchesPointer = false };
    private readonly StandingPicture _right = new() { CatchesPointer = false };
    private readonly SceneObject _face;
    private readonly Panel _ring = new(new PanelStyle()) { CatchesPointer = false };
    private readonly SceneObject _island;
    private readonly SceneObject _place;
    /// <summary>
    /// The island's height without any sway. OnUpdate adds the sway to this and not to the current
    /// position, so rounding can't make the island drift.
    /// </summary>
    private readonly float _rest;
    private readonly RisingLantern _wish = new();
    private readonly RisingLantern _untied = new();
    private Pace _clock = new(1);
    private Liveliness _swaying = new(20);
    private Config? _config;
    /// <summary>
    /// Whose lantern hangs here, or null if none does. SetupLantern needs it to tell a blessing
    /// that has run out from a cell that has passed to another friend.
    /// </summary>
    private string? _blesser;
    /// <summary>
    /// The waits last written on the clocks, against which OnUpdate notices a change or the step
    /// down to zero.
    /// </summary>
    private (int Bless, int Gift) _waits;
    private int _index;
    /// <summary>
    /// Made from the user id in Setup; it picks the earth, the garden and the rhythm of the sway.
    /// It is 0 when there is no user.
    /// </summary>
    private int _seed;

    public FriendsListSlotBehaviour()
    {
        _sendBlessButton = new ButtonLoader("FRIENDS_BLESS", ButtonColor.Green, OnClickSendBless);
        _sendGiftButton = new ButtonLoader("FRIENDS_GIFT", ButtonColor.Ocean, OnClickSendGift);
        _timeToNextBlessOverlay = Wait("Next Blessing", "bless", _timeToNextBlessOverlayTimer);
        _timeToNextGiftOverlay = Wait("Next Gift", "gift", _timeToNextGiftOverlayTimer);
        _delateFriendButton = Cross(OnClickDelateFriend).Size(40, 40).At(Anchor.Top, 122, -18);
        _blessIcon = new SceneObject("Blessed You") { PaperLantern.Tied().At(Anchor.Bottom) }.Size(PaperLantern.Width, 140).At(Anchor.Top, LanternX, -2).Hidden();
        _face = _avatarBehaviouir.Create("Face", FaceSize, OpenProfile, hasLevel: false).At(Anchor.Top, 0, -7);
        _face.Add(new SceneObject("Ring", _ring).Fill());
        _island = new SceneObject("Island")
        {
            new SceneObject("Earth", _earth).Size(312, 116).At(Anchor.Top, 0, -Ground + 2),
            new SceneObject("Left", _left).Size(64, 64).At(Anchor.Top, -100, -Ground + 60),
            new SceneObject("Right", _right).Size(40, 40).At(Anchor.Top, 94, -Ground + 36),
            _face, _blessIcon, _loggedInYellowLight, _loggedInGreenLight, _delateFriendButton,
            new SceneObject("Name", _userName).FillTop(34, 144, 22, 22),
            new SceneObject("Last Active", _lastActive).FillTop(24, 177, 34, 34),
        }.FillTop(216);
        // Must be read after FillTop has placed the island.
        _rest = _island.Box.Position.Y;
        _place = new SceneObject("Place")
        {
            _island,
            new SceneObject("Ways", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Bless", _sendBlessButton, new LayoutElement { Flexible = 1 }) { _timeToNextBlessOverlay },
                new SceneObject("Give", _sendGiftButton, new LayoutElement { Flexible = 1 }) { _timeToNextGiftOverlay },
            }.FillTop(54, 216, 14, 14),
            _wish.Create(0.6f, "Wish").At(Anchor.Top, 0, -50), _untied.Create(1, "Untied").At(Anchor.Top, LanternX, -2),
        };
    }

    /// <summary>A blessing of his still holds.</summary>
    public bool IsBlesser => _config != null && _blessIcon.IsActiveSelf;

    /// <summary>
    /// The point is worked out in the coordinates of _place, with y counted up from its bottom, and
    /// then taken to the world. Since _place doesn't sway, the light stays still while the island
    /// moves.
    /// </summary>
    IEnumerable<(Vector2 Place, float Reach, SKColor Color)> ILitCell.Lamps => IsBlesser
        ? [(Vector2.Transform(new Vector2((_place.Box.Width / 2) + LanternX, _place.Box.Height - (PaperLantern.Height * 0.7f)), _place.Box.ToWorld), Reach, Flame)]
        : [];

    private static Friends Friends => GameManager.Backend.Friends;

    private static Mailbox Mailbox => GameManager.Backend.Mailbox;

    private SafeUser? User => _config?.User;

    public static SceneObject Create()
    {
        var slot = new FriendsListSlotBehaviour();
        return new SceneObject("Friend", slot) { slot._place.Fill() };
    }

    public void ScrollCellIndex(int index, object data)
    {
        (_index, _config) = (index, data as Config);
        // An odd index means the right column. It gets 22 at the top and -22 at the bottom, so the
        // cell moves down as a whole and keeps its height.
        _place.Fill(0, index % 2 * Stagger, 0, index % 2 * -Stagger);
        Setup();
    }

    public void OnClickDelateFriend()
    {
        // The user is taken now and kept for the answer. If the cell shows someone else by the
        // time the player says yes, the friend named in the question is still the one removed.
        if (User is not { } user)
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            if (isYes)
                Friends.RemoveFriend(user.UserId, null);
        }, "CONFIRM_ARE_YOU_SURE_ABOUT_REMOVEING_FRIEND", user.NickName) { YesButtonColor = ButtonColor.Red });
    }

    public void OnClickSendBless()
    {
        // An empty id is turned away as well as a missing user. The lantern rises in the callback,
        // not on the click.
        if (User is { UserId.Length: > 0 } user)
            Friends.BlessFriend(user.UserId, () => Rise(user, 0));
    }

    public void OnClickSendGift()
    {
        if (User is not { } user)
            return;
        // The list is told to move first, since the popup hangs at a fixed height and its tip
        // expects the island above it. A user can only come from a Config, so _config isn't null
        // here.
        _config!.MakeRoom(_index);
        var gifts = GameManager.Player.GetInventory().GetItems().FindAll(static item => item.Type == ItemType.Gift);
        Screens.Open(PopAbleType.ItemListPopup, new ItemsListPopupBehaviour.SetupConfig(user, SendGift, gifts, "SELECT_GIFT") { IsOnRight = _index % 2 == 1 });
    }

    /// <summary>
    /// Called by the popup with the user it was opened for, who needn't be the one this cell shows
    /// by then. The gift goes to that user; only the refresh depends on who is here.
    /// </summary>
    public void SendGift(Item? item, SafeUser user)
    {
        if (item == null)
            Log.Warning("selected item is null");
        else
            Mailbox.SendGift(item, user.UserId, _ => SetupIfHere(user));
    }

    /// <summary>Good wishes go up from the island.</summary>
    internal void Rise(float delay)
    {
        if (User is { } user)
            Rise(user, delay);
    }

    /// <summary>
    /// The order counts: the seed comes before the earth and the garden that it picks, and
    /// SetupLantern before the ring, whose colour depends on whether the lantern is active.
    /// </summary>
    internal void Setup()
    {
        var user = User;
        SceneObject.Name = user?.NickName ?? "Friend";
        _avatarBehaviouir.Setup(user);
        _userName.Text = user?.NickName ?? "";
        // A hash of the id's letters, so a friend has the same island in every session, which
        // string.GetHashCode wouldn't promise. The mask keeps it at 24 bits, so it neither
        // overflows nor turns negative as an index. For "ab" it goes 7, 314, 9832: island-2 (9832
        // % 3 = 1) and the sunflower (9832 % 10 = 2).
        _seed = user?.UserId.Aggregate(7, static (sum, letter) => ((sum * 31) + letter) & 0xFFFFFF) ?? 0;
        _earth.Id = $"things/friends/island-{1 + (_seed % 3)}";
        (_left.Id, _right.Id) = Gardens[_seed % Gardens.Length];
        SetupLastActiveValues(user);
        SetupButtons(user);
        SetupLantern(user);
        // Gold is for those who have blessed the player, and for the frames of VIPs.
        _ring.Style = new PanelStyle
        {
            Corners = FaceSize / 2, BorderWidth = 7, Border = _blessIcon.IsActiveSelf ? Look.Gold : user?.GetFrame() > 0 ? default : SKColor.Parse("#CFC2F6"),
        };
    }

    protected override void OnUpdate()
    {
        // One sway lasts 4, 5 or 6 units of Time.UnscaledNow, depending on the seed, and the seed
        // also shifts the phase, so neighbours don't move in step. Taking the remainder of 1
        // before the cast to float keeps the precision when the time has grown large.
        if (_swaying.IsDue(out var strength))
            _island.Box.Position = _island.Box.Position with
            {
                Y = _rest + MathF.Round(HeightOfSway * strength * MathF.Sin((float)(Time.UnscaledNow / (4 + (_seed % 3)) % 1 * Math.Tau) + _seed)),
            };
        if (User is not { } user)
            return;
        var waits = (Friends.SecondsLeftToNextBless(user.UserId), Mailbox.GetSecondsLeftTillNextGift(user.UserId));
        // Goes on if a wait has changed, or if the clock is due and the blessing no longer matches
        // the lantern. The blessing is looked up only when the waits are unchanged and the clock
        // is due.
        if (waits == _waits && !(_clock.IsDue() && IsBlesser != Friends.IsReceivedBlessFromFriend(user.UserId)))
            return;
        // Equal waits can only get this far through a changed blessing. Otherwise it takes a wait
        // that has just reached zero: 1 to 0 leads to Setup, 3600 to 3599 only to new text. It has
        // to be worked out before ShowWaits overwrites _waits.
        var isOver = waits == _waits || (waits.Item1 == 0 && _waits.Bless > 0) || (waits.Item2 == 0 && _waits.Gift > 0);
        ShowWaits(waits);
        if (isOver)
            Setup();
    }

    private static Label Clock() => new("", Look.Body with { Align = TextAlign.Center, MaxLines = 1, Wraps = false, SmallestSize = 12 });

    /// <summary>Lies over the button whose time hasn't come.</summary>
    private static SceneObject Wait(string name, string picture, Label clock) =>
        new SceneObject(name, new Panel(Look.Hollow with { Corners = 18, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2 }))
        {
            new SceneObject("Picture", new Picture(picture) { IsGrey = true, CatchesPointer = false }).Size(26, 26).At(Anchor.Left, 8),
            new SceneObject("Time", clock).Fill(34, 2, 6, 2),
        }.Fill().Hidden();

    /// <summary>
    /// Both lights have the same spot. A friend away for less than 900 seconds turns both on, and
    /// green is added to the island after yellow.
    /// </summary>
    private static SceneObject Light(SKColor color) =>
        new SceneObject("Light", new Panel(new PanelStyle { Fill = color, Corners = 17, Border = Look.Ink, BorderWidth = 4 }) { CatchesPointer = false })
            .Size(34, 34).At(Anchor.Top, 43, -90).Hidden();

    private static SceneObject Cross(Action onClick) => new("Remove",
        new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0xD8), Corners = 20, Border = SKColor.Parse("#5B45AE"), BorderWidth = 2 }), new Button(onClick))
    {
        new SceneObject("Cross", new Drawing(static (painter, bounds) =>
        {
            painter.Line(bounds.Left, bounds.Top, bounds.Right, bounds.Bottom, SKColors.White, 4);
            painter.Line(bounds.Right, bounds.Top, bounds.Left, bounds.Bottom, SKColors.White, 4);
        }) { CatchesPointer = false }).Size(13, 13).At(Anchor.Center),
    };

    private void OpenProfile()
    {
        if (User is { } user)
            Screens.Open(PopAbleType.Statistics, user);
    }

    private void Rise(SafeUser user, float delay)
    {
        // Runs after the server's answer, when the cell may be gone or may show another friend,
        // who must not get this lantern.
        if (IsDestroyed || User != user)
            return;
        _wish.Send(delay);
        Setup();
    }

    /// <summary>Meanwhile the cell may show somebody else.</summary>
    private void SetupIfHere(SafeUser user)
    {
        if (!IsDestroyed && User == user)
            Setup();
    }

    private void SetupLantern(SafeUser? user)
    {
        var isBlesser = user != null && Friends.IsReceivedBlessFromFriend(user.UserId);
        // The lantern flies off only if the same friend's blessing has ended. If a cell goes from
        // a blesser to a friend without a blessing, the ids differ and the lantern just
        // disappears. This must come before _blesser and the icon are changed below.
        if (_blessIcon.IsActiveSelf && !isBlesser && _blesser == user?.UserId)
            _untied.LetGo();
        _blesser = isBlesser ? user!.UserId : null;
        _blessIcon.SetActive(isBlesser);
        // It takes the place of what grows there.
        _left.SceneObject.SetActive(!isBlesser);
        _earth.IsLit = isBlesser;
        _left.Color = _right.Color = isBlesser ? SKColors.White : SKColor.Parse("#C4CCE4");
    }

    private void SetupLastActiveValues(SafeUser? user)
    {
        // Without a user the last activity counts as 0, so away is the whole server timestamp and
        // both lights stay off as long as that is 1800 or more.
        var away = Timer.ServerTimestamp() - (user?.LastActive ?? 0);
        _lastActive.Text = user == null ? "" : GameManager.Language.Get("LAST_ACTIVE", StringFormat.TimeTillNowShort(user.LastActive));
        _loggedInGreenLight.SetActive(away < SecondsOfGreen);
        _loggedInYellowLight.SetActive(away < SecondsOfYellow);
    }

    private void SetupButtons(SafeUser? user)
    {
        _delateFriendButton.SetActive(user != null);
        _sendGiftButton.SceneObject.SetActive(user != null);
        _sendBlessButton.SceneObject.SetActive(user != null);
        _sendBlessButton.IsEnabled = user != null && Friends.IsAbleToBlessFriend(user.UserId);
        _sendGiftButton.IsEnabled = user != null && Mailbox.IsAbleToBeSent(user.UserId);
        // The overlays follow IsEnabled, so the buttons must be set first. Without a user the
        // overlays are active too, but they are children of buttons that are hidden.
        _timeToNextBlessOverlay.SetActive(!_sendBlessButton.IsEnabled);
        _timeToNextGiftOverlay.SetActive(!_sendGiftButton.IsEnabled);
        // Also replaces the waits of the friend shown before. Otherwise a new friend with no wait
        // would look to OnUpdate like a wait that has just ended.
        ShowWaits(user == null ? default : (Friends.SecondsLeftToNextBless(user.UserId), Mailbox.GetSecondsLeftTillNextGift(user.UserId)));
    }

    /// <summary>
    /// The one place that writes _waits, so the remembered values and the text on the clocks stay
    /// together.
    /// </summary>
    private void ShowWaits((int Bless, int Gift) waits)
    {
        _waits = waits;
        (_timeToNextBlessOverlayTimer.Text, _timeToNextGiftOverlayTimer.Text) = (StringFormat.Stoper(waits.Bless, false), StringFormat.Stoper(waits.Gift, false));
    }

    /// <param name="MakeRoom">Brings the island of this number up, so that the gifts have room below it.</param>
    public sealed record Config(SafeUser User, Action<int> MakeRoom);
}
