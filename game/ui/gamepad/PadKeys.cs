using System.Numerics;

namespace Tarvello;

/// <summary>
/// The keys are the gamepad's buttons. Whoever has a use of his own for a key takes it first, in his update, so that none counts twice;
/// and what the player types into a text is no button.
/// </summary>
internal sealed class PadKeys(PadFocus focus) : Component
{
    private static readonly (Key Key, PadButton Button)[] Buttons =
    [
        (Key.Up, PadButton.Up), (Key.Down, PadButton.Down), (Key.Left, PadButton.Left), (Key.Right, PadButton.Right),
        (Key.Enter, PadButton.A), (Key.Space, PadButton.X), (Key.Tab, PadButton.Select),
        (Key.PageUp, PadButton.LeftTrigger), (Key.PageDown, PadButton.RightTrigger),
    ];

    protected override void OnLateUpdate()
    {
        if (TextField.Focused is { } field)
            LeaveText(field);
        else if (!focus.IsInUse && Input.WasKeyPressed(Key.Enter))
            GoOn();
        foreach (var (key, button) in Buttons)
        {
            if (TextField.Focused == null && Input.TakeKey(key))
                Gamepad.ReportButton(button, true);
            if (Input.WasKeyReleased(key))
                Gamepad.ReportButton(button, false);
        }
    }

    /// <summary>Whoever plays with the mouse answers with Enter all the same.</summary>
    private static void GoOn()
    {
        if (GameMaster.PopupManager.GetCurrentPopup<PopableObject>()?.Onward is not { } onward)
            return;
        Input.TakeKey(Key.Enter);
        ShownGains.PressAt(onward.Box.WorldCenter);
        onward.Click();
    }

    /// <summary>Tab goes on to what comes next. Out of a single line lead the ways up and down, too, and Enter when nobody waits for it.</summary>
    private void LeaveText(TextField field)
    {
        if (Input.TakeKey(Key.Tab))
        {
            field.Blur();
            focus.Step(field.SceneObject, Input.IsShiftDown ? -1 : 1);
        }
        else if (focus.IsInUse && !field.HasLines && (Input.WasKeyPressed(Key.Up) || Input.WasKeyPressed(Key.Down) || Input.WasKeyPressed(Key.Enter)))
        {
            field.Blur();
            if (Input.TakeKey(Key.Enter))
                focus.Go(-Vector2.UnitY);
        }
    }
}
