/*
 * Checks single tweens without the components around them: delay, speed, pause, fading, failing
 * callbacks and the bond to their owner. Start plays a tween that belongs to _owner and writes its
 * progress to _steps and its completion to _finished. Tweens started in one test share both
 * records, so the expected lists mix their values in the order of the updates. Nothing moves until
 * a test calls Runtime.Step.
 */
using System.Numerics;
using CaskmereHoldings;
using Engine;
using OrrisKit.Tweens;

namespace OrrisKit.Tests.Ui;

public sealed class TweenTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<float> _steps = [];
    private readonly Component _owner;
    private int _finished;

    public TweenTests() => _owner = _game.Add(new HitArea());

    [Theory]
    [InlineData(1f, 0.5f, 1f, "0 0 0.25 0.5 0.75 1")]
    [InlineData(1f, 0f, 2f, "0.5 1")]
    [InlineData(0f, 2f, 1f, "0")]
    [InlineData(0.4f, 0f, 1f, "0.625 1.25")]
    public void ATweenGoesFromItsDelayToItsEndAndFinishesThere(float time, float delay, float speed, string steps)
    {
        // Progress is time passed, times speed, divided by the tween's time, and it is not capped:
        // with a time of 0.4 two steps give 0.25 / 0.4 = 0.625 and 0.5 / 0.4 = 1.25. A time of 0
        // reports a single 0 and still finishes once.
        var tween = Start(time, delay);
        tween.MultiplySpeed(speed);
        for (var i = 0; i < 8; i++)
            Runtime.Step(0.25);
        Assert.Equal(steps, string.Join(' ', _steps));
        Assert.Equal(1, _finished);
    }

    [Fact]
    public void OnlyTheLatestFadeOfAPartGoesOnAndItReachesItsEnd()
    {
        var group = new CanvasGroup { Alpha = 0 };
        var told = "";
        _owner.Fade(group, isShown: true, 1, then: () => told += "shown ");
        Runtime.Step(0.5);
        Assert.Equal((0.5f, true), (group.Alpha, group.BlocksRaycasts));
        _owner.Fade(group, isShown: false, 1, then: () => told += "hidden ");
        Runtime.Step(0.5);
        // The new fade starts from the current 0.5 and not from 1, so half its time leads to 0.25.
        // Raycasts are already let through while the group is still partly visible.
        Assert.Equal((0.25f, false), (group.Alpha, group.BlocksRaycasts));
        Runtime.Step(0.5);
        Assert.Equal((0, "hidden "), (group.Alpha, told));

        _owner.Fade(group, isShown: true, 1);
        Runtime.Step(0.5);
        _owner.SceneObject.SetActive(false);
        Runtime.Step(0.1);
        // Switching the owner off in mid-fade must leave no half-visible group: the fade jumps to
        // its end. With the owner still off, the next fade is complete as soon as it is called,
        // without a step.
        Assert.Equal(1, group.Alpha);
        _owner.Fade(group, isShown: false, 1);
        Assert.Equal(0, group.Alpha);
    }

    [Fact]
    public void ATweenEndsInSilenceWithItsOwnerOrByOrder()
    {
        var stopped = Start(1);
        Start(1);
        stopped.StopAndDestroy();
        Runtime.Step(0.1);
        Assert.Single(_steps);
        _owner.SceneObject.SetActive(false);
        Runtime.Step(0.1);
        _owner.SceneObject.SetActive(true);
        Runtime.Step(2);
        Assert.Single(_steps);
        Start(1);
        _owner.SceneObject.Destroy();
        // The owner is destroyed by now, so this tween must do nothing except leave the message
        // about its creator in the log.
        Start(1);
        Runtime.Step(2);
        Assert.Single(_steps);
        Assert.Equal(0, _finished);
        Assert.Contains("Creator is null ", _game.TakeLog());
    }

    [Fact]
    public void PausesAndTheGamesTimeHoldOnlyThoseTweensThatFollowThem()
    {
        Time.Scale = 0;
        var paused = Start(1);
        paused.UnscaledTime = true;
        Start(1);
        Runtime.Step(0.5);
        paused.Pause();
        Runtime.Step(0.5);
        // The first step gives 0.5 for the unscaled tween and 0 for the one held by the time
        // scale. In the second step only the latter reports, again 0.
        Assert.Equal([0.5f, 0f, 0f], _steps);
        // Play resumes a paused tween. A fresh start would reach only 0.5 in the next step and
        // would not finish.
        paused.Play();
        Runtime.Step(0.5);
        Assert.Equal(1, _finished);
    }

    [Fact]
    public void OneFailingTweenDoesNotStopTheOthers()
    {
        new TweenFloat(_ => throw new InvalidOperationException("gone"), 0, 1) { Creator = _owner, Time = 1 }.Play();
        Start(1).OnFinished = () => throw new InvalidOperationException("late");
        Start(1);
        Runtime.Step(1);
        // The second step shows that neither failed tween is run again, since _steps stays at two
        // values.
        Runtime.Step(1);
        Assert.Equal([1f, 1f], _steps);
        Assert.Equal(1, _finished);
        var log = _game.TakeLog();
        Assert.Contains("gone", log);
        Assert.Contains("Something went wrong when tried to call OnFinished callback: ", log);
    }

    [Fact]
    public void KindsThatMustNotOvershootStopAtTheirEnd()
    {
        var texts = new List<string>();
        var box = _owner.Box;
        Play(new TweenRectTransformPosition(Vector2.Zero, new Vector2(100, 0), box));
        Play(new TweenText("👍🏽bc", texts.Add));
        Runtime.Step(0.5);
        Runtime.Step(0.1);
        Runtime.Step(0.6);
        Assert.Equal(100, box.Position.X);
        // The text counts visible characters, so the thumb with its skin tone is one of three.
        // Progress 0.5 and 0.6 give 1.5 and 1.8, both cut to one, and the unchanged text is not
        // reported twice.
        Assert.Equal(["👍🏽", "👍🏽bc"], texts);
        Play(new TweenPosition(_owner.SceneObject, Vector2.Zero, new Vector2(100, 0), local: true));
        Runtime.Step(1.2);
        // This kind does overshoot: 1.2 of the time leads to 120.
        Assert.Equal(120, box.LocalPosition.X, 0.01);

        void Play(Tween tween)
        {
            tween.Creator = _owner;
            tween.Time = 1;
            tween.Play();
        }
    }

    public void Dispose() => _game.Dispose();

    private Tween Start(float time, float delay = 0)
    {
        var tween = new Tween { Creator = _owner, Time = time, Delay = delay, OnDoProgress = _steps.Add, OnFinished = () => _finished++ };
        tween.Play();
        return tween;
    }
}
