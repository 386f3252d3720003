using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>The purchases whose goods are in this record.</summary>
public sealed partial class Player
{
    private const int MostKnownPurchases = 100;

    /// <summary>Their numbers in the store, the oldest first.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<string>? GrantedPurchases { get; set; }

    internal bool HasPurchase(string id) => GrantedPurchases?.Contains(id) == true;

    /// <returns>False when its goods are here already.</returns>
    internal bool TryNotePurchase(string id)
    {
        if (HasPurchase(id))
            return false;
        GrantedPurchases ??= [];
        if (GrantedPurchases.Count >= MostKnownPurchases)
            GrantedPurchases.RemoveAt(0);
        GrantedPurchases.Add(id);
        return true;
    }
}
