using System.Numerics;
using System.Text;
using Engine;
using Newtonsoft.Json.Linq;
using OrrisKit.PopupSystem;
using TarvelLogic;

namespace Tarvello.Play;

/// <summary>
/// Taps every button of a screen once and, in games that begin anew, twice in quick succession. Whoever double-clicks from habit
/// wants one thing: his second tap may do more of the same, but nothing else, and must not take back what the first has done.
/// </summary>
internal sealed class HastyTaps(Game game)
{
    private const double SecondsOfAnAnswer = 2.5;
    private const double SecondsOfAPress = 3 * Game.FrameSeconds;

    private readonly HashSet<string> _tapped = [];
    private Type? _kind;

    /// <summary>One line for each button that no screen of the same class has shown before, with what came of one tap, and of two where that is something else.</summary>
    /// <param name="gaps">Seconds from the first tap to the second.</param>
    public string Compare(Sample sample, params double[] gaps)
    {
        if (_kind != sample.Create.Method.DeclaringType)
            _tapped.Clear();
        _kind = sample.Create.Method.DeclaringType;
        Open(sample);
        var buttons = Sight.VisibleIn(PageInFront()?.SceneObject ?? Scenes.Root).Where(static seen => seen.Get<Button>() is { CanInteract: true } && Sight.Reaches(seen))
            .Select(static seen => (Place: Sight.PlaceOf(seen)!.Value, Meaning: MeaningOf(seen)))
            // Below each page lies another one.
            .Where(button => _tapped.Add(button.Meaning) || button.Meaning == "Close").ToArray();
        if (buttons.Length == 0)
            return "";
        var lines = new StringBuilder();
        var untouched = Tap(sample, default, []);
        foreach (var (place, meaning) in buttons)
        {
            var once = Tap(sample, place, [0]);
            lines.Append($"\n  {meaning}: {once.Since(untouched)}");
            foreach (var others in gaps.Select(gap => (Gap: gap, Twice: Tap(sample, place, [0, gap]))).Where(tried => !tried.Twice.IsMoreOf(once, untouched))
                .GroupBy(tried => tried.Twice.Since(untouched), static tried => tried.Gap))
                lines.Append($"\n    TWICE ({string.Join(", ", others)} s): {others.Key}");
        }

        return lines.ToString();
    }

    private State Tap(Sample sample, Vector2 place, double[] moments)
    {
        Open(sample);
        var (heard, pressed) = (new List<string>(), "");
        Button.AnyClicked += Hear;
        var passed = 0.0;
        foreach (var moment in moments)
        {
            Wait(moment - passed);
            Input.ReportPointer(place);
            Input.ReportButton(true);
            Wait(SecondsOfAPress);
            // When it has done its work it may say something else.
            pressed = Pointers.Listener<IPointerClick>(Pointers.Target) is { } target ? MeaningOf(target) : "";
            Input.ReportButton(false);
            passed = moment + SecondsOfAPress;
        }

        Wait(SecondsOfAnAnswer - passed);
        Button.AnyClicked -= Hear;
        return State.Now(heard);

        void Hear(Button button)
        {
            if (!button.TakesEveryTap)
                heard.Add(pressed);
        }
    }

    private void Open(Sample sample)
    {
        game.ShowOnly(sample);
        if (Scenes.Root.Find("Interface/Screens") is { } screens)
        {
            // A sample brings only its own page, but the buttons there lead to others.
            var made = screens.GetInChildren<PopableObject>(includeInactive: true).Select(static page => page.PopupType).ToHashSet();
            foreach (var page in Screens.Popups.Where(page => !made.Contains(page.Type)))
                GameMaster.PopupManager.RegisterUnmade(page.Type, () => Screens.Make(page, screens));
        }

        Wait(sample.After);
    }

    private void Wait(double seconds)
    {
        for (var frames = (int)Math.Round(seconds / Game.FrameSeconds); frames > 0; frames--)
            game.Frame();
    }

    private static PopableObject? PageInFront() => GameMaster.Instance == null ? null : GameMaster.PopupManager.GetCurrentPopup<PopableObject>();

