/*
 * Paints guild landscapes from palettes of colour strings, either as scene objects for a page or
 * directly as a small view behind an emblem. `Of` picks the palette for an emblem, while the named
 * ones are used directly. Hills and views go through `DrawPainted`, which fetches three shared
 * pictures and caches the result, and `DrawHills` then colours and lays them. The sky needs no
 * pictures and is drawn and cached by itself on a page, but together with the hills in a view.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The countries that guilds live in: sky, wooded hills and a meadow, at any size. The land is painted from light to dark only and takes its
/// colours from here. Each is drawn once into a layer.
/// </summary>
internal sealed record GuildLand(string Name, string[] Sky, string Ray, string Far, string Tree, string Near, string Grass, bool HasStars = true)
{
    private const float BlurOfVeils = 3;

    /// <summary>
    /// Sky colours run from top to bottom. The last one also serves as the air that tints the hills
    /// and flowers, so changing it shifts more than the sky.
    /// </summary>
    public static readonly GuildLand Dusk = new("dusk", ["#16104E", "#2E2480", "#5A46A6", "#9068B4"], "#FFE0A8", "#7F62BC", "#5A489C", "#58B07C", "#2F7F68");
    public static readonly GuildLand Dawn = new("dawn", ["#3A3A8C", "#6C6CB4", "#B49CC0", "#F0C4A4"], "#FFE8B8", "#8A68B8", "#684CA0", "#58B07C", "#2F8468", false);
    public static readonly GuildLand Evening = new("evening", ["#1A1458", "#332886", "#6450A4", "#A07CB8"], "#FFE0B0", "#8A64BC", "#6A4CA0", "#58B47C", "#308468");
    public static readonly GuildLand Night = new("night", ["#160E46", "#2C2480", "#5A44A8", "#B070B8"], "#FFE0A8", "#6A54AC", "#4A3E90", "#4FA878", "#286C60");

    /// <summary>What an emblem's ground makes of the land behind it, by its picture.</summary>
    private static readonly Dictionary<string, GuildLand> ByGround = new()
    {
        ["emblem ground dawn"] = new("ground dawn", ["#8A6AD0", "#D88CC8", "#FFC0A0"], "#FFE8C8", "#9A5CA0", "#7A4890", "#B8688C", "#70407C"),
        ["emblem ground sea"] = new("ground sea", ["#3C7CD8", "#7CC4F4", "#CCF0F4"], "#FFFFFF", "#4A7CC0", "#3868AC", "#48A8A0", "#2A7890"),
        ["emblem ground meadow"] = new("ground meadow", ["#2C8A78", "#74C890", "#D4F0A0"], "#F4FFC8", "#3C9070", "#2A7860", "#4CA85C", "#2C7850", false),
        ["emblem ground violet"] = new("ground violet", ["#5A40B0", "#9C78E0", "#E0C0F8"], "#F4E8FF", "#7454B8", "#583C9C", "#7C60C0", "#4C3890"),
        ["emblem ground amber"] = new("ground amber", ["#D88438", "#F8C060", "#FFF0A8"], "#FFF8D0", "#C07840", "#A05C38", "#B08C48", "#806038", false),
        ["emblem ground night"] = new("ground night", ["#141440", "#2C2C7C", "#5050A8"], "#A8B4FF", "#30306C", "#242458", "#34508C", "#203868"),
        ["emblem ground lava"] = new("ground lava", ["#801C48", "#D84850", "#FF9C70"], "#FFC890", "#7C2850", "#601C44", "#8C3C54", "#5C2448"),
        ["emblem ground aurora"] = new("ground aurora", ["#1C2868", "#2090A0", "#88ECA8"], "#C8FFE0", "#286C88", "#1C5070", "#348C80", "#1E5C68"),
    };

    /// <summary>
    /// Has to stand below `ByGround`: static fields are initialised in the order of the text, and
    /// further up the table would still be null.
    /// </summary>
    private static readonly GuildLand Plain = ByGround["emblem ground sea"];

    /// <summary>Of the painted land in units: its width, and where the nearer hill's top lies in its pictures.</summary>
    private const float PaintedWidth = 760;
    /// <summary>
    /// Both distances are measured at the painted width and grow with the scale, so they belong to
    /// these pictures and change with them.
    /// </summary>
    private const float HillsAbove = 190;
    private const float MeadowAbove = 40;

    /// <summary>Flowers grow only in its upper corners, in beds of this size; without one they grow everywhere.</summary>
    public SKSize? FlowerBed { get; init; }

    /// <summary>
    /// The order counts: `DrawHills` takes hills, meadow and flowers by index, and the cache key
    /// reads three entries.
    /// </summary>
    private static readonly string[] Paintings = ["things/guilds/hills", "things/guilds/meadow", "things/guilds/flowers"];

    /// <summary>
    /// Where no picture name is found, or the table lacks it, `Plain` answers, so the result is
    /// never null.
    /// </summary>
    public static GuildLand Of(GuildEmblemModel? emblem) =>
        ByGround.GetValueOrDefault(GameManager.Items.TryGetTemplateById(emblem?.B)?.Graphic ?? "", Plain);

    /// <summary>A place as wide as the screen, its land along the lower edge.</summary>
    /// <param name="grass">From the nearer hill's top down to the lower edge.</param>
    /// <param name="lamp">What lights it from behind the hills.</param>
    public SceneObject Place(float height, float grass, SceneObject? lamp = null) => new SceneObject("Land", new Mask())
    {
        new SceneObject("Sky", new Mask(), new Drawing((painter, bounds) => painter.Cached((nameof(GuildLand), Name, "sky"), bounds, DrawSky)) { CatchesPointer = false })
        {
            // Without a lamp an empty object fills the place, as the sky's child may not be null.
            lamp ?? new SceneObject("Dark"),
        }.Fill(0, 0, 0, grass),
        Hills(grass).Fill(),
    }.Size(0, height);

    /// <summary>The land alone, before another sky.</summary>
    public SceneObject Hills(float grass) => new("Hills", new Drawing((painter, bounds) => DrawPainted(painter, bounds, (nameof(GuildLand), Name, grass), PaintedWidth,
        (canvas, size, land) => DrawHills(canvas, size, land, grass, Math.Max(1, size.Width / PaintedWidth)))) { CatchesPointer = false });

    /// <summary>The same in small behind an emblem, fading to the right into what it lies on.</summary>
    /// <param name="light">The emblem's middle.</param>
    public void DrawView(Painter painter, SKRect bounds, SKPoint light) => DrawPainted(painter, bounds, (nameof(DrawView), Name), bounds.Width * 1.2f, (canvas, size, land) =>
    {
        // A layer of its own is needed because the fade at the end erases by alpha. Without it,
        // whatever already lies on the canvas would be erased too.
        canvas.SaveLayer();
        DrawSky(canvas, size);
        using (var ray = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(light, size.Width, [SKColor.Parse(Ray).WithAlpha(0xA0),
            SKColor.Parse(Ray).WithAlpha(0)], SKShaderTileMode.Clamp) })
        {
            for (var i = 0; i < 16; i++)
            {
                // Sixteen beams stand 22.5 degrees apart. Each is about 10 degrees wide, and the
                // first is turned by a quarter of a step, about 5.6 degrees.
                using var beam = Fan(light, size.Width, (i + 0.25f) / 16, 0.014f);
                canvas.DrawPath(beam, ray);
            }
        }

        // The scale matches the width requested from `DrawPainted`, and the two have to change
        // together. A view 380 wide asks for pictures of 456, which is a scale of 0.6, and a tenth
        // of the view's width hangs over at either side.
        DrawHills(canvas, size, land, size.Height * 0.3f, size.Width * 1.2f / PaintedWidth);
        // `DstIn` keeps what is drawn in proportion to this paint's alpha: all of it up to 62
        // percent of the width, half at 81 percent, nothing at the right edge.
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = SKShader.CreateLinearGradient(new SKPoint(size.Width * 0.62f, 0), new SKPoint(size.Width, 0),
            [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp) };
        canvas.DrawRect(SKRect.Create(size), fade);
        canvas.Restore();
    });

    private static SKPath Fan(SKPoint from, float reach, float turn, float half)
    {
        // A triangle from the light outwards. `turn` and `half` are parts of a full turn; 0 points
        // right and, as y grows downwards, larger values go clockwise.
        using var outline = new SKPathBuilder();
        outline.MoveTo(from);
        foreach (var side in (ReadOnlySpan<float>)[-half, half])
        {
            var (sin, cos) = MathF.SinCos((turn + side) * MathF.Tau);
            outline.LineTo(from.X + (cos * reach), from.Y + (sin * reach));
        }

        outline.Close();
        return outline.Detach();
    }

    internal void DrawSky(SKCanvas canvas, SKSize size)
    {
        // Laid from back to front: the gradient first, then the stars, then the veils, which dim
        // the stars behind them.
        using (var sky = new SKPaint { Shader = Shades.Down(0, size.Height, Sky) })
            canvas.DrawAir(size, sky);
        if (HasStars)
            PaintedLand.DrawStars(canvas, size, 0.75f);
        canvas.DrawSoftly(SKRect.Create(size), BlurOfVeils, air => DrawVeils(air, size));
    }

    /// <summary>Veils of cloud to both sides, thinner towards their ends.</summary>
    private static void DrawVeils(SKCanvas canvas, SKSize size)
    {
        // A fixed seed gives the same clouds at each drawing. Adding or reordering calls to
        // `chance` moves all the veils that follow.
        var chance = new Random(5);
        using var veil = new SKPaint { IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(default, 100, [SKColors.White.WithAlpha(0x38), SKColors.White.WithAlpha(0x18), SKColors.White.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp) };
        // Skies up to 500 wide get no veils. Even numbers go left and odd ones right, and the
        // whole division by 3 makes five heights: veil 7 lies around 88 percent of the width and
        // 48 percent of the height.
        for (var i = 0; i < 15 && size.Width > 500; i++)
        {
            var (x, y) = ((i % 2 == 0 ? 0.1f : 0.88f) * size.Width, size.Height * (0.34f + (0.07f * (i / 3))));
            canvas.Save();
            canvas.Translate(x + (chance.Next(-90, 90)), y + chance.Next(-9, 9));
            // Flattens the circle of radius 100 to a streak reaching 80 to 180 sideways and 6 to
            // 13 up and down. It follows the translation, so that the offset itself isn't scaled.
            canvas.Scale(0.8f + chance.NextSingle(), 0.06f + (0.07f * chance.NextSingle()));
            canvas.DrawCircle(0, 0, 100, veil);
            canvas.Restore();
        }
    }

    /// <param name="width">Of the land's pictures on the screen.</param>
    private static void DrawPainted(Painter painter, SKRect bounds, object key, float width, Action<SKCanvas, SKSize, SKImage[]> draw)
    {
        if (painter.Again(key, bounds))
            return;
        var isFitting = true;
        var land = new SKImage[Paintings.Length];
        for (var i = 0; i < land.Length; i++)
        {
            // The width is asked for in real pixels. If one picture is missing, nothing is drawn
            // or cached, so that a later painting can try again.
            if (PictureStore.Current.Get(Paintings[i], width * painter.Scale, out var fits) is not { } picture)
                return;
            (land[i], isFitting) = (picture, isFitting && fits);
        }

        // Only fitting pictures are stored under the plain key, which `Again` asks for above.
        // Until then the pictures' ids are part of the key, so that a better picture replacing one
        // of them leads to a new drawing instead of the old blurred one.
        painter.Cached(isFitting ? key : (key, land[0].UniqueId, land[1].UniqueId, land[2].UniqueId), bounds, (canvas, size) => draw(canvas, size, land));
    }

    private void DrawHills(SKCanvas canvas, SKSize size, SKImage[] land, float grass, float scale)
    {
        var (air, sun) = (SKColor.Parse(Sky[^1]), SKColor.Parse(Ray.Length > 0 ? Ray : Sky[^1]));
        var (far, tree, near, dark) = (SKColor.Parse(Far), SKColor.Parse(Tree), SKColor.Parse(Near), SKColor.Parse(Grass));
        var top = size.Height - grass;
        // Each list runs from the picture's darkest grey to its lightest. The hills' light end
        // leans towards the air, which makes them look distant, while the meadow's leans towards
        // the sun.
        using var hills = FromDarkToLight([Shades.Mixed(tree, SKColors.Black, 0.45f), tree, far, Shades.Mixed(far, air, 0.45f), Shades.Mixed(air, sun, 0.3f)]);
        using var meadow = FromDarkToLight([Shades.Mixed(dark, SKColors.Black, 0.4f), dark, Shades.Mixed(dark, near, 0.6f), Shades.Mixed(near, sun, 0.12f), Shades.Mixed(near, sun, 0.6f)]);
        // Flowers keep their own colours: multiplying by a white with 30 percent of air only tints
        // them.
        using var flowers = SKColorFilter.CreateBlendMode(Shades.Mixed(SKColors.White, air, 0.3f), SKBlendMode.Modulate);
        Lay(land[0], HillsAbove, hills);
        Lay(land[1], MeadowAbove, meadow);
        // The clip is not undone in this method, so the flowers have to be laid last; hills or
        // meadow after it would be cut to the two beds as well.
        if (FlowerBed is { } bed)
        {
            using var beds = new SKPathBuilder();
            beds.AddRect(SKRect.Create(0, top, bed.Width, bed.Height));
            beds.AddRect(SKRect.Create(size.Width - bed.Width, top, bed.Width, bed.Height));
            using var both = beds.Detach();
            canvas.ClipPath(both);
        }

        Lay(land[2], MeadowAbove, flowers);

        void Lay(SKImage picture, float above, SKColorFilter light)
        {
            using var paint = new SKPaint { ColorFilter = light };
            // Centred, so that a surplus is cut equally at both sides. On a page 1140 wide the
            // scale is 1.5, and the hills' picture begins 285 above the grass line.
            var (width, height) = (PaintedWidth * scale, PaintedWidth * scale * picture.Height / picture.Width);
            canvas.DrawImage(picture, SKRect.Create((size.Width - width) / 2, top - (above * scale), width, height), Sampling.Small, paint);
        }
    }

    /// <summary>Gives a grey picture colours: the first to black, the last to white, the others evenly between.</summary>
    private static SKColorFilter FromDarkToLight(ReadOnlySpan<SKColor> colors)
    {
        var (red, green, blue, alpha) = (new byte[256], new byte[256], new byte[256], new byte[256]);
        for (var i = 0; i < 256; i++)
        {
            // Spreads the 256 greys over the gaps between the colours. With five colours, grey 100
            // gives about 1.57: the second colour mixed with 57 percent of the third.
            var at = i / 255f * (colors.Length - 1);
            // Grey 255 lands exactly on the last colour, which has no successor. The limit makes
            // it the end of the last gap instead of reading past the list, and requires at least
            // two colours.
            var from = Math.Min((int)at, colors.Length - 2);
            var color = Shades.Mixed(colors[from], colors[from + 1], at - from);
            (red[i], green[i], blue[i], alpha[i]) = (color.Red, color.Green, color.Blue, (byte)i);
        }

        // The alpha table maps each value to itself, so the picture's transparent parts stay as
        // they are.
        return SKColorFilter.CreateTable(alpha, red, green, blue);
    }
}
