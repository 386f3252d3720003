/*
 * Builds the backdrop of a guild's page from objects made once per instance, and fits it to the
 * page's measures. Create stacks them from the sky to the firelight; Place then sizes and moves
 * what depends on the page, and has to run again when the measures or the width change. At rest it
 * gives things their true size. In motion it only scales or moves boxes that were sized before, so
 * the bounds under which pictures are cached stay the same. A call with isMoving false must come
 * first, since moon and land start one unit wide.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The clearing where a guild lives: a low moon, two old trees in its light, and grass that leads down into the night.</summary>
internal sealed class GuildClearing
{
    /// <summary>Of the moon's square that is moon; the rest is its light.</summary>
    private const float MoonShare = 0.6f;
    /// <summary>
    /// The moon's radius as a share of the emblem. Place doubles it and divides by MoonShare to get
    /// the square: an emblem of 200 gives a square of 480 with a moon 288 across.
    /// </summary>
    private const float OfEmblem = 0.72f;
    private const float TreeWidth = 490;
    private const float TreeHeight = 577;
    /// <summary>
    /// Of the tree's picture the lowest 13 percent are cut off, so about 502 of 577 units are
    /// painted.
    /// </summary>
    private const float CrownShare = 0.87f;
    private const float GrassHeight = 640;
    private const float LandHeight = 900;

    /// <summary>Below this there is nothing painted any more.</summary>
    private const float GrassShown = 300;
    private const float SkyHeight = 780;

    /// <summary>They stand nearer than all that one looks at.</summary>
    private const float BlurOfTrees = 1;
    private const string Tree = "things/guilds/tree";

    private static readonly GuildLand Land =
        new("clearing", ["#3A2C80", "#5C4AA0", "#8468B0", "#C094B8"], "#FFE8B8", "#8C68B4", "#62489C", "#62B07C", "#2F7F68") { FlowerBed = new(80, 150) };
    private static readonly SKColor Night = SKColor.Parse("#241857");
    private static readonly SKColor Moonlight = SKColor.Parse("#FFE7AE");

    private readonly SceneObject _moon = new SceneObject("Moon",
        new Drawing(static (painter, bounds) => painter.Cached("Guild's moon", bounds, DrawMoon)) { CatchesPointer = false }).Size(1, 1);
    private readonly SceneObject _land = Land.Hills(GrassHeight).Size(1, LandHeight);
    private readonly SceneObject _left = TreeAt(isLeft: true);
    private readonly SceneObject _right = TreeAt(isLeft: false);
    private readonly SceneObject _dusk = new("Dusk", new Panel(new PanelStyle { Fill = Night.WithAlpha(0), FillBottom = Night }) { CatchesPointer = false });
    private readonly SceneObject _night = new("Night", new Panel(Night) { CatchesPointer = false });
    private readonly SceneObject _glow = new Glow(SKColor.Parse("#FFBE50")).Create(270, LampLife.Flickers, 0.42f, "Firelight");

    /// <summary>It reaches up behind the top bar. Over something solid nobody needs to draw the world below it.</summary>
    public SceneObject Create() => new("Clearing", new Panel(Night) { CatchesPointer = false })
    {
        // Order is depth: the night comes after land and trees to cover them, and the glow comes
        // last so that the night doesn't cover it.
        new SceneObject("Sky", new Drawing(static (painter, bounds) => painter.Cached("Guild's sky", bounds, Land.DrawSky)) { CatchesPointer = false }).FillTop(SkyHeight),
        _moon, _land, _left, _right, _dusk, _night, _glow,
    };

    /// <param name="isMoving">All of it is drawn anew at the size at which it comes to rest.</param>
    public void Place(GuildMeasures page, float width, bool isMoving)
    {
        // The page's measures count from below the top bar, but the clearing begins behind it, so
        // the bar's height is added to them.
        const float above = Look.TopBarHeight;
        Fit(_moon, page.Emblem * OfEmblem * 2 / MoonShare, 1);
        _moon.Put(0, above + page.EmblemMiddle + 22);
        // Around a fire further down there is more grass.
        var grass = Math.Max(1, (page.Foot + 50 - page.Meadow) / GrassShown);
        // Only the width grows with the grass. Meadow 400 and Foot 800 give (800 + 50 - 400) / 300
        // = 1.5, so the land becomes half again as wide as the page.
        if (!isMoving)
            _land.Size(width * grass, LandHeight);
        // With the pivot on the top edge, the box starts 900 - 640 = 260 above the meadow line, so
        // the 640 units given to Hills begin right at that line.
        _land.PivotAt(0.5f, 1).Put(0, above + page.Meadow - LandHeight + GrassHeight);
        foreach (var tree in (ReadOnlySpan<SceneObject>)[_left, _right])
        {
            Fit(tree, TreeWidth * page.Trees, TreeHeight / TreeWidth);
            // Box.Position counts upwards, unlike Put, hence the minus: the treetops sit 46 above
            // the bar's lower edge. X keeps the offset from TreeAt.
            tree.Box.Position = tree.Box.Position with { Y = -(above - 46) };
        }

        // Here painting ends, between 50 and 90 below the fire's foot. Meadow 400 with Foot 800
        // gives min(890, 850) = 850; with Foot 600 the grass stays 1 and it is min(690, 700) =
        // 690.
        var dark = above + Math.Min(page.Foot + 90, page.Meadow + (GrassShown * grass));
        _dusk.FillTop(230, dark - 230);
        // Starts half a unit before the dusk ends, so that rounding leaves no bright seam between
        // them.
        _night.Fill(0, dark - 0.5f);
        _glow.Put(0, above + page.Foot - 6);

        void Fit(SceneObject thing, float size, float heightOfWidth)
        {
            // After a true resize the scale below comes out as 1. In motion the old size stays and
            // the scale makes up the difference: a box of 480 that should look 240 wide gets 0.5.
            if (!isMoving)
                thing.Size(size, size * heightOfWidth);
            thing.Box.Scale = new Vector2(size / thing.Box.Size.X);
        }
    }

    private static SceneObject TreeAt(bool isLeft)
    {
        var tree = new SceneObject("Tree", new Drawing((painter, bounds) => DrawTree(painter, bounds, isLeft)) { CatchesPointer = false })
            .Size(TreeWidth, TreeHeight).At(isLeft ? Anchor.TopLeft : Anchor.TopRight);
        // They grow from beyond the window's edges.
        (tree.Box.Pivot, tree.Box.Position) = (new Vector2(0.5f, 1), new Vector2(isLeft ? -67 : 67, 0));
        return tree;
    }

    private static void DrawMoon(SKCanvas canvas, SKSize size)
    {
        var (middle, radius) = (new SKPoint(size.Width / 2, size.Height / 2), size.Width * MoonShare / 2);
        // The light reaches the edge of the square and is painted first, so the disc covers its
        // middle.
        Glow.Paint(canvas, middle, size.Width / 2, Moonlight.WithAlpha(0xC0));
        using var moon = new SKPaint { IsAntialias = true, Shader = Shades.Down(middle.Y - radius, middle.Y + radius, "#FFF8E0", "#FFEFC8", "#FFE2AE", "#FFCF98") };
        canvas.DrawCircle(middle, radius, moon);
        using var crater = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#E8B488").WithAlpha(0x50) };
        // Places and sizes are in radii from the moon's middle. With a radius of 100, the third
        // crater lies 77 right and 12 down and is 15 in radius. Distance plus size must stay below
        // 1, or a crater would stick out of the disc.
        foreach (var (x, y, share) in (ReadOnlySpan<(float, float, float)>)[
            (-0.33f, -0.74f, 0.07f), (-0.62f, -0.38f, 0.13f), (0.77f, 0.12f, 0.15f), (-0.73f, 0.32f, 0.1f), (0.3f, -0.86f, 0.05f), (0.62f, 0.52f, 0.07f)])
            canvas.DrawCircle(middle.X + (x * radius), middle.Y + (y * radius), share * radius, crater);
    }

    /// <summary>Dark, but for the leaves that the moon reaches.</summary>
    private static void DrawTree(Painter painter, SKRect bounds, bool isLeft)
    {
        var key = (nameof(GuildClearing), isLeft);
        // Where the finished tree can be painted again, the picture isn't even asked for. Without
        // a picture nothing is painted this time.
        if (painter.Again(key, bounds) || PictureStore.Current.Get(Tree, bounds.Height * painter.Scale, out var isFitting) is not { } tree)
            return;
        // A picture that doesn't fit the wanted size yet is cached under its own id. Under the
        // plain key it would be taken for the finished tree, and the fitting one would never
        // replace it.
        painter.Cached(isFitting ? key : (key, tree.UniqueId), bounds, (canvas, size) =>
        {
            // Their feet lie in the grass.
            canvas.ClipRect(SKRect.Create(size.Width, size.Height * CrownShare));
            // SrcATop below paints only where the layer already has something. Without a layer of
            // its own, moonlight and night would also colour the sky around the leaves.
            canvas.SaveLayer();
            using (var shade = SKColorFilter.CreateBlendMode(SKColor.Parse("#869684"), SKBlendMode.Modulate))
            using (var paint = new SKPaint { ColorFilter = shade })
                canvas.DrawImage(tree, SKRect.Create(size), Sampling.Small, paint);
            // The light comes from the page's middle, 0.35 of a width beyond the tree's inner
            // edge, and is mirrored for the right tree. It fades out at 0.95 * 0.86 = 0.82 widths,
            // so the outer half stays dark.
            var moon = new SKPoint(isLeft ? size.Width * 1.35f : size.Width * -0.35f, size.Height * 0.4f);
            using var light = new SKPaint
            {
                BlendMode = SKBlendMode.SrcATop,
                Shader = SKShader.CreateRadialGradient(moon, size.Width * 0.86f,
                    [Moonlight.WithAlpha(0xE0), Moonlight.WithAlpha(0x70), Moonlight.WithAlpha(0x18), Moonlight.WithAlpha(0)], [0.4f, 0.5f, 0.7f, 0.95f], SKShaderTileMode.Clamp),
            };
            canvas.DrawRect(SKRect.Create(size), light);
            // The dark is nearly full at 0.85 of the height, just before the clip ends the tree at
            // 0.87, which hides the cut.
            using var night = new SKPaint { BlendMode = SKBlendMode.SrcATop, Shader = Shades.Down(size.Height * 0.45f, size.Height * 0.85f, "#000E2A3C", "#D00E2A3C") };
            canvas.DrawRect(SKRect.Create(size), night);
            canvas.Restore();
        }, BlurOfTrees);
    }
}
