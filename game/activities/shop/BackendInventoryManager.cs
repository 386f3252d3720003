namespace TarvelLogic;

/// <summary>Fetches the server items of bought offers.</summary>
public sealed class BackendInventoryManager;
