/*
 * Plays a first start for 1.5 seconds, then expects the world scene, a login and no errors.
 */
namespace Tarvello.Tests;

public sealed class StartTests
{
    [Fact]
    public void AFirstStartBringsTheWorldWithoutAnError()
    {
        using var game = new PlayedGame().Play();
        game.Wait(1.5);
        Assert.True(Scenes.IsLoaded("World Archean"), string.Join("\n", game.Log));
        Assert.True(GameManager.Backend.IsLoggedIn);
        Assert.Empty(game.Errors);
    }
}
