namespace TarvelLogic;

/// <summary>Remembers the emblems of the guilds that were shown.</summary>
public sealed class GuildEmblems
{
    public void ClearCache() { }
}

public sealed class GuildEmblemModel;
