/*
 * Builds a disc in the sky as a scene object of no size, so that glow and face both centre on the
 * point where the caller anchors it. The two public methods differ only in name and painter; the
 * shared builder adds the glow first and then the face. The face is painted through the painter's
 * cache, and its painters work in shares of the canvas width, so one routine serves any radius.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A sun or a moon behind a hero, with the light that it sheds. It stands low, so that whoever is before it is seen against it.</summary>
internal static class SkyLamp
{
    /// <summary>
    /// Three colours from the middle outwards, one for each stop in DrawFace; the counts must
    /// match.
    /// </summary>
    private static readonly SKColor[] SunFace = [SKColor.Parse("#FFF9D8"), SKColor.Parse("#FFECA6"), SKColor.Parse("#FFD97E")];
    private static readonly SKColor[] MoonFace = [SKColor.Parse("#FFF9E8"), SKColor.Parse("#FFEDC4"), SKColor.Parse("#F4D79C")];

    /// <summary>Seas of the moon: place and size in shares of its radius.</summary>
    private static readonly (float X, float Y, float Radius)[] Seas =
        [(-0.42f, -0.38f, 0.2f), (0.36f, -0.5f, 0.13f), (0.58f, 0.08f, 0.2f), (-0.62f, 0.22f, 0.13f), (-0.1f, 0.62f, 0.18f), (0.34f, 0.5f, 0.1f), (0.02f, -0.72f, 0.08f)];

    /// <param name="radius">Of its face.</param>
    /// <param name="reach">Of its light.</param>
    public static SceneObject Sun(float radius, string light, float reach, LampLife life = LampLife.Still) =>
        Create("Sun", radius, light, reach, life, static (canvas, size) => DrawFace(canvas, size, SunFace));

    public static SceneObject Moon(float radius, string light, float reach, LampLife life = LampLife.Still) => Create("Moon", radius, light, reach, life, static (canvas, size) =>
    {
        DrawFace(canvas, size, MoonFace);
        var whole = size.Width / 2;
        using var sea = new SKPaint { IsAntialias = true };
        foreach (var (x, y, radius) in Seas)
        {
            sea.Color = SKColor.Parse("#D8B070").WithAlpha(0x42);
            // The factor 0.9 draws the seas inwards: the one at (-0.1, 0.62) ends at about 0.57 +
            // 0.18 = 0.75 of the radius, so none needs clipping at the rim.
            canvas.DrawCircle(whole * (1 + (x * 0.9f)), whole * (1 + (y * 0.9f)), radius * whole, sea);
            sea.Color = SKColor.Parse("#FFF6DC").WithAlpha(0x50);
            // Smaller and shifted right and down, this paler disc leaves a dark crescent at the
            // sea's upper left.
            canvas.DrawCircle(whole * (1 + (x * 0.9f)) + (radius * whole * 0.14f), whole * (1 + (y * 0.9f)) + (radius * whole * 0.16f), radius * whole * 0.82f, sea);
        }
    });

    /// <summary>
    /// The cache key holds the name but not the light, so a painter may depend on nothing else that
    /// varies. Any alpha in the light's colour is replaced.
    /// </summary>
    private static SceneObject Create(string name, float radius, string light, float reach, LampLife life, Action<SKCanvas, SKSize> draw) => new SceneObject(name)
    {
        new Glow(SKColor.Parse(light).WithAlpha(0xF0)).Create(reach, life).At(Anchor.Center),
        new SceneObject("Face", new Drawing((painter, bounds) => painter.Cached((nameof(SkyLamp), name), bounds, draw)) { CatchesPointer = false })
            .Size(radius * 2, radius * 2).At(Anchor.Center),
    }.Size(0, 0);

    private static void DrawFace(SKCanvas canvas, SKSize size, SKColor[] face)
    {
        var radius = size.Width / 2;
        // The centre lies 0.1 radius above the middle, so the last colour is reached just at the
        // lower edge: 0.9 + 1.1 = 2 radii.
        using var paint = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new SKPoint(radius, radius * 0.9f), radius * 1.1f, face, [0, 0.72f, 1], SKShaderTileMode.Clamp),
        };
        // Half a unit less keeps the smoothed edge inside the canvas.
        canvas.DrawCircle(radius, radius, radius - 0.5f, paint);
    }
}
