namespace Tarvello;

public sealed class GuildEmblemBehaviour : Component;
