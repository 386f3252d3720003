/*
 * Draws a bow that rises, aims, lets one arrow fly to a moving place and reports the hit. Two
 * moments drive it, _start for the shot and _raised for the rise or fall, and each update and
 * drawing works out its phase from the time since then. Shoot stores the caller's two functions,
 * OnUpdate keeps _aim and _target current and calls back at the hit, and Draw shows what OnUpdate
 * left there. Both divide the shot by the same three spans, so a change to one span moves both.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The player's bow. It aims at the prize that is his, wherever that has turned to by then.</summary>
internal sealed class BowBehaviour : Graphic
{
    public const double SecondsOfFlight = 0.35;

    /// <summary>The grip's place in the rectangle, which reaches as far as an arrow flies.</summary>
    public const float GripAboveFoot = 160;

    /// <summary>
    /// The hit comes 0.24 + 0.35 = 0.59 seconds after Shoot; the string and the turn back take 0.4
    /// more, so all is still after 0.99.
    /// </summary>
    private const double SecondsToDraw = 0.24;
    private const double SecondsOfString = 0.4;
    private const double SecondsToRaise = 0.3;
    private const float Depth = 420;
    private const float Pull = 46;
    private const float StringY = 58;
    private const float StringX = 246;
    private const float ArrowY = -112;

    private static readonly SoundSource Breath = new("breath");

    /// <summary>
    /// Minus infinity means long ago: the time since then is endless, so each phase counts as over
    /// and nothing moves.
    /// </summary>
    private double _start = double.NegativeInfinity;
    private bool _isInAir;
    private bool _isUp;
    private double _raised = double.NegativeInfinity;
    private float _aim;
    private Vector2 _target;
    private Func<double, Vector2>? _aimedAt;
    private Action<float>? _onHit;

    public bool IsShooting => _onHit != null;

    /// <summary>The player takes it up, with an arrow on the string, or lowers it.</summary>
    public void Raise(bool isUp)
    {
        // Repeated calls with the same state must not start the movement again; the page lowers
        // the bow from several places.
        if (_isUp == isUp)
            return;
        (_isUp, _raised) = (isUp, Time.UnscaledNow);
        MarkDirty();
    }

    /// <param name="at">Where the prize will be in so many seconds, from the bow's grip, downwards.</param>
    /// <param name="onHit">Hears in which direction the arrow flew.</param>
    public void Shoot(Func<double, Vector2> at, Action<float> onHit) => (_start, _isInAir, _aimedAt, _onHit) = (Time.UnscaledNow, false, at, onHit);

    protected override void OnEnable()
    {
        base.OnEnable();
        CatchesPointer = false;
    }

    /// <summary>
    /// A shot under way is dropped without calling onHit, so the caller has to restore whatever it
    /// locked for the shot.
    /// </summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        (_onHit, _aimedAt, _start, _isUp, _raised) = (null, null, double.NegativeInfinity, false, double.NegativeInfinity);
    }

    protected override void OnUpdate()
    {
        var since = Time.UnscaledNow - _start;
        // Goes on to 0.36 seconds, a little past the rise, so that a last picture shows the bow
        // fully up or gone.
        if (Time.UnscaledNow - _raised < SecondsToRaise * 1.2)
            MarkDirty();
        if (since > SecondsToDraw + SecondsOfFlight + SecondsOfString)
            return;
        Screen.ShowEveryPicture(0.1);
        MarkDirty();
        if (_onHit == null)
            return;
        // Asks for the place at the moment of the hit, not now: 0.1 seconds into the shot it asks
        // for 0.49 seconds ahead.
        _target = _aimedAt!(Math.Max(0, SecondsToDraw + SecondsOfFlight - since));
        if (since < SecondsToDraw)
        {
            // Y points down, so straight up is 0 degrees and right is positive: a target at (100,
            // -100) gives 45.
            var wanted = MathF.Atan2(_target.X, -_target.Y) * 180 / MathF.PI;
            _aim = wanted * Curves.EaseInOut((float)(since / SecondsToDraw));
        }
        else if (!_isInAir)
        {
            // Set once per shot, so the sound is heard on the first update after the draw and not
            // on each one.
            _isInAir = true;
            Breath.Play();
        }

        if (since < SecondsToDraw + SecondsOfFlight)
            return;
        // Both are cleared before the call, so IsShooting is already false inside it and a shot
        // started there would not be wiped out.
        var onHit = _onHit;
        (_onHit, _aimedAt) = (null, null);
        AudioManagerBehaviour.PlayGroundSound();
        onHit(_aim);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var since = Time.UnscaledNow - _start;
        var flight = (float)Math.Clamp((since - SecondsToDraw) / SecondsOfFlight, 0, 1);
        // After the shot it turns back to where the next arrow will be laid on.
        var back = (float)Math.Clamp((since - SecondsToDraw - SecondsOfFlight) / SecondsOfString, 0, 1);
        // Reaches 0 when the string comes to rest, which is the angle from which OnUpdate begins
        // the next aim.
        var aim = since > SecondsToDraw + SecondsOfFlight ? _aim * (1 - Curves.EaseInOut(back)) : _aim;
        var pulled = since < SecondsToDraw ? Pull * Curves.EaseOut((float)(since / SecondsToDraw)) : Swing(since - SecondsToDraw);
        var risen = Curves.EaseOut((float)Math.Clamp((Time.UnscaledNow - _raised) / SecondsToRaise, 0, 1));
        if (!_isUp && risen == 1)
            return;
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(bounds.MidX, bounds.Bottom - GripAboveFoot + (Depth * (_isUp ? 1 - risen : risen)));
        // Drawn before the canvas turns, because the flight has its own direction from the grip;
        // it ends as soon as OnUpdate clears _onHit.
        if (IsShooting && since >= SecondsToDraw)
            DrawFlight(painter, canvas, flight);
        canvas.RotateDegrees(aim);
        painter.Line(-StringX, StringY, 0, StringY + pulled, SKColor.Parse("#F4F0FF"), 3);
        painter.Line(0, StringY + pulled, StringX, StringY, SKColor.Parse("#F4F0FF"), 3);
        // The string stays empty from the release until it is still, and only then the next arrow
        // lies on it.
        if (_isUp && (since < SecondsToDraw || since > SecondsToDraw + SecondsOfFlight + SecondsOfString))
        {
            canvas.Save();
            canvas.Translate(0, ArrowY + Math.Max(0, pulled));
            Put(painter, "arrow");
            canvas.Restore();
        }

        Put(painter, "bow");
        canvas.Restore();
    }

    /// <summary>The string goes on swinging for a moment.</summary>
    private static float Swing(double since) =>
        since < SecondsOfString ? 15 * (float)((1 - (since / SecondsOfString)) * Math.Cos(since * 70)) : 0;

    private void DrawFlight(Painter painter, SKCanvas canvas, float flight)
    {
        canvas.Save();
        var way = new Vector2(_target.X, _target.Y);
        var direction = Vector2.Normalize(way);
        // Starts 112 - 46 = 66 from the grip, just where the fully drawn arrow lay, so it does not
        // jump at the release.
        var point = Vector2.Lerp(direction * (-ArrowY - Pull), way, flight);
        canvas.Translate(point.X, point.Y);
        canvas.RotateDegrees(MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI);
        canvas.Scale(1 - (0.3f * flight));
        // Wind behind it.
        foreach (var (x, from, length) in (ReadOnlySpan<(float, float, float)>)[(-46, 40, 120), (-20, 210, 70), (24, 190, 90), (50, 70, 110)])
            painter.Line(x, from, x, from + length, SKColors.White.WithAlpha(0x58), 4);
        Put(painter, "arrow");
        canvas.Restore();
    }

    private static void Put(Painter painter, string thing)
    {
        var id = "things/archery/" + thing;
        var place = PaintedThing.PlaceOf(id);
        painter.Picture(PictureStore.Current.Get(id, Math.Max(place.Width, place.Height) * painter.Scale), place);
    }
}
