/*
 * Builds the server's features and checks, before players can call, that the content they need can
 * be read. Create makes the helpers first and hands the same instances to several features;
 * GameServer collects the schema and maps the routes from its list. Check builds a list of its
 * own, walks from each feature through its fields and forces the lazy values it meets. Program
 * runs it before the start.
 */
using System.Reflection;

namespace Tarvello.Server;

/// <summary>Everything that the server can do over HTTP. A new feature is a folder, a class and a line here.</summary>
internal static class Features
{
    /// <summary>
    /// The order counts: GameServer maps the features one after another, so what they register with
    /// Api.OnVisit runs in this order, and a path that is already taken throws.
    /// </summary>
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
            new SignIns(content),
            new KitApi(content),
            new PushMessages(),
            new Bans(),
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
            new Leaderboards(events),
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

    /// <summary>Features read their files when they are first asked. Whoever runs a server shall hear of a broken one now, and not from his players.</summary>
    /// <exception cref="InvalidDataException">Names the file, and what is wrong with it.</exception>
    public static void Check(SharedContent content)
    {
        // Compared by reference, so a helper that several features share is read once, and objects
        // that point at each other don't keep the walk going.
        var known = new HashSet<object>(ReferenceEqualityComparer.Instance);
        foreach (var feature in Create(content))
        {
            try
            {
                Read(feature);
            }
            catch (Exception error) when (error is not InvalidDataException)
            {
                // Program catches only certain types, so an error such as a KeyNotFoundException
                // is turned into one of them here.
                throw new InvalidDataException($"{content.Folder}: {feature.GetType().Name} can't use what it reads there. {error.Message}", error);
            }
        }

        void Read(object part)
        {
            if (!known.Add(part))
                return;
            foreach (var field in part.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            {
                var value = field.GetValue(part);
                // DoNotWrapExceptions lets the factory's own exception out. Inside a
                // TargetInvocationException, an InvalidDataException would miss the filter above
                // and its message would be buried. Other values are followed only if their type
                // belongs to this assembly, so null, strings and framework collections end the
                // walk.
                if (field.FieldType.IsGenericType && field.FieldType.GetGenericTypeDefinition() == typeof(Lazy<>))
                    field.FieldType.GetProperty("Value")!.GetMethod!.Invoke(value, BindingFlags.DoNotWrapExceptions, null, null, null);
                else if (value?.GetType().Assembly == typeof(Features).Assembly && value is not Delegate)
                    Read(value);
            }
        }
    }
}
