namespace Tarvello;

/// <summary>Notices of the host: scenes, purchases and screens. There is one, at <see cref="GameMaster.Events"/>.</summary>
public sealed class EventsManager
{
    public static Notice OnPurchaseProcessingStarted = new();
    public static Notice OnPurchaseProcessingFinished = new();

    /// <summary>The product's id in the store and its offer id in the game.</summary>
    public static Notice<string, int> OnPurchaseBought = new();

    /// <summary>The scene that is shown now; none for the world.</summary>
    public Notice<SceneManager.GameScene?> OnGameSceneChanged = new();

    public Notice RefreshCraftsPanel = new();
    public Notice OnRequestFinished = new();
    public Notice DailyTasksViewed = new();
}
