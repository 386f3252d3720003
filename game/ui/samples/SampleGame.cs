using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>
/// The game's models with a made-up player, without server and loading steps, so that a screen can be looked at alone. Nothing
/// of it reaches the player's own save.
/// </summary>
internal sealed class SampleGame(Action? prepare, Action<SceneObject> open) : Component
{
    public const float SecondsToPress = 1;

    private static string? _folder;

    private static readonly List<Action> AfterOpening = [];

    private static bool _isOpen;

    /// <summary>Makes the call that opens the screen, once the world around stands: whoever wants to know how long that takes puts his own here.</summary>
    public static Action<Action> Opener { get; set; } = static open => open();

    /// <summary>What the player has set before: language, notation and the like.</summary>
    public static Action? Settings { get; set; }

    /// <summary>A screen over the world of the made-up player, with all that always surrounds it.</summary>
    /// <param name="kind">None shows the main screen alone.</param>
    /// <param name="prepare">Changes the new game's models as the picture needs them.</param>
    /// <param name="pressed">A button that is pressed after a second, for what happens then.</param>
    public static SceneObject Show(PopAbleType? kind = null, Action? prepare = null, Func<object?>? parameter = null, string? pressed = null) => Create(prepare, screens =>
    {
        foreach (var toLoad in Screens.Popups.Where(toLoad => toLoad.Type == kind || toLoad.Type == PopAbleType.ConfirmPopup))
            Screens.Make(toLoad, screens);
        if (kind is { } wanted)
            GameMaster.PopupManager.Show(wanted, parameter?.Invoke());
        if (pressed != null)
            After(SecondsToPress, () => screens.Find(pressed)!.GetInChildren<Button>().First().Click());
    });

    /// <param name="open">Gets the object below which screens lie.</param>
    public static SceneObject Create(Action? prepare, Action<SceneObject> open) => new SceneObject("Sample", new SampleGame(prepare, open)).Fill();

    /// <summary>Does something so long after the screen has opened, however much later than its game that is.</summary>
    public static void After(double seconds, Action action)
    {
        if (_isOpen)
            RoutineInvoker.RunAfterSeconds(seconds, action);
        else
            AfterOpening.Add(() => RoutineInvoker.RunAfterSeconds(seconds, action));
    }

    protected override void OnCreate()
    {
        _isOpen = false;
        AfterOpening.Clear();
        DataFolder.Path = _folder ??= TemporaryFolder();
        Preferences.Current.DeleteAll();
        SceneObject.Add(new SceneObject("Texts", new Translations { _config = TranslationsConfig.Load() }));
        var configs = ScriptableObjectConfigsManager.FromContent();
        SceneObject.Add(new SceneObject("Game", new GameMaster { _scriptableObjectConfigsManager = configs }, new FramesManager()));
        Resources.InitializeSprites(GraphicsStore.FromPictures());
        GameMaster.Firebase.Application = PlatformServices.Current.Cloud.DefaultApplication;
        _ = GameMaster.Firebase.Config.Initialize(new FirebaseRemoteDefaultConfig());
        Settings?.Invoke();
        GameModels.Install(configs);
        GameManager.Player.Timestamp = Timer.Timestamp();
        // Nobody speaks in front of a screen that is to be looked at.
        GameManager.Player.IsTutorialFinished = true;
        GameManager.Player.DisplayedStories = [.. configs.StoryLine.StoryLine.Where(static story => story.ManuallyStarted).Select(static story => story.Id)];
        prepare?.Invoke();

        var screens = new SceneObject("Screens").Fill();
        SceneObject.Add(WorldTemplate.Create(GameManager.Ages.CurrentAge()));
        SceneObject.Add(new SceneObject("Interface", new CanvasGroup(), new RootCanvasBehaviour()) { ClickableAreaBehaviour.Create(), screens }.Fill());
        foreach (var part in Screens.Parts)
            Screens.Make(part, screens);
        GameManager.EnableUpdate();
        Opener(() => open(screens));
        _isOpen = true;
        AfterOpening.ForEach(static then => then());
    }

    private static string TemporaryFolder()
    {
        var folder = Directory.CreateTempSubdirectory("tarvello-sample-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            Preferences.Current.Dispose();
            Directory.Delete(folder, recursive: true);
        };
        return folder;
    }
}
