namespace TarvelLogic;

/// <summary>The stone that the player enhances for lasting effects.</summary>
public sealed class SoulOfTheGod;
