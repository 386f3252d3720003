namespace TarvelLogic;

/// <summary>Where the game's server answers: unless a setting says otherwise, inside the game. Known before the first call goes out.</summary>
public static class BackendAddresses
{
    public static Uri Server { get; private set; } = new("http://127.0.0.1:5001");

    /// <summary>Used by development builds.</summary>
    public static string Development { get; private set; } = ApiOf(Server);

    public static string Production { get; private set; } = ApiOf(Server);

    public static void Use(Uri server)
    {
        Server = server;
        Development = Production = ApiOf(server);
    }

    private static string ApiOf(Uri server) => new Uri(server, "api").ToString();
}
