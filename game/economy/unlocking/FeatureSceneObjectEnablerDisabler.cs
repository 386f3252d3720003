namespace Tarvello;

/// <summary>
/// Shows something while a rule holds, such as a hint, and ends for good when another rule holds, or when the player knows the game.
/// What it leaves behind then, and what goes with it, its screen says.
/// </summary>
public sealed class FeatureSceneObjectEnablerDisabler : Component
{
    internal List<SceneObject> _toDestroy = [];
    internal List<Component> _toDestroyComponents = [];

    /// <summary>By the first one it knows whether it was shown.</summary>
    internal List<SceneObject> _toEnableOnReqMet = [];

    internal Requirements _showRequirement = new();
    internal Requirements _destroyRequirement = new();
    internal bool _showWhenPopupEnabled;

    /// <summary>It ends once it was seen and is hidden again.</summary>
    internal bool _showOneTimeOnly;

    /// <summary>Whether the objects stay when it ends.</summary>
    internal bool _finalStateOfElementsToEnable;

    internal Canvas? _canvas;

    /// <summary>Above 0 the player's record remembers that this was shown: other rules may ask for it.</summary>
    internal int _customHelperId;

    /// <summary>It goes on when the main story is over.</summary>
    internal bool _sideQuest;

    internal bool _destroyOnDisable;

    private bool _markedToDestroy;
    private int? _currentDepth;
    private Family _family;

    /// <summary>It shows only while this family is chosen.</summary>
    public Family RequiredFamilySlot { get; init; }

    public void SetFamilySlot(Family family) => _family = family;

    /// <summary>Kept until its canvas is there.</summary>
    public void SetDepth(int depth)
    {
        _currentDepth = depth;
        if (_canvas is { IsDestroyed: false, IsEnabled: true, SceneObject.IsActive: true })
            _canvas.SetDepth(depth);
    }

    public void Setup()
    {
        if (_markedToDestroy || !GameManager.IsPlaying)
            return;
        if ((GameManager.StoryLine.IsBaseStoryCompleted && !_sideQuest) || _destroyRequirement.IsUnlocked())
        {
            Finish();
            return;
        }

        if (_toEnableOnReqMet is [{ IsDestroyed: true }, ..])
        {
            var parent = SceneObject.Parent;
            Log.Warning($"The helper hand can't be set up, it is gone: {parent?.Parent?.Name}/{parent?.Name}/{SceneObject.Name}");
            return;
        }

        var isMet = _family == RequiredFamilySlot && _showRequirement.IsUnlocked();
        var wentAway = Show(isMet && (_showWhenPopupEnabled || !GameMaster.PopupManager.IsAnythingOpened()));
        if (!isMet)
            return;
        if (_customHelperId > 0)
            GameManager.Player.MarkCustomHelperAsDisplayed(_customHelperId);
        if (_showOneTimeOnly && _destroyOnDisable && wentAway)
            Finish();
        _destroyOnDisable |= _showOneTimeOnly;
    }

    /// <summary>For what has to be learned again in a new run. It works as long as the end has destroyed nothing.</summary>
    public void BeginAnew()
    {
        _markedToDestroy = false;
        Setup();
    }

    /// <summary>It listens also while it is switched off.</summary>
    protected override void OnCreate()
    {
        ListenAlways(EventManager.OnGameStarted, Setup);
        ListenAlways(EventManager.InventoryStateChanged, Setup);
        ListenAlways(EventManager.OnBigBangDone, Setup);
        ListenAlways(EventManager.OnAgeStateChanged, Setup);
        ListenAlways(EventManager.OnIncomeStateChanged, Setup);
        ListenAlways(EventManager.OnQuestsStateChanged, Setup);
        ListenAlways(EventManager.OnCurrencyChanged, Setup);
        ListenAlways(EventManager.OnDialogReceived, _ => Setup());
        ListenAlways(OrrisKit.EventManager.OnPopupsStateChanged, Setup);
        Show(false);
    }

    protected override void OnEnable()
    {
        if (!GameManager.IsPlaying)
            return;
        // Until somebody sets one, the canvas lies where its screen has put it.
        if (_currentDepth is { } depth)
            RoutineInvoker.RunNextFrame(() => SetDepth(depth));
        Setup();
    }

    protected override void OnDisable()
    {
        if (_destroyOnDisable)
            Finish();
    }

    /// <returns>Whether that took away what could be seen.</returns>
    private bool Show(bool isShown)
    {
        var wasShown = _toEnableOnReqMet is [{ IsActive: true }, ..];
        foreach (var sceneObject in _toEnableOnReqMet)
            sceneObject.SetActive(isShown);
        return wasShown && !isShown;
    }

    private void Finish()
    {
        if (_markedToDestroy)
            return;
        _markedToDestroy = true;
        foreach (var sceneObject in _toEnableOnReqMet)
            sceneObject.SetActive(_finalStateOfElementsToEnable);
        foreach (var component in _toDestroyComponents)
            component.RemoveFromObject();
        foreach (var sceneObject in _toDestroy)
            sceneObject.Destroy();
    }
}
