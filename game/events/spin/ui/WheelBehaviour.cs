using SkiaSharp;

namespace Tarvello;

/// <summary>The world as a wheel: eight skies, a ring of prizes above them, lamps and pegs on the rim, and the pointer that the pegs bend.</summary>
public class WheelBehaviour : Graphic
{
    public const float Size = 2 * Radius;

    public const float RimRadius = 331;

    /// <summary>Of the globe in its middle.</summary>
    public const float PlanetRadius = 102;

    public const int Lamps = 24;

    private protected readonly WheelMotion _motion = new();

    private const float Radius = 350;
    private const float PegRadius = 316;
    private const float ShadeRadius = 324;

    /// <summary>In place of every other one: none is on.</summary>
    private const int AllDark = 3;
    private const double SecondsOfLamp = 0.25;

    /// <summary>Turns a second from which nobody sees single fields. Their light and dark would only flicker, which some can't bear.</summary>
    private const double BlurredFrom = 0.4;
    private const int CopiesInSmear = 24;
    private const float OpacityOfSmear = 0.16f;
    private const float SoftnessOfSmear = 6;

    /// <summary>A second, while nobody pushes it, and for so long after somebody has touched the game.</summary>
    private const double DriftDegrees = 1.5;
    private const int DriftPictures = 12;
    private const double SecondsOfDrift = 5;

    private static readonly SoundSource Tick = new("wheel tick");

    private readonly WheelFaces<FaceLook> _faces = new();
    private readonly TurningPicture _turning = new();
    private double _turn;
    private double _ring;
    private double _lastBeat;
    private int _lampsOn;
    private bool _isBlurred;
    private float _shade;
    private double _touched;
    private Pace _drifting = new(DriftPictures);
    private WheelSlot? _taken;
    private float _sharpness = 1;

    /// <summary>Reached the field at which it stops.</summary>
    public Action? OnReciveReward { get; set; }

    internal List<WheelSlot> Slots { get; } =
        [.. Enumerable.Range(0, WheelMotion.Fields).Select(static place => new WheelSlot { Index = place, AngularPosition = place * (float)WheelMotion.Field })];

    internal WheelPointer? Pointer { get; init; }

    public virtual bool IsMoving => _motion.IsMoving;

    /// <summary>All that lies on it grows dark, from 0 to 1.</summary>
    internal float Shade
    {
        get => _shade;
        set
        {
            Set(ref _shade, value);
            if (!IsMoving)
                Set(ref _lampsOn, value > 0 ? AllDark : 0);
        }
    }

    /// <summary>Number of the field below which the pointer stands when it has stopped, clockwise from the disc's top, and how far the wheel has turned then.</summary>
    internal int ComingField { get; private set; }
    internal float ComingTurn => (WheelMotion.Fields - ComingField) % WheelMotion.Fields * (float)WheelMotion.Field;

    /// <summary>Grows with all that is left on the disc.</summary>
    private protected virtual int Marks => 0;

    private protected virtual string Picture => "things/wheel/disc";

    private protected virtual float DiscRadius => Radius;

    private protected virtual float PrizeRadius => 226;

    private protected virtual float PrizeSize => 94;

    /// <summary>Degrees, clockwise.</summary>
    private protected double Turn => _turn;

    private protected double SecondsUntouched => Time.UnscaledNow - _touched;

    public virtual void Push()
    {
        _motion.Push(Time.UnscaledNow);
        MarkDirty();
    }

    /// <summary>
    /// Lets it run out until a prize lies below the pointer. The ring of prizes is set to it at once, while nobody can see that.
    /// </summary>
    public void StopAt(WheelSlot slot, int ending)
    {
        var field = _motion.SlowDown(Time.UnscaledNow, ending);
        _ring = field - slot.AngularPosition;
        ComingField = (int)(((Math.Round(field / WheelMotion.Field) % WheelMotion.Fields) + WheelMotion.Fields) % WheelMotion.Fields);
    }

    /// <summary>A prize leaves its place; none puts the last one back.</summary>
    public void Take(WheelSlot? slot) => Set(ref _taken, slot);

    /// <summary>Goes a part of the way until a field's middle lies exactly below the pointer.</summary>
    public void Center(float share) => _motion.Drift(((Math.Round(_motion.Rest / WheelMotion.Field) * WheelMotion.Field) - _motion.Rest) * share);

