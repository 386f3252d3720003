namespace Tarvello;

/// <summary>The pieces that emblems are made of.</summary>
public sealed class GuildEmblemsConfigScriptable;
