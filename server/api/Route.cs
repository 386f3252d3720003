namespace Tarvello.Server;

internal sealed record Route(string Method, string Path, Func<Call, Reply> Answer, Access Access)
{
    /// <summary>How often one player may call it; for those whom nobody knows yet, how often one network may.</summary>
    public required int EachMinute { get; init; }

    public int EachDay { get; init; } = int.MaxValue;

    /// <summary>Bytes that its parameters take at most.</summary>
    public int LargestBody { get; init; } = 64 << 10;

    /// <summary>Looks through large parameters, or works long, beside other calls.</summary>
    public Func<Fields, Database, object>? Read { get; init; }

    /// <summary>All players of one network share what may be done: it costs the server too much to let each have his own.</summary>
    public bool IsSharedByNetwork { get; init; }

    /// <summary>The answer is its data alone, without the game's envelope.</summary>
    public bool IsBare { get; init; }

    public bool IsReader => Access is Access.PlayerReader or Access.OpenReader;

    public bool IsForPlayers => Access is Access.Player or Access.PlayerReader;
}

internal enum Access
{
    /// <summary>Needs a user id and the device that belongs to it.</summary>
    Player,

    /// <summary>The same, but the call only looks: it runs beside others, and an attempt to change something ends it.</summary>
    PlayerReader,

    Open,
    OpenReader,
}
