/*
 * Gives the tests short calls for what players do with guilds: connect under a name, found a
 * guild, ask a route, donate. Each call returns the raw reply, and Guild or Guilds turn its JSON
 * into models for the assertions. JoinAsync comes first, because the other calls need the client
 * it returns.
 */
using Newtonsoft.Json;
using TarvelLogic;

namespace Tarvello.Server.Tests.Guilds;

/// <summary>Players of one server, and what they say to each other's guilds.</summary>
internal static class GuildWorld
{
    public const string Emblem = """{"B":501,"S":511,"F":531}""";
    public const string Open = """{"IsFreeToJoin":true,"MinLevel":0}""";
    public const string Closed = """{"IsFreeToJoin":false,"MinLevel":0}""";

    public static async Task<GameClient> JoinAsync(this ServerProcess server, string name, string? network = null)
    {
        var player = await GameClient.ConnectAsync(server, "device of " + name, network);
        await player.PostAsync("users/changeNick", ("nick", name));
        return player;
    }

    public static Task<RequestResponse> FoundAsync(this GameClient player, string name, string settings = Open) => player.PostAsync("/users/guilds/newCreate/",
        ("guildName", name), ("description", "We found it."), ("settings", settings), ("emblem", Emblem), ("tag", "TAG"));

    /// <summary>
    /// A route containing "users/" goes out as it stands, any other is put under users/guilds/, so
    /// "join" becomes users/guilds/join. Without further arguments one pair is still sent, x with
    /// an empty value.
    /// </summary>
    public static Task<RequestResponse> AskAsync(this GameClient player, string route, string field = "x", string? value = "") =>
        player.GetAsync(route.Contains("users/") ? route : "users/guilds/" + route, (field, value ?? ""));

    public static Task<RequestResponse> DonateAsync(this GameClient player, bool isExtra = false) => player.PostAsync("users/guilds/donate/", ("isBoosted", isExtra ? "True" : "False"));

    public static async Task<GuildModel?> GuildAsync(this GameClient player)
    {
        // Logs in anew to learn the guild the server has now; a player without one gives null.
        var id = (await player.LogInAsync()).GuildId;
        return id == "" ? null : (await player.AskAsync("get", "guildId", id)).Guild();
    }

    public static GuildModel Guild(this RequestResponse reply) => JsonConvert.DeserializeObject<GuildModel>(reply.RawData!)!;

    public static List<MiniGuildModel> Guilds(this RequestResponse reply) => JsonConvert.DeserializeObject<List<MiniGuildModel>>(reply.RawData!)!;

    public static IEnumerable<string> Names(this GuildModel guild) => guild.Members.Select(member => member.NickName);
}
