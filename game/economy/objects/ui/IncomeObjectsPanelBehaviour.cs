/*
 * Builds and runs the drawer in which the player buys and enhances income objects. The constructor
 * makes the buttons, lockers and placeholders, Create hangs them into a drawer, and Setup fills in
 * cards, required levels and prices. Cards are made when first needed, kept in _slots and hidden
 * rather than removed. SetSlots counts the visible ones into _shown, from which Arrange takes the
 * drawer's height on every update. The two bulk buttons act on the income objects first and then
 * refresh the cards over several frames.
 */
using System.Collections;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>The world panel: here the player buys and enhances what earns for him.</summary>
public sealed class IncomeObjectsPanelBehaviour : MinimizablePopup
{
    private const double LeastFpsForSmoothIncome = 30;

    /// <summary>
    /// The key is the position in IncomeObjects.GetAll, not an id. Sorted keys let the loops below
    /// visit the cards in the order of definition.
    /// </summary>
    private readonly SortedDictionary<int, IncomeObjectSlotBehaviour> _slots = [];

    internal readonly Template _incomeObjectSlotPrefab = IncomeObjectSlotBehaviour.Create;
    internal readonly SceneObject _contentParent;

    /// <summary>Shown while there is no life yet.</summary>
    internal readonly SceneObject _noSlot;

    /// <summary>Fills the place beside the last card while there are families that only researches bring.</summary>
    internal readonly SceneObject _moreLife;

    internal readonly FeatureLockerSwitch _featureLockerMaxAll;
    internal readonly FeatureLockerSwitch _featureLockerEnhanceAll;
    internal readonly ButtonLoader _buttonMaxAll;
    internal readonly ButtonLoader _buttonEnhanceAll;

    /// <summary>Lies below the cards of a wide window; its guest comes with the first life.</summary>
    private readonly SceneObject _sea = QuietPlace.Sea();

    private readonly Grid _grid = new() { Spacing = new(6, 8), Padding = new Padding(12, 0, 12, 12), FitsContent = true };
    private int _shown;

    public IncomeObjectsPanelBehaviour()
    {
        (IsTopBarVisible, HideAll) = (true, true);
        _contentParent = new SceneObject("Rows", _grid);
        _buttonMaxAll = new ButtonLoader("", ButtonColor.Gold, OnClickMaxAll);
        _buttonEnhanceAll = new ButtonLoader("", ButtonColor.Ocean, OnClickEnhanceAll);
        // Each locker wraps its finished button, so both buttons have to exist before this.
        _featureLockerMaxAll = Locker(_buttonMaxAll, "MAX_ALL_AT_LEVEL");
        _featureLockerEnhanceAll = Locker(_buttonEnhanceAll, "ENHANCE_ALL_AT_LEVEL");
        _noSlot = new SceneObject("No Life")
        {
            Look.Icon("first cell", 90).At(Anchor.Top, 0, -8),
            Look.Translated("WORLD_NO_LIFE", Look.Body with { Size = 22, Align = TextAlign.Center }).FillTop(64, 104, 60, 60),
            new SceneObject("Research", new ButtonLoader("WORLD_GO_TO_RESEARCHES", ButtonColor.Green, ShowResearches)).Size(280, 68).At(Anchor.Top, 0, -180),
        }.Fill(0, 64, 0, 0).Hidden();
        _moreLife = new SceneObject("More Life", new Panel(Look.IconHollow))
        {
            Look.Icon("telescope", 56).At(Anchor.TopLeft, 16, -20),
            Look.Translated("WORLD_MORE_LIFE", Look.Body with { Size = 17, Color = Look.Lilac }).Fill(88, 10, 14, 58),
            new SceneObject("Research", new ButtonLoader("BUTTON_INVENT", ButtonColor.Blue, ShowResearches)).FillBottom(44, 7, 88, 10),
        }.Hidden();
        // Goes in before any card. GetSlot places each card by its index, which keeps this one
        // last.
        _contentParent.Add(_moreLife);
    }

