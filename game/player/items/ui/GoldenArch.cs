using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Dusk falls over the player's world, and in a golden arch it is still day. Both are one picture in one place: trunks go on behind the
/// frame. The world slides until its hero looks into the arch, past the thing that stands there.
/// </summary>
internal sealed class GoldenArch : Component
{
    public const float Width = 500;
    public const float Height = 500;

    private const float Frame = 15;
    private const float SecondsOfDusk = 0.12f;
    private const float Opens = 0.06f;
    private const float SecondsToOpen = 0.3f;

    /// <summary>Of the hero's head, from the middle.</summary>
    private const float HeadAside = 158;

    /// <summary>Over the head of who stands there.</summary>
    private const float Air = 70;

    /// <summary>Where it begins, from the world's upper edge.</summary>
    private const float Land = 540;

    /// <summary>Who looks at one thing after another sees the same world behind them, and doesn't wait for it again.</summary>
    private const double SecondsToKeep = 60;
    private const float MostMoved = 100;

    private static readonly SKColor DuskAbove = SKColor.Parse("#2A1266").WithAlpha(0xC4);
    private static readonly SKColor DuskBelow = SKColor.Parse("#160A48").WithAlpha(0xE2);
    private static readonly PanelStyle Dusk = new() { Fill = DuskAbove, FillBottom = DuskBelow };
    private static readonly SKColor Light = SKColor.Parse("#FFFCE6");

    private static Seen? _last;

    private readonly Evening _evening;
    private readonly Day _day;
    private Seen? _seen;
    private SKImage? _picture;
    private Vector2 _slide;
    private float _moved;
    private double _start;
    private float _age;
    private int _wanted;

    public GoldenArch() => (_evening, _day) = (new Evening(this), new Day(this));

    /// <summary>All that lies around the arch.</summary>
    public SceneObject CreateDusk() => new("Dusk")
    {
        new SceneObject("Shade", new Panel(Dusk)).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
        new SceneObject("Evening", _evening),
    };

    public SceneObject Create() => new SceneObject("Arch", _day, this).Size(Width, Height);

    /// <summary>The page behind it stays until the world is painted, which happens beside the game.</summary>
    public async void Open()
    {
        Close();
        var wanted = _wanted;
        if (GameManager.PlayerOrNone == null)
            return;
        var (eon, life, arch) = (GameManager.Ages.CurrentAge(), WorldLife.OfPlayer, Box.ToPicture(Screen.Size.Y).MapRect(SKRect.Create(Box.Width, Box.Height)));
        var scene = (eon, PaintedWorlds.ThingsOf(PaintedWorlds.NameOf(eon)).Sum(life.CountOf), Screen.Size, Screen.PixelScale, Screen.FreeWidth);
        var seen = TakeLast(scene, arch.Top);
        try
        {
            if (seen == null)
            {
                var to = PlaceOf(eon, arch);
                seen = new Seen(scene, arch.Top, await WorldPhoto.TakeAsync(eon, life, Time.Now, to), to);
            }
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            Log.Error($"A thing is shown without its world: {fault}");
        }

        if (wanted != _wanted || IsDestroyed || seen == null)
        {
            seen?.Photo.Dispose();
            return;
        }

        (_seen, _picture) = (seen, seen.Photo.Whole.Show());
        var from = WorldPlace.In(Screen.Size, Screen.FreeWidth);
        _moved = arch.Top - seen.Top;
        _slide = GameMaster.Settings.IsLowBatteryUsageEnabled ? default : new Vector2(from.Middle - seen.Place.Middle, from.Down(0) - seen.Place.Down(0) - _moved);
        _start = Time.UnscaledNow;
        _evening.SceneObject.Size(Screen.Size.X, Screen.Size.Y).At(Anchor.Center);
        _evening.Box.Position = (Screen.Size / 2) - _evening.SceneObject.Parent!.Box.WorldCenter;
        Play(0);
    }

    public void Close()
    {
        _wanted++;
        _picture?.Dispose();
        if (_seen != null)
            Keep(_seen);
        (_picture, _seen) = (null, null);
        Play(0);
    }

