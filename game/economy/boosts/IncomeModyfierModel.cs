using Newtonsoft.Json;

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

    /// <summary>Its time was up once. A clock that is set back does not begin it anew.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public bool IsOver { get; set; }

    public int Id { get; set; }
}
