/*
 * Shows one guild's page to its members, to players without a guild and to members of other
 * guilds. Setup finds the guild by its id and hands it to Refresh, which fills the labels, sets
 * the leader and officer switches, shows the parts meant for this player and chooses the view;
 * Arrange then places everything by the page's size. OnUpdate arranges again when that size
 * changes, and OnGuildRefreshed leads to a new Refresh while the page is open. The switches must
 * be set before HasOffice is asked, because the layout leaves room for the office row by it.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The page of one guild, as a clearing around its fire: at home for its members, a place to visit for everybody else.</summary>
public sealed partial class GuildPopup : PopableObject
{
    /// <summary>From the fire's foot to the page's lower edge.</summary>
    private const float BelowForMembers = 278;
    /// <summary>
    /// For a player without a guild. The gate stands here: Arrange puts its upper edge 112 above
    /// the page's lower edge.
    /// </summary>
    private const float BelowForVisitors = 190;
    /// <summary>
    /// For a player who is in another guild. The gate is hidden from him, so less room is needed.
    /// </summary>
    private const float BelowForOthers = 130;
    /// <summary>
    /// Added below the fire for a leader or an officer. The gifts and the donating row rise by the
    /// same amount.
    /// </summary>
    private const float OfficeHeight = 92;

    private const float WordsWidth = 640;
    /// <summary>
    /// What the ribbon leaves for the name: 526 less 62 at each end is 402. These numbers have to
    /// change together, or Refresh chooses the wrong style.
    /// </summary>
    private const float NameWidth = 402;

    private static readonly TextStyle Name = GuildPieces.Name with { Size = 38, Align = TextAlign.Center, Outline = 6, Shadow = 3, SmallestSize = 22 };

    /// <summary>For names that are too long for one line.</summary>
    private static readonly TextStyle LongName = Name with { Size = 21, Outline = 4, SmallestSize = 19, MaxLines = 2 };

    /// <summary>
    /// Both switches are set in Refresh from the guild's data, and HasOffice and the doors go by
    /// them.
    /// </summary>
    internal readonly SwitchBehaviour _leaderMenu = new();
    internal readonly SwitchBehaviour _officerMenu = new();
    internal readonly Label _tfGuildName = new("", Name);
    internal readonly Bar _levelProgress = new(Look.GoldBar with
    {
        Track = Look.GoldBar.Track with { Fill = SKColor.Parse("#1B1248"), Corners = 15 }, Fill = Look.GoldBar.Fill with { Corners = 12 }, Inset = 3,
    });
    internal readonly Label _tfCurrentLevel = new();
    internal readonly Label _tfCurrentExperience = new("", Look.Heading with { Size = 18, Outline = 3 }) { FitsWidth = true };
    internal readonly GuildEmblemBehaviour _emblem = new();
    internal readonly GuildSkillsBehaviour _skills = new();
    internal readonly GuildRunes _runes = new();

    private readonly GuildClearing _clearing = new();
    private readonly GuildFire _fire = new();
    private readonly GuildGifts _gifts = new();
    private readonly GuildDoors _doors;
    private readonly LevelGate _lockerSwitch;
    private readonly SceneObject _shield;
    private readonly SceneObject _ribbon;
    private readonly SceneObject _level;
    /// <summary>
    /// Sits on For Members, so one alpha covers the gifts, the donating row and the office
    /// together.
    /// </summary>
    private readonly CanvasGroup _lower = new();
    private readonly SceneObject _forMembers;
    private readonly SceneObject _gate;
    private readonly SceneObject _page;
    /// <summary>
    /// Null from the start of Setup until the guild is there, so whatever can run in between has to
    /// allow for that.
    /// </summary>
    private Guild? _guild;
    /// <summary>
    /// Chosen in Refresh and read by Measures: the room below the fire's foot, and the camp's
    /// scale, which the rune stones take on as well.
    /// </summary>
    private (float Below, float Camp) _view = (BelowForMembers, 1);
    /// <summary>
    /// The page size that the last Arrange worked with. Setting it to default makes the next
    /// OnUpdate arrange again.
    /// </summary>
    private Vector2 _room;

    private GuildPopup()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _btnDonate = new ButtonLoader("BUTTON_DONATE_GUILD", ButtonColor.Green, OnClickDonate) { IsPriceBelow = true };
        _btnExtraDonate = new ButtonLoader("BUTTON_EXTRA_DONATE_GUILD", ButtonColor.Gold, OnClickExtraDonate) { IsPriceBelow = true };
        _btnJoin = new ButtonLoader("GUILD_JOIN", ButtonColor.Green, OnClickJoinGuild);
        _btnApply = new ButtonLoader("GUILD_APPLY", ButtonColor.Blue, OnClickApplyGuild);
        _gain = Look.FloatingText("Gain", Look.Floating with { Size = 46 }, out _textAnimation);
        (_textAnimation._vectorToMoveUp, _textAnimation._animationTime) = (new(0, 90), 1.2f);
        _doors = new GuildDoors(this, _fire);
        _lockerSwitch = new LevelGate(_btnJoin, _btnApply, _isAlreadyApplied);
        _shield = _emblem.Create("Emblem", 330);
        _ribbon = new SceneObject("Ribbon", new Drawing(Ribbon.Draw) { CatchesPointer = false })
        {
            new SceneObject("Name", _tfGuildName).Fill(62, 4, 62, 10),
        }.Size(526, GuildMeasures.RibbonHeight);
        _words = new SceneObject("Words", new HitArea(), new Button(ShowAllWords) { PressedScale = 1 }) { new SceneObject("Text", _tfGuildDescription).Fill() };
        _allWords = new SceneObject("All Words", new Panel(Look.Notice), new Button(ShowAllWords) { PressedScale = 1 })
        {
            new SceneObject("Text", _allWordsText).Fill(24, 18, 24, 18),
        }.Hidden();
        _level = Level();
        _forMembers = new SceneObject("For Members", _lower);
        // Create makes the locked piece that LevelGate.Setup switches, so it has to run before the
        // first SetupButtons.
        _gate = _lockerSwitch.Create();
        _page = new SceneObject("Page")
        {
            _skills.CreateOnTrees(), _runes.Create(), _shield, _ribbon, _words, _level, _doors.Common, _forMembers.Fill(), _gate.Size(480, 88),
            _flights.Fill(),
            _gain.Size(300, 60), _allWords,
        };
        _forMembers.Add(_gifts.Create());
        _forMembers.Add(Donating());
        // Leader's and officer's rows have the same place: they begin 10 above the lower edge and
        // end at 102, just under the donating row, which then begins at 114.
        _forMembers.Add(_doors.ForLeader.FillBottom(OfficeHeight, 10, 12, 12));
        _forMembers.Add(_doors.ForOfficer.FillBottom(OfficeHeight, 10, 12, 12));
    }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private bool HasOffice => _leaderMenu.Value || _officerMenu.Value;

    public static SceneObject Create()
    {
        var popup = new GuildPopup();
        // The page reaches 88 above its place, into that of the header, which therefore becomes
        // the last sibling to stay on top.
        var page = Look.Place("Guild", popup, "GUILD_HEADER", popup._clearing.Create(), popup._page.Fill(-16, -88, -16, -16));
        // The ribbon bears the guild's name already.
        page.Find("Header/Title")!.SetActive(false);
        page.Find("Header")!.MakeLastSibling();
        return page;
    }

    /// <summary>One's own guild is known: it is there at once, and what has changed meanwhile follows.</summary>
    public override void Setup(object? parameter)
    {
        var id = parameter as string ?? "";
        // Compared before _guild is cleared. The emblem drops when the page turns to another
        // guild, and not when the same one is opened again; the first opening counts as another.
        var isOther = id != _guild?.GuildId;
        _guild = null;
        _allWords.SetActive(false);
        if (Guilds.MyGuild is { } own && own.GuildId == id)
        {
            Take(own);
            Guilds.FindOwn();
            return;
        }

        // The player's own id comes here too when MyGuild is missing or is a different guild, and
        // the last argument is then true.
        Guilds.GetGuild(id, guild =>
        {
            // The answer may come after the page is gone.
            if (IsDestroyed)
                return;
            if (guild == null)
            {
                AlertManager.Show("ALERT_GET_GUILD_IN_POPUP");
                Close();
                return;
            }

            Take(guild);
        }, id == GameManager.Backend.LoggedInUser?.GuildId);

        void Take(Guild guild)
        {
            // Must be set before Refresh, which closes the page when there is no guild.
            _guild = guild;
            Refresh();
            if (isOther)
                DropEmblem();
        }
    }

    public void OnClickLeaveGuild()
    {
        // WhatIsLost looks for the last member first, so a guild of one gets that warning even
        // when its party holds ingredients. Close is handed on as the callback of LeaveGuild, so
        // the page stays until that is called.
        if (_guild is { IsMyGuild: true })
            Ask(WhatIsLost(_guild), () => Guilds.LeaveGuild(Close));
    }

    /// <summary>More than the skills may stay behind.</summary>
    private static string WhatIsLost(Guild guild) => guild.Members.Count == 1 ? "CONFIRM_LEAVING_GUILD_LAST"
        : GameManager.Backend.GuildParty is { IsOpened: true, IsAnyIngredientInsertedByUser: true } ? "CONFIRM_LEAVING_GUILD_PARTY" : "CONFIRM_LEAVING_GUILD";

    public void OnClickMembers() => ShowMembers(GuildMembersList.Mode.Normal, _guild != null);

    public void OnClickManageApplications()
    {
        // The guild must be the player's own, and he its leader or an officer; otherwise the click
        // does nothing.
        if (_guild is not { IsMyGuild: true } guild || !(Guilds.IsLeader || Guilds.IsOfficer))
            return;
        if (guild.PendingApplications.Count == 0)
            AlertManager.Show("ALERT_PROBLEM_WITH_DOWNLOAD_GUILD_APPLICATIONS");
        else
            ShowMembers(GuildMembersList.Mode.Applications, true);
    }

    public void OnClickAssignNewLeader() => ShowMembers(GuildMembersList.Mode.AssignNewLeader, IsLeaderHere);

    public void OnClickManageOfficers() => ShowMembers(GuildMembersList.Mode.ManageOfficers, IsLeaderHere);

    public void OnClickEditGuild()
    {
        if (IsLeaderHere)
            Screens.Open(PopAbleType.GuildChangeCreate);
    }

    public void OnClickGuildsRanking() => Screens.Open(PopAbleType.GuildLeaderboard, GuildLeaderboardType.Experience);

    public void OnClickSkillsLeaderButton()
    {
        if (IsLeaderHere)
            Screens.Open(PopAbleType.GuildLeaderSkillsPopup);
    }

    public void OnClickShowManageAutoInvite() => Screens.Open(PopAbleType.GuildLeaderAutoInvitePopup);

    public void OnClickShowInventory()
    {
        // The pattern fails without a guild as well as for an empty inventory, so both end in the
        // alert.
        if (_guild?.Inventory.GetItems() is { Count: > 0 } items)
            Screens.Open(PopAbleType.ItemsGridPopup, items);
        else
            AlertManager.Show("ALERT_NO_ITEM_IN_INVENTORY");
    }

    public void OnClickGuildShopButton()
    {
        if (_guild is { IsMyGuild: true })
            Screens.Open(PopAbleType.GuildShop);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildRefreshed, TakeOwnGuild);
        Listen(EventManager.OnGuildEmblemRefreshed, SetupEmblem);
        // In a smaller window small type is larger.
        Listen(Screen.SizeChanged, () => _room = default);
    }

    /// <summary>What was still moving when the page closed is in its place when it opens again.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        // TakeOwnGuild passes over news while this is set, so it must not outlast the closing of
        // the page.
        _isEntering = false;
        _lower.Alpha = 1;
        _doors.Settle();
        _flights.DestroyChildren();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Arrange stores the size it used, so as long as nothing changes a frame costs no more
        // than this comparison.
        if (_page.Box.ActualSize != _room)
            Arrange();
        ShowRest();
    }

    private bool IsLeaderHere => _guild is { IsLeaderOfThisGuild: true };

    private void Close() => GameMaster.PopupManager.Hide(PopAbleType.GuildPopup);

    private static void Ask(string question, Action then) => GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
    {
        if (isYes)
            then();
    }, question) { YesButtonColor = ButtonColor.Red, CreateView = FireView.Create });

    /// <summary>
    /// Looks after the missing guild for its callers, which pass only their own condition.
    /// </summary>
    private void ShowMembers(GuildMembersList.Mode mode, bool isAllowed)
    {
        if (isAllowed && _guild != null)
            Screens.Open(PopAbleType.GuildMembersPopup, new GuildMembersList.SetupConfig(_guild, mode));
    }

    /// <summary>Others go on changing the guild while its page is open; one who was put out sees it as a visitor.</summary>
    private void TakeOwnGuild()
    {
        // Without a guild Setup is still waiting for its answer, and will refresh by itself.
        if (_guild == null || _isEntering)
            return;
        // Taken over only if it is the guild on show. A player who is now in another guild, or in
        // none, keeps looking at the old object.
        if (Guilds.MyGuild is { } own && own.GuildId == _guild.GuildId)
            _guild = own;
        Refresh();
    }

    private void Refresh()
    {
        if (_guild is not { } guild)
        {
            Close();
            Log.Warning("Guild is null");
            AlertManager.Show("SOME_PROBLEM_OCCURED");
            return;
        }

        _tfGuildName.Text = guild.Name;
        // Measured at 22, the smallest size of the usual style. A name wider than 402 even then
        // takes two lines of size 21, which may shrink to 19.
        _tfGuildName.Style = TextLayout.Get(guild.Name, Name with { Size = Name.SmallestSize }).Width > NameWidth ? LongName : Name;
        _allWordsText.Text = guild.Description;
        _tfCurrentLevel.Text = guild.GetCurrentLevel().ToString(null, null);
        var isHighest = guild.IsMaxLevelReached();
        // At the highest level there is no next one to count towards, so words replace the numbers
        // and the bar is full. Below it, 150 of 400 points read as 150/400.
        _tfCurrentExperience.Text = isHighest ? GameManager.Language.Get("I_AVATAR_MAX_LEVEL_REACHED") : $"{guild.GetExpOnCurrentLevel()}/{guild.GetExpNeededForNextLevel()}";
        _levelProgress.Fraction = isHighest ? 1 : guild.GetLevelProgress();
        // These two come before SetupButtons, which passes them to the doors, and before _view and
        // Arrange, which ask HasOffice.
        _leaderMenu.SetValue(guild.IsLeaderOfThisGuild, false);
        _officerMenu.SetValue(guild.IsMyGuild && guild.IsUserAnOfficer(), false);
        _forMembers.SetActive(guild.IsMyGuild);
        SetupDonating();
        SetupButtons();
        SetupEmblem();
        if (guild.IsMyGuild)
            _gifts.Show(guild);
        var config = GameManager.Backend.NetworkConfiguration;
        // Joining is offered only to a player without a guild, and only while this one has a place
        // left.
        _fire.Show(guild, GuildSkillRule.MostMembers(guild.Data.GuildSkills, config), mayJoin: !Guilds.IsInGuild && !guild.IsFull(config));
        _skills.Setup(guild.GuildSkills, false);
        _runes.Setup(guild.Inventory.GetItems().FindAll(static item => item.Type == ItemType.GuildRune));
        // Members see the camp at scale 1 with 278 below the fire, or 278 + 92 = 370 with an
        // office. Others see it at GuildFire.Largest, with 130 below it, or 190 where the gate has
        // to fit in.
        _view = guild.IsMyGuild ? (BelowForMembers + (HasOffice ? OfficeHeight : 0), 1) : (Guilds.IsInGuild ? BelowForOthers : BelowForVisitors, GuildFire.Largest);
        Arrange();
    }

    private void SetupButtons()
    {
        if (IsDestroyed || _guild == null)
            return;
        _doors.Setup(_guild, _leaderMenu.Value, _officerMenu.Value);
        _gate.SetActive(!Guilds.IsInGuild);
        // Null settings make the gate hide all four of its pieces.
        _lockerSwitch.Setup(Guilds.IsInGuild ? null : _guild.Settings, _guild.IsAlreadyApplied);
    }

    private void SetupEmblem()
    {
        if (_guild?.GuildId is not { } id)
            return;
        GameManager.Backend.GuildEmblems.GetGuildEmblem(id, emblem =>
        {
            // The page may show another guild by the time the emblem arrives, so the id is
            // compared once more. A guild without an emblem gets the base one.
            if (!IsDestroyed && _guild?.GuildId == id)
                _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem);
        });
    }

    /// <summary>
    /// Built anew at each reading, from the room, the view and the height of the description at 640
    /// wide. Arrange therefore reads it once, after WriteWords.
    /// </summary>
    private GuildMeasures Measures => new(_room.Y, _view.Below, _view.Camp, TextLayout.Get(_tfGuildDescription.Text, _tfGuildDescription.Style, WordsWidth).Height + 2);

    private void Arrange(bool isMoving = false)
    {
        // Stored first, because Measures and the width below are taken from it.
        _room = _page.Box.ActualSize;
        WriteWords();
        var (page, width) = (Measures, _room.X);
        _clearing.Place(page, width, isMoving);
        _skills.Place(page.Trees, width);
        _runes.Place(page, width);
        _doors.Place(page, width);
        // The emblem is built 330 wide and then scaled, not resized: a wanted width of 165 gives a
        // scale of 0.5.
        _shield.PivotAt(0.5f, 0.5f).Put(0, page.EmblemMiddle).Box.Scale = new Vector2(page.Emblem / _shield.Box.Size.X);
        _ribbon.PivotAt(0.5f, 1).Put(0, page.Ribbon);
        // Put counts downwards and a pivot of 1 is the upper edge, so the words begin right under
        // the ribbon.
        _words.Size(WordsWidth, page.Words).PivotAt(0.5f, 1).Put(0, page.Ribbon + GuildMeasures.RibbonHeight);
        // The text keeps 24 from both sides, so it is measured at 640 - 48 = 592. The 40 holds the
        // 18 above and below it, with 4 to spare.
        _allWords.Size(WordsWidth, TextLayout.Get(_allWordsText.Text, _allWordsText.Style, WordsWidth - 48).Height + 40)
            .PivotAt(0.5f, 1).Put(0, page.Ribbon + GuildMeasures.RibbonHeight - 4);
        _level.PivotAt(0.5f, 0.5f).Put(-7, page.Level);
        _gain.PivotAt(0.5f, 0.5f).Put(0, page.Foot - 90);
        // At 88 high, the gate leaves 24 free below itself.
        _gate.PivotAt(0.5f, 1).Put(0, _room.Y - 112);
        // Without an office the donating row reaches from 22 to 100 and the gifts begin at 108.
        // With one they move up by 92, to 114 and 200.
        var office = HasOffice ? OfficeHeight : 0;
        _gifts.SceneObject.FillBottom(GuildGifts.Height, 108 + office, 24, 24);
        _forMembers.Find("Give")!.FillBottom(78, 22 + office, 24, 24);
    }

    /// <summary>
    /// The bar begins at 34, half the width of the level's badge, so it comes out from behind it;
    /// the numbers begin at 74, clear of the badge.
    /// </summary>
    private SceneObject Level() => new SceneObject("Level")
    {
        new SceneObject("Progress", _levelProgress).Fill(34, 19, 0, 19),
        new SceneObject("Numbers", new Row { Align = Align.End, CrossAlign = Align.Stretch, Spacing = 10 })
        {
            new SceneObject("Guild Level",
                new Label("", Look.Body with { Size = 17, Color = Look.Lilac, Outline = 3, MaxLines = 1 }) { FitsWidth = true }, new TranslatorBehaviour("GUILD_LEVEL")),
            new SceneObject("Experience", _tfCurrentExperience),
        }.Fill(74, 19, 16, 19),
        GuildPieces.Level(_tfCurrentLevel, 68).At(Anchor.Left),
    }.Size(471, 68);

}
