/*
 * Plays the main screen through MainScreen, which taps objects by name and steps the model's clock
 * frame by frame, and then reads labels, popups, alphas and the pocket. The waits are part of what
 * is tested: a short one ends in the middle of an animation or a lock, a long one lets it finish.
 * Pocket, events and popups are reached through static members, so each test builds its own game
 * and disposes it at the end.
 */
namespace Tarvello.Tests;

/// <summary>The world, the bar above it and the menu below it.</summary>
public sealed class MainScreenTests
{
    [Fact]
    public void ATapEarnsAndSendsItsGainToTheBalance()
    {
        using var game = new MainScreen();
        var landed = 0;
        EventManager.OnEnergyAnimationFinished += () => landed++;
        // The short wait catches the gain while it is still on its way. The pocket has the amount
        // at once, the bar shows it only when the label has landed.
        game.Tap("Tap Area", 0.05);
        Assert.Equal(1, GameManager.Pocket.Jules.Amount);
        Assert.StartsWith("+1", game.Find("Gains").GetInChildren<Label>(includeInactive: false).Single().Text);
        game.Wait(1.2);
        Assert.Equal("1", game.Text("Top Bar/Jules/Amount"));
        Assert.Equal(1, landed);
        Assert.Empty(game.Find("Gains").GetInChildren<Label>(includeInactive: false));
    }

    /// <summary>
    /// A tap on the menu right after one on the world is held back for a moment. Another tap on the
    /// world drops it, otherwise it is carried out late. The taps on the world themselves all
    /// count, however quick they are.
    /// </summary>
    [Fact]
    public void QuickTapsOnTheWorldDoNotHitTheButtonsAroundIt()
    {
        using var game = new MainScreen();
        for (var i = 0; i < 40; i++)
            game.Tap("Tap Area", 0.05);
        Assert.Equal(40, GameManager.Pocket.Jules.Amount);
        game.Tap("Menu/World", 0.1);
        // He taps on: the button was in the way.
        game.Tap("Tap Area", 0.7);
        Assert.False(GameMaster.PopupManager.IsAnythingOpened());
        game.Tap("Tap Area", 0.05);
        // This one is not followed by another tap: nothing is open after 0.1 s, but the page must
        // be there 0.6 s later, although the clock goes back an hour in between.
        game.Tap("Menu/World", 0.1);
        Assert.False(GameMaster.PopupManager.IsAnythingOpened());
        // A clock that is set back must not keep them locked.
        game.Model.Clock.Advance(-3600);
        game.Wait(0.6);
        Assert.True(GameMaster.PopupManager.IsOpened(PopAbleType.IncomeObjects));
        // With the page open, a tap at this place must not lock the interface again.
        game.Tap("Tap Area/Ground", 0.05);
        Assert.True(game.Find("Interface").Get<CanvasGroup>()!.IsInteractable);
    }

    /// <summary>It takes a tenth of a second, and may begin or end while the buttons still give no answer.</summary>
    [Fact]
    public void ATapOnTheMenuCountsHoweverSoonItFollowsOneOnTheWorld()
    {
        using var game = new MainScreen();
        // Collects the gaps that failed, in frames, so that one run names all of them instead of
        // stopping at the first.
        var unheard = new List<string>();
        for (var frames = 0; frames < 90; frames++)
        {
            game.Tap("Tap Area", frames / 60.0);
            // Pressed and released by hand, because Tap lets go at once. With the press lasting
            // 0.1 s and gaps from 0 to 89 frames, the lock may end before, during or after the
            // press.
            Input.ReportPointer(game.Find("Menu/World").Box.WorldCenter);
            Input.ReportButton(true);
            game.Wait(0.1);
            Input.ReportButton(false);
            game.Wait(0.6);
            if (!GameMaster.PopupManager.IsOpened(PopAbleType.IncomeObjects))
                unheard.Add($"{frames}");
            GameMaster.PopupManager.HideAll();
            // The next round must begin with the page gone and no lock left from this one.
            game.Wait(2);
        }

        Assert.Equal("", string.Join(" ", unheard));
    }

