namespace Tarvello;

/// <summary>The pieces that emblems are made of.</summary>
public sealed class GuildEmblemsConfigScriptable
{
    /// <summary>The same as JSON, the default of the remote configuration.</summary>
    public string Serialized { get; set; } = "";
}
