/*
 * Shows a player's profile, with portrait, name, guild, VIP time and two columns of statistics
 * along a drawn stem. Create builds the page once; Setup stores the player in _user, fills each
 * part and ends with the animation in Grow. IsOwn decides where data comes from: the running game
 * for the own profile, the SafeUser record for another's. Guilds, emblems and invitations answer
 * through callbacks, which compare with _user or _usersGuild before they touch the page. Events,
 * FollowMoment and OnUpdate refresh single parts in between.
 */
using System.Globalization;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A player's profile: his face before the sky of a world. What he has achieved stands along a plant that grows up to him, with a leaf for
/// everything that has grown since midnight. Another player's page is a visit to a world of his own, and the plant is kelp.
/// </summary>
public sealed class StatisticsPanelBehaviour : PopableObject
{
    /// <summary>
    /// Gives 2 × 8 = 16 places for values. Create, SetupStats and the delays in Grow all rely on
    /// this split into a left and a right column.
    /// </summary>
    private const int Rows = 8;
    private const float PortraitSize = 208;
    private const float HeadHeight = 432;
    /// <summary>
    /// Pushes the values down on another player's page. The buttons take 13 + 56 = 69 of it, so
    /// their height and this number belong together.
    /// </summary>
    private const float InvitationsHeight = 71;
    private const float ValuesHeight = 592;
    private const float IslandWidth = 176;
    private const float SecondsToArrive = 0.25f;
    private const float SecondsToGrow = 0.7f;
    private const float BetweenLeaves = 0.03f;

    /// <summary>The leaves say by their own colour whether a value has risen.</summary>
    private const string OnLeaf = "#123A24";

    private static readonly TextStyle OnSky = Look.Heading with { Size = 20, Align = TextAlign.Center, Outline = 4, SmallestSize = 12 };

    internal readonly Label _userId = new("", Look.Small with { Size = 18, Color = SKColors.White, Outline = 2 });
    internal readonly Label _nickname = new("", Look.Title with { Size = 48, Outline = 6, Shadow = 4, SmallestSize = 20 }) { FitsWidth = true };
    internal readonly Label _guildName = new("", OnSky);
    internal readonly Label _vipTime = new("", Look.Heading with { Size = 21, Color = Look.Gold }) { FitsWidth = true };
    internal readonly Label _soulLevel = new("", Look.BadgeText with { Size = 20 }) { FitsWidth = true };
    internal readonly AvatarBehaviour _avatar = new() { _isUsedAsOtherPlayerAvatar = true };
    /// <summary>
    /// Entries 0 to 7 stand left of the stem and 8 to 15 right of it. Values are handed out in this
    /// order, so the left column fills from top to bottom before the right one.
    /// </summary>
    internal readonly SingleStatBehaviour[] _stats = [.. Enumerable.Range(0, 2 * Rows).Select(static i => new SingleStatBehaviour(isLeft: i < Rows))];
    internal readonly ButtonLoader _inviteToFriends;
    internal readonly ButtonLoader _inviteToGuild;
    internal readonly SceneObject _changeNickname;

    private readonly ProfileWorld _world = new();
    private readonly GuildEmblemBehaviour _emblem = new();
    private readonly CanvasGroup _arriving = new() { BlocksRaycasts = false };
    private readonly Drawing _vine;
    private readonly SceneObject _guild;
    private readonly SceneObject _vip;
    private readonly SceneObject _invitations;
    private readonly SceneObject _values;
    private readonly SceneObject _sheet = new("Ground", new Panel(Look.Sheet));
    private readonly SceneObject _top;
    /// <summary>
    /// Null only on the own profile, when nobody is logged in. IsOwn counts null as own, and on
    /// that the uses of _user! in the other branches rely.
    /// </summary>
    private SafeUser? _user;
    /// <summary>
    /// The guild on show, or null while none is known. It is the target of a tap on the island and
    /// the check for emblems that arrive late.
    /// </summary>
    private Guild? _usersGuild;
    /// <summary>
    /// The greatest int means that nothing has been written yet, so the first OnUpdate after Setup
    /// sets both visibility and text.
    /// </summary>
    private int _lastVipSeconds = int.MaxValue;
    /// <summary>
    /// Share of the stem that is visible, from 0 to 1, counted from below. It starts at 1, so the
    /// stem is whole if it is drawn before any animation.
    /// </summary>
    private float _grown = 1;

