namespace Tarvello;

/// <summary>The channel of the player's own guild.</summary>
public sealed class GuildChat : IChatInterface;