    /// <summary>What tells the player what a tap will do: wherever the button stands, and whatever it costs by now.</summary>
    private static string MeaningOf(SceneObject button)
    {
        var name = button.Name == "Button" && button.Parent is { } place ? place.Name : button.Name;
        var words = Sight.VisibleIn(button).SelectMany(static seen => Sight.OwnText(seen).Split(' ')).Where(static word => word.Any(char.IsLetter) && !word.Any(char.IsAsciiDigit));
        return string.Join(' ', words.Prepend(name));
    }

    /// <param name="Pages">Those that are open.</param>
    /// <param name="Owned">All of the save and the settings.</param>
    /// <param name="Controls">Those that can be seen.</param>
    /// <param name="Heard">The buttons that took a tap. Those with which one taps on don't count: a reward may be tapped away at once.</param>
    private sealed record State(string[] Pages, Dictionary<string, string> Owned, HashSet<string> Controls, List<string> Heard)
    {
        /// <summary>Changes with every save, and with a tap on the world, which takes all taps that nothing else does.</summary>
        private static readonly string[] Unimportant = ["SaveNumber", "Settings.Prem", "NumberOfClicks", "DailyTasksProgress", "DailyTasksProgress.TapTap", "IterationData.JulesNew"];

        public static State Now(List<string> heard)
        {
            var owned = new Dictionary<string, string>();
            var pages = new List<string>();
            // Some samples show only a piece.
            if (GameMaster.Instance != null && GameManager.Save != null)
            {
                pages.AddRange(Enum.GetValues<PopAbleType>().Where(GameMaster.PopupManager.IsOpened).Select(static page => $"{page}"));
                if (BottomMenuBehaviour.IsMenuMoreOpen)
                    pages.Add("Cabinet");
                if (GameMaster.SceneManager.GetCurrentGameScene() is { } scene)
                    pages.Add($"{scene.Type}");
                GameManager.BringUpToDate();
                foreach (var value in JObject.Parse(GameMaster.Serializer.Serialize(GameManager.Player, false)).Descendants().OfType<JValue>())
                    owned[value.Path] = $"{value}";
                foreach (var setting in typeof(Settings).GetProperties().Where(static one => one.CanWrite && one.Name != nameof(Settings.GameSave) && one.PropertyType != typeof(Player)))
                    owned["Settings." + setting.Name] = GameMaster.Serializer.Serialize(setting.GetValue(GameMaster.Settings), false);
            }

            return new State([.. pages], owned, Sight.VisibleIn(Scenes.Root).Where(static seen => seen.Get<Control>() != null).Select(static seen => seen.Path).ToHashSet(), heard);
        }

        public bool IsMoreOf(State once, State untouched)
        {
            var (first, second) = (once.ChangesSince(untouched), ChangesSince(untouched));
            return Pages.SequenceEqual(once.Pages) && Heard.Distinct().Count() < 2 && !first.Except(second).Any() && (Heard.Count > 1 || !second.Except(first).Any())
                && (!Controls.SetEquals(untouched.Controls) || once.Controls.SetEquals(untouched.Controls));
        }

        /// <summary>In words, for the list.</summary>
        public string Since(State untouched)
        {
            string[] parts =
            [
                string.Join(" + ", Heard),
                .. Pages.Except(untouched.Pages).Select(static page => $"opens {page}"), .. untouched.Pages.Except(Pages).Select(static page => $"closes {page}"),
                ChangesSince(untouched) is { Length: > 0 } changes ? "changes " + string.Join(", ", changes) : "",
                Controls.SetEquals(untouched.Controls) ? "looks as before" : "",
            ];
            return string.Join("; ", parts.Where(static part => part.Length > 0));
        }

        private string[] ChangesSince(State before) =>
            [.. Owned.Keys.Union(before.Owned.Keys).Where(key => Owned.GetValueOrDefault(key) != before.Owned.GetValueOrDefault(key)).Except(Unimportant).Order(StringComparer.Ordinal)];
    }
}
