/*
 * Shows a switch for autoresearch while it is active for the player. Tapping it hands the flipped
 * value to the manager, and both the visibility and the check mark are read back from there at
 * each update.
 */
namespace Tarvello;

/// <summary>A VIP's researches begin by themselves. Whoever saves for something dearer switches that off here.</summary>
public sealed class AutoresearchBotBehaviour : Component
{
    public const float Height = 54;

    /// <summary>Shown to VIPs; nobody else has anything to switch.</summary>
    internal readonly SwitchBehaviour _autoresearchBot = new();
    internal readonly SwitchBehaviour _checkMark = new();

    private bool _toggle;

    public SceneObject Create()
    {
        // Only this inner part is switched. The component itself sits on the parent, so it goes on
        // updating while the part is hidden and can show it again.
        _autoresearchBot._trueObject = new SceneObject("For VIPs")
        {
            Look.Icon("crown", 30, "Crown").At(Anchor.Left, 22),
            Look.Translated("AUTORESEARCH_SWITCH", Look.Body with { Size = 20, MaxLines = 1, SmallestSize = 13 }).Fill(64, 0, 110, 0),
            Look.Switch("Switch", _checkMark, Switch).At(Anchor.Right, -16),
        }.Fill();
        return new SceneObject("By Themselves", _autoresearchBot, this) { _autoresearchBot._trueObject };
    }

    public void Switch()
    {
        _toggle = !_toggle;
        GameManager.Autoresearch.SetValue(_toggle);
    }

    protected override void OnEnable()
    {
        _toggle = GameManager.Autoresearch.IsAutoresearchRunning;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        _autoresearchBot.SetValue(GameManager.Autoresearch.IsActive(), false);
        _checkMark.SetValue(GameManager.Autoresearch.IsAutoresearchRunning, false);
    }
}
