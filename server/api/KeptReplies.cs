namespace Tarvello.Server;

/// <summary>
/// A game whose connection broke doesn't know whether its call arrived, and asks again with the same request id.
/// It gets the first answer again and nothing happens twice.
/// </summary>
internal static class KeptReplies
{
    private const double KeptSeconds = 600;

    public static readonly SchemaStep Schema = new("kept replies 1", """
        create table kept_replies (device text, request text, route text, reply text not null, at real not null, primary key (device, request, route)) without rowid;
        create index kept_replies_by_age on kept_replies (at);
        """);

    public static Reply? Find(Call call, Route route, string requestId) =>
        call.Connection.Value<string>("select reply from kept_replies where device = $1 and request = $2 and route = $3", call.DeviceKey, requestId, route.Path) is { } reply
            ? Json.Read<Reply>(reply)
            : null;

    public static void Keep(Call call, Route route, string requestId, Reply reply)
    {
        if (requestId.Length > 100) throw Refusal.BadInput("The request id is longer than 100 characters.");
        call.Connection.Run("delete from kept_replies where at < $1 or at > $2", call.Now - KeptSeconds, call.Now + KeptSeconds);
        call.Connection.Run("insert into kept_replies values ($1, $2, $3, $4, $5)", call.DeviceKey, requestId, route.Path, Json.Write(reply), call.Now);
    }
}
