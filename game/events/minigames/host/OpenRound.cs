using TarvelLogic;

namespace Tarvello;

/// <summary>
/// What the player has reached and not taken yet. It is written down at once, and only a better round takes its place: neither a retry nor
/// the end of the game loses what was earned or paid.
/// </summary>
internal sealed class OpenRound
{
    private string? _call;

    public int Score { get; private set; }

    public void Keep(int eventId, int score)
    {
        if (score <= Score)
            return;
        (Score, _call) = (score, _call ?? Guid.NewGuid().ToString("N"));
        new FinishMiniGameRequest(eventId, false, score, id: _call).WriteDown();
    }

    /// <returns>What it is worth, and the id under which it is written down. From now on who asks has to send it.</returns>
    public (int Score, string? Call) Take()
    {
        var taken = (Score, _call);
        (Score, _call) = (0, null);
        return taken;
    }
}