    public StatisticsPanelBehaviour()
    {
        // A face was tapped on some other screen, which stays as it is.
        (IsTopBarVisible, TakesPlaceOfWorld, DontConceal) = (true, true, true);
        // The parts made from here on use instance methods as handlers, or parts that do, and
        // field initialisers can't refer to those.
        _vine = new Drawing(DrawVine) { CatchesPointer = false };
        _changeNickname = Look.IconButton("Change Name", "edit", OnClickChangeNick, Look.Purple, 30);
        _inviteToFriends = new ButtonLoader("PROFILE_BE_FRIENDS", ButtonColor.Green, OnClickInviteToFreinds);
        _inviteToGuild = new ButtonLoader("PROFILE_INVITE_TO_GUILD", ButtonColor.Green, OnClickInviteToGuild);
        _guild = Island("Guild", OnClickShowUsersGuild, new SceneObject("Name", _guildName),
            new SceneObject("Castle", new StandingPicture { Id = "things/places/guild", CatchesPointer = false }).Size(132, 132).At(Anchor.Bottom, 0, 50),
            _emblem.Create("Emblem", 62).At(Anchor.Bottom, -62, 44));
        _top = new SceneObject("Top", new Drawing(static (painter, bounds) => painter.Cached("Kelp's top", bounds, DrawTop)) { CatchesPointer = false }).Size(160, 40);
        _vip = new SceneObject("VIP", new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0xE8), Corners = 19 }),
            new Row { FitsContent = true, Padding = new Padding(22, 0), CrossAlign = Align.Stretch, Spacing = 8 })
        {
            new SceneObject("Crown") { Look.Icon("vip", 28).At(Anchor.Center) }.Size(28, 0),
            new SceneObject("Time Left", _vipTime),
        };
        _invitations = new SceneObject("Invitations", new Row { Spacing = 28, Align = Align.Center, CrossAlign = Align.Stretch })
        {
            new SceneObject("Be Friends", _inviteToFriends, new LayoutElement { Flexible = 1 }),
            new SceneObject("To Guild", _inviteToGuild, new LayoutElement { Flexible = 1 }),
        };
        _values = new SceneObject("Values", new Column { CrossAlign = Align.Stretch });
    }

    /// <summary>One's own values grow on, and begin a new day.</summary>
    private protected override int? Moment => IsOwn && GameManager.Player is { } player
        ? HashCode.Combine(GameManager.Statistics.GetOldStats().Timestamp, player.BiggestIncomePerSecond, player.TotalEarnedWatts, player.TotalEarnedGems,
            player.UnlockedAchievements?.Count, player.NumberOfResearches, player.NumberOfCrafts)
        : null;

    /// <summary>
    /// Refills the values without replaying the animation. Moment, which belongs to it, combines
    /// the midnight timestamp with the player's own totals and is null on another player's page,
    /// whose record is fixed.
    /// </summary>
    private protected override void FollowMoment() => SetupStats();

    /// <summary>
    /// Worked out anew at each call, so it follows a change of the logged-in user. When nobody is
    /// logged in, a profile with a user in it counts as somebody else's.
    /// </summary>
    private bool IsOwn => _user == null || _user.UserId == GameManager.Backend.LoggedInUser?.UserId;

    public static SceneObject Create()
    {
        var panel = new StatisticsPanelBehaviour();
        for (var i = 0; i < Rows; i++)
        {
            // Only even rows get a dark ground, which makes the stripes. The flexible element lets
            // the eight rows share the height of the column.
            panel._values.Add(new SceneObject("Row", new Panel(i % 2 == 0 ? new PanelStyle { Fill = Look.Night.WithAlpha(0x68), Corners = 18 }
                : new PanelStyle()), new LayoutElement { Flexible = 1 })
            {
                // Row 0 holds the values 0 and 8, row 7 the values 7 and 15.
                Half(panel._stats[i].Create(), 0),
                Half(panel._stats[i + Rows].Create(), 0.5f),
            });
        }

        var head = new SceneObject("Head")
        {
            Island("Soul Stone", panel.OnClickShowSoulOfTheGod, Look.Translated("PROFILE_SOUL_STONE", OnSky, "Name"),
                Look.Icon("worlds/heaven/soul", 132, "Soul").At(Anchor.Bottom, 0, 33),
                new SceneObject("Badge", new Panel(new PanelStyle { Fill = SKColor.Parse("#F08A1E"), Corners = 18, Border = Look.Ink,
                    BorderWidth = 3 }), new Row { FitsContent = true, Padding = new Padding(12, 0), CrossAlign = Align.Stretch })
                {
                    new SceneObject("Level", panel._soulLevel),
                }.Size(0, 36).At(Anchor.Bottom, 46, 62)).At(Anchor.TopLeft, 4, -76),
            panel._guild.At(Anchor.TopRight, -4, -76),
            panel._avatar.Create("Portrait", PortraitSize).At(Anchor.Top, 0, -34),
            new SceneObject("Name", new Row { Spacing = 16, Align = Align.Center, CrossAlign = Align.Center })
            {
                new SceneObject("Nickname", panel._nickname).Size(0, 62),
                panel._changeNickname.Size(52, 52),
            }.FillTop(64, 274, 20, 20),
            panel._vip.Size(0, 38).At(Anchor.Top, 0, -339),
        }.FillTop(HeadHeight);
        // The order of the children is the order of drawing: ground, values, stem, buttons.
        // SetupButtons switches the ground and the buttons, so that one of the two is on at a
        // time.
        var below = new SceneObject("Below")
        {
            // Goes on behind the menu, whose corners are round in a wide window.
            panel._sheet.Fill(0, 0, 0, -56),
            panel._values,
            new SceneObject("Vine", panel._vine) { panel._top.At(Anchor.Top, 0, 32) },
            panel._invitations.FillTop(56, 13, 24, 24),
        }.Fill();
        var page = Look.Place("Statistics", panel, "STATISTICS_HEADER", panel._world.Create(panel._arriving),
            new SceneObject("Profile", new HeroRoom(head, below, ValuesHeight) { Lowered = panel._world.Raise })
            {
                // The head follows the values and so lies over them. Where the stem reaches up
                // into the head on the own page, the portrait covers it.
                below, head,
                new SceneObject("Id", panel._userId).Size(290, 30).At(Anchor.TopLeft, 24, -20),
            }.Fill(-16, -88, -16, 0));
        page.Find("Header/Title")!.SetActive(false);
        page.Find("Header")!.MakeLastSibling();
        return page;
    }

    /// <param name="parameter">The player's public record; without one, the profile is that of this game's player.</param>
    public override void Setup(object? parameter)
    {
        // Anything but a SafeUser becomes null and so opens the own profile. This has to come
        // before the first use of IsOwn, which reads the field.
        _user = parameter as SafeUser;
        // Even when the own record was passed in, it is replaced by one taken now from the
        // logged-in user. The result is null when nobody is logged in.
        if (IsOwn)
            _user = GameManager.Backend.LoggedInUser?.GetAsSafeUser();
        _userId.Text = _user == null ? "" : "id " + _user.UserId;
        _lastVipSeconds = int.MaxValue;
        _world.Show(IsOwn ? null : _user?.UserId);
        if (IsOwn)
            _avatar.Setup();
        else
            _avatar.Setup(_user);
        _soulLevel.Text = (_user?.EnhanceLevel ?? 0).ToString(CultureInfo.InvariantCulture);
        SetupStats();
        SetupName();
        SetupButtons();
        SetupGuild();
        // Comes after SetupStats, which has by then given each leaf its width, tilt and kind.
        Grow();
    }

    public void OnClickChangeNick() => GameMaster.PopupManager.Show(PopAbleType.ChangeNickname);

    public void OnClickInviteToFreinds()
    {
        // The callback compares with this captured user, not with whoever is in _user when the
        // answer comes. Without that, the answer for one player could refresh the buttons on
        // another's page.
        if (_user is { } user)
            GameManager.Backend.Friends.InviteFriend(user.UserId, _ => SetupButtonsIfHere(user));
    }

    public void OnClickInviteToGuild()
    {
        if (_user is { } user)
            GameManager.Backend.Guilds.InviteUserToGuild(user.UserId, _ => SetupButtonsIfHere(user));
    }

    public void OnClickShowUsersGuild()
    {
        // Until the guild has arrived there is nothing to open, and ShowGuild keeps the island
        // hidden for as long.
        if (_usersGuild != null)
            Screens.Open(PopAbleType.GuildPopup, _usersGuild.Data.GuildId);
    }

    public void OnClickShowSoulOfTheGod()
    {
        // Another player's soul can be looked at without the checks for login and level; those
        // apply only to one's own.
        if (!IsOwn)
        {
            Screens.Open(PopAbleType.SoulOfTheGodStatistics, _user);
            return;
        }

        BottomMenuBehaviour.RequireLogin(static () =>
        {
            var level = GameManager.Backend.NetworkConfiguration.SoulOfTheGodRequiredLevel;
            // The required level itself is enough: if 20 is required, level 19 gets the alert and
            // level 20 opens the panel.
            if (GameManager.Player.GetCurrentLevel() < level)
                AlertManager.Show("ALERT_REQURED_LVL_TO_ENTER_SOUL_ENHANCE", level);
            else
                Screens.Open(PopAbleType.SoulOfTheGodEnhancePanel);
        });
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Refreshes name and buttons only. The values have their own way through FollowMoment, and
        // the guild is asked for only in Setup.
        Listen(EventManager.OnUserRefreshed, Refresh);
        Listen(EventManager.OnPlayerNicknameChanged, SetupName);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var seconds = IsOwn ? GameManager.Player.GetVipValiditySecondsLeft() : Timer.GetSecondsLeft(_user!.Data.VipValidity, true);
        // The text is built again only when the number of whole seconds changes, not on each
        // update.
        if (seconds == _lastVipSeconds)
            return;
        _lastVipSeconds = seconds;
        // At zero or below, the badge disappears and its old text is left as it is, since nobody
        // sees it.
        _vip.SetActive(seconds > 0);
        if (seconds > 0)
            _vipTime.Text = GameManager.Language.Get("VIP_STATISTICS_PROFILE_INFO_TIMER", IconStringGetter.GetIcon(TextIcon.Clock),
                StringFormatter.TimeWithSymbols(seconds, rounded: true));
    }

    private void Refresh()
    {
        SetupName();
        SetupButtons();
    }

    private void SetupStats()
    {
        // Null comes from Read when another player's record holds an empty text.
        var now = IsOwn ? GameManager.Statistics.GetCurrentStats() : Read(_user!.Data.Stats);
        // Without a state from midnight, today's takes its place. A value of 120 is then compared
        // with 120, and the leaf becomes a bud instead of claiming 120 as growth.
        var midnight = (IsOwn ? GameManager.Statistics.GetOldStats() : Read(_user!.Data.YesterdayStats)) ?? now;
        // Who has never saved to the cloud has achieved nothing that anybody could know of.
        (now, midnight) = (now ?? new PlayerStatistics.Stats(), midnight ?? new PlayerStatistics.Stats());
        // Both dictionaries are read by the keys of today's values, so all three need the same
        // keys.
        var (before, difference) = (midnight.GetStatsDictionary(), now.GetDifference(midnight, OnLeaf, OnLeaf));
        // Zip ends with the shorter side: values beyond the sixteenth aren't shown, and with fewer
        // values the remaining places aren't filled.
        foreach (var ((key, value), stat) in now.GetStatsDictionary().Zip(_stats))
            stat.Set(key, value, before[key], difference[key]);
    }

    /// <summary>Who has never saved to the cloud has none.</summary>
    private static PlayerStatistics.Stats? Read(string stats) => stats.Length == 0 ? null : PlayerStatistics.GetStatsFromString(stats);

    /// <summary>
    /// The own name comes from the settings, not from _user, whose record was taken in Setup and
    /// wouldn't follow a later change of name.
    /// </summary>
    private void SetupName() => _nickname.Text =
        ShownName.Of(IsOwn ? GameManager.Settings.CurrentNickname : _user!.Data.NickName);

    private void SetupButtons()
    {
        // A part is on when its flag equals IsOwn. All four are set at each call, so the same
        // panel can change from one kind of profile to the other.
        foreach (var (part, isForOwn) in (ReadOnlySpan<(SceneObject, bool)>)[(_changeNickname, true), (_sheet, true), (_invitations, false), (_top, false)])
            part.SetActive(isForOwn == IsOwn);
        // The values begin at 16 on the own page and at 16 + 71 = 87 where the invitations stand
        // above them.
        _values.Fill(10, 16 + (IsOwn ? 0 : InvitationsHeight), 10, 8);
        // The vine reaches for the portrait, the kelp for the light.
        _vine.SceneObject.Fill(0, IsOwn ? -84 : 18, 0, -16);
        if (IsOwn)
            return;
        var (friends, guild) = (GameManager.Backend.Friends, GameManager.Backend.Guilds.MyGuild);
        // Friendship is asked first, so a friend who was once invited still reads as a friend.
        // Null as the reason leaves the button enabled with its invitation text.
        Show(_inviteToFriends, friends.IsFriend(_user!.UserId) ? "PROFILE_IS_FRIEND" : friends.IsInvited(_user.UserId) ? "PROFILE_INVITED" : null, "PROFILE_BE_FRIENDS");
        // Only a leader or an officer of a guild may invite. For others the button is hidden, and
        // the text it gets further down isn't seen.
        var mayInvite = guild != null && (GameManager.Backend.Guilds.IsLeader || GameManager.Backend.Guilds.IsOfficer);
        _inviteToGuild.SceneObject.SetActive(mayInvite);
        // One alone stands in the middle.
        var margin = mayInvite ? 24 : (Box.Width - 420) / 2;
        // For a single button, each margin is half of what Box.Width has beyond 420: at a width of
        // 700 that is 140 instead of 24. The width is read at this call, so the margin is only
        // renewed by the next one.
        _invitations.FillTop(56, 13, margin, margin);
        // Membership in a guild outranks an invitation. With no guild of one's own, the comparison
        // with true fails and no invitation is claimed.
        Show(_inviteToGuild, _user.IsInGuild ? "PROFILE_HAS_GUILD" : guild?.IsUserAlreadyInvited(_user.UserId) == true ? "PROFILE_INVITED" : null, "PROFILE_INVITE_TO_GUILD");

        // Once there is nothing left to ask, the button says why.
        static void Show(ButtonLoader button, string? reason, string invite)
        {
            button.IsEnabled = reason == null;
            button.UpdateText(GameManager.Language.Get(reason ?? invite), true);
        }
    }

    private void SetupButtonsIfHere(SafeUser user)
    {
        // Answers can come after the page was closed or set up for somebody else, and are then
        // ignored.
        if (!IsDestroyed && _user == user)
            SetupButtons();
    }

    private void SetupGuild()
    {
        // For another player this first clears the guild of the profile shown before, so it
        // doesn't stay visible while the request runs.
        ShowGuild(IsOwn ? GameManager.Backend.Guilds.MyGuild : null);
        // Nothing to ask when the own guild is already known, when there is no user, or when the
        // record's guild id is empty.
        if (_usersGuild != null || _user is not { Data.GuildId.Length: > 0 } user)
            return;
        GameManager.Backend.Guilds.GetGuild(user.Data.GuildId, guild =>
        {
            if (!IsDestroyed && _user == user)
                ShowGuild(guild);
        }, false);
    }

    private void ShowGuild(Guild? guild)
    {
        // Set before the emblem is requested, because the callback compares its id with this
        // field. An emblem for a guild no longer shown is dropped, and a null answer gives the
        // base emblem.
        _usersGuild = guild;
        _guild.SetActive(guild != null);
        _guildName.Text = guild?.Data.Name ?? "";
        if (guild?.GuildId is { } id)
        {
            GameManager.Backend.GuildEmblems.GetGuildEmblem(id, emblem =>
            {
                if (!IsDestroyed && _usersGuild?.GuildId == id)
                    _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem);
            });
        }
    }

    /// <summary>From below up to the portrait, and the leaves one after another.</summary>
    private void Grow()
    {
        _avatar.Unfold();
        // The fade runs only in a running scene; otherwise the alpha keeps its value and the page
        // isn't left invisible.
        if (IsRunning)
            new TweenFloat(share => _arriving.Alpha = share, 0, 1) { Creator = this, Time = SecondsToArrive, UnscaledTime = true, OnFinished = () => _arriving.Alpha = 1 }.Play();
        // The drawing knows nothing of _grown, so each step has to ask for a redraw after storing
        // the share.
        new TweenFloat(share =>
        {
            _grown = share;
            _vine.Redraw();
        }, 0, 1) { Creator = this, Time = SecondsToGrow, AnimationCurve = Curves.EaseOut, UnscaledTime = true, OnFinished = () => _grown = 1 }.Play();
        // The leaves open from the bottom row upwards, the left before the right. Entry 7 waits
        // 0.1 s, entry 15 waits 0.13 s, entry 0 waits 0.1 + 0.03 × 14 = 0.52 s and entry 8, the
        // last, 0.55 s, while the stem takes 0.7 s.
        for (var i = 0; i < _stats.Length; i++)
            _stats[i].Unfold(0.1f + (BetweenLeaves * (2 * (Rows - 1 - (i % Rows)) + (i / Rows))));
    }

    private void DrawVine(Painter painter, SKRect bounds)
    {
        // Cuts off what hasn't grown yet: at a share of 0.5 and a height of 600 only the lower 300
        // show. The clip holds until the method ends and so covers the drawing below.
        using var _ = painter.Clip(new SKRect(bounds.Left, bounds.Bottom - (bounds.Height * _grown), bounds.Right, bounds.Bottom));
        // The whole stem is cached and the growth lies only in the clip, so _grown needn't be in
        // the key and the picture isn't painted anew at each step.
        painter.Cached(nameof(DrawVine), SKRect.Create(bounds.MidX - 30, bounds.Top, 60, bounds.Height), static (canvas, size) =>
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(30, size.Height);
            // Points every 8 units from the bottom up, swinging 5 to either side of the middle at
            // 30. One full wave is 2π × 52, about 327 high.
            for (var y = size.Height; y >= 0; y -= 8)
                outline.LineTo(30 + (5 * MathF.Sin(y / 52)), y);
            using var stem = outline.Detach();
            // The same line three times, widest first: the green of 10 leaves a dark rim of 2 on
            // each side of the 14, and the thin light one, moved 2 to the left, becomes the gleam.
            foreach (var (color, width, x) in (ReadOnlySpan<(string, float, float)>)[("#1E4A1C", 14, 0), ("#7CB83A", 10, 0), ("#D8F08A", 3, -2)])
            {
                using var stroke = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round,
                    StrokeJoin = SKStrokeJoin.Round, Color = SKColor.Parse(color) };
                // Saved and restored around each stroke, so that its shift doesn't add to the next
                // one's.
                canvas.Save();
                canvas.Translate(x, 0);
                canvas.DrawPath(stem, stroke);
                canvas.Restore();
            }
        });
    }

    /// <summary>A small floating one with something to tap on it; its name is written on the earth.</summary>
    private static SceneObject Island(string name, Action onClick, SceneObject label, params ReadOnlySpan<SceneObject> things)
    {
        var island = new SceneObject(name, new HitArea(), new Button(onClick))
        {
            new SceneObject("Earth", new Picture("things/friends/island-1") { CatchesPointer = false }).Size(IslandWidth, IslandWidth * 0.381f).At(Anchor.Bottom, 0, 0),
        };
        foreach (var thing in things)
            island.Add(thing);
        // Added last, so the name lies over the earth and the things on it.
        island.Add(label.FillBottom(30, 10));
        return island.Size(200, 190);
    }

    /// <summary>Four leaves on the water.</summary>
    private static void DrawTop(SKCanvas canvas, SKSize size)
    {
        // Each entry holds the tip's distance from the foot, the tip's height and a shift for both
        // control points. At 160 × 40 the foot is at (80, 34) and the outer tips at x = 4 and 156,
        // just inside the picture. The outer pair comes first, so the inner leaves lie over it.
        foreach (var (x, y, bend) in (ReadOnlySpan<(float, float, float)>)[(-76, 16, -9), (76, 12, -9), (-32, 4, 4), (34, 2, 4)])
        {
            using var outline = new SKPathBuilder();
            var foot = new SKPoint(size.Width / 2, size.Height - 6);
            var tip = new SKPoint(foot.X + x, y);
            outline.MoveTo(foot);
            // Out along the upper edge and back along the lower one. The second control point lies
            // 22 lower than the first, which gives the leaf its thickness.
            outline.QuadTo(new SKPoint(foot.X + (x * 0.35f), y - 6 + bend), tip);
            outline.QuadTo(new SKPoint(foot.X + (x * 0.7f), y + 16 + bend), foot);
            outline.Close();
            using var leaf = outline.Detach();
            SingleStatBehaviour.PaintLeaf(canvas, leaf, size.Height, isRising: true);
        }
    }

    /// <summary>In the middle of its row, however high that is.</summary>
    private static SceneObject Half(SceneObject stat, float from)
    {
        // The anchors span half the width at the row's middle line, and the offsets add 33 above
        // and below it. The height thus stays 66 in a row of any height; 0 gives the left half and
        // 0.5 the right.
        var box = stat.Box;
        (box.AnchorMin, box.AnchorMax) = (new(from, 0.5f), new(from + 0.5f, 0.5f));
        (box.OffsetMin, box.OffsetMax) = (new(0, -SingleStatBehaviour.Height / 2), new(0, SingleStatBehaviour.Height / 2));
        return stat;
    }
}
