using Newtonsoft.Json;

namespace TarvelLogic;

public sealed partial class Player
{
    /// <summary>The timed multipliers that run, so that they come along when the record goes to the server and back.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<CurrencyType, List<IncomeModyfierModel>>? RunningBoosts { get; set; }
}
