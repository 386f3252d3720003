using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// One of the large painted sheets of a world, cut to what can be seen of it. Where the window is wider than the world, the land goes
/// on: the same sheet again, moved aside, and the two fade into each other.
/// </summary>
internal sealed class WorldSheet(string picture, WorldPlace place) : Graphic
{
    protected override void Draw(Painter painter, SKRect bounds)
    {
        var (key, width) = ((nameof(WorldSheet), picture, place), WorldPlace.Width * place.Scale * painter.Scale);
        if (painter.Again(key, bounds) || PictureStore.Current.Get(picture, width, out var isFitting) is not { } image)
            return;
        var isNew = painter.Cached(isFitting ? key : (key, image.UniqueId), bounds, (canvas, size) => Paint(canvas, size, image, place), isDear: isFitting);
        if (!isNew)
            return;
        if (isFitting)
            PictureStore.Current.Release(picture, width);
        // Only now it is known that nothing behind it can be seen.
        MarkDirty();
    }

    internal static void Paint(SKCanvas canvas, SKSize size, SKImage image, WorldPlace place)
    {
        var (half, fade) = (WorldPlace.Width * place.Scale / 2, WorldPlace.Fade * place.Scale);
        var sheet = SKRect.Create(place.Middle - half, -place.Rise, 2 * half, WorldPlace.Height * place.Scale);
        if (sheet.Left <= 1 && sheet.Right >= size.Width - 1)
        {
            DrawWhole(canvas, size, image, sheet);
            return;
        }

        for (var side = -1; side <= 1; side += 2)
        {
            var next = sheet;
            next.Offset(side * WorldPlace.Period * place.Scale, 0);
            if (image.AlphaType == SKAlphaType.Opaque)
                DrawWhole(canvas, size, image, next);
            else
                DrawFading(canvas, size, image, next, fade);
        }

        DrawFading(canvas, size, image, sheet, fade);
    }

    /// <summary>Fades at both ends over what was drawn before. Through water's edge and plants that could be seen: there the two have to fade together.</summary>
    internal static void DrawFading(SKCanvas canvas, SKSize size, SKImage image, SKRect sheet, float fade)
    {
        using var layer = new SKPaint { BlendMode = image.AlphaType == SKAlphaType.Opaque ? SKBlendMode.SrcOver : SKBlendMode.Plus };
        canvas.SaveLayer(layer);
        DrawWhole(canvas, size, image, sheet);
        using var ends = new SKPaint { BlendMode = SKBlendMode.DstIn };
        using (ends.Shader = SKShader.CreateLinearGradient(new SKPoint(sheet.Left, 0), new SKPoint(sheet.Right, 0),
            [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent], [0, fade / sheet.Width, 1 - (fade / sheet.Width), 1], SKShaderTileMode.Clamp))
            canvas.DrawRect(SKRect.Create(size), ends);
        canvas.Restore();
    }

    /// <summary>Seen from below the sky goes on, and seen from above the ground: each is its own mirror.</summary>
    private static void DrawWhole(SKCanvas canvas, SKSize size, SKImage image, SKRect sheet)
    {
        foreach (var (isOpen, edge) in (ReadOnlySpan<(bool, float)>)[(sheet.Top > 0, sheet.Top), (sheet.Bottom < size.Height - 1, sheet.Bottom)])
        {
            if (!isOpen)
                continue;
            canvas.Save();
            canvas.Scale(1, -1, 0, edge);
            canvas.DrawImage(image, sheet, Sampling.Smooth);
            canvas.Restore();
        }

        canvas.DrawImage(image, sheet, Sampling.Smooth);
    }
}

/// <summary>Where a world lies in its window.</summary>
/// <param name="Middle">Of the world, from the window's left edge.</param>
/// <param name="Scale">Larger than 1 where the window is larger than the world.</param>
/// <param name="Rise">How far its upper edge lies above the window's: it grows around the water's edge.</param>
internal readonly record struct WorldPlace(float Middle, float Scale, float Rise = 0)
{
    public const float Width = 2560;
    public const float Height = 1280;

    /// <summary>The water's edge, from the world's upper edge.</summary>
    public const float SeaLine = 635;

    /// <summary>Where the land goes on beyond its end, it begins anew after so many units, and fades over within so many.</summary>
    public const float Period = 2300;
    public const float Fade = Width - Period;

    /// <summary>Larger than this a creature would not fit between shore and sky.</summary>
    private const float Largest = 1.25f;

    /// <summary>Where a height of the world lies, from the window's upper edge.</summary>
    public float Down(float y) => (y * Scale) - Rise;

    /// <summary>The window ends behind the world's ends, and land is to be seen there.</summary>
    public static bool GoesOn(Vector2 window) => window.X > Width * Largest;

    /// <summary>In the middle of what nothing covers, or so far to the right that the window doesn't end behind the world.</summary>
    /// <param name="free">Width of what nothing covers, from the left edge.</param>
    public static WorldPlace In(Vector2 window, float free)
    {
        var scale = Math.Max(window.Y / Height, Math.Clamp(window.X / Width, 1, Largest));
        return new(Math.Max(free / 2, Math.Min(window.X - (Width * scale / 2), window.X / 2)), scale, Math.Min((scale - 1) * SeaLine, (Height * scale) - window.Y));
    }
}
