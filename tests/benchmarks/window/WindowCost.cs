using Engine;

namespace Tarvello.Benchmarks;

/// <summary>What a frame takes while everything moves, and what the game costs while nobody touches it.</summary>
internal static class WindowCost
{
    private const double Seconds = 15;

    public static Task RunAsync()
    {
        PublishedGame.Check("window");
        return Task.CompletedTask;
    }

    public static void Run()
    {
        foreach (var (name, screen) in new (string, Template)[] { ("world panel full", EconomySamples.WorldFull), ("full world", World) })
        {
            using (var small = new FullWorld(screen))
            {
                Console.WriteLine(small.Drawing);
                Bound.Check($"{name}, 720 x 1280: median frame", small.MedianFrame(Seconds), 4, "ms");
            }

            using var large = new FullWorld(screen, 1920, 1080);
            Bound.Check($"{name}, 1920 x 1080: median frame", large.MedianFrame(Seconds), 8, "ms");
        }

        using (var heaven = new FullWorld(WaitingSamples.Heaven))
        {
            heaven.WaitForRest();
            Bound.Check("idle in heaven", heaven.Load(Seconds), 5, "%");
        }

        // The world with everything that can wait over it.
        using var idle = new FullWorld(WaitingSamples.City);
        idle.WaitForRest();
        Bound.Check("idle with the focus, 30 pictures a second", idle.Load(Seconds), 5, "%");
        GameMaster.SwitchBatteryUsage();
        Bound.Check("idle with \"Low battery usage\", 15 pictures a second", idle.Load(Seconds), 3, "%");
        idle.Minimize();
        Bound.Check("minimised", idle.Load(Seconds), 0.5, "%");
    }

    private static SceneObject World() => SampleGame.Show(prepare: SampleRuns.Full);
}
