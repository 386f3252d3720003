using System.Collections;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>The world panel: here the player buys and enhances what earns for him.</summary>
public sealed class IncomeObjectsPanelBehaviour : MinimizablePopup
{
    private const double LeastFpsForSmoothIncome = 30;

    private readonly SortedDictionary<int, IncomeObjectSlotBehaviour> _slots = [];

    internal Template _incomeObjectSlotPrefab = IncomeObjectSlotTemplate.Create;
    internal SceneObject _contentParent = null!;

    /// <summary>Shown while there is no life yet.</summary>
    internal SceneObject _noSlot = null!;

    /// <summary>Closes the list while there are families that only researches bring.</summary>
    internal SceneObject _moreLife = null!;

    internal FeatureLockerSwitch _featureLockerMaxAll = null!;
    internal FeatureLockerSwitch _featureLockerEnhanceAll = null!;
    internal ButtonLoader _buttonMaxAll = null!;
    internal ButtonLoader _buttonEnhanceAll = null!;

    public override void Setup(object? parameter)
    {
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

        _noSlot.SetActive(shown == 0);
        _moreLife.SetActive(shown > 0 && shown < all.Count);
    }

    public IncomeObjectSlotBehaviour GetSlot(int index)
    {
        if (_slots.TryGetValue(index, out var known))
            return known;
        var made = _incomeObjectSlotPrefab();
        _contentParent.Add(made);
        made.SiblingIndex = _slots.Keys.Count(before => before < index);
        return _slots[index] = made.Get<IncomeObjectSlotBehaviour>()!;
    }

    public void ShowResearches() => GameMaster.PopupManager.Show(PopAbleType.Researches);

    public void OnClickMaxAll()
    {
        GameManager.IncomeObjects.MaxAll();
        StartRoutine(RefreshSlots());
    }

    public void OnClickEnhanceAll()
    {
        GameManager.IncomeObjects.EnhanceAll();
        StartRoutine(RefreshSlots());
    }

    /// <summary>One row a frame, so that no frame is late.</summary>
    public IEnumerator RefreshSlots()
    {
        yield return Wait.EndOfFrame;
        foreach (var slot in _slots.Values)
        {
            yield return Wait.EndOfFrame;
            slot.StatisticSetup();
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnResearchesStateChanged, SetSlots);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
    }

    /// <summary>While the player looks, incomes and bars move with every frame.</summary>
    protected override void OnUpdate()
    {
        if (GameMaster.Device.GetAverageFps(Time.UnscaledDelta) > LeastFpsForSmoothIncome)
            GameManager.UpdatePocket();
    }

    private static void ShowPrice(ButtonLoader button, string tag, long gems)
    {
        button.UpdateText(GameManager.Language.Get(tag), true);
        button.UpdateIcon(TextIcon.Premium);
        button.UpdatePrice(StringFormat.FormatPremiumCurrency(gems));
    }
}
