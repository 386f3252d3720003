namespace Tarvello;

/// <summary>Notices of the host: scenes, purchases and screens. There is one, at <see cref="GameMaster.Events"/>.</summary>
public sealed class EventsManager
{
    public static Action? OnPurchaseProcessingStarted;
    public static Action? OnPurchaseProcessingFinished;

    /// <summary>The product's id in the store and its offer id in the game.</summary>
    public static Action<string, int>? OnPurchaseBought;

    /// <summary>The scene that is shown now; none for the world.</summary>
    public Action<SceneManager.GameScene?>? OnGameSceneChanged;

    public Action? RefreshCraftsPanel;
    public Action? OnRequestFinished;
    public Action? DailyTasksViewed;
}
