using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Ten prizes at once: the wheel's rim flies up and frames the page, the world rises like a morning, and the prizes leave it as comets. The
/// best one comes last, in their middle.
/// </summary>
internal sealed class PrizeRain(WheelBehaviour wheel) : PrizeShow
{
    private const double SecondsToRise = 0.5;
    private const double SecondsOfWay = 0.45;
    private const double SecondsBetween = 0.09;
    private const double BestComesAt = 1.5;
    private const float Best = 232;
    private const float Others = 130;

    /// <summary>Of the world, and how far its middle lies above the page's foot.</summary>
    private const float Planet = 236;
    private const float Foot = 114;
    private const float RimRadius = 984;
    private const float RimWidth = 27;
    private const int Lamps = 60;

    /// <summary>A page for which the places are given.</summary>
    private const float Page = 1280;
    private const float Above = 132;
    private const float Tail = 600;

    private static readonly (float X, float Y)[] Places = [(-146, 288), (146, 288), (-270, 404), (270, 404), (-286, 584), (286, 584), (-160, 690), (160, 690), (0, 700)];
    private static readonly SKPoint Middle = new(0, 436);
    private static readonly SKColor[] Tints = [SKColor.Parse("#FFD0A0"), SKColor.Parse("#B8F0FF"), SKColor.Parse("#FFC0E0")];
    private static readonly TextStyle AmountOfBest = Look.Floating with { Size = 76, Outline = 10, Shadow = 3, Color = SKColor.Parse("#FFF0B0") };
    private static readonly TextStyle Amount = Look.Floating with { Size = 36, Outline = 7, Shadow = 2, Color = SKColors.White };
    private static readonly SoundSource Note = new("coin");

    private int _heard;

    /// <summary>Middle of the wheel, from the page's upper edge, and its size.</summary>
    public (float Y, float Size) Wheel { get; set; }

    /// <summary>They sink out of the page.</summary>
    public required Action<float> SinkButtons { get; init; }

    private protected override double SecondsToCome => 1.95;

    private protected override double SecondsOfRest => 1.65;

    private protected override double SecondsToLeave => 0.9;

    /// <summary>How far evening has become morning.</summary>
    private float Risen => Out(Share(0, SecondsToRise)) * (1 - Out(Math.Clamp((Flown - 0.35f) / 0.65f, 0, 1)));

    private protected override void Begin()
    {
        _heard = 0;
    }

    private protected override void Leave()
    {
        SinkButtons(0);
    }

    private protected override void Follow()
    {
        SinkButtons(Risen);
        var last = Items.Count - 1;
        while (_heard <= last && Age >= ArrivalOf(_heard))
        {
            if (_heard == last)
            {
                AudioManagerBehaviour.PlayRewardClip();
            }
            else
            {
                Note.Pitch = MathF.Pow(2, _heard * 2 / 12f);
                Note.Play();
            }

            _heard++;
        }
    }

    private protected override float PrizeSize => Best;

    private protected override IEnumerable<(string Id, float Size)> Pictures => PaintedGlobe.Pictures(Planet, isNear: true);

    private protected override Action<Painter, SKRect>[] Parts =>
    [
        static (painter, bounds) => painter.Cached((nameof(PrizeRain), "morning"), bounds, DrawMorning), (painter, _) => PaintedGlobe.DrawLife(painter, 0, 0, Planet, wheel.ComingTurn, isNear: true),
        (painter, _) => PaintedGlobe.Draw(painter, 0, 0, Planet, wheel.ComingTurn), static (painter, _) => PutTail(painter, 0), static (painter, _) => PutTail(painter, 1), static (painter, _) => PutTail(painter, 2),
        static (painter, _) => DrawRays(painter, default, 1),
    ];

    private protected override void Paint(Painter painter, SKRect bounds)
    {
        var (opacity, risen) = (painter.Opacity, Risen);
        painter.Opacity = opacity * Math.Min(Share(0, 0.1), Math.Min(1, (1 - Flown) * 8));
        painter.Cached("Wheel's sky", bounds, WheelSky.Draw);
        painter.Opacity *= risen;
        painter.Cached((nameof(PrizeRain), "morning"), bounds, DrawMorning);
        painter.Opacity = opacity;
        var (size, ground) = (Wheel.Size, Mix(bounds.Top + Wheel.Y, bounds.Bottom - Foot, risen));
        DrawRim(painter, bounds, ground, Mix(WheelBehaviour.RimRadius * size, RimRadius, risen), Mix(13 * size, RimWidth, risen));
        for (var i = 0; i < Items.Count; i++)
            DrawTail(painter, bounds, i, ground);
        DrawWorld(painter, bounds.MidX, ground, Mix(WheelBehaviour.PlanetRadius * size, Planet, risen));
        for (var i = 0; i < Items.Count; i++)
            DrawOne(painter, bounds, i, ground);
    }