    public static SceneObject Create()
    {
        var panel = new IncomeObjectsPanelBehaviour();
        var list = Look.List("List", panel._contentParent).Fill(0, 60, 0, 0);
        // Three rows are only the starting height; Arrange sets the real one from the number of
        // cards.
        return Look.Drawer("World Panel", panel, Screen.DesignSize.Y - HeightFor(3),
            BuyModeButtonBehaviour.Create().Size(164, 54).At(Anchor.TopLeft, 12, 4),
            new SceneObject("Shortcuts", new Row { Spacing = 8, CrossAlign = Align.Stretch })
            {
                new SceneObject("Max All", panel._featureLockerMaxAll, new LayoutElement { Flexible = 0.85f }) { panel._featureLockerMaxAll._trueObject!, panel._featureLockerMaxAll._falseObject! },
                new SceneObject("Enhance All", panel._featureLockerEnhanceAll, new LayoutElement { Flexible = 1 })
                {
                    panel._featureLockerEnhanceAll._trueObject!, panel._featureLockerEnhanceAll._falseObject!,
                },
            }.FillTop(54, -4, 184, 12),
            ColumnFoot.Below(list, panel._sea), list,
            panel._noSlot);
    }

    public override void Setup(object? parameter)
    {
        // Runs again on every Setup, so cards that exist already are used again and only missing
        // ones are made.
        SetSlots();
        var config = GameManager.Config;
        _featureLockerMaxAll.SetFeatureLevel(config.MaxAllButtonMinLevel);
        ShowPrice(_buttonMaxAll, "MAX_ALL", config.MaxAllButtonCost);
        var remote = GameMaster.Firebase.Config;
        _featureLockerEnhanceAll.SetFeatureLevel((int)remote.GetLongValue(FirebaseRemoteDefaultConfig.ENHANCE_REQ_LVL));
        ShowPrice(_buttonEnhanceAll, "ENHANCE_ALL", remote.GetLongValue(FirebaseRemoteDefaultConfig.ENHANCE_ALL_COST));
    }

    /// <summary>One row for each family that the player has reached, in the order of their definition.</summary>
    public void SetSlots()
    {
        var all = GameManager.IncomeObjects.GetAll();
        // Existing cards come first: one whose family can't be displayed now is hidden, and the
        // test against Count keeps an index beyond a shortened list from being read.
        foreach (var (index, slot) in _slots)
            slot.SceneObject.SetActive(index < all.Count && all[index].GetIsAbleToBeDisplayed());
        var shown = 0;
        foreach (var (index, incomeObject) in all.Index())
        {
            if (!incomeObject.GetIsAbleToBeDisplayed())
                continue;
            shown++;
            GetSlot(index).SetIncomeObject(incomeObject);
        }

        _shown = shown;
        _noSlot.SetActive(shown == 0);
        _sea.Find("Stage/bather")!.SetActive(shown > 0);
        // An odd count leaves half a row free in two columns. With 3 of 8 families shown this
        // fills the gap; with 4 there is none, and with all shown nothing more can come.
        _moreLife.SetActive(shown % 2 == 1 && shown < all.Count);
    }

    public IncomeObjectSlotBehaviour GetSlot(int index)
    {
        if (_slots.TryGetValue(index, out var known))
            return known;
        var made = _incomeObjectSlotPrefab();
        _contentParent.Add(made);
        // Counts the cards that belong before this one. With cards 0 and 3 present, card 2 gets
        // place 1, between them.
        made.SiblingIndex = _slots.Keys.Count(before => before < index);
        return _slots[index] = made.Get<IncomeObjectSlotBehaviour>()!;
    }

    public void ShowResearches() => GameMaster.PopupManager.Show(PopAbleType.Researches);

    public void OnClickMaxAll()
    {
        // One seed for each family that gets somebody.
        var buy = GameManager.IncomeObjects.MaxAll;
        foreach (var slot in _slots.Values.Where(static slot => slot.SceneObject.IsActive))
        {
            // Each lambda needs a copy of its own. If it captured buy itself, it would hand on the
            // final value of buy, which is the outermost lambda, and not the step before it. The
            // innermost step is MaxAll.
            var next = buy;
            buy = () => slot.SendToWorld(next);
        }

        var jules = GameManager.Pocket.Jules.Amount;
        buy();
        // Fewer Jules than before mean that something was bought, so a click that buys nothing
        // stays silent.
        if (GameManager.Pocket.Jules.Amount < jules)
            AudioManagerBehaviour.PlayBuyMany();
        StartRoutine(RefreshSlots());
    }

