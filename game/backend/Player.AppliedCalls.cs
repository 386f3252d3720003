using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>The calls to the server that are over: what they gave or took is in this record.</summary>
public sealed partial class Player
{
    /// <summary>Their ids, until the server knows that it may forget their answers.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<string>? AppliedCalls { get; set; }
}
