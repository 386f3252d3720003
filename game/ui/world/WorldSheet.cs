using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// One of the large painted sheets of a world, cut to what can be seen of it. Beyond its ends it goes on as its own mirror image, so
/// that no window is too wide.
/// </summary>
internal sealed class WorldSheet(string picture, WorldPlace place) : Graphic
{
    protected override void Draw(Painter painter, SKRect bounds)
    {
        var key = (nameof(WorldSheet), picture, place);
        if (painter.Again(key, bounds) || PictureStore.Current.Get(picture, WorldPlace.Width * place.Scale * painter.Scale, out var isFitting) is not { } image)
            return;
        var isNew = painter.Cached(isFitting ? key : (key, image.UniqueId), bounds, (canvas, size) => Paint(canvas, size, image, place));
        // Only now it is known that nothing behind it can be seen.
        if (isNew)
            MarkDirty();
    }

    internal static void Paint(SKCanvas canvas, SKSize size, SKImage image, WorldPlace place)
    {
        var scale = WorldPlace.Width * place.Scale / image.Width;
        var matrix = SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(place.Middle - (WorldPlace.Width * place.Scale / 2), 0));
        using var shader = image.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), matrix);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(SKRect.Create(size), paint);
    }
}

/// <summary>Where a world lies in its window.</summary>
/// <param name="Middle">Of the world, from the window's left edge.</param>
/// <param name="Scale">Larger than 1 where the window is larger than the world.</param>
internal readonly record struct WorldPlace(float Middle, float Scale)
{
    public const float Width = 2560;
    public const float Height = 1280;

    /// <summary>The water's edge, from the world's upper edge.</summary>
    public const float SeaLine = 635;

    /// <summary>In the middle of what nothing covers, or so far to the right that the window doesn't end behind the world.</summary>
    /// <param name="free">Width of what nothing covers, from the left edge.</param>
    public static WorldPlace In(Vector2 window, float free)
    {
        var scale = Math.Max(1, Math.Max(window.Y / Height, free / Width));
        return new(Math.Max(free / 2, Math.Min(window.X - (Width * scale / 2), window.X / 2)), scale);
    }
}
