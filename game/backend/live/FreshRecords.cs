using OrrisKit;

namespace Tarvello;

/// <summary>
/// What others change in the player's own record or in his guild arrives while he plays. The server sends both whole, also after each
/// new connection, so that nothing is missed.
/// </summary>
internal sealed class FreshRecords
{
    private ILiveReference? _reference;
    private string _userId = "";

    /// <summary>Keeps to whoever is logged in.</summary>
    public void Follow(string userId)
    {
        var database = GameMaster.Firebase.Database;
        if (userId == _userId || !database.IsDatabaseAvailable)
            return;
        if (_reference is { } old)
            old.ValueChanged -= Take;
        (_userId, _reference) = (userId, userId.Length > 0 ? database.GetReference("Records/" + userId) : null);
        if (_reference is { } current)
            current.ValueChanged += Take;
    }

    private void Take(object? sender, LiveChange change)
    {
        if (change.Snapshot?.Read<RequestResponse>() is not { } records)
            return;
        Carried.Apply(records, "the live line");
        if (records.Guild != null)
            EventManager.OnGuildRefreshed.Invoke();
    }
}
