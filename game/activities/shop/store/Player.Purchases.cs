using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>The purchases whose goods are in this record.</summary>
public sealed partial class Player
{
    private const int MostKnownPurchases = 100;

    /// <summary>Their numbers in the store, the oldest first.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<string>? GrantedPurchases { get; set; }

    /// <returns>False when its goods are here already.</returns>
    internal bool TryNotePurchase(string id)
    {
        GrantedPurchases ??= [];
        if (GrantedPurchases.Contains(id))
            return false;
        if (GrantedPurchases.Count >= MostKnownPurchases)
            GrantedPurchases.RemoveAt(0);
        GrantedPurchases.Add(id);
        return true;
    }
}
