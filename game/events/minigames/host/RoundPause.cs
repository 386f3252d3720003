namespace Tarvello;

/// <summary>
/// The stage's time passes only in a round, and only then the whole window is one button. A round waits while the player looks at another
/// window, and goes on with his next tap. That tap counts in the round, so that nobody falls while he looks for his place.
/// </summary>
internal sealed class RoundPause(Func<bool> isRoundRunning, Action onTap) : Component
{
    private readonly SceneObject _surface = new TapSurface(onTap).Create().Hidden();
    private SceneObject? _sign;

    public void Pause()
    {
        if (isRoundRunning())
            Show(true);
    }

    protected override void OnCreate()
    {
        _sign = new SceneObject("Paused", new Panel(Look.Night.WithAlpha(0xA0)))
        {
            Look.Translated("MINIGAME_PAUSED", Look.Title with { Size = 44 }, "Title").Size(620, 60).At(Anchor.Center, 0, 30),
            Look.Translated("MINIGAME_PAUSED_HINT", Look.Body with { Align = TextAlign.Center, Outline = 3 }, "Hint").Size(620, 40).At(Anchor.Center, 0, -24),
            new TapSurface(GoOn).Create(),
        }.Fill().Hidden();
        SceneObject.Add(_surface);
        SceneObject.Add(_sign);
    }

    protected override void OnEnable()
    {
        Listen(Screen.FocusChanged, hasFocus =>
        {
            if (!hasFocus)
                Pause();
        });
        Show(false);
    }

    protected override void OnUpdate() => SetTime();

    protected override void OnPause(bool isPaused)
    {
        if (isPaused)
            Pause();
    }

    private void GoOn()
    {
        Show(false);
        onTap();
    }

    private void Show(bool isPaused)
    {
        _sign.ChangeActive(isPaused);
        SetTime();
    }

    private void SetTime()
    {
        var isRunning = isRoundRunning() && _sign is { IsActiveSelf: false };
        Get<Stage>()?.IsEnabled = isRunning;
        _surface.SetActive(isRunning);
    }
}
