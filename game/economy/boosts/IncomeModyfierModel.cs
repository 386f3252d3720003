namespace TarvelLogic;

/// <summary>A timed income multiplier.</summary>
public sealed class IncomeModyfierModel
{
    public CurrencyType CurrType { get; set; }

    /// <summary>The share that is added to the income.</summary>
    public float Mul { get; set; }

    /// <summary>Seconds that it lasts.</summary>
    public double D { get; set; }

    public double ClaimTs { get; set; }
    public int Id { get; set; }
}
