/*
 * Turns one command into what a hand would do and returns the words that answer it, or an empty
 * text where there is nothing to tell. Do picks the case; names are looked up on the screen as it
 * is at that moment, and their places go to Input, or PadHands finds the way when a gamepad or the
 * keys are in use. Reports alone move no time, so the helpers also run the frames in which the
 * game can act on them. What can't be done ends in CommandFailed, whose message GameSide sends
 * back.
 */
using System.Numerics;
using System.Text;
using Engine;

namespace Tarvello.Play;

/// <summary>Does what a player could do: looks, points, presses, types and waits.</summary>
internal sealed class Player(Game game)
{
    private const int FramesOfAPress = 3;

    private readonly PadHands _pad = new(game);
    /// <summary>
    /// Lives as long as the player, because it remembers which buttons it has tapped from one
    /// 'hasty' to the next.
    /// </summary>
    private readonly HastyTaps _hasty = new(game);

    public string Do(Command command)
    {
        // A game that has ended runs no more frames, so a wait would change nothing. 'quit' still
        // gets through, since it ends the loop in GameSide.
        if (game.HasEnded && command.Name != "quit")
            throw new CommandFailed("The game has closed itself; 'restart' starts it again.");
        switch (command.Name)
        {
            case "wait":
                Wait(command.Seconds(0));
                return "";
            case "until":
                Until(command.Text(0), command.Seconds(1, 60));
                return "";
            case "tap":
                Tap(command.Text(0), (int)command.Number(1, 1));
                return "";
            case "hold":
                Press(PlaceOf(command.Text(0)), command.Seconds(1));
                return "";
            case "drag":
                Drag(PlaceOf(command.Text(0)), new Vector2((float)command.Number(1), (float)command.Number(2)));
                return "";
            case "drop":
                var from = PlaceOf(command.Text(0));
                // Drag wants a way, not an end: from (100, 50) to (160, 50) it is (60, 0). Both
                // places are found before the button goes down.
                Drag(from, PlaceOf(command.Text(1)) - from);
                return "";
            case "scroll":
                // With the keys the name is not looked up: pages turn in the list where the choice
                // stands, down for a negative number.
                if (_pad.HasKeys)
                {
                    _pad.Page((int)command.Number(1));
                    return "";
                }

                Input.ReportPointer(PlaceOf(command.Text(0)));
                Input.ReportWheel(new Vector2(0, (float)command.Number(1)));
                Wait(0.5);
                return "";
            case "type":
                // ReportText names no field, so the tap has to choose one first.
                Tap(command.Text(0), 1);
                Input.ReportText(command.Rest(1));
                Wait(0.05);
                return "";
            case "pad":
                _pad.Do(command);
                return "";
            case "keys":
                _pad.HasKeys = command.Text(0) == "on";
                return "";
            case "key":
                for (var i = command.Number(1, 1); i > 0; i--)
                    Key(command.Text(0));
                return "";
            case "hear":
                return Hear(command.Seconds(0, 2));
            case "see":
                return See(command.Arguments.Count > 0 ? command.Text(0) : null);
            case "text":
                return TextOf(Visible(command.Text(0)));
            case "expect":
                Expect(command.Text(0), command.Rest(1));
                return "";
            case "shot":
                Shots.Save(command.Text(0));
                return "";
            case "picture":
                return Shots.SaveSample(command.Text(0), command.Text(1), game);
            case "hasty":
                // The index starts at zero after Skip, hence the one added: in 'hasty Shop 0.1
                // 0.3' the gaps are arguments 1 and 2. An unknown sample makes First throw, which
                // GameSide answers as a failure.
                return _hasty.Compare(Samples.All.First(sample => sample.Name == command.Text(0)), [.. command.Arguments.Skip(1).Select((_, index) => command.Seconds(index + 1))]);
            case "stats":
                return Stats.Measure(game, command.Seconds(0));
            case "quit":
                game.Quit();
                return "";
            default:
                throw new CommandFailed($"'{command.Name}' is no command");
        }
    }

    private void Wait(double seconds)
    {
        // Rounds up to whole frames, so 0.01 s still takes one, and zero takes none. The small
        // deduction keeps a rounding error from adding a frame: 0.05 s must stay at 3, even if the
        // division gives slightly more.
        for (var frames = (int)Math.Ceiling((seconds / Game.FrameSeconds) - 0.001); frames > 0; frames--)
            game.Frame();
    }

    private void Until(string name, double seconds)
    {
        // Looks before it runs a frame, so what is already there costs no time, and 0 s still
        // means one look.
        for (var passed = 0.0; passed <= seconds; passed += Game.FrameSeconds)
        {
            if (Sight.Find(name) is { } found && Sight.Reaches(found) && TakesTaps(found))
                return;
            game.Frame();
        }

        throw new CommandFailed($"'{name}' did not come within {seconds} s.\n{See(null)}");
    }

    private void Tap(string name, int times)
    {
        // Who writes the name of a thing has looked at it.
        Pointers.LookAgain();
        for (var i = 0; i < times; i++)
        {
            // The name is looked up again for each tap, since the last one may have moved the
            // thing or taken it away; in that case the command fails.
            if (_pad.IsPlugged)
                _pad.Tap(Visible(name));
            else
                Press(PlaceOf(name), FramesOfAPress * Game.FrameSeconds);
        }
    }

