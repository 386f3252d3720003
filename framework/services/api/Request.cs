/*
 * Describes one call to the API through methods that subclasses override, and turns that
 * description into a WebCall. CreateRequest is the centre: it merges the required and the optional
 * parameters, has GetFinalRoute build the address, sets form, time limit and headers, and logs the
 * result. A GET carries its parameters in the address and a POST in its form, both taken from
 * GetFormWithParams. NetworkManager calls CreateRequest for each attempt, so overrides have to
 * stand being called repeatedly.
 */
using System.Text;

namespace OrrisKit;

public enum HttpSendMethodType
{
    Get = 1,
    Post = 2,
}

/// <summary>What is asked of the framework's own API: where, with what, and who asks. The queue sends it.</summary>
public abstract class Request
{
    /// <summary>
    /// The time limit when the remote configuration gives zero or less.
    /// </summary>
    private const double UsualSeconds = 10;
    private const string TokenHeader = "token";

    public virtual bool BlockGame() => false;

    public abstract void BlockInput();

    public abstract void UnblockInput();

    public abstract string Path();

    public virtual string GetRoute() => BasicRoute();

    public virtual string BasicRoute() => Api.BasicRoute();

    /// <summary>
    /// Makes a new dictionary on each call, so an override can add its own entries to the result,
    /// as ApiRequest does.
    /// </summary>
    public virtual Dictionary<string, string?> GetHeaders()
    {
        var application = PlatformServices.Current.Application;
        return new()
        {
            ["version"] = application.Version,
            ["buildGUID"] = application.BuildId,
            ["bundle"] = application.BundleId,
            ["platform"] = GameMaster.Device.PlatformString,
        };
    }

    /// <summary>
    /// CreateRequest adds the optional parameters to this very dictionary, so an override must
    /// return a new one each time. A shared one would keep them, and a repeated request would
    /// report its own keys as duplicates.
    /// </summary>
    public virtual Dictionary<string, string> RequiredParams() => [];

    public virtual Dictionary<string, string>? GetParams() => null;

    public virtual Dictionary<string, IReadOnlyList<object>>? GetParamsList() => null;

    public virtual HttpSendMethodType GetMethodType() => HttpSendMethodType.Get;

    /// <summary>
    /// Joins route and path with one slash, whether or not the path starts with one. For the route
    /// "base", the path "api" and id=7, a POST gives "base/api" and a GET "base/api/?id=7".
    /// </summary>
    public virtual string GetFinalRoute(Dictionary<string, string>? parameters, Dictionary<string, IReadOnlyList<object>>? listParameters)
    {
        var path = Path();
        var address = new StringBuilder(GetRoute()).Append('/').Append(path, path.StartsWith('/') ? 1 : 0, path.Length - (path.StartsWith('/') ? 1 : 0));
        // Null and empty differ here: a GET with an empty dictionary goes on and gets the closing
        // slash, but no question mark.
        if (GetMethodType() == HttpSendMethodType.Post || parameters == null && listParameters == null)
            return address.ToString();
        if (address[^1] != '/')
            address.Append('/');
        var mark = '?';
        foreach (var (key, value) in GetFormWithParams(parameters, listParameters))
        {
            // Escaping keeps a value from breaking the query: "a b&c" becomes "a%20b%26c". A list
            // named ids with 1 and 2 becomes "ids=1&ids=2".
            address.Append(mark).Append(Uri.EscapeDataString(key)).Append('=').Append(Uri.EscapeDataString(value));
            mark = '&';
        }

        return address.ToString();
    }

    /// <summary>Single values first, then each element of the lists under the list's name.</summary>
    public List<KeyValuePair<string, string>> GetFormWithParams(Dictionary<string, string>? parameters, Dictionary<string, IReadOnlyList<object>>? listParameters) =>
    [
        .. parameters ?? [],
        .. (listParameters ?? []).SelectMany(static list => list.Value.Select(element => KeyValuePair.Create(list.Key, Text(element)))),
    ];

    /// <summary>Made anew for each sending, so that a repeated request carries the newest token.</summary>
    public WebCall CreateRequest()
    {
        var parameters = RequiredParams();
        // On a clash the required value stays, and the optional one is logged and left out.
        foreach (var (key, value) in GetParams() ?? [])
            if (!parameters.TryAdd(key, value))
                Log.Error("Required parameters already contains key: " + key);
        var lists = GetParamsList();
        var address = GetFinalRoute(parameters, lists);
        var isPost = GetMethodType() == HttpSendMethodType.Post;
        var call = new WebCall(isPost ? HttpMethod.Post : HttpMethod.Get, address) { Form = isPost ? GetFormWithParams(parameters, lists) : null, IsSecret = true };
        var seconds = GameMaster.Firebase.Config.GetLongValue(FirebaseConfig.TAG_API_REQUEST_TIMEOUT);
        call.Seconds = seconds > 0 ? seconds : UsualSeconds;
        foreach (var (key, value) in GetHeaders())
        {
            // An empty header is left out and reported, but the request still goes out without it.
            if (string.IsNullOrEmpty(value))
                Log.Error(key + " header value is empty");
            else
                call.Headers[key] = value;
        }

        // Parameters name players, so only a developer's own log shows them.
        Log.Info($"(HTTP REQUEST){GetMethodType()}: {Path()}");
        Log.Debug(ToString(address, call.Headers, parameters, lists));
        return call;
    }

    /// <summary>
    /// Writes the request for the developer's log. The token header is left out altogether, and the
    /// address and the parameter values pass through Masked.Text; the other headers appear as they
    /// are.
    /// </summary>
    public string ToString(string address, Dictionary<string, string> headers, Dictionary<string, string> parameters, Dictionary<string, IReadOnlyList<object>>? listParameters)
    {
        var dump = new StringBuilder();
        dump.AppendLine($"(HTTP REQUEST){GetMethodType()}: {Masked.Text(address)}");
        dump.AppendLine("----> Headers <----");
        foreach (var (key, value) in headers)
            if (key != TokenHeader)
                dump.AppendLine($"{key}: {value}");
        dump.AppendLine("----> Parameters <----");
        foreach (var (key, value) in parameters)
            dump.AppendLine($"{key}: {Masked.Text(value)}");
        foreach (var (key, list) in listParameters ?? [])
            for (var i = 0; i < list.Count; i++)
                dump.AppendLine($"{key}[{i}]: {Masked.Text(Text(list[i]))}");
        return dump.Append("------- -------").ToString();
    }

    /// <summary>
    /// The invariant culture makes 1.5 "1.5" on every device, never "1,5". Null becomes an empty
    /// text, so a null list element is still sent under its name.
    /// </summary>
    private static string Text(object? value) => Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture) ?? "";
}
