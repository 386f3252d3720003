using System.Collections;

namespace Tarvello;

/// <summary>The world of one eon.</summary>
internal sealed record SceneSetting(AgeType AgeType, string Scene);

/// <summary>
/// Shows the world of the current eon, or a game scene in its place: never two of them. A load can't be taken back, but loads
/// and unloads end in the order in which they were asked for, so what a stopped switch began is removed by the next one.
/// </summary>
public sealed class SceneManager : Component
{
    /// <summary>Raised when a screen opened or closed.</summary>
    public static Action? OnPopableObjectStateChanged;

    internal IReadOnlyList<SceneSetting> _eonScenes = [];
    internal IReadOnlyList<GameScene> _gameScenes = [];

    private Routine? _loadingSceneRoutine;
    private Routine? _loadingWorldRoutine;
    private SceneSetting? _currentEonScene;
    private GameScene? _currentGameScene;

    public GameScene? GetCurrentGameScene() => _currentGameScene;

    public bool IsVisible(GameSceneType type) => type == GameSceneType.Main ? _currentGameScene == null : _currentGameScene?.Type == type;

    public GameScene? GetByType(GameSceneType type) => _gameScenes.FirstOrDefault(scene => scene.Type == type);

    public int GetRequiredLevel(PopAbleType type) => type switch
    {
        PopAbleType.Crafts => GameManager.Backend.NetworkConfiguration.CraftsUnlockLevel,
        PopAbleType.Trophies => GameManager.FeatureLocks.RequiredLevel(FeatureType.Trophies),
        _ => 0,
    };

    /// <summary>Brings the world of the current eon; while another place is loading, right after it.</summary>
    public void LoadWorldScene()
    {
        if (_loadingWorldRoutine is { IsEnded: false } || _loadingSceneRoutine is { IsEnded: false } || NewEonPresentationPanelBehaviour.KeepsOldWorld)
            RoutineInvoker.Rise(1, LoadWorldScene);
        else
            _loadingWorldRoutine = RoutineInvoker.Run(LoadCorrectWorldScene());
    }

    public IEnumerator LoadCorrectWorldScene()
    {
        var left = _currentGameScene;
        yield return LoadWorld();
        if (left != null && _currentGameScene == null)
            GameMaster.Events.OnGameSceneChanged.Invoke(null);
    }

    /// <param name="type"><see cref="GameSceneType.Main"/> goes back to the world.</param>
    public void ShowGameScene(GameSceneType type, Action? onFinish)
    {
        if (type == GameSceneType.Main)
        {
            UnloadCurrentGameScene(onFinish);
            return;
        }

        if (GetByType(type) is not { } scene)
        {
            Log.Error("didn't found scene of type: " + type);
            return;
        }

        // A screen of the world would lie over the new place and hide the way back.
        GameMaster.PopupManager.HideAll();
        var shown = _currentGameScene;
        _currentGameScene = scene;
        Switch(ShowInPlaceOfWorld(shown, scene, onFinish));
    }

    public void UnloadCurrentGameScene(Action? onFinish) => Switch(GoBackToWorld(onFinish));

    /// <summary>Where the gems are, or what comes by only today.</summary>
    public void ShowShop()
    {
        if (GameManager.Shop.IsAnyFeaturedProductAvailable())
        {
            Screens.Open(PopAbleType.LimitedOffers);
        }
        else if (!GameMaster.PopupManager.IsOpened(PopAbleType.Shop))
        {
            Screens.Open(PopAbleType.Shop, TargetPlace.GameShop);
            if (GameMaster.PopupManager.IsOpened(PopAbleType.Shop))
                EventManager.OnShopOpened.Invoke();
        }
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnBigBangDone, LoadWorldScene);
        // Whoever presents the new eon may want to show the old one first.
        Listen(EventManager.OnAgeStateChanged, () => RoutineInvoker.Rise(1, LoadWorldScene));
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, TellOfPopups);
    }

    private static void TellOfPopups() => OnPopableObjectStateChanged?.Invoke();

    private SceneSetting? GetCorrectSetting()
    {
        var age = GameManager.Ages.CurrentAge();
        var setting = _eonScenes.FirstOrDefault(scene => scene.AgeType == age);
        if (setting == null)
            Log.Error("Can't load correct scene for this eon: " + age);
        return setting;
    }

    private void Switch(IEnumerator steps)
    {
        _loadingWorldRoutine?.Stop();
        _loadingSceneRoutine?.Stop();
        _loadingSceneRoutine = RoutineInvoker.Run(steps);
    }

    private IEnumerator ShowInPlaceOfWorld(GameScene? shown, GameScene scene, Action? onFinish)
    {
        yield return TransitionPanel.Show();
        if (_currentEonScene is { } world)
        {
            _currentEonScene = null;
            yield return Scenes.Unload(world.Scene);
        }

        if (shown != null)
            yield return Scenes.Unload(shown.SceneName);
        yield return Scenes.Load(scene.SceneName);
        GameMaster.Events.OnGameSceneChanged.Invoke(scene);
        yield return TransitionPanel.Hide();
        onFinish?.Invoke();
    }

    private IEnumerator GoBackToWorld(Action? onFinish)
    {
        yield return TransitionPanel.Show();
        yield return LoadWorld();
        GameMaster.Events.OnGameSceneChanged.Invoke(null);
        yield return TransitionPanel.Hide();
        onFinish?.Invoke();
    }

    private IEnumerator LoadWorld()
    {
        if (GetCorrectSetting() is not { } setting)
            yield break;
        if (_currentGameScene is { } game)
        {
            _currentGameScene = null;
            yield return Scenes.Unload(game.SceneName);
        }

        if (_currentEonScene?.AgeType == setting.AgeType)
            yield break;
        if (_currentEonScene is { } old)
        {
            _currentEonScene = null;
            yield return Scenes.Unload(old.Scene);
        }

        _currentEonScene = setting;
        yield return Scenes.Load(setting.Scene);
        yield return null;
    }

    /// <summary>A full-screen place that replaces the world while it is shown.</summary>
    public sealed record GameScene
    {
        public GameSceneType Type { get; init; }
        public Soundtrack Soundtrack { get; init; }
        public string SceneName { get; init; } = "";
        public bool IsBottomMenuVisible { get; init; }
        public bool IsTopMenuVisible { get; init; }

        /// <summary>There is something to see, and a way back.</summary>
        public bool IsOpen { get; init; }

        /// <summary>An eon that ends here is presented later.</summary>
        public bool DontSwitchAges { get; init; }
    }
}

public enum GameSceneType
{
    Main = 0,
    Heaven = 1,
}
