using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The page of one guild, as a clearing around its fire: at home for its members, a place to visit for everybody else.</summary>
public sealed class GuildPopup : PopableObject
{
    /// <summary>From the fire's foot to the page's lower edge.</summary>
    private const float BelowForMembers = 278;
    private const float BelowForVisitors = 190;
    private const float BelowForOthers = 130;
    private const float OfficeHeight = 92;

    /// <summary>Of what the guild says about itself. A tap shows the rest.</summary>
    private const int MostLines = 2;
    private const float WordsWidth = 640;
    private const float NameWidth = 402;

    private const float SecondsToDrop = 0.45f;
    private const float SecondsToSink = 0.12f;
    private const float SecondsToSettle = 0.4f;
    private const float SecondsOfWelcome = 0.9f;
    private const float SecondsToFly = 0.45f;
    private const float BetweenWatts = 0.04f;
    private const int FlyingWatts = 6;

    private static readonly SoundSource Drops = new("level up");
    private static readonly SoundSource Gives = new("water 1");
    private static readonly TextStyle Name = GuildPieces.Name with { Size = 38, Align = TextAlign.Center, Outline = 6, Shadow = 3, SmallestSize = 22 };

    /// <summary>For names that are too long for one line.</summary>
    private static readonly TextStyle LongName = Name with { Size = 21, Outline = 4, SmallestSize = 19, MaxLines = 2 };
    private static readonly TextStyle Words = GuildPieces.Words with { Size = 20, Align = TextAlign.Center, Color = SKColors.White, Outline = 4, SmallestSize = 0 };
    private static readonly TextStyle ManyWords = Words with { Size = 18 };

    internal readonly SwitchBehaviour _leaderMenu = new();
    internal readonly SwitchBehaviour _officerMenu = new();
    internal readonly Label _tfGuildName = new("", Name);
    internal readonly Label _tfGuildDescription = new("", Words);
    internal readonly Bar _levelProgress = new(Look.GoldBar with { Track = Look.GoldBar.Track with { Fill = SKColor.Parse("#1B1248"), Corners = 15 }, Fill = Look.GoldBar.Fill with { Corners = 12 }, Inset = 3 });
    internal readonly Label _tfCurrentLevel = new();
    internal readonly Label _tfCurrentExperience = new("", Look.Heading with { Size = 18, Outline = 3 }) { FitsWidth = true };
    internal readonly ButtonLoader _btnDonate;
    internal readonly ButtonLoader _btnExtraDonate;
    internal readonly ButtonLoader _btnJoin;
    internal readonly ButtonLoader _btnApply;
    internal readonly SwitchBehaviour _donateNotAvailable = new();
    internal readonly SwitchBehaviour _donateIsLocked = new();
    internal readonly SwitchBehaviour _cantDonateNotMemberOfThisGuild = new();
    internal readonly SwitchBehaviour _isAlreadyApplied = new();
    internal readonly Label _tfDonateTimer = new("", Look.Amount with { Align = TextAlign.Center });
    internal readonly GuildEmblemBehaviour _emblem = new();
    internal readonly GuildSkillsBehaviour _skills = new();
    internal readonly GuildRunes _runes = new();

