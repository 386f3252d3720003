using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>How much a player has had of something today, where the server can only believe his game: some of it, but not without end.</summary>
internal static class DailyCounts
{
    public static readonly SchemaStep Schema = new("daily counts 1", """
        create table daily_counts (user text references users on delete cascade, name text, day real not null, count real not null, primary key (user, name)) without rowid
        """);

    /// <summary>False, and nothing is counted, when it would be more than <paramref name="most"/>.</summary>
    public static bool Take(Call call, string name, double amount, double most) => amount <= most && call.Connection.Run("""
        insert into daily_counts values ($1, $2, $3, $4)
            on conflict do update set day = excluded.day, count = iif(day = excluded.day, count, 0) + excluded.count
            where iif(day = excluded.day, count, 0) + excluded.count <= $5
        """, call.Player.Id, name, OnceADay.BeginOf(call.Now), amount, most) > 0;
}
