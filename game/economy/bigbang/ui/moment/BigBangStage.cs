using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Draws the moment between two runs as it looks at a time. All of it follows from the time, so that no frame rate changes it.</summary>
internal sealed class BigBangStage : Graphic
{
    /// <summary>It is so much larger than the window on each side: only then everything below is known to be hidden.</summary>
    public const float Beyond = 8;

    private const int Shards = 54;
    private const float LatecomerWidth = 150;
    private const float SecondsToRest = 0.16f;

    private static readonly SKColor Dark = SKColor.Parse("#120632");
    private static readonly SKColor Dawn = SKColor.Parse("#FFE6AA");
    private static readonly SKColor Rim = SKColor.Parse("#FFF4D8");

    /// <summary>Where a latecomer stops, from the point.</summary>
    private static readonly Vector2 Beside = new(176, -66);

    private readonly SKPaint _paint = new() { IsAntialias = true };
    private double _time;

    /// <summary>The screen on which the button was pressed.</summary>
    private SKImage? _before;

    /// <summary>The ball on the page, out of which the world grows.</summary>
    public required BallOfGlass Ball { get; init; }

    /// <summary>Its world; it may still be on its way.</summary>
    public WorldPhoto? World { get; set; }

    public WorldFall? Fall { get; set; }

    public LightBurst? Burst { get; set; }

    /// <summary>Who comes too late.</summary>
    public required string Latecomer { get; init; }

    public void Show(double time)
    {
        if (!Set(ref _time, time))
            return;
        if (time is >= BigBangAnimator.Falling and < BigBangAnimator.Bang)
            Fall?.At(
                (float)Math.Min(1, (time - BigBangAnimator.Falling) / (BigBangAnimator.Silence - BigBangAnimator.Falling)),
                (float)Math.Clamp((time - BigBangAnimator.Silence) / SecondsToRest, 0, 1));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Fall?.Dispose();
        Burst?.Dispose();
        _before?.Dispose();
        (World, Fall, Burst, _before) = (null, null, null, null);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var time = (float)_time;
        var isBreaking = time < BigBangAnimator.Falling || (Fall == null && time < BigBangAnimator.Bang);
        // From now on nothing below has to be drawn.
        if (isBreaking ? _before != null : time < BigBangAnimator.White)
            painter.Fill(bounds, Dark);
        var canvas = painter.Canvas;
        // Somebody only asks how far all this reaches.
        if (canvas is SKNoDrawCanvas)
            return;
        canvas.Save();
        canvas.Translate(Beyond, Beyond);
        bounds = SKRect.Create(bounds.Width - (2 * Beyond), bounds.Height - (2 * Beyond));
        if (isBreaking)
            DrawBreaking(painter, bounds, Math.Min(time, (float)BigBangAnimator.Falling));
        else if (time < BigBangAnimator.Bang)
            DrawFall(painter, bounds, time);
        else if (time < BigBangAnimator.White)
            Burst?.Draw(canvas, time - (float)BigBangAnimator.Bang);
        var (light, color) = WhiteAt(time);
        if (light > 0)
            painter.Fill(bounds, color.WithAlpha((byte)(255 * Math.Min(1, light))));
        canvas.Restore();
    }

    /// <summary>Full for one moment at the bang, and again when everybody has flown past; then it warms and goes.</summary>
    private static (float Light, SKColor Color) WhiteAt(float time)
    {
        var since = time - (float)BigBangAnimator.Bang;
        if (time < BigBangAnimator.White)
            return (since < 0 ? 0 : since < 0.1f ? 1 - (since / 0.1f) : (since - 1.35f) / 0.35f, SKColors.White);
        var dawn = Math.Min(1, (time - (float)BigBangAnimator.White) / (float)(BigBangAnimator.Playing - BigBangAnimator.White));
        var warmth = Math.Min(1, dawn * 2.5f);
        var color = new SKColor(255, (byte)(255 - ((255 - Dawn.Green) * warmth)), (byte)(255 - ((255 - Dawn.Blue) * warmth)));
        // Not quite full: what lies below is drawn for the first time now, and nobody sees how long that takes.
        return (Math.Min(0.996f, 1 - Curves.EaseInOut(dawn)), color);
    }

