/*
 * Acts as a second account over plain HTTP, for what only another player can bring about. The
 * constructor signs in and founds a guild; later requests go through Call with the headers set
 * there, and block until the answer is read.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tarvello.Keeping;

/// <summary>Somebody else on the same server, who needs no game: he leads a guild, gives, and throws people out.</summary>
internal sealed class Friend : IDisposable
{
    private readonly HttpClient _http;

    public Friend(Uri server)
    {
        _http = new HttpClient { BaseAddress = new Uri(server, "api/") };
        _http.DefaultRequestHeaders.Add("deviceId", Guid.NewGuid().ToString("N"));
        // This goes out before there is a userId header, since its answer supplies the id.
        Id = (string)Call("connectDevice")["data"]!;
        _http.DefaultRequestHeaders.Add("userId", Id);
        // The answer's data is itself a string of JSON, hence the second parse.
        GuildId = (string)JObject.Parse((string)Call("users/guilds/newCreate", new()
        {
            ["guildName"] = "Tidepool", ["description"] = "We came for the snacks.", ["tag"] = "TIDE", ["settings"] = """{"IsFreeToJoin":true}""", ["emblem"] = Authored.Emblem,
        })["data"]!)["GuildId"]!;
    }

    public string Id { get; }

    public string GuildId { get; }

    /// <summary>
    /// Ids and amounts travel as two arrays matched by position: (7, 2) and (9, 1) give [7,9] and
    /// [2.0,1.0].
    /// </summary>
    public void Give(string player, (int Item, double Amount)[] things) => Call("users/mailbox/sendGift", new()
    {
        ["receiverId"] = player,
        ["itemIDs"] = JsonConvert.SerializeObject(things.Select(static thing => thing.Item)),
        ["itemAmounts"] = JsonConvert.SerializeObject(things.Select(static thing => thing.Amount)),
    });

    /// <summary>Once a day. A second one is refused.</summary>
    public void OpenParty() => Call("users/guilds/openGuildParty");

    public void Kick(string player) => Call("users/guilds/kick/?kickId=" + player);

    public void Dispose() => _http.Dispose();

    private JObject Call(string route, Dictionary<string, string>? fields = null)
    {
        using var message = new HttpRequestMessage(fields == null ? HttpMethod.Get : HttpMethod.Post, route);
        if (fields != null)
            message.Content = new FormUrlEncodedContent(fields);
        // The status is not looked at: a refusal with a JSON object as its body passes quietly,
        // while other text throws in the parse.
        using var answer = _http.Send(message);
        using var text = new StreamReader(answer.Content.ReadAsStream());
        return JObject.Parse(text.ReadToEnd());
    }
}
