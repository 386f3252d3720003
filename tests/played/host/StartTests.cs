/*
 * Brings the game from its start to the point where it is playing, once undisturbed, once with a
 * key pressed during loading and once with handlers that throw.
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
        Assert.Empty(game.Log);
    }

    [Fact]
    public void TheBackKeyAsksNothingWhileTheGameLoads()
    {
        using var game = new PlayedGame().Play();
        game.Close();
        game.Start();
        // One frame after the start the loading steps are still under way, so the key falls into
        // them.
        game.Frame();
        Input.ReportKey(Key.Escape, true);
        Input.ReportKey(Key.Escape, false);
        game.Until(static () => GameManager.IsPlaying, "The game does not get through its loading steps.");
        Assert.Empty(game.Log);
    }

    /// <summary>Also when it fails over the news of the log-in.</summary>
    [Fact]
    public void OneBrokenScreenKeepsNobodyFromPlaying()
    {
        using var game = new PlayedGame();
        game.Start();
        EventManager.OnUserRefreshed += Fail;
        // Put first, the failing handler runs before the others, so the scene only becomes active
        // if its exception doesn't stop those behind it.
        EventManager.OnGameStarted.AddFirst(Fail);
        game.Until(static () => GameManager.IsPlaying && Scenes.Root.Find("Game Scene") is { IsActive: true }, "The game does not get through its loading steps.");

        static void Fail() => throw new InvalidOperationException("A broken screen");
    }
}
