namespace TarvelLogic;

/// <summary>One of the producers that the player buys with Jules and that then earn in cycles. How many there are belongs to the run.</summary>
public sealed partial class IncomeObject : DataObject<IncomeObjectModel>, IComparable<IncomeObject>
{
    private const int LevelOfEnhancing = 4;

    private readonly Listening _listening = new();
    private Action<double>? _onCurrencyAdded;
    private Action? _onIncomeObjectCreated;
    private Action? _onEnhanceChanged;
    private Action<double>? _onWattsAdded;
    private int _currentUserLevel;

    public IncomeObject(IncomeObjectModel? model, bool dontWarnAboutMissingData = false)
        : base(model, dontWarnAboutMissingData)
    {
        _prices = new PriceList(CalculateSingleCost);
        _listening.Add(EventManager.OnGameStarted, RefreshUserLevel);
        _listening.Add(EventManager.OnBigBangDone, RefreshUserLevel);
    }

    public int Id => Data.Id;

    public Family FamilyType => (Family)Id;

    public CurrencyType IncomeCurrencyType => Data.IncomeCurrencyType;

    public long InitialAmountPerSecond => Data.InitialAmountPerSecond;

    public long InitialObjectCost => Data.InitialObjectCost;

    public float CostModifierPerAmount => Data.CostModifierPerAmount;

    public long WattsPerObject => Data.WattsPerObject;

    public float TimeForIncome => Data.TimeForIncome;

    public float SecondsBetweenOneCreation => Data.SecondsBetweenOneCreation;

    public List<int>? EnhanceSteps => Data.EnhanceSteps;

    public Requirements? Requirements => Data.Requirements;

    public int Amount
    {
        get => GameManager.Iteration.BoughtIncomeObjects?.GetValueOrDefault(Id) ?? 0;
        set
        {
            if (GameManager.Iteration.BoughtIncomeObjects is { } bought)
                bought[Id] = value;
            else
                Log.Error("Iteration, current boughtincomeobjects are null or undefined");
        }
    }

    public int EnhanceStep
    {
        get => GameManager.Iteration.EnhanceSteps?.GetValueOrDefault(Id) ?? 0;
        set
        {
            if (GameManager.Iteration.EnhanceSteps is { } steps)
                steps[Id] = value;
            else
                Log.Error("Iteration, current EnhanceSteps are null or undefined");
        }
    }

    /// <summary>
    /// The level decides whether it can be enhanced. It holds until the next start or big bang, so that no price jumps while the
    /// player looks.
    /// </summary>
    public void RefreshUserLevel() => _currentUserLevel = GameManager.PlayerOrNone?.GetCurrentLevel() ?? 0;

    public bool GetIsAbleToBeDisplayed() => Requirements?.IsUnlocked() != false;

    /// <summary>What the world panel calls it. Before any of them live, that is their family.</summary>
    public string GetKnownName() => GetLastResearch() != null ? GetCurrentName() : GetFamilyName();

    /// <summary>One short word, whatever evolution has made of them.</summary>
    public string GetFamilyName() => GameManager.Language.Get(FamilyType switch
    {
        Family.Archeans => "FAMILY_ARCHEANS",
        Family.Bacteria => "FAMILY_BACTERIA",
        Family.Animals => "FAMILY_ANIMALS",
        Family.Plants => "FAMILY_PLANTS",
        Family.Fungus => "FAMILY_FUNGI",
        Family.Protist => "FAMILY_PROTISTS",
        _ => "UNKNOWN",
    });

    /// <summary>Evolution renames it: it is called what the last research made of it.</summary>
    public string GetCurrentName() => GameManager.Language.Get(GetLastResearch()?.IncomeObjectName is { Length: > 0 } name ? name : "UNKNOWN");

    public string GetCurrentDescription() =>
        GetLastResearch()?.IncomeObjectDescription is { Length: > 0 } description ? GameManager.Language.Get(description) : "...";

    public int GetCurrentGraphicId() => GetLastResearch()?.GraphicId ?? 0;

    public long TotalWatts() => WattsPerObject * Amount;

    /// <param name="listener">Gets what a cycle earned.</param>
    public void AddListener(Action<double> listener) => _onCurrencyAdded += listener;

    /// <param name="listener">Gets the Watts that a purchase brought.</param>
    public void AddListenerOnWattsAdded(Action<double> listener) => _onWattsAdded += listener;

    public void AddListenerOnEnhanceChanged(Action listener) => _onEnhanceChanged += listener;

    public void AddListenerOnIncomeObjectCreated(Action listener) => _onIncomeObjectCreated += listener;

    public void RemoveListenerOnIncomeObjectCreated(Action listener) => _onIncomeObjectCreated -= listener;

    public void RemoveListeners()
    {
        _onCurrencyAdded = _onWattsAdded = null;
        _onIncomeObjectCreated = _onEnhanceChanged = null;
    }

    public void NotifyListeners(double amount) => _onCurrencyAdded?.Invoke(amount);

    /// <summary>The one that earns most comes first.</summary>
    public int CompareTo(IncomeObject? other)
    {
        if (ReferenceEquals(this, other))
            return 0;
        return other == null ? -1 : other.TotalAmountToGet(true, null).CompareTo(TotalAmountToGet(true, null));
    }

    protected override void Dispose(bool disposing)
    {
        _listening.End();
        base.Dispose(disposing);
    }

    /// <summary>A screen may still show it for a frame after it was replaced, so it keeps its record.</summary>
    protected override void ReleaseUnmanagedResources()
    {
    }

    private Research? GetLastResearch() => GameManager.Researches.GetLastResearchForIncomeObject(Id);
}
