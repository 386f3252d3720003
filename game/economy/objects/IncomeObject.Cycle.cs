namespace TarvelLogic;

/// <summary>Objects earn in cycles. A shorter cycle pays as much in a second, only more often.</summary>
public sealed partial class IncomeObject
{
    private const float ShortestEnhancedCycle = 0.5f;
    private const float ShortestCycle = 0.2f;

    private double _currentTime;

    /// <summary>What the researches of this run have multiplied the income by.</summary>
    public double CurrentIncomeModifier
    {
        get => GameManager.Iteration.CurrentIncomeModifier is { } modifiers && modifiers.TryGetValue(Id, out var modifier) ? Math.Max(1, modifier) : 1;
        set
        {
            if (GameManager.Iteration.CurrentIncomeModifier is { } modifiers)
                modifiers[Id] = value;
            else
                Log.Error("Iteration, current income modifiers are null or undefined");
        }
    }

    /// <summary>Seconds of one cycle.</summary>
    public float GetTimeForIncome()
    {
        var time = TimeForIncome;
        var enhanced = Math.Max(ShortestEnhancedCycle, time - time * GetTimeModifiers());
        if (enhanced > time)
        {
            Log.Warning($"seconds are much bigger then time for income, after - TimeForIncome * {GetTimeModifiers()}returning base time for income");
            return time;
        }

        var skilled = enhanced;
        GameManager.Skills.AddModifier(ref skilled, SkillType.IncomeTimeModifier);
        if (skilled <= time)
            return Math.Max(ShortestCycle, skilled);
        Log.Warning("seconds are much bigger then time for income, after adding skills modifier for income time modifier, "
            + $"before and after : {enhanced} {skilled}");
        return time;
    }

    public float GetTimeModifiers() => GetEnhanceTimeModifier();

    /// <summary>One cycle's income before the currency's modifiers.</summary>
    public double AmountToGet() =>
        Math.Round(CurrentIncomeModifier * (InitialAmountPerSecond * Amount) * GetTimeForIncome(), MidpointRounding.ToEven);

    /// <summary>One cycle's income.</summary>
    /// <param name="withoutDynamicModifiers">Leaves out the timed multipliers.</param>
    /// <param name="forcedIncomeModyfiers">Timed multipliers to count in place of those that run now.</param>
    public double TotalAmountToGet(bool withoutDynamicModifiers, List<IncomeModyfier>? forcedIncomeModyfiers)
    {
        var amount = AmountToGet();
        GameManager.Pocket.GetCurrencyByType(IncomeCurrencyType)?.AddModifiers(ref amount, forcedIncomeModyfiers, withoutDynamicModifiers, FamilyType);
        return amount;
    }

    public double IncomePerSecond(bool withoutDynamicModifiers) => Math.Floor(TotalAmountToGet(withoutDynamicModifiers, null) / GetTimeForIncome());

    /// <summary>
    /// What a second brings as long as nothing has made the cycles shorter. Enhancing does, and each of them then pays less: a number that
    /// followed them would seem to fall.
    /// </summary>
    public double SteadyIncomePerSecond() => SteadyIncomePerSecond(Amount);

    /// <summary>The same for so many of them.</summary>
    public double SteadyIncomePerSecond(int count)
    {
        var amount = CurrentIncomeModifier * InitialAmountPerSecond * count * TimeForIncome;
        GameManager.Pocket.GetCurrencyByType(IncomeCurrencyType)?.AddModifiers(ref amount, null, false, FamilyType);
        return Math.Floor(amount / TimeForIncome);
    }

    /// <summary>Moves the cycle on. From 1 on the answer tells how many cycles are complete, and the next one begins anew.</summary>
    public float IncrementAndReturnCurrentProgress(double diff)
    {
        if (diff < 0)
        {
            Log.Info($"Difference is smaller than 0 , sts :  {Timer.ServerTimestamp()} , {Timer.Timestamp()}");
            diff = 0;
        }

        _currentTime += diff;
        var progress = Progress();
        if (progress >= 1)
            _currentTime = 0;
        return progress;
    }

    public float Progress() => (float)(_currentTime / GetTimeForIncome());

    public int SecondsLeft() => (int)Math.Ceiling(Math.Max(0, GetTimeForIncome() - _currentTime));
}
