using OrrisKit;

namespace Tarvello;

/// <summary>
/// What others change in the player's own record or in his guild arrives while he plays. The server sends both whole, also after each
/// new connection, so that nothing is missed.
/// </summary>
internal sealed class FreshRecords
{
    private readonly OwnNode _records = new("Records", static node => node.ValueChanged += Take, static node => node.ValueChanged -= Take);

    public void Follow(string userId) => _records.Follow(userId);

    private static void Take(object? sender, LiveChange change)
    {
        if (change.Snapshot?.Read<RequestResponse>() is not { } records)
            return;
        Carried.Apply(records, "the live line");
        if (records.Guild != null)
            EventManager.OnGuildRefreshed.Invoke();
    }
}
