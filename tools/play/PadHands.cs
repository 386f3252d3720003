using System.Numerics;
using Engine;

namespace Tarvello.Play;

/// <summary>Plays with a gamepad or with the keys alone: goes to what is asked for with the directions, as a player must.</summary>
internal sealed class PadHands(Game game)
{
    private const int FramesOfAPress = 3;
    private const int FramesOfALook = 24;
    private const int MostSteps = 90;

    private static readonly (PadButton Button, Vector2 Way)[] Ways =
        [(PadButton.Up, Vector2.UnitY), (PadButton.Down, -Vector2.UnitY), (PadButton.Left, -Vector2.UnitX), (PadButton.Right, Vector2.UnitX)];

    private static readonly Dictionary<PadButton, Key> Keys = new()
    {
        [PadButton.Up] = Key.Up, [PadButton.Down] = Key.Down, [PadButton.Left] = Key.Left, [PadButton.Right] = Key.Right,
        [PadButton.A] = Key.Enter, [PadButton.X] = Key.Space, [PadButton.Select] = Key.Tab,
        [PadButton.LeftTrigger] = Key.PageUp, [PadButton.RightTrigger] = Key.PageDown,
    };

    public bool IsPlugged => Gamepad.IsConnected || HasKeys;

    /// <summary>No mouse and no gamepad from now on.</summary>
    public bool HasKeys { get; set; }

    public void Do(Command command)
    {
        var what = command.Text(0);
        if (what is "on" or "off")
        {
            Gamepad.ReportConnection(what == "on");
            Rest();
            return;
        }

        if (!Enum.TryParse<PadButton>(what, ignoreCase: true, out var button))
            throw new CommandFailed($"'{what}' is no button. There are: on, off, {string.Join(", ", Enum.GetNames<PadButton>().Skip(1))}.");
        for (var i = command.Number(1, 1); i > 0; i--)
            Press(button);
    }

    /// <summary>The world is tapped with X, everything else is chosen first.</summary>
    public void Tap(SceneObject target)
    {
        if (target.Get<ClickableAreaBehaviour>() != null)
        {
            Press(PadButton.X);
            return;
        }

        // Out of a text lead the keys, too.
        if (HasKeys && TextField.Focused != null)
            Press(PadButton.Select);
        // The menu has a button of its own, and so has the way back.
        if (target.GetInParents<BottomMenuBehaviour>() != null != (PadFocus.Chosen?.GetInParents<BottomMenuBehaviour>() != null))
            Press(PadButton.Select);
        var tried = new Dictionary<(SceneObject?, PadButton), int>();
        for (var steps = 0; !IsAt(target); steps++)
        {
            if (steps > MostSteps)
                throw new CommandFailed($"'{target.Path}' can't be reached with the gamepad; it stands at '{PadFocus.Chosen?.Path ?? "nothing"}'.");
            var from = PadFocus.Chosen;
            var way = Sight.PlaceOf(target) - (from == null ? null : Sight.PlaceOf(from)) ?? Vector2.UnitY;
            var aim = way == Vector2.Zero ? way : Vector2.Normalize(way);
            // Straight for it; where that was of no use, around.
            var (button, _) = Ways.MinBy(one => (2 * tried.GetValueOrDefault((from, one.Button))) - Vector2.Dot(one.Way, aim));
            tried[(from, button)] = tried.GetValueOrDefault((from, button)) + 1;
            Press(button);
        }

        // Where the choice has gone by itself, a player looks before he presses.
        for (var i = tried.Count == 0 ? FramesOfALook : 0; i > 0; i--)
            game.Frame();
        Press(PadButton.A);
    }

    /// <summary>Turns the pages of the list in which it stands.</summary>
    public void Page(int pages)
    {
        for (var i = Math.Abs(pages); i > 0; i--)
            Press(pages < 0 ? PadButton.RightTrigger : PadButton.LeftTrigger);
    }

    public void Press(PadButton button)
    {
        Report(button, true);
        for (var i = 0; i < FramesOfAPress; i++)
            game.Frame();
        Report(button, false);
        Rest();
    }

    private static bool IsAt(SceneObject target)
    {
        for (var at = PadFocus.Chosen; at != null; at = at.Parent)
        {
            if (at == target)
                return true;
        }

        for (var at = target; at != null; at = at.Parent)
        {
            if (at == PadFocus.Chosen)
                return true;
        }

        return false;
    }

    private void Report(PadButton button, bool isDown)
    {
        if (HasKeys)
            Input.ReportKey(Keys[button], isDown);
        else
            Gamepad.ReportButton(button, isDown);
    }

    private void Rest()
    {
        for (var i = 0; i < FramesOfAPress; i++)
            game.Frame();
    }
}
