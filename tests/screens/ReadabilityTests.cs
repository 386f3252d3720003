using System.Collections.Concurrent;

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
        var faults = new ConcurrentDictionary<string, string>();
        Sample? shown = null;
        EngineLog.Written += Hear;
        foreach (var sample in Samples.All)
        {
            shown = sample;
            Runtime.Start();
            Screen.SetPixels(Windows[0].Width, Windows[0].Height);
            sample.Show();
            Steps(sample.After);
            using var paintings = new Paintings();
            foreach (var (width, height) in Windows)
            {
                Screen.SetPixels(width, height);
                Steps(0.1);
                var screen = new VisibleScreen(paintings);
                foreach (var button in screen.DeadButtons())
                    faults.TryAdd($"{width}x{height} {button}: can't be tapped", sample.Name);
                foreach (var text in screen.Texts.Where(text => !screen.IsBehind(text)))
                {
                    foreach (var fault in FaultsOf(text, screen))
                        faults.TryAdd($"{width}x{height} {text.Path}: {fault}", sample.Name);
                }
            }

            Runtime.Shutdown();
        }

        EngineLog.Written -= Hear;
        var list = faults.OrderBy(static fault => fault.Key, StringComparer.Ordinal).Select(static fault => $"{fault.Key} ({fault.Value})");
        Assert.True(faults.Count == 0, $"{faults.Count} faults:\n" + string.Join('\n', list));

        // A page that fails while it is made or filled may be empty, and nothing on it unreadable. This comes on any thread.
        void Hear(LogLevel level, string text)
        {
            if (shown!.IsFault(level, text))
                faults.TryAdd(text, shown.Name);
        }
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
        for (var passed = 0.0; passed < seconds; passed += FrameSeconds)
            Runtime.Step(FrameSeconds);
    }
}
