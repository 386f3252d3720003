namespace Tarvello;

public sealed partial class Settings
{
    private readonly Setting<bool> _storeNotice = new("store_notice_accepted", false);

    /// <summary>The player knows what kind of store this is.</summary>
    public bool IsStoreNoticeAccepted { get => _storeNotice.Value; set => _storeNotice.Value = value; }
}
