using System.Collections.Concurrent;
using System.Globalization;
using static Tarvello.Tests.ScreenTime;

namespace Tarvello.Tests;

/// <summary>What stands on a screen can be read, in every window, wherever in the game it stands.</summary>
public sealed class ReadabilityTests
{
    /// <summary>A pulsing button may be a little smaller for a moment, and so may all in a window of less than 480 pixels.</summary>
    private const float LeastPixels = 10.5f;

    private static readonly (int Width, int Height)[] Windows = [(720, 1280), (480, 854), (1080, 1920), (1280, 720), (2560, 1080)];

    /// <summary>In most windows a translation fits where English does, but not in the narrow ones.</summary>
    private static readonly (int Width, int Height)[] NarrowWindows = [(720, 1280), (480, 854)];

    /// <summary>Half a desktop, a strip beside it, a square.</summary>
    private static readonly (int Width, int Height)[] OtherShapes = [(960, 1040), (360, 1000), (720, 1080), (480, 1040), (700, 700)];

    /// <summary>Without this variable each language and each of the other shapes shows its share of the screens, so that all of them together take no longer than one.</summary>
    private static bool IsWhole => Environment.GetEnvironmentVariable("EVERY_LANGUAGE") == "whole";

    public static TheoryData<string> Translated => [.. Languages.Where(static language => language != "en")];

    /// <summary>What isn't translated yet is English, and no fault.</summary>
    private static string[] Languages => File.ReadAllLines(ContentFolder.File("texts/finished.txt"));

    /// <summary>What the game stands on shows itself in English only.</summary>
    private static IEnumerable<Sample> OwnSamples => Samples.All.Where(static sample => sample.Create.Method.Module == typeof(Look).Module);

    [Fact]
    public void EveryScreenCanBeReadInEveryWindow() => Walk(Samples.All, Windows, static (text, screen) => screen.ContrastOf(text) is < 4.5f and var contrast ? [$"contrast {contrast:0.0}"] : []);

    [Fact]
    public void EveryScreenOpensInAWindowOfAnotherShape()
    {
        // Small type is enlarged there, and the largest amounts may touch what is beside them.
        foreach (var (number, window) in OtherShapes.Index())
            Walk(OwnSamples.Where((_, index) => IsWhole || index % OtherShapes.Length == number), [window], static (_, _) => [], mayTouch: true);
    }

    [Theory]
    [MemberData(nameof(Translated))]
    public void EveryTranslationCanBeRead(string language)
    {
        var (number, count) = (Array.IndexOf(Languages, language), Languages.Length);
        var foreign = new ForeignWords(language);
        var (culture, texts) = (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture);
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(language);
        try
        {
            Walk(OwnSamples.Where((_, index) => IsWhole || index % count == number), NarrowWindows, (text, _) => foreign.In(text));
        }
        finally
        {
            (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = (culture, texts);
        }
    }

    private static void Walk(IEnumerable<Sample> samples, (int Width, int Height)[] windows, Func<VisibleText, VisibleScreen, IEnumerable<string>> alsoFaults, bool mayTouch = false)
    {
        var faults = new ConcurrentDictionary<string, string>();
        Sample? shown = null;
        EngineLog.Written += Hear;
        foreach (var sample in samples)
        {
            shown = sample;
            Begin();
            Screen.SetPixels(windows[0].Width, windows[0].Height);
            sample.Show();
            Steps(sample.After);
            using var paintings = new Paintings();
            foreach (var (width, height) in windows)
            {
                Screen.SetPixels(width, height);
                Steps(0.1);
                var screen = new VisibleScreen(paintings);
                foreach (var button in screen.DeadButtons())
                    faults.TryAdd($"{width}x{height} {button}: can't be tapped", sample.Name);
                foreach (var text in screen.Texts.Where(text => !screen.IsBehind(text)))
                {
                    foreach (var fault in FaultsOf(text, screen, mayTouch).Concat(alsoFaults(text, screen)))
                        faults.TryAdd($"{width}x{height} {text.Path}: {fault}", sample.Name);
                }
            }

            Runtime.Shutdown();
        }

        EngineLog.Written -= Hear;
        var list = faults.OrderBy(static fault => fault.Key, StringComparer.Ordinal).Select(static fault => $"{fault.Key} ({fault.Value})");
        Assert.True(faults.IsEmpty, $"{faults.Count} faults:\n" + string.Join('\n', list));

        // A page that fails while it is made or filled may be empty, and nothing on it unreadable. This comes on any thread, and
        // what one screen reports on purpose may come while the next is shown.
        void Hear(LogLevel level, string text)
        {
            if (Samples.All.All(sample => sample.IsFault(level, text)))
                faults.TryAdd(text, shown!.Name);
        }
    }

    private static IEnumerable<string> FaultsOf(VisibleText text, VisibleScreen screen, bool mayTouch)
    {
        if (text.Pixels < LeastPixels * Math.Min(1, Screen.PixelScale * 1.5f))
            yield return $"only {text.Pixels:0.0} pixels high";
        if (text.IsCut || screen.IsCutOff(text))
            yield return "cut off";
        if (!mayTouch && screen.CoverOf(text) is { } cover)
            yield return "covered by " + cover;
    }
}
