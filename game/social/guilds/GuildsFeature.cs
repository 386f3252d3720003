namespace Tarvello;

internal sealed class GuildsFeature : Feature
{
    public GuildsFeature() => Carried.On<GuildModel>("guild", static guild => GameManager.Backend.Guilds.MyGuild?.Refresh(guild));

    public override void Load(ScriptableObjectConfigsManager authored)
    {
        GameManager.Backend.GuildShop.Refresh(RemoteRecords.Read<GuildShopModel>(FirebaseRemoteDefaultConfig.GUILD_SHOP_CONFIG));
        GameManager.Backend.GuildParty.GuildMilestones.Refresh(
            RemoteRecords.Read<NewGuildPartyMilestonesModel>(FirebaseRemoteDefaultConfig.GUILD_PARTY_MILESTONES));
    }
}
