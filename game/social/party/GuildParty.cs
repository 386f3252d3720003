namespace TarvelLogic;

/// <summary>The party that a guild cooks for together.</summary>
public sealed class GuildParty
{
    public NewGuildPartyMilestones GuildMilestones { get; } = new(null, true);

    /// <summary>The player has boosted the current party.</summary>
    public bool IsBoosted => false;

    public void BoostParty() { }
}

public sealed class GuildPartyLogLine;
