/*
 * Plays the flyer and the runner through their real scenes, with an autopilot or with reported
 * input, and checks fairness, difficulty and response. The statistical tests let SkillGames play
 * many rounds and judge the scores and seconds it returns. Since it seeds the luck with the number
 * of the round, the same round can be compared between runs. The other tests step the runtime
 * themselves and read the bird's place and rise, where a negative rise means falling.
 */
namespace Tarvello.Tests;

/// <summary>The flyer and the runner are fair, and as hard as their designer wants them.</summary>
public sealed class SkillGameTests
{
    /// <summary>What people of some practice miss: units of height, and seconds of the right moment.</summary>
    private const float FlyerMisses = 45;
    /// <summary>
    /// The ranges in AThousandRoundsAreSpreadAsTheyShouldBe hold for these two errors; a change
    /// here shifts the scores and calls for new ranges.
    /// </summary>
    private const float RunnerMisses = 0.09f;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoMakesNoMistakeAlwaysGetsThrough(bool isFlyer)
    {
        using var games = new SkillGames();
        Assert.All(isFlyer ? games.Fly(100, 0) : games.Run(100, 0), static round => Assert.Equal(SkillGames.Limit, round.Score));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AThousandRoundsAreSpreadAsTheyShouldBe(bool isFlyer)
    {
        using var games = new SkillGames();
        var rounds = isFlyer ? games.Fly(1000, FlyerMisses) : games.Run(1000, RunnerMisses);
        // Both lists are sorted on their own, so an index is a rank: of 1000 rounds, 500 is the
        // middle, 100 and 900 cut off the lowest and highest tenth, and 10 the lowest hundredth.
        // The same index in both lists need not mean the same round.
        var (scores, seconds) = (rounds.Select(static round => round.Score).Order().ToList(), rounds.Select(static round => round.Seconds).Order().ToList());
        // The autopilot brings 20: who plays himself usually gets a little more, sometimes a lot, and seldom next to nothing.
        Assert.InRange(scores[500], 20, 32);
        Assert.InRange(scores[100], 5, 14);
        Assert.InRange(scores[900], 36, 66);
        Assert.InRange(scores[10], 0, 6);
        Assert.InRange(scores[^1], 55, SkillGames.Limit);
        // A round for in between.
        Assert.InRange(seconds[500], 25, 60);
        Assert.InRange(seconds[^1], 60, 150);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnyRateOfPicturesGivesTheSameRounds(bool isFlyer)
    {
        List<SkillGames.Round> Play(double picturesASecond)
        {
            using var games = new SkillGames();
            return isFlyer ? games.Fly(12, FlyerMisses, picturesASecond) : games.Run(12, RunnerMisses, picturesASecond);
        }

        var scores = Play(60).ConvertAll(static round => round.Score);
        // Twelve equal scores would agree at any rate and prove nothing, so the rounds have to
        // differ first.
        Assert.True(scores.Distinct().Count() > 4);
        Assert.Equal(scores, Play(30).ConvertAll(static round => round.Score));
        Assert.Equal(scores, Play(144).ConvertAll(static round => round.Score));
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void ATapIsAnsweredInItsOwnFrame(double picturesASecond)
    {
        using var games = new SkillGames();
        var bird = Scenes.Keep(FlightScene.Create()).GetInChildren<BirdBehaviour>().First();
        EventManager.OnFlappyRoundStarted.Invoke();
        // Half a second at any rate, 15 steps at 30 pictures and 72 at 144, long enough for the
        // bird to be falling. The tap then gets a single step to turn that into a rise.
        for (var i = 0; i < picturesASecond / 2; i++)
            Runtime.Step(1 / picturesASecond);
        Assert.True(bird.Rise < 0);
        Input.ReportPointer(new System.Numerics.Vector2(360, 640));
        Input.ReportButton(true);
        Runtime.Step(1 / picturesASecond);
        Assert.True(bird.Rise > 500);
        // The button is let go and the bird falls again, so that the next rise can only come from
        // the key.
        Input.ReportButton(false);
        for (var i = 0; i < picturesASecond / 2; i++)
            Runtime.Step(1 / picturesASecond);
        Assert.True(bird.Rise < 0);
        Input.ReportKey(Key.Space, true);
        Runtime.Step(1 / picturesASecond);
        Assert.True(bird.Rise > 500);
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(360, 1000)]
    public void TheSkyEndsWhereTheWindowDoes(int width, int height)
    {
        using var games = new SkillGames();
        // The constructor of SkillGames sets 720 by 1280, so the size under test has to come after
        // it and before the scene is made.
        Screen.SetPixels(width, height);
        var bird = Scenes.Keep(FlightScene.Create()).GetInChildren<BirdBehaviour>().First();
        EventManager.OnFlappyRoundStarted.Invoke();
        while (FlappyManager.Instance!.IsGameRunning())
        {
            // A bump in each frame keeps the bird climbing until the round ends; it may then be at
            // most 40 units beyond the upper edge.
            bird.Bump();
            Runtime.Step(1 / 60.0);
        }

        Assert.InRange(bird.Place.Y, Screen.Size.Y, Screen.Size.Y + 40);
        // The size is static and would otherwise stay for whatever runs next.
        Screen.SetPixels(720, 1280);
    }

    /// <summary>Before a round the gamepad's A taps what is chosen, and during it the whole window.</summary>
    [Fact]
    public void AGamepadBeginsAndFlies()
    {
        Runtime.Start();
        Screen.SetPixels(720, 1280);
        Scenes.Keep(MiniGameSamples.FlyerStart());
        Gamepad.ReportConnection(true);
        Wait(2);
        // Where the choice starts is left open: Down is pressed until the path of the chosen
        // object contains Play, ten times at most.
        for (var tries = 0; tries < 10 && !PadFocus.Chosen!.Path.Contains("Play", StringComparison.Ordinal); tries++)
            Press(PadButton.Down);
        Press(PadButton.A);
        var bird = Scenes.Root.GetInChildren<BirdBehaviour>().Single();
        Assert.True(FlappyManager.Instance!.IsGameRunning());
        Wait(0.3);
        Assert.True(bird.Rise < 0);
        Press(PadButton.A);
        // Press returns some 0.15 seconds after the button went down, when part of the rise is
        // already spent, so the bound is lower than the 500 of a single frame.
        Assert.True(bird.Rise > 100);
        // The second A must reach the bird and not close the popup in which the game runs.
        Assert.True(GameMaster.PopupManager.IsOpened(PopAbleType.EventPopup));
        Runtime.Shutdown();

        static void Press(PadButton button)
        {
            Gamepad.ReportButton(button, true);
            Wait(0.05);
            Gamepad.ReportButton(button, false);
            Wait(0.1);
        }

        static void Wait(double seconds)
        {
            // Rounds up to whole frames, so a press of 0.05 seconds lasts at least three.
            for (; seconds > 0; seconds -= 1 / 60.0)
                Runtime.Step(1 / 60.0);
        }
    }

    [Fact]
    public void ARoundWaitsWhileThePlayerIsAway()
    {
        using var games = new SkillGames();
        var bird = Scenes.Keep(FlightScene.Create()).GetInChildren<BirdBehaviour>().First();
        EventManager.OnFlappyRoundStarted.Invoke();
        Runtime.Step(0.1);
        Screen.FocusChanged.Invoke(false);
        // Taken after the focus is lost; ten seconds of steps must leave it as it is.
        var place = bird.Place;
        for (var i = 0; i < 100; i++)
            Runtime.Step(0.1);
        Assert.Equal(place, bird.Place);
        Screen.FocusChanged.Invoke(true);
        // Coming back is not enough to go on, the round still waits for a tap.
        Runtime.Step(0.1);
        Assert.Equal(place, bird.Place);
        // The tap that goes on is a beat of the wings.
        Input.ReportPointer(new System.Numerics.Vector2(360, 640));
        Input.ReportButton(true);
        Runtime.Step(0.05);
        Assert.True(bird.Rise > 300);
        Runtime.Step(0.05);
        Assert.True(bird.Place.Y > place.Y);
    }
}
