using static Tarvello.Tests.ScreenTime;

namespace Tarvello.Tests;

/// <summary>Whoever chooses another language or notation in the middle of a game finds it everywhere when he comes back from the settings.</summary>
public sealed class ChosenAnewTests
{
    /// <summary>Neighbours on the list are mostly one page in different states. With EVERY_LANGUAGE=whole all of them are looked at.</summary>
    private const int Share = 5;

    /// <summary>Tells something once, in the words of its moment, and is over before anybody gets to the settings.</summary>
    private static readonly Type[] ToldOnce =
    [
        typeof(AlertManager), typeof(ConfirmPopup), typeof(InformationPopup), typeof(IntermissionCard), typeof(LogAlertDisplayer), typeof(NpcPanelBehaviour),
        typeof(RewardPopupBehaviour), typeof(Sunrise),
    ];

    /// <summary>What stands there was written by the sample itself.</summary>
    private static readonly Type[] WriteThemselves = [typeof(PieceSamples), typeof(NewsSamples)];

    private static bool IsWhole => Environment.GetEnvironmentVariable("EVERY_LANGUAGE") == "whole";

    [Fact]
    public void EveryPageReadsAsInAGameThatBeganSo()
    {
        var faults = new HashSet<string>();
        var samples = Samples.All.Where(static sample => sample.Create.Method.Module == typeof(Look).Module && !WriteThemselves.Contains(sample.Create.Method.DeclaringType));
        foreach (var (index, sample) in samples.Index().Where(static entry => IsWhole || entry.Index % Share == 0))
        {
            // One at a time: what heeds only one of them would be right by chance.
            if (IsWhole || index / Share % 2 == 0)
                Compare(sample, ChooseNotation, ChooseLanguage);
            if (IsWhole || index / Share % 2 == 1)
                Compare(sample, ChooseLanguage, ChooseNotation);
        }

        Assert.True(faults.Count == 0, $"{faults.Count} faults:\n" + string.Join('\n', faults));

        void Compare(Sample sample, Action before, Action meanwhile)
        {
            var (read, wanted) = (Read(sample, before, meanwhile), Read(sample, before + meanwhile, meanwhile));
            // What nobody has opened before may wait for its pictures, while the world goes on earning.
            if (!read.Select(static text => text.Text).SequenceEqual(wanted.Select(static text => text.Text)))
                read = Read(sample, before, meanwhile);
            if (read.Length != wanted.Length)
                faults.Add($"{sample.Name}: {read.Length} texts instead of {wanted.Length}");
            foreach (var ((place, text), (_, right)) in read.Zip(wanted).Where(static pair => pair.First.Text != pair.Second.Text))
                faults.Add($"{sample.Name}: {place} says '{text}' instead of '{right}'");
        }
    }

    /// <summary>All texts of a screen after a visit to the settings.</summary>
    private static (string Place, string Text)[] Read(Sample sample, Action before, Action meanwhile)
    {
        Luck.Seed(1);
        PlatformServices.Current = new PlatformServices();
        Begin();
        Screen.SetPixels(720, 1280);
        SampleGame.Settings = before;
        sample.Show();
        Steps(sample.After);
        // Before the game has loaded there are no settings.
        if (Scenes.Root.Find("Interface/Screens") is { } screens)
            VisitSettings(screens, meanwhile);
        (string, string)[] texts = [.. TextsIn(Scenes.Root)];
        SampleGame.Settings = null;
        Runtime.Shutdown();
        return texts;
    }

    private static void VisitSettings(SceneObject screens, Action choose)
    {
        var popups = GameMaster.PopupManager;
        // From a dialog one first goes back to the page below it.
        if (screens.GetInChildren<PopableObject>().Count(static page => page.IsVisible) > 1)
            popups.Hide();
        Steps(0.5);
        var isElsewhere = !popups.IsOpened(PopAbleType.Settings);
        if (isElsewhere)
        {
            Screens.Make(Screens.Popups.First(static page => page.Type == PopAbleType.Settings), screens);
            popups.Show(PopAbleType.Settings);
        }

        Steps(0.5);
        choose();
        Steps(0.1);
        if (isElsewhere)
            popups.Hide(PopAbleType.Settings);
        Steps(2);
    }

    private static void ChooseLanguage() => Translations.Instance!.SetChosenLanguage(Translations.Instance.GetTranslation("de")!);

    private static void ChooseNotation() => GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Scientific);

    private static IEnumerable<(string Place, string Text)> TextsIn(SceneObject at)
    {
        if (!at.IsActive || at.Components.Any(static component => ToldOnce.Contains(component.GetType())))
            return [];
        var own = at.Get<Label>()?.Text ?? (at.Get<TextField>() is { } field ? field.Text + field.Placeholder : "");
        return at.Children.SelectMany(TextsIn).Prepend((VisibleText.PathOf(at), own)).Where(static text => text.Item2.Length > 0);
    }
}
