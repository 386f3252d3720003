namespace Tarvello.Server;

/// <summary>
/// Memory of the calls that are still arriving, and of answers that nobody has taken yet. Each player and each network has so much of it,
/// so nobody may leave many of them lying.
/// </summary>
internal sealed class Rooms
{
    /// <summary>A connection takes that much anyway.</summary>
    private const int Small = 32 << 10;

    /// <summary>The largest save, and whatever else a game sends and asks meanwhile.</summary>
    private const int MostOfEachPlayer = 4 << 20;

    /// <summary>Fifty long games that are saved in the same moment.</summary>
    private const int MostOfEachNetwork = 16 << 20;

    private readonly Shares _players = new(MostOfEachPlayer);
    private readonly Shares _networks = new(MostOfEachNetwork);

    public IDisposable Take(Caller caller, long bytes)
    {
        if (bytes <= Small)
            return Room.None;
        var ofPlayer = _players.Take(caller.Device, bytes) ?? throw Refusal.TooOften();
        if (_networks.Take(caller.Address, bytes) is { } ofNetwork)
            return new Room(ofPlayer, ofNetwork);
        ofPlayer.Dispose();
        throw Refusal.TooOften();
    }

    private sealed class Room(params IDisposable[] shares) : IDisposable
    {
        public static readonly Room None = new();

        public void Dispose()
        {
            foreach (var share in shares)
                share.Dispose();
        }
    }
}
