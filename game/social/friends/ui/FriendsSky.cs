/*
 * Builds the background sky as one cached drawing with cloud pictures laid over it as children.
 * Create captures hasLanterns, and Draw paints the night and then, if wanted, a glow and a small
 * lantern at each place in the table.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The night in which friends live. Far away fly the lanterns of others.</summary>
internal static class FriendsSky
{
    private static readonly GuildLand Night = new("friends", ["#100E4C", "#1A186A", "#2A2680", "#4C3A98", "#6E4AA0", "#9C609A", "#D88AA0"], "", "", "", "", "");
    private static readonly SKColor Flame = SKColor.Parse("#FFC460");

    /// <summary>Clouds stand at the edges, where the screens leave room.</summary>
    private static readonly (string Picture, float Width, float X, float Y)[] Clouds =
    [
        ("things/sky/cloud-1", 190, -70, 552), ("things/sky/cloud-2", 150, 660, 640), ("things/sky/cloud-3", 210, -60, 930),
        ("things/sky/cloud-1", 220, 590, 950), ("things/sky/cloud-2", 190, 270, 1030),
    ];

    /// <summary>Between the islands.</summary>
    private static readonly (float X, float Y, float Size)[] Lanterns =
    [
        (351, 228, 14), (611, 213, 13), (377, 330, 11), (351, 470, 17), (39, 505, 14), (689, 520, 16),
        (371, 560, 14), (351, 742, 16), (23, 772, 17), (698, 800, 13), (343, 890, 14), (371, 1000, 15), (24, 236, 10), (692, 330, 9),
    ];

    public static SceneObject Create(bool hasLanterns)
    {
        // The flag is part of the cache key, because a sky with lanterns and one without would
        // otherwise share one image.
        var sky = new SceneObject("Sky", new Drawing((painter, bounds) => painter.Cached((nameof(FriendsSky), hasLanterns), bounds,
            (canvas, size) => Draw(canvas, size, hasLanterns)))).Fill();
        // The table counts y downwards, so it is negated for the anchor. The height is 0.6 of the
        // width: 190 gives 114.
        foreach (var (picture, width, x, y) in Clouds)
            sky.Add(new SceneObject("Cloud", new Picture(picture) { CatchesPointer = false, Color = SKColor.Parse("#D088B8").WithAlpha(0xA8) })
                .Size(width, width * 0.6f).At(Anchor.TopLeft, x, -y));
        return sky;
    }

    private static void Draw(SKCanvas canvas, SKSize size, bool hasLanterns)
    {
        Night.DrawSky(canvas, size);
        foreach (var (x, y, width) in hasLanterns ? Lanterns : [])
        {
            // The glow goes first so that the lantern lies on top of it.
            Glow.Paint(canvas, new SKPoint(x, y), width * 2.6f, Flame.WithAlpha(0x70));
            canvas.Save();
            // Moves the origin to the lantern's upper left corner so that the table's point falls
            // inside it: (351, 228) with width 14 gives (344, 218.76). Restore undoes this before
            // the next one.
            canvas.Translate(x - (width / 2), y - (width * 0.66f));
            PaperLantern.Paint(canvas, new SKSize(width, width * PaperLantern.Height / PaperLantern.Width));
            canvas.Restore();
        }
    }
}
