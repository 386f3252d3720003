namespace Tarvello;

/// <summary>Stands in for the server while a screen is looked at alone: it knows an answer for each route that it was told.</summary>
internal sealed class SampleServer : INetworkManager
{
    private readonly Dictionary<string, Func<Request, object?>> _answers = [];
    private readonly HashSet<string> _pondered = [];

    /// <param name="route">Without slashes at its ends.</param>
    public SampleServer On(string route, Func<Request, object?> answer)
    {
        _answers[route] = answer;
        return this;
    }

    /// <summary>It takes its time: the answer never comes.</summary>
    public SampleServer Ponder(string route)
    {
        _pondered.Add(route);
        return this;
    }

    /// <summary>From now on this game asks nobody else.</summary>
    public void Use() => GameManager.RegisterNetworkManager(this);

    public void Send(Request request)
    {
        var route = request.Route().Trim('/');
        if (_pondered.Contains(route))
            return;
        request.CallOnFinished(_answers.TryGetValue(route, out var answer)
            ? new RequestResponse { Status = ResponseStatus.Ok, RawData = GameMaster.Serializer.Serialize(answer(request), false), Timestamp = Timer.ServerTimestamp() }
            : null);
    }

    public void SendOnceDelayed(string id, int seconds, Request request)
    {
    }

    public void Loop()
    {
    }
}
