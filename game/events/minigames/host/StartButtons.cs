using System.Globalization;

namespace Tarvello;

/// <summary>Below a game of skill that waits: play, or let the autopilot play. The space bar plays, too.</summary>
internal sealed class StartButtons(Action onPlay, Action onAutoplay) : EventPopupComponent
{
    private readonly ButtonLoader _play = new("", ButtonColor.Green, onPlay) { IsPriceBelow = true };
    private readonly ButtonLoader _autoplay = new("", ButtonColor.Blue, onAutoplay);

    public SceneObject Create() => new SceneObject("Start", this)
    {
        new SceneObject("Dark", new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night.WithAlpha(0xE0) }) { CatchesPointer = false }).FillBottom(300),
        new SceneObject("Play", _play).Size(440, 112).At(Anchor.Bottom, 0, 132),
        new SceneObject("Autoplay", _autoplay).Size(376, 76).At(Anchor.Bottom, 0, 36),
    }.Fill();

    /// <param name="playTag">Of a text that takes the price and its picture.</param>
    public void Show(string playTag)
    {
        var game = Event?.MiniGame;
        var (amount, picture) = (game?.Price?.Amount ?? 0, game?.Price?.GetItem().TextPicture);
        _play.UpdateText(GameManager.Language.Get(playTag, amount, picture), true);
        _autoplay.UpdateText(GameManager.Language.Get("AUTOPLAY_BUTTON", game?.AutoplayPrice ?? 0), true);
        // It flies for gems, and still needs what every round needs.
        _autoplay.UpdatePrice($"{picture} {amount.ToString(CultureInfo.InvariantCulture)}");
    }

    protected override void OnUpdate()
    {
        var (isForRound, isForAutoplay) = Event is { IsActive: true, MiniGame: { } game } ? game.IsAffordable : default;
        _play.UpdateColor(isForRound ? ButtonColor.Green : ButtonColor.Grey);
        _autoplay.UpdateColor(isForAutoplay ? ButtonColor.Blue : ButtonColor.Grey);
        if (GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is EventPopup && Input.TakeKey(Key.Space))
            onPlay();
    }
}
