/*
 * Notes the clip of each sound that is played in a running game and compares the notes with what a
 * player should hear. The constructor starts the game, clears away what the start has opened and
 * only then subscribes Hear, so sounds of the start are not noted. Tests clear _heard again where
 * their own preparations may make a sound.
 */
using SDL;

namespace Tarvello.Tests;

/// <summary>What the player hears of what he does, and of what happens by itself.</summary>
public sealed class HeardTests : IDisposable
{
    private readonly PlayedGame _game = new PlayedGame().Play();
    private readonly List<string> _heard = [];

    public HeardTests()
    {
        _game.Wait(5);
        GameMaster.PopupManager.HideAll();
        _game.Wait(1);
        SoundSystem.Current.Played += Hear;
    }

    public void Dispose()
    {
        SoundSystem.Current.Played -= Hear;
        _game.Dispose();
    }

    [Fact]
    public void OnlyARefusalThatAnswersATapIsHeard()
    {
        AlertManager.Show("CONNECTION_PROBLEMS");
        Assert.Empty(_heard);
        // Press and release get a frame each, so the game sees a whole tap. What the tap itself
        // sounds like is cleared before the alerts that count.
        Input.ReportButton(true);
        _game.Frame();
        Input.ReportButton(false);
        _game.Frame();
        _heard.Clear();
        AlertManager.Show("SUCCESFUL_LOGIN");
        Assert.Empty(_heard);
        AlertManager.Show("REQUAIRED_LEVEL", 6);
        Assert.Equal(["error"], _heard);
    }

    [Fact]
    public void AGiftWaitsUntilANewEonHasHadItsStage()
    {
        GameManager.Player.IterationData!.CurrentAgeType = AgeType.Kambr;
        GameMaster.PopupManager.Show(PopAbleType.NewAgePresentation);
        _game.Until(() => _heard.Contains("new eon"), "There is no fanfare.");
        GameManager.Gifts.TryToRedeemGift();
        _game.Wait(4);
        Assert.DoesNotContain("gift", _heard);
        GameMaster.PopupManager.HideAll();
        _game.Wait(2);
        // Counts only entries equal to "gift", so other sounds may lie beside it, but the gift
        // must not be heard twice.
        Assert.Single(_heard, "gift");
    }

    [Fact]
    public void AGiftThatNobodySeesComingIsNotHeard()
    {
        // An ordinary popup holds the gift's sound back too, not just the presentation of an eon.
        GameMaster.PopupManager.Show(PopAbleType.Settings);
        GameManager.Gifts.TryToRedeemGift();
        _game.Wait(3);
        Assert.DoesNotContain("gift", _heard);
        GameMaster.PopupManager.HideAll();
        _game.Wait(2);
        Assert.Single(_heard, "gift");
    }

    [Fact]
    public void LoudspeakersThatComeLaterAreFound()
    {
        try
        {
            // SDL has no driver of this name, so opening fails. The driver "dummy" below needs no
            // hardware and succeeds.
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "none");
            AudioManagerBehaviour.Open();
            Assert.False(SoundSystem.Current.IsAudible);
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
            // Nobody calls Open again: the sound system has to find the driver by itself within
            // this time.
            _game.Wait(11);
            Assert.True(SoundSystem.Current.IsAudible);
        }
        finally
        {
            SoundSystem.Current.Dispose();
            // The hint holds for the whole process and would reach later tests.
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        }
    }

    /// <summary>
    /// Max alone is not enough: with 10 jules instead of 5000 it must sound like a single purchase.
    /// </summary>
    [Theory]
    [InlineData(BuyingMode.Max, 5000, "buy many")]
    [InlineData(BuyingMode.Single, 5000, "buy")]
    [InlineData(BuyingMode.Max, 10, "buy")]
    public void ManyAtOnceSoundLikeMany(BuyingMode mode, double jules, string expected)
    {
        (GameManager.IncomeObjects.BuyingMode, GameManager.Player.IterationData!.CompletedResearches) = (mode, [101]);
        GameManager.Pocket.Jules.Initialize(jules);
        GameMaster.PopupManager.Show(PopAbleType.IncomeObjects);
        _game.Wait(1);
        _heard.Clear();
        Scenes.Root.Find("Archeans/Buy")!.GetInChildren<Button>().First().Click();
        Assert.Equal([expected], _heard);
    }

    private void Hear(SoundSource sound) => _heard.Add(sound.Clip);
}
