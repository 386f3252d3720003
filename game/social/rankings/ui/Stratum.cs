/*
 * Draws the ground behind one row of a ranking, with a wavy upper edge, pebbles and sometimes a
 * find. Show stores what the layer looks like in _kind and asks for a redraw; Draw later reads
 * only _kind and the size, and its result is cached under that same kind. The find is a separate
 * picture over the ground and is set directly by Show. Each layer paints the colour of its upper
 * neighbour above its wave, so that stacked rows join without a seam.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A layer of the ground with a place of the ranking in it: the lower somebody stands, the deeper he lies. The player's own is amber.</summary>
internal sealed class Stratum
{
    public const float Height = 82;

    /// <summary>Below the last one it grows no darker.</summary>
    private static readonly SKColor[] Layers = [.. ((string[])["#8A4A66", "#75446F", "#623B70", "#50316D", "#3F2862", "#2F1D54"]).Select(SKColor.Parse)];

    private static readonly SKColor Amber = SKColor.Parse("#F7B24A");
    private static readonly SKColor AmberBelow = SKColor.Parse("#B4602C");
    private static readonly SKColor AmberEdge = SKColor.Parse("#FFE2A0");

    /// <summary>What has been lying there: picture, place and turn.</summary>
    private static readonly (string Picture, float X, float Turn)[] Finds =
        [("shell", 452, 8), ("bone", 430, 26), ("", 0, 0), ("nautilus", 440, -30), ("tooth", 418, 14), ("", 0, 0), ("trophy trilobite", 446, 20)];

    /// <summary>Of the wave between two layers.</summary>
    private const float Middle = 7;
    private const float Swing = 4;

    private readonly Drawing _ground;
    private readonly Picture _find = new("") { CatchesPointer = false, IsGrey = true, Color = SKColor.Parse("#FFD8E8").WithAlpha(0x38) };
    /// <summary>
    /// Part of the cache key. Whatever else Draw comes to depend on must be added here, or rows
    /// would share a picture that does not suit them.
    /// </summary>
    private (int Depth, bool IsOwn, bool IsBelowOwn, bool IsLoose) _kind;

    public Stratum()
    {
        _ground = new Drawing((painter, bounds) => painter.Cached((nameof(Stratum), _kind), bounds, Draw)) { CatchesPointer = false };
        Object = new SceneObject("Layer", _ground) { new SceneObject("Find", _find).Size(52, 52).At(Anchor.Left) }.Fill();
    }

    public static SKColor Deepest => Layers[^1];

    public static SKColor First => Layers[0];

    public SceneObject Object { get; }

    /// <param name="depth">0 is the first below the grass.</param>
    /// <param name="isBelowOwn">The wave at its upper edge is the lower edge of the player's own.</param>
    /// <param name="isLoose">It lies over others.</param>
    public void Show(int depth, bool isOwn, bool isBelowOwn = false, bool isLoose = false)
    {
        // Capped at 6, one more than the last index of Layers, because Draw also needs the colour
        // above: at 5 the neighbour is still lighter, from 6 on both are the darkest. All deeper
        // rows thus share one cached picture.
        _kind = (Math.Min(depth, Layers.Length), isOwn, isBelowOwn, isLoose);
        _ground.Redraw();
        // Uses the depth before the cap, so finds go on repeating every seven rows: depth 8 gives
        // the bone, depth 9 an empty entry. The player's own row takes the default, whose picture
        // is null, and so has no find.
        var (picture, x, turn) = isOwn ? default : Finds[depth % Finds.Length];
        _find.SceneObject.SetActive(!string.IsNullOrEmpty(picture));
        if (string.IsNullOrEmpty(picture))
            return;
        _find.Id = picture;
        (_find.SceneObject.Box.Position, _find.SceneObject.Box.Rotation) = (new(x, 0), turn);
    }

    private static SKColor LayerAt(int depth) => Layers[Math.Clamp(depth, 0, Layers.Length - 1)];

    private static SKColor Darker(SKColor color) => Shades.Mixed(color, SKColors.Black, 0.08f);

    private void Draw(SKCanvas canvas, SKSize size)
    {
        var (depth, isOwn, isBelowOwn, isLoose) = _kind;
        // Fills the strip above the wave with the lower colour of the layer above. At depth 0 the
        // index of -1 is clamped to the first layer. A loose one leaves the strip as it was.
        if (!isLoose)
            canvas.Clear(isBelowOwn ? AmberBelow : Darker(LayerAt(depth - 1)));
        // Runs past both sides, so that neither the ends of the stroke nor the antialiased sides
        // show.
        using var edge = new SKPathBuilder();
        edge.MoveTo(-4, Wave(0));
        for (var x = 12f; x < size.Width + 24; x += 12)
            edge.LineTo(x, Wave(x));
        // Taken before the corners are added: the stroke below must follow the wave alone, not the
        // outline of the whole layer.
        using var line = edge.Snapshot();
        edge.LineTo(size.Width + 24, size.Height);
        edge.LineTo(-4, size.Height);
        edge.Close();
        using var layer = edge.Detach();
        var (top, bottom) = isOwn ? (Amber, AmberBelow) : (LayerAt(depth), Darker(LayerAt(depth)));
        using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [top, bottom], SKShaderTileMode.Clamp) };
        canvas.DrawPath(layer, paint);
        // The same paint goes on with plain colours, which the gradient would otherwise override.
        paint.Shader = null;
        if (!isOwn)
            DrawPebbles(canvas, size, paint, depth);
        // The first layer has no line along its top, unless it is the player's own.
        if (depth == 0 && !isOwn)
            return;
        var isBright = isOwn || isBelowOwn;
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, isBright ? 3 : 2, isBright ? AmberEdge : SKColors.White.WithAlpha(0x34));
        canvas.DrawPath(line, paint);

        // Stays between 3 and 11, clear of the pebbles, whose centres begin at 22. The depth
        // shifts the phase, so neighbouring layers do not wave alike.
        float Wave(float x) => Middle + (Swing * MathF.Sin((x / size.Width * 5.2f) + (depth * 1.9f)));
    }

    private static void DrawPebbles(SKCanvas canvas, SKSize size, SKPaint paint, int depth)
    {
        // Seeded by the depth, so a layer has the same pebbles each time it is drawn.
        var chance = new Random(depth + 3);
        paint.Color = SKColors.White.WithAlpha(0x12);
        for (var i = 0; i < 6; i++)
            canvas.DrawOval(chance.NextSingle() * size.Width, 22 + (chance.NextSingle() * (size.Height - 32)), 6 + (chance.NextSingle() * 6), 3 + (chance.NextSingle() * 3), paint);
    }
}
