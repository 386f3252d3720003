/*
 * Fills a data folder with players and guilds in bulk, and hands out clients that log in as these
 * players. Everything about a player follows from his number: it gives a device name, the device's
 * key gives the user id, so a benchmark can meet a stored player without looking him up. FillAsync
 * runs a server on the folder and writes through its database: first the players in batches, then
 * the guilds made of them, and last the long stats, which replace those in profiles already
 * stored.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server;
using Tarvello.Server.Tests;

namespace Tarvello.Benchmarks;

/// <summary>A server that has been open for years: it is filled in bulk, because nobody waits for 100,000 players to come by themselves.</summary>
internal static class StoredPlayers
{
    /// <summary>
    /// Numbers from 0 to 99,999 are stored; a higher one still gets a user id, but no rows.
    /// </summary>
    public const int Count = 100_000;

    public const int Guilds = 10_000;
    private const int MembersEach = 20;

    /// <summary>Of those who are only stored. The ones who come upload 100 kB.</summary>
    private static readonly string Save = $$"""{"Experience":1,"Padding":"{{new string('x', 20_000)}}"}""";

    private const string Stats = """{"Clicks":12345,"Researches":67}""";

    /// <summary>The first players have the longest that anybody can make others load.</summary>
    public const int Boasters = 50;

    /// <summary>
    /// Entries "0":1 to "199":1, together 1,491 characters of JSON.
    /// </summary>
    public static readonly string LongStats = "{" + string.Join(',', Enumerable.Range(0, 200).Select(i => $"\"{i}\":1")) + "}";

    /// <summary>He has his account already, and a home of his own.</summary>
    public static GameClient Player(ServerProcess server, int number) =>
        new(server, Device(number)) { UserId = UserOf(number), Network = $"10.{number >> 16}.{(number >> 8) & 255}.{number & 255}" };

    public static string UserOf(int number) => Identity.FirstUserOf(Identity.KeyOf(Device(number)));

    public static async Task FillAsync(string folder)
    {
        // The inserts below create only their own temporary table, so they count on the started
        // server for all the others.
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder });
        // Sorted by user id, so the rows arrive in ascending order of user instead of in the order
        // of the numbers.
        var players = Enumerable.Range(0, Count).Select(number => new { User = UserOf(number), Device = Identity.KeyOf(Device(number)), Name = $"P{number}" })
            .OrderBy(player => player.User, StringComparer.Ordinal);
        foreach (var part in players.Chunk(5000))
        {
            server.Database.Write((store, _) =>
            {
                // The temporary table may still be there from the batch before. Without the delete
                // its players would be inserted a second time.
                store.Run("create temp table if not exists part (user text, device text, name text); delete from part");
                // A whole batch travels as one JSON parameter, and json_each turns it into rows.
                // The names after ->> must match the properties of the anonymous type above.
                store.Run("insert into part select value ->> 'User', value ->> 'Device', value ->> 'Name' from json_each($1)",
                    JsonConvert.SerializeObject(part));
                store.Run("insert into users select user, json_object('User', json_object('UserId', user, 'NickName', name), 'Experience', 1), 1 from part");
                store.Run("""insert into profiles select user, '', 0, json_object('UserId', user, 'NickName', name), $1, $1 from part""", Stats);
                store.Run("insert into presence select user, substr(user, 1, 4), 3, 0 from part");
                store.Run("insert into saves select user, 1, 0, 0, $1 from part", Save);
                store.Run("insert into devices select device, user from part");
                store.Run("insert into sign_ins (device, id, token, valid_until) select device, user, device, 2e9 from part");
                store.Run("insert into scores select 'experience', user, 1 from part");
            });
        }
        AddGuilds(server);
        var boasters = JsonConvert.SerializeObject(Enumerable.Range(0, Boasters).Select(UserOf));
        server.Database.Write((store, _) =>
        {
            // Has to come after the batches, since an update changes only rows that exist. Numbers
            // 0 to 49 get the long stats in both columns.
            store.Run("update profiles set stats = $1, yesterday_stats = $1 where user in (select value from json_each($2))", LongStats, boasters);
        });
    }

    /// <summary>All are full. Their names come from few words, so that a search finds many.</summary>
    private static void AddGuilds(GameServer server)
    {
        string[] words = ["Tidepool", "Giants", "Owls", "Mild", "Clover", "Night", "Fire", "Дом", "恐竜", "Club"];
        foreach (var part in Enumerable.Range(0, Guilds).Chunk(1000))
        {
            server.Database.Write((store, _) =>
            {
                foreach (var number in part)
                {
                    // Guild n takes 20 numbers in a row from n * 20, wrapping at Count. 10,000
                    // guilds need 200,000 places, so each player is in two: guilds 0 and 5000 both
                    // hold players 0 to 19. The first member leads.
                    var members = Enumerable.Range(0, MembersEach).Select(i => UserOf(((number * MembersEach) + i) % Count)).ToList();
                    // The last two digits choose the words and the whole number keeps the name
                    // unique: 1234 becomes "Clover Mild 1234".
                    var name = $"{words[number % 10]} {words[number / 10 % 10]} {number}";
                    var donations = members.ConvertAll(member => new GuildDonateModel { MemberId = member, Exp = 1000 });
                    var guild = new Tarvello.Server.Guild { Id = GuildOf(number), Name = name, Description = new string('d', 299), LeaderId = members[0], MemberIds = members, Donations = donations };
                    var mini = new MiniGuildModel { GuildId = guild.Id, Name = name, Description = guild.Description, MembersCount = MembersEach, Settings = guild.Settings };
                    // The values go by position, so they must follow the order of the table's
                    // columns. The guild's number fills two of them.
                    store.Run("insert into guilds values ($1, $2, 1, $3, $4, $5, $6, $5, $7)", guild.Id, JsonConvert.SerializeObject(guild), guild.LeaderId, name.ToLowerInvariant(),
                        number, number % 3, JsonConvert.SerializeObject(mini));
                }
            });
        }
    }

    public static string GuildOf(int number) => $"guild{number}";

    /// <summary>
    /// Stored rows and clients both start from this text; if they differed, a client would come
    /// with a device that has no account.
    /// </summary>
    public static string Device(int number) => $"stored device {number}";
}