    /// <summary>The glass breaks, and the world grows out of it until the player stands in it.</summary>
    private void DrawBreaking(Painter painter, SKRect bounds, float time)
    {
        if (_before != null)
            painter.Canvas.DrawImage(_before, bounds, Sampling.Exact);
        else
            _before = painter.Canvas.Surface?.Snapshot();

        painter.Fill(bounds, Dark.WithAlpha((byte)(184 * Math.Min(1, time / 0.15f))));
        if (World is not { } world)
            return;
        var share = time / (float)BigBangAnimator.Falling;
        var furthest = WorldFall.FurthestFrom(world.Point, world.Window) + 10;
        var radius = Ball.Radius * MathF.Pow(furthest / Ball.Radius, MathF.Pow(share, 1.25f));
        var way = Curves.EaseInOut(share);
        var middle = new SKPoint(Ball.Middle.X + ((world.Point.X - Ball.Middle.X) * way), Ball.Middle.Y + ((world.Point.Y - Ball.Middle.Y) * way));
        var canvas = painter.Canvas;
        // The whole ball grows, until the world has its own size: then it only opens.
        var size = Math.Min(1, WorldInGlass.WorldScale * radius / Ball.Radius);
        using var picture = world.Whole.Show();
        using (var shader = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Sampling.Smooth,
            SKMatrix.CreateScale(size / world.Scale, size / world.Scale)
                .PostConcat(SKMatrix.CreateTranslation(middle.X - (world.Point.X * size), middle.Y - (world.Point.Y * size)))))
        {
            _paint.Color = SKColors.White;
            _paint.Shader = shader;
            canvas.DrawCircle(middle, radius, _paint);
            _paint.Shader = null;
        }

