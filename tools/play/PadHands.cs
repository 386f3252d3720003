using System.Numerics;
using Engine;

namespace Tarvello.Play;

/// <summary>Plays with a gamepad: goes to what is asked for with the directions alone, as a player must.</summary>
internal sealed class PadHands(Game game)
{
    private const int FramesOfAPress = 3;
    private const int MostSteps = 90;

    private static readonly (PadButton Button, Vector2 Way)[] Ways =
        [(PadButton.Up, Vector2.UnitY), (PadButton.Down, -Vector2.UnitY), (PadButton.Left, -Vector2.UnitX), (PadButton.Right, Vector2.UnitX)];

    public bool IsPlugged => Gamepad.IsConnected;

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

        Press(PadButton.A);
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

    private void Press(PadButton button)
    {
        Gamepad.ReportButton(button, true);
        for (var i = 0; i < FramesOfAPress; i++)
            game.Frame();
        Gamepad.ReportButton(button, false);
        Rest();
    }

    private void Rest()
    {
        for (var i = 0; i < FramesOfAPress; i++)
            game.Frame();
    }
}
