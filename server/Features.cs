namespace Tarvello.Server;

/// <summary>Everything that the server can do over HTTP. A new feature is a folder, a class and a line here.</summary>
internal static class Features
{
    public static IReadOnlyList<IFeature> Create(SharedContent content)
    {
        var items = new ItemCatalogue(content);
        var levels = new PlayerLevels(content);
        var skills = new SkillBounds(content);
        var guilds = new Guilds(content);
        var events = new Events(content, items);
        var parties = new GuildParties(guilds, items, new RemoteValues(content), content);
        return
        [
            new ServerProof(),
            new Accounts(),
            new Profiles(items),
            new CloudSaves(new SavedItems(content)),
            new Configurations(content),
            new Purchases(content, items),
            new LootBoxes(content, items),
            new Coupons(content, items),
            new Workshop(content, items),
            new DailyLogin(),
            new DailyTasks(content, events, items),
            new Mines(content, items, skills, events),
            new Scores(content),
            new Leaderboards(),
            new EventCounters(),
            new EventBasics(events, parties, items, content),
            new SpinEvents(events),
            new CardEvents(events),
            new ShopEvents(events),
            new CraftEvents(events, guilds, items),
            new MiniGameEvents(events),
            new SoulOfTheGod(content, items, skills),
            new Glutton(content, items, levels),
            new ChatReports(levels, content),
            new GuildChats(guilds),
            new GuildMembership(guilds, levels),
            new GuildOffice(guilds, content, items, new RemoteValues(content)),
            new GuildDonations(guilds, content),
            new GuildInvitations(guilds),
            parties,
            new Mailboxes(guilds, items, content),
            new GuildShops(guilds, items, content),
            new Friendships(content),
            new Blessings(content),
        ];
    }
}
