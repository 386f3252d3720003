/*
 * A reward animation in two tweens, one after the other. Create puts the bottle, the rocket and
 * the still hidden burst into one scene object, and Animate later works on the same rocket and
 * burst, which are held in fields. The first tween lifts and swells the rocket, and its end swaps
 * the rocket for the burst and starts the second. That one feeds Burst.Age, from which alone each
 * streak is worked out. The caller's onFinish is called only when the second tween ends.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A rocket in its bottle. It flies towards the player and bursts.</summary>
public sealed class NewYearRocketBehaviour : EventAnimatedCollectableElement
{
    private const float Height = 210;
    private const float SecondsOfBurst = 0.9f;

    /// <summary>What it brought can be read a little longer.</summary>
    private const float SecondsOfGain = 1.2f;

    private static readonly SoundSource Bursts = new("firework");

    /// <summary>Seconds of the flight.</summary>
    internal float _flyTime = 0.33f;

    private readonly SceneObject _rocket = new SceneObject("Rocket", new Picture("things/events/rocket") { CatchesPointer = false }).Size(64, 104).At(Anchor.Bottom, 0, 36);
    private readonly Burst _burst = new() { CatchesPointer = false };
    private readonly SceneObject _burstPlace;

    /// <summary>
    /// 310 is half the side of the burst's square, so the offset is 210 - 310 = -100 and the middle
    /// of the burst lies at Height, where the flight ends. Change the size and the 310 together.
    /// </summary>
    public NewYearRocketBehaviour() => _burstPlace = new SceneObject("Burst", _burst).Size(620, 620).At(Anchor.Bottom, 0, Height - 310).Hidden();

    public override void Animate(Action onFinish) => new TweenFloat(at =>
    {
        // The 36 is the rocket's resting offset from its field above, so the flight begins without
        // a jump: 36 at 0, 123 at 0.5 and 210 at 1.
        _rocket.Box.Position = new Vector2(0, 36 + ((Height - 36) * at));
        _rocket.Box.Scale = new Vector2(1 + (0.8f * at));
    }, 0, 1)
    {
        Creator = this, Time = _flyTime, AnimationCurve = Curves.EaseIn, UnscaledTime = true, OnFinished = () =>
        {
            _rocket.Deactivate();
            _burstPlace.Activate();
            Bursts.Play();
            // The tween's value is seconds, not a share: 0.45 gives Age 0.5, and from 0.9 to 1.2
            // Age stays at 1, where all of the burst is transparent.
            new TweenFloat(passed => _burst.Age = Math.Min(1, passed / SecondsOfBurst), 0, SecondsOfGain) { Creator = this, Time = SecondsOfGain, UnscaledTime = true, OnFinished = onFinish }.Play();
        },
    }.Play();

    internal override SceneObject Create() => new SceneObject("In Its Bottle", this)
    {
        _burstPlace,
        _rocket,
        new SceneObject("Bottle", new Picture("things/events/bottle") { CatchesPointer = false }).Size(34, 62).At(Anchor.Bottom),
    }.Fill();

    /// <summary>Streaks of light that fly apart, slow down and go out from within.</summary>
    private sealed class Burst : Graphic
    {
        private const int Streaks = 44;

        private static readonly SKColor[] Colors = [SKColor.Parse("#FFE08A"), SKColor.Parse("#FF8AA8"), SKColor.Parse("#8AD8FF"), SKColor.Parse("#FFB04A")];

        private float _age;

        public float Age
        {
            get => _age;
            set => Set(ref _age, value);
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            var radius = bounds.Width / 2;
            // The head darts out and slows down, while the tail waits until 0.12 and then catches
            // up. At age 0.5 they are at about 0.88 and 0.26 of the reach, and at age 1 both are
            // at 1, so the streak has no length left.
            var (head, tail) = (1 - MathF.Pow(1 - _age, 3), MathF.Pow(Math.Max(0, _age - 0.12f) / 0.88f, 1.6f));
            var light = Math.Max(0, 1 - (_age * 2.2f));
            painter.Spark(SKRect.Create(bounds.MidX - (radius * 0.6f), bounds.MidY - (radius * 0.6f), radius * 1.2f, radius * 1.2f), SKColor.Parse("#FFF0C0").WithAlpha((byte)(light * 220)));
            for (var i = 0; i < Streaks; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Streaks);
                var reach = radius * (i % 2 == 0 ? 0.98f : 0.66f);
                var (from, to) = (reach * tail, reach * head);
                var fall = 30 * _age * _age;
                // Full until age 0.6, half at 0.8, gone at 1. As there are four colours, the long
                // even streaks take the first and third, the short odd ones the second and fourth.
                var color = Colors[i % Colors.Length].WithAlpha((byte)(255 * Math.Clamp((1 - _age) * 2.5f, 0, 1)));
                painter.Line(bounds.MidX + (cos * from), bounds.MidY + (sin * from) + fall, bounds.MidX + (cos * to), bounds.MidY + (sin * to) + fall, color, i % 2 == 0 ? 5 : 3.5f);
                painter.Circle(bounds.MidX + (cos * to), bounds.MidY + (sin * to) + fall, 4, SKColors.White.WithAlpha(color.Alpha));
            }
        }
    }
}
