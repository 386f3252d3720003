namespace Tarvello.Server;

internal sealed record Route(string Method, string Path, Func<Call, Reply> Answer, Access Access, int EachMinute, Func<Fields, object>? Read);

internal enum Access
{
    /// <summary>Needs a user id and the device that belongs to it.</summary>
    Player,

    /// <summary>The same, but the call only looks: it runs beside others and changes nothing.</summary>
    PlayerReader,

    Open,
    OpenReader,
}
