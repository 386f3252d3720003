using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The page of one guild: at home for its members, a shop window for everybody else.</summary>
public sealed class GuildPopup : PopableObject
{
    internal const float EmblemWidth = 292;

    private const int Lines = 3;
    private const float LineHeight = 29;
    private const float EmblemTop = -14;
    private const float RibbonTop = 312;
    private const float LandAbove = 398;

    /// <summary>Of the emblem for those who have an office: their doors need the room, and a docked column is less high.</summary>
    private static float SmallerEmblem => RootCanvasBehaviour.IsColumn ? 0.66f : 0.77f;

    private const float SecondsToDrop = 0.45f;

    private static readonly SoundSource Drops = new("level up");

    internal readonly SwitchBehaviour _leaderMenu = new();
    internal readonly SwitchBehaviour _officerMenu = new();
    internal readonly Label _tfGuildName = new("", GuildPieces.Name with { Size = 38, Align = TextAlign.Center, Outline = 5, Shadow = 3, SmallestSize = 20, MaxLines = 2 });
    internal readonly Label _tfGuildDescription = new("", GuildPieces.Words with { Align = TextAlign.Center, Color = SKColors.White, Outline = 3, Size = 21 }) { FitsHeight = true };
    internal readonly Bar _levelProgress = new(Look.GoldBar);
    internal readonly Label _tfCurrentLevel = new();
    internal readonly Label _tfCurrentExperience = new("", Look.Heading with { Size = 20, Align = TextAlign.Right });
    internal readonly ButtonLoader _btnDonate;
    internal readonly ButtonLoader _btnExtraDonate;
    internal readonly ButtonLoader _btnJoin;
    internal readonly ButtonLoader _btnApply;
    internal readonly SwitchBehaviour _donateNotAvailable = new();
    internal readonly SwitchBehaviour _donateIsLocked = new();
    internal readonly SwitchBehaviour _cantDonateNotMemberOfThisGuild = new();
    internal readonly SwitchBehaviour _isAlreadyApplied = new();
    internal readonly Label _tfDonateTimer = new("", Look.Amount with { Align = TextAlign.Center });
    internal readonly (Label Text, Label Time)[] _donations = [.. Enumerable.Range(0, Lines).Select(static _ => (
        new Label("", Look.Body with { Color = SKColors.White, Size = 19, MaxLines = 1 }), new Label("", Look.Small with { Align = TextAlign.Right })))];
    internal readonly GuildEmblemBehaviour _emblem = new();
    internal readonly GuildSkillsBehaviour _skills = new();
    internal readonly GuildRunes _runes = new();

    private readonly SceneObject _gain;
    private readonly TextAnimation _textAnimation;
    private readonly SceneObject _emblemObject;
    private readonly SceneObject _ribbon;
    private readonly Column _home = new() { FitsContent = true, Padding = new Padding(30, LandAbove, 30, 0), Spacing = 6 };
    private readonly GuildDoors _doors;
    private readonly SceneObject _donationLines = new SceneObject("Donations", new Column { Spacing = 2 }).Size(0, Lines * LineHeight);
    private readonly LevelGate _lockerSwitch;
    private readonly ScrollView _scroll;
    private Guild? _guild;
    private int _secondsTillNextDonate;
    private bool _isDonateSent;