    /// <summary>Nothing was won.</summary>
    public virtual void RunOut()
    {
        if (_motion is { IsMoving: true, IsSlowing: false })
            _motion.SlowDown(Time.UnscaledNow, 1);
    }

    private protected virtual double TurnAt(double now) => _motion.At(now);

    protected override void OnEnable()
    {
        base.OnEnable();
        CatchesPointer = false;
        _touched = Time.UnscaledNow;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _motion.Stop(Time.UnscaledNow);
        OnReciveReward = null;
        (Shade, _taken) = (0, null);
        _faces.Dispose();
    }

    protected override void OnDestroy()
    {
        _faces.Dispose();
        _turning.Dispose();
    }

    protected override void OnUpdate()
    {
        var now = Time.UnscaledNow;
        var isTurning = IsMoving;
        if (Input.WasPointerPressed)
            _touched = now;
        if (!isTurning && _shade == 0 && SecondsUntouched < SecondsOfDrift && _drifting.IsDue())
            _motion.Drift(DriftDegrees / DriftPictures);
        var hasStopped = _motion.HasStopped(now);
        var before = _turn;
        Set(ref _turn, TurnAt(now));
        if (isTurning)
        {
            Screen.ShowEveryPicture(0.1);
            var speed = Time.UnscaledDelta > 0 ? (_turn - before) / 360 / Time.UnscaledDelta : 0;
            Set(ref _isBlurred, speed > BlurredFrom);
            Set(ref _lampsOn, hasStopped ? 0 : 1 + (int)(now / SecondsOfLamp % 2));
        }

        Pointer?.Follow(_turn);
        var beat = Math.Floor((_turn + (WheelMotion.Field / 2) - WheelPointer.Reach) / WheelMotion.Field);
        if (isTurning && beat != _lastBeat)
            Beat();
        _lastBeat = beat;
        if (hasStopped)
            OnReciveReward?.Invoke();
    }

    protected virtual void Beat() => Tick.Play();

    protected override void Draw(Painter painter, SKRect bounds)
    {
        // Nothing of it is kept as a whole; this only says how far it reaches, and whether it can be seen.
        if (painter.Again(this, bounds))
            return;
        var look = new FaceLook(_ring, _isBlurred, _lampsOn, _taken, Marks, PictureStore.Current.Version);
        // Who comes near looks at something else, and all this lies in the dark: it is not painted anew for that.
        if (_shade == 0)
            _sharpness = painter.Scale;
        var face = _faces.Get(look, DiscRadius, _sharpness, painter.Cache, (own, canvas) => DrawFace(own, canvas, look));
        _turning.Draw(painter, face.Surface!, face.Version, new SKPoint(bounds.MidX, bounds.MidY), DiscRadius, (float)(_turn % 360), _isBlurred);
        if (_shade == 0)
            DrawOver(painter, bounds.MidX, bounds.MidY);
        else
            painter.Circle(bounds.MidX, bounds.MidY, ShadeRadius, Look.Night.WithAlpha((byte)(0x90 * _shade)));
    }

    private void DrawFace(Painter painter, SKCanvas canvas, FaceLook look)
    {
        if (look.IsBlurred)
            DrawSmear(painter);
        else
            DrawDisc(painter);
        DrawMiddle(painter);
        DrawRim(painter, look.Lamps);
        var opacity = painter.Opacity;
        painter.Opacity *= look.IsBlurred ? OpacityOfSmear : 1;
        foreach (var slot in Slots)
        {
            if (slot.Item is not { } item || slot == look.Taken)
                continue;
            canvas.Save();
            canvas.RotateDegrees((float)((slot.AngularPosition + look.Ring) % 360));
            canvas.Translate(0, -PrizeRadius);
            WheelPrize.Draw(painter, item, PrizeRadius, PrizeSize, look.IsBlurred);
            canvas.Restore();
        }

        painter.Opacity = opacity;
        DrawAbove(painter, canvas);
    }

    /// <summary>Stands still above the turning disc.</summary>
    private protected virtual void DrawOver(Painter painter, float x, float y) => PaintedGlobe.DrawGloss(painter, x, y, PlanetRadius);

