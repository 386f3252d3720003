using Microsoft.Data.Sqlite;
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// What the server's owner sends to a player's game. He does it from a second program, while the server runs: it reaches the game
/// within a minute, or when it is opened next.
/// </summary>
internal sealed class PushMessages : IFeature
{
    private const string Node = "PushMessages";
    private const int Longest = 2000;

    /// <summary>Who has been away for longer has no use for them any more.</summary>
    private const int DaysKept = 30;

    public IEnumerable<SchemaStep> Schema =>
    [
        new("push messages 1", "create table push_messages (id integer primary key, user text not null references users on delete cascade, text text not null)"),
    ];

    public void Map(Api api)
    {
        api.Readable(Node + "/*", LiveReaders.Owner);
        api.Each(Period.Minute, "push messages", Deliver);
        api.Each(Period.Week, "old push messages", Forget);
        api.OnAccountEnd(static call => call.Live.Set(($"{Node}/{call.Player.Id}", null)));
    }

    /// <returns>What to tell the owner.</returns>
    public static string Send(string dataFolder, string user, string text)
    {
        if (text.Length > Longest)
            throw new IOException($"A message has {Longest} characters at most.");
        using var store = Bans.Open(dataFolder, user);
        store.Run("insert into push_messages (user, text) values ($1, $2)", user, text);
        return $"{user} gets it within a minute, or when he plays next.";
    }

    private static void Forget(Call call)
    {
        var oldest = PushKey.FirstOf(DateTimeOffset.FromUnixTimeMilliseconds((long)(call.Now * 1000)).AddDays(-DaysKept));
        foreach (var (user, messages) in call.Live.At(Node).Children)
            call.Live.Set([.. messages.Children.Keys.Where(key => string.CompareOrdinal(key, oldest) < 0).Select(key => ($"{Node}/{user}/{key}", (object?)null))]);
    }

    private static void Deliver(Call call)
    {
        foreach (var (user, text) in call.Connection.Rows("delete from push_messages returning user, text", static row => (row.GetString(0), row.GetString(1))))
            call.Live.Push($"{Node}/{user}", text);
    }
}
