using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>
/// Named configurations that the framework's API hands out. The last copy of each stays on the device, and the server sends
/// another only when it has changed. The managers derived from <see cref="JsonConfigDownloadManager{T}"/> ask for theirs here.
/// </summary>
public static class JsonConfigs
{
    private const string NoCopy = "first_download";

    /// <summary>The call for several says it in its own way, which servers know.</summary>
    private const string NoCopyOfSeveral = "first_dwonload";

    /// <summary>On the shared queue a request can be dropped without a word.</summary>
    private const double LongestDownload = 120;

    public static StoredJsonConfig? GetStoredConfig(string configName) => GameMaster.Settings?.JsonConfigs.Find(config => config.Name == configName);

    public static void SaveStoredJsonConfig(string name, string json, string md5) => Change(name, new StoredJsonConfig { Name = name, Json = json, Md5 = md5 });

    /// <summary>Calls back once, with none when there is no configuration to be had. Each download has a queue of its own.</summary>
    public static void GetConfig<T>(string configName, Action<T?>? callback)
        where T : class =>
        Download(configName, callback, GameMaster.Serializer.Deserialize<T>, new Api());

    /// <summary>The same for a data asset, whose other fields keep what they have by themselves.</summary>
    public static void GetScriptableObjectConfig<T>(string configName, Action<T?>? callback)
        where T : class, new() =>
        Download(configName, Patience.Once<T?>(callback ?? (static _ => { }), null, LongestDownload, "The configuration " + configName), Fill<T>, GameMaster.Api);

    /// <summary>What the server says to each name, or none. Nothing of it is stored: that is the caller's.</summary>
    public static async Task<List<JsonConfigDownloadRequestResponseModel>?> DownloadConfigsAsync(IEnumerable<string> configNames)
    {
        try
        {
            var hashes = new Dictionary<string, string>();
            foreach (var name in configNames)
                hashes.Add(name, GetStoredConfig(name)?.Md5 is { Length: > 0 } md5 ? md5 : NoCopyOfSeveral);
            var answer = new TaskCompletionSource<ApiResponseModel?>();
            new JsonConfigsDownloadRequest(hashes.Keys, hashes.Values).Send((body, status) => answer.TrySetResult(status == HttpResponseStatus.Ok ? body : null));
            if (await answer.Task.Within(LongestDownload, "The server of the configurations") is not { } reply)
                return null;
            return reply.GetData<List<JsonConfigDownloadRequestResponseModel>>() ?? throw new FormatException("List of results is null");
        }
        catch (Exception exception)
        {
            Log.Info("GetConfigsAsync error: " + exception.Message);
            Log.Exception("GetConfigsAsync Exception!");
            return null;
        }
    }

    private static void Download<T>(string configName, Action<T?>? callback, Func<string, T?> read, Api queue, bool isSecondTry = false)
        where T : class
    {
        var stored = GetStoredConfig(configName);
        new JsonConfigDownloadRequest(configName, stored?.Md5 is { Length: > 0 } md5 ? md5 : NoCopy).Send((body, status) =>
        {
            var reply = status == HttpResponseStatus.Ok ? body?.GetData<JsonConfigDownloadRequestResponseModel>() : null;
            T? config = null;
            if (reply is { Status: GetConfigRequestStatus.Fresh })
            {
                if (stored == null)
                {
                    Log.Exception("StoredJsonConfig is null, but received status is FRESH", forceSend: true);
                }
                else if ((config = read(stored.Json)) == null && !isSecondTry)
                {
                    // The server would call the damaged copy fresh for ever.
                    Change(configName, null);
                    Download(configName, callback, read, queue, isSecondTry: true);
                    return;
                }
            }
            else if (reply is { Status: GetConfigRequestStatus.Downloaded, Json: { } json })
            {
                SaveStoredJsonConfig(configName, json, reply.Md5 ?? "");
                config = read(json);
            }
            else if (status == HttpResponseStatus.Ok)
            {
                Log.Exception("Unknown GetJsonConfig response status", forceSend: true);
            }

            callback?.Invoke(config);
        }, queue);
    }

    private static T? Fill<T>(string json)
        where T : class, new()
    {
        try
        {
            var asset = new T();
            JsonConvert.PopulateObject(json, asset);
            return asset;
        }
        catch (Exception exception)
        {
            Log.Exception($"{typeof(T).Name} can't be filled: {exception}");
            return null;
        }
    }

    private static void Change(string name, StoredJsonConfig? copy)
    {
        if (GameMaster.Settings is not { } settings)
            return;
        var configs = settings.JsonConfigs;
        var old = configs.FindLastIndex(config => config.Name == name);
        if (old >= 0)
            configs.RemoveAt(old);
        if (copy != null)
            configs.Add(copy);
        settings.SaveJsonConfigs(configs);
    }
}

public enum GetConfigRequestStatus
{
    Unknown = 0,
    Downloaded = 1,

    /// <summary>The copy on the device is the newest.</summary>
    Fresh = 2,
}

public sealed record JsonConfigDownloadRequestResponseModel
{
    public GetConfigRequestStatus Status { get; init; }

    public string? Json { get; init; }

    public string? Md5 { get; init; }
}

/// <summary>The configuration that would list the servers to choose from; this game has one.</summary>
public static class AvailableServers
{
    public const string JsonConfigName = "AvailableServersJsonConfig";
}

public sealed record AvailableServersModel
{
    public List<string> Servers { get; init; } = [];
}
