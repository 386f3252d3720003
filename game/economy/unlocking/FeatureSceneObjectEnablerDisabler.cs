namespace Tarvello;

/// <summary>
/// Shows something while a rule holds, such as a hint, and puts it away for good when another rule holds, or when the player knows
/// the game.
/// </summary>
public sealed class FeatureSceneObjectEnablerDisabler : Component
{
    internal List<SceneObject> _toEnableOnReqMet = [];
    internal Requirements _showRequirement = new();
    internal Requirements _destroyRequirement = new();
    internal bool _showWhenPopupEnabled;

    /// <summary>It goes on when the main story is over.</summary>
    internal bool _sideQuest;

    private bool _markedToDestroy;

    public void Setup()
    {
        if (_markedToDestroy || !GameManager.IsPlaying)
            return;
        if ((GameManager.StoryLine.IsBaseStoryCompleted && !_sideQuest) || _destroyRequirement.IsUnlocked())
        {
            _markedToDestroy = true;
            Enable(false);
            return;
        }

        Enable(_showRequirement.IsUnlocked() && (_showWhenPopupEnabled || !GameMaster.PopupManager.IsAnythingOpened()));
    }

    /// <summary>It listens also while it is switched off.</summary>
    protected override void OnCreate()
    {
        ListenAlways(EventManager.OnGameStarted, Setup);
        ListenAlways(EventManager.InventoryStateChanged, Setup);
        ListenAlways(EventManager.OnBigBangDone, BeginAnew);
        ListenAlways(EventManager.OnAgeStateChanged, Setup);
        ListenAlways(EventManager.OnIncomeStateChanged, Setup);
        ListenAlways(EventManager.OnQuestsStateChanged, Setup);
        ListenAlways(EventManager.OnCurrencyChanged, Setup);
        ListenAlways(EventManager.OnDialogReceived, _ => Setup());
        ListenAlways(OrrisKit.EventManager.OnPopupsStateChanged, Setup);
        Enable(false);
    }

    protected override void OnEnable() => Setup();

    /// <summary>The first steps have to be done again, and who still needed help with them needs it again.</summary>
    private void BeginAnew()
    {
        _markedToDestroy = false;
        Setup();
    }

    private void Enable(bool isShown)
    {
        foreach (var sceneObject in _toEnableOnReqMet)
            sceneObject.SetActive(isShown);
    }
}
