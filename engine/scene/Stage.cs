namespace Engine;

/// <summary>
/// A small world with a time of its own, such as a mini-game: what hangs below its object gets <see cref="Component.OnFixedUpdate"/>
/// at the stage's rate and meets only shapes of the same stage. Everything stands still while the stage is switched off.
/// </summary>
public sealed class Stage : Component
{
    private static readonly PerGame<List<Stage>> Running = new(static () => []);

    private FixedSteps? _steps;

    public double StepsPerSecond { get; init; } = 60;

    /// <summary>The stage's own time, in steps: the same on every machine.</summary>
    public long Step => Steps.Count;

    /// <summary>How much of the next step has passed when the picture is drawn, from 0 to 1; <see cref="Glide"/> shows things there.</summary>
    public float Ahead => Steps.Ahead;

    /// <summary>Seconds since an earlier <see cref="Step"/>, to the last digit the same at any rate of pictures.</summary>
    public double Since(long step) => (Step - step) * Steps.Length;

    internal FixedSteps Steps => _steps ??= new FixedSteps(StepsPerSecond, this);

    public static Stage? Of(Component component) => component.SceneObject.GetInParents<Stage>();

    internal static void RunAll()
    {
        foreach (var stage in Running.Value.ToArray())
            stage.Steps.Run();
    }

    protected internal override void OnEnable() => Running.Value.Add(this);

    protected internal override void OnDisable() => Running.Value.Remove(this);

    // A game in a small part of the window moves as smoothly as one that fills it.
    protected internal override void OnUpdate() => Screen.ShowEveryPicture(0.1);
}
