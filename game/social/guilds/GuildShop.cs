namespace TarvelLogic;

public sealed class GuildShop(GuildShopModel? model, bool dontWarnAboutMissingData) : DataObject<GuildShopModel>(model, dontWarnAboutMissingData);

public sealed class GuildShopConfig
{
    /// <summary>The offers as JSON, the default of the remote configuration.</summary>
    public string SerializedGuildShopModel { get; set; } = "";
}
