namespace Tarvello.Server;

/// <summary>Everything that the server can do over HTTP. A new feature is a folder, a class and a line here.</summary>
internal static class Features
{
    public static IReadOnlyList<IFeature> Create(SharedContent content)
    {
        var items = new ItemCatalogue(content);
        var guilds = new Guilds(content);
        return
        [
            new Accounts(),
            new Profiles(items),
            new CloudSaves(),
            new Configurations(content),
            new Purchases(content, items),
            new LootBoxes(content, items),
            new Coupons(content, items),
            new Workshop(content, items),
            new DailyLogin(),
            new DailyTasks(content),
            new Scores(content),
            new EventCounters(),
            new GuildMembership(guilds, new PlayerLevels(content)),
            new GuildOffice(guilds, content, items, new RemoteValues(content)),
            new GuildDonations(guilds),
            new GuildInvitations(guilds),
        ];
    }
}
