/*
 * Covers the privacy popup in two ways. The first test opens it alone and checks that text field,
 * slider and stored age agree. The second starts a whole game, tries to get past the popup without
 * answers, then gives them and restarts to see that they were kept.
 */
namespace Tarvello.Tests;

/// <summary>The questions before the first game.</summary>
public sealed class PrivacyTests
{
    [Theory]
    [InlineData("200", 120, "120")]
    [InlineData("-5", 0, "")]
    [InlineData("29", 29, "29")]
    [InlineData("x", 0, "")]
    public void AnAgeIsWrittenInThreePlacesThatAgree(string typed, int age, string shown)
    {
        using var game = new MainScreen();
        game.Show(PopAbleType.Private);
        var field = game.Find("Privacy/Age").GetInChildren<TextField>().Single();
        field.Text = typed;
        Assert.Equal((age, shown), (OrrisKit.GameMaster.Privacy!.SelectedAge, field.Text));
        // The slider runs from 0 to 1 over 120 years, so 29 stands at about 0.2417.
        Assert.Equal(age / 120f, game.Find("Age Slider").Get<Slider>()!.Value, 0.0001);
        game.Tap("Older");
        game.Tap("Younger");
        // At 120 Older changes nothing and Younger then gives 119; from any lower age the two
        // cancel out.
        Assert.Equal(Math.Min(age, 119), OrrisKit.GameMaster.Privacy.SelectedAge);
    }

    [Fact]
    public void TheGameWaitsForTheAnswers()
    {
        using var game = new PlayedGame { AnswersQuestions = false };
        game.Start();
        game.Until(static () => GameMaster.Instance is { IsDestroyed: false } && GameMaster.PopupManager.IsOpened(PopAbleType.Private), "Nobody asks for an age.");
        game.Wait(1);
        // Neither Escape nor Continue may close the popup while no age is chosen and nothing is
        // accepted.
        Input.ReportKey(Key.Escape, true);
        Input.ReportKey(Key.Escape, false);
        Tap("Continue");
        game.Wait(2);
        Assert.True(GameMaster.PopupManager.IsOpened(PopAbleType.Private));
        Tap("Older");
        Tap("Accept");
        Tap("Continue");
        game.Until(static () => GameManager.IsPlaying, "The game does not go on.");
        // One tap on Older makes the age 1. Accept completes the privacy questions but leaves the
        // data consent false.
        Assert.Equal((true, false, 1), (GameManager.Player.CompletePrivacy, GameManager.Player.IsDataConsentAccepted, GameManager.Player.SelectedAge));
        game.Restart();
        Assert.False(GameMaster.PopupManager.IsOpened(PopAbleType.Private));

        void Tap(string name)
        {
            Input.ReportPointer(Scenes.Root.Find("Privacy")!.Find(name)!.Box.WorldCenter);
            Input.ReportButton(true);
            Input.ReportButton(false);
            game.Wait(0.2);
        }
    }
}
