/*
 * Gives a test a new folder of its own, with a path for the database in it, and deletes both on
 * disposal.
 */
namespace Tarvello.Server.Tests.Live;

internal sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("tarvello-live-").FullName;

    public string File => System.IO.Path.Combine(Path, "server.db");

    public void Dispose() => Directory.Delete(Path, true);
}
