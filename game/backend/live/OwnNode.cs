using OrrisKit;

namespace Tarvello;

/// <summary>What the server keeps under a path for each player: listens to the part of whoever is logged in.</summary>
internal sealed class OwnNode(string path, Action<ILiveReference> listen, Action<ILiveReference> leave)
{
    private ILiveReference? _node;
    private string _userId = "";

    public void Follow(string userId)
    {
        var database = GameMaster.Firebase.Database;
        if (userId == _userId || !database.IsDatabaseAvailable)
            return;
        if (_node is { } old)
            leave(old);
        (_userId, _node) = (userId, userId.Length > 0 ? database.GetReference($"{path}/{userId}") : null);
        if (_node is { } current)
            listen(current);
    }
}
