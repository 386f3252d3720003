namespace TarvelLogic;

/// <summary>Writes to those who run the game.</summary>
public sealed class Support;
