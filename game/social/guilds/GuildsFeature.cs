namespace Tarvello;

internal sealed class GuildsFeature : Feature
{
    private Beat _search = new(10);

    public GuildsFeature()
    {
        Carried.On<GuildModel>("guild", static guild => GameManager.Backend.Guilds.Refresh(guild));
        OpenCalls.OnAnswer("/users/guilds/newCreate/", Guilds.TakeFounding);
        OpenCalls.OnAnswer("users/guilds/donate/", Guilds.TakeDonation);
    }

    public override void Tick(double now)
    {
        var guilds = GameManager.Backend.Guilds;
        guilds.Follow();
        if (guilds is { IsInGuild: true, MyGuild: null } && _search.IsDue(now))
            guilds.FindOwn();
    }

    public override void Load(ScriptableObjectConfigsManager authored)
    {
        GameManager.Backend.GuildShop.Refresh(RemoteRecords.Read<GuildShopModel>(FirebaseRemoteDefaultConfig.GUILD_SHOP_CONFIG));
        GameManager.Backend.GuildParty.GuildMilestones.Refresh(
            RemoteRecords.Read<NewGuildPartyMilestonesModel>(FirebaseRemoteDefaultConfig.GUILD_PARTY_MILESTONES));
    }
}
