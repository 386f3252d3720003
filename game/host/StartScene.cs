using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>What is there before anything is loaded: the game itself, the place of its interface, and the loading screen.</summary>
internal static class StartScene
{
    /// <summary>For what the player is told or asked while the game loads.</summary>
    public const int AboveLoading = LoadingDepth + 10;

    /// <summary>Above every screen.</summary>
    private const int LoadingDepth = 5000;

    private static readonly SceneManager.GameScene Heaven = new() { Type = GameSceneType.Heaven, Soundtrack = Soundtrack.Heaven, SceneName = "Heaven", DontSwitchAges = true, IsOpen = true };

    public static void Create()
    {
        var files = StartFiles.Take();
        Resources.InitializeSprites(GraphicsStore.FromPictures());
        var worlds = Enumerable.Range((int)AgeType.Archean, AgeType.Count - AgeType.Archean).Select(static age => new SceneSetting((AgeType)age, "World " + (AgeType)age)).ToArray();
        foreach (var world in worlds)
            Scenes.Register(world.Scene, () => WorldTemplate.Create(world.AgeType));
        Scenes.Register(Heaven.SceneName, HeavenTemplate.Create);
        MiniGameHost.RegisterScenes();

        var tapArea = ClickableAreaBehaviour.Create().Hidden();
        var screens = new SceneObject("Screens").Fill();
        var gameScene = new SceneObject("Game Scene") { tapArea }.Fill().Hidden();
        var loading = LoadingPanelBehaviour.Create(LoadingDepth, screens, tapArea).Hidden();
        var scenes = new SceneManager { _eonScenes = worlds, _gameScenes = [Heaven] };
        Scenes.Keep(new SceneObject("Texts", new Translations { _config = files.Texts.GetAwaiter().GetResult() }));
        Scenes.Keep(new SceneObject("Interface", new CanvasGroup(), new RootCanvasBehaviour()) { gameScene, screens }.Fill());
        // In a wide window the interface keeps a column; the loading screen covers everything.
        Scenes.Keep(loading);
        Scenes.Keep(new SceneObject("Game", new GameMaster
        {
            _gameScene = gameScene,
            _loading = loading,
            _sceneManager = scenes,
            _configsOnTheirWay = files.Configs,
        }, new FramesManager(), new AudioManagerBehaviour(), scenes));
    }
}
