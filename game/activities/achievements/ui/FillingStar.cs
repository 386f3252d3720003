/*
 * Draws one star picture in three states: full, empty with a rim, or partly lit up to a level.
 * Show stores the state, Draw looks up the picture and caches the result by that state, and Paint
 * does the drawing. Without a picture nothing is drawn.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A star that fills with light from below, as far as its goal is reached.</summary>
internal sealed class FillingStar : Graphic
{
    private static readonly SKColor Glass = SKColor.Parse("#3A2A90");
    private static readonly SKColor Night = SKColor.Parse("#1C1252");
    private static readonly SKColor Edge = SKColor.Parse("#6E58CC");
    private static readonly SKColor LitEdge = SKColor.Parse("#C7A8FF");

    private static readonly SKColor Surface = SKColor.Parse("#FFF8DC");

    /// <summary>
    /// Held in steps of 1/40, which limits how many pictures the cache key can ask for: 0.51
    /// becomes 0.5, 0.01 becomes 0 and 0.99 already shows as full.
    /// </summary>
    private float _share;
    private bool _isCurrent;

    /// <param name="share">From 0, an outline, to 1.</param>
    /// <param name="isCurrent">It is being filled.</param>
    public void Show(float share, bool isCurrent)
    {
        // Nobody sees finer steps.
        Set(ref _share, MathF.Round(Math.Clamp(share, 0, 1) * 40) / 40);
        Set(ref _isCurrent, isCurrent);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (PictureStore.Current.Get("things/quests/star", bounds.Width * painter.Scale) is { } picture)
            painter.Cached((nameof(FillingStar), picture.UniqueId, _share, _isCurrent), bounds, (canvas, size) => Paint(canvas, size, picture));
    }

    private void Paint(SKCanvas canvas, SKSize size, SKImage lit)
    {
        var place = SKRect.Create(size);
        if (_share >= 1)
        {
            canvas.DrawImage(lit, place, Sampling.Small);
            return;
        }

        // The rim is what the smaller, darker shape leaves uncovered of the first: 2.8 at a width
        // of 80, but never under 2.
        var rim = Math.Max(2, size.Width * 0.035f);
        Shape(canvas, lit, place, _isCurrent ? LitEdge : Edge);
        place.Inflate(-rim, -rim);
        place.Offset(0, rim * 0.2f);
        Shape(canvas, lit, place, _isCurrent ? Glass : Night);
        if (_share <= 0)
            return;
        // The tips hold next to nothing, so the light rises between them.
        var level = size.Height * (0.93f - (0.8f * _share));
        // A share of 0.5 puts the level at 0.53 of the height. This clip has to be undone before
        // the next, as clips only narrow: the bright line would lose its upper half.
        canvas.Save();
        canvas.ClipRect(new SKRect(0, level, size.Width, size.Height));
        canvas.DrawImage(lit, SKRect.Create(size), Sampling.Small);
        canvas.Restore();
        canvas.Save();
        canvas.ClipRect(new SKRect(0, level - (rim * 0.7f), size.Width, level + (rim * 0.7f)));
        Shape(canvas, lit, SKRect.Create(size), Surface);
        canvas.Restore();
    }

    private static void Shape(SKCanvas canvas, SKImage picture, SKRect place, SKColor color)
    {
        // SrcIn keeps the picture's alpha and replaces its colours, which makes a plain
        // silhouette.
        using var filter = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = filter };
        canvas.DrawImage(picture, place, Sampling.Small, paint);
    }
}
