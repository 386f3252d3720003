namespace Tarvello;

/// <summary>Shows a part of a screen once the player has come far enough, and before that a lock that says what is missing.</summary>
public sealed class FeatureLockerSwitch : SwitchBehaviour
{
    internal Requirements _unlockRequirement = new();
    internal Label? _requairementLevel;

    /// <summary>Says what opens at which level.</summary>
    internal string _reasonTag = "REQUAIRED_LEVEL";

    public void SetFeatureLevel(int level)
    {
        _unlockRequirement.Level = level;
        Reevaluate();
        ShowLevel();
    }

    public void OnClick()
    {
        if (!_unlockRequirement.IsUnlocked())
            AlertManager.Show("REQUAIRED_LEVEL", _unlockRequirement.Level);
    }

    public void OnSpecieUnlocked(int id) => Reevaluate();

    protected override void OnEnable()
    {
        Listen(EventManager.OnGameStarted, Reevaluate);
        Listen(EventManager.OnBigBangDone, Reevaluate);
        Listen(EventManager.OnAgeStateChanged, Reevaluate);
        Listen(EventManager.OnSpecieUnlocked, OnSpecieUnlocked);
        ShowLevel();
        Reevaluate();
    }

    private void Reevaluate()
    {
        // Screens are made before there is a player.
        if (GameManager.PlayerOrNone != null)
            SetValue(_unlockRequirement.IsUnlocked(), false);
    }

    private void ShowLevel() => _requairementLevel?.Text = GameManager.Language.Get(_reasonTag, _unlockRequirement.Level);
}
