using System.Globalization;
using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>A call that gives or takes something, as it is written down before it is sent.</summary>
public sealed class OpenCall
{
    public string Id { get; set; } = "";

    /// <summary>The user and the server that it belongs to. Another one's answer would be about somebody else's things.</summary>
    public string Account { get; set; } = "";

    public Request.Method Method { get; set; }
    public string Route { get; set; } = "";
    public Params? Params { get; set; }
    public ParamLists? Lists { get; set; }
    public string? EventId { get; set; }

    /// <summary>Server time of the first try.</summary>
    public double Time { get; set; }

    public Keeping Keeping { get; set; } = Keeping.Report;

    /// <summary>What it is paid with, out of the things on the server.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public int PriceItem { get; set; }

    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public double PriceAmount { get; set; }

    /// <summary>Whoever sent it still hopes for the answer.</summary>
    [JsonIgnore]
    public bool IsWaitedFor { get; set; }

    /// <summary>Whether another call would ask for the very same.</summary>
    internal bool Asks(Request request, Params? values, ParamLists? lists) =>
        Keeping == request.Keeping && Route == request.Route() && EventId == request.GetHeaders().GetValueOrDefault(Request.HEADER_EVENT_ID)
        && (Params ?? []).SequenceEqual(values ?? []) && (Lists ?? []).Select(Said).SequenceEqual((lists ?? []).Select(Said));

    private static (string, string) Said(KeyValuePair<string, List<string>> list) => (list.Key, string.Join('\n', list.Value));

    /// <summary>A whole number that the call said; 0 without one.</summary>
    internal int Whole(string name) => int.TryParse(Params?.GetValueOrDefault(name), NumberStyles.None, CultureInfo.InvariantCulture, out var value) ? value : 0;
}

/// <summary>The same call once more. Nobody waits for it any longer; what it gives is taken over all the same.</summary>
internal sealed class RepeatedRequest : Request
{
    private readonly OpenCall _call;

    public RepeatedRequest(OpenCall call)
        : base(null)
    {
        _call = call;
        Id = call.Id;
    }

    public override Method GetMethod() => _call.Method;

    public override Keeping Keeping => Keeping.Report;

    public override string Route() => _call.Route;

    public override Params? GetParams() => _call.Params;

    public override ParamLists? GetParamsList() => _call.Lists;

    public override Params GetHeaders()
    {
        var headers = base.GetHeaders();
        if (_call.EventId is { } eventId)
            headers[HEADER_EVENT_ID] = eventId;
        return headers;
    }
}
