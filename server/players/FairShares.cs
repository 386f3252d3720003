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

    /// <summary>So many players outside of somebody's own network have something to lose to him.</summary>
    private const int Many = 20;

    /// <summary>Of a list that is shown. Whoever has buried all others deeper than this is a matter for the server's owner.</summary>
    public const int MostLookedThrough = 5000;

    /// <summary>The network that the server saw this player in last; empty when it doesn't know.</summary>
    public static string NetworkOf(SqliteConnection store, string user) =>
        store.Value<string>("select network from presence where user = $1", user) ?? "";

    /// <summary>Goes through a list from its best entry on, and leaves out what would take the places of others.</summary>
    public static IEnumerable<T> Of<T>(Call call, IEnumerable<T> entries, Func<T, Sharer> sharerOf)
    {
        var user = call.Player.User;
        var taken = new Dictionary<string, int>();
        var isAmongMany = new Dictionary<string, bool>();
        foreach (var entry in entries)
        {
            var sharer = sharerOf(entry);
            var isNear = sharer.User == user.UserId || sharer.Network == call.Caller.Network || user.FriendIds.Contains(sharer.User) ||
                (user.GuildId != "" && sharer.Guild == user.GuildId);
            if (isNear || ((sharer.IsBelievable || !IsAmongMany(sharer.Network)) && (sharer.Network == "" || (taken[sharer.Network] = taken.GetValueOrDefault(sharer.Network) + 1) <= PlacesInList)))
                yield return entry;
        }

        bool IsAmongMany(string network) => isAmongMany.TryGetValue(network, out var known)
            ? known
            : isAmongMany[network] = call.Connection.Value<long>("select count(*) from (select 1 from presence where network <> $1 limit $2)", network, Many) == Many;
    }
}

/// <summary>Who takes a place among others.</summary>
/// <param name="IsBelievable">False for a newcomer who says that he has done more than anybody can in his first days.</param>
internal readonly record struct Sharer(string User, string Guild, string Network, bool IsBelievable = true);
