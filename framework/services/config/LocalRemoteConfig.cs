using System.Globalization;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace OrrisKit;

/// <summary>
/// Takes its values from the game's own server. The last ones are kept on the device and hold until others arrive, so that a
/// game without a connection plays by the same numbers as before.
/// </summary>
public sealed class LocalRemoteConfig(ICloudServer server) : IRemoteConfigService
{
    public const string Route = "remoteConfig";
    private const string StoredKey = "remote_config_values";

    /// <summary>A text stays as it was written, also when it looks like a date.</summary>
    private static readonly JsonSerializerSettings Reading = new() { DateParseHandling = DateParseHandling.None };

    private IReadOnlyDictionary<string, object> _defaults = new Dictionary<string, object>();
    private JObject _active = [];
    private JObject? _fetched;
    private TimeSpan _timeout = TimeSpan.FromSeconds(5);

    public FetchInfo LastFetch { get; private set; } = new(FetchStatus.Pending, FetchFailureReason.None, default, default);

    public bool HasEarlierValues => _active.Count > 0;

    public bool HasNewestValues => server.RemoteValues != null;

    public Task SetSettingsAsync(TimeSpan fetchTimeout, TimeSpan minimumFetchInterval)
    {
        // Our server never throttles, so the interval needs no watching.
        _timeout = fetchTimeout;
        return Task.CompletedTask;
    }

    public Task SetDefaultsAsync(IReadOnlyDictionary<string, object> defaults)
    {
        _defaults = defaults;
        _active = Read(server.RemoteValues ?? PlayerData.LoadData(server.KeyOf(StoredKey))) ?? [];
        return Task.CompletedTask;
    }

    public async Task FetchAsync()
    {
        try
        {
            _fetched = Read((await CloudHttp.SendAsync(server, HttpMethod.Get, Route, _timeout)).Data);
            LastFetch = _fetched == null ? Failed() : new FetchInfo(FetchStatus.Success, FetchFailureReason.None, Time.UtcNow, default);
        }
        catch (HttpRequestException exception)
        {
            Log.Info("The remote values could not be fetched: " + exception.Message);
            LastFetch = Failed();
        }
    }

    public Task ActivateAsync()
    {
        if (_fetched == null)
            return Task.CompletedTask;
        _active = _fetched;
        _fetched = null;
        PlayerData.SaveData(server.KeyOf(StoredKey), _active.ToString(Formatting.None));
        return Task.CompletedTask;
    }

    public double GetDouble(string key) => Get(key) switch
    {
        string text => double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture),
        bool => throw new FormatException($"The remote value \"{key}\" is no number."),
        var number => Convert.ToDouble(number, CultureInfo.InvariantCulture),
    };

    public bool GetBool(string key) => Get(key) switch
    {
        bool value => value,
        string text => bool.Parse(text),
        _ => throw new FormatException($"The remote value \"{key}\" is neither true nor false."),
    };

    public string GetString(string key) => Convert.ToString(Get(key), CultureInfo.InvariantCulture) ?? "";

    private static FetchInfo Failed() => new(FetchStatus.Failure, FetchFailureReason.Error, Time.UtcNow, default);

    private static JObject? Read(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return null;
        try
        {
            return JsonConvert.DeserializeObject<JObject>(json, Reading);
        }
        catch (JsonException)
        {
            Log.Warning("The remote values can't be read, the earlier ones stay in force");
            return null;
        }
    }

    private object Get(string key) => _active[key] switch
    {
        null or { Type: JTokenType.Null } => _defaults[key],
        // Larger settings may be written as plain JSON; their readers expect them as text.
        JContainer nested => nested.ToString(Formatting.None),
        var value => ((JValue)value).Value!,
    };
}
