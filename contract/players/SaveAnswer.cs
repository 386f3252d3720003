namespace Tarvello.Contract;

/// <summary>What the server says to an uploaded save, as the data of its answer.</summary>
public static class SaveAnswer
{
    /// <summary>It is safe now.</summary>
    public const string Stored = "true";

    /// <summary>
    /// Nothing was stored: the server holds a game of this player that has come further by <see cref="SaveOrder"/>. The answer's user
    /// brings that game, with its statistics, as a log-in does. It is no error, since uploads may overtake each other.
    /// </summary>
    public const string HeldIsFurther = "false";
}
