/*
 * Plays the short effect of one hit as a function of time alone. Fall stores the place, colours,
 * seed, strength and start time; after that OnUpdate only asks for new pictures and Draw works out
 * the whole scene from the age of the blow, so no chip or piece keeps a position between frames.
 * Draw paints back to front: light, slab pieces, chips, flash, pickaxe. The outlines of pieces and
 * chips are built once by Piece and shared by the blows, while costly pictures go through the
 * painter's cache and are only moved, turned or scaled.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// What a blow does to the eye: the flash, the pickaxe that bounces back, the light on the ground around it, and chips that fly. All
/// of it begins in the frame of the tap and follows from the time alone.
/// </summary>
internal sealed class Blow : Graphic
{
    private const double Seconds = 0.55;
    private const float FlashSeconds = 0.16f;
    private const float PickaxeSeconds = 0.34f;
    private const float Gravity = 900;
    private const float Reach = 176;
    /// <summary>
    /// Half the width of the cached star, so that size / StarSize in DrawFlash turns a wanted
    /// radius into a scale.
    /// </summary>
    private const float StarSize = 128;
    private const string Pickaxe = "things/mine/pickaxe";

    private static readonly SKColor Flash = SKColor.Parse("#FFF6C8");

    /// <summary>
    /// Outlines about one unit wide around the origin, which DrawChips scales by 5 to 14.
    /// </summary>
    private static readonly SKPath[] ChipShapes =
    [
        Piece(-0.6f, -0.2f, 0.2f, -0.5f, 0.6f, 0.15f).Shape, Piece(-0.6f, -0.2f, 0.2f, -0.5f, 0.6f, 0.15f, -0.1f, 0.45f).Shape,
        Piece(-0.5f, -0.4f, 0.5f, -0.2f, 0.1f, 0.5f).Shape,
    ];

    /// <summary>How a slab breaks: the rectangle of each piece, its middle and its edge.</summary>
    private static readonly (Vector2 Corner, Vector2 Size, Vector2 Middle, SKPath Shape)[] Pieces =
    [
        Piece(0, 0, 50, 0, 60, 38, 34, 52, 0, 44), Piece(50, 0, 108, 0, 108, 30, 60, 38), Piece(108, 30, 108, 84, 72, 72, 60, 38),
        Piece(0, 44, 34, 52, 42, 84, 20, 128, 0, 128), Piece(34, 52, 60, 38, 72, 72, 42, 84), Piece(42, 84, 72, 72, 108, 84, 108, 128, 20, 128),
    ];

    /// <summary>
    /// Negative infinity means that no blow is running: the age is then infinite, and both OnUpdate
    /// and Draw do nothing.
    /// </summary>
    private double _start = double.NegativeInfinity;
    private SKColor[] _chips = [];
    private SKColor _shine;
    private int _seed;
    private float _strength;
    private string _slab = "";

    /// <summary>Its own rectangle is all that a blow makes the screen draw anew.</summary>
    public static SceneObject Create(Blow blow)
    {
        var made = new SceneObject("Blow", blow).Size(Reach * 2, Reach * 2).At(Anchor.BottomLeft);
        // With the pivot in the middle, the position set in Fall is the centre of the effect and
        // not a corner.
        made.Box.Pivot = new Vector2(0.5f);
        return made;
    }

    /// <param name="place">In the object that holds it.</param>
    /// <param name="slab">The ground that breaks with it; empty when a stone was hit.</param>
    public void Fall(Vector2 place, MineConfig look, string slab, bool isLast)
    {
        Box.Position = place;
        (_start, _slab, _seed, _strength) = (Time.UnscaledNow, slab, Luck.Dice.Next(1000), isLast && slab.Length == 0 ? 1.3f : 1);
        var (ground, rock, crystal) = (SKColor.Parse(look.GroundColor), SKColor.Parse(look.RockColor), SKColor.Parse(look.CrystalColor));
        // Picked by index modulo length in DrawChips, so neither list may be empty. Repeating a
        // colour makes it more frequent.
        _chips = slab.Length > 0 ? [ground, Darker(ground), ground, Darker(ground)] : [rock, crystal, rock, crystal, Darker(rock)];
        _shine = SKColor.Parse(look.ShineColor);
        MarkDirty();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Without this, an object enabled again within half a second would go on with the old
        // blow.
        _start = double.NegativeInfinity;
    }

    protected override void OnUpdate()
    {
        // One picture more, to clear the last one away.
        if (Time.UnscaledNow - _start < Seconds + 0.1)
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var age = (float)(Time.UnscaledNow - _start);
        // Also ends the method before the first Fall, while _chips is still empty and could not be
        // indexed.
        if (age is < 0 or >= (float)Seconds)
            return;
        var opacity = painter.Opacity;
        var (x, y) = (bounds.MidX, bounds.MidY);
        DrawLight(painter, x, y, age, opacity);
        if (_slab.Length > 0)
            DrawSlab(painter, x, y, age, opacity);
        DrawChips(painter, x, y, age, opacity);
        DrawFlash(painter, x, y, age, opacity);
        DrawPickaxe(painter, x, y, age, opacity);
        painter.Opacity = opacity;
    }

    /// <summary>
    /// Channels shrink by different factors, which shifts the hue a little: (200, 100, 50) becomes
    /// (120, 55, 32). The result is opaque whatever the alpha of the input.
    /// </summary>
    private static SKColor Darker(SKColor color) => new((byte)(color.Red * 0.6f), (byte)(color.Green * 0.55f), (byte)(color.Blue * 0.65f));

    private void DrawLight(Painter painter, float x, float y, float age, float opacity)
    {
        // Squaring makes the light drop quickly at first: halfway through, a quarter of its
        // starting opacity is left.
        painter.Opacity = opacity * 0.55f * MathF.Pow(1 - (age / (float)Seconds), 2);
        var reach = 120 * _strength;
        // The colour belongs in the key because it is baked into the cached picture; a key of text
        // alone would show the first colour for every later one.
        painter.Cached(("Light of a blow", _shine), new SKRect(x - reach, y - reach, x + reach, y + reach), (canvas, size) =>
        {
            var middle = new SKPoint(size.Width / 2, size.Height / 2);
            using var light = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(middle, size.Width / 2,
                    [_shine.WithAlpha(0xD0), _shine.WithAlpha(0x50), _shine.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp),
            };
            canvas.DrawRect(SKRect.Create(size), light);
        });
    }

    /// <summary>The slab bursts into pieces that sink into the pit.</summary>
    private void DrawSlab(Painter painter, float x, float y, float age, float opacity)
    {
        const float seconds = 0.42f;
        // Without a picture the slab is left out of this frame only; the next one asks again.
        if (age >= seconds || PictureStore.Current.Get(_slab, 134 * painter.Scale) is not { } picture)
            return;
        var at = age / seconds;
        // Stays at full opacity until about 55 percent of the time, then fades to nothing.
        painter.Opacity = opacity * Math.Min(1, (1 - at) * 2.2f);
        for (var i = 0; i < Pieces.Length; i++)
        {
            var (corner, size, middle, shape) = Pieces[i];
            // (54, 55) is the middle of a cell of 108 by 110, so pieces move outwards from there.
            // The root makes them start fast and slow down.
            var away = (middle - new Vector2(54, 55)) * 0.75f * MathF.Sqrt(at);
            // The last two terms lift a piece by about 4 at a fifth of the time, then let it sink
            // to 74 below its place.
            var (px, py) = (x - 54 + middle.X + away.X, y - 55 + middle.Y + away.Y - (46 * at) + (120 * at * at));
            var place = SKRect.Create(px + corner.X - middle.X, py + corner.Y - middle.Y, size.X, size.Y);
            using (new Posed(painter.Canvas, px, py, (Spread(i, 0.618f) - 0.5f) * 90 * at, 1 - (0.45f * at)))
            {
                painter.Cached((nameof(Blow), picture.UniqueId, i), place, (canvas, _) =>
                {
                    // Moves the piece's corner to the origin of its own small picture. The clip
                    // and the slab are then both in slab coordinates, so the piece shows just its
                    // part of the ground.
                    canvas.Translate(-corner.X, -corner.Y);
                    canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
                    canvas.DrawImage(picture, PaintedThing.PlaceOf(_slab), Sampling.Small);
                });
            }
        }
    }

    private void DrawChips(Painter painter, float x, float y, float age, float opacity)
    {
        // 15 chips, or 19 for the strong blow, since 19.5 is cut off. Each gets its own slice of a
        // fan reaching 135 degrees to either side of straight up, and a spread within that slice.
        var count = (int)(15 * _strength);
        // Full until 0.2 seconds before the end, then down to zero exactly when Draw stops.
        painter.Opacity = opacity * Math.Clamp((float)(Seconds - age) / 0.2f, 0, 1);
        var canvas = painter.Canvas;
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            // Most of them upwards, as if out of a hole.
            var angle = (-0.5f + ((i + Spread(i, 0.414f)) / count)) * 1.5f * MathF.PI;
            var speed = (170 + (250 * Spread(i, 0.618f))) * _strength;
            var (sin, cos) = MathF.SinCos(angle);
            // Position of a thrown body, straight from the age. A chip thrown straight up at 300
            // stands 60 - 18 = 42 above the centre after 0.2 seconds.
            var (px, py) = (x + (sin * speed * age), y - (cos * speed * age) + (Gravity * age * age / 2));
            var size = 5 + (9 * Spread(i, 0.732f));
            var color = _chips[i % _chips.Length];
            // The path goes directly to the canvas, so the painter's opacity has to be put into
            // the paint by hand.
            paint.Color = color.WithAlpha((byte)(255 * painter.Opacity));
            canvas.Save();
            canvas.Translate(px, py);
            // Turning after the move and before the scaling spins the chip around its own middle.
            // The rate lies within 450 degrees a second either way, and i * 47 gives neighbours
            // different starting angles.
            canvas.RotateDegrees((age * 900 * (Spread(i, 0.236f) - 0.5f)) + (i * 47));
            canvas.Scale(size);
            canvas.DrawPath(ChipShapes[i % ChipShapes.Length], paint);
            canvas.Restore();
        }
    }

    private void DrawFlash(Painter painter, float x, float y, float age, float opacity)
    {
        if (age >= FlashSeconds)
            return;
        var at = age / FlashSeconds;
        painter.Opacity = opacity * (1 - (at * at));
        // Grows from 54 to 110 over ground and from 70 to 126 over stone, before strength. The
        // largest, 126 * 1.3 = 164, still fits within Reach.
        var size = ((_slab.Length > 0 ? 54 : 70) + (56 * MathF.Sqrt(at))) * _strength;
        // Drawn once and only stretched: a size of its own for each frame would be drawn anew each time.
        using (new Posed(painter.Canvas, x, y, _seed % 60, size / StarSize))
            painter.Cached("Flash of a blow", new SKRect(x - StarSize, y - StarSize, x + StarSize, y + StarSize), DrawStar);
    }

    /// <summary>It lands with the tap, bounces back and is gone.</summary>
    private void DrawPickaxe(Painter painter, float x, float y, float age, float opacity)
    {
        if (age >= PickaxeSeconds || PictureStore.Current.Get(Pickaxe, 220 * painter.Scale) is not { } picture)
            return;
        var at = age / PickaxeSeconds;
        painter.Opacity = opacity * Math.Clamp((1 - at) * 3, 0, 1);
        // Reaches 1 at two thirds of the time and stays there. The fade above begins at that same
        // moment, so the pickaxe vanishes only after its bounce is complete.
        var back = MathF.Sin(Math.Min(1, at * 1.5f) * MathF.PI / 2);
        var place = PaintedThing.PlaceOf(Pickaxe);
        place.Offset(x + (8 * back), y - (16 * back));
        // Turns around a point to the lower right of the hit, so the pickaxe swings back instead
        // of spinning on the spot.
        using (new Posed(painter.Canvas, x + 130, y + 60, 24 * back, 0.88f))
            painter.Picture(picture, place);
    }

    private static void DrawStar(SKCanvas canvas, SKSize size)
    {
        var (middle, reach) = (size.Width / 2, size.Width / 2);
        using var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint(middle, middle), reach * 0.62f,
                [SKColors.White, Flash.WithAlpha(0xC0), Flash.WithAlpha(0)], [0.1f, 0.4f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), glow);
        using var ray = new SKPaint { IsAntialias = true, Color = Flash };
        for (var i = 0; i < 13; i++)
        {
            // Thirteen uneven directions. The irregularity comes from sines of the index and not
            // from chance, so the star looks the same whenever the cache has to draw it again.
            var (sin, cos) = MathF.SinCos((i + (0.3f * MathF.Sin(i * 5))) / 13 * MathF.Tau);
            var (longest, half) = (reach * (0.55f + (0.45f * MathF.Abs(MathF.Sin(i * 2.3f)))), reach * 0.05f);
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle + (cos * longest), middle + (sin * longest));
            // This point and the next lie at right angles to the ray on both sides of the middle,
            // forming the base of a thin triangle.
            outline.LineTo(middle - (sin * half), middle + (cos * half));
            outline.LineTo(middle + (sin * half), middle - (cos * half));
            outline.Close();
            using var path = outline.Detach();
            canvas.DrawPath(path, ray);
        }
    }

    private float Spread(int index, float step) => ((index + 1 + _seed) * step) % 1;

    /// <summary>
    /// Takes x and y by turns, so the count must be even. The first piece of the slab gives corner
    /// (0, 0), size (60, 52) and middle (30, 26). The path is not disposed here because the static
    /// tables keep it.
    /// </summary>
    private static (Vector2 Corner, Vector2 Size, Vector2 Middle, SKPath Shape) Piece(params ReadOnlySpan<float> corners)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < corners.Length; i += 2)
        {
            if (i == 0)
                outline.MoveTo(corners[i], corners[i + 1]);
            else
                outline.LineTo(corners[i], corners[i + 1]);
        }

        outline.Close();
        var shape = outline.Detach();
        var around = shape.Bounds;
        return (new Vector2(around.Left, around.Top), new Vector2(around.Width, around.Height), new Vector2(around.MidX, around.MidY), shape);
    }

    /// <summary>Turns and stretches what is drawn around a point, until it is disposed of.</summary>
    private readonly struct Posed : IDisposable
    {
        private readonly SKCanvas _canvas;

        /// <summary>
        /// Saves the canvas here and restores it in Dispose, so it belongs in a using statement;
        /// otherwise the pose would carry over to whatever is drawn next.
        /// </summary>
        public Posed(SKCanvas canvas, float x, float y, float degrees, float scale)
        {
            _canvas = canvas;
            canvas.Save();
            canvas.RotateDegrees(degrees, x, y);
            canvas.Scale(scale, scale, x, y);
        }

        public void Dispose() => _canvas.Restore();
    }
}
