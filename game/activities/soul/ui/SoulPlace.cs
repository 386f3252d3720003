using SkiaSharp;

namespace Tarvello;

/// <summary>The night around the soul, with rays from where the stone hangs.</summary>
internal static class SoulPlace
{
    /// <param name="middle">Distance of the stone's middle from the upper edge.</param>
    public static SceneObject Create(float middle, string light, string dark) => new("Night", new Panel(SKColor.Parse(dark)), new Drawing((painter, bounds) =>
        painter.Cached((nameof(SoulPlace), middle, light), bounds, (canvas, size) => Draw(canvas, size, new SKPoint(size.Width / 2, middle), SKColor.Parse(light), SKColor.Parse(dark)))));

    /// <summary>The player's own soul, for the strip above a question.</summary>
    public static SceneObject CreateView()
    {
        var view = Create(Look.ViewHeight / 2, "#6A3A9C", "#2E1A6C");
        view.Add(new SoulStoneBehaviour().Create(142).At(Anchor.Center));
        return view;
    }

    private static void Draw(SKCanvas canvas, SKSize size, SKPoint middle, SKColor light, SKColor dark)
    {
        const float blur = 3;
        const int rays = 24;
        var reach = size.Height;
        canvas.DrawSoftly(SKRect.Create(size), blur, soft =>
        {
            using var night = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, size.Height * 0.72f, [light, SoulStone.Mix(light, dark, 0.62f), dark], [0, 0.5f, 1], SKShaderTileMode.Clamp) };
            soft.DrawPaint(night);
            using var ray = new SKPaint
            {
                IsAntialias = true, MaskFilter = soft.Blur(blur),
                Shader = SKShader.CreateRadialGradient(middle, reach * 0.8f, [SoulStone.Mix(light, SKColors.White, 0.35f).WithAlpha(0x70), light.WithAlpha(0x30), light.WithAlpha(0)], SKShaderTileMode.Clamp),
            };
            using var outline = new SKPathBuilder();
            for (var i = 0; i < rays; i++)
                outline.AddPoly([middle, At(i - 0.2f - (0.07f * MathF.Sin(i * 2.4f))), At(i + 0.2f)], true);
            using var fan = outline.Detach();
            soft.DrawPath(fan, ray);
        });

        var chance = new Random(4);
        using var dust = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeWidth = 2.2f };
        for (var i = 0; i < 46; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            var (from, length) = (250 + (360 * chance.NextSingle()), 8 + (18 * chance.NextSingle()));
            dust.Color = SKColor.Parse("#AFC0FF").WithAlpha((byte)chance.Next(30, 110));
            canvas.DrawLine(middle.X + (sin * from), middle.Y - (cos * from), middle.X + (sin * (from + length)), middle.Y - (cos * (from + length)), dust);
        }

        SKPoint At(float number)
        {
            var (sin, cos) = MathF.SinCos((number + 0.3f) / rays * MathF.Tau);
            return new SKPoint(middle.X + (sin * reach), middle.Y - (cos * reach));
        }
    }
}

/// <summary>What is drawn into the stone while it is enhanced: dust from everywhere, and light from the bowls.</summary>
/// <param name="bowls">From its own middle.</param>
internal sealed class SoulStreams(params (SKPoint From, SKColor Color)[] bowls) : Graphic
{
    private float _strength;
    private Pace _pace = new(20);

    /// <summary>0 shows nothing, 1 all of it.</summary>
    public float Strength { get => _strength; set => Set(ref _strength, value); }

    public Func<int, bool> IsFilled { get; set; } = static _ => true;

    protected override void OnUpdate()
    {
        if (_strength > 0 && _pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_strength <= 0)
            return;
        var now = Time.UnscaledNow;
        for (var i = 0; i < 44; i++)
        {
            var way = (float)(((now * (0.9 + (0.5 * (i * 0.414 % 1)))) + (i * 0.732)) % 1);
            var (sin, cos) = MathF.SinCos((float)(i * 0.618 % 1) * MathF.Tau);
            var from = 250 + (260 * (1 - way) * (1 - way));
            painter.Line(bounds.MidX + (sin * from), bounds.MidY - (cos * from), bounds.MidX + (sin * (from + 26)), bounds.MidY - (cos * (from + 26)),
                SKColor.Parse("#CFE0FF").WithAlpha((byte)(190 * _strength * MathF.Sin(way * MathF.PI))), 2.4f);
        }

        for (var i = 0; i < bowls.Length; i++)
        {
            if (IsFilled(i))
                DrawStream(painter, new SKPoint(bounds.MidX + bowls[i].From.X, bounds.MidY + bowls[i].From.Y), new SKPoint(bounds.MidX, bounds.MidY), bowls[i].Color, now);
        }
    }

    private void DrawStream(Painter painter, SKPoint from, SKPoint middle, SKColor color, double now)
    {
        var side = MathF.Sign(from.X - middle.X);
        var (turn, end) = (new SKPoint(from.X, middle.Y + 150), new SKPoint(middle.X + (side * 84), middle.Y + 106));
        using var way = new SKPathBuilder();
        way.MoveTo(from);
        way.QuadTo(turn, end);
        using var line = way.Detach();
        painter.Path(line, color.WithAlpha((byte)(70 * _strength)), 12);
        painter.Path(line, SoulStone.Mix(color, SKColors.White, 0.75f).WithAlpha((byte)(230 * _strength)), 4);
        for (var i = 0; i < 6; i++)
        {
            var t = (float)(((now * 1.5) + (i / 6.0)) % 1);
            var (a, b, c) = ((1 - t) * (1 - t), 2 * t * (1 - t), t * t);
            Sparkle.Star(painter, (a * from.X) + (b * turn.X) + (c * end.X), (a * from.Y) + (b * turn.Y) + (c * end.Y), 11 * _strength, SKColors.White);
        }
    }
}
