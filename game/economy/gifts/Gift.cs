using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>A gift that flies over the world now and then.</summary>
public class Gift
{
    /// <summary>Prepared when it is first shown and paid at that value. It never enters the save.</summary>
    [JsonIgnore]
    public Reward? CachedReward { get; set; }

    public int Id { get; set; }
    public Reward? OfferedItems { get; set; }
    public bool IsContainingBasicCurrency { get; set; }
    public int SecondsOfIncomeToAdd { get; set; }
    public bool IsAvailableX5 { get; set; }
    public Requirements? Requirement { get; set; }
}
