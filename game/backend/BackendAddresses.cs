namespace TarvelLogic;

/// <summary>Where the game's server answers. The host sets them before the first call; unless a setting says otherwise it is the server inside the game.</summary>
public static class BackendAddresses
{
    /// <summary>Used by development builds.</summary>
    public static string Development { get; private set; } = "http://127.0.0.1:5001/api";

    public static string Production { get; private set; } = "http://127.0.0.1:5001/api";

    public static void Use(Uri server) => Development = Production = new Uri(server, "api").ToString();
}
