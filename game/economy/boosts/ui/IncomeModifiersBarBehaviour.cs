namespace Tarvello;

/// <summary>Shows on the main screen which timed multipliers are running, and what they come to together.</summary>
public sealed class IncomeModifiersBarBehaviour : Component
{
    private const string LANGUAGE_TAG_CURRENT_MODIFIER = "CURRENT_MODIFIER_INFO";

    private readonly List<IncomeModifierSlotBehaviour> _incomeModifiers = [];

    internal readonly Template _incomeModifierPrefab = IncomeModifierSlotBehaviour.Create;
    internal readonly SceneObject _contentParent;
    internal readonly Label _currentModifierText = new("", Look.Tiny with { Size = 17, Color = Look.Gold, SmallestSize = 0 }) { FitsWidth = true };
    internal readonly CanvasGroup _currentModifier = new() { Alpha = 0 };

    private readonly CanvasGroup _all = new() { BlocksRaycasts = false };

    public IncomeModifiersBarBehaviour() => _contentParent = new SceneObject("Boosts", new Canvas(), _all, this, new Column { Spacing = 8, FitsContent = true })
    {
        new SceneObject("Total", _currentModifier)
        {
            // It may be wider than the boosts below it.
            new SceneObject("Plaque", new Panel(Look.Plaque), new Row { FitsContent = true, Padding = new Padding(9, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", _currentModifierText),
            }.Size(0, 30).At(Anchor.Left),
        }.Size(82, 30).Hidden(),
    }.Size(82, 0).At(Anchor.TopLeft, 14, -Look.TopBarHeight - 10);

    public static SceneObject Create() => new IncomeModifiersBarBehaviour()._contentParent;

    public void OnIncomeModifiersChanged()
    {
        var all = GameManager.DynamicIncomeModyfiers.GetActiveModyfiers().ToArray();
        SetupCurrentSum(all);
        foreach (var slot in _incomeModifiers)
            slot.Deactivate();
        foreach (var (index, modifier) in all.Index())
            GetSlot(index).Show(modifier);
    }

    public void SetupCurrentSum(IReadOnlyCollection<IncomeModyfier> modifiers)
    {
        var sum = modifiers.Count > 0 ? GameManager.DynamicIncomeModyfiers.GetCurrentModifier(CurrencyType.Basic, null) : 0;
        if (sum > 0)
            _currentModifierText.Text = GameManager.Language.Get(LANGUAGE_TAG_CURRENT_MODIFIER, IconStringGetter.GetCurrencyIcon(CurrencyType.Basic), sum);
        _currentModifier.Alpha = sum > 0 ? 1 : 0;
        _currentModifier.SceneObject.SetActive(sum > 0);
    }

    public IncomeModifierSlotBehaviour GetSlot(int index)
    {
        if (index < _incomeModifiers.Count)
            return _incomeModifiers[index];
        var made = _incomeModifierPrefab();
        _contentParent.Add(made);
        var slot = made.Get<IncomeModifierSlotBehaviour>()!;
        _incomeModifiers.Add(slot);
        return slot;
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnIncomeModifiersChanged, OnIncomeModifiersChanged);
        Listen(EventManager.OnBigBangDone, OnIncomeModifiersChanged);
        Listen(EventManager.OnGameStarted, OnIncomeModifiersChanged);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, MakeRoomForScreens);
        OnIncomeModifiersChanged();
        MakeRoomForScreens();
    }

    /// <summary>The icons belong to the world: an open screen has it to itself.</summary>
    private void MakeRoomForScreens() => _all.Alpha = GameMaster.PopupManager.IsAnythingOpened() ? 0 : 1;
}
