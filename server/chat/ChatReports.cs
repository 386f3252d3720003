using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// Players who spoil the chat. Five others who report somebody within a day silence him for a day, and what he has said disappears.
/// Accounts cost nothing, and levels are what a game says. So only those count who have played up to the level that opens guilds, whom the
/// server has seen play on some days, and one for each network.
/// </summary>
internal sealed class ChatReports(PlayerLevels levels, SharedContent content) : IFeature
{
    private const int ReportsForSilence = 5;
    private const int MostRemembered = 500;
    private const double SecondsOfReport = OnceADay.Day;
    private const double SecondsOfSilence = OnceADay.Day;
    private const string Bans = "Chats/Bans";

    private readonly Lazy<NetworkConfig> _config = new(() => content.Record<NetworkConfig>("network_config"));

    public IEnumerable<SchemaStep> Schema =>
    [
        .. ChatWriter.Schema,
        new("chat reports 1", """
            create table chat_reports (
                reported text references users on delete cascade, reporter text references users on delete cascade, at real not null,
                primary key (reported, reporter)) without rowid
            """),
        new("chat reports 2", "alter table chat_reports add column network text not null default ''"),
    ];

    public void Map(Api api)
    {
        api.Readable($"{ChatLines.Messages}/{ChatWriter.GlobalChat}", LiveReaders.Everybody);
        api.Readable(ChatLines.Messages + "/*", LiveReaders.Guild);
        api.Readable(Bans + "/*", LiveReaders.Owner);
        api.Readable($"{ChatLines.Removed}/{ChatWriter.GlobalChat}", LiveReaders.Everybody);
        api.Readable(ChatLines.Removed + "/*", LiveReaders.Guild);
        api.Get("users/newchat/report", Report, eachMinute: 10, eachDay: 50);
        api.OnAccountEnd(call => ChatLines.Remove(call, call.Player));
        api.Each(Period.Day, "chat", Tidy);
    }

    /// <summary>Each player reports another one once.</summary>
    private Reply Report(Call call)
    {
        var (reporter, id) = (call.Player, call.Fields.Text("reportedUserId"));
        if (id == reporter.Id)
            throw Refusal.BadInput("Nobody reports himself.").With(Carry.User);
        var reported = call.Players.Find(id) ?? throw Refusal.NotFound("There is no such player.").With(Carry.User);
        var known = reporter.User.ReportedUsers;
        if (known.Contains(id))
            return new Reply(Carry: Carry.User);
        known.Add(id);
        if (known.Count > MostRemembered)
            known.RemoveAt(0);
        if (levels.Of(reporter) < _config.Value.GuildsUnlockLevelV2 || Presence.IsNewcomer(call.Connection, reporter.Id))
            return new Reply(Carry: Carry.User);

        call.Connection.Run("insert or ignore into chat_reports values ($1, $2, $3, $4)", id, reporter.Id, call.Now, call.Caller.Network);
        var reports = call.Connection.Value<long>("select count(distinct network) from chat_reports where reported = $1 and at > $2", id, call.Now - SecondsOfReport);
        if (reports >= ReportsForSilence)
            Silence(call, reported);
        return new Reply(Carry: Carry.User);
    }

    private static void Silence(Call call, Player player)
    {
        call.Live.Set(($"{Bans}/{player.Id}", (long)(call.Now + SecondsOfSilence)));
        ChatLines.Remove(call, player);
        // The next time takes five new ones.
        call.Connection.Run("delete from chat_reports where reported = $1", player.Id);
    }

    private void Tidy(Call call)
    {
        call.Connection.Run("delete from chat_reports where at < $1", call.Now - SecondsOfReport);
        foreach (var (user, end) in call.Live.At(Bans).Children)
            if (end.Read<double>() < call.Now)
                call.Live.Set(($"{Bans}/{user}", null));
        ChatLines.Tidy(call, _config.Value.MaximumChatMessageSeconds);
    }
}
