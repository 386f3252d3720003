using System.Collections.Concurrent;

namespace Tarvello.Tests;

/// <summary>
/// Acts once on each request id and keeps its answer until the game has saved it, as the game's server does; its line can break at every
/// point.
/// </summary>
internal sealed class GivingServer : IDisposable
{
    private readonly ListeningServer _server = new();
    private readonly ConcurrentDictionary<string, object> _answers = [];
    private readonly string _route;
    private readonly Func<object> _give;

    /// <param name="route">A part of the address of the calls that give something.</param>
    public GivingServer(string route, Func<object> give)
    {
        (_route, _give) = (route, give);
        _server.AnswerCall = Answer;
    }

    public Uri Address => _server.Address;

    public int LostCalls { get; set; }

    public int LostAnswers { get; set; }

    public int Failures { get; set; }

    public Action? BeforeAnswer { get; set; }

    public int Gifts => Known.Count;

    /// <summary>One for each time that it has acted.</summary>
    public List<string> Known { get; } = [];

    public HashSet<string> Settled { get; } = [];

    public void Dispose() => _server.Dispose();

    private object? Answer(Arrived call)
    {
        lock (Settled)
        {
            foreach (var id in call.Headers["settled"]?.Split(',') ?? [])
            {
                Settled.Add(id);
                _answers.TryRemove(id, out _);
            }
        }

        if (!call.Address.Contains(_route))
            return null;
        Assert.Equal("1", call.Headers["keep"]);
        if (LostCalls-- > 0)
            return "";
        if (Failures-- > 0)
            return new { status = 500, error = "Error", serverTimestamp = 1800000000.0 };
        var answer = _answers.GetOrAdd(call.Headers["requestId"]!, id =>
        {
            Known.Add(id);
            return _give();
        });
        if (LostAnswers-- > 0)
            return "";
        BeforeAnswer?.Invoke();
        return answer;
    }
}
