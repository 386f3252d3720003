/*
 * Shows one kind of reminder in a list row and turns it on or off. The list hands over a Config
 * through ScrollCellIndex, from which Setup fills the text and the switch. A click flips the
 * switch and stores the choice in the settings, which hold the kinds that are off.
 */
namespace Tarvello;

/// <summary>One kind of reminder, on or off.</summary>
public sealed class NotificationSlotBehaviour : Component, IListCell
{
    internal readonly SwitchBehaviour _areEnabled = new();
    internal readonly Label _notificationTypeText = new("", Look.Body with { Size = 21, MaxLines = 2 });

    private Config? _config;

    public static SceneObject Create()
    {
        var slot = new NotificationSlotBehaviour();
        return new SceneObject("Kind", new Panel(Look.Card), slot)
        {
            new SceneObject("Text", slot._notificationTypeText).Fill(20, 4, 116, 4),
            Look.Switch("Switch", slot._areEnabled, slot.SwitchNotifications).At(Anchor.Right, -16),
        };
    }

    public void ScrollCellIndex(int index, object data)
    {
        // Data of another type becomes null. Setup then leaves the row as it looks, and clicks do
        // nothing.
        _config = data as Config;
        Setup();
    }

    public void Setup()
    {
        if (_config == null)
            return;
        SetupButtons(_config);
        SetupText(_config);
    }

    public void SwitchNotifications()
    {
        if (_config == null)
            return;
        // Flipped first, so the branch below sees the new state: from on to off adds the id, from
        // off to on removes it.
        _areEnabled.Value = !_areEnabled.Value;
        var disabled = GameMaster.Settings.DisabledNotifications;
        if (_areEnabled.Value)
            disabled.Remove(_config.notifiactionId);
        else
            disabled.Add(_config.notifiactionId);
        // Handed back through the property, so the change does not depend on the getter giving out
        // the live collection.
        GameMaster.Settings.DisabledNotifications = disabled;
    }

    private void SetupButtons(Config config) => _areEnabled.SetValue(!GameMaster.Settings.DisabledNotifications.Contains(config.notifiactionId), false);

    private void SetupText(Config config) =>
        _notificationTypeText.Text = GameManager.Language.Get(GameMaster.NotificationsManager.GetNotificationTextName(config.notifiactionId));

    public sealed record Config(int notifiactionId);
}