    [Fact]
    public void AutomaticTapsAreSeenInTheWorldOnly()
    {
        using var game = new MainScreen();
        var area = ClickableAreaBehaviour.Instance!;
        // With a scene given, neither the automatic tap nor the real one leaves a label. Null
        // brings the world back, and Single then also proves that nothing from before was kept for
        // later.
        area.Refresh(new SceneManager.GameScene());
        EventManager.OnAutoBotClicked.Invoke(5);
        game.Tap("Tap Area");
        Assert.Empty(game.Find("Gains").GetInChildren<Label>(includeInactive: false));
        area.Refresh(null);
        EventManager.OnAutoBotClicked.Invoke(5);
        Assert.Contains("5", game.Find("Gains").GetInChildren<Label>(includeInactive: false).Single().Text);
    }

    [Fact]
    public void TheMenuLeadsFromScreenToScreen()
    {
        using var game = new MainScreen();
        game.Tap("Menu/World", 0.5);
        game.Tap("Menu/Research", 0.1);
        // The world panel is still making room for the researches: the last wish counts.
        game.Tap("Menu/Eons", 0.6);
        Assert.Equal(PopAbleType.Age, GameMaster.PopupManager.GetCurrentPopup<PopableObject>()!.PopupType);
        game.Tap("Menu/Research", 0.7);
        // The menu lies above the page and the top bar above the menu. If a page covered the menu,
        // the next tap on the same button could not close it.
        Assert.True(game.Find("Menu").Get<Canvas>()!.Order > game.Find("Researches").Get<Canvas>()!.Order);
        Assert.True(game.Find("Top Bar").Get<Canvas>()!.Order > game.Find("Menu").Get<Canvas>()!.Order);
        game.Tap("Menu/Research", 0.6);
        Assert.False(game.IsShown("Researches"));
        // The log was cleared after start-up, so going from page to page must not have written
        // anything to it.
        Assert.Empty(game.Model.Log);
    }

    /// <summary>The page before still makes room when the second click comes.</summary>
    [Theory]
    [InlineData(0.15)]
    [InlineData(0.22)]
    [InlineData(0.3)]
    [InlineData(0.5)]
    public void ADoubleClickInTheMenuChangesThePageOnce(double between)
    {
        // A second click up to 0.5 s after the first must not close the page that the first one
        // opened. A tap on the same button after 0.7 s does close it, as the test before shows.
        // World comes twice, once with nothing open and once after another page.
        using var game = new MainScreen();
        foreach (var (button, screen) in new[] { ("World", PopAbleType.IncomeObjects), ("Research", PopAbleType.Researches), ("Eons", PopAbleType.Age), ("World", PopAbleType.IncomeObjects) })
        {
            game.Tap("Menu/" + button, between);
            game.Tap("Menu/" + button, 1);
            Assert.Equal(screen, GameMaster.PopupManager.GetCurrentPopup<PopableObject>()?.PopupType);
        }
    }

    /// <summary>
    /// The panel and its button are never both seen: the pair of alphas is (1, 0) when unfolded and
    /// (0, 1) when folded. A question hides the whole menu, and when the menu returns the panel is
    /// folded, though it was open before.
    /// </summary>
    [Fact]
    public void TheMenuMakesRoomForQuestionsAndFoldsItsMorePanel()
    {
        using var game = new MainScreen();
        game.Tap("Menu/More", 0.2);
        // Who clicks twice from habit has it open.
        game.Tap("Menu/Less", 0.6);
        Assert.Equal((1, 0), Alphas());
        game.Tap("Menu/Less");
        Assert.Equal((0, 1), Alphas());
        game.Tap("Menu/More");
        game.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(null, "CONFIRM_QUIT"));
        Assert.Equal(0, game.Find("Menu").Get<CanvasGroup>()!.Alpha);
        game.Tap("Question/No", 0.6);
        Assert.Equal(1, game.Find("Menu").Get<CanvasGroup>()!.Alpha);
        Assert.Equal((0, 1), Alphas());

