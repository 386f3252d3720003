using Newtonsoft.Json;

namespace TarvelLogic;

public sealed partial class Player
{
    /// <summary>What absences earned and he did not claim yet. It is saved together with the balance that a claim raises.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public double UnclaimedIncome { get; set; }

    /// <summary>What the best of these absences earned.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public double LargestUnclaimedIncome { get; set; }

    /// <summary>For how long these absences earned together.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public double UnclaimedSeconds { get; set; }

    /// <summary>When a video last multiplied what an absence earned.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public double MultipliedIncomeTs { get; set; }
}
