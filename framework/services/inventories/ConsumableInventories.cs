/*
 * Listens to a user document in Firestore and passes its data to ConsumableInventory objects, one
 * for each name. GetInventory makes such an object, empty at first, and RefreshAsync joins two
 * sources: the downloaded configuration, which says what inventories there are, and the document,
 * which says what they hold. Both use the _inventories store, so a caller who asked early sees the
 * same object filled later. The remaining types describe the document and the configuration.
 */
namespace OrrisKit;

/// <summary>
/// The signed-in user's named inventories, kept in step with their document. What changes them is written elsewhere, by a
/// server. A game that has such inventories creates this once the player is signed in.
/// </summary>
public sealed class ConsumableInventories : FirestoreDocumentDataObjectListener<ConsumableInventoriesModel>
{
    private const string Tag = "[ConsumableInventories] ";

    private readonly UniqueObjectsStorage<string, ConsumableInventory> _inventories = new();
    private ConsumableInventoriesConfigurations? _configurations;

    /// <summary>
    /// The base gets null for the document when nobody is signed in. Without usable Firebase or a
    /// login the object is still made, but it logs an error and doesn't start to listen.
    /// </summary>
    public ConsumableInventories(ConsumableInventoriesConfigurations configurations)
        : base(InventoriesDocumentReference, null, true)
    {
        _configurations = configurations;
        if (!GameMaster.Firebase.IsSafeToUse)
            Log.Error("Firebase is not safe to use! Cannot create ConsumableInventories as it will listen on user document");
        else if (GameMaster.Firebase.Auth.IsLoggedIn)
            StartListenToSnapshot();
        else
            Log.Error("Firebase is not logged in! Cannot create ConsumableInventories as it require logged in user.");
    }

    /// <summary>None while nobody is signed in.</summary>
    public static DocumentReference? InventoriesDocumentReference => Firestore.MyDocuments?.Document("ConsumableInventories");

    public ConsumableInventoryModel? GetDataForInventory(string inventoryName) => Data?.Inventories?.Find(inventory => inventory.Name == inventoryName);

    /// <summary>The same object each time; it is filled as soon as its data are there.</summary>
    /// <exception cref="ArgumentException">Its slots hold nothing.</exception>
    public ConsumableInventory GetInventory(ConsumableInventoryConfiguration config)
    {
        // The first configuration of a name wins; a later one with other numbers isn't applied.
        if (_inventories.TryGetValue(config.Name, out var known))
            return known;
        var inventory = new ConsumableInventory(config, null);
        // Reached only if the constructor accepted the slot size, so a refused inventory isn't
        // stored.
        _inventories.Add(config.Name, inventory);
        return inventory;
    }

    protected override async Task RefreshAsync()
    {
        try
        {
            var manager = _configurations ?? throw new InvalidOperationException("Configurations is null!");
            var configurations = await manager.GetConfigAsync() ?? throw new InvalidOperationException("ConsumableInventoriesConfigurations is null");
            // The download may outlast this object, and _inventories is disposed with it.
            if (IsDisposed)
                return;
            foreach (var configuration in configurations.ConsumableInventoryConfigurations)
            {
                // GetInventory would throw here for a new name, and the catch below would end the
                // loop for the inventories that follow.
                if (configuration.MaxAmountPerSlot <= 0)
                {
                    Log.Error($"{Tag}{configuration.Name} is left out: its slots hold nothing");
                    continue;
                }

                var inventory = GetInventory(configuration);
                // An inventory that the document doesn't name stays as it is, empty if it is new.
                if (GetDataForInventory(configuration.Name) is { } model)
                    inventory.Refresh(model);
            }
        }
        catch (Exception exception)
        {
            Log.Info($"{Tag}Exception: {exception}");
            Log.Exception(Tag + "Exception while refreshing");
        }
    }

    protected override void ReleaseUnmanagedResources()
    {
        // A refresh that is waiting keeps its own reference in manager; one that starts later
        // fails on the null, which its catch logs.
        _configurations = null;
        base.ReleaseUnmanagedResources();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            _inventories.Dispose();
        base.Dispose(disposing);
    }
}

public sealed record ConsumableInventoriesModel
{
    public List<ConsumableInventoryModel>? Inventories { get; init; }
}

/// <summary>Downloads how the inventories are built.</summary>
public sealed class ConsumableInventoriesConfigurations : JsonConfigDownloadManager<ConsumableInventoriesConfigurationsModel>
{
    public const string ConfigName = "ConsumableInventoriesConfigurations";

    public override string GetJsonConfigName() => ConfigName;

    /// <summary>The inventories ask for it themselves.</summary>
    public override void OnDataRefreshed(ConsumableInventoriesConfigurationsModel? config)
    {
    }
}

public sealed record ConsumableInventoriesConfigurationsModel
{
    public List<ConsumableInventoryConfiguration> ConsumableInventoryConfigurations { get; init; } = [];
}

/// <summary>
/// Slots grow with the level: with InitialSlotsCount 10 and SlotsPerUpgrade 5, level 2 has 10 + 5 *
/// 2 = 20 slots.
/// </summary>
public sealed class ConsumableInventoryConfiguration
{
    public string Name = "";
    public int InitialSlotsCount;
    public int MaxAmountPerSlot;
    public int MaxUpgradeLevel;
    public int SlotsPerUpgrade;
}
