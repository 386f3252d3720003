/*
 * Shows the samples with a gamepad connected and checks where the choice lies and where the
 * directions lead. The first test takes every sample from the module of Look and gathers what
 * FaultsOf finds, so that one run reports all of it; the others press buttons on single screens
 * and look at PadFocus.Chosen. Runtime, scenes and focus are shared by all, so each sample is
 * begun, shown, given time to settle and shut down before the next.
 */
using System.Numerics;
using static Tarvello.Tests.ScreenTime;

namespace Tarvello.Tests;

/// <summary>On every screen of the game something is chosen, and the directions lead from there to all that can be tapped, and back.</summary>
public sealed class GamepadTests
{
    private static readonly Vector2[] Ways = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    [Fact]
    public void EveryScreenCanBeWalkedThrough()
    {
        var (faults, walked) = (new List<string>(), 0);
        // Starts with the types of all popups and loses those that are open on some sample. What
        // is left at the end has no sample that shows it.
        var unseen = Screens.Popups.Select(static popup => popup.Type).ToHashSet();
        foreach (var sample in Samples.All.Where(static sample => sample.Create.Method.Module == typeof(Look).Module))
        {
            Begin();
            Screen.SetPixels(720, 1280);
            sample.Show();
            Gamepad.ReportConnection(true);
            Steps(sample.After + 0.8);
            // A screen with nothing to choose is no fault, so this count keeps the test from
            // passing when hardly any screen had a choice.
            walked += PadFocus.Chosen != null ? 1 : 0;
            unseen.RemoveWhere(GameMaster.PopupManager.IsOpened);
            // Where something is falling to pieces just now, the choice finds its place when that is over.
            if (FaultsOf().Any())
                Steps(1.5);
            // FaultsOf is lazy and walks the screen anew each time it is enumerated. AddRange has
            // to run it to its end here, while the scene still stands.
            faults.AddRange(FaultsOf().Select(fault => $"{sample.Name}: {fault}"));
            Runtime.Shutdown();
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(unseen.Count == 0, "Without a [Sample], and so never looked at: " + string.Join(", ", unseen));
        Assert.True(walked > 60, $"Only on {walked} screens was anything chosen.");
    }

    /// <summary>It stays in the list that one walks through, also while nothing in it can be used, and lies on what goes on.</summary>
    [Theory]
    [InlineData("researches", "Down Down Down Down", 0, "Researches/Panel/Content/List/Rows/")]
    [InlineData("flyer start", "A", 3, "Result/Claim/Button")]
    [InlineData("runner start", "A", 4, "Result/Claim/Button")]
    [InlineData("mine new", "", 0, "Shaft/Field/")]
    public void TheChoiceLiesWhereThePlayerGoesOn(string name, string buttons, double seconds, string chosen)
    {
        Runtime.Start();
        Screen.SetPixels(720, 1280);
        var sample = Samples.All.Single(sample => sample.Name == name);
        sample.Show();
        Gamepad.ReportConnection(true);
        Steps(sample.After + 0.8);
        // An empty string gives no presses at all, and the choice is checked where it lay from the
        // start.
        foreach (var button in buttons.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Press(Enum.Parse<PadButton>(button));
        Steps(seconds);
        Assert.Contains(chosen, PadFocus.Chosen?.Path, StringComparison.Ordinal);
        Runtime.Shutdown();
    }

    /// <summary>A question in front gets the choice, and the screen behind it has it back where it was.</summary>
    [Fact]
    public void AQuestionTakesTheChoiceAndReturnsIt()
    {
        Begin();
        Screen.SetPixels(720, 1280);
        Scenes.Keep(MarketSamples.Goods());
        Gamepad.ReportConnection(true);
        Steps(2);
        // Goes down to a buy button of the bots, then left to the first one. "1 Bots/Buy" contains
        // "Bots/Buy" too, so if the way down already ends there, nothing is pressed to the left.
        // After 20 presses a loop gives up in silence, and the assertion below tells.
        foreach (var (button, goal) in new[] { (PadButton.Down, "Bots/Buy"), (PadButton.Left, "1 Bots/Buy") })
        {
            for (var tries = 0; tries < 20 && !PadFocus.Chosen!.Path.Contains(goal, StringComparison.Ordinal); tries++)
                Press(button);
        }

        var bots = PadFocus.Chosen!;
        Assert.Contains("1 Bots/Buy", bots.Path, StringComparison.Ordinal);
        Press(PadButton.A);
        Steps(1);
        Assert.Contains("Question", PadFocus.Chosen!.Path, StringComparison.Ordinal);
        Press(PadButton.B);
        Steps(1);
        // It must be the very same object, not just one with the same path.
        Assert.Same(bots, PadFocus.Chosen);
        // A mouse that moves takes over, and the next button takes it back.
        Input.ReportPointer(new Vector2(50, 50));
        Steps(1);
        Assert.Null(PadFocus.Chosen);
        Press(PadButton.X);
        Assert.NotNull(PadFocus.Chosen);
        Runtime.Shutdown();
    }

    /// <summary>
    /// Holds the button for 0.2 seconds and lets go for 0.3, so every press moves the game on by
    /// half a second and the next one counts as new.
    /// </summary>
    private static void Press(PadButton button)
    {
        Gamepad.ReportButton(button, true);
        Steps(0.2);
        Gamepad.ReportButton(button, false);
        Steps(0.3);
    }

    private static IEnumerable<string> FaultsOf()
    {
        var map = new PadMap();
        var all = map.FindAll();
        // Having no choice is a fault only where the map finds something that could be chosen.
        if (PadFocus.Chosen is not { } first)
        {
            if (all.Length > 0)
                yield return "nothing is chosen";
            yield break;
        }

        var ring = Scenes.Root.Find("Gamepad/Choice");
        // Ground needs no ring. Anything else must have a visible part, and an active ring whose
        // centre is at most 20 from the middle of that part: for a part from (100, 200) to (300,
        // 260) the middle is (200, 230), so a ring at (200, 245) passes and one at (200, 255) does
        // not.
        if (!PadMap.IsGround(first) && (ring is not { IsActive: true } || Visibility.Seen(first) is not var (min, max) || Vector2.Distance(ring.Box.WorldCenter, (min + max) / 2) > 20))
            yield return $"{VisibleText.PathOf(first)} is chosen, and nobody sees it";
        // Walks outward from the choice, breadth first. Add is false for what was reached before,
        // so nothing is queued twice and circles come to an end.
        var seen = new HashSet<SceneObject> { first };
        var next = new Queue<SceneObject>(seen);
        while (next.TryDequeue(out var from))
        {
            foreach (var way in Ways)
            {
                // From a thing that cannot be seen no way is followed, as the search for the next
                // one starts at its visible place.
                if (Visibility.Seen(from) is { } place && map.FindNext(from, place, way) is { } to && seen.Add(to))
                    next.Enqueue(to);
            }
        }

        // Whatever the map offers and the walk did not reach is reported one by one, with its
        // path.
        foreach (var lost in all.Where(thing => !seen.Contains(thing)))
            yield return $"no way leads to {VisibleText.PathOf(lost)}";
    }
}
