namespace Tarvello;

/// <summary>Shows the world of the current eon, or a game scene in its place.</summary>
public sealed class SceneManager : Component
{
    /// <summary>Raised when a screen opened or closed.</summary>
    public static Action? OnPopableObjectStateChanged;

    public GameScene? GetCurrentGameScene() => null;

    public bool IsVisible(GameSceneType type) => type == GameSceneType.Main;

    public void ShowGameScene(GameSceneType type, Action? onFinish) => onFinish?.Invoke();

    public int GetRequiredLevel(PopAbleType type) => type switch
    {
        PopAbleType.Crafts => 4,
        PopAbleType.Trophies => 6,
        _ => 0,
    };

    public void ShowShop() { }

    /// <summary>A full-screen place that replaces the world while it is shown.</summary>
    public sealed record GameScene
    {
        public GameSceneType Type { get; init; }
        public Soundtrack Soundtrack { get; init; }
        public string SceneName { get; init; } = "";
        public bool IsBottomMenuVisible { get; init; }
        public bool IsTopMenuVisible { get; init; }

        /// <summary>An eon that ends here is presented later.</summary>
        public bool DontSwitchAges { get; init; }
    }
}

public enum GameSceneType
{
    Main = 0,
    Heaven = 1,
}
