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
    private const int Lamps = 24;
    private const double SecondsOfLamp = 0.25;
    private const double BlurredFrom = 0.5;
    private const int ShadeSteps = 4;

    private static readonly SoundSource Tick = new("wheel tick");

    private readonly WheelFaces<FaceLook> _faces = new();
    private readonly TurningPicture _turning = new();
    private double _turn;
    private double _ring;
    private double _lastBeat;
    private int _lampsOn;
    private bool _isBlurred;
    private float _shade;
    private WheelSlot? _taken;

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
    public void StopAt(WheelSlot slot, int ending) => _ring = _motion.SlowDown(Time.UnscaledNow, ending) - slot.AngularPosition;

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
        var sharpness = painter.Scale * (Box.Scale.X > 1 ? LargestScale : 1);
        var look = new FaceLook(_ring, _isBlurred, _lampsOn, (int)MathF.Ceiling(_shade * ShadeSteps), _taken, Marks, PictureStore.Current.Version);
        var face = _faces.Get(look, DiscRadius, sharpness, painter.Cache, DrawFace);
        _turning.Draw(painter, face.Surface!, face.Version, new SKPoint(bounds.MidX, bounds.MidY), DiscRadius, (float)(_turn % 360));
    }

    private void DrawFace(Painter painter, SKCanvas canvas)
    {
        DrawDisc(painter);
        DrawRim(painter, canvas);
        foreach (var slot in Slots)
        {
            if (slot.Item is not { } item || slot == _taken)
                continue;
            canvas.Save();
            canvas.RotateDegrees((float)((slot.AngularPosition + _ring) % 360));
            canvas.Translate(0, -PrizeRadius);
            WheelPrize.Draw(painter, item, PrizeRadius, PrizeSize, _isBlurred);
            canvas.Restore();
        }

        DrawAbove(painter, canvas);
    }

    private protected virtual void DrawRim(Painter painter, SKCanvas canvas)
    {
        for (var i = 0; i < Lamps; i++)
        {
            var isOn = Shade > 0 || _lampsOn == 0 || i % 2 == _lampsOn - 1;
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
        if (_shade <= 0)
            return;
        painter.Opacity = MathF.Ceiling(_shade * ShadeSteps) / ShadeSteps;
        canvas.RotateDegrees((float)(-Math.Round(_turn / WheelMotion.Field) * WheelMotion.Field % 360));
        painter.Cached((nameof(WheelBehaviour), "shade"), SKRect.Create(-PegRadius, -PegRadius, 2 * PegRadius, 2 * PegRadius), DrawShade);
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

    /// <summary>Deeper towards the rim, so that those who live on the planet still can be seen.</summary>
    private static void DrawShade(SKCanvas canvas, SKSize size)
    {
        var (middle, reach) = (new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2);
        using var outline = new SKPathBuilder();
        outline.MoveTo(middle);
        outline.ArcTo(SKRect.Create(size), -90 + (float)(WheelMotion.Field / 2), 360 - (float)WheelMotion.Field, false);
        outline.Close();
        using var fields = outline.Detach();
        using var dark = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(middle, reach, [Look.Night.WithAlpha(0), Look.Night.WithAlpha(0), Look.Night.WithAlpha(0x90), Look.Night.WithAlpha(0xC4)], [0, 0.34f, 0.6f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(fields, dark);

        // Light rises from the planet into the field that was won.
        using var won = new SKPathBuilder();
        won.MoveTo(middle);
        won.ArcTo(SKRect.Create(size), -90 - (float)(WheelMotion.Field / 2), (float)WheelMotion.Field, false);
        won.Close();
        using var field = won.Detach();
        canvas.ClipPath(field, antialias: true);
        using var light = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(middle, reach, [SKColor.Parse("#FFE9B0").WithAlpha(0), SKColor.Parse("#FFE9B0").WithAlpha(0x98), SKColor.Parse("#FFD080").WithAlpha(0x70), SKColor.Parse("#FFC070").WithAlpha(0x38)], [0.33f, 0.42f, 0.65f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(field, light);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.5f);
        light.MaskFilter = blur;
        const int rays = 5;
        for (var i = 0; i < rays; i++)
        {
            using var fan = new SKPathBuilder();
            fan.MoveTo(middle.X, middle.Y);
            fan.LineTo(Direction(i - 0.27f));
            fan.LineTo(Direction(i + 0.27f));
            fan.Close();
            using var ray = fan.Detach();
            canvas.DrawPath(ray, light);
        }

        SKPoint Direction(float ray)
        {
            var (sin, cos) = MathF.SinCos((ray - ((rays - 1) / 2f)) * 0.17f);
            return new SKPoint(middle.X + (sin * reach * 1.5f), middle.Y - (cos * reach * 1.5f));
        }
    }

    /// <param name="Pictures">One may have arrived that was missing.</param>
    private readonly record struct FaceLook(double Ring, bool IsBlurred, int Lamps, int Shade, WheelSlot? Taken, int Marks, int Pictures);
}
