using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Tarvello.Server;

/// <summary>
/// What the kit below the game asks of a server: named configurations, news, and who has an account. The game starts none of it by itself.
/// A configuration is a file in "kit" among the shared data; whoever has its newest copy gets no other.
/// </summary>
internal sealed class KitApi(SharedContent content) : IFeature
{
    private const string News = "Newses";
    private const int MostAtOnce = 50;
    private const int LongestNewsRequest = 32 << 10;

    /// <summary>By this text the kit knows that a new token helps.</summary>
    private const string TokenHasEnded = "Firebase ID token has expired";

    /// <summary>It has a moment left, but the next call may come too late.</summary>
    private const double SecondsBeforeEnd = 120;

    private readonly ConcurrentDictionary<string, Document?> _documents = [];

    private enum Freshness
    {
        Unknown = 0,
        Downloaded = 1,
        Fresh = 2,
    }

    private sealed record Document(string Json, string Md5);

    public void Map(Api api)
    {
        api.Bare(HttpMethods.Get, "orriskit/jsonConfigs/get", call => Answer(call, Find(call.Fields.Text("configName"), call.Fields.Text("md5"))), Access.OpenReader);
        api.Bare(HttpMethods.Post, "orriskit/getMultiple", GetSeveral, Access.OpenReader);
        api.Bare(HttpMethods.Post, "orriskit/newsSystem/download", GetNews, Access.OpenReader);
        // Whoever asks for one address after another would learn who plays here.
        api.Bare(HttpMethods.Post, "orriskit/users/checkIfUserWithCredentialProviderExist", HasAccount, Access.OpenReader, eachMinute: 10);
        api.Bare(HttpMethods.Post, "orriskit/users/delete", Delete, Access.Open, eachMinute: 10);
    }

    private static Reply Answer(Call call, object data) => Reply.Of(new
    {
        Ts = call.Now,
        Data = Json.Write(data),
        RefreshToken = call.Caller.Token != "" && (SignIns.Of(call)?.ValidUntil ?? 0) < call.Now + SecondsBeforeEnd,
    });

    private static string Account(Call call) => SignIns.Of(call)?.Account ?? throw Refusal.Unauthorized(TokenHasEnded);

    private object Find(string name, string md5)
    {
        var document = DocumentOf(name);
        return document == null ? new { Status = Freshness.Unknown }
            : document.Md5 == md5 ? new { Status = Freshness.Fresh, document.Md5 }
            : new { Status = Freshness.Downloaded, document.Json, document.Md5 };
    }

    /// <summary>Only the letters of a name, so that none leads out of the folder or fills the memory.</summary>
    private Document? DocumentOf(string name)
    {
        if (_documents.TryGetValue(name, out var known))
            return known;
        if (name == "" || !name.All(char.IsAsciiLetterOrDigit) || content.Text("kit/" + name) is not { } json)
            return null;
        return _documents.GetOrAdd(name, new Document(json, Md5(json)));
    }

    private Reply GetSeveral(Call call)
    {
        var (names, md5s) = (call.Fields.Repeated("config_names", MostAtOnce), call.Fields.Repeated("md5s", MostAtOnce));
        return names.Count == md5s.Count ? Answer(call, names.Zip(md5s, Find)) : throw Refusal.BadInput("Each name needs a hash.");
    }

    /// <summary>Only articles that the caller doesn't have as they are now.</summary>
    private Reply GetNews(Call call)
    {
        var known = call.Fields.Json<KnownNews>("requestModel", LongestNewsRequest);
        var feed = DocumentOf(News) is { } document ? JObject.Parse(document.Json) : [];
        var held = known.Checksums.Select(static one => (one.NewsId, one.Checksum)).ToHashSet();
        var articles = (feed["News"] as JArray ?? []).Where(article => !held.Contains(((int)article["Id"]!, Md5(article.ToString(Newtonsoft.Json.Formatting.None))))).ToList();
        foreach (var article in articles)
            article["Checksum"] = new JObject { ["NewsId"] = article["Id"], ["Checksum"] = Md5(article.ToString(Newtonsoft.Json.Formatting.None)) };
        // Here the kit counts the other way round.
        return Answer(call, new { Status = articles.Count == 0 ? 1 : 2, News = articles, NewsUpdateTs = (double?)feed["UpdateTs"] ?? 0 });
    }

    private static Reply HasAccount(Call call)
    {
        _ = Account(call);
        var exists = SignIns.AccountOf(call.Connection, call.Fields.Text("provider"), call.Fields.Text("uid").Trim().ToLowerInvariant()) != null;
        return Answer(call, new { Exist = exists, Message = "" });
    }

    private static Reply Delete(Call call)
    {
        SignIns.End(call, Account(call));
        return Reply.Of(new { Ts = call.Now, Data = "true" });
    }

    private static string Md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    private sealed class KnownNews
    {
        public double LastNewsTimestamp { get; set; }

        public List<Held> Checksums { get; set; } = [];
    }

    private sealed class Held
    {
        public int NewsId { get; set; }

        public string Checksum { get; set; } = "";
    }
}
