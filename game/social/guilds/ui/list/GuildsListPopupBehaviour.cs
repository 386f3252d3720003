/*
 * Shows the guilds a player could join, with a name search, three filters and a foot for founding
 * a guild. Create builds the scene once; Setup then resets it for an opening and starts the first
 * Load. Later clicks and submitted names lead to Load too, which asks the backend and switches
 * between waiting, empty and filled. The counter _searches ties an answer to its question, so that
 * a late one is dropped. While the popup is enabled it also listens for guild refreshes, and
 * leaves for the player's guild once he has got into one.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>All guilds that one could join, and the way to a guild of one's own.</summary>
public sealed class GuildsListPopupBehaviour : PopableObject
{
    private const float FootHeight = 136;

    /// <summary>
    /// The three filters hold their own state; Load reads them when it asks, so a value has to be
    /// set before Load runs.
    /// </summary>
    internal readonly SwitchBehaviour _showFullGuilds = new();
    internal readonly SwitchBehaviour _onlyFreeToJoin = new();
    internal readonly SwitchBehaviour _moreExperiencedFirst = new();
    /// <summary>
    /// This one and the next two are the states of the page. Load sets all three together, so that
    /// waiting, nobody and the list do not show at once.
    /// </summary>
    internal readonly SwitchBehaviour _isDownloading = new();
    internal readonly SwitchBehaviour _isGuildListEmpty = new();
    internal readonly SwitchBehaviour _isGuildListNotEmpty = new();
    /// <summary>
    /// Heights come from the slot class, which compares a guild with its static First; Load
    /// therefore sets First before it refills this list.
    /// </summary>
    internal readonly VirtualList _scroll = new()
    {
        Cell = GuildsListPopupSlotBehaviour.Create, HeightOf = GuildsListPopupSlotBehaviour.HeightOf, Spacing = new Vector2(0, 12), Padding = new Padding(16, 0, 16, 16),
    };

    internal readonly ButtonLoader _btnCreateGuild;
    /// <summary>
    /// Holds the name as typed; Load trims it, so blanks alone count as no name.
    /// </summary>
    internal readonly TextField _inputField = new() { CharacterLimit = GuildTextRule.LongestName };

    private readonly NobodyInSight _nobody = new("GUILDS_EMPTY");
    private readonly Label _why = new("", Look.Body with { Size = 20, Align = TextAlign.Center, MaxLines = 1, SmallestSize = 13 });
    private readonly SceneObject _foot;
    /// <summary>
    /// Set in Create and needed by Setup, which moves its lower edge. Create has to come first.
    /// </summary>
    private SceneObject? _list;
    /// <summary>
    /// True from Setup until the player turns up in a guild, if he had none when the popup was
    /// opened. It keeps later refreshes from leading him away again.
    /// </summary>
    private bool _isLookingForOne;
    /// <summary>
    /// Number of the latest question to the backend. Load raises it, and answers carrying an older
    /// number are ignored.
    /// </summary>
    private int _searches;

    private GuildsListPopupBehaviour()
    {
        // Whoever needs a guild for something comes back to it.
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _btnCreateGuild = new ButtonLoader("GUILDS_FOUND_YOUR_OWN", ButtonColor.Gold, OnClickCreateGuildButton) { IsPriceBelow = true };
        // Enter in the field does the same as the search button; the submitted text is ignored
        // because Load reads the field itself.
        _inputField.Submitted += _ => OnClickSearchByName();
        _foot = new SceneObject("Foot", new Panel(Look.Sheet))
        {
            new SceneObject("Why", _why).FillTop(28, 10, 20, 20), new SceneObject("Found", _btnCreateGuild).Size(420, 76).At(Anchor.Bottom, 0, 16),
        }.FillBottom(FootHeight);
    }

    public static SceneObject Create()
    {
        // The switches get their objects before the page is put together, because the same objects
        // are then handed to the page as children.
        var popup = new GuildsListPopupBehaviour();
        var search = Look.Field("Name", popup._inputField, "GUILDS_SEARCH_HINT");
        search.Find("Text")!.Fill(64, 6, 20, 6);
        search.Add(Look.Icon("search", 34).At(Anchor.Left, 18));
        popup._isGuildListEmpty._trueObject = popup._nobody.Create();
        popup._isDownloading._trueObject = WaitingGlass.Create(84).At(Anchor.Center, 0, -40).Hidden();
        // The 222 above the list are the filters' offset of 156, their height of 52 and a gap of
        // 14.
        popup._list = Look.List("Guilds", popup._scroll).Fill(0, 222, 0, 0);
        popup._isGuildListNotEmpty._trueObject = popup._list;
        return GuildPieces.Page("Guilds", popup, "GUILDS_LIST_HEADER",
            new SceneObject("Hills", new Drawing(static (painter, bounds) => painter.Cached("Guilds' hills", bounds, DrawHills))).Fill(),
            popup._isGuildListEmpty._trueObject,
            search.FillTop(62, 82, 16, 144),
            new SceneObject("Search", new ButtonLoader("GUILDS_SEARCH", ButtonColor.Blue, popup.OnClickSearchByName)).Size(118, 62).At(Anchor.TopRight, -16, -82),
            new SceneObject("Filters", new Row { Spacing = 8, CrossAlign = Align.Stretch })
            {
                // The filters' callbacks flip the value and load anew, so the switch itself needs
                // no further wiring.
                Filter("Free to Join", "GUILDS_FREE_TO_JOIN", popup._onlyFreeToJoin, popup.OnClickSwitchFreeToJoin),
                Filter("Show Full", "GUILDS_SHOW_FULL", popup._showFullGuilds, popup.OnClickSwitchShowFullGuilds),
                Filter("Wisest First", "GUILDS_WISEST_FIRST", popup._moreExperiencedFirst, popup.OnClickSwitchExperiencedFirst),
            }.FillTop(52, 156, 16, 16),
            new SceneObject("States", popup._isDownloading, popup._isGuildListEmpty)
            {
                popup._isDownloading._trueObject, new SceneObject("Not Empty", popup._isGuildListNotEmpty),
            }.Fill(0, 222, 0, 0),
            popup._list,
            popup._foot);
    }

    /// <summary>Whatever the player was looking for is found: somebody has let him in.</summary>
    internal static void EnterOwn()
    {
        // Without a guild there is nothing to enter, and neither the alert nor the other popups
        // are touched.
        if (GameManager.Backend.Guilds.MyGuild is not { } own)
            return;
        AlertManager.Show("YOU_HAVE_JOINED_GUILD", own.Name);
        GuildNews.Forget();
        // The guild's page is opened from the callback of HideAll, so that it is not among the
        // popups being hidden.
        GameMaster.PopupManager.HideAll(() => Screens.Open(PopAbleType.GuildPopup, own.GuildId));
    }

    /// <summary>From the farthest on: where each begins, below the upper edge.</summary>
    private static readonly (float Top, string Color)[] Ridges = [(38, "#3A2E84"), (62, "#2E246E"), (90, "#241C5C")];

    /// <summary>Wherever a fire burns in the dark, a guild sits around it.</summary>
    private static void DrawHills(SKCanvas canvas, SKSize size)
    {
        // The sky goes first, because the ridges are painted over it and do not clear what lies
        // beneath.
        GuildLand.Night.DrawSky(canvas, size);
        using var hill = new SKPaint { IsAntialias = true };
        // In the order of Ridges, so that a nearer and darker hill covers the foot of the one
        // behind it.
        foreach (var (index, (top, color)) in Ridges.Index())
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(0, size.Height);
            // Running up to 16 past the width makes the last point reach the right edge even if
            // the width is no multiple of 16. With a width of 100 the last x is 112.
            for (var x = 0f; x <= size.Width + 16; x += 16)
                outline.LineTo(x, Ridge(index, top, x));
            outline.LineTo(size.Width + 16, size.Height);
            outline.Close();
            using var ridge = outline.Detach();
            hill.Color = SKColor.Parse(color);
            canvas.DrawPath(ridge, hill);
        }

        // Beside the title, where nothing covers them.
        foreach (var (x, index, reach) in (ReadOnlySpan<(float, int, float)>)[(0.08f, 0, 34), (0.2f, 1, 48), (0.3f, 0, 30), (0.7f, 0, 32), (0.8f, 1, 50)])
            DrawFire(canvas, new SKPoint(size.Width * x, Ridge(index, Ridges[index].Top, size.Width * x) + 8), reach);

        // Two sine waves on top of the given height, at most 9 + 4 = 13 away from it. Dividing x
        // by the width keeps the number of hills the same on any screen, and index shifts the
        // waves so that the ridges differ. At x = 0 ridge 0 lies at 38, ridge 1 at about 72. The
        // fires use it too, which keeps them on their hill when the numbers change.
        float Ridge(int index, float top, float x) => top + (9 * MathF.Sin((x / size.Width * 7) + (index * 2.3f))) + (4 * MathF.Sin((x / size.Width * 15) + index));
    }

    private static void DrawFire(SKCanvas canvas, SKPoint foot, float reach)
    {
        // The glow lies under the flame; painted later it would veil it.
        Glow.Paint(canvas, foot, reach, SKColor.Parse("#FFB450").WithAlpha(0xB0));
        using var flame = new SKPaint { IsAntialias = true };
        // The orange flame in full size first, then the yellow one at 0.6 of it, so that the inner
        // one stays visible.
        foreach (var (color, share) in (ReadOnlySpan<(string, float)>)[("#FF7A2C", 1), ("#FFD46A", 0.6f)])
        {
            // Both measures follow reach: for 50 the outer flame is 21 high with a width factor of
            // 6.5, the inner one 12.6 and 3.9.
            var (wide, high) = (reach * 0.13f * share, reach * 0.42f * share);
            using var outline = new SKPathBuilder();
            outline.MoveTo(foot.X, foot.Y - high);
            // From the tip down the right side to the foot; the next curve mirrors it back up the
            // left. The control points lie furthest out at the height of the foot, which makes the
            // flame a drop.
            outline.CubicTo(foot.X + wide, foot.Y - (high * 0.5f), foot.X + (wide * 1.2f), foot.Y, foot.X, foot.Y);
            outline.CubicTo(foot.X - (wide * 1.2f), foot.Y, foot.X - wide, foot.Y - (high * 0.5f), foot.X, foot.Y - high);
            outline.Close();
            using var shape = outline.Detach();
            flame.Color = SKColor.Parse(color);
            canvas.DrawPath(shape, flame);
        }
    }

    public override void Setup(object? parameter)
    {
        // Taken at the opening, so that somebody who merely looks around from within his guild is
        // not sent to it by the next refresh.
        _isLookingForOne = !GameManager.Backend.Guilds.IsInGuild;
        _btnCreateGuild.UpdateIcon(TextIcon.Premium);
        _btnCreateGuild.UpdatePrice(StringFormat.FormatPremiumCurrency(GameManager.Backend.NetworkConfiguration.GuildCreatePriceV2));
        // Founding is offered to a player who is logged in and has no guild; both are asked anew
        // at each Setup.
        var mayFound = GameManager.Backend is { IsLoggedIn: true, Guilds.IsInGuild: false };
        _foot.SetActive(mayFound);
        // The list gives way to the foot while that is shown: 136 from below, otherwise it reaches
        // the lower edge.
        _list!.Fill(0, 222, 0, mayFound ? FootHeight : 0);
        // Emptied before Load, which would otherwise search for the name left from the last visit.
        _inputField.Text = "";
        Load(isFirst: true);
    }

    public void OnClickSwitchShowFullGuilds() => Flip(_showFullGuilds);

    public void OnClickSwitchFreeToJoin() => Flip(_onlyFreeToJoin);

    public void OnClickSwitchExperiencedFirst() => Flip(_moreExperiencedFirst);

    /// <summary>
    /// The first load alone puts the filters back; a search keeps what the player has chosen.
    /// </summary>
    public void OnClickSearchByName() => Load(isFirst: false);

    /// <summary>
    /// The price check comes second, so that no alert about missing currency appears while the
    /// dialog for founding is already open.
    /// </summary>
    public void OnClickCreateGuildButton()
    {
        // Nobody shall think of a name for nothing.
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.GuildChangeCreate)
            && GameManager.Pocket.Premium.IsEnoughWithAlert(GameManager.Backend.NetworkConfiguration.GuildCreatePriceV2))
            Screens.Open(PopAbleType.GuildChangeCreate, true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // The sentence contains a number, so it is put together here and once more whenever the
        // language changes. The call below fills it for the first time.
        Listen(OrrisKit.EventManager.OnTranslationChanged, SayWhy);
        SayWhy();
        // A refresh may come for other reasons as well, hence the two conditions. The flag is
        // cleared before EnterOwn, so that a further refresh does not announce the guild twice.
        Listen(EventManager.OnGuildRefreshed, () =>
        {
            if (!_isLookingForOne || !GameManager.Backend.Guilds.IsInGuild)
                return;
            _isLookingForOne = false;
            EnterOwn();
        });
    }

    /// <summary>Whoever plays alone thinks that a guild is nothing for him.</summary>
    private void SayWhy() => _why.Text = GameManager.Language.Get("GUILDS_FOUND_WHY",
        StringFormatter.FormatToPercents(GameManager.Backend.GuildSkillsConfig.GetByType(GuildSkillType.EnergyIncome)!.ValuePerLevel));

    /// <summary>No guild with room may be none at all.</summary>
    private void LookForFullOnes(int search) => GameManager.Backend.Guilds.ListGuilds(true, false, false, null, guilds =>
    {
        // Load's number is reused and not raised, so any newer search also makes this answer void.
        // It changes the explanation and leaves the list empty; a missing or empty answer leaves
        // the earlier explanation.
        if (!IsDestroyed && search == _searches && guilds is { Count: > 0 })
            _nobody.Explain("GUILDS_EMPTY_FULL");
    }, isQuiet: true);

    private static SceneObject Filter(string name, string tag, SwitchBehaviour value, Action onClick) =>
        new(name, new Panel(Look.Plaque), new LayoutElement { Flexible = 1 })
        {
            Look.Translated(tag, Look.Body with { Size = 18, MaxLines = 2, SmallestSize = 12 }).Fill(14, 2, 96, 2),
            Look.Switch("Switch", value, onClick).At(Anchor.Right, -8),
        };

    private void Flip(SwitchBehaviour filter)
    {
        // Flipped before Load, which reads the value for its question.
        filter.SetValue(!filter.Value, false);
        Load(isFirst: false);
    }

    private void Load(bool isFirst)
    {
        // Shows the waiting glass and hides both the old list and the old explanation until the
        // answer is there.
        _isDownloading.SetValue(true, false);
        _isGuildListEmpty.SetValue(false, false);
        _isGuildListNotEmpty.SetValue(false, false);
        if (isFirst)
        {
            // Who has a guild gets full ones too and the most experienced first; who has none gets
            // those with room. Free to join starts off for both.
            var isInGuild = GameManager.Backend.Guilds.IsInGuild;
            _showFullGuilds.SetValue(isInGuild, false);
            _moreExperiencedFirst.SetValue(isInGuild, false);
            _onlyFreeToJoin.SetValue(false, false);
        }

        // Number and name are kept as they were when asked. The answer's explanation then fits the
        // question, even if the field holds something else by now.
        var (search, name) = (++_searches, _inputField.Text.Trim());
        GameManager.Backend.Guilds.ListGuilds(_showFullGuilds.Value, _moreExperiencedFirst.Value, _onlyFreeToJoin.Value, name, guilds =>
        {
            // Answers can overtake each other. Whoever types on meanwhile still gets his list.
            if (IsDestroyed || search != _searches)
                return;
            // Null means there was no answer, as opposed to an empty list: the player is told and
            // the popup closes, since it has nothing to show.
            if (guilds == null)
            {
                AlertManager.Show("ALERT_GUILD_LIST_IS_MISSING");
                GameMaster.PopupManager.Hide(PopAbleType.GuildsListPopup);
                return;
            }

            _isDownloading.SetValue(false, false);
            _isGuildListEmpty.SetValue(guilds.Count == 0, false);
            _isGuildListNotEmpty.SetValue(guilds.Count > 0, false);
            // The narrowest reason wins: with a name and the filter both set, the name is blamed.
            // Without either, it depends on whether a named server is in use.
            _nobody.Explain(name.Length > 0 ? "GUILDS_EMPTY_SEARCH" : _onlyFreeToJoin.Value ? "GUILDS_EMPTY_FILTERS" : GameHost.NamedServer == null ? "GUILDS_EMPTY_HOW" : "GUILDS_EMPTY_FIRST");
            // Asks a second time if nothing but the exclusion of full guilds narrowed the first
            // question. With a name or a filter the reason is already given, and with full guilds
            // included there is nothing more to find.
            if (guilds.Count == 0 && !_showFullGuilds.Value && !_onlyFreeToJoin.Value && name.Length == 0 && GameHost.NamedServer != null)
                LookForFullOnes(search);
            // Before the refill, because heights and layout of the cells compare with it. An empty
            // answer makes it null.
            GuildsListPopupSlotBehaviour.First = guilds.FirstOrDefault();
            _scroll.RefillFromStart(guilds);
        });
    }
}
