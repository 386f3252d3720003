/*
 * Lays the reminder settings out as a dialog: a list above, and below it the button that applies
 * the choice through NotificationSettingsPopupBehaviour. The list builds its rows with Row.
 */
using System.Numerics;

namespace Tarvello;

internal static class NotificationSettingsTemplate
{
    public static SceneObject Create()
    {
        var popup = new NotificationSettingsPopupBehaviour { ScrollRect = new VirtualList { Cell = Row, CellHeight = 64, Spacing = new Vector2(0, 8) } };
        return Look.Dialog("Notifications", popup, "NOTIFICATIONS_HEADER", 930,
            Look.List("List", popup.ScrollRect).Fill(0, 0, 0, 92),
            new SceneObject("Apply", new ButtonLoader("NOTIFICATIONS_APPLY", ButtonColor.Green, popup.OnClickApply)).Size(300, 68).At(Anchor.Bottom));
    }

    /// <summary>
    /// The label and the switch shown in the row are those of the slot added to it, so what the
    /// slot writes appears here and a click reaches its SwitchNotifications.
    /// </summary>
    private static SceneObject Row()
    {
        var slot = new NotificationSlotBehaviour { _notificationTypeText = new Label("", Look.Body with { Size = 21, MaxLines = 2 }) };
        return new SceneObject("Kind", new Panel(Look.Card), slot)
        {
            new SceneObject("Text", slot._notificationTypeText).Fill(20, 4, 116, 4),
            Look.Switch("Switch", slot._areEnabled, slot.SwitchNotifications).At(Anchor.Right, -16),
        };
    }
}
