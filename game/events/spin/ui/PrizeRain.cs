/*
 * Works out the whole scene anew for each picture from Age, while the prizes come, and Flown,
 * while they leave. Risen blends two states: at 0 the rim and world lie on the wheel given by
 * Wheel, at 1 in the places that SceneIn chooses for a page or a wide window. Paint lays sky, rim,
 * tails, world and prizes over one another in that order, and Follow plays the sounds and sinks
 * the buttons by the same clock. Costly paintings are cached under fixed keys, so their painters
 * depend on nothing but size and tint.
 */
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
    /// <summary>
    /// Here the best one sets out, and it has come 0.45 seconds later, at 1.95, which is
    /// SecondsToCome.
    /// </summary>
    private const double BestComesAt = 1.5;
    private const float Best = 232;
    private const float Others = 130;
    private const float Planet = 236;

    private const float RimWidth = 27;
    private const int Lamps = 60;
    private const float Tail = 600;

    /// <summary>In a wide window it happens above all screens.</summary>
    private const int Depth = 5400;

    /// <summary>
    /// Offsets from the middle, and heights from the upper edge of a page 1280 high. The last place
    /// is the best one's. InWindow needs the same number of places, because this array's length
    /// serves for both.
    /// </summary>
    private static readonly (float X, float Y)[] InPage = [(-146, 288), (146, 288), (-270, 404), (270, 404), (-286, 584), (286, 584), (-160, 690), (160, 690), (0, 700), (0, 436)];
    private static readonly (float X, float Y)[] InWindow =
        [(-261, 300), (260, 300), (-450, 372), (450, 372), (-620, 488), (618, 488), (-772, 642), (770, 642), (328, 567), (0, 383)];

    /// <summary>
    /// Parts names each of these by number, so a further tint needs a further entry there. The blue
    /// share also seeds the dust in PaintTail.
    /// </summary>
    private static readonly SKColor[] Tints = [SKColor.Parse("#FFD0A0"), SKColor.Parse("#B8F0FF"), SKColor.Parse("#FFC0E0")];
    private static readonly TextStyle AmountOfBest = Look.Floating with { Size = 76, Outline = 10, Shadow = 3, Color = SKColor.Parse("#FFF0B0") };
    private static readonly TextStyle Amount = Look.Floating with { Size = 36, Outline = 7, Shadow = 2, Color = SKColors.White };
    private static readonly SoundSource Note = new("coin");

    private readonly Canvas _canvas = new();
    /// <summary>
    /// Number of prizes already heard, and so the index of the next one to sound.
    /// </summary>
    private int _heard;

    /// <summary>Middle of the wheel, from the page's upper edge, and its size.</summary>
    public (float Y, float Size) Wheel { get; set; }

    /// <summary>They sink out of the page.</summary>
    public required Action<float> SinkButtons { get; init; }

    private protected override double SecondsToCome => 1.95;

    private protected override double SecondsOfRest => 4;

    private protected override double SecondsToLeave => 0.9;

    /// <summary>How far evening has become morning.</summary>
    private float Risen => Out(Share(0, SecondsToRise)) * (1 - Out(Math.Clamp((Flown - 0.35f) / 0.65f, 0, 1)));

    public SceneObject Create() => new SceneObject("Prizes", _canvas, this).Fill();

    private protected override void Begin()
    {
        // Without this a second show would stay silent, as the count would still stand at the end.
        _heard = 0;
        (_canvas.Order, _canvas.OverridesSorting) = (Depth, RootCanvasBehaviour.IsColumn);
    }

    /// <summary>
    /// Undoes what Begin and Follow did outside this object: the buttons come back up and the
    /// canvas returns to its usual order.
    /// </summary>
    private protected override void Leave()
    {
        SinkButtons(0);
        _canvas.OverridesSorting = false;
    }

    private protected override void Follow()
    {
        SinkButtons(Risen);
        var last = Items.Count - 1;
        // A loop, since one slow update may pass several arrivals. Sounds keep the order of the
        // items: of ten, the ninth arrives at 1.62, so the best one's clip follows it then, though
        // its own time is 1.5.
        while (_heard <= last && Age >= ArrivalOf(_heard))
        {
            if (_heard == last)
            {
                AudioManagerBehaviour.PlayRewardClip();
            }
            else
            {
                Note.Pitch = Melody.Climb(_heard);
                Note.Play();
            }

            _heard++;
        }
    }

    private protected override float PrizeSize => Best;

    /// <summary>
    /// 236 * 1.3 is about 307, which also covers the radius of 300 that the world has in a window
    /// 1080 high.
    /// </summary>
    private protected override IEnumerable<(string Id, float Size)> Pictures => PaintedGlobe.Pictures(Planet * 1.3f, isNear: true);

    /// <summary>
    /// These draw with the same keys and sizes as Paint, so what they leave in the cache is what
    /// Paint looks for. Change a key or a size in both.
    /// </summary>
    private protected override Action<Painter, SKRect>[] Parts =>
    [
        (painter, bounds) => painter.Cached((nameof(PrizeRain), "morning"), SceneIn(bounds).Bounds, DrawMorning),
        (painter, bounds) => PaintedGlobe.DrawLife(painter, 0, 0, SceneIn(bounds).Planet, wheel.ComingTurn, isNear: true),
        (painter, bounds) => PaintedGlobe.Draw(painter, 0, 0, SceneIn(bounds).Planet, wheel.ComingTurn),
        static (painter, _) => PutTail(painter, 0), static (painter, _) => PutTail(painter, 1),
        static (painter, _) => PutTail(painter, 2), static (painter, _) => DrawRays(painter, default, 1),
    ];

    private protected override void Paint(Painter painter, SKRect bounds)
    {
        var scene = SceneIn(bounds);
        var (opacity, risen) = (painter.Opacity, Risen);
        // Fades in within 0.1 seconds and out over the last eighth of the leaving.
        painter.Opacity = opacity * Math.Min(Share(0, 0.1), Math.Min(1, (1 - Flown) * 8));
        // Only the page gets the wheel's sky beneath the morning; in a wide window the morning
        // fades over what is there, and is full when Risen is one half.
        if (!scene.IsWide)
            painter.Cached("Wheel's sky", bounds, WheelSky.Draw);
        painter.Opacity *= scene.IsWide ? Math.Min(1, risen * 2) : risen;
        painter.Cached((nameof(PrizeRain), "morning"), scene.Bounds, DrawMorning);
        painter.Opacity = opacity;
        var (size, wheelAt) = (Wheel.Size, new SKPoint(bounds.MidX, bounds.Top + Wheel.Y));
        // Every pair begins with the wheel's own measure, so at Risen 0 the rim lies exactly over
        // the wheel's and nothing jumps.
        DrawRim(painter, scene, Mix(wheelAt, scene.Rim, risen), Mix(WheelBehaviour.RimRadius * size, scene.RimRadius, risen), Mix(13 * size, RimWidth * scene.Size, risen));
        var world = Mix(wheelAt, scene.World, risen);
        // Tails come before the world, which hides their lower ends. The best prize, the last
        // item, has none.
        for (var i = 0; i < Items.Count - 1; i++)
            DrawTail(painter, scene, i, world);
        DrawWorld(painter, scene, world, Mix(WheelBehaviour.PlanetRadius * size, scene.Planet, risen));
        var counters = new SKPoint(bounds.MidX, bounds.Top + HeroBetween.Top - 26);
        for (var i = 0; i < Items.Count; i++)
            DrawOne(painter, scene, i, world, counters);
    }

    private static SKPoint Mix(SKPoint from, SKPoint to, float share) => new(Mix(from.X, to.X, share), Mix(from.Y, to.Y, share));

    private Scene SceneIn(SKRect bounds)
    {
        if (!RootCanvasBehaviour.IsColumn)
        {
            // In a high page there is more air between them, in a low one less.
            const float page = 1280;
            const float above = 132;
            // Only the part below 132 is stretched: a page 1567 high gives 1435 / 1148 = 1.25, and
            // a place at 288 moves to 132 + 156 * 1.25 = 327.
            var stretch = (bounds.Height - above) / (page - above);
            var ground = new SKPoint(bounds.MidX, bounds.Bottom - 114);
            return new Scene(bounds, false, 1, ground, Planet, ground, 984,
                place => new SKPoint(bounds.MidX + InPage[place].X, bounds.Top + above + ((InPage[place].Y - above) * stretch)));
        }

        var (low, high) = (Box.FromWorld(default), Box.FromWorld(Screen.Size));
        // The box counts heights upwards from its foot and drawing counts downwards, so the
        // window's top comes from high.Y.
        var window = new SKRect(bounds.Left + low.X, bounds.Bottom - high.Y, bounds.Left + high.X, bounds.Bottom - low.Y);
        // All numbers for the window are meant for a height of 1080: at 1620 the size is 1.5, and
        // the best prize hangs at 574.5 instead of 383.
        var size = window.Height / 1080;
        // The world's middle lies 50 below the window's foot, so only its upper part, from 830
        // down, is seen.
        return new Scene(window, true, size, new SKPoint(window.MidX, window.Top + (1130 * size)), 300 * size, new SKPoint(window.MidX, window.Top + (1395 * size)), 1250 * size,
            place => new SKPoint(window.MidX + (InWindow[place].X * size), window.Top + (InWindow[place].Y * size)));
    }

    /// <summary>
    /// For the best one this is when it sets out, for the others when they have come: the first at
    /// 0.45 + 0.45 = 0.9, each next 0.09 later. On takes the way off again to find their start.
    /// </summary>
    private double ArrivalOf(int index) => index == Items.Count - 1 ? BestComesAt : 0.45 + (index * SecondsBetween) + SecondsOfWay;

    /// <summary>It leaves the world steeply and bends outwards.</summary>
    private (SKPoint At, float Way) On(Scene scene, int index, SKPoint world)
    {
        // Beyond nine, the others begin again at the first place; the remainder keeps them off the
        // best one's.
        var (end, way) = (scene.PlaceOf(index % (InPage.Length - 1)), Out(Share(ArrivalOf(index) - SecondsOfWay, SecondsOfWay)));
        var start = new SKPoint(world.X, world.Y - (scene.Planet * 0.8f));
        // Most of the height but little of the width lies before the bend, which makes the start
        // steep. The nested Mix below draws the curve through these three points.
        var bend = new SKPoint(Mix(start.X, end.X, 0.3f), Mix(start.Y, end.Y, 0.85f));
        return (Mix(Mix(start, bend, way), Mix(bend, end, way), way), way);
    }

    private void DrawOne(Painter painter, Scene scene, int index, SKPoint world, SKPoint counters)
    {
        var isBest = index == Items.Count - 1;
        var (at, come) = isBest ? (scene.PlaceOf(InPage.Length - 1), Share(BestComesAt, SecondsOfWay)) : On(scene, index, world);
        // Not on its way yet.
        if (come == 0)
            return;
        // They leave in the order in which they came.
        var flown = Math.Clamp((Flown * 2.4f) - (index * 1.4f / Items.Count), 0, 1);
        // Of ten, the first flies while Flown goes from 0 to 0.42 and the last from 0.53 to 0.94.
        // The square makes each set off slowly.
        flown *= flown;
        if (flown == 1)
            return;
        // The rays are gone when Flown is a third, before the best of ten begins to leave.
        if (isBest)
            DrawRays(painter, at, Curves.EaseOut(come) * (1 - Math.Min(1, Flown * 3)));
        // The index shifts the wave, so that the prizes do not lean in step.
        var sway = 2 * MathF.Sin((float)(Age * 2) + index);
        var scale = scene.Size * (isBest ? Curves.Spring(come) : Mix(0.35f, 1, come)) * (1 - (0.8f * flown));
        var place = Mix(at, counters, flown);
        DrawPrize(painter, Items[index], place.X, place.Y, isBest ? Best : Others, scale, isBest ? AmountOfBest : Amount, isBest ? 128 : 68, lean: sway);
    }

    private void DrawTail(Painter painter, Scene scene, int index, SKPoint world)
    {
        var (at, way) = On(scene, index, world);
        if (way == 0)
            return;
        var from = new SKPoint(Mix(world.X, at.X, 0.2f), world.Y - (scene.Planet * 0.7f));
        // Points from the prize back to the world, the way in which the painted tail runs down
        // from its origin.
        var (x, y) = (from.X - at.X, from.Y - at.Y);
        var (opacity, canvas) = (painter.Opacity, painter.Canvas);
        // Bright while the prizes come, then paler from 1.95 to 3.55 seconds, and gone after a
        // quarter of the leaving.
        painter.Opacity = opacity * Mix(0.95f, 0.34f, Share(1.95, 1.6)) * (1 - Math.Min(1, Flown * 4));
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(-MathF.Atan2(x, y) * 180 / MathF.PI);
        // Only the length is fitted to the distance: 300 squeezes the tail of 600 to half, while
        // its width follows the scene.
        canvas.Scale(scene.Size, MathF.Sqrt((x * x) + (y * y)) / Tail);
        PutTail(painter, index % Tints.Length);
        canvas.Restore();
        painter.Opacity = opacity;
    }

    /// <summary>
    /// The rectangle puts the origin at the middle of the tail's head, where DrawTail has moved the
    /// canvas to the prize.
    /// </summary>
    private static void PutTail(Painter painter, int tint) =>
        painter.Cached((nameof(PrizeRain), "tail", tint), SKRect.Create(-60, 0, 120, Tail), (target, size) => PaintTail(target, size, Tints[tint]));

    private void DrawWorld(Painter painter, Scene scene, SKPoint at, float radius)
    {
        var canvas = painter.Canvas;
        // The absolute sine over a full turn gives two swells, highest at 1.625 and 1.875 seconds,
        // and is 0 at both ends.
        var hop = Age is > BestComesAt and < BestComesAt + 0.5 ? MathF.Abs(MathF.Sin((float)((Age - BestComesAt) / 0.5 * Math.Tau))) : 0;
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        // The canvas is scaled rather than the radius, so the cached globe is asked for at one
        // size while the world grows.
        canvas.Scale(radius / scene.Planet);
        canvas.Save();
        // Only the ring swells, by up to 5 percent; the ball is drawn after the canvas is
        // restored.
        canvas.Scale(1 + (0.05f * hop));
        PaintedGlobe.DrawLife(painter, 0, 0, scene.Planet, wheel.ComingTurn, isNear: true);
        canvas.Restore();
        PaintedGlobe.Draw(painter, 0, 0, scene.Planet, wheel.ComingTurn);
        canvas.Restore();
    }

    private static void DrawRays(Painter painter, SKPoint middle, float strength)
    {
        const float reach = 330;
        var opacity = painter.Opacity;
        painter.Opacity *= strength;
        // Neither place nor strength enters the painting, so one cached picture serves every call.
        painter.Cached((nameof(PrizeRain), "rays"), SKRect.Create(middle.X - reach, middle.Y - reach, 2 * reach, 2 * reach), static (canvas, size) =>
        {
            var center = new SKPoint(size.Width / 2, size.Height / 2);
            using var light = new SKPaint
            {
                IsAntialias = true, Shader = SKShader.CreateRadialGradient(center, reach,
                    [SKColor.Parse("#FFF6DC").WithAlpha(0xC0), SKColor.Parse("#FFE8C0").WithAlpha(0x60), SKColor.Parse("#FFD8C0").WithAlpha(0)], SKShaderTileMode.Clamp),
            };
            for (var i = 0; i < 20; i++)
            {
                using var outline = new SKPathBuilder();
                outline.MoveTo(center);
                foreach (var side in (ReadOnlySpan<float>)[-0.22f, 0.22f])
                {
                    // Each ray fills 0.44 of its step of 18 degrees, about 8, and the rest stays a
                    // gap.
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

    private void DrawRim(Painter painter, Scene scene, SKPoint middle, float radius, float half)
    {
        // More lamps fit as the rim grows. The clamp is needed because a wheel drawn smaller than
        // its full size starts below RimRadius.
        var count = (int)MathF.Round(Mix(WheelBehaviour.Lamps, Lamps, Math.Clamp((radius - WheelBehaviour.RimRadius) / (scene.RimRadius - WheelBehaviour.RimRadius), 0, 1)));
        // Four times a second the lit and unlit lamps change places; with an even count no two
        // neighbours are alike.
        var on = (int)(Age * 4);
        WheelRim.Draw(painter, scene.Bounds, middle.X, middle.Y, radius, half, count, 0.5f, number => (number + on) % 2 == 0);
    }

    private static void DrawMorning(SKCanvas canvas, SKSize size)
    {
        SKColor[] colors = [SKColor.Parse("#140A40"), SKColor.Parse("#3A1C84"), SKColor.Parse("#8A3A9E"), SKColor.Parse("#F07C84"), SKColor.Parse("#FFC888"), SKColor.Parse("#FFF0C0")];
        using (var air = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), colors, [0, 0.3f, 0.55f, 0.74f, 0.88f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(SKRect.Create(size), air);
        // The rays spread from a point just above the foot, where the sky is brightest.
        var middle = new SKPoint(size.Width / 2, size.Height * 0.94f);
        using var light = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(middle, size.Height,
                [SKColor.Parse("#FFF0C0").WithAlpha(0x70), SKColor.Parse("#FFC8A0").WithAlpha(0x38), SKColor.Parse("#C0A0FF").WithAlpha(0x18)],
                [0.2f, 0.5f, 1], SKShaderTileMode.Clamp),
        };
        for (var i = 0; i < 26; i++)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle);
            foreach (var side in (ReadOnlySpan<float>)[-0.24f, 0.24f])
            {
                var (sin, cos) = MathF.SinCos((i + side) / 26 * MathF.Tau);
                // Longer than the gradient's radius, so that the rays run on towards the sides in
                // its last, faintest colour.
                outline.LineTo(middle.X + (sin * size.Height * 1.4f), middle.Y - (cos * size.Height * 1.4f));
            }

            outline.Close();
            using var ray = outline.Detach();
            canvas.DrawPath(ray, light);
        }

        // A fixed seed gives the same stars whenever the sky is painted again at the same size.
        var chance = new Random(9);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 120; i++)
        {
            // The power draws the stars upwards: 0.5 becomes 0.33. Lower ones are also fainter, so
            // none stands out in the bright part.
            var high = MathF.Pow(chance.NextSingle(), 1.6f);
            star.Color = SKColors.White.WithAlpha((byte)(chance.Next(60, 220) * (1 - high)));
            canvas.DrawCircle(chance.NextSingle() * size.Width, high * size.Height * 0.8f, 0.6f + (chance.NextSingle() * 1.6f), star);
        }
    }

    /// <summary>From the prize down: soft, with a few threads of light and dust in it.</summary>
    private static void PaintTail(SKCanvas canvas, SKSize size, SKColor tint)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var light = new SKPaint
        {
            IsAntialias = true, MaskFilter = soft, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [tint.WithAlpha(0xE8), tint.WithAlpha(0xA8), tint.WithAlpha(0x10)], [0, 0.4f, 1], SKShaderTileMode.Clamp),
        };
        using var outline = new SKPathBuilder();
        // The margin leaves the blur room inside the picture. The body narrows from 88 wide at the
        // prize to 18 at the world.
        outline.MoveTo(16, 20);
        outline.LineTo(size.Width - 16, 20);
        outline.LineTo((size.Width / 2) + 9, size.Height);
        outline.LineTo((size.Width / 2) - 9, size.Height);
        outline.Close();
        using var body = outline.Detach();
        canvas.DrawPath(body, light);
        using var thread = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round,
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColors.White.WithAlpha(0xD0), SKColors.White.WithAlpha(0x80), SKColors.White.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp),
        };
        // The threads run closer together downwards, so they stay within the narrowing body.
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(-30, -7), (-12, -3), (8, 2), (27, 7)])
            canvas.DrawLine((size.Width / 2) + from, 34, (size.Width / 2) + to, size.Height, thread);
        // Seeded by the tint, so each tail has its own dust and keeps it when painted again.
        var chance = new Random(tint.Blue);
        using var dust = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 16; i++)
        {
            var y = chance.NextSingle() * 0.8f;
            dust.Color = SKColors.White.WithAlpha((byte)(220 * (1 - y)));
            // The dust narrows with the tail, from 35 to either side at the top to about 15 at the
            // lowest grains.
            canvas.DrawCircle((size.Width / 2) + ((chance.NextSingle() - 0.5f) * 70 * (1 - (y * 0.7f))), y * size.Height, 1 + (chance.NextSingle() * 2), dust);
        }
    }

    /// <summary>Where everything comes to be, in a page or in a wide window.</summary>
    /// <param name="PlaceOf">Of a prize by its number; the last one is the best's.</param>
    private sealed record Scene(SKRect Bounds, bool IsWide, float Size, SKPoint World, float Planet, SKPoint Rim, float RimRadius, Func<int, SKPoint> PlaceOf);
}