        (float Panel, float Button) Alphas() => (game.Find("More Panel").Get<CanvasGroup>()!.Alpha, game.Find("Menu/More").Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void TheBackKeyAndATapOnTheWorldFoldTheMorePanelFirst()
    {
        using var game = new MainScreen();
        game.Tap("Menu/More");
        Input.ReportKey(Key.Escape, true);
        Input.ReportKey(Key.Escape, false);
        game.Wait(0.4);
        // With nothing unfolded the back key would ask whether to leave; here it only folds the
        // panel, so no popup may be open.
        Assert.Equal((0, false), (game.Find("More Panel").Get<CanvasGroup>()!.Alpha, GameMaster.PopupManager.IsAnythingOpened()));
        game.Tap("Menu/More");
        // Taps 350 higher than the middle, as a tap goes to whatever covers the spot. It folds the
        // panel and earns nothing; only the next one earns.
        game.Tap("Tap Area", higher: 350);
        Assert.Equal((0, 0), (game.Find("More Panel").Get<CanvasGroup>()!.Alpha, GameManager.Pocket.Jules.Amount));
        game.Tap("Tap Area");
        Assert.Equal(1, GameManager.Pocket.Jules.Amount);
    }

    /// <summary>The next question comes while Enter is still held down, and the keyboard repeats it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OneEnterGivesOneAnswer(bool isPlayedByKeys)
    {
        using var game = new MainScreen();
        var answers = 0;
        Ask();
        game.Wait(0.6);
        if (isPlayedByKeys)
            Press(Key.Down);
        Assert.Equal((isPlayedByKeys, 0), (PadFocus.Chosen != null, answers));
        Press(Key.Enter);
        Assert.Equal((1, true), (answers, game.IsShown("Question")));

        // Each answer, whichever it is, asks again after 0.3 s. The new question is therefore open
        // while the key is still held.
        void Ask() => GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(_ =>
        {
            answers++;
            RoutineInvoker.RunAfterSeconds(0.3, Ask);
        }, "CONFIRM_QUIT") { YesButtonColor = ButtonColor.Green });

        // Ten key-downs 0.1 s apart and a single release at the end, as a keyboard does with a
        // held key. The one second is longer than the 0.3 s until the next question.
        void Press(Key key)
        {
            for (var repeats = 0; repeats < 10; repeats++)
            {
                Input.ReportKey(key, true);
                game.Wait(0.1);
            }

            Input.ReportKey(key, false);
            game.Wait(0.6);
        }
    }

    /// <summary>
    /// Each press takes back one step: the choice of language, then the settings, then, with
    /// nothing left open, the question whether to leave. Enter there means to stay, so the game
    /// must not be quitting.
    /// </summary>
    [Fact]
    public void TheBackKeyGoesBackStepByStepAndEnterStays()
    {
        using var game = new MainScreen();
        game.Show(PopAbleType.Settings);
        game.Tap("Slots/Language/Choose", 0.6);
        Press(Key.Escape);
        Assert.Equal(PopAbleType.Settings, GameMaster.PopupManager.GetCurrentPopup<PopableObject>()!.PopupType);
        Press(Key.Escape);
        Assert.False(GameMaster.PopupManager.IsAnythingOpened());
        Press(Key.Escape);
        Assert.Equal(("LEAVE", "STAY"), (game.Text("Question/Yes"), game.Text("Question/No")));
        Press(Key.Enter);
        Assert.False(GameMaster.PopupManager.IsAnythingOpened());
        Assert.False(Runtime.IsQuitting);

        void Press(Key key)
        {
            Input.ReportKey(key, true);
            Input.ReportKey(key, false);
            game.Wait(0.6);
        }
    }

