namespace TarvelLogic;

public sealed class Guild(GuildModel? model) : DataObject<GuildModel>(model)
{
    private Inventory? _inventory;

    /// <summary>What the guild owns together.</summary>
    public Inventory Inventory => _inventory ??= new Inventory
    {
        ItemIdToAmount = Data.Inventory?.ItemIdToAmount,
        ItemIdToValidityTimestamp = Data.Inventory?.ItemIdToValidityTimestamp,
    };

    public double GetTotalSkillValue(GuildSkillType type) => 0;

    protected override void OnDataRefreshed()
    {
        _inventory = null;
        GameManager.Items.ClearCached();
    }
}
