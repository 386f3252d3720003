/*
 * Shows the recipes of the chosen tab and sets how many are made at once. Setup runs once per
 * showing: it takes the amount from GameManager.Crafts, chooses a tab and fills the list. Later
 * changes take two paths: a new tab or the switch for hidden recipes fills the list from its
 * start, while the slider and game events replace its contents in place. Events only mark the list
 * as stale, and OnUpdate does the work.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The recipe book: the recipes of one tab, and how often each craft is made at once.</summary>
public class CraftsPanel : PopableObject
{
    private const string TAG_SLIDER_AMOUNT = "x{0}";
    private const int MostAtOnce = 10;
    private const float TabsHeight = 52;
    private const float BetweenTabsAndStove = 8;

    internal readonly TabMenu _menu = new();
    internal readonly VirtualList _scroll = new()
    {
        Cell = BookCraftSlotBehaviour.Create, HeightOf = static _ => BookCraftSlotBehaviour.Height, Spacing = new Vector2(0, 8), Padding = new Padding(0, 6, 0, 10),
    };
    internal readonly Slider _slider;
    internal readonly Label _currentSliderAmount = new("", Look.Title with { Size = 42, Outline = 5, Color = Look.Gold });
    internal readonly SwitchBehaviour _showingHidden = new();

    private readonly SalamanderStove _stove = new();
    private readonly SceneObject _nothing = Look.Empty("crafts", "CRAFTS_NONE").Hidden();
    private bool _isStale;
    /// <summary>
    /// True from the end of Setup until the panel is disabled. RefreshScroll does nothing outside
    /// that time.
    /// </summary>
    private bool _wasSetup;

    protected CraftsPanel()
    {
        // Whoever led here comes back when it closes.
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _slider = _stove.Slider;
        _slider.SetRange(1, MostAtOnce);
        // Attached after the range is set, so that setting it cannot reach OnSliderChanged and
        // overwrite the stored amount.
        _slider.Changed += _ => OnSliderChanged();
    }

    /// <summary>
    /// The keys are the ids of the tabs, not their positions, and have to match those handed to
    /// Recipes; 4 is left out here. The first entry is the fallback, so a subclass needs at least
    /// one.
    /// </summary>
    protected virtual IReadOnlyDictionary<int, CraftTab> TabToIndex { get; } = new Dictionary<int, CraftTab>
    {
        [1] = CraftTab.Materials, [2] = CraftTab.Trophies, [3] = CraftTab.Exchange, [5] = CraftTab.Specials,
    };

    public static SceneObject Create()
    {
        var panel = new CraftsPanel();
        var page = Look.Page("Crafts", panel, "CRAFTS_HEADER",
            panel.Recipes(-14, (1, "CRAFTS_MATERIALS", 0), (2, "CRAFTS_TROPHIES", 0), (3, "CRAFTS_EXCHANGE", 0), (5, "CRAFTS_SPECIALS", 0)));
        page.Find("Page")!.Add(panel.ShowHidden().At(Anchor.TopLeft, 18, -24));
        return page;
    }

    public override void Setup(object? parameter)
    {
        if (_wasSetup)
            return;
        // An attempt that never reported back would otherwise keep the slots from answering taps.
        GameManager.Crafts.IsCraftAttemptInProgress = false;
        // The slider is set silently, so the label gets its text here and not through
        // OnSliderChanged.
        _slider.SetSilently(GameManager.Crafts.AmountToCraft);
        _currentSliderAmount.Text = string.Format(null, TAG_SLIDER_AMOUNT, GameManager.Crafts.AmountToCraft);
        // An id of 0 counts as no choice yet and leads to the first tab. Any other id is kept, so
        // a panel that is shown again returns to the tab it was left on.
        _menu.Setup(OnTabChanged, _menu.GetId == 0 ? TabToIndex.Keys.First() : _menu.GetId);
        SetupScroll();
        _wasSetup = true;
    }

    /// <summary>The first tab stands in for one that has no recipes of its own.</summary>
    public virtual CraftTab GetCurrentTab() => TabToIndex.GetValueOrDefault(_menu.GetId, TabToIndex.Values.First());

    public virtual void SetupScroll()
    {
        var crafts = CraftsToShow();
        _scroll.RefillFromStart(crafts);
        _nothing.SetActive(crafts.Count == 0);
    }

    /// <summary>The tabs, the salamander that says how many are made at once, and the recipes, up to the edges of the sheet that holds them.</summary>
    internal SceneObject[] Recipes(float top, params ReadOnlySpan<(int Id, string Tag, int MinimumLevel)> tabs)
    {
        // With a top of -14 the stove starts at 46, which is -14 + 52 + 8, and the list follows
        // right below the stove.
        var stove = top + TabsHeight + BetweenTabsAndStove;
        return
        [
            Look.Tabs("Tabs", _menu, tabs).FillTop(TabsHeight, top, -4, -4),
            _stove.Create(_currentSliderAmount).FillTop(SalamanderStove.Height, stove, -16, -16),
            Look.List("Recipes", _scroll).Fill(-6, stove + SalamanderStove.Height, -6, -16),
            _nothing,
        ];
    }

    internal SceneObject ShowHidden() => new SceneObject("Hidden Ones")
    {
        Look.Switch("Show Hidden", _showingHidden, OnClickShowHiddenSwitch).At(Anchor.Left),
        Look.Translated("CRAFTS_SHOW_HIDDEN", Look.Body with { Size = 19, MaxLines = 2, Color = SKColor.Parse("#D9CCFF"), Outline = 3 }, "Show Hidden Text")
            .Size(130, 44).At(Anchor.Left, 94, 0),
    }.Size(226, 44);

    /// <summary>The player stays where he is, also when a recipe has become larger.</summary>
    public void RefreshScroll()
    {
        if (!_wasSetup)
            return;
        var crafts = CraftsToShow();
        _scroll.Replace(crafts);
        _nothing.SetActive(crafts.Count == 0);
    }

    public virtual void OnTabChanged(int id) => SetupScroll();

    public void OnSliderChanged()
    {
        // Rounded to a whole number and held at 1 or more before the cast: 3.6 becomes 4, and 0.2
        // becomes 1. A half goes to the even neighbour, so 2.5 becomes 2.
        GameManager.Crafts.AmountToCraft = (uint)Math.Max(1, MathF.Round(_slider.Value));
        _currentSliderAmount.Text = string.Format(null, TAG_SLIDER_AMOUNT, GameManager.Crafts.AmountToCraft);
        RefreshScroll();
    }

    public void OnClickShowHiddenSwitch()
    {
        // Flipped before the list is filled, because CraftsToShow reads the new value.
        _showingHidden.SetValue(!_showingHidden.Value, false);
        SetupScroll();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // A finished craft in a slot raises two of these three events in a row; marking makes one
        // refresh out of them.
        Listen(GameMaster.Events.RefreshCraftsPanel, MarkStale);
        Listen(EventManager.InventoryStateChanged, MarkStale);
        Listen(EventManager.OnEventCraftDone, MarkStale);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Lets the next Setup run in full, with the amount and the recipes as they are by then.
        _wasSetup = false;
    }

    /// <summary>One craft changes a dozen things; the list is gone through once for all of them.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!_isStale)
            return;
        // Lowered before the refresh, so that a mark made while it runs is kept for the next
        // update.
        _isStale = false;
        RefreshScroll();
    }

    private void MarkStale() => _isStale = true;

    private List<Craft> CraftsToShow()
    {
        var crafts = GameManager.Crafts.GetCrafts(GetCurrentTab());
        // The player's hidden recipes are taken out only while the switch is off; when it is on
        // they are listed among the others.
        if (!_showingHidden.Value)
            crafts.RemoveAll(static craft => GameMaster.Settings.HiddenCrafts.Contains(craft.Id));
        return crafts;
    }
}
