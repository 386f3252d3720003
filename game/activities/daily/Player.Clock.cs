using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>What the daily tasks know of a clock that was set back.</summary>
public sealed partial class Player
{
    /// <summary>See <see cref="Tarvello.Contract.OnceADay.BehindSince"/>.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public double ClockBehindSince { get; set; }
}
