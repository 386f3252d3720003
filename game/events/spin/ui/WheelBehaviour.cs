using SkiaSharp;

namespace Tarvello;

/// <summary>The world as a wheel: eight skies, a ring of prizes above them, lamps and pegs on the rim, and the pointer that the pegs bend.</summary>
public class WheelBehaviour : Graphic
{
    public const float Size = 2 * Radius;

    /// <summary>So much larger it is shown at most, and painted that sharp.</summary>
    public const float LargestScale = 1.42f;

    private protected readonly WheelMotion _motion = new();

    private const float Radius = 350;
    private const float RimRadius = 331;
    private const float PegRadius = 316;
    private const float ShadeRadius = 310;
    private const int Lamps = 24;
    private const double SecondsOfLamp = 0.25;
    private const double BlurredFrom = 0.5;

    /// <summary>A second, while nobody pushes it.</summary>
    private const double DriftDegrees = 1.5;
    private const int DriftPictures = 12;

    /// <summary>Rises from those who live in the field that was won.</summary>
    private static readonly SKPaint Light = new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateRadialGradient(default, ShadeRadius, [SKColor.Parse("#FFE2A0").WithAlpha(0), SKColor.Parse("#FFD890").WithAlpha(0x98), SKColor.Parse("#F0A848").WithAlpha(0x80)], [0.44f, 0.62f, 1], SKShaderTileMode.Clamp),
    };

    private static readonly SKPaint Dusk = new()
    {
        IsAntialias = true, Shader = SKShader.CreateRadialGradient(default, ShadeRadius, [Look.Night.WithAlpha(0), Look.Night.WithAlpha(0xA8), Look.Night.WithAlpha(0xC8)], [0.4f, 0.75f, 1], SKShaderTileMode.Clamp),
    };
    private static readonly SKPath OtherFields = MakeOtherFields();
    private static readonly SKPath[] Rays = MakeRays();
    private static readonly SoundSource Tick = new("wheel tick");

    private readonly WheelFaces<FaceLook> _faces = new();
    private readonly TurningPicture _turning = new();
    private double _turn;
    private double _ring;
    private double _lastBeat;
    private int _lampsOn;
    private bool _isBlurred;
    private float _shade;
    private Pace _drifting = new(DriftPictures);
    private WheelSlot? _taken;
    private WheelSlot? _stopping;
    private bool _isPreparing;

    /// <summary>Reached the field at which it stops.</summary>
    public Action? OnReciveReward { get; set; }

    internal List<WheelSlot> Slots { get; } = [.. Enumerable.Range(0, WheelMotion.Fields).Select(static place => new WheelSlot { Index = place, AngularPosition = place * (float)WheelMotion.Field })];

    internal WheelPointer? Pointer { get; init; }

    public virtual bool IsMoving => _motion.IsMoving;

    /// <summary>All fields but the one below the pointer lie in the dark, from 0 to 1.</summary>
    internal float Shade { get => _shade; set => Set(ref _shade, value); }

    /// <summary>Grows with all that is left on the disc.</summary>
    private protected virtual int Marks => 0;

    private protected virtual string Picture => "things/wheel/disc";

    private protected virtual float DiscRadius => Radius;

    private protected virtual float PrizeRadius => 226;

    private protected virtual float PrizeSize => 94;

    /// <summary>Degrees, clockwise.</summary>
    private protected double Turn => _turn;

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
        _ring = _motion.SlowDown(Time.UnscaledNow, ending) - slot.AngularPosition;
        (_stopping, _isPreparing) = (slot, true);
    }

    /// <summary>A prize leaves its place; none puts the last one back.</summary>
    public void Take(WheelSlot? slot) => Set(ref _taken, slot);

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
        if (!isTurning && _shade == 0 && _drifting.IsDue())
            _motion.Drift(DriftDegrees / DriftPictures);
        var hasStopped = _motion.HasStopped(now);
        var before = _turn;
        Set(ref _turn, TurnAt(now));
        if (isTurning)
        {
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
        if (_isPreparing)
        {
            // While everything is blurred nobody misses the time that it takes to paint the face that will be looked at.
            _isPreparing = false;
            GetFace(painter, new FaceLook(_ring, false, 0, _stopping, Marks, PictureStore.Current.Version), LargestScale);
        }

        var look = new FaceLook(_ring, _isBlurred, _lampsOn, _taken, Marks, PictureStore.Current.Version);
        var face = GetFace(painter, look, Box.Scale.X >= LargestScale ? LargestScale : 1);
        _turning.Draw(painter, face.Surface!, face.Version, new SKPoint(bounds.MidX, bounds.MidY), DiscRadius, (float)(_turn % 360), _isBlurred);
        if (_shade > 0)
            DrawShade(painter, bounds);
    }

    private WheelFaces<FaceLook>.Face GetFace(Painter painter, FaceLook look, float sharpness) =>
        _faces.Get(look, DiscRadius, painter.Scale * sharpness, painter.Cache, (own, canvas) => DrawFace(own, canvas, look));

    private void DrawFace(Painter painter, SKCanvas canvas, FaceLook look)
    {
        DrawDisc(painter);
        DrawRim(painter, look.Lamps);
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

        DrawAbove(painter, canvas);
    }

    /// <param name="lampsOn">Every other one, or 0 for all.</param>
    private protected virtual void DrawRim(Painter painter, int lampsOn)
    {
        for (var i = 0; i < Lamps; i++)
        {
            var isOn = lampsOn == 0 || i % 2 == lampsOn - 1;
            var (sin, cos) = MathF.SinCos((float)i / Lamps * MathF.Tau);
            var reach = isOn ? 17 : 7;
            painter.Cached((nameof(WheelBehaviour), "lamp", isOn), SKRect.Create((sin * RimRadius) - reach, (-cos * RimRadius) - reach, 2 * reach, 2 * reach), isOn ? DrawLamp : DrawDarkLamp);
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

    /// <summary>Dusk falls on all fields but the one below the pointer, and light rises in that one.</summary>
    private void DrawShade(Painter painter, SKRect bounds)
    {
        var canvas = painter.Canvas;
        // It comes to rest in a few ways only, each of which is painted once.
        var lean = MathF.Round((float)(_turn - (Math.Round(_turn / WheelMotion.Field) * WheelMotion.Field)), 1);
        canvas.Save();
        canvas.Translate(bounds.MidX, bounds.MidY);
        if (_shade < 1)
        {
            canvas.RotateDegrees(lean);
            PaintShade(canvas, _shade * painter.Opacity);
        }
        else
        {
            // Now it stays as it is.
            var scale = Box.Scale.X;
            canvas.Scale(1 / scale);
            var reach = ShadeRadius * scale;
            painter.Cached((nameof(WheelBehaviour), "shade", lean), SKRect.Create(-reach, -reach, 2 * reach, 2 * reach), (target, size) =>
            {
                target.Translate(size.Width / 2, size.Height / 2);
                target.Scale(scale);
                target.RotateDegrees(lean);
                PaintShade(target, 1);
            });
        }

        canvas.Restore();
    }

    private static void PaintShade(SKCanvas canvas, float strength)
    {
        Dusk.Color = SKColors.White.WithAlpha((byte)(0xFF * strength));
        canvas.DrawPath(OtherFields, Dusk);
        Light.Color = SKColors.White.WithAlpha((byte)(0xFF * strength));
        foreach (var ray in Rays)
            canvas.DrawPath(ray, Light);
    }

    private void DrawDisc(Painter painter)
    {
        var place = SKRect.Create(-DiscRadius, -DiscRadius, 2 * DiscRadius, 2 * DiscRadius);
        if (painter.Again(Picture, place) || PictureStore.Current.Get(Picture, 2 * DiscRadius * painter.Scale, out var isFitting) is not { } disc)
            return;
        painter.Cached(isFitting ? Picture : (Picture, disc.UniqueId), place,
            (target, size) => target.DrawImage(disc, SKRect.Create(size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));
    }

    private static void DrawLamp(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var light = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, middle.X, [SKColor.Parse("#FFE9B0").WithAlpha(0xB0), SKColor.Parse("#FFD890").WithAlpha(0)], SKShaderTileMode.Clamp) };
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

    /// <summary>All but the uppermost.</summary>
    private static SKPath MakeOtherFields()
    {
        const float half = (float)(WheelMotion.Field / 2);
        const float inner = ShadeRadius * 0.4f;
        using var outline = new SKPathBuilder();
        outline.ArcTo(new SKRect(-ShadeRadius, -ShadeRadius, ShadeRadius, ShadeRadius), -90 + half, 360 - (2 * half), true);
        outline.ArcTo(new SKRect(-inner, -inner, inner, inner), -90 - half, (2 * half) - 360, false);
        outline.Close();
        return outline.Detach();
    }

    private static SKPath[] MakeRays()
    {
        const int count = 5;
        return [.. Enumerable.Range(0, count).SelectMany(static i => new[] { Ray(i, 0.5f), Ray(i, 0.2f) })];

        static SKPath Ray(int number, float half)
        {
            using var outline = new SKPathBuilder();
            foreach (var (side, radius) in (ReadOnlySpan<(float, float)>)[(-half, 130), (-half, 306), (half, 306), (half, 130)])
            {
                var (sin, cos) = MathF.SinCos((number + side - ((count - 1) / 2f)) * (float)(WheelMotion.Field / count) * MathF.PI / 180);
                if (side == -half && radius == 130)
                    outline.MoveTo(sin * radius, -cos * radius);
                else
                    outline.LineTo(sin * radius, -cos * radius);
            }

            outline.Close();
            return outline.Detach();
        }
    }

    /// <param name="Pictures">One may have arrived that was missing.</param>
    private readonly record struct FaceLook(double Ring, bool IsBlurred, int Lamps, WheelSlot? Taken, int Marks, int Pictures);
}
