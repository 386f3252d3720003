/*
 * Plays Flight and Gallop through their event screens, with a sample server that writes each
 * reported score and paid retry into _sent. The tests tap buttons or press Escape, bring points
 * and the end of a round in through Score and End, and then compare _sent, the gems and what is
 * shown. Most run for both games. Waits matter throughout, because results appear and accept taps
 * only after a pause.
 */
namespace Tarvello.Tests;

/// <summary>The screens around the two games of skill: what a round costs, what it brings, and that leaving loses nothing.</summary>
public sealed class MiniGameScreenTests : IDisposable
{
    private const int Flight = 5;
    private const int Gallop = 6;
    private const int Feather = 605;
    private const int Carrot = 611;

    private readonly MainScreen _game = new(new[] { Feather, 606, 610, Carrot }.Select(static id => new ItemModel { Id = id, NameTag = "Token", Graphic = "feather", IsServerItem = true }));
    private readonly List<string> _sent = [];
    private readonly SampleServer _server = new();

    public MiniGameScreenTests()
    {
        MiniGameHost.RegisterScenes();
        EventSamples.Run(Flight, Gallop);
        Own(3);
        GameManager.Pocket.Premium.Initialize(1000);
        // A report is noted as score and double flag, such as "3 False".
        _server.On("users/newEvents/reportScore", request => Take($"{request.GetParams()!["score"]} {request.GetParams()!["double"]}"))
            .On("users/newEvents/minigameRetry", _ => Take("retry")).Use();
    }

    public static TheoryData<int> Both => [Flight, Gallop];

    private static double Gems => GameManager.Pocket.Premium.Amount;

