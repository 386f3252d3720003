namespace TarvelLogic;

/// <summary>Enhancing costs nothing but enough objects. It makes the next ones cheaper and lets them earn more often.</summary>
public sealed partial class IncomeObject
{
    /// <summary>So many show what an enhancement is worth: the very next one may cost as much as before.</summary>
    public const int Flock = 25;

    public bool IsEnhanceActive() => _currentUserLevel >= LevelOfEnhancing && EnhanceSteps != null;

    public bool IsMaxEnhanceLevelReached() => IsEnhanceActive() && EnhanceStep >= EnhanceSteps!.Count;

    /// <summary>Objects bought since the last step.</summary>
    public int GetEnhanceValue()
    {
        if (!IsEnhanceActive() || IsMaxEnhanceLevelReached())
            return 0;
        var value = Amount;
        for (var i = 0; i < EnhanceStep; i++)
            value -= EnhanceSteps![i];
        return value;
    }

    /// <summary>Objects that the next step asks for.</summary>
    public int GetEnhanceMilestone() => !IsEnhanceActive() || IsMaxEnhanceLevelReached() ? 0 : EnhanceSteps![EnhanceStep];

    /// <summary>So many have to be there for the next step.</summary>
    public int GetAmountToEnhance() => Amount - GetEnhanceValue() + GetEnhanceMilestone();

    public float GetEnhanceProgress()
    {
        if (!IsEnhanceActive())
            return 0;
        return IsMaxEnhanceLevelReached() ? 1 : (float)GetEnhanceValue() / GetEnhanceMilestone();
    }

    public bool IsAbleToBeEnhanced() => IsEnhanceActive() && !IsMaxEnhanceLevelReached() && GetEnhanceProgress() >= 1;

    public void Enhance()
    {
        if (!IsAbleToBeEnhanced())
            return;
        GameManager.Player.NumberOfEnhances++;
        EnhanceStep++;
        _onEnhanceChanged?.Invoke();
    }

    public int GetCurrentEnhanceStep() => EnhanceStep;

    /// <summary>What the last enhancement takes off the price of the next <see cref="Flock"/> objects, in percent.</summary>
    public int GetEnhanceSaving()
    {
        var (before, now) = (0.0, 0.0);
        for (var amount = Amount; amount < Amount + Flock; amount++)
        {
            before += CalculateSingleCost(amount, EnhanceStep - 1);
            now += CalculateSingleCost(amount, EnhanceStep);
        }

        return (int)((1 - (now / before)) * 100);
    }

    /// <summary>The share by which cycles are shorter.</summary>
    public float GetEnhanceTimeModifier()
    {
        if (!IsEnhanceActive())
            return 0;
        var sum = 0f;
        for (var i = EnhanceStep; i > 0; i--)
            sum += GameManager.Config.ModifierPerEnhanceStep;
        return sum;
    }

    public int GetEnhanceTimePercentOff() => (int)(GetEnhanceTimeModifier() * 100);
}
