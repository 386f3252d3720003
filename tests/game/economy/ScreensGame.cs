/*
 * Runs the real screens on a simulated clock, so that a test can show, click and read them by
 * name. The constructor builds the model, fills the managers and then makes the screens; after
 * that the game moves only inside Wait, which Show and Click call as well. A change made directly
 * in the model is therefore seen on screen only after some frames.
 */
namespace Tarvello.Tests;

/// <summary>The economy's screens over a model with content that the test names itself. It is played by the names that players see.</summary>
internal sealed class ScreensGame : IDisposable
{
    public const int VideoTicket = 151;
    public const int SpeedTicket = 88;
    public const int JulesBoost = 7;
    public const int WattsBoost = 8;

    private const double FrameSeconds = 1 / 60.0;

    /// <summary>
    /// Static because it has to outlast a single game. A click waits while 0 to 2 frames have
    /// passed since the last one; a negative difference, from a frame count that began anew,
    /// doesn't wait.
    /// </summary>
    private static long _lastClick;

    private readonly SceneObject _screens = new SceneObject("Screens").Fill();

    /// <summary>
    /// Lists that are left out become empty ones, so no content of the real game slips in. Updates
    /// are enabled last, when content and screens are in place.
    /// </summary>
    public ScreensGame(List<IncomeObjectModel>? families = null, List<ResearchModel>? researches = null, List<AgeModel>? ages = null, params ItemModel[] items)
    {
        Screen.SetPixels(720, 1280);
        Model = new ModelGame(
        [
            new() { Id = VideoTicket, Icon = TextIcon.VideoTicket },
            new() { Id = SpeedTicket, Icon = TextIcon.SpeedTicket },
            Boost(JulesBoost, CurrencyType.Basic),
            Boost(WattsBoost, CurrencyType.Watts),
            .. items,
        ]);
        GameManager.Researches.Refresh(researches ?? []);
        GameManager.Ages.Refresh(ages ?? []);
        GameManager.IncomeObjects.Refresh(families ?? []);
        Scenes.Keep(new SceneObject("Texts", new Translations()));
        Scenes.Keep(_screens);
        Screens.MakeAll(_screens);
        GameManager.Player.Timestamp = Timer.Timestamp();
        GameManager.EnableUpdate();
    }

    public ModelGame Model { get; }

    public void Show(PopAbleType type, object? parameter = null)
    {
        GameMaster.PopupManager.Show(type, parameter);
        Wait(0.5);
    }

    /// <summary>
    /// Time goes in whole frames of 1/60 second: 0.1 is about six, and any positive time gives at
    /// least one. The clock moves before the step, so a frame already sees its new time.
    /// </summary>
    public void Wait(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += FrameSeconds)
        {
            // What is painted or asked for beside the game is there before the next frame.
            OutsideWork.Settle(TimeSpan.FromSeconds(20));
            Model.Clock.Advance(FrameSeconds);
            Runtime.Step(FrameSeconds);
        }
    }

    public SceneObject Find(string name) => _screens.Find(name) ?? throw new ArgumentException($"There is no '{name}'.");

    /// <summary>
    /// A missing name gives false just like a hidden object, whereas Find throws. Check the
    /// spelling when a test expects false.
    /// </summary>
    public bool IsShown(string name) => _screens.Find(name) is { IsActive: true };

    public bool IsEnabled(string name) => Find(name).GetInChildren<Button>().First().CanInteract;

    /// <summary>
    /// Joins the visible, non-empty labels with single spaces, so an expected text may span several
    /// labels.
    /// </summary>
    public string Text(string name) => string.Join(' ', Find(name).GetInChildren<Label>(includeInactive: false).Select(static label => label.Text).Where(static text => text.Length > 0));

    public void Click(string name)
    {
        var button = Find(name).GetInChildren<Button>().First();
        Assert.True(button.CanInteract, $"'{name}' can't be clicked.");
        // Buttons remember the frame of the last click, also that of an earlier game.
        while (Time.Frame - _lastClick is >= 0 and <= 2)
            Wait(FrameSeconds);
        _lastClick = Time.Frame;
        button.Click();
        Wait(0.3);
    }

    public void Dispose() => Model.Dispose();

    /// <summary>
    /// Mul 1 is read on screen as +100%. D is multiplied by the claimed amount: 1 lasts 60 seconds,
    /// 2 lasts 120.
    /// </summary>
    private static ItemModel Boost(int id, CurrencyType currency) => new()
    {
        Id = id, Type = ItemType.Modyfier, Graphic = "rocket", IncomeModyfier = new IncomeModyfierModel { Id = id, CurrType = currency, Mul = 1, D = 60 },
    };
}
