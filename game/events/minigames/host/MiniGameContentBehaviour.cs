/*
 * Runs the gallop game inside the shared host. OnEnable listens and loads the scene; the loaded
 * game is kept and handed to the start button, and its finish event brings the result after the
 * bump. From the result a paid retry goes straight into a new round, while closing it resets the
 * game and returns to the start button.
 */
using Tarvello.MiniGames;

namespace Tarvello;

/// <summary>Around a game of skill that lives in a scene of its own: the start, the points, the autopilot and the result.</summary>
public sealed class MiniGameContentBehaviour : MiniGameHost
{
    internal readonly MinigameScoreTopBarBehaviour _minigameScore = new();
    internal readonly StartMiniGameButtonBehaviour _startMiniGame = new();

    private IMiniGame? _miniGame;

    private MiniGameContentBehaviour()
        : base(GallopScene.Name, GallopScene.Pictures) =>
        _additionalComponents = [_startMiniGame, _minigameScore, _resultPopupBehaviour];

    /// <summary>
    /// A speed of 0, or no game yet, counts as no round, so MayLeave has nothing to end.
    /// </summary>
    private protected override bool IsRoundRunning => _miniGame is { GameSpeed: > 0 };

    private protected override int RoundScore => _miniGame?.GetScore() ?? 0;

    public static SceneObject Create()
    {
        var content = new MiniGameContentBehaviour();
        return content.Create("Runner", content._minigameScore.Create(), content._startMiniGame.Create());
    }

    protected override void OnEnable()
    {
        _miniGame = null;
        _minigameScore.SceneObject.Deactivate();
        Listen(EventManager.OnMiniGameSceneLoaded, OnMiniGameSceneLoaded);
        Listen(EventManager.OnMiniGameFinished, score => AfterTheBump(() => ShowMiniGameResult(score)));
        Listen(EventManager.OnMiniGameScored, _ => _minigameScore.SceneObject.Activate());
        Listen(EventManager.OnMiniGameAutoplayed, Autoplay);
        // Last, because it loads the scene, and the listeners must stand before the game announces
        // itself.
        base.OnEnable();
    }

    private protected override void EndRound() => _miniGame?.GameFinished();

    private void OnMiniGameSceneLoaded(IMiniGame game)
    {
        _miniGame = game;
        game.SetLimit(Event?.MiniGame?.PointsLimit ?? 0);
        Wait();
    }

    private void Autoplay()
    {
        if (Event?.IsActiveOrTold() != true)
            return;
        // No bump here: the result follows when the animation ends, with the score drawn before it
        // began.
        LetAutopilotPlay(ShowMiniGameResult);
    }

    private void ShowMiniGameResult(int score)
    {
        _resultPopupBehaviour.Setup(score, OnRestart, OnMinigameResultClosed);
        _minigameScore.Reset(0);
        _minigameScore.SceneObject.Deactivate();
    }

    private void OnRestart()
    {
        _minigameScore.Reset(0);
        _miniGame?.RestartGame();
    }

    private void OnMinigameResultClosed()
    {
        _miniGame?.Reset();
        Wait();
    }

    private void Wait()
    {
        _minigameScore.SceneObject.Deactivate();
        _startMiniGame.Setup(_miniGame);
    }
}