    protected override void OnUpdate()
    {
        if (_picture != null && _age < SecondsToOpen)
            Play((float)(Time.UnscaledNow - _start));
    }

    protected override void OnEnable() => Listen(Screen.SizeChanged, () => RoutineInvoker.RunNextFrame(() =>
    {
        if (IsRunning)
            Open();
    }));

    protected override void OnDisable() => Close();

    /// <summary>Whoever takes it owns it.</summary>
    private static Seen? TakeLast(object scene, float top)
    {
        // With more below it the arch lies higher, and the world is moved with it. What then lies beyond its edge is dark.
        if (_last is not { } last || !last.Scene.Equals(scene) || Math.Abs(last.Top - top) > MostMoved)
            return null;
        _last = null;
        return last;
    }

    private static void Keep(Seen seen)
    {
        _last?.Photo.Dispose();
        _last = null;
        if (RoutineInvoker.Instance == null)
        {
            seen.Photo.Dispose();
            return;
        }

        _last = seen;
        RoutineInvoker.RunAfterSeconds(SecondsToKeep, () =>
        {
            if (_last != seen)
                return;
            seen.Photo.Dispose();
            _last = null;
        });
    }

    /// <summary>Where the world has to lie so that its hero can be seen beside the thing.</summary>
    private static WorldPlace PlaceOf(AgeType eon, SKRect arch)
    {
        var place = WorldPlace.In(Screen.Size, Screen.FreeWidth);
        var hero = EonCast.Of(eon) is { } cast ? cast.Alive(cast.Holding, WorldLife.OfPlayer).FirstOrDefault() : null;
        if (hero == null)
            return place with { Middle = arch.MidX, Rise = (WorldStill.ShoreHeight * place.Scale) - arch.Bottom + Air };
        var pose = WorldMotion.At(hero, 0, Time.Now, Screen.Size.X / place.Scale);
        var (side, width, height) = (MathF.Sign(pose.Scale.X), hero.Width * MathF.Abs(pose.Scale.X), hero.Height * pose.Scale.Y);
        var foot = pose.Place.Y + (hero.IsStanding ? 0 : height / 2);
        // Who walks stands beside the thing, or behind the board if the arch is too low for him; who swims or flies is in the middle.
        var target = foot is > Land and < WorldPlace.SeaLine
            ? Math.Max(arch.Bottom - 14, arch.Top + Air + (height * place.Scale))
            : arch.MidY + 10 + (height * place.Scale / 2);
        return place with
        {
            Middle = arch.MidX + (side * (HeadAside - (width * place.Scale * 0.36f))) - (pose.Place.X * place.Scale),
            Rise = (foot * place.Scale) - target,
        };
    }

    private void Play(float age)
    {
        _age = age;
        _evening.Redraw();
        _day.Redraw();
    }

    private float Share(float from, float to) => Curves.EaseOut(Math.Clamp((_age - from) / (to - from), 0, 1));

