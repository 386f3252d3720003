namespace Tarvello.Tests;

public sealed class KilledBigBangTests
{
    private const int Potion = 116;

    /// <summary>Experience comes once, the potion goes once, and the world begins anew, whenever the game is killed.</summary>
    [Fact]
    public void TheRunIsOverOrGoesOn()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
        var (experience, bangs) = (0.0, 0u);
        foreach (var frames in new[] { 0, 1, 2, 10, 60 })
        {
            GameManager.Player.SaveAbleInventory = null;
            GameManager.Player.GetInventory().AddItem(Potion, 1, 0);
            GameManager.Player.IterationData!.CurrentAgeType = AgeType.Kambr;
            GameManager.Pocket.Watts.Initialize(500_000);
            GameManager.SaveImmediate();
            GameManager.Player.IsNextBigBangBoosted = true;
            var gain = GameManager.Player.GetBoostedExtValue(GameManager.Player.GetExpToAddAfterBigBang());
            GameManager.Player.MakeBigBang();
            for (var i = 0; i < frames; i++)
                game.Frame();
            game.Kill();
            game.Play();
            var player = GameManager.Player;
            // It is on the disk when the call returns, so no frame can lose it.
            (experience, bangs) = (experience + gain, bangs + 1);
            Assert.Equal(
                (experience, bangs, 0.0, 0.0, AgeType.Archean),
                (player.Experience, player.NumberOfDoneBigBangs, GameManager.Pocket.Watts.Amount, player.GetInventory().GetAmount(Potion),
                    GameManager.Ages.CurrentAge()));
        }
    }
}
