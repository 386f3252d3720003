using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>
/// What players share has few places: lines in the chat, entries in rankings and lists, a popular player's mailbox. Accounts cost nothing
/// and networks do, so the places are counted for each network, and newcomers take none with what only their own save says. Nobody
/// loses sight of those whom he knows: his household, his friends and his guild. Where few play, all see each other.
/// </summary>
internal static class FairShares
{
    /// <summary>Of a ranking, or of the list of guilds.</summary>
    public const int PlacesInList = 3;

    /// <summary>Of the fifty that the chat for everybody holds.</summary>
    public const int LinesInChat = 10;

    /// <summary>That lie unanswered in one mailbox.</summary>
    public const int OpenInvitations = 5;

    /// <summary>Fewer players than that share a network because they live together.</summary>
    private const int Household = 20;

    /// <summary>On a server with fewer players than that, all know each other.</summary>
    private const int Village = 40;

    /// <summary>Of a list that is shown. Whoever has buried all others deeper than this is a matter for the server's owner.</summary>
    public const int MostLookedThrough = 5000;

    /// <summary>The network that the server saw this player in last; empty when it doesn't know.</summary>
    public static string NetworkOf(SqliteConnection store, string user) =>
        store.Value<string>("select network from presence where user = $1", user) ?? "";

    /// <summary>Those who share it know each other.</summary>
    public static bool IsHousehold(SqliteConnection store, string network) =>
        store.Value<long>("select count(*) from (select 1 from presence where network = $1 limit $2)", network, Household) < Household;

    /// <summary>Goes through a list from its best entry on, and leaves out what would take the places of others.</summary>
    public static IEnumerable<T> Of<T>(Call call, IEnumerable<T> entries, Func<T, Sharer> sharerOf)
    {
        var (user, network) = (call.Player.User, call.Caller.Network);
        var isAtHome = IsHousehold(call.Connection, network);
        var isVillage = call.Connection.Value<long>("select count(*) from (select 1 from presence limit $1)", Village) < Village;
        var taken = new Dictionary<string, int>();
        return entries.Where(entry => sharerOf(entry) is var sharer && (Knows(sharer) || ((sharer.IsBelievable || isVillage) && HasRoom(sharer.Network))));

        bool Knows(Sharer sharer) => sharer.User == user.UserId || user.FriendIds.Contains(sharer.User) ||
            (user.GuildId != "" && sharer.Guild == user.GuildId) || (isAtHome && sharer.Network == network);

        // Where all seem to come from one network, such as from a proxy that nobody has named, it can't tell them apart.
        bool HasRoom(string of) => of == "" || of == network || (taken[of] = taken.GetValueOrDefault(of) + 1) <= PlacesInList;
    }
}

/// <summary>Who takes a place among others.</summary>
/// <param name="IsBelievable">False for a newcomer who says that he has done more than anybody can in his first days.</param>
internal readonly record struct Sharer(string User, string Guild, string Network, bool IsBelievable = true);
