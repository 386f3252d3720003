using OrrisKit.InventoryModule;

namespace TarvelLogic;

/// <summary>The logged-in player as the server knows him.</summary>
public sealed class User : DataObject<UserModel>
{
    private bool _isUpdateEventEnabled = true;
    private Player? _save;
    private Inventory<ServerItem>? _inventory;

    public User(UserModel? model)
        : base(model) => OnDataRefreshed();

    public string GuildId => Data.GuildId;

    public string NickName => Data.NickName;

    /// <summary>The player record that was uploaded last, as text.</summary>
    public string Save => Data.Save;

    /// <summary>The items that the server keeps; the game only reads them.</summary>
    public Inventory<ServerItem>? Inventory => _inventory ??= new Inventory<ServerItem>(
        "ServerInventory",
        new OrrisKit.DataModels.InventoryModel
        {
            ItemIdToAmount = Data.Inventory.ItemIdToAmount,
            ItemIdToValidityTimestamp = Data.Inventory.ItemIdToValidityTimestamp,
        },
        static (id, amount, _) => Item.Create(amount, id) is { } item ? new ServerItem(item) : null);

    public Player? GetSave() => BackendHelpers.Get(ref _save, Save);

    public bool IsInGuild() => !string.IsNullOrEmpty(GuildId);

    public bool IsUserBanned() => Data.IsBanned && !Data.IsUnbanned;

    /// <summary>Off while a call refreshes the user that nobody needs to hear of.</summary>
    public void EnableUpdateEvent(bool enabled) => _isUpdateEventEnabled = enabled;

    protected override void OnDataRefreshed()
    {
        _save = null;
        _inventory = null;
        if (_isUpdateEventEnabled)
            EventManager.OnUserRefreshed?.Invoke();
    }
}