    private double ArrivalOf(int index) => index == Items.Count - 1 ? BestComesAt : 0.45 + (index * SecondsBetween) + SecondsOfWay;

    /// <summary>In a high page there is more air between them, in a low one less.</summary>
    private static SKPoint PlaceOf(SKRect bounds, int index, int count)
    {
        var place = index == count - 1 ? Middle : new SKPoint(Places[index % Places.Length].X, Places[index % Places.Length].Y);
        return new SKPoint(bounds.MidX + place.X, bounds.Top + Above + ((place.Y - Above) * (bounds.Height - Above) / (Page - Above)));
    }

    /// <summary>It leaves the world steeply and bends outwards.</summary>
    private (SKPoint At, float Way) On(SKRect bounds, int index, float ground)
    {
        var (end, way) = (PlaceOf(bounds, index, Items.Count), Out(Share(ArrivalOf(index) - SecondsOfWay, SecondsOfWay)));
        var start = new SKPoint(bounds.MidX, ground - (Planet * 0.8f));
        var bend = new SKPoint(Mix(start.X, end.X, 0.3f), Mix(start.Y, end.Y, 0.85f));
        return (new SKPoint(Mix(Mix(start.X, bend.X, way), Mix(bend.X, end.X, way), way), Mix(Mix(start.Y, bend.Y, way), Mix(bend.Y, end.Y, way), way)), way);
    }

    private void DrawOne(Painter painter, SKRect bounds, int index, float ground)
    {
        var isBest = index == Items.Count - 1;
        var come = isBest ? Share(BestComesAt, SecondsOfWay) : On(bounds, index, ground).Way;
        if (come == 0)
            return;
        var at = isBest ? PlaceOf(bounds, index, Items.Count) : On(bounds, index, ground).At;
        // They leave in the order in which they came.
        var flown = Math.Clamp((Flown * 2.4f) - (index * 1.4f / Items.Count), 0, 1);
        flown *= flown;
        if (flown == 1)
            return;
        if (isBest)
            DrawRays(painter, at, Curves.EaseOut(come) * (1 - Math.Min(1, Flown * 3)));
        var sway = 2 * MathF.Sin((float)(Age * 2) + index);
        var scale = (isBest ? Curves.Spring(come) : Mix(0.35f, 1, come)) * (1 - (0.8f * flown));
        DrawPrize(painter, Items[index], Mix(at.X, bounds.MidX, flown), Mix(at.Y, bounds.Top + HeroBetween.Top - 26, flown), isBest ? Best : Others, scale, isBest ? AmountOfBest : Amount, isBest ? 128 : 68, lean: sway);
    }

    private void DrawTail(Painter painter, SKRect bounds, int index, float ground)
    {
        if (index == Items.Count - 1)
            return;
        var (at, way) = On(bounds, index, ground);
        if (way == 0)
            return;
        var from = new SKPoint(Mix(bounds.MidX, at.X, 0.2f), ground - (Planet * 0.7f));
        var (x, y) = (from.X - at.X, from.Y - at.Y);
        var (opacity, canvas) = (painter.Opacity, painter.Canvas);
        painter.Opacity = opacity * Mix(0.95f, 0.34f, Share(1.95, 1.6)) * (1 - Math.Min(1, Flown * 4));
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(-MathF.Atan2(x, y) * 180 / MathF.PI);
        canvas.Scale(1, MathF.Sqrt((x * x) + (y * y)) / Tail);
        PutTail(painter, index % Tints.Length);
        canvas.Restore();
        painter.Opacity = opacity;
    }

    private static void PutTail(Painter painter, int tint) =>
        painter.Cached((nameof(PrizeRain), "tail", tint), SKRect.Create(-60, 0, 120, Tail), (target, size) => PaintTail(target, size, Tints[tint]));

