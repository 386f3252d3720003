namespace Tarvello;

internal sealed class GuildsFeature : Feature
{
    public override void Load(ScriptableObjectConfigsManager authored)
    {
        GameManager.Backend.GuildShop.Refresh(RemoteRecords.Read<GuildShopModel>(FirebaseRemoteDefaultConfig.GUILD_SHOP_CONFIG));
        GameManager.Backend.GuildParty.GuildMilestones.Refresh(
            RemoteRecords.Read<NewGuildPartyMilestonesModel>(FirebaseRemoteDefaultConfig.GUILD_PARTY_MILESTONES));
    }
}
