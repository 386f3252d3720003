/*
 * Joins the flyer's event to what the player sees: buttons before a round, points during it, and
 * the result after it. The parts talk through EventManager: a click raises the start, coins
 * register points, and a crash or the limit of points finishes the round. The result then opens
 * after a short standstill and leads either to another round or back to the buttons. An autoplayed
 * flight brings its score straight to the result. The FlappyManager arrives with the loaded scene,
 * and before that the button starts nothing.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Tarvello;

/// <summary>Where the first bird takes off: its scene, the buttons before a flight, and its points during one.</summary>
public sealed class FlappyEventContent : MiniGameHost
{
    private static readonly MiniGameLook Pictures = new(FlightScene.Art)
    {
        HintTag = "MINIGAME_HINT_FLIGHT", Hero = "bird", HeroSize = 0.97f, HeroMouth = new Vector2(128, 30), Piece = "coin", Vessel = "nest", HeroPlace = new Vector2(-20, 78), SitsOnTop = true, Wound = new Vector2(-106, -12),
        // Its neck ends behind the button.
        CreateStand = static () => new SceneObject("Stand", new Mask()) { FlightScene.Art.Create("neck-green", -146, -128, 2.1f, isMirrored: true) }.Size(1000, 2 * 384),
        CreateNight = FlightScene.CreateNight,
    };

    internal readonly ItemQuantityBehaviour _collectables = new();
    internal readonly Label _scoreText = new("", Look.Title with { Size = 88, Outline = 8, SmallestSize = 40, Align = TextAlign.Left });

    /// <summary>Tickets that double what a flight has brought.</summary>
    private const int VideoTickets = 46;

    private readonly SceneObject _specialOfferBanner = SpecialOfferBannerTemplate.Create(VideoTickets, "video ticket").At(Anchor.TopLeft, 24, -262);
    private readonly EventCloudHolderComponent _cloud = new();
    private readonly StartButtons _start;
    private readonly SceneObject _waiting = new SceneObject("Before").Fill();
    private readonly SceneObject _flying = new SceneObject("During").Fill();
    private readonly Picture _score = new() { CatchesPointer = false };
    /// <summary>
    /// May outlive its scene, so the code that starts a round or asks whether one runs also checks
    /// that it is not destroyed.
    /// </summary>
    private FlappyManager? _managerInstance;
    private int _gameplayScore;

    private FlappyEventContent()
        : base(FlightScene.Name, Pictures)
    {
        _start = new StartButtons(OnClickBeginButton, OnClickAutoplay);
        _additionalComponents = [_resultPopupBehaviour, _cloud, _start];
        _scoreText.FitsWidth = true;
        _waiting.Add(_start.Create());
        _waiting.Add(_cloud.CreateLine().At(Anchor.Top, 0, -192));
        _flying.Add(_collectables.Create("Feathers").At(Anchor.TopLeft, 16, -36));
        _flying.Add(new SceneObject("Points", new Row { Spacing = 16, Align = Align.Center, CrossAlign = Align.Center, FitsContent = true })
        {
            new SceneObject("Coin", _score).Size(72, 72), new SceneObject("Figure", _scoreText, new Bounce()).Size(0, 96),
        }.Size(0, 96).At(Anchor.Top, 0, -24));
    }

    private protected override int RoundScore => _gameplayScore;

    /// <summary>
    /// False as well while no scene is loaded and after its manager is gone.
    /// </summary>
    private protected override bool IsRoundRunning => _managerInstance is { IsDestroyed: false } manager && manager.IsGameRunning();

    public static SceneObject Create()
    {
        var content = new FlappyEventContent();
        // Both groups are handed over together. OnUpdate decides which of them is visible.
        var flyer = content.Create("Flyer", content._waiting, content._flying);
        flyer.Add(content._specialOfferBanner);
        return flyer;
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        EventManager.OnFlappyUiUpdated.Invoke();
    }

    public void OnClickBeginButton()
    {
        // A missing event, manager or minigame counts as a no. A running round blocks a second
        // start, which would set the score back to 0.
        if (Event is not { } flight || !flight.IsActiveOrTold() || _managerInstance is not { IsDestroyed: false } || IsRoundRunning || flight.MiniGame?.IsAbleToPlay() != true)
            return;
        EventManager.OnFlappyRoundStarted.Invoke();
        EventManager.OnFlappyUiUpdated.Invoke();
    }

    public void OnClickAutoplay()
    {
        // TryAutoplay comes last, so that it is not called for an event that is missing or over.
        if (Event is not { } flight || !flight.IsActiveOrTold() || flight.MiniGame?.TryAutoplay() != true)
            return;
        LetAutopilotPlay(score =>
        {
            // The score replaces the tally, since no coins were registered one by one. No round
            // was started either, so the result is opened directly and not by way of the finish
            // event.
            _gameplayScore = score;
            ShowResult();
        });
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnFlappySceneLoaded, OnSceneLoaded);
        Listen(EventManager.OnFlappyScoreRegistered, RegisterGameplayScore);
        Listen(EventManager.OnFlappyRoundStarted, OnRoundStarted);
        Listen(EventManager.OnFlappyRoundFinished, OnRoundFinished);
        Listen(EventManager.OnFlappyUiUpdated, SetupUi);
        // Comes after the listeners, so that they already hear anything raised from here on.
        base.OnEnable();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        _waiting.SetActive(IsWaiting);
        _specialOfferBanner.SetActive(IsWaiting || _resultPopupBehaviour.IsShown);
        // The points stay in view during the standstill, when the round itself has already ended.
        _flying.SetActive(IsRoundRunning || IsBumping);
    }

    private protected override void EndRound() => EventManager.OnFlappyRoundFinished.Invoke();

    private void OnSceneLoaded(FlappyManager manager)
    {
        _managerInstance = manager;
        // Only a limit above 0 is passed on. Otherwise the manager keeps its own, which is 100 at
        // first.
        if (Event?.MiniGame is { PointsLimit: > 0 } game)
            manager.GameplayLimit = game.PointsLimit;
        _resultPopupBehaviour.SceneObject.Deactivate();
        EventManager.OnFlappyUiUpdated.Invoke();
    }

    private void OnRoundStarted() => _gameplayScore = 0;

    private void RegisterGameplayScore(int score)
    {
        _gameplayScore += score;
        _scoreText.SceneObject.Get<Bounce>()!.Play(0.22f);
        // With a limit of 10, the tenth coin finishes the round. Without a manager the limit
        // counts as 0, so any point would.
        if (_gameplayScore >= (_managerInstance?.GameplayLimit ?? 0))
            EventManager.OnFlappyRoundFinished.Invoke();
        EventManager.OnFlappyUiUpdated.Invoke();
    }

    /// <summary>Everything stands still for a moment, so that the player sees what happened.</summary>
    private void OnRoundFinished()
    {
        // A finish that comes while the result is open does not open it again.
        if (!_resultPopupBehaviour.IsShown)
            AfterTheBump(ShowResult);
    }

    private void ShowResult()
    {
        // The popup gets both ways out: OnRestart begins the next round at once,
        // OnScorePopupClosed goes back to waiting.
        _resultPopupBehaviour.Setup(_gameplayScore, OnRestart, OnScorePopupClosed);
        EventManager.OnFlappyUiUpdated.Invoke();
    }

    private void OnRestart()
    {
        // No reset is needed here: after a finished round the manager raises it itself before it
        // starts. The score is cleared by OnRoundStarted.
        EventManager.OnFlappyRoundStarted.Invoke();
        EventManager.OnFlappyUiUpdated.Invoke();
    }

    private void OnScorePopupClosed()
    {
        // The reset event does not clear the score in this class, so without this line the label
        // would keep the last result.
        _gameplayScore = 0;
        EventManager.OnFlappyRoundReseted.Invoke();
        EventManager.OnFlappyUiUpdated.Invoke();
    }

    private void SetupUi() => StartRoutine(SetupUiWhenAllHaveHeard());

    private IEnumerator SetupUiWhenAllHaveHeard()
    {
        // The event's other listeners may still change the score or the state in this frame.
        // Reading at its end shows the final values, whatever the order of the listeners.
        yield return Wait.EndOfFrame;
        var game = Event?.MiniGame;
        _start.Show("START_MINIGAME");
        // Without an event the item is 0 and the picture's name is empty, so nothing here stops on
        // null.
        _collectables.SetupItem(game?.Price?.Id ?? 0);
        _score.Id = game?.Token?.GetItem().Graphic ?? "";
        _scoreText.Text = _gameplayScore.ToString(CultureInfo.InvariantCulture);
    }
}
