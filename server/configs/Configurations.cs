using System.Collections.Concurrent;

namespace Tarvello.Server;

/// <summary>Serves the configuration documents that game and server share, and the overrides of remote configuration.</summary>
internal sealed class Configurations(SharedContent content) : IFeature
{
    private static readonly Dictionary<string, string> Files = new()
    {
        ["Config"] = "config",
        ["RemoteShop"] = "remote_shop",
        ["NetworkConfig"] = "network_config",
        ["VipConfig"] = "vip_config",
        ["HellMineConfig"] = "hell_mine_config",
        ["SoulOfTheGodConfig"] = "soul_config",
    };

    private readonly ConcurrentDictionary<string, string> _texts = [];

    public void Map(Api api)
    {
        api.Get("configs/getConfig", GetConfig, Access.OpenReader);
        api.Get("remoteConfig", _ => new Reply(Text("remote_config")), Access.OpenReader);
    }

    private Reply GetConfig(Call call)
    {
        if (!Files.TryGetValue(call.Fields.Text("configName"), out var file))
            throw Refusal.NotFound("There is no such configuration.");
        return new Reply(Text(file));
    }

    /// <summary>A document that nobody has written leaves every number at its default.</summary>
    private string Text(string file) => _texts.GetOrAdd(file, name => content.Text(name) ?? "{}");
}
