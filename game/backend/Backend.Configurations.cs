namespace TarvelLogic;

/// <summary>
/// The documents that the server keeps by name. A copy on the device answers at once while a fresh one is fetched, and
/// stands in when there is no connection.
/// </summary>
public sealed partial class Backend
{
    private const double MIN_SECONDS_BETWEEN_CONFIGS_REFRESH = 300;

    private static readonly Dictionary<ConfigType, string> DocumentNames = new()
    {
        [ConfigType.Config] = "Config",
        [ConfigType.RemoteShop] = "RemoteShop",
        [ConfigType.NetworkConfig] = "NetworkConfig",
        [ConfigType.VipConfig] = "VipConfig",
        [ConfigType.SoulOfTheGod] = "SoulOfTheGodConfig",
        [ConfigType.HellMine] = "HellMineConfig",
    };

    private readonly Dictionary<ConfigType, (object Document, double FetchedAt)> _configs = [];

    public enum ConfigType
    {
        Config = 0,
        RemoteShop = 1,
        NetworkConfig = 3,
        VipConfig = 5,
        HellMine = 6,
        SoulOfTheGod = 7,
    }

    /// <param name="onFinish">Called once, within this call or later; with none when the document can't be had.</param>
    public async void GetConfiguration<T>(ConfigType type, Action<T?>? onFinish) where T : class
    {
        if (_configs.TryGetValue(type, out var held) && Timer.ServerTimestamp() <= held.FetchedAt + MIN_SECONDS_BETWEEN_CONFIGS_REFRESH)
        {
            onFinish?.Invoke((T)held.Document);
            return;
        }

        // The game's own server always answers, and its authors may have changed the document since the last start.
        var stored = (T?)held.Document ?? (GameHost.NamedServer == null ? null : Load<T?>(type.ToString(), null));
        if (stored != null)
        {
            onFinish?.Invoke(stored);
            await FetchAsync<T>(type);
            return;
        }

        T? fetched;
        // While the game loads, there is nothing to tap anyway.
        using (GameManager.IsPlaying ? InputBlocker.While() : null)
            fetched = await FetchAsync<T>(type);
        onFinish?.Invoke(fetched);
    }

    private async Task<T?> FetchAsync<T>(ConfigType type) where T : class
    {
        var fetched = await new GetConfigRequest(DocumentNames[type]).AskAsync<T>();
        if (fetched == null)
            return null;
        _configs[type] = (fetched, Timer.ServerTimestamp());
        Save(fetched, type.ToString());
        return fetched;
    }
}