    private void DrawWorld(Painter painter, float x, float y, float radius)
    {
        var canvas = painter.Canvas;
        var hop = Age is > BestComesAt and < BestComesAt + 0.5 ? MathF.Abs(MathF.Sin((float)((Age - BestComesAt) / 0.5 * Math.Tau))) : 0;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius / Planet);
        canvas.Save();
        canvas.Scale(1 + (0.05f * hop));
        PaintedGlobe.DrawLife(painter, 0, 0, Planet, wheel.ComingTurn, isNear: true);
        canvas.Restore();
        PaintedGlobe.Draw(painter, 0, 0, Planet, wheel.ComingTurn);
        canvas.Restore();
    }

    private static void DrawRays(Painter painter, SKPoint middle, float strength)
    {
        const float reach = 330;
        var opacity = painter.Opacity;
        painter.Opacity *= strength;
        painter.Cached((nameof(PrizeRain), "rays"), SKRect.Create(middle.X - reach, middle.Y - reach, 2 * reach, 2 * reach), static (canvas, size) =>
        {
            var center = new SKPoint(size.Width / 2, size.Height / 2);
            using var light = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(center, reach, [SKColor.Parse("#FFF6DC").WithAlpha(0xC0), SKColor.Parse("#FFE8C0").WithAlpha(0x60), SKColor.Parse("#FFD8C0").WithAlpha(0)], SKShaderTileMode.Clamp) };
            for (var i = 0; i < 20; i++)
            {
                using var outline = new SKPathBuilder();
                outline.MoveTo(center);
                foreach (var side in (ReadOnlySpan<float>)[-0.22f, 0.22f])
                {
                    var (sin, cos) = MathF.SinCos((i + side) / 20 * MathF.Tau);
                    outline.LineTo(center + new SKSize(sin * reach, -cos * reach));
                }

                outline.Close();
                using var ray = outline.Detach();
                canvas.DrawPath(ray, light);
            }
        });
        painter.Opacity = opacity;
    }

    private void DrawRim(Painter painter, SKRect bounds, float ground, float radius, float half)
    {
        var count = (int)MathF.Round(Mix(WheelBehaviour.Lamps, Lamps, Math.Clamp((radius - WheelBehaviour.RimRadius) / (RimRadius - WheelBehaviour.RimRadius), 0, 1)));
        var on = (int)(Age * 4);
        WheelRim.Draw(painter, bounds, bounds.MidX, ground, radius, half, count, 0.5f, number => (number + on) % 2 == 0);
    }

    private static void DrawMorning(SKCanvas canvas, SKSize size)
    {
        SKColor[] colors = [SKColor.Parse("#140A40"), SKColor.Parse("#3A1C84"), SKColor.Parse("#8A3A9E"), SKColor.Parse("#F07C84"), SKColor.Parse("#FFC888"), SKColor.Parse("#FFF0C0")];
        using (var air = new SKPaint { Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), colors, [0, 0.3f, 0.55f, 0.74f, 0.88f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawRect(SKRect.Create(size), air);
        var middle = new SKPoint(size.Width / 2, size.Height - Foot);
        using var light = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(middle, size.Height, [SKColor.Parse("#FFF0C0").WithAlpha(0x70), SKColor.Parse("#FFC8A0").WithAlpha(0x38), SKColor.Parse("#C0A0FF").WithAlpha(0x18)], [0.2f, 0.5f, 1], SKShaderTileMode.Clamp) };
        for (var i = 0; i < 26; i++)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle);
            foreach (var side in (ReadOnlySpan<float>)[-0.24f, 0.24f])
            {
                var (sin, cos) = MathF.SinCos((i + side) / 26 * MathF.Tau);
                outline.LineTo(middle.X + (sin * size.Height * 1.4f), middle.Y - (cos * size.Height * 1.4f));
            }

            outline.Close();
            using var ray = outline.Detach();
            canvas.DrawPath(ray, light);
        }

        var chance = new Random(9);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 120; i++)
        {
            var high = MathF.Pow(chance.NextSingle(), 1.6f);
            star.Color = SKColors.White.WithAlpha((byte)(chance.Next(60, 220) * (1 - high)));
            canvas.DrawCircle(chance.NextSingle() * size.Width, high * size.Height * 0.8f, 0.6f + (chance.NextSingle() * 1.6f), star);
        }
    }

    /// <summary>From the prize down: soft, with a few threads of light and dust in it.</summary>
    private static void PaintTail(SKCanvas canvas, SKSize size, SKColor tint)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var light = new SKPaint { IsAntialias = true, MaskFilter = soft, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [tint.WithAlpha(0xE8), tint.WithAlpha(0xA8), tint.WithAlpha(0x10)], [0, 0.4f, 1], SKShaderTileMode.Clamp) };
        using var outline = new SKPathBuilder();
        outline.MoveTo(16, 20);
        outline.LineTo(size.Width - 16, 20);
        outline.LineTo((size.Width / 2) + 9, size.Height);
        outline.LineTo((size.Width / 2) - 9, size.Height);
        outline.Close();
        using var body = outline.Detach();
        canvas.DrawPath(body, light);
        using var thread = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [SKColors.White.WithAlpha(0xD0), SKColors.White.WithAlpha(0x80), SKColors.White.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp) };
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(-30, -7), (-12, -3), (8, 2), (27, 7)])
            canvas.DrawLine((size.Width / 2) + from, 34, (size.Width / 2) + to, size.Height, thread);
        var chance = new Random(tint.Blue);
        using var dust = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 16; i++)
        {
            var y = chance.NextSingle() * 0.8f;
            dust.Color = SKColors.White.WithAlpha((byte)(220 * (1 - y)));
            canvas.DrawCircle((size.Width / 2) + ((chance.NextSingle() - 0.5f) * 70 * (1 - (y * 0.7f))), y * size.Height, 1 + (chance.NextSingle() * 2), dust);
        }
    }
}
