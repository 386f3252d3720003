using Engine;
using Tarvello.Server;

namespace Tarvello.Keeping;

/// <summary>Plays lives on demand: <c>dotnet run --project tests/keeping -- STEPS [SEED]</c>. The suite plays a few as well.</summary>
internal static class Program
{
    private const int StepsOfALife = 100;

    public static int Main(string[] arguments)
    {
        if (arguments is ["--lives", var first, var count])
            return PlayLives(int.Parse(first), int.Parse(count));
        var steps = arguments.Length > 0 ? int.Parse(arguments[0]) : 1000;
        return PlayLives(arguments.Length > 1 ? int.Parse(arguments[1]) : 1, Math.Max(1, steps / StepsOfALife));
    }

    private static int PlayLives(int first, int count)
    {
        var folder = Directory.CreateTempSubdirectory("tarvello-server-").FullName;
        var server = GameServer.StartAsync(new ServerOptions { DataFolder = folder, Clock = new RightClock(), Log = Console.Error.WriteLine }).Result;
        using var line = new Line(server.Address);
        for (var seed = first; seed < first + count; seed++)
        {
            using var life = new Life(seed, line);
            try
            {
                life.Play(StepsOfALife);
                Console.WriteLine($"seed {seed}: as it should be");
            }
            catch (Exception fault)
            {
                Console.WriteLine($"seed {seed}, {string.Join('\n', life.Diary.TakeLast(12))}\n{(fault is Difference ? fault.Message : fault)}");
                return 1;
            }
        }

        return 0;
    }

    /// <summary>The server's, whatever the player does to his own.</summary>
    private sealed class RightClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => Time.Clock.GetUtcNow().AddSeconds(-Life.ClockError);
    }
}
