/*
 * Checks the tween components by stepping the runtime by hand and reading where the moved object
 * stands after each step. Create builds a component of the wanted kind together with a delegate
 * that starts it, and both work on the shared object _moved. Finish counts completions in
 * _finished, which begins at 0 for every case because xUnit builds a new instance of the class
 * each time. Two further tests cover holding up and reversing a way, and the scattered starts of
 * copies of one looping clip.
 */
using System.Numerics;
using CaskmereHoldings;
using Engine;
using SkiaSharp;

namespace OrrisKit.Tests.Ui;

public sealed class TweenComponentTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly SceneObject _moved = new("moved", new HitArea());
    private int _finished;

    /// <summary>Half a way a step, from 0 to 100; after six steps it is switched off and on again, and goes on only when it runs by itself.</summary>
    [Theory]
    [InlineData("colour", false, false, "50 100 100 100 100 100 | 100", 1)]
    [InlineData("colour", true, false, "50 100 50 0 50 100 | 100", 1)]
    [InlineData("line", false, true, "50 100 100 100 100 100 | 100", 1)]
    [InlineData("line", true, false, "50 100 50 100 50 100 | 100", 1)]
    [InlineData("place", true, true, "50 100 50 0 50 100 | 100", 1)]
    [InlineData("curves", true, true, "25 100 75 0 25 100 | 100", 1)]
    [InlineData("turn", false, false, "50 100 50 100 50 100 | 100", 1)]
    [InlineData("turn", true, true, "50 100 50 0 50 100 | 100", 0)]
    [InlineData("line by itself", true, false, "50 100 50 100 50 100 | 50", 0)]
    public void AnAnimatedObjectGoesItsWaysUntilItIsSwitchedOff(string kind, bool loops, bool turnsBack, string places, int finished)
    {
        var (component, play) = Create(kind, turnsBack);
        (component.Time, component.Loop) = (1, loops);
        _game.Add(component).SceneObject.Add(_moved);
        // A component that runs by itself is never given Finish, so the row "line by itself"
        // expects 0 completions although it moves.
        if (!component.RunOnEnable)
            play();
        var seen = new List<float>();
        for (var i = 0; i < 6; i++)
            Step();
        // One step passes while the object is off and one after it is on again. The seventh value
        // thus tells a new start (50) from standing still (100).
        component.SceneObject.SetActive(false);
        Runtime.Step(0.5);
        component.SceneObject.SetActive(true);
        Step();
        Assert.Equal((places.Replace("| ", ""), finished), (string.Join(' ', seen), _finished));

        void Step()
        {
            Runtime.Step(0.5);
            seen.Add(MathF.Round(kind == "colour" ? _moved.Get<HitArea>()!.Color.Red : kind == "turn" ? _moved.Box.Rotation : _moved.Box.Position.X));
        }
    }

    [Fact]
    public void AWayCanBeHeldUpAndTheNextOneLeadsBack()
    {
        var line = new TweenTransformPosition { ToMoveTransform = _moved, To = new Vector2(100, 0), Time = 1, LoopBackAndForth = true };
        _game.Add(line).SceneObject.Add(_moved);
        Assert.True(line.IsFinished());
        line.Play();
        Runtime.Step(0.25);
        line.Pause();
        Runtime.Step(0.25);
        line.StopPause();
        line.MultiplySpeed(2);
        Runtime.Step(0.25);
        // The step under pause does not count: 0.25 at normal speed gives 25, and 0.25 at double
        // speed adds 50.
        Assert.Equal((75f, false), (_moved.Box.Position.X, line.IsFinished()));
        Runtime.Step(0.7);
        Assert.Equal((100f, true), (_moved.Box.Position.X, line.IsFinished()));
        line.Play();
        Runtime.Step(0.25);
        // The way back covers 25 in 0.25 seconds, so the doubled speed has not carried over to the
        // second play.
        Assert.Equal(75f, _moved.Box.Position.X);
    }

    [Fact]
    public void CopiesOfOneAnimationDoNotMoveInStep()
    {
        var at = new float[20];
        for (var i = 0; i < at.Length; i++)
        {
            // A lambda captures the loop variable itself, so without this copy the callbacks would
            // all use the final i, which is past the end of the array.
            var copy = i;
            var player = new ClipPlayer { First = "sway", ["sway"] = new Clip(2, progress => at[copy] = progress) { Loops = true } };
            Scenes.Keep(new SceneObject("reed", player, new RandomizedAnimatorPlaybackTime { Min = 2.5f, Max = 3.5f }));
        }

        // No step has run, so these are the starting points. In a clip of 2 seconds, 2.5 is a
        // quarter into the second round and 3.5 three quarters. A copy left at 0 would fail.
        Assert.All(at, static progress => Assert.InRange(progress, 0.25f, 0.75f));
        Assert.True(at.Distinct().Count() > 10);
    }

    public void Dispose() => _game.Dispose();

    private (TweenComponent Component, Action Play) Create(string kind, bool turnsBack)
    {
        var end = new Vector2(100, 0);
        switch (kind)
        {
            // The colour kind ignores turnsBack; its looping row goes back from 100 to 0 all the
            // same.
            case "colour":
                var colour = new TweenCycleColorComponent { ToChange = _moved.Get<HitArea>(), From = new SKColor(0, 0, 0), To = new SKColor(100, 0, 0) };
                return (colour, () => colour.Play(fadeDirection: true, Finish));
            case "turn":
                var turn = new TweenRotationComponent { ToRotate = _moved, To = 100, BackAndForth = turnsBack };
                return (turn, () => turn.Play(Finish));
            default:
                // The curve squares the progress: half a way gives 0.5 * 0.5, or 25, and on the
                // way back 100 - 25 = 75.
                TweenMoveComponent move = kind switch
                {
                    "curves" => new TweenRectTransformWhichAnimationCurve { ToMove = _moved.Box, _animationCurveX = static t => t * t },
                    "place" => new TweenTransformPosition { ToMove = _moved.Box },
                    _ => new TweenTransformPosition { ToMoveTransform = _moved, RunOnEnable = kind == "line by itself" },
                };
                (move.To, move.LoopBackAndForth) = (end, turnsBack);
                return (move, () => move.Play(Finish));
        }
    }

    private void Finish() => _finished++;
}