    /// <summary>
    /// Single throws unless just one host is visible, so this is only for while an event screen is
    /// open.
    /// </summary>
    private static MiniGameHost Host => Scenes.Root.GetInChildren<MiniGameHost>(includeInactive: false).Single();

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Both))]
    public void ARoundIsPlayedClaimedAndPlayedAgain(int id)
    {
        _game.Show(PopAbleType.EventPopup, id);
        for (var round = 1; round < 3; round++)
        {
            _game.Tap("Start/Play");
            Assert.False(_game.IsShown("Event/Head/Plate"));
            Score(id, 3);
            End(id);
            // Everything stands still first, and whoever still taps takes nothing.
            Assert.False(_game.IsShown("Result"));
            _game.Wait(0.45);
            // The result has only just come up, so this tap is ignored and nothing more has been
            // sent. The same tap after the longer wait claims it.
            _game.Tap("Result/Claim", 0.1);
            Assert.Equal(round - 1, _sent.Count);
            _game.Wait(1.5);
            Assert.Equal("3", _game.Text("Result/Figure"));
            _game.Tap("Result/Claim");
            Assert.Equal(Enumerable.Repeat("3 False", round), _sent);
            Assert.True(_game.IsShown("Event/Head/Plate") && _game.IsShown("Start/Play"));
        }

        Assert.Equal(1000, Gems);
    }

    [Theory]
    [MemberData(nameof(Both))]
    public void TheCrossEndsOneThingAfterTheOtherAndLosesNothing(int id)
    {
        _game.Show(PopAbleType.EventPopup, id);
        _game.Tap("Start/Play");
        Score(id, 7);
        // The first cross ends the round and shows its result, the second claims the points and
        // closes the screen.
        _game.Tap("Event/Head/Close", 1.5);
        Assert.Equal("7", _game.Text("Result/Figure"));
        _game.Tap("Event/Head/Close", 1);
        Assert.Equal(["7 False"], _sent);
        Assert.False(GameMaster.PopupManager.IsOpened(PopAbleType.EventPopup));
        Assert.False(Scenes.IsLoaded(FlightScene.Name) || Scenes.IsLoaded(GallopScene.Name));

        // The gems of an autopilot are paid, so it always brings its points.
        _game.Show(PopAbleType.EventPopup, id);
        _game.Tap("Start/Autoplay", 0.5);
        // An autopilot costs 50 gems, taken at the start. Closing early neither returns them nor
        // takes more.
        Assert.Equal(950, Gems);
        _game.Tap("Event/Head/Close", 1.5);
        // The autopilot's score varies, so only its range is checked.
        Assert.InRange(int.Parse(_game.Text("Result/Figure")), 12, 24);
        _game.Tap("Result/Claim", 1);
        Assert.Equal(2, _sent.Count);
        Assert.Equal(950, Gems);
    }

    /// <summary>Escape closes everything at once, whatever goes on.</summary>
    [Theory]
    [MemberData(nameof(Both))]
    public void WhoEscapesLosesNothingAndGetsNothingTwice(int id)
    {
        // Each moment is a step at which Escape comes: before a round, in one without points, in
        // one with points, just after the end, at the result, after claiming, and under the
        // autopilot. A scored round must be sent once, also where the claim came before Escape.
        foreach (var (moment, isScored) in new (Action, bool)[]
        {
            (static () => { }, false),
            (() => _game.Tap("Start/Play"), false),
            (() => Play(5), true),
            (() => { Play(5); End(id); _game.Wait(0.1); }, true),
            (() => { Play(5); End(id); _game.Wait(1.5); }, true),
            (() => { Play(5); End(id); _game.Wait(1.5); _game.Tap("Result/Claim"); }, true),
            (() => _game.Tap("Start/Autoplay"), true),
        })
        {
            _sent.Clear();
            _game.Show(PopAbleType.EventPopup, id);
            moment();
            Input.ReportKey(Key.Escape, true);
            Input.ReportKey(Key.Escape, false);
            _game.Wait(1);
            Assert.False(GameMaster.PopupManager.IsOpened(PopAbleType.EventPopup));
            Assert.Equal(isScored ? 1 : 0, _sent.Count);
        }

        void Play(int points)
        {
            _game.Tap("Start/Play");
            Score(id, points);
        }
    }

    [Theory]
    [MemberData(nameof(Both))]
    public void WithoutPriceOrEventNothingBeginsAndNothingIsPaid(int id)
    {
        Own(0);
        _game.Show(PopAbleType.EventPopup, id);
        _game.Tap("Start/Play");
        _game.Tap("Start/Autoplay", 1);
        Assert.Equal((ButtonColor.Grey, ButtonColor.Grey), Colors());
        Own(3);
        // One gem short of the 50, so Play is green while the autopilot stays grey.
        GameManager.Pocket.Premium.Initialize(49);
        _game.Tap("Start/Autoplay", 1);
        Assert.Equal((ButtonColor.Green, ButtonColor.Grey), Colors());
        Assert.Equal(["NOT_ENOUGH_ITEM_ALERT", "NOT_ENOUGH_ITEM_ALERT", "NOT_ENOUGH_GEMS_ALERT"], _game.Model.Alerts);
        GameManager.Pocket.Premium.Initialize(1000);
        // Five days on the event is over. Tokens and gems would suffice now, yet nothing starts
        // and nothing is paid.
        _game.Model.Clock.Advance(5 * 86400);
        _game.Tap("Start/Play");
        _game.Tap("Start/Autoplay", 1);
        Assert.True(_game.IsShown("Start/Play"));
        Assert.Equal((ButtonColor.Grey, ButtonColor.Grey), Colors());
        Assert.Equal((1000, 0), (Gems, _sent.Count));

        // Takes the first button for Play and the second for the autopilot. Any other number of
        // buttons gives two nulls, which match no expected colour.
        static (ButtonColor?, ButtonColor?) Colors() =>
            Host.SceneObject.GetInChildren<TarvelloButton>(includeInactive: false).Select(static button => button.CurrentColor).ToArray() is [var play, var autoplay] ? (play, autoplay) : default;
    }

    [Fact]
    public void ARetryIsPaidWhenTheServerHasCountedItAndAboveFiveHundredItAsks()
    {
        _game.Show(PopAbleType.EventPopup, Flight);
        var game = GameManager.Backend.NewEvents.GetEventById(Flight)!.MiniGame!;
        var answers = new List<bool>();
        // This server has no handlers, so the retry fails: the alert comes and the gems stay.
        // Using _server again lets the next one through for 10 gems.
        new SampleServer().Use();
        game.TryForGems(answers.Add);
        Assert.Equal((1000, "EVENT_PROBLEM_OCCURED_SCREEN"), (Gems, _game.Model.Alerts.Single()));
        _server.Use();
        game.TryForGems(answers.Add);
        Assert.Equal(990, Gems);
        // After 99 retries the price is 500, and the player is asked first. Nothing is paid while
        // the question is open.
        SetRetries(99);
        Assert.Equal(500, game.CurrentGemsPrice());
        game.TryForGems(answers.Add);
        _game.Wait(0.5);
        _game.Tap("Answers/No");
        game.TryForGems(answers.Add);
        _game.Wait(0.5);
        Assert.Equal(990, Gems);
        _game.Tap("Answers/Yes");
        Assert.Equal(490, Gems);
        // 490 gems do not cover 500, so this is turned down without a call to the server.
        game.TryForGems(answers.Add);
        // In order: failed at the server, paid, declined, paid, too few gems. Only the two paid
        // ones appear in _sent.
        Assert.Equal([false, true, false, true, false], answers);
        Assert.Equal(["retry", "retry"], _sent);
    }

    /// <summary>Another try begins at once, and who has paid for it never ends with less.</summary>
    [Fact]
    public void OfARoundAndItsRetriesTheBestCounts()
    {
        _game.Show(PopAbleType.EventPopup, Gallop);
        _game.Tap("Start/Play");
        End(Gallop);
        _game.Wait(2);
        // There is nothing to double, and the next round is free.
        Assert.False(_game.IsShown("Result/Try Again") || _game.IsShown("Result/Double"));
        _game.Tap("Result/Claim", 1);
        // What the round without points may have sent is not looked at here.
        _sent.Clear();

        foreach (var escapes in new[] { false, true })
        {
            _game.Tap("Start/Play");
            Play(13);
            TryAgain();
            Assert.Equal("0", _game.Text("During/Points"));
            Play(1);
            // The second try brought 1 point, but the 13 of the first still stand. In the first
            // pass a third try raises them to 20; in the second, Escape cuts it off and 13 is
            // sent.
            Assert.Equal("13", _game.Text("Result/Figure"));
            TryAgain();
            if (escapes)
            {
                Input.ReportKey(Key.Escape, true);
                Input.ReportKey(Key.Escape, false);
                _game.Wait(1);
            }
            else
            {
                Play(20);
                Assert.Equal("20", _game.Text("Result/Figure"));
                _game.Tap("Result/Claim", 1);
            }
        }

        // Four retries at 10 gems leave 960 of 1000.
        Assert.Equal((960, "retry retry 20 False retry retry 13 False"), (Gems, string.Join(' ', _sent)));

        void Play(int points)
        {
            Score(Gallop, points);
            End(Gallop);
            _game.Wait(2);
        }

        void TryAgain()
        {
            _game.Tap("Result/Try Again", 0.2);
            Assert.False(_game.IsShown("Result") || _game.IsShown("Start/Play"));
        }
    }

    /// <summary>
    /// Replaces the logged in user, so earlier amounts are gone. Both games' tokens get the same
    /// amount, which lets a test run for either.
    /// </summary>
    private static void Own(double amount) => GameManager.Backend.LoggedInUser =
        new User(new UserModel { UserId = "me", Inventory = { ItemIdToAmount = new() { [Feather] = amount, [Carrot] = amount } } });

    private static void SetRetries(int count) => GameManager.Backend.NewEvents.EventsProgress.Refresh(new EventsProgressModel
    {
        Progress = { [Flight] = new EventProgressModel { EventId = Flight, MiniGameProgress = new EventMinigameProgressModel { GemsRetryCount = count } } },
    });

    private static void Score(int id, int points)
    {
        // Flight takes all points in one call, while Gallop counts one point per call and so needs
        // the loop. For Gallop a runner must be there, or Single throws.
        if (id == Flight)
            EventManager.OnFlappyScoreRegistered.Invoke(points);
        for (; id == Gallop && points > 0; points--)
            Host.SceneObject.GetInChildren<MiniGameInfiniteRunnerBehaviour>().Single().Scored();
    }

    private static void End(int id)
    {
        if (id == Flight)
            EventManager.OnFlappyRoundFinished.Invoke();
        else
            Host.SceneObject.GetInChildren<MiniGameInfiniteRunnerBehaviour>().Single().GameFinished();
    }

    private bool Take(string call)
    {
        // The true that goes back is the server's answer, so the game goes on as after a success.
        _sent.Add(call);
        return true;
    }
}