    /// <param name="corner">Of what is drawn on, in the window.</param>
    private void PaintWorld(SKCanvas canvas, SKRect place, SKPoint corner, float opacity)
    {
        var rest = (_slide * (1 - Share(0, SecondsToOpen))) + new Vector2(0, _moved);
        var scale = 1 / _seen!.Photo.Scale;
        // While it slides its edges are seen; the land goes on there.
        using var world = _picture!.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Mirror, Sampling.Smooth,
            SKMatrix.CreateScaleTranslation(scale, scale, place.Left - corner.X + rest.X, place.Top - corner.Y + rest.Y));
        using var paint = new SKPaint { Shader = world, Color = SKColors.White.WithAlpha((byte)(255 * opacity)) };
        canvas.DrawRect(place, paint);
    }

    /// <summary>Its lower end lies behind the board.</summary>
    private static SKPath Outline(SKRect place, float inset)
    {
        place = new SKRect(place.Left + inset, place.Top + inset, place.Right - inset, place.Bottom + 40);
        using var outline = new SKPathBuilder();
        outline.MoveTo(place.Left, place.Bottom);
        outline.LineTo(place.Left, place.Top + (place.Width / 2));
        outline.ArcTo(new SKRect(place.Left, place.Top, place.Right, place.Top + place.Width), 180, 180, false);
        outline.LineTo(place.Right, place.Bottom);
        outline.Close();
        return outline.Detach();
    }

    /// <param name="Scene">What it depends on.</param>
    /// <param name="Top">Of the arch for which it was taken.</param>
    private sealed record Seen(object Scene, float Top, WorldPhoto Photo, WorldPlace Place);

    private sealed class Evening(GoldenArch arch) : Graphic
    {
        public void Redraw() => MarkDirty();

        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (arch._picture == null)
                return;
            var opacity = Math.Min(1, arch._age / SecondsOfDusk);
            // Says that nothing beneath can be seen.
            if (opacity == 1)
                painter.Fill(bounds, Look.Night);
            arch.PaintWorld(painter.Canvas, bounds, default, opacity * painter.Opacity);
            using var shade = SKShader.CreateLinearGradient(new SKPoint(0, bounds.Top), new SKPoint(0, bounds.Bottom), [DuskAbove, DuskBelow], SKShaderTileMode.Clamp);
            using var dusk = new SKPaint { Shader = shade, Color = SKColors.White.WithAlpha((byte)(255 * opacity * painter.Opacity)) };
            painter.Canvas.DrawRect(bounds, dusk);
            // The day shines out a little.
            var place = arch.Box.ToPicture(Screen.Size.Y).MapRect(SKRect.Create(Width, Height));
            Glow.Paint(painter.Canvas, new SKPoint(bounds.Left + place.MidX, bounds.Top + place.MidY - 30), 430,
                SKColor.Parse("#FFE9C0").WithAlpha((byte)(0x58 * arch.Share(Opens, SecondsToOpen) * painter.Opacity)));
        }
    }

    private sealed class Day(GoldenArch arch) : Graphic
    {
        public void Redraw() => MarkDirty();

        protected override void Draw(Painter painter, SKRect bounds)
        {
            var open = arch.Share(Opens, SecondsToOpen);
            if (arch._picture == null || open == 0)
                return;
            var canvas = painter.Canvas;
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.ClipRect(SKRect.Inflate(bounds, 12, 12));
            using var fading = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * painter.Opacity)) };
            if (painter.Opacity < 1)
                canvas.SaveLayer(fading);
            var corner = arch.Box.ToPicture(Screen.Size.Y).MapPoint(default);
            var place = bounds;
            place.Top += bounds.Height * (1 - open);
            place.Bottom = place.Top + bounds.Height;
            using (var outer = Outline(place, 0))
            using (var shadow = new SKPaint { IsAntialias = true, Color = new SKColor(0x14, 0x06, 0x3A, 0x90), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) })
                canvas.DrawPath(outer, shadow);
            using (var inner = Outline(place, Frame - 1))
            {
                canvas.Save();
                canvas.ClipPath(inner, SKClipOperation.Intersect, true);
                arch.PaintWorld(canvas, bounds, corner, 1);
                Glow.Paint(canvas, new SKPoint(place.MidX, place.Bottom - 190), 250, Light.WithAlpha(0xD0));
                using var depth = new SKPaint
                {
                    IsAntialias = true, IsStroke = true, StrokeWidth = 26,
                    Color = SKColor.Parse("#2A1060").WithAlpha(0x88), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9),
                };
                canvas.DrawPath(inner, depth);
                canvas.Restore();
            }

            using var middle = Outline(place, Frame / 2);
            using var shine = SKShader.CreateLinearGradient(new SKPoint(place.Left, place.Top), new SKPoint(place.Right, place.Top + (place.Height * 0.6f)),
                [SKColor.Parse("#FFD976"), SKColor.Parse("#E8952A"), SKColor.Parse("#B9601A"), SKColor.Parse("#E8952A")], [0, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp);
            using var gold = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Frame, Shader = shine };
            canvas.DrawPath(middle, gold);
            using var outline = Outline(place, 2);
            using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3.5f, Color = SKColor.Parse("#FFE08A").WithAlpha(0xD8) };
            canvas.DrawPath(outline, edge);
        }
    }
}
