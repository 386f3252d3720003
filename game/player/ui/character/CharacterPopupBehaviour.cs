/*
 * Builds the player's own screen: a head with portrait, name, guild and experience, above a row of
 * tabs that features contribute. Create makes the popup, whose constructor collects tabs, buttons
 * and contents into _buttons, and then lays them out. Setup picks the tab and fills the head,
 * while the events subscribed to in OnEnable refill single parts of it later. SetupTabs derives
 * the state of buttons and contents from _currentTab, so a change of that field has to be followed
 * by a call of it.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The player's own screen: his face, name, guild and experience, and the tabs that the features bring.</summary>
public sealed class CharacterPopupBehaviour : PopableObject
{
    private const float HeadHeight = 266;
    /// <summary>
    /// The limit itself is still written out: 10000 gives "10000", while 10001 goes through
    /// FormatCurrency. Below it, fractions are cut off and not rounded, so 9999.9 reads 9999.
    /// </summary>
    private const double LongestPlainNumber = 10_000;

    private static readonly TextStyle TabName = Look.Tiny with { Size = 17, SmallestSize = 11 };

    /// <summary>What somebody has to say about this screen.</summary>
    internal readonly int[] _storiesToDisplay = [14, 15, 16];

    internal readonly AvatarBehaviour _avatar = new();
    internal readonly Label _name = new("", Look.Title with { Size = 32, Align = TextAlign.Left, Outline = 0, SmallestSize = 17 });
    internal readonly Label _guildName = new("", Look.Body with { Size = 21, MaxLines = 1 });
    internal readonly GuildEmblemBehaviour _myGuildEmblem = new();
    internal readonly SceneObject _guildEmblemWrapper;

    private readonly Label _expValueLabel = new("", Look.Amount with { Size = 20, SmallestSize = 12, Outline = 2 });
    private readonly Bar _expValueProgressBar = new(Look.GoldBar with { Track = Look.GoldBar.Track with { Corners = 12 },
        Fill = Look.GoldBar.Fill with { Corners = 12 } });
    /// <summary>
    /// Filled only in the constructor and sorted by tab number. Setup falls back on entry 0, so at
    /// least one feature has to bring a tab.
    /// </summary>
    private readonly List<Config> _buttons = [];
    private Tab _currentTab;

    private CharacterPopupBehaviour()
    {
        (IsTopBarVisible, HideTopBarAvatarAndSettings, HideAll) = (true, true, true);
        // The wrapper is kept apart from the emblem because SetupGuild switches it off for a
        // player without a guild.
        _guildEmblemWrapper = _myGuildEmblem.Create("Emblem", 36);
        // The enum's number decides the place in the row, not the order of the features.
        // Renumbering a Tab therefore also moves it.
        foreach (var tab in Features.All.SelectMany(static feature => feature.CharacterTabs).OrderBy(static tab => tab.Tab))
        {
            // The contents of all tabs are made here, not at the first click. Each must carry a
            // CharacterPopupContent, since Create places that component's object and SetupTabs
            // switches it.
            var content = tab.Create();
            _buttons.Add(new Config(tab, new Button(() => OnClickTab(tab.Tab)) { Look = Look.Tab }, content.Get<CharacterPopupContent>()!));
        }
    }

    /// <summary>The numbers stand for the tabs in shortcuts and parameters.</summary>
    public enum Tab
    {
        Inventory = 0,
        Trophies = 1,
        Avatars = 2,
        Achievements = 3,
        Skills = 4,
    }

    public static SceneObject Create()
    {
        var popup = new CharacterPopupBehaviour();
        var contents = new SceneObject("Contents");
        var tabs = new SceneObject("Tabs", new Row { Spacing = 6, CrossAlign = Align.Stretch });
        // The contents all fill the same area on top of one another, which works because SetupTabs
        // leaves only the chosen one on.
        foreach (var (tab, button, content) in popup._buttons)
        {
            tabs.Add(CreateTab(tab, button));
            contents.Add(content.SceneObject.Fill());
        }

        // The head is 266 high and starts 88 above the page's area, so it ends at 266 - 88 = 178,
        // which is where the contents begin. The two offsets have to change together.
        var page = Look.Page("Character", popup, "CHARACTER_HEADER",
            contents.Fill(-16, HeadHeight - 88, -16, -16),
            new SceneObject("Head")
            {
                popup._avatar.Create("Avatar", 124, popup.ShowStatistics).At(Anchor.TopLeft, 4, -18),
                new SceneObject("Name", popup._name, new HitArea(), new Button(popup.ChangeNickName)).FillTop(42, 16, 150, 76),
                new SceneObject("Guild", new Row { Spacing = 8, CrossAlign = Align.Center })
                {
                    popup._guildEmblemWrapper,
                    new SceneObject("Guild Name", popup._guildName, new LayoutElement { Flexible = 1 }).Size(0, 30),
                }.FillTop(42, 57, 150, 76),
                new SceneObject("Experience", popup._expValueProgressBar).FillTop(24, 105, 150, 162),
                new SceneObject("Experience Text", popup._expValueLabel).Size(148, 30).At(Anchor.TopRight, 0, -102),
                tabs.FillBottom(88, 14),
            }.FillTop(HeadHeight, -88));
        page.Find("Header/Title")!.SetActive(false);
        // It lies above the head.
        page.Find("Header")!.MakeLastSibling();
        return page;
    }

    public override void OnSpawned()
    {
        // The contents of tabs that are switched off prepare themselves here too, so a later click
        // only has to switch them on.
        base.OnSpawned();
        foreach (var button in _buttons)
            button.Content.CreatePools();
    }

    /// <param name="parameter">A <see cref="Tab"/>; otherwise the first one is shown.</param>
    public override void Setup(object? parameter)
    {
        // A tab that no feature brings is treated like a missing parameter and gives the entry
        // with the lowest number. The value has to be a Tab: a boxed int doesn't match the
        // pattern.
        _currentTab = parameter is Tab tab && _buttons.Exists(button => button.Tab.Tab == tab) ? tab : _buttons[0].Tab.Tab;
        SetupTabs();
        SetupGuild();
        SetupName();
        SetupExperience();
    }

    public void OnClickTab(Tab tab)
    {
        // SetupTabs already disables the current tab's button, but the method is public. This
        // keeps other callers from causing a sound and a needless switch.
        if (tab == _currentTab)
            return;
        AudioManagerBehaviour.PlayButtonClick();
        _currentTab = tab;
        SetupTabs();
        // Hands over the tab in the same type that Setup accepts as its parameter.
        GameMaster.PopupManager.KeepParameter(tab);
    }

    public void ChangeNickName() => GameMaster.PopupManager.Show(PopAbleType.ChangeNickname);

    protected override void OnEnable()
    {
        base.OnEnable();
        // Each event refills just the part that shows its data. The experience also listens to the
        // frame, because the bar takes its colour from the frame in use.
        Listen(EventManager.OnPlayerNicknameChanged, SetupName);
        Listen(EventManager.OnGuildRefreshed, SetupGuild);
        Listen(EventManager.OnGuildEmblemRefreshed, SetupGuild);
        Listen(EventManager.OnUserRefreshed, SetupExperience);
        Listen(EventManager.OnFrameChanged, SetupExperience);
        // Asked for each time the screen is enabled, not only when it is built.
        foreach (var story in _storiesToDisplay)
            GameManager.StoryLine.DisplayManuallyTheStory(story);
    }

    /// <summary>Larger numbers are written like amounts.</summary>
    internal static string NumberText(double value) => value > LongestPlainNumber ? StringFormat.FormatCurrency(value)
        : Math.Truncate(value).ToString("0", null);

    private static SceneObject CreateTab(CharacterTab tab, Button button)
    {
        var made = new SceneObject(tab.Tab.ToString(), new Panel(Look.Tab.Normal), button, new LayoutElement { Flexible = 1 })
        {
            Look.Icon(tab.Picture, 44).At(Anchor.Top, 0, -8),
            new SceneObject("Text", new Label("", TabName), new TranslatorBehaviour(tab.Tag)).FillBottom(28, 6, 4, 4),
        };
        // Added after the icon and the text, so the marks lie over them.
        foreach (var badge in MenuButton.BadgesOf(tab.Badges))
            made.Add(badge.Create().At(Anchor.TopRight, 2, 8));
        return made;
    }

    private void SetupTabs()
    {
        foreach (var (tab, button, content) in _buttons)
        {
            button.IsInteractable = tab.Tab != _currentTab;
            content.Enable(tab.Tab == _currentTab);
        }
    }

    private void SetupName() => _name.Text = ShownName.Of(GameManager.Settings.CurrentNickname);

    private void SetupGuild()
    {
        // Name and visibility are set at once, while the emblem arrives through a callback.
        // Without a guild the name is empty and no emblem is asked for.
        var guild = GameManager.Backend.Guilds.MyGuild;
        _guildName.Text = guild?.Data.Name ?? "";
        _guildEmblemWrapper.SetActive(guild != null);
        if (guild?.GuildId is not { } id)
            return;
        GameManager.Backend.GuildEmblems.GetGuildEmblem(id, emblem =>
        {
            // By the time of the answer the screen may be gone or the player in another guild. An
            // emblem asked for guild A is then dropped instead of being shown beside the name of
            // guild B. A null answer gives the base emblem.
            if (!IsDestroyed && GameManager.Backend.Guilds.MyGuild?.GuildId == id)
                _myGuildEmblem.Setup(emblem ?? GuildEmblems.BaseEmblem);
        });
    }

    /// <summary>Past the last level of the table, the extra levels go on.</summary>
    private void SetupExperience()
    {
        var player = GameManager.Player;
        var color = GameMaster.FrameManager.GetFrame(GameManager.Settings.CurrentFrameId).DetailsColor;
        // The style is read back from the bar and copied with only the fill's two colours
        // replaced, so the track and the rounded corners given at construction stay.
        var style = _expValueProgressBar.Style;
        _expValueProgressBar.Style = style with { Fill = style.Fill with { Fill = Shades.Mixed(color, SKColors.White, 0.35f), FillBottom = color } };
        // Three cases, in this order: levels within the table, extra levels of a logged-in user,
        // and neither. Each sets both text and fraction, so nothing of an earlier case remains.
        // With 2500.7 of 10000 points the text is "2500/10000".
        if (!player.IsMaxLevelReached())
        {
            _expValueLabel.Text = $"{NumberText(player.GetExpOnCurrentLevel())}/{NumberText(player.GetExpNeededForNextLevel())}";
            _expValueProgressBar.Fraction = player.GetCurrentProgress();
        }
        else if (GameManager.Backend.LoggedInUser?.GetExtraLevelInformation() is { } extra)
        {
            _expValueLabel.Text = $"{NumberText(extra.ExpOnCurrentLevel)}/{NumberText(extra.ExpNeededForNextLevel)}";
            _expValueProgressBar.Fraction = extra.Progress;
        }
        else
        {
            // Reached when nobody is logged in or there is no information on extra levels. With no
            // next level to measure against, the bar is simply full.
            _expValueLabel.Text = GameManager.Language.Get("I_AVATAR_MAX_LEVEL_REACHED");
            _expValueProgressBar.Fraction = 1;
        }
    }

    /// <summary>
    /// The user is read inside the lambda, at the moment the login check lets it run, not when the
    /// portrait was built.
    /// </summary>
    private void ShowStatistics() => BottomMenuBehaviour.RequireLogin(static () =>
        Screens.Open(PopAbleType.Statistics, GameManager.Backend.LoggedInUser?.GetAsSafeUser()));

    private sealed record Config(CharacterTab Tab, Button Button, CharacterPopupContent Content);
}
