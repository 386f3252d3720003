/*
 * Runs the show around a won prize on top of the wheel that was passed in. Follow first centers
 * the wheel, then moves, scales and shades it through Place; Paint draws the opened sky, the rim,
 * sparks and prize over it. Both sides meet in the wheel's box: DrawSky and DrawRim read its scale
 * and position back, so the drawing stays on the wheel while it moves. The wheel's ComingField
 * chooses the sky and its pictures, so StopAt must have set it before. As the prize flies off, the
 * same values run back, and Leave restores the wheel.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The sky that was won opens like a fan, those who live below it come to look, and the prize hangs in it. Meanwhile the world comes near,
/// and all other skies grow dark.
/// </summary>
internal sealed class WonSky(WheelBehaviour wheel) : PrizeShow
{
    /// <summary>So much larger the wheel is when it is near, and so far its middle has sunk.</summary>
    private const float Near = 1.92f;
    private const float Sunk = 298;

    /// <summary>
    /// Sizes in the sky are those of the wheel when it is fully near; DrawSky scales them down
    /// until then.
    /// </summary>
    private const float Planet = WheelBehaviour.PlanetRadius * Near;
    private const float Rim = 322 * Near;
    private const float HalfField = (float)WheelMotion.Field / 2;
    /// <summary>
    /// Degrees to each side of the top: the fan grows from 22.5, one field, to 51.
    /// </summary>
    private const float HalfOpen = 51;

    private const double SecondsToSettle = 0.1;
    private const double SecondsOfHop = 0.6;
    private const float Hop = 16 * Near;
    /// <summary>
    /// Equal to the radius at which WheelBehaviour lays its prizes by default, so that the prize
    /// starts from its place there.
    /// </summary>
    private const float PrizeOnWheel = 226;
    /// <summary>
    /// Seen from the middle of the bounds, downwards: 298 - 466 = -168, which is 466 above the
    /// sunken middle of the wheel.
    /// </summary>
    private const float PrizeInSky = Sunk - 466;
    private const float Largest = 286;
    private const int Sparks = 26;
    private const float SparksFly = 330;
    private const int Rays = 18;
    private const int Stars = 70;

    /// <summary>A second, of the lights on the rim.</summary>
    private const double LampSpeed = 1.6;

    private static readonly TextStyle Amount = Look.Floating with { Size = 96, Outline = 12, Shadow = 4, Color = SKColors.White };

    /// <summary>From the ground up, as the skies lie on the wheel.</summary>
    private static readonly SKColor[][] Skies =
    [
        Colors("#FFD69A", "#F0704A", "#8A2444", "#3C1036"), Colors("#E8FFF0", "#7AD0C4", "#2A7AA8", "#14386A"),
        Colors("#E4FFC4", "#6AC48A", "#1F7468", "#0F4048"), Colors("#FFF0B8", "#FF9A86", "#A848A8", "#40206E"),
        Colors("#E8ECFF", "#98A8F4", "#4A5CC0", "#24347E"), Colors("#FFEEC8", "#A4CCE4", "#3A7ABA", "#1A407A"),
        Colors("#FFFFFF", "#AADCF0", "#3A8AB8", "#184474"), Colors("#FFD8E0", "#C890E0", "#5A4ABA", "#262474"),
    ];

    /// <summary>
    /// Lets the sound play once in a show; Begin clears it for the next.
    /// </summary>
    private bool _hasSounded;

    /// <summary>How far above the wheel's middle the counters are.</summary>
    public float Counters { get; set; }

    private protected override double SecondsToCome => 0.75;

    private protected override double SecondsOfRest => 1.6;

    private protected override void Begin() => _hasSounded = false;

    private protected override void Follow()
    {
        // It comes to rest in the middle of the field, which nobody sees.
        if (Age < SecondsToSettle + 0.1)
            wheel.Center((float)Math.Clamp(Time.UnscaledDelta / Math.Max(Time.UnscaledDelta, SecondsToSettle - Age), 0, 1));
        // Comes near after the settling and goes back while the prize flies; the product keeps
        // both in one number from 0 to 1.
        Place(Out(Share(SecondsToSettle, 0.5)) * (1 - Out(Flown)));
        if (_hasSounded || Age < 0.35)
            return;
        _hasSounded = true;
        AudioManagerBehaviour.PlayRewardClip();
    }

    /// <summary>
    /// Exactly 0 is needed: with any shade left, the wheel keeps its lamps dark and neither drifts
    /// nor shows its gloss.
    /// </summary>
    private protected override void Leave() => Place(0);

    private protected override float PrizeSize => Largest;

    private protected override IEnumerable<(string Id, float Size)> Pictures => [(Land, WidthOf(Land)), (Life, WidthOf(Life)), .. PaintedGlobe.Pictures(Planet)];

    /// <summary>
    /// These go through the same methods as DrawSky, with land and life at their final height, so
    /// both use the same cache keys.
    /// </summary>
    private protected override Action<Painter, SKRect>[] Parts =>
    [
        (painter, _) => PutSky(painter), (painter, _) => PaintedGlobe.Draw(painter, 0, 0, Planet, wheel.ComingTurn),
        (painter, _) => Put(painter, Land, 0), (painter, _) => Put(painter, Life, 0),
    ];

    private int Field => wheel.ComingField;

    /// <summary>
    /// Fields count from 0, the pictures from 1.
    /// </summary>
    private string Land => $"things/wheel/land-{Field + 1}";

    private string Life => $"things/wheel/life-{Field + 1}";

    private protected override void Paint(Painter painter, SKRect bounds)
    {
        // Until the wheel has settled it is seen itself; drawn earlier, the sky would stand still
        // over a disc that still moves.
        if (Age > SecondsToSettle)
        {
            DrawSky(painter, bounds);
            DrawRim(painter, bounds);
        }

        DrawSparks(painter, bounds);
        // Squared, the flight starts slowly. The jump ends at 0.65, which is when the sway below
        // begins to grow.
        var (jump, flown) = (Share(0.2, 0.45), Flown * Flown);
        var sway = MathF.Sin((float)(Age * 2.2)) * Share(0.65, 0.4) * (1 - Flown);
        DrawPrize(painter, Items[0], bounds.MidX, bounds.MidY + Mix(Mix(-PrizeOnWheel, PrizeInSky, Out(jump)), -Counters, flown), Largest,
            Mix(0.25f, 1, Curves.Spring(jump)) * (1 - (0.85f * flown)), Amount, 132, Curves.Spring(Share(0.35, 0.3)) * (Age < 0.35 ? 0 : 1),
            Out(Share(0.2, 0.7)), 2 * sway);
    }

    /// <summary>
    /// Halfway, at 0.5, the wheel is 1.46 times as large and 149 units lower. The box counts
    /// upwards and the canvas downwards, which is why the drawing subtracts the position.
    /// </summary>
    private void Place(float nearness)
    {
        wheel.Shade = nearness;
        wheel.Box.Scale = new Vector2(1 + ((Near - 1) * nearness));
        wheel.Box.Position = new Vector2(0, -Sunk * nearness);
    }

    private void DrawSky(Painter painter, SKRect bounds)
    {
        var open = Out(Share(0.12, 0.42)) * (1 - Out(Flown));
        var half = Mix(HalfField, HalfOpen, open);
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(bounds.MidX, bounds.MidY - wheel.Box.Position.Y);
        // Everything is kept at the size at which it is looked at longest.
        canvas.Scale(wheel.Box.Scale.X / Near);
        canvas.Save();
        // Fully open it needs no clip, as PaintSky has already cut the kept picture to the same 51
        // degrees.
        if (open < 1)
        {
            using var fan = Fan(half);
            canvas.ClipPath(fan, SKClipOperation.Intersect, antialias: true);
        }

        PutSky(painter);
        canvas.Restore();
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            canvas.Save();
            canvas.RotateDegrees(half * side);
            // Mirrors the left spoke, so that one kept picture serves both and its shadow falls
            // outwards on either side.
            canvas.Scale(side, 1);
            painter.Cached((nameof(WonSky), "spoke"), SKRect.Create(-8, -Rim, 40, Rim - Planet), PaintSpoke);
            canvas.Restore();
        }

        // They come up behind the horizon.
        var up = (1 - open) * 90;
        // The absolute sine over one full turn makes two hops of 0.3 seconds, highest at ages 0.5
        // and 0.8. Only the life hops; the land stays.
        var hop = Age is > 0.35 and < 0.35 + SecondsOfHop ? Hop * MathF.Abs(MathF.Sin((float)((Age - 0.35) / SecondsOfHop * Math.Tau))) : 0;
        Put(painter, Land, up);
        Put(painter, Life, up - hop);
        // Has to come after land and life, since it hides what is still below the horizon, and the
        // sky's lower edge.
        PaintedGlobe.Draw(painter, 0, 0, Planet, wheel.ComingTurn);
        canvas.Restore();
    }

    private void PutSky(Painter painter)
    {
        var (sin, cos) = MathF.SinCos(HalfOpen * MathF.PI / 180);
        // Reaches a tenth lower than the points where the fan's sides meet the globe, so that no
        // gap shows there.
        painter.Cached((nameof(WonSky), Field), SKRect.Create(-Rim * sin, -Rim, 2 * Rim * sin, Rim - (Planet * cos * 0.9f)),
            (target, size) => PaintSky(target, size, Skies[Field]));
    }

    private static float WidthOf(string id) => PaintedThing.PlaceOf(id).Width * Near;

    private static void Put(Painter painter, string id, float down)
    {
        var place = PaintedThing.PlaceOf(id);
        painter.Picture(PictureStore.Current.Get(id, Math.Max(place.Width, place.Height) * Near * painter.Scale),
            SKRect.Create(place.Left * Near, (place.Top * Near) + down, place.Width * Near, place.Height * Near));
    }

    /// <summary>Lights run from the pin down both sides.</summary>
    private void DrawRim(Painter painter, SKRect bounds)
    {
        var scale = wheel.Box.Scale.X;
        // Adding 4 keeps the number positive before the remainder: the outermost lamp, 6, takes
        // off 1.5. A negative remainder would always count as lit. Each lamp follows its upper
        // neighbour by 0.25 / 1.6, about 0.16 seconds.
        WheelRim.Draw(painter, bounds, bounds.MidX, bounds.MidY - wheel.Box.Position.Y, WheelBehaviour.RimRadius * scale, 15 * scale,
            WheelBehaviour.Lamps, 0, number => ((Age * LampSpeed) - (Math.Abs(number) * 0.25) + 4) % 1 < 0.5);
    }

    private void DrawSparks(Painter painter, SKRect bounds)
    {
        var age = (Age - 0.35) / 1.6;
        if (age is <= 0 or >= 1)
            return;
        for (var i = 0; i < Sparks; i++)
        {
            // The golden angle in radians, which spreads any number of sparks without visible
            // spokes.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // Distances vary from 0.45 to 1 of the full flight, which is over at age 0.45; after
            // that the sparks only sink and fade.
            var far = SparksFly * (0.45f + (0.55f * (i * 0.618f % 1))) * Out((float)Math.Min(1, age * 2.2));
            var light = (1 - (float)age) * (0.6f + (0.4f * MathF.Sin((float)(Age * 9) + i)));
            Sparkle.Star(painter, bounds.MidX + (sin * far), bounds.MidY + PrizeInSky - (cos * far) + (40 * (float)(age * age)),
                (6 + (i * 7 % 15)) * light, i % 3 == 0 ? SKColor.Parse("#FFE9A0") : SKColors.White);
        }
    }

    /// <summary>
    /// Angles count clockwise from the right, so -90 is the top. The caller disposes of the path.
    /// </summary>
    private static SKPath Fan(float half)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        outline.ArcTo(new SKRect(-Rim, -Rim, Rim, Rim), -90 - half, 2 * half, false);
        outline.Close();
        return outline.Detach();
    }

    private static void PaintSky(SKCanvas canvas, SKSize size, SKColor[] colors)
    {
        // Puts zero at the wheel's middle, which lies below the picture's lower edge, because the
        // picture begins a whole Rim above it.
        canvas.Translate(size.Width / 2, Rim);
        using var fan = Fan(HalfOpen);
        canvas.ClipPath(fan, SKClipOperation.Intersect, antialias: true);
        using (var air = new SKPaint { Shader = SKShader.CreateRadialGradient(default, Rim, colors, [0.34f, 0.52f, 0.76f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawCircle(0, 0, Rim, air);
        using var light = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(default, Rim,
                [colors[0].WithAlpha(0x78), colors[0].WithAlpha(0x38), colors[0].WithAlpha(0x20)], [0.33f, 0.6f, 1], SKShaderTileMode.Clamp),
        };
        for (var i = 0; i < Rays; i++)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(0, 0);
            foreach (var side in (ReadOnlySpan<float>)[-0.25f, 0.25f])
            {
                // Each ray fills half of its 6.4 degrees. All 18 span about 115, more than the
                // fan's 102, so the clip cuts the outer ones and no side stays bare.
                var (sin, cos) = MathF.SinCos((i + side - (Rays / 2f) + 0.5f) * 6.4f * MathF.PI / 180);
                outline.LineTo(sin * Rim * 1.1f, -cos * Rim * 1.1f);
            }

            outline.Close();
            using var ray = outline.Detach();
            canvas.DrawPath(ray, light);
        }

        var chance = new Random(7);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < Stars; i++)
        {
            var (sin, cos) = MathF.SinCos((chance.NextSingle() - 0.5f) * 2 * HalfOpen * MathF.PI / 180);
            // The power crowds the stars towards the rim: a draw of 0.5 gives 0.82 of it, and none
            // comes nearer than half.
            var far = Rim * (1 - (0.5f * MathF.Pow(chance.NextSingle(), 1.5f)));
            star.Color = SKColors.White.WithAlpha((byte)chance.Next(70, 240));
            canvas.DrawCircle(sin * far, -cos * far, 0.8f + (chance.NextSingle() * 2.4f), star);
        }
    }

    /// <summary>Its soft shadow falls on the neighbour.</summary>
    private static void PaintSpoke(SKCanvas canvas, SKSize size)
    {
        // The spoke's line is at 8 here, as its place begins at -8; the shade starts there and the
        // edge covers its beginning.
        using var shade = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new SKPoint(8, 0), new SKPoint(40, 0),
                [new SKColor(0x14, 0x06, 0x34, 0x90), new SKColor(0x14, 0x06, 0x34, 0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(8, 0, 32, size.Height), shade);
        using var edge = new SKPaint { Color = SKColor.Parse("#5A2A1E") };
        canvas.DrawRect(SKRect.Create(1, 0, 14, size.Height), edge);
        using var gold = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new SKPoint(3, 0), new SKPoint(13, 0),
                [SKColor.Parse("#FFE08A"), SKColor.Parse("#FFB43C"), SKColor.Parse("#D8801E")], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(3, 0, 10, size.Height), gold);
    }

    /// <summary>
    /// A sky needs exactly four, one for each stop of the gradient in PaintSky.
    /// </summary>
    private static SKColor[] Colors(params string[] colors) => Array.ConvertAll(colors, SKColor.Parse);
}