    /// <summary>In the middle of the disc, below the prizes.</summary>
    private protected virtual void DrawMiddle(Painter painter)
    {
        PaintedGlobe.DrawLife(painter, 0, 0, PlanetRadius, 0);
        PaintedGlobe.DrawBall(painter, 0, 0, PlanetRadius, 0);
    }

    /// <param name="lampsOn">Every other one, or 0 for all.</param>
    private protected virtual void DrawRim(Painter painter, int lampsOn)
    {
        for (var i = 0; i < Lamps; i++)
        {
            var isOn = lampsOn == 0 || i % 2 == lampsOn - 1;
            var (sin, cos) = MathF.SinCos((float)i / Lamps * MathF.Tau);
            var reach = isOn ? 17 : 7;
            painter.Cached((nameof(WheelBehaviour), "lamp", isOn),
                SKRect.Create((sin * RimRadius) - reach, (-cos * RimRadius) - reach, 2 * reach, 2 * reach), isOn ? DrawLamp : DrawDarkLamp);
        }

        for (var i = 0; i < WheelMotion.Fields; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) / WheelMotion.Fields * MathF.Tau);
            painter.Cached((nameof(WheelBehaviour), "peg"), SKRect.Create((sin * PegRadius) - 12, (-cos * PegRadius) - 12, 24, 24), DrawPeg);
        }
    }

    /// <summary>Over the prizes; the disc's middle is at zero.</summary>
    private protected virtual void DrawAbove(Painter painter, SKCanvas canvas)
    {
    }

    private void DrawDisc(Painter painter)
    {
        var place = SKRect.Create(-DiscRadius, -DiscRadius, 2 * DiscRadius, 2 * DiscRadius);
        if (painter.Again(Picture, place) || PictureStore.Current.Get(Picture, 2 * DiscRadius * painter.Scale, out var isFitting) is not { } disc)
            return;
        painter.Cached(isFitting ? Picture : (Picture, disc.UniqueId), place,
            (target, size) => target.DrawImage(disc, SKRect.Create(size), Sampling.Small));
    }

    /// <summary>All fields at once, and a little of each: one sees that it turns.</summary>
    private void DrawSmear(Painter painter)
    {
        if (PictureStore.Current.Get(Picture, 2 * DiscRadius * painter.Scale) is not { } disc)
            return;
        painter.Cached((nameof(DrawSmear), Picture), SKRect.Create(-DiscRadius, -DiscRadius, 2 * DiscRadius, 2 * DiscRadius), (target, size) =>
        {
            using var copy = new SKPaint();
            for (var i = 0; i <= CopiesInSmear; i++)
            {
                // Each weighs the same in the end.
                copy.Color = SKColors.White.WithAlpha((byte)(255 * (i < CopiesInSmear ? 1f / (i + 1) : OpacityOfSmear)));
                target.Save();
                target.RotateDegrees(360f * i / CopiesInSmear, size.Width / 2, size.Height / 2);
                target.DrawImage(disc, SKRect.Create(size), Sampling.Small, copy);
                target.Restore();
            }
        }, SoftnessOfSmear);
    }

    private static void DrawLamp(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, middle.X, [SKColor.Parse("#FFE9B0").WithAlpha(0xB0), SKColor.Parse("#FFD890").WithAlpha(0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, middle.X, light);
        using var glass = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#6A3A2A") };
        canvas.DrawCircle(middle, 8, glass);
        glass.Color = SKColor.Parse("#FFF6DC");
        canvas.DrawCircle(middle, 6.2f, glass);
    }

    private static void DrawDarkLamp(SKCanvas canvas, SKSize size)
    {
        using var glass = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#3A1A5A") };
        canvas.DrawCircle(size.Width / 2, size.Height / 2, 6.5f, glass);
        glass.Color = SKColor.Parse("#B88A6A");
        canvas.DrawCircle(size.Width / 2, size.Height / 2, 4.8f, glass);
    }

    private static void DrawPeg(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#8A4A1A") };
        canvas.DrawCircle(middle, 10.6f, paint);
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(middle.X - 3, middle.Y - 3), 11, [SKColors.White, SKColor.Parse("#FFE4B8")], SKShaderTileMode.Clamp);
        canvas.DrawCircle(middle, 8.4f, paint);
    }

    /// <param name="Pictures">One may have arrived that was missing.</param>
    private readonly record struct FaceLook(double Ring, bool IsBlurred, int Lamps, WheelSlot? Taken, int Marks, int Pictures);
}
