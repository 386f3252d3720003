using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>Where the player has boosted a party: each day's bears the same number on all servers.</summary>
public sealed partial class Player
{
    /// <summary>By server, the last one. Those of earlier versions stand in <see cref="BoostedParties"/> alone.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<string, int>? LastBoosts { get; set; }
}
