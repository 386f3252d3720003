using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tarvello;

namespace TarvelLogic;

/// <summary>Numbers other than these pass through unchanged. Only <see cref="Ok"/> is success.</summary>
public enum ResponseStatus
{
    Ok = 200,
    Unauthorized = 403,

    /// <summary>The player's level is too low; the result says which one it takes.</summary>
    LevelRequired = 412,
    Error = 500,
}

/// <summary>
/// The envelope of every answer. Beside the result of the call it may carry fresh records of the player's state;
/// each of them is complete and replaces the one held, whatever the status says.
/// </summary>
public sealed class RequestResponse
{
    [JsonProperty("status")] public ResponseStatus Status { get; set; }

    /// <summary>The result as text: JSON in a text, or a bare value such as a user id or "true".</summary>
    [JsonProperty("data")] public string? RawData { get; set; }

    [JsonProperty("error")] public string? Error { get; set; }

    /// <summary>Server time in seconds since 1970, in every answer.</summary>
    [JsonProperty("serverTimestamp")] public double Timestamp { get; set; }

    /// <summary>Shown to the player instead of finishing the call.</summary>
    [JsonProperty("alert")] public string? Alert { get; set; }

    [JsonProperty("user")] public UserModel? User { get; set; }
    [JsonProperty("eventsCalendar")] public List<CalendarEventModel>? EventsCalendar { get; set; }
    [JsonProperty("hellMine")] public HellMineModel? HellMine { get; set; }

    /// <summary>Granted on the device at once, so it comes once and only with success.</summary>
    [JsonProperty("reward")] public RewardModel? Reward { get; set; }

    [JsonProperty("guild")] public GuildModel? Guild { get; set; }
    [JsonProperty("gluttony")] public GluttonyModel? Gluttony { get; set; }
    [JsonProperty("eventsProgress")] public EventsProgressModel? EventProgress { get; set; }
    [JsonProperty("isAccountDeleted")] public bool IsAccountDeleted { get; set; }

    /// <summary>Records by name that need no member here: the feature that sends one and the one that takes it know it.</summary>
    [JsonExtensionData] public IDictionary<string, JToken>? Others { get; set; }
}
