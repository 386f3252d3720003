namespace TarvelLogic;

/// <summary>Opens the loot boxes whose content the server draws.</summary>
public sealed class Lootboxes;
