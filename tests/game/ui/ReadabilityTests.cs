/*
 * Finds the methods marked with SampleAttribute in two assemblies, builds the screen each one
 * makes and looks at it in five window sizes. For every size a VisibleScreen is taken anew and
 * asked for dead buttons and for the faults of the texts that aren't behind something. Faults are
 * gathered over the whole run and fail the test together at the end, so one run names them all.
 */
using System.Reflection;

namespace Tarvello.Tests;

/// <summary>What stands on a screen can be read, in every window, wherever in the game it stands.</summary>
public sealed class ReadabilityTests
{
    /// <summary>A pulsing button may be a little smaller for a moment.</summary>
    private const float LeastPixels = 10.5f;

    /// <summary>Nobody watches the way there.</summary>
    private const double FrameSeconds = 0.1;

    private static readonly (int Width, int Height)[] Windows = [(720, 1280), (480, 854), (1080, 1920), (1280, 720), (2560, 1080)];

    [Fact]
    public void EveryScreenCanBeReadInEveryWindow()
    {
        FontStore.Current.ServeTexts();
        TextIcons.Install();
        // The key is window, path and fault, so a fault that several samples share is listed once,
        // with the sample that met it first.
        var faults = new Dictionary<string, string>();
        // Private methods count too. A marked method must be static and fit the Template delegate,
        // or CreateDelegate throws.
        var samples = new[] { typeof(Look).Assembly, typeof(OrrisKit.GameMaster).Assembly }.SelectMany(static assembly => assembly.GetTypes())
            .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(static method => method.GetCustomAttribute<SampleAttribute>() != null);
        foreach (var sample in samples)
        {
            var about = sample.GetCustomAttribute<SampleAttribute>()!;
            Runtime.Start();
            Screen.SetPixels(Windows[0].Width, Windows[0].Height);
            Scenes.Keep(sample.CreateDelegate<Template>()());
            Steps(about.After);
            foreach (var (width, height) in Windows)
            {
                Screen.SetPixels(width, height);
                Steps(0.1);
                var screen = new VisibleScreen();
                foreach (var button in screen.DeadButtons())
                    faults.TryAdd($"{width}x{height} {button}: can't be tapped", about.Name);
                foreach (var text in screen.Texts.Where(text => !screen.IsBehind(text)))
                {
                    foreach (var fault in FaultsOf(text, screen))
                        faults.TryAdd($"{width}x{height} {text.Path}: {fault}", about.Name);
                }
            }

            // Whoever plays next would wait for what never comes back to this game.
            for (var tries = 0; OutsideWork.IsUnderWay && tries < 500; tries++)
            {
                // Real time for the work to finish and game time to take in its result: at most
                // 500 rounds, so at least half a second before giving up.
                Thread.Sleep(1);
                Steps(FrameSeconds);
            }

            Runtime.Shutdown();
        }

        GameManager.Forget();
        var list = faults.OrderBy(static fault => fault.Key, StringComparer.Ordinal).Select(static fault => $"{fault.Key} ({fault.Value})");
        Assert.True(faults.Count == 0, $"{faults.Count} faults:\n" + string.Join('\n', list));
    }

    private static IEnumerable<string> FaultsOf(VisibleText text, VisibleScreen screen)
    {
        if (text.Pixels < LeastPixels)
            yield return $"only {text.Pixels:0.0} pixels high";
        if (text.IsCut || screen.IsCutOff(text))
            yield return "cut off";
        if (screen.CoverOf(text) is { } cover)
            yield return "covered by " + cover;
        if (screen.ContrastOf(text) is < 4.5f and var contrast)
            yield return $"contrast {contrast:0.0}";
    }

    private static void Steps(double seconds)
    {
        // Rounds up to whole frames: 0.25 gives 3 steps and 0 gives none.
        for (var passed = 0.0; passed < seconds; passed += FrameSeconds)
            Runtime.Step(FrameSeconds);
    }
}
