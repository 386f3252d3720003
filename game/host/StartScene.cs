using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>What is there before anything is loaded: the game itself, the place of its interface, and the loading screen.</summary>
internal static class StartScene
{
    /// <summary>Above every screen; the question of a failed log-in lies above it.</summary>
    private const int LoadingDepth = 5000;

    public static void Create()
    {
        Resources.InitializeSprites(GraphicsStore.FromPictures());
        foreach (var age in Enum.GetValues<AgeType>())
        {
            if (age is not (AgeType.Unknown or AgeType.Count))
                Scenes.Register(NameOf(age), () => WorldTemplate.Create(age.ToString()));
        }

        var tapArea = ClickableAreaBehaviour.Create().Hidden();
        var screens = new SceneObject("Screens").Fill();
        var gameScene = new SceneObject("Game Scene") { tapArea }.Fill().Hidden();
        var loading = LoadingPanelTemplate.Create(LoadingDepth, screens, tapArea).Hidden();
        var scenes = new SceneManager
        {
            _eonScenes = [.. Enum.GetValues<AgeType>().Where(static age => age is not (AgeType.Unknown or AgeType.Count)).Select(static age => new SceneSetting(age, NameOf(age)))],
        };
        Scenes.Keep(new SceneObject("Texts", new Translations { _config = TranslationsConfig.Load() }));
        Scenes.Keep(new SceneObject("Interface", new CanvasGroup(), new RootCanvasBehaviour()) { gameScene, screens, loading }.Fill());
        Scenes.Keep(new SceneObject("Game", new GameMaster
        {
            _gameScene = gameScene,
            _loading = loading,
            _sceneManager = scenes,
            _scriptableObjectConfigsManager = ScriptableObjectConfigsManager.FromContent(),
        }, new FramesManager(), new AudioManagerBehaviour(), scenes));
    }

    private static string NameOf(AgeType age) => "World " + age;
}
