using Tarvello.Scriptables;

namespace Tarvello.Tests;

/// <summary>
/// The game's model alone: no start-up, no server, and content that the test names itself. The clock stands still until the
/// test moves it.
/// </summary>
internal sealed class ModelGame : IDisposable
{
    public static readonly double Start = 1_800_000_000;

    /// <param name="save">None is the save of an empty game.</param>
    /// <param name="authored">None is content without anything but the given items.</param>
    public ModelGame(IEnumerable<ItemModel>? items = null, GameSave? save = null, ScriptableObjectConfigsManager? authored = null, bool isStoryTold = true)
    {
        Time.Clock = Clock;
        Runtime.Start();
        OrrisKit.PlayerData.DeleteAll();
        EngineLog.Written += Write;
        EventManager.OnAlert += alert => Alerts.Add(alert.Tag);
        authored ??= Nothing([.. Currencies, .. items ?? []]);
        Scenes.Keep(new SceneObject("Game", new FramesManager(), new GameMaster { _scriptableObjectConfigsManager = authored }));
        Scenes.Keep(AlertManager.Create());
        GameMaster.Firebase.Application = PlatformServices.Current.Cloud.DefaultApplication;
        _ = GameMaster.Firebase.Config.Initialize(new FirebaseRemoteDefaultConfig());
        save ??= new GameSave();
        save.Config ??= new Config();
        GameModels.Install(authored, save);
        // Half of the game waits for the story.
        Player.IsTutorialFinished |= isStoryTold;
    }

    /// <summary>The first three ids always stand for the currencies.</summary>
    public static ItemModel[] Currencies =>
    [
        new() { Id = 1, NameTag = "Jules", Amount = 1 },
        new() { Id = 2, NameTag = "Watts", Amount = 1 },
        new() { Id = 3, NameTag = "Gems", Amount = 1 },
    ];

    /// <summary>Content that has nothing but these items.</summary>
    public static ScriptableObjectConfigsManager Nothing(List<ItemModel> items) => new()
    {
        Items = new ItemTemplates { Items = items },
        Researches = new ResearchesConfig(),
        IncomeObjects = new IncomeObjectsConfig(),
        QuestsAndAchievements = new QuestsAndAchievements(),
        StoryLine = new StoryLineDatabase { StoryLine = [new() { Id = 1, IsMainStoryFinish = true }] },
        StoryLights = [],
        InApps = new SpecialOffersConfiguration(),
        InGameShopConfig = new GameShopConfigurations(),
    };

    public ManualClock Clock { get; } = new(DateTimeOffset.FromUnixTimeSeconds((long)Start));

    /// <summary>Warnings and errors.</summary>
    public List<string> Log { get; } = [];

    /// <summary>The keys of what the player was told.</summary>
    public List<string> Alerts { get; } = [];

    public Player Player => GameManager.Player;

    public Pocket Pocket => GameManager.Pocket;

    public Inventory Inventory => Player.GetInventory();

    public void Login(UserModel user) => GameManager.Backend.LoggedInUser = new User(user);

    public void Dispose()
    {
        Runtime.Shutdown();
        // The next game finds no video that this one has loaded.
        PlatformServices.Current = new PlatformServices();
        EngineLog.Written -= Write;
        Time.Clock = TimeProvider.System;
    }

    private void Write(LogLevel level, string message)
    {
        if (level != LogLevel.Info)
            Log.Add(message);
    }
}
