/*
 * Checks the showing and hiding of screens through PopupManager on a running MainScreen, and what
 * depends on it: the world camera, the folding panel and the room left for pages. The tests act,
 * let game time pass with Wait and compare; where no Wait stands between, the change has to be
 * there at once. MainScreen is made with using, so it's disposed of even when an assertion fails.
 */
namespace Tarvello.Tests;

/// <summary>How every screen comes, goes and comes back.</summary>
public sealed class ScreenTests
{
    [Fact]
    public void AScreenIsFilledAtOnceAndUsableWhenItHasFadedIn()
    {
        using var game = new MainScreen();
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(null, "CONFIRM_QUIT"));
        var screen = game.Find("Question").Get<ConfirmPopup>()!;
        Assert.StartsWith("Leave", game.Text("Question/Content/Text"));
        // The text is there at once, but until the fade is over a tap mustn't reach the buttons.
        Assert.False(screen.CanvasGroup!.IsInteractable);
        game.Wait(0.3);
        Assert.True(screen.CanvasGroup.IsInteractable);
        Assert.Equal(1, screen.CanvasGroup.Alpha);
        GameMaster.PopupManager.Hide();
        Assert.False(screen.CanvasGroup.IsInteractable);
        game.Wait(0.3);
        Assert.False(game.IsShown("Question"));
    }

    [Fact]
    public void AScreenThatIsWantedAgainWhenItHasGoneComesBack()
    {
        using var game = new MainScreen();
        game.Show(PopAbleType.InformationPopup, new InformationPopup.SetupConfig("YES"));
        // Shows the same screen again from the callback of its own hiding, so NO must replace YES
        // and the hiding mustn't carry off the new showing.
        GameMaster.PopupManager.Hide(PopAbleType.InformationPopup, static () => GameMaster.PopupManager.Show(PopAbleType.InformationPopup, new InformationPopup.SetupConfig("NO")));
        game.Wait(1);
        Assert.True(game.IsShown("Information/Window"));
        Assert.Equal("NO", game.Text("Information/Content/Text"));
    }

    [Fact]
    public void TheWorldIsNotDrawnBehindAScreenThatCoversIt()
    {
        using var game = new MainScreen();
        var world = Scenes.Keep(WorldTemplate.Create(AgeType.Jura)).Get<WorldCamera>()!;
        game.Find("Information").Get<InformationPopup>()!.CameraCullingMode = CameraCullingMode.Nothing;
        GameMaster.PopupManager.Show(PopAbleType.InformationPopup, new InformationPopup.SetupConfig("YES"));
        game.Wait(0.1);
        // While the screen fades in, the world can still be seen through it, so it may stop only
        // when the fade is done.
        Assert.True(world.IsEnabled);
        game.Wait(0.3);
        Assert.False(world.IsEnabled);
        // In a window that is wider than the screen it can be seen beside it.
        foreach (var (width, height, isSeen) in new[] { (1400, 800, true), (960, 1040, true), (720, 1280, false) })
        {
            Screen.SetPixels(width, height);
            // Compared without a Wait: the new window size alone must switch the camera.
            Assert.Equal(isSeen, world.IsEnabled);
        }

        GameMaster.PopupManager.Hide();
        Assert.True(world.IsEnabled);
    }

    [Fact]
    public void APanelFoldsAwayAndKeepsItsPlace()
    {
        using var game = new MainScreen();
        game.Show(PopAbleType.IncomeObjects);
        var panel = game.Find("World Panel/Panel").Box;
        var height = panel.Height;
        game.Tap("World Panel/Handle");
        var folded = panel.Height;
        Assert.InRange(folded, 100, height / 2);
        // Leaves the page and comes back to it: the panel must still be folded.
        game.Tap("Menu/World", 0.7);
        game.Tap("Menu/World", 0.6);
        Assert.Equal(folded, panel.Height);
        game.Tap("World Panel/Handle");
        Assert.Equal(height, panel.Height);
        Drag(-200);
        Assert.Equal(folded, panel.Height);
        // 20 is too short a pull to open the panel, so it falls back; 90 is enough.
        Drag(20);
        Assert.Equal(folded, panel.Height);
        Drag(90);
        Assert.Equal(height, panel.Height);

        void Drag(float up)
        {
            // The handle moves with the panel, so its place is read anew for each pull.
            Input.ReportPointer(game.Find("World Panel/Handle").Box.WorldCenter);
            Input.ReportButton(true);
            game.Wait(0.05);
            Input.ReportPointer(Input.PointerPosition + new System.Numerics.Vector2(0, up));
            game.Wait(0.05);
            Input.ReportButton(false);
            game.Wait(0.4);
        }
    }

    [Theory]
    [InlineData(720, 0, 1)]
    [InlineData(720, -100, 1280 / 1380.0)]
    [InlineData(2560, -100, 1274 / 1380.0)]
    public void PagesKnowTheRoomThatTheSettingLeaves(int width, float notch, double top)
    {
        using var game = new MainScreen();
        Screen.SetPixels(width, 1280);
        game.Show(PopAbleType.IncomeObjects);
        EventManager.OnNotchAdjusted.Invoke(notch);
        game.Wait(0.1);
        var root = RootCanvasBehaviour.RectTransform!;
        Assert.Equal(top, root.AnchorMax.Y, 0.0001);
        Assert.Equal(RootCanvasBehaviour.GetSafeArea().Height, root.Height, 0.01);
        var (drawer, bar) = (game.Find("World Panel/Panel").Box, game.Find("Top Bar/Panel").Box);
        Assert.True(drawer.Height <= root.Height - bar.Height, "The drawer reaches behind the top bar.");
        // The left edge is the center minus half the width: 2150 - 390 = 1760. The bar is 780
        // wide, so it ends at 2540.
        if (width > 720)
            Assert.Equal((1760, 780), (game.Find("Top Bar").Box.WorldCenter.X - 390, game.Find("Top Bar").Box.Width));
    }
}
