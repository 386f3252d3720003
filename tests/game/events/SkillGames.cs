namespace Tarvello.Tests;

/// <summary>The scenes of the two games of skill without an event around them, played by somebody practised.</summary>
internal sealed class SkillGames : IDisposable
{
    public const int Limit = 100;

    /// <summary>Nobody who is still there after so many seconds will ever end.</summary>
    private const double Longest = 400;

    private readonly ModelGame _model = new();
    private int _score;
    private bool _isOver;

    public SkillGames()
    {
        Screen.SetPixels(720, 1280);
        EventManager.OnFlappyScoreRegistered += score =>
        {
            _score += score;
            if (_score >= Limit)
                EventManager.OnFlappyRoundFinished.Invoke();
        };
        EventManager.OnFlappyRoundFinished += () => _isOver = true;
        EventManager.OnMiniGameFinished += score => (_score, _isOver) = (score, true);
    }

    /// <param name="error">As <see cref="PractisedFlyer"/> has it.</param>
    public List<Round> Fly(int rounds, float error, double picturesASecond = 12)
    {
        var scene = Scenes.Keep(FlightScene.Create());
        var bird = scene.GetInChildren<BirdBehaviour>().First();
        bird.SceneObject.Add(new PractisedFlyer(bird, error, 1));
        return Play(scene, rounds, picturesASecond, EventManager.OnFlappyRoundStarted.Invoke);
    }

    /// <param name="error">As <see cref="PractisedRunner"/> has it.</param>
    public List<Round> Run(int rounds, float error, double picturesASecond = 12)
    {
        var scene = Scenes.Keep(GallopScene.Create());
        var game = scene.Get<MiniGameInfiniteRunnerBehaviour>()!;
        game.SetLimit(Limit);
        scene.Add(new SceneObject("Player", new PractisedRunner(game, error, 1)));
        return Play(scene, rounds, picturesASecond, game.RestartGame);
    }

    public void Dispose() => _model.Dispose();

    private List<Round> Play(SceneObject scene, int count, double picturesASecond, Action begin)
    {
        var (stage, rounds) = (scene.Get<Stage>()!, new List<Round>());
        Runtime.Step(1 / picturesASecond);
        while (rounds.Count < count)
        {
            (_score, _isOver) = (0, false);
            // Sounds throw the same dice, and how many are heard depends on the pictures.
            Luck.Seed(rounds.Count);
            begin();
            var start = stage.Step;
            while (!_isOver && stage.Since(start) < Longest)
                Runtime.Step(1 / picturesASecond);
            rounds.Add(new Round(_score, stage.Since(start)));
        }

        return rounds;
    }

    public readonly record struct Round(int Score, double Seconds);
}
