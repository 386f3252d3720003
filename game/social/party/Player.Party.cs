using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>Where the player has boosted a party: each day's bears the same number on all servers.</summary>
public sealed partial class Player
{
    /// <summary>The last one by account, which is another on each server. Those of earlier versions stand in <see cref="BoostedParties"/> alone.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<long, int>? PartyBoosts { get; set; }
}
