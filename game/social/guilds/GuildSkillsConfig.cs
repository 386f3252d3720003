namespace TarvelLogic;

/// <summary>The values of the guild skills, taken from the current network configuration.</summary>
public sealed class GuildSkillsConfig;
