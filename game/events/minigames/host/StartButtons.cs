namespace Tarvello;

/// <summary>Below a game of skill that waits: play, or let the autopilot play. The space bar plays, too.</summary>
internal sealed class StartButtons(Action onPlay, Action onAutoplay) : Component
{
    private readonly ButtonLoader _play = new("", ButtonColor.Green, onPlay) { IsPriceBelow = true };
    private readonly ButtonLoader _autoplay = new("", ButtonColor.Blue, onAutoplay);

    public SceneObject Create() => new SceneObject("Start", this)
    {
        new SceneObject("Dark", new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night.WithAlpha(0xE0) }) { CatchesPointer = false }).FillBottom(300),
        new SceneObject("Play", _play).Size(440, 112).At(Anchor.Bottom, 0, 132),
        new SceneObject("Autoplay", _autoplay).Size(320, 76).At(Anchor.Bottom, 0, 36),
    }.Fill();

    public void Show(string playText, EventMinigame? game)
    {
        _play.UpdateText(playText, true);
        _autoplay.UpdateText(GameManager.Language.Get("AUTOPLAY_BUTTON", game?.AutoplayPrice ?? 0), true);
    }

    protected override void OnUpdate()
    {
        if (GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is EventPopup && Input.TakeKey(Key.Space))
            onPlay();
    }
}