        // Where the cracks ran together the point shines already.
        var (x, y) = (middle.X + (WorldInGlass.Burst.X * (1 - way)), middle.Y + (WorldInGlass.Burst.Y * (1 - way)));
        painter.Spark(SKRect.Create(x - 36, y - 36, 72, 72), SKColor.Parse("#FFD870"));
        painter.Circle(middle.X, middle.Y, radius, Rim, 6 + (3 * share));
        DrawShards(canvas, middle, radius, share);
    }

    /// <summary>Splinters of glass ride outwards on the ball's edge.</summary>
    private void DrawShards(SKCanvas canvas, SKPoint middle, float radius, float share)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < Shards; i++)
        {
            var (own, other) = (Spread(i, 0.618f), Spread(i, 0.414f));
            var (sin, cos) = MathF.SinCos((i + (0.8f * own)) / Shards * MathF.Tau);
            var distance = radius + 6 + (70 * own * MathF.Sqrt(share));
            var size = (7 + (15 * other)) * (0.6f + share);
            var turn = (own * MathF.Tau) + (share * (5 + (6 * other)));
            for (var corner = 0; corner < 3; corner++)
            {
                var (y, x) = MathF.SinCos(turn + (corner * (1.7f + own)));
                var at = new SKPoint(middle.X + (cos * distance) + (x * size), middle.Y + (sin * distance) + (y * size));
                if (corner == 0)
                    outline.MoveTo(at);
                else
                    outline.LineTo(at);
            }

            outline.Close();
        }

        using var shards = outline.Detach();
        _paint.Color = SKColor.Parse("#F4EEFF").WithAlpha(0xE6);
        canvas.DrawPath(shards, _paint);
    }

    private void DrawFall(Painter painter, SKRect bounds, float time)
    {
        var fall = Fall!;
        var canvas = painter.Canvas;
        var point = new Vector2(fall.World.Point.X, fall.World.Point.Y);
        using (var frame = fall.Frame.Show())
            canvas.DrawImage(frame, bounds, frame.Width == (int)MathF.Round(bounds.Width * painter.Scale) ? Sampling.Exact : Sampling.Smooth);
        if (time < BigBangAnimator.Silence)
        {
            var share = (time - (float)BigBangAnimator.Falling) / (float)(BigBangAnimator.Silence - BigBangAnimator.Falling);
            // So soft that nobody sees how coarsely it is stretched.
            Draw(canvas, fall.Warmth, point, 90 + (270 * Math.Min(1, share / 0.6f)), Math.Clamp((1 - share) / 0.2f, 0, 0.85f), Sampling.Exact);
            DrawHolding(canvas, fall, point, share);
            Draw(canvas, fall.Light, point, share < 0.84f ? float.Lerp(34, 190, share / 0.84f) : float.Lerp(190, 34, (share - 0.84f) / 0.16f));
            return;
        }

        // Space grows dark, and the stars stand still.
        var since = time - (float)BigBangAnimator.Silence;
        painter.Fill(bounds, new SKColor(6, 2, 24, (byte)(190 * Math.Min(1, since / SecondsToRest))));
        Draw(canvas, fall.Light, point, 34);
        if (time < BigBangAnimator.Plop)
        {
            DrawLatecomer(canvas, point, since);
            return;
        }

        var after = time - (float)BigBangAnimator.Plop;
        if (after < 0.1f)
            painter.Circle(point.X, point.Y, 17 + (220 * after), SKColor.Parse("#FFE2B0").WithAlpha((byte)(230 * (1 - (after / 0.1f)))), 2);
        DrawFlash(canvas, bounds, fall, point, (time - (float)BigBangAnimator.Flash) / (float)(BigBangAnimator.Bang - BigBangAnimator.Flash));
    }

    /// <summary>They hover for a moment when the ground below them has gone, and then slide in on a curve, as long as chewing gum.</summary>
    private void DrawHolding(SKCanvas canvas, WorldFall fall, Vector2 point, float share)
    {
        const float seconds = 0.42f;
        foreach (var (one, leaves) in fall.Order)
        {
            var middle = new Vector2(one.Place.MidX, one.Place.MidY) - point;
            var way = Math.Clamp((share - leaves) / seconds, 0, 1);
            if (way >= 0.99f)
                continue;
            var floats = Math.Clamp((share - (leaves - 0.2f)) / 0.12f, 0, 1) * (1 - way);
            var (sin, cos) = MathF.SinCos(1.5f * MathF.Pow(way, 1.8f));
            var at = new Vector2((middle.X * cos) - (middle.Y * sin), (middle.X * sin) + (middle.Y * cos)) * (1 - MathF.Pow(way, 2.1f));
            at.Y -= floats * (14 + (2 * MathF.Sin(share * 190)));
            _paint.Color = SKColors.White;
            if (way <= 0)
            {
                // Copied as it is: that is ten times as fast.
                var (left, top) = (point.X + at.X - (one.Place.Width / 2), point.Y + at.Y - (one.Place.Height / 2));
                var scale = fall.World.Scale;
                var place = SKRect.Create(MathF.Round(left * scale) / scale, MathF.Round(top * scale) / scale, one.Picture.Width / scale, one.Picture.Height / scale);
                canvas.DrawImage(one.Picture, place, Sampling.Smooth, _paint);
                continue;
            }

            var toPoint = MathF.Atan2(-at.Y, -at.X) * 180 / MathF.PI;
            var (stretch, size) = (1 + MathF.Pow(way, 1.3f), 1 - (0.8f * way * way));
            canvas.Save();
            canvas.Translate(point.X + at.X, point.Y + at.Y);
            canvas.RotateDegrees(toPoint);
            canvas.Scale(size * stretch, size / MathF.Sqrt(stretch));
            canvas.RotateDegrees(-toPoint + (70 * way * way));
            canvas.DrawImage(one.Picture, SKRect.Create(-one.Place.Width / 2, -one.Place.Height / 2, one.Place.Width, one.Place.Height),
                way < 0.3f ? Sampling.Smooth : Sampling.Exact, _paint);
            canvas.Restore();
        }
    }

    private void Draw(SKCanvas canvas, SKImage glow, Vector2 point, float radius, float light = 1, SKSamplingOptions? sampling = null)
    {
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * light));
        canvas.DrawImage(glow, SKRect.Create(point.X - radius, point.Y - radius, 2 * radius, 2 * radius), sampling ?? Sampling.Smooth, _paint);
    }

    /// <summary>Comes in from the right, stops, looks, and is pulled in.</summary>
    private void DrawLatecomer(SKCanvas canvas, Vector2 point, float since)
    {
        const float comes = 0.14f;
        const float goes = 0.3f;
        if (PictureStore.Current.Get(Thrown.CloseUpOf(Latecomer, PictureStore.Current), LatecomerWidth * 2) is not { } picture)
            return;
        var pulled = Math.Clamp((since - goes) / (float)(BigBangAnimator.Plop - BigBangAnimator.Silence - goes), 0, 1);
        var at = (Beside * (1 - (pulled * pulled))) + new Vector2(460 * MathF.Pow(1 - Math.Min(1, since / comes), 2), 0);
        var toPoint = MathF.Atan2(-at.Y, -at.X) * 180 / MathF.PI;
        var size = 1 - (0.85f * MathF.Pow(pulled, 3));
        canvas.Save();
        canvas.Translate(point.X + at.X, point.Y + at.Y);
        canvas.RotateDegrees(toPoint);
        canvas.Scale(size * (1 + (0.9f * pulled)), size * (1 - (0.62f * pulled)));
        canvas.RotateDegrees(-toPoint);
        var height = LatecomerWidth * picture.Height / picture.Width;
        _paint.Color = SKColors.White;
        // Whoever has a side looks to the right in his picture, and the point is at the left.
        canvas.Scale(Latecomer.StartsWith("worlds/", StringComparison.Ordinal) ? -1 : 1, 1);
        canvas.DrawImage(picture, SKRect.Create(-LatecomerWidth / 2, -height / 2, LatecomerWidth, height), Sampling.Smooth, _paint);
        canvas.Restore();
    }

    /// <summary>One line across the whole window and one upright; both swell until everything is white.</summary>
    private void DrawFlash(SKCanvas canvas, SKRect bounds, WorldFall fall, Vector2 point, float share)
    {
        if (share <= 0)
            return;
        var swell = share * share * share;
        Draw(canvas, fall.Flare, point, 60 + (460 * swell));
        canvas.DrawOval(point.X, point.Y, bounds.Width * (0.5f + (0.12f * share)), 1.3f + (8 * swell), _paint);
        canvas.DrawOval(point.X, point.Y, 1 + (7 * swell), bounds.Height * (0.16f + (0.5f * share)), _paint);
    }

    private static float Spread(int index, float step) => index * step % 1;
}

/// <summary>Where the page shows the world under its glass, in the window.</summary>
internal readonly record struct BallOfGlass(SKPoint Middle, float Radius);
