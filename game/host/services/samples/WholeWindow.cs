namespace Tarvello;

/// <summary>A screen that the game has, and no player meets yet: it takes the place of the world and of the interface.</summary>
internal static class WholeWindow
{
    /// <param name="prepare">Makes what the screen shows.</param>
    public static SceneObject Show(SceneObject screen, Action? prepare = null) => SampleGame.Create(prepare, screens =>
    {
        var game = screens.GetInParents<SampleGame>()!.SceneObject;
        game.Find("World")!.Deactivate();
        game.Find("Interface")!.Deactivate();
        game.Add(screen.Fill());
        // What is to be said lies over everything.
        game.Add(screens.Find("Alert")!);
        LiveSample.Connect();
    });
}