    [Fact]
    public void PlacesThatAreNotThereYetSaySo()
    {
        using var game = new MainScreen();
        game.Tap("Menu/More");
        game.Tap("More Panel/Heaven");
        Assert.Equal(["SCREEN_NOT_READY"], game.Model.Alerts);
    }

    /// <summary>
    /// The wait lets the display count up to its amount. One million is written with a hair space
    /// before its letter, and 1e153 has an exponent even before the notation is changed. The change
    /// itself must show at once, without another frame.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(999, "999")]
    [InlineData(1e6, "1\u200Am")]
    [InlineData(1e153, "1.0e153")]
    public void BalancesCountToTheirAmount(double amount, string text)
    {
        using var game = new MainScreen();
        GameManager.Pocket.Watts.Initialize(amount);
        game.Wait(0.6);
        Assert.Equal(text, game.Text("Top Bar/Watts/Amount"));
        GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Scientific);
        Assert.Equal(StringFormat.FormatCurrency(amount), game.Text("Top Bar/Watts/Amount"));
    }

    /// <summary>Two of them are a price, so they can be seen to go in both notations.</summary>
    [Theory]
    [InlineData(CurrencyNotation.Metric)]
    [InlineData(CurrencyNotation.Scientific)]
    public void EachGemIsTold(CurrencyNotation notation)
    {
        using var game = new MainScreen();
        GameManager.Settings.SetCurrencyNotation(notation);
        GameManager.Pocket.Premium.Initialize(98_765);
        game.Wait(0.6);
        // The digits are grouped by a no-break space and not shortened, whichever notation is set.
        Assert.Equal("98\u00a0765", game.Text("Top Bar/Gems/Amount"));
    }

    [Fact]
    public void CreaturesComeWithTheirResearch()
    {
        using var game = new MainScreen();
        // Research 310 brings the longneck. It is hidden while the research is open and appears as
        // soon as the event is invoked, with no frame in between; the violet bird does not depend
        // on it and stays hidden.
        GameManager.Researches.Refresh([new ResearchModel { Id = 310, Requirements = new() }]);
        var world = Scenes.Keep(WorldTemplate.Create(AgeType.Jura));
        game.Wait(0.1);
        Assert.False(game.IsShown("longneck/One"));
        GameManager.Iteration.CompletedResearches!.Add(310);
        EventManager.OnResearchesStateChanged.Invoke();
        Assert.True(world.Find("longneck/One")!.IsActive);
        Assert.False(game.IsShown("bird-violet/One"));
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1920, 1080)]
    public void WhoCrossesTheWindowTurnsOutsideIt(int width, int height)
    {
        using var game = new MainScreen();
        // Must come after the game is built, because its constructor sets the window to 720 by
        // 1280.
        Screen.SetPixels(width, height);
        var world = Scenes.Keep(WorldTemplate.Create(AgeType.Jura));
        game.Wait(0.1);
        var reptile = world.Find("reptile/One")!.Box;
        var (looks, turns) = (0, 0);
        for (var seconds = 0; seconds < 150; seconds++)
        {
            // Clock and runtime go on together in whole seconds, one step each, instead of the 60
            // frames that Wait would take.
            game.Model.Clock.Advance(1);
            Runtime.Step(1);
            // The sign of the horizontal scale tells which way it faces, and a changed sign is a
            // turn. As looks begins at 0, the first round cannot count as one.
            if (looks == -MathF.Sign(reptile.Scale.X))
            {
                turns++;
                var half = reptile.Width / 2;
                // It is out of sight when its middle is at least half its width beyond an edge;
                // anything between is a turn that the player sees.
                Assert.False(reptile.WorldCenter.X > -half && reptile.WorldCenter.X < Screen.Size.X + half, $"turns at {reptile.WorldCenter.X:0} of {Screen.Size.X:0}");
            }

            looks = MathF.Sign(reptile.Scale.X);
        }

        Assert.Equal(2, turns);
    }
}
