namespace Tarvello;

/// <summary>The pieces that emblems are made of.</summary>
public sealed class GuildEmblemsConfigScriptable
{
    public GuildEmblemsConfig Config { get; set; } = new();

    /// <summary>The same as JSON, the default of the remote configuration.</summary>
    public string Serialized { get => field ??= GameMaster.Serializer.Serialize(Config, false); set; }
}
