using SkiaSharp;

namespace Tarvello;

/// <summary>The evening sky in which friends live, with a light that falls into it.</summary>
internal static class FriendsSky
{
    private static readonly GuildLand Evening = new("friends", ["#26338F", "#4E5CC4", "#8C74CC", "#C987BC", "#F7A08E"], "#FFF2D0", "", "", "", "");

    /// <summary>Clouds stand at the edges, where the screens leave room.</summary>
    private static readonly (string Picture, float Width, float X, float Y)[] Clouds =
        [("things/sky/cloud-1", 150, 4, 400), ("things/sky/cloud-2", 130, 632, 520), ("things/sky/cloud-3", 170, 292, 660), ("things/sky/cloud-1", 190, 560, 880), ("things/sky/cloud-2", 150, -40, 920)];

    /// <param name="light">Where it comes from, from the top.</param>
    public static SceneObject Create(float light)
    {
        var sky = new SceneObject("Sky", new Drawing((painter, bounds) => painter.Cached((nameof(FriendsSky), light), bounds, (canvas, size) => Draw(canvas, size, light)))).Fill();
        foreach (var (picture, width, x, y) in Clouds)
            sky.Add(new SceneObject("Cloud", new Picture(picture) { CatchesPointer = false, Color = SKColors.White.WithAlpha(0xE0) }).Size(width, width * 0.6f).At(Anchor.TopLeft, x, -y));
        return sky;
    }

    private static void Draw(SKCanvas canvas, SKSize size, float light)
    {
        Evening.DrawSky(canvas, size);
        var (from, reach) = (new SKPoint(size.Width / 2, light), size.Height * 1.1f);
        using var ray = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(from, reach, [SKColor.Parse(Evening.Ray).WithAlpha(0x78), SKColor.Parse(Evening.Ray).WithAlpha(0)], SKShaderTileMode.Clamp) };
        const int rays = 18;
        for (var i = 0; i < rays; i++)
        {
            using var beam = GuildLand.Fan(from, reach, (i + 0.3f) / rays, 0.012f + (0.003f * MathF.Sin(i * 2.4f)));
            canvas.DrawPath(beam, ray);
        }
    }
}