    public void OnClickEnhanceAll()
    {
        // Matches exactly one family that can be enhanced. Two are enough to rule that out, so
        // Take stops the search there; with none or several the code goes on to EnhanceAll.
        if (GameManager.IncomeObjects.GetAll().Where(static incomeObject => incomeObject.IsAbleToBeEnhanced()).Take(2).ToArray() is [var only])
        {
            // The button on its own card does the same for nothing.
            AlertManager.Show("ENHANCE_ONE_IS_FREE", only.GetCurrentName());
            return;
        }

        GameManager.IncomeObjects.EnhanceAll();
        StartRoutine(RefreshSlots());
    }

    /// <summary>One row a frame, so that no frame is late.</summary>
    public IEnumerator RefreshSlots()
    {
        yield return Wait.EndOfFrame;
        // Hidden cards are set up as well, one for each wait: with 5 cards the last follows the
        // sixth wait, counting the one above.
        foreach (var slot in _slots.Values)
        {
            yield return Wait.EndOfFrame;
            slot.Setup();
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // A finished research can make a further family displayable, which needs a new card and a
        // new count.
        Listen(EventManager.OnResearchesStateChanged, SetSlots);
    }

    /// <summary>While the player looks, incomes and bars move with every frame.</summary>
    protected override void OnUpdate()
    {
        Arrange();
        // Below its level there is no button yet that could take it.
        if (_buttonEnhanceAll.IsRunning)
            _buttonEnhanceAll.UpdateColor(GameManager.IncomeObjects.AreSeveralToEnhance() ? ButtonColor.Ocean : ButtonColor.Grey);
        // At 30 frames a second or fewer the panel leaves out this extra update of the pocket.
        if (GameMaster.Device.GetAverageFps(Time.UnscaledDelta) > LeastFpsForSmoothIncome)
            GameManager.UpdatePocket();
    }

    /// <summary>
    /// The 60 is the room above the list in Create, the 12 the grid's bottom padding and the 8 its
    /// gap between rows. Change them together, or the drawer no longer fits its rows.
    /// </summary>
    private static float HeightFor(int rows) => Look.MenuHeight + 28 + 60 + 12 + (rows * (IncomeObjectSlotBehaviour.Height + 8));

    /// <summary>Two cards beside each other; in a wide window one, and the drawer as high as it goes.</summary>
    private void Arrange()
    {
        var isWide = RootCanvasBehaviour.IsColumn;
        _grid.Columns = isWide ? 1 : 2;
        // The subtracted numbers repeat the grid's own: 12 + 12 of side padding make 24, and the
        // gap of 6 between two columns makes 30. At a width of 630 two cards get 300 each.
        _grid.CellSize = new(isWide ? Box.Width - 24 : (Box.Width - 30) / 2, isWide ? IncomeObjectSlotBehaviour.HeightInColumn : IncomeObjectSlotBehaviour.Height);
        // Who has one kind of life sees it arrive in the world above.
        SetHeight(HeightFor(_shown == 0 ? 2 : (_shown + 1) / 2));
    }

    private static FeatureLockerSwitch Locker(ButtonLoader button, string reasonTag)
    {
        // The closed face comes with a label for the level, which the locker keeps; a click on
        // that face goes to the locker instead of the button.
        var closed = Look.Closed(out var level).Fill();
        var locker = new FeatureLockerSwitch { _trueObject = new SceneObject("Open", button).Fill(), _falseObject = closed, _requairementLevel = level, _reasonTag = reasonTag };
        closed.Get<Button>()!.Clicked += locker.OnClick;
        return locker;
    }

    private static void ShowPrice(ButtonLoader button, string tag, long gems)
    {
        // The constructor leaves the label empty, so the button has no text until Setup has called
        // this.
        button.UpdateText(GameManager.Language.Get(tag), true);
        button.UpdateIcon(TextIcon.Premium);
        button.UpdatePrice(StringFormat.FormatPremiumCurrency(gems));
    }
}