    private readonly GuildClearing _clearing = new();
    private readonly GuildFire _fire = new();
    private readonly GuildGifts _gifts = new();
    private readonly GuildDoors _doors;
    private readonly LevelGate _lockerSwitch;
    private readonly SceneObject _gain;
    private readonly TextAnimation _textAnimation;
    private readonly SceneObject _shield;
    private readonly SceneObject _ribbon;
    private readonly SceneObject _words;
    private readonly SceneObject _allWords;
    private readonly Label _allWordsText = new("", GuildPieces.Words with { Size = 21, Align = TextAlign.Center, Color = SKColors.White });
    private readonly SceneObject _level;
    private readonly CanvasGroup _lower = new();
    private readonly SceneObject _forMembers;
    private readonly SceneObject _gate;
    private readonly SceneObject _flights = new("Flights");
    private readonly SceneObject _page;
    private Guild? _guild;
    private (float Below, float Camp) _view = (BelowForMembers, 1);
    private Vector2 _room;
    private int _secondsTillNextDonate;
    private bool _isDonateSent;
    private bool _isEntering;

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
        _ribbon = new SceneObject("Ribbon", new Drawing(Ribbon.Draw) { CatchesPointer = false }) { new SceneObject("Name", _tfGuildName).Fill(62, 4, 62, 10) }.Size(526, GuildMeasures.RibbonHeight);
        _words = new SceneObject("Words", new HitArea(), new Button(ShowAllWords) { PressedScale = 1 }) { new SceneObject("Text", _tfGuildDescription).Fill() };
        _allWords = new SceneObject("All Words", new Panel(Look.Notice), new Button(ShowAllWords) { PressedScale = 1 }) { new SceneObject("Text", _allWordsText).Fill(24, 18, 24, 18) }.Hidden();
        _level = Level();
        _forMembers = new SceneObject("For Members", _lower);
        _gate = _lockerSwitch.Create();
        _page = new SceneObject("Page")
        {
            _skills.CreateOnTrees(), _runes.Create(), _shield, _ribbon, _words, _level, _doors.Common, _forMembers.Fill(), _gate.Size(480, 88),
            _flights.Fill(),
            _gain.Size(300, 60), _allWords,
        };
        _forMembers.Add(_gifts.Create());
        _forMembers.Add(Donating());
        _forMembers.Add(_doors.ForLeader.FillBottom(OfficeHeight, 10, 12, 12));
        _forMembers.Add(_doors.ForOfficer.FillBottom(OfficeHeight, 10, 12, 12));
    }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private bool HasOffice => _leaderMenu.Value || _officerMenu.Value;

    public static SceneObject Create()
    {
        var popup = new GuildPopup();
        var page = Look.Place("Guild", popup, "GUILD_HEADER", popup._clearing.Create(), popup._page.Fill(-16, -88, -16, -16));
        page.Find("Header/Title")!.SetActive(false);
        page.Find("Header")!.MakeLastSibling();
        return page;
    }

    /// <summary>One's own guild is known: it is there at once, and what has changed meanwhile follows.</summary>
    public override void Setup(object? parameter)
    {
        var id = parameter as string ?? "";
        var isOther = id != _guild?.GuildId;
        _guild = null;
        _allWords.SetActive(false);
        if (Guilds.MyGuild is { } own && own.GuildId == id)
        {
            Take(own);
            Guilds.FindOwn();
            return;
        }

        Guilds.GetGuild(id, guild =>
        {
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
            _guild = guild;
            Refresh();
            if (isOther)
                DropEmblem();
        }
    }

    public void OnClickDonate() => Donate(false);

    public void OnClickExtraDonate() => Donate(true);

    public void OnClickJoinGuild()
    {
        if (_isEntering)
            return;
        if (Guilds.IsInGuild)
        {
            Log.Warning("The player is in a guild already");
            return;
        }

        // Until he has taken his seat, the page stays a visitor's.
        _isEntering = true;
        Guilds.JoinGuild(_guild?.GetAsMini(), () =>
        {
            if (!IsDestroyed && Guilds.IsInGuild && IsRunning)
                Enter();
            else
                _isEntering = false;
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
        // In a smaller window small type is larger.
        Listen(Screen.SizeChanged, () => _room = default);
    }

    /// <summary>What was still moving when the page closed is in its place when it opens again.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        _isEntering = false;
        _lower.Alpha = 1;
        _doors.Settle();
        _flights.DestroyChildren();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (_page.Box.ActualSize != _room)
            Arrange();
        if (!GameManager.Backend.IsLoggedIn || _cantDonateNotMemberOfThisGuild.Value || _guild == null || Guilds.IsAbleToDonate)
        {
            _donateIsLocked.SetValue(false, false);
            return;
        }

        var seconds = Guilds.SecondsLeftToNextDonate;
        if (seconds == _secondsTillNextDonate && _donateIsLocked.Value)
            return;
        _donateIsLocked.SetValue(true, false);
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
        if (_guild == null || _isEntering)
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
            if (isDone)
                Burn(isExtra);
        });
    }

    /// <summary>The Watts fly into the fire, and what the player gets for them rises from it.</summary>
    private void Burn(bool isExtra)
    {
        var config = GameManager.Backend.NetworkConfiguration;
        if (!IsRunning)
            return;
        Gives.Play();
        _gifts.FoldIn();
        for (var i = 0; i < FlyingWatts; i++)
        {
            var (from, to) = (new Vector2((i - 2.5f) * 9, 60), new Vector2(0, -Measures.Foot + 40));
            var watt = Look.Icon("watts", 42, "Watts").Put(0, -60);
            _flights.Add(watt);
            new TweenFloat(at => watt.Box.Position = Vector2.Lerp(from, to, at), 0, 1)
            {
                Creator = this, Delay = i * BetweenWatts, Time = SecondsToFly, UnscaledTime = true, AnimationCurve = static t => t * t * t, OnFinished = watt.Destroy,
            }.Play();
        }

        RoutineInvoker.RunAfterSeconds(SecondsToFly, () =>
        {
            if (!IsRunning)
                return;
            _fire.Swell();
            _textAnimation.Set($"+{(isExtra ? config.GuildCoinsForExtraDonate : config.GuildCoinsForNormalDonate)} ", true, TextIcon.GuildCoin);
        });
    }

    /// <summary>The button sinks, the newcomer takes his seat, and the place becomes his.</summary>
    private void Enter()
    {
        new TweenFloat(at => _gate.Put(0, _room.Y - 112 + (110 * at)), 0, 1) { Creator = this, Time = SecondsToSink, UnscaledTime = true, OnFinished = () => _gate.SetActive(false) }.Play();
        _fire.Welcomes(Vector2.Transform(new Vector2(50, _room.Y + 54), _page.Box.ToWorld));
        RoutineInvoker.RunAfterSeconds(SecondsOfWelcome, () =>
        {
            if (IsDestroyed || !_isEntering)
                return;
            _isEntering = false;
            _guild = Guilds.MyGuild ?? _guild;
            var from = _view;
            Refresh();
            var to = _view;
            _doors.Hop(this);
            new TweenFloat(at =>
            {
                _view = (from.Below + ((to.Below - from.Below) * at), from.Camp + ((to.Camp - from.Camp) * at));
                // The fire has to make room first.
                _lower.Alpha = Math.Max(0, (2 * at) - 1);
                Arrange(isMoving: at < 1);
            }, 0, 1)
            {
                Creator = this, Time = SecondsToSettle, UnscaledTime = true, AnimationCurve = Curves.EaseInOut, OnFinished = () =>
                {
                    _lower.Alpha = 1;
                    Arrange();
                },
            }.Play();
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
        _tfGuildName.Style = TextLayout.Get(guild.Name, Name with { Size = Name.SmallestSize }).Width > NameWidth ? LongName : Name;
        _allWordsText.Text = guild.Description;
        _tfCurrentLevel.Text = guild.GetCurrentLevel().ToString(null, null);
        var isHighest = guild.IsMaxLevelReached();
        _tfCurrentExperience.Text = isHighest ? GameManager.Language.Get("I_AVATAR_MAX_LEVEL_REACHED") : $"{guild.GetExpOnCurrentLevel()}/{guild.GetExpNeededForNextLevel()}";
        _levelProgress.Fraction = isHighest ? 1 : guild.GetLevelProgress();
        _leaderMenu.SetValue(guild.IsLeaderOfThisGuild, false);
        _officerMenu.SetValue(guild.IsMyGuild && guild.IsUserAnOfficer(), false);
        _forMembers.SetActive(guild.IsMyGuild);
        SetupDonating();
        SetupButtons();
        SetupEmblem();
        if (guild.IsMyGuild)
            _gifts.Show(guild);
        var config = GameManager.Backend.NetworkConfiguration;
        _fire.Show(guild, GuildSkillRule.MostMembers(guild.Data.GuildSkills, config), mayJoin: !Guilds.IsInGuild && !guild.IsFull(config));
        _skills.Setup(guild.GuildSkills, false);
        _runes.Setup(guild.Inventory.GetItems().FindAll(static item => item.Type == ItemType.GuildRune));
        _view = guild.IsMyGuild ? (BelowForMembers + (HasOffice ? OfficeHeight : 0), 1) : (Guilds.IsInGuild ? BelowForOthers : BelowForVisitors, GuildFire.Largest);
        Arrange();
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
        _gate.SetActive(!Guilds.IsInGuild);
        _lockerSwitch.Setup(Guilds.IsInGuild ? null : _guild.Settings, _guild.IsAlreadyApplied);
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

    private GuildMeasures Measures => new(_room.Y, _view.Below, _view.Camp, TextLayout.Get(_tfGuildDescription.Text, _tfGuildDescription.Style, WordsWidth).Height + 2);

    private void Arrange(bool isMoving = false)
    {
        _room = _page.Box.ActualSize;
        WriteWords();
        var (page, width) = (Measures, _room.X);
        _clearing.Place(page, width, isMoving);
        _skills.Place(page.Trees, width);
        _runes.Place(page, width);
        _doors.Place(page, width);
        _shield.PivotAt(0.5f, 0.5f).Put(0, page.EmblemMiddle).Box.Scale = new Vector2(page.Emblem / _shield.Box.Size.X);
        _ribbon.PivotAt(0.5f, 1).Put(0, page.Ribbon);
        _words.Size(WordsWidth, page.Words).PivotAt(0.5f, 1).Put(0, page.Ribbon + GuildMeasures.RibbonHeight);
        _allWords.Size(WordsWidth, TextLayout.Get(_allWordsText.Text, _allWordsText.Style, WordsWidth - 48).Height + 40).PivotAt(0.5f, 1).Put(0, page.Ribbon + GuildMeasures.RibbonHeight - 4);
        _level.PivotAt(0.5f, 0.5f).Put(-7, page.Level);
        _gain.PivotAt(0.5f, 0.5f).Put(0, page.Foot - 90);
        _gate.PivotAt(0.5f, 1).Put(0, _room.Y - 112);
        var office = HasOffice ? OfficeHeight : 0;
        _gifts.SceneObject.FillBottom(GuildGifts.Height, 108 + office, 24, 24);
        _forMembers.Find("Give")!.FillBottom(78, 22 + office, 24, 24);
    }

    private void WriteWords()
    {
        var words = _allWordsText.Text;
        var isOneLine = TextLayout.Get(words, Words).Width <= WordsWidth;
        _tfGuildDescription.Style = isOneLine ? Words : ManyWords;
        var isWhole = isOneLine || Fits(words);
        _words.Get<Button>()!.IsInteractable = !isWhole;
        // As much as there is room for.
        var (length, tooLong) = (0, words.Length);
        while (!isWhole && tooLong - length > 1)
        {
            var middle = (length + tooLong) / 2;
            if (Fits(Shortened(middle)))
                length = middle;
            else
                tooLong = middle;
        }

        _tfGuildDescription.Text = isWhole ? words : Shortened(length);

        static bool Fits(string text) => TextLayout.Get(text, ManyWords, WordsWidth).LineCount <= MostLines;

        string Shortened(int letters) => words[..letters].TrimEnd() + "…";
    }

    private void ShowAllWords() => _allWords.SetActive(!_allWords.IsActiveSelf);

    private void DropEmblem()
    {
        if (!IsRunning)
            return;
        Drops.Play();
        new TweenFloat(at => _shield.Put(0, Measures.EmblemMiddle - (260 * (1 - at))), 0, 1)
        {
            Creator = this, Time = SecondsToDrop, UnscaledTime = true, AnimationCurve = Curves.Spring,
        }.Play();
    }

    private SceneObject Level() => new SceneObject("Level")
    {
        new SceneObject("Progress", _levelProgress).Fill(34, 19, 0, 19),
        new SceneObject("Numbers", new Row { Align = Align.End, CrossAlign = Align.Stretch, Spacing = 10 })
        {
            new SceneObject("Guild Level", new Label("", Look.Body with { Size = 17, Color = Look.Lilac, Outline = 3, MaxLines = 1 }) { FitsWidth = true }, new TranslatorBehaviour("GUILD_LEVEL")),
            new SceneObject("Experience", _tfCurrentExperience),
        }.Fill(74, 19, 16, 19),
        GuildPieces.Level(_tfCurrentLevel, 68).At(Anchor.Left),
    }.Size(471, 68);

    private SceneObject Donating()
    {
        _donateIsLocked._trueObject = new SceneObject("Rest", new Panel(Look.Grey.Normal)) { new SceneObject("Time", _tfDonateTimer).Fill() }.Fill().Hidden();
        return new SceneObject("Give", _donateIsLocked, _cantDonateNotMemberOfThisGuild, _donateNotAvailable)
        {
            new SceneObject("Ways", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Donate", _btnDonate, new LayoutElement { Flexible = 1 }),
                new SceneObject("Give Extra", _btnExtraDonate, new LayoutElement { Flexible = 1 }),
            }.Fill(),
            _donateIsLocked._trueObject,
        };
    }
}