    private GuildPopup()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _btnDonate = new ButtonLoader("BUTTON_DONATE_GUILD", ButtonColor.Green, OnClickDonate) { IsPriceBelow = true };
        _btnExtraDonate = new ButtonLoader("BUTTON_EXTRA_DONATE_GUILD", ButtonColor.Gold, OnClickExtraDonate) { IsPriceBelow = true };
        _btnJoin = new ButtonLoader("GUILD_JOIN", ButtonColor.Green, OnClickJoinGuild);
        _btnApply = new ButtonLoader("GUILD_APPLY", ButtonColor.Blue, OnClickApplyGuild);
        _gain = Look.FloatingText("Gain", Look.Floating with { Size = 46 }, out _textAnimation);
        (_textAnimation._vectorToMoveUp, _textAnimation._animationTime) = (new(0, 90), 1.2f);
        _emblemObject = _emblem.Create("Emblem", EmblemWidth);
        _ribbon = new SceneObject("Ribbon", new LayoutElement { IgnoresLayout = true }, new Drawing(Ribbon.Draw) { CatchesPointer = false })
        {
            new SceneObject("Name", _tfGuildName).Fill(62, 2, 62, 8),
        }.Size(544, 82).At(Anchor.Top, 0, -RibbonTop);
        _doors = new GuildDoors(this);
        _lockerSwitch = new LevelGate(_btnJoin, _btnApply, _isAlreadyApplied);
        _scroll = new ScrollView { Content = Rows() };
    }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    public static SceneObject Create()
    {
        var popup = new GuildPopup();
        var page = GuildPieces.Page("Guild", popup, "GUILD_HEADER", new SceneObject("Rows", popup._scroll, new HitArea()).Fill());
        page.Find("Header/Title")!.SetActive(false);
        return page;
    }

    public override void Setup(object? parameter)
    {
        var id = parameter as string ?? "";
        _guild = null;
        GameManager.Backend.Guilds.GetGuild(id, guild =>
        {
            if (IsDestroyed)
                return;
            if (guild == null)
            {
                AlertManager.Show("ALERT_GET_GUILD_IN_POPUP");
                Close();
                return;
            }

            _guild = guild;
            Refresh();
            _scroll.Offset = default;
            DropEmblem();
        }, id == GameManager.Backend.LoggedInUser?.GuildId);
    }

    public void OnClickDonate() => Donate(false);

    public void OnClickExtraDonate() => Donate(true);

    public void OnClickJoinGuild()
    {
        if (Guilds.IsInGuild)
        {
            Log.Warning("The player is in a guild already");
            return;
        }

        Guilds.JoinGuild(_guild?.GetAsMini(), () =>
        {
            if (IsDestroyed || !Guilds.IsInGuild)
                return;
            _guild = Guilds.MyGuild ?? _guild;
            Refresh();
        });
    }

    public void OnClickApplyGuild()
    {
        if (Guilds.IsInGuild || _guild == null)
            Log.Warning("The player is in a guild already");
        else
            Guilds.ApplyToGuild(_guild.GetAsMini(), SetupButtons);
    }

    public void OnClickLeaveGuild()
    {
        if (_guild is { IsMyGuild: true })
            Ask("CONFIRM_LEAVING_GUILD", () => Guilds.LeaveGuild(Close));
    }

    public void OnClickMembers() => ShowMembers(GuildMembersList.Mode.Normal, _guild != null);

    public void OnClickManageApplications()
    {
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
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!GameManager.Backend.IsLoggedIn || _cantDonateNotMemberOfThisGuild.Value || _guild == null || Guilds.IsAbleToDonate)
        {
            _donateIsLocked.SetValue(false, false);
            return;
        }

        var seconds = Guilds.SecondsLeftToNextDonate;
        if (seconds == _secondsTillNextDonate && _donateIsLocked.Value)
            return;
        _donateIsLocked.SetValue(true, true);
        _secondsTillNextDonate = seconds;
        _tfDonateTimer.Text = GameManager.Language.Get("GUILD_NEXT_DONATE_IN", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.Stopper(seconds));
    }

    private bool IsLeaderHere => _guild is { IsLeaderOfThisGuild: true };

    private void Close() => GameMaster.PopupManager.Hide(PopAbleType.GuildPopup);

    private static void Ask(string question, Action then) => GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
    {
        if (isYes)
            then();
    }, question) { YesButtonColor = ButtonColor.Red, CreateView = FireView.Create });

    private void ShowMembers(GuildMembersList.Mode mode, bool isAllowed)
    {
        if (isAllowed && _guild != null)
            Screens.Open(PopAbleType.GuildMembersPopup, new GuildMembersList.SetupConfig(_guild, mode));
    }

    /// <summary>Others go on changing the guild while its page is open; one who was put out sees it as a visitor.</summary>
    private void TakeOwnGuild()
    {
        if (_guild == null)
            return;
        if (Guilds.MyGuild is { } own && own.GuildId == _guild.GuildId)
            _guild = own;
        Refresh();
    }

    private void Donate(bool isExtra)
    {
        if (_isDonateSent)
            return;
        _isDonateSent = true;
        Guilds.DonateGuild(isExtra, isDone =>
        {
            _isDonateSent = false;
            if (IsDestroyed)
                return;
            if (Guilds.MyGuild is { } own)
                _guild = own;
            Refresh();
            if (!isDone)
                return;
            var config = GameManager.Backend.NetworkConfiguration;
            _textAnimation.Set($"+{(isExtra ? config.GuildCoinsForExtraDonate : config.GuildCoinsForNormalDonate)} ", true, TextIcon.GuildCoin);
        });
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
        _tfGuildDescription.Text = guild.Description;
        _tfCurrentLevel.Text = guild.GetCurrentLevel().ToString(null, null);
        var isHighest = guild.IsMaxLevelReached();
        _tfCurrentExperience.Text = isHighest ? GameManager.Language.Get("I_AVATAR_MAX_LEVEL_REACHED") : $"{guild.GetExpOnCurrentLevel()}/{guild.GetExpNeededForNextLevel()}";
        _levelProgress.Fraction = isHighest ? 1 : guild.GetLevelProgress();
        _leaderMenu.SetValue(guild.IsLeaderOfThisGuild, false);
        _officerMenu.SetValue(guild.IsMyGuild && guild.IsUserAnOfficer(), false);
        ShrinkEmblem(_leaderMenu.Value || _officerMenu.Value ? SmallerEmblem : 1);
        SetupDonating();
        SetupButtons();
        SetupDonations();
        SetupEmblem();
        _skills.Setup(guild.GuildSkills, false);
        _runes.Setup(guild.Inventory.GetItems().FindAll(static item => item.Type == ItemType.GuildRune));
    }

    private void SetupDonating()
    {
        _btnDonate.SceneObject.SetActive(false);
        _btnExtraDonate.SceneObject.SetActive(false);
        _donateNotAvailable.SetValue(false, false);
        _cantDonateNotMemberOfThisGuild.SetValue(!_guild!.IsMyGuild, false);
        if (!_guild.IsMyGuild)
            return;
        GameManager.Backend.GetConfiguration<NetworkConfig>(Backend.ConfigType.NetworkConfig, config =>
        {
            if (IsDestroyed)
                return;
            if (config == null)
            {
                AlertManager.Show("ALERT_GUILD_DONATE_NOT_AVAILABLE");
                _donateNotAvailable.SetValue(true, false);
                return;
            }

            _btnDonate.SceneObject.SetActive(true);
            _btnExtraDonate.SceneObject.SetActive(true);
            _btnDonate.UpdateIcon(TextIcon.Watt);
            _btnDonate.UpdatePrice(StringFormat.FormatCurrency(config.GuildPowderDonateCost));
            _btnExtraDonate.UpdateIcon(TextIcon.Premium);
            _btnExtraDonate.UpdatePrice(StringFormat.FormatCurrency(config.GuildExtraGemsDonateCost));
            _btnExtraDonate.UpdateIcon2(TextIcon.Watt);
            _btnExtraDonate.UpdatePrice2(StringFormat.FormatCurrency(config.GuildExtraPowderDonateCost));
        });
    }

    private void SetupButtons()
    {
        if (IsDestroyed || _guild == null)
            return;
        _doors.Setup(_guild, _leaderMenu.Value, _officerMenu.Value);
        _lockerSwitch.Setup(Guilds.IsInGuild ? null : _guild.Settings, _guild.IsAlreadyApplied);
    }

    private void SetupDonations()
    {
        var donations = _guild!.IsMyGuild ? _guild.Donations : [];
        donations.Sort();
        for (var i = 0; i < _donations.Length; i++)
        {
            var (text, time) = _donations[i];
            text.SceneObject.Parent!.SetActive(i < donations.Count);
            if (i >= donations.Count)
                continue;
            text.Text = GameManager.Language.Get("GUILD_DONATION_INFO", donations[i].GetNameFromGuildMembers(_guild.Members), donations[i].Exp, donations[i].GetTimeFromDonation());
            time.Text = donations[i].GetTimeFromDonation();
        }

        _donationLines.Find("Nobody")!.SetActive(donations.Count == 0);
        _donationLines.Find("Heart")!.SetActive(donations.Count > 0);
        _donationLines.SetActive(_guild.IsMyGuild);
    }

    private void SetupEmblem()
    {
        if (_guild?.GuildId is not { } id)
            return;
        GameManager.Backend.GuildEmblems.GetGuildEmblem(id, emblem =>
        {
            if (!IsDestroyed && _guild?.GuildId == id)
                _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem);
        });
    }

    private void ShrinkEmblem(float size)
    {
        var higher = EmblemWidth * GuildEmblemBehaviour.HeightOfWidth * (1 - size);
        _emblemObject.Box.Scale = new Vector2(size);
        _ribbon.At(Anchor.Top, 0, higher - RibbonTop);
        _home.Padding = new Padding(30, LandAbove - higher, 30, 0);
    }

    private void DropEmblem()
    {
        if (!IsRunning)
            return;
        Drops.Play();
        new TweenFloat(at => _emblemObject.At(Anchor.Top, 0, EmblemTop + (260 * (1 - at))), 0, 1)
        {
            Creator = this, Time = SecondsToDrop, UnscaledTime = true, AnimationCurve = Curves.Spring,
        }.Play();
    }

    private SceneObject Rows()
    {
        foreach (var (text, time) in _donations)
        {
            _donationLines.Add(new SceneObject("Donation")
            {
                new SceneObject("Text", text).Fill(52, 0, 118, 0),
                new SceneObject("Time", time).FillRight(112),
            }.Size(0, LineHeight - 2));
        }

        // Its room stays the same from the first gift on: nothing moves away from the finger that gives.
        _donationLines.Add(Look.Translated("GUILD_NO_DONATIONS", Look.Small with { Align = TextAlign.Center }, "Nobody").Size(0, Lines * LineHeight));
        _donationLines.Add(new SceneObject("Heart", new LayoutElement { IgnoresLayout = true }) { Look.Icon("heart", 32).At(Anchor.Center) }.Size(36, 36).At(Anchor.TopLeft, 2, -6));
        return new SceneObject("Page", new Column { FitsContent = true, Padding = new Padding(0, 0, 0, 8), Spacing = 10 })
        {
            Home(),
            Inset(74, GuildPieces.Level(_tfCurrentLevel, 72).At(Anchor.Left, -2),
                Look.Translated("GUILD_LEVEL", Look.Body with { Size = 19 }, "Guild Level").Size(240, 28).At(Anchor.TopLeft, 80, -8),
                new SceneObject("Experience", _tfCurrentExperience).Size(300, 28).At(Anchor.TopRight, 0, -8),
                new SceneObject("Progress", _levelProgress).FillBottom(20, 10, 80, 0)),
            Inset(106, _skills.Create(104, 96).Fill()),
            new SceneObject("Gifts", new Column { FitsContent = true, Padding = new Padding(24, 0) }) { _donationLines },
            Inset(86, Donating(), _lockerSwitch.Create().Fill()),
            new SceneObject("Doors", new Column { FitsContent = true, Padding = new Padding(24, 0), Spacing = 10 }) { _doors.Common, _doors.ForLeader, _doors.ForOfficer },
        };
    }

    /// <summary>The land with the emblem over it, as high as the words and stones on its grass need.</summary>
    private SceneObject Home()
    {
        var home = new SceneObject("Home", _home)
        {
            new SceneObject("Land", new LayoutElement { IgnoresLayout = true })
            {
                GuildLand.Dusk.Place(620, 236).Fill(),
                new SceneObject("Dusk", new Panel(new PanelStyle { Fill = SKColor.Parse("#35246F").WithAlpha(0), FillBottom = SKColor.Parse("#33226C") }) { CatchesPointer = false }).FillBottom(150),
            }.Fill(),
            new SceneObject("Words", _tfGuildDescription),
            _runes.Create(),
        };
        home.Add(new SceneObject("Shield", new LayoutElement { IgnoresLayout = true }) { _emblemObject.At(Anchor.Top, 0, EmblemTop) }.FillTop(340));
        home.Add(_ribbon);
        home.Add(new SceneObject("Coins", new LayoutElement { IgnoresLayout = true }) { _gain.Size(300, 60).At(Anchor.Center) }.Size(300, 60).At(Anchor.Top, 0, -150));
        return home;
    }

    private SceneObject Donating()
    {
        _donateIsLocked._trueObject = new SceneObject("Rest", new Panel(Look.Hollow)) { new SceneObject("Time", _tfDonateTimer).Fill() }.Fill().Hidden();
        return new SceneObject("Give", _donateIsLocked, _cantDonateNotMemberOfThisGuild, _donateNotAvailable)
        {
            new SceneObject("Ways", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Donate", _btnDonate, new LayoutElement { Flexible = 1 }),
                new SceneObject("Give Extra", _btnExtraDonate, new LayoutElement { Flexible = 1 }),
            }.Fill(),
            _donateIsLocked._trueObject,
        }.Fill();
    }

    private static SceneObject Inset(float height, params ReadOnlySpan<SceneObject> content)
    {
        var inner = new SceneObject("Inner").Fill(24, 0, 24, 0);
        foreach (var piece in content)
            inner.Add(piece);
        return new SceneObject("Row") { inner }.Size(0, height);
    }
}
