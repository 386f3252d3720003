/*
 * Replaces the wheel's motion with one that follows a wanted speed in degrees per second: Push
 * asks for 460, Slacken for 40 and RunOut for 0, while TurnAt eases the real speed towards it and
 * adds up the angle. At the slow speed the target also stops after 15 seconds untouched. Hit
 * stores arrows in the target's own angles, so DrawAbove paints them turning along until Push or
 * disabling clears them.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A target of straw that turns slowly while one shoots at it. Arrows that have hit stay in it.</summary>
internal sealed class TargetBehaviour : WheelBehaviour
{
    public const float Diameter = 594;

    private const double Blurred = 460;
    private const double Slow = 40;
    private const double SecondsToChange = 0.45;
    private const double SecondsToWait = 15;
    private const double SecondsOfShaking = 0.22;
    private const float HitRadius = 208;

    private readonly List<Arrow> _arrows = [];
    private double _speed;
    private double _wanted;
    private double _turned;
    private double _hit = double.NegativeInfinity;

    /// <summary>
    /// The wanted speed counts too, so a target just pushed from rest is already moving.
    /// </summary>
    public override bool IsMoving => _speed > 0.5 || Wanted > 0;

    /// <summary>One can aim at it.</summary>
    public bool IsSlow => _wanted == Slow && _speed < Slow * 1.5;

    /// <summary>Nobody turns it while the archer is away.</summary>
    private double Wanted => _wanted == Slow && SecondsUntouched > SecondsToWait ? 0 : _wanted;

    private protected override string Picture => "things/archery/target";

    private protected override int Marks => _arrows.Count;

    private protected override float DiscRadius => 293;

    private protected override float PrizeRadius => HitRadius;

    private protected override float PrizeSize => 84;

    public override void Push()
    {
        _arrows.Clear();
        _wanted = Blurred;
    }

    public void Slacken() => _wanted = Slow;

    public override void RunOut() => _wanted = 0;

    /// <summary>Where a prize will be, from the middle, downwards.</summary>
    public Vector2 PlaceOf(WheelSlot slot, double seconds)
    {
        // Assumes that the present speed holds for these seconds. Angle 0 is at the top, giving
        // (0, -208), and 90 is at the right, giving (208, 0).
        var (sin, cos) = Math.SinCos((slot.AngularPosition + Turn + (_speed * seconds)) * Math.PI / 180);
        return new Vector2((float)(sin * HitRadius), (float)(-cos * HitRadius));
    }

    /// <param name="direction">In which the arrow flew; degrees, clockwise.</param>
    public void Hit(WheelSlot slot, float direction)
    {
        // Taking off the turn fixes the arrow to the target: flown at 50 while the turn is 30, it
        // is kept as 20.
        _arrows.Add(new Arrow(slot.AngularPosition, (float)(direction - Turn), _arrows.Count));
        _hit = Time.UnscaledNow;
        MarkDirty();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _arrows.Clear();
        (_speed, _wanted) = (0, 0);
    }

    private protected override double TurnAt(double now)
    {
        // A frame of 1/60 second closes about 6 percent of the gap. The limit of 1 keeps a long
        // frame from overshooting.
        _speed += (Wanted - _speed) * Math.Min(1, Time.UnscaledDelta / SecondsToChange * 1.6);
        // Easing only approaches zero, so the remainder is cut off and IsMoving can become false.
        if (Wanted == 0 && _speed < 0.5)
            _speed = 0;
        // Summed from frame times, not derived from now: a second call within a frame would turn
        // it further.
        _turned += _speed * Time.UnscaledDelta;
        // Lasts a little longer than the shaking, so that a last picture is painted at rest.
        if (Time.UnscaledNow - _hit < SecondsOfShaking * 1.2)
            MarkDirty();
        return _turned;
    }

    /// <summary>Straw makes no sound.</summary>
    protected override void Beat()
    {
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        // Before the first hit the time since it is infinite, which gives 1 and no offset.
        var shaken = (float)Math.Clamp((Time.UnscaledNow - _hit) / SecondsOfShaking, 0, 1);
        bounds.Offset(3 * (1 - shaken) * MathF.Sin(shaken * 19), -3 * (1 - shaken));
        base.Draw(painter, bounds);
    }

    private protected override void DrawMiddle(Painter painter)
    {
    }

    private protected override void DrawOver(Painter painter, float x, float y)
    {
    }

    private protected override void DrawRim(Painter painter, int lampsOn)
    {
    }

    private protected override void DrawAbove(Painter painter, SKCanvas canvas)
    {
        foreach (var arrow in _arrows)
        {
            canvas.Save();
            canvas.RotateDegrees(arrow.Angle);
            // Never two in the same hole.
            canvas.Translate((arrow.Number % 3 * 9) - 9, -HitRadius + (arrow.Number % 4 * 7) - 14);
            // Undoes the turn to the slot, so that only the arrow's own direction remains.
            canvas.RotateDegrees(arrow.Direction - arrow.Angle);
            painter.Cached("Hole in a target", SKRect.Create(-15, -6, 30, 13), DrawHole);
            var place = PaintedThing.PlaceOf("things/archery/stuck");
            canvas.Scale(0.74f);
            painter.Picture(PictureStore.Current.Get("things/archery/stuck", place.Height * painter.Scale), place);
            canvas.Restore();
        }
    }

    private static void DrawHole(SKCanvas canvas, SKSize size)
    {
        using var dark = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#5A2A1E").WithAlpha(0x90) };
        canvas.DrawOval(size.Width / 2, size.Height / 2, size.Width / 2, size.Height / 2, dark);
    }

    /// <summary>
    /// Number picks a small offset around the prize's place: 5 gives 9 to the right and 7 further
    /// out.
    /// </summary>
    private readonly record struct Arrow(float Angle, float Direction, int Number);
}
