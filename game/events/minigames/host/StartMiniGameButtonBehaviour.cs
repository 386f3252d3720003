/*
 * Joins the host's cloud and the two start buttons into what is shown before a round. Setup takes
 * the game and shows the object; a click that passes its checks hides it again and then either
 * starts that game directly or announces the autoplay through EventManager.
 */
namespace Tarvello.MiniGames;

/// <summary>Before a round: what the host says, and the ways to begin.</summary>
public sealed class StartMiniGameButtonBehaviour : EventPopupComponent
{
    private readonly EventCloudHolderComponent _cloud = new();
    private readonly StartButtons _buttons;
    private IMiniGame? _miniGame;

    public StartMiniGameButtonBehaviour()
    {
        _buttons = new StartButtons(OnClickTapToPlay, OnClickAutoplay);
        _additionalComponents = [_cloud, _buttons];
    }

    internal SceneObject Create() => new SceneObject("Before", this) { _buttons.Create(), _cloud.CreateLine().At(Anchor.Top, 0, -192) }.Fill();

    public void Setup(IMiniGame? miniGame)
    {
        _miniGame = miniGame;
        _buttons.Show("START_RUNNER");
        SceneObject.Activate();
    }

    public void OnClickTapToPlay()
    {
        // Comparing with true also turns a missing event or mini game away, since null is not
        // true.
        if (Event?.IsActiveOrTold() != true || Event.MiniGame?.IsAbleToPlay() != true)
            return;
        SceneObject.Deactivate();
        _miniGame?.StartGame();
    }

    public void OnClickAutoplay()
    {
        // Before anything is paid.
        if (Event?.IsActiveOrTold() != true || Event.MiniGame?.TryAutoplay() != true)
            return;
        SceneObject.Deactivate();
        EventManager.OnMiniGameAutoplayed.Invoke();
    }
}