    private void Press(Vector2 place, double seconds)
    {
        Input.ReportPointer(place);
        Input.ReportButton(true);
        Wait(seconds);
        Input.ReportButton(false);
        Wait(2 * Game.FrameSeconds);
    }

    /// <summary>
    /// Moves in twelve equal steps, one to a frame: a way of (120, 0) goes 10 further each time.
    /// The product is a vector of floats, so dividing by Steps drops no fraction.
    /// </summary>
    private void Drag(Vector2 from, Vector2 way)
    {
        const int Steps = 12;
        Input.ReportPointer(from);
        Input.ReportButton(true);
        game.Frame();
        for (var i = 1; i <= Steps; i++)
        {
            Input.ReportPointer(from + (way * i / Steps));
            game.Frame();
        }

        // Rests before it lifts, so that nothing is thrown.
        Wait(0.1);
        Input.ReportButton(false);
        Wait(2 * Game.FrameSeconds);
    }

    /// <summary>Taps through all that is said, and gives it back.</summary>
    private string Hear(double seconds)
    {
        const string Cloud = "Speech/Cloud/Text", Next = "Speech/Next";
        // The seconds limit only the wait for the first line. If none comes, the answer is empty.
        for (var passed = 0.0; passed < seconds && Sight.Find(Cloud) == null; passed += Game.FrameSeconds)
            game.Frame();
        var lines = new StringBuilder();
        while (Sight.Find(Cloud) is { } line)
        {
            lines.Append(Sight.OwnText(line)).Append('\n');
            // Quicker taps would be taken for taps at the world.
            Wait(0.8);
            // Only the keys go by way of PadHands here; with a gamepad the pointer still taps, and
            // fails if the button for the next line can't be seen.
            if (_pad.HasKeys)
                _pad.Press(PadButton.A);
            else
                Press(PlaceOf(Next), FramesOfAPress * Game.FrameSeconds);
            // Until the next line stands there, the next speaker does, or all have gone.
            for (var passed = 0.0; passed < 1.4 && Sight.Find(Cloud) == null; passed += Game.FrameSeconds)
                game.Frame();
        }

        return lines.ToString().TrimEnd();
    }

    private void Key(string name)
    {
        if (!Enum.TryParse<Key>(name, ignoreCase: true, out var key))
            throw new CommandFailed($"'{name}' is no key. There are: {string.Join(", ", Enum.GetNames<Key>())}.");
        Input.ReportKey(key, true);
        // One frame has to pass with the key down, or press and release would both be reported
        // before the same frame.
        game.Frame();
        Input.ReportKey(key, false);
        Wait(2 * Game.FrameSeconds);
    }

    /// <summary>
    /// Compares the whole text, capitals included, not a part of it.
    /// </summary>
    private void Expect(string name, string text)
    {
        var shown = TextOf(Visible(name));
        if (shown != text)
            throw new CommandFailed($"'{name}' shows '{shown}'.\n{See(null)}");
    }

    /// <summary>No button is meant, or one that may be used.</summary>
    internal static bool TakesTaps(SceneObject sceneObject) =>
        (sceneObject.GetInChildren<Control>(includeInactive: false).FirstOrDefault() ?? sceneObject.GetInParents<Control>()) is not { CanInteract: false };

    private static Vector2 PlaceOf(string name) => Sight.PlaceOf(Visible(name)) ?? throw new CommandFailed($"'{name}' has no visible part.");

    /// <summary>
    /// The list in the message can't lead back here, because See looks up a name only when it is
    /// given one.
    /// </summary>
    private static SceneObject Visible(string name) => Sight.Find(name) ?? throw new CommandFailed($"'{name}' is not on the screen.\n{See(null)}");

    /// <summary>
    /// Empty texts are left out so that they add no spaces: 'Level', '' and '3' give 'Level 3'.
    /// </summary>
    private static string TextOf(SceneObject sceneObject) =>
        string.Join(' ', Sight.VisibleIn(sceneObject).Select(Sight.OwnText).Where(static text => text.Length > 0));

    private static string See(string? name)
    {
        var lines = new StringBuilder();
        foreach (var seen in name == null ? Sight.VisibleIn(Scenes.Root) : Sight.VisibleIn(Visible(name)))
        {
            var text = Sight.OwnText(seen);
            var control = seen.Get<Control>();
            // An empty text field is still listed, so that a script can find where to type.
            if (text.Length == 0 && control == null && seen.Get<TextField>() == null)
                continue;
            var (left, top, width, height) = Sight.Rectangle(seen);
            lines.Append($"{seen.Path}  [{left:0},{top:0} {width:0}x{height:0}]");
            if (control != null)
                lines.Append(control.CanInteract ? " enabled" : " disabled");
            if (text.Length > 0)
                lines.Append($"  \"{text}\"");
            lines.Append('\n');
        }

        return lines.Length == 0 ? "Nothing is visible." : lines.ToString().TrimEnd();
    }
}
