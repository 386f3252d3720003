namespace Tarvello.Tests;

/// <summary>The server inside the game's process.</summary>
public sealed class OwnServerTests
{
    /// <summary>Something stands where its data belongs, as little as a full disk its own fault.</summary>
    [Fact]
    public async Task WhoHasMadeRoomAsksOnlyOnce()
    {
        var obstacle = Path.Combine(DataFolder.Path, "server", "server.db", "obstacle");
        Directory.CreateDirectory(obstacle);
        var server = new OwnServer();
        try
        {
            Assert.Null(await server.GetAddressAsync());
            Assert.Null(await server.GetAddressAsync());
            Directory.Delete(Path.GetDirectoryName(obstacle)!, recursive: true);
            Assert.NotNull(await server.GetAddressAsync());
        }
        finally
        {
            server.Stop();
        }
    }
}
