using System.Collections;

namespace Tarvello;

/// <summary>
/// What all games of skill share around their rounds: the scene that comes and goes with the screen, the result, the autopilot, and that
/// nothing is lost when the player leaves.
/// </summary>
public abstract class MiniGameHost : EventPopupComponent
{
    private const double LeastShare = 0.6;
    private const double MostShare = 1.2;

    internal readonly MinigameScorePopupBehaviour _resultPopupBehaviour;
    internal readonly MinigameAutoplayAnimatorBehaviour _autoplayAnimationBehaviour;

    /// <summary>Everything stands still for so long before the result comes, so that the player sees what happened.</summary>
    private const double SecondsOfBump = 0.4;

    private readonly SceneObject _scenePlace = new SceneObject("Game").Fill();
    private readonly SceneObject _hint;
    private readonly string _gameScene;
    private bool _isLeft;

    private protected MiniGameHost(string gameScene, MiniGameLook look)
    {
        _gameScene = gameScene;
        _hint = Look.Translated(look.HintTag, Look.Title with { Size = 44, Outline = 6 }, "Hint").Size(640, 60).At(Anchor.Top, 0, -146).Hidden();
        _resultPopupBehaviour = new MinigameScorePopupBehaviour(look);
        _autoplayAnimationBehaviour = new MinigameAutoplayAnimatorBehaviour(look);
    }

    internal static void RegisterScenes()
    {
        Scenes.Register(FlightScene.Name, FlightScene.Create);
        Scenes.Register(GallopScene.Name, GallopScene.Create);
    }

    private protected abstract bool IsRoundRunning { get; }

    /// <summary>Points of the round that runs, or of the last one.</summary>
    private protected abstract int RoundScore { get; }

    /// <summary>A round has just ended, and its result is about to come.</summary>
    private protected bool IsBumping { get; private set; }

    private protected bool IsWaiting => !IsRoundRunning && !IsBumping && !_resultPopupBehaviour.IsShown && !_autoplayAnimationBehaviour.IsPlaying;

    private protected abstract void EndRound();

    private protected SceneObject Create(string name, params ReadOnlySpan<SceneObject> parts)
    {
        var host = new SceneObject(name, this) { _scenePlace };
        foreach (var part in parts)
            host.Add(part);
        host.Add(_hint);
        host.Add(_autoplayAnimationBehaviour.Create());
        host.Add(_resultPopupBehaviour.Create());
        return host.Fill();
    }

    /// <summary>The cross ends a flight, a sleep or a look at the result, and only then the visit: what was earned is booked first.</summary>
    internal override bool MayLeave()
    {
        if (_autoplayAnimationBehaviour.IsPlaying)
        {
            _autoplayAnimationBehaviour.OnAnimationFinished();
            return false;
        }

        if (IsBumping)
            return false;
        if (IsRoundRunning && (RoundScore > 0 || _resultPopupBehaviour.Round.Score > 0))
        {
            EndRound();
            return false;
        }

        if (!_resultPopupBehaviour.IsShown)
            return true;
        if (_resultPopupBehaviour.TakesTaps)
            _resultPopupBehaviour.ClaimAndThen(() => SceneObject.GetInParents<EventPopup>()?.OnClickExitButton());
        return false;
    }

    protected override void OnEnable()
    {
        GameManager.SetMiniGameState(true);
        IsBumping = _isLeft = false;
        _resultPopupBehaviour.SceneObject.Deactivate();
        Scenes.Load(_gameScene, _scenePlace);
    }

    protected override void OnDisable()
    {
        ReportWhatIsLeft();
        GameManager.SetMiniGameState(false);
        Scenes.Unload(_gameScene);
        Head?.IsPlateVisible = true;
    }

    protected override void OnQuit() => ReportWhatIsLeft();

    /// <summary>Escape closes everything at once, and a round must not be lost by it. The call is kept until the server has it.</summary>
    private void ReportWhatIsLeft()
    {
        if (_isLeft)
            return;
        _isLeft = true;
        if (IsRoundRunning || IsBumping)
            _resultPopupBehaviour.Round.Keep(EventId, RoundScore);
        _resultPopupBehaviour.SceneObject.Deactivate();
        _autoplayAnimationBehaviour.SceneObject.Deactivate();
        if (_resultPopupBehaviour.Round.Take() is { Score: > 0 } left)
            new FinishMiniGameRequest(EventId, false, left.Score, id: left.Call).Send();
    }

    /// <summary>Before a round stands what belongs to every event. A round has the whole window but for the cross.</summary>
    protected override void OnUpdate()
    {
        Head?.IsPlateVisible = IsWaiting;
        // Who owns none of what is collected here has probably not played yet.
        _hint.SetActive(IsRoundRunning && RoundScore == 0 && Event?.MiniGame?.Token is { Amount: 0 });
    }

    private protected void AfterTheBump(Action showResult)
    {
        if (IsBumping)
            return;
        IsBumping = true;
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return Engine.Wait.RealSeconds(SecondsOfBump);
            IsBumping = false;
            showResult();
        }
    }

    /// <summary>The autopilot flies about as well as most people. It is paid, so what it brings is the player's before he sees it.</summary>
    private protected void LetAutopilotPlay(Action<int> showResult)
    {
        var score = (int)((LeastShare + ((MostShare - LeastShare) * Luck.Dice.NextDouble())) * (Event?.MiniGame?.AverageAutoplayScore ?? 0));
        _resultPopupBehaviour.Round.Keep(EventId, score);
        _autoplayAnimationBehaviour.ShowAnimation(() =>
        {
            _resultPopupBehaviour.IsOfAutopilot = true;
            showResult(score);
            _resultPopupBehaviour.IsOfAutopilot = false;
        });
    }
}
