using System.Globalization;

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

    public override bool IsKept() => true;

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
