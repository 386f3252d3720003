namespace Tarvello.Contract;

/// <summary>Written in place of a time: the server puts in its own, in milliseconds since 1970.</summary>
public static class LiveTime
{
    public const string Mark = ".time";

    public static readonly IReadOnlyDictionary<string, object> Now = new Dictionary<string, object> { [Mark] = "server" };
}
