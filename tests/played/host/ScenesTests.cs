/*
 * Moves a played game between the world and heaven and checks which scene is loaded afterwards,
 * what listeners are told and how an open page is laid out. Each test plays its own game and
 * steers it through static managers and events, so Play must come first. Asking for a scene
 * doesn't finish at once: the tests let the game run with Frame, Wait or Until before they assert.
 * Interruptions are made on purpose by letting only one frame pass between two requests.
 */
namespace Tarvello.Tests;

public sealed class ScenesTests
{
    [Fact]
    public void ThereIsAlwaysOnePlaceAndItsMusic()
    {
        using var game = new PlayedGame().Play();
        var manager = GameMaster.SceneManager;
        var told = new List<GameSceneType?>();
        // A null scene is kept as a null entry, because the check of the last entry needs it:
        // after the age changes, the latest news must be null.
        GameMaster.Events.OnGameSceneChanged += scene => told.Add(scene?.Type);
        Assert.Equal(["World Archean"], Scenes.LoadedNames);

        manager.ShowGameScene(GameSceneType.Heaven, null);
        Assert.False(manager.IsVisible(GameSceneType.Main));
        // Changed his mind while the way up was still open, and back again.
        game.Frame();
        manager.ShowGameScene(GameSceneType.Main, null);
        game.Frame();
        var isThere = false;
        manager.ShowGameScene(GameSceneType.Heaven, () => isThere = true);
        game.Until(() => isThere, "Heaven does not open.");
        Assert.Equal(["Heaven"], Scenes.LoadedNames);

        GameManager.Iteration.Data.CurrentAgeType = AgeType.Kambr;
        EventManager.OnAgeStateChanged.Invoke();
        // The second call comes with no frame in between, so two requests for the new world meet.
        // One "World Kambr" must still be the result.
        EventManager.OnAgeStateChanged.Invoke();
        game.Wait(0.5);
        Assert.Equal(["World Kambr"], Scenes.LoadedNames);
        Assert.Null(told[^1]);
        Assert.True(manager.IsVisible(GameSceneType.Main));
    }

    [Fact]
    public void AnEonThatEndsOnTheWayToHeavenLeavesOnePlace()
    {
        using var game = new PlayedGame().Play();
        GameMaster.SceneManager.ShowGameScene(GameSceneType.Heaven, null);
        game.Frame();
        GameManager.Iteration.Data.CurrentAgeType = AgeType.Kambr;
        // Only one frame has passed since heaven was asked for. The five seconds below give both
        // ways time to end, and the world must win.
        EventManager.OnAgeStateChanged.Invoke();
        game.Wait(5);
        Assert.Equal(["World Kambr"], Scenes.LoadedNames);
        Assert.True(GameMaster.SceneManager.IsVisible(GameSceneType.Main));
    }

    [Fact]
    public void AReloadFromHeavenBringsTheWorldBack()
    {
        using var game = new PlayedGame().Play();
        var isThere = false;
        GameMaster.SceneManager.ShowGameScene(GameSceneType.Heaven, () => isThere = true);
        game.Until(() => isThere, "Heaven does not open.");
        var told = 0;
        // The sum tells the cases apart: one null scene gives 1, two give 2, and a real scene adds
        // 100.
        GameMaster.Events.OnGameSceneChanged += scene => told += scene == null ? 1 : 100;
        game.Clock.Advance(1000);
        // This frame lets the game notice the lost time. Without it IsPlaying could still be true
        // and the wait below would end at once.
        game.Frame();
        game.Until(static () => GameManager.IsPlaying, "The game does not come back.");
        Assert.Equal(["World Archean"], Scenes.LoadedNames);
        Assert.Equal(1, told);
    }

    [Fact]
    public void HeavenClosesWhatIsOpenAndTheWayBackIsThere()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
        Screens.Open(PopAbleType.Researches);
        game.Wait(1);
        Assert.True(GameMaster.PopupManager.IsOpened(PopAbleType.Researches));

        BottomMenuBehaviour.OnClickShowHeaven();
        game.Until(static () => GameMaster.SceneManager.IsVisible(GameSceneType.Heaven), "Heaven does not open.");
        game.Wait(1);
        Assert.False(GameMaster.PopupManager.IsAnythingOpened());
        // No menu there: a page has its room.
        var above = PageAboveEdge();

        Scenes.Root.Find("Back")!.Get<Button>()!.Click();
        game.Wait(2);
        Assert.True(GameMaster.SceneManager.IsVisible(GameSceneType.Main));
        // The same page is measured in both places, so the difference must be exactly the menu's
        // height.
        Assert.Equal(above + Look.MenuHeight, PageAboveEdge());

        // A new eon brings the menu back below a page that is open in heaven.
        BottomMenuBehaviour.OnClickShowHeaven();
        game.Until(static () => GameMaster.SceneManager.IsVisible(GameSceneType.Heaven), "Heaven does not open.");
        game.Wait(1);
        Screens.Open(PopAbleType.Species);
        game.Wait(1);
        GameMaster.SceneManager.LoadWorldScene();
        game.Until(static () => GameMaster.SceneManager.IsVisible(GameSceneType.Main), "The world does not come back.");
        game.Wait(1);
        // The page opened in heaven is measured as it stands. PageAboveEdge would open it anew and
        // could not show that an open page moves.
        Assert.Equal(above + Look.MenuHeight, OpenPageAboveEdge());
        Assert.Empty(game.Errors);

        float PageAboveEdge()
        {
            Screens.Open(PopAbleType.Species);
            game.Wait(1);
            var edge = OpenPageAboveEdge();
            GameMaster.PopupManager.HideAll();
            game.Wait(1);
            return edge;
        }

        static float OpenPageAboveEdge() => GameMaster.PopupManager.GetCurrentPopup<PopableObject>()!.SceneObject.Find("Page/Content")!.Box.OffsetMin.Y;
    }
}
