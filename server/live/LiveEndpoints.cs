namespace Tarvello.Server.Live;

/// <summary>Where the realtime database joins the server: its tables, its services and its address.</summary>
internal static class LiveEndpoints
{
    public static IEnumerable<SchemaStep> Schema => [];

    public static void AddLive(this IServiceCollection services)
    {
    }

    public static void MapLive(this WebApplication app)
    {
    }
}
