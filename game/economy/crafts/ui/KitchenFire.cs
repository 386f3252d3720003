/*
 * Animates a flame whose size follows its heat. Burn sets the heat and colour, and Flare notes a
 * moment from which Draw works out a short burst. While the fire burns, OnUpdate steps through a
 * small round of flicker pictures. Draw scales the rectangle and lets Paint fill it through the
 * cache, so heat and flare change only the size, never the shapes.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A flame of the salamander's kitchen: orange where something can be made, small and blue where a recipe rests. Its foot is the lower edge.</summary>
internal sealed class KitchenFire : Graphic
{
    private const int PicturesPerSecond = 12;
    /// <summary>
    /// The pictures form a closed round: the step after the last would have turned sine and cosine
    /// by a full circle, so going back to 0 makes no jump.
    /// </summary>
    private const int Flickers = 6;
    private const float SecondsOfFlare = 0.5f;

    private static readonly SKColor[] Warm = [SKColor.Parse("#FF5A1E"), SKColor.Parse("#FF9A2A"), SKColor.Parse("#FFE27A"), SKColor.Parse("#FFFBE0")];
    private static readonly SKColor[] Cool = [SKColor.Parse("#2A6AF0"), SKColor.Parse("#4AA8FF"), SKColor.Parse("#A8E4FF"), SKColor.Parse("#F0FCFF")];

    private Liveliness _pace = new(PicturesPerSecond);
    private bool _isBlue;
    private float _heat;
    private int _flicker;
    private double _flared = double.NegativeInfinity;

    /// <param name="heat">Its height as a share of the rectangle's; 0 is out.</param>
    public void Burn(float heat, bool isBlue = false)
    {
        Set(ref _heat, heat);
        Set(ref _isBlue, isBlue);
    }

    /// <summary>For a moment it is twice as high.</summary>
    public void Flare() => _flared = Time.UnscaledNow;

    protected override void OnEnable()
    {
        base.OnEnable();
        _pace.Begin();
    }

    protected override void OnUpdate()
    {
        // Runs a little longer than the flare, so that the flame is drawn once more at its normal
        // size.
        if (Time.UnscaledNow - _flared < SecondsOfFlare + 0.1)
            MarkDirty();
        // A fire that is out does not flicker, and the pace is not even asked.
        if (_heat > 0 && _pace.IsDue(out var strength) && strength > 0)
            Set(ref _flicker, (_flicker + 1) % Flickers);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_heat <= 0)
            return;
        // Starts at 2 and falls to 1 within half a second; after 0.25 seconds it is 1.5. The lower
        // limit of 0 keeps it at 1 from then on, and also before the first flare.
        var flare = 1 + MathF.Max(0, 1 - ((float)(Time.UnscaledNow - _flared) / SecondsOfFlare));
        // The root keeps a low flame from becoming a thread: a heat of 0.42 gives 42% of the
        // height but about 65% of the width. A flare doubles the height at its peak, yet widens
        // the flame by only 30%.
        var (height, width) = (bounds.Height * _heat * flare, bounds.Width * MathF.Sqrt(_heat) * (1 + ((flare - 1) * 0.3f)));
        // Measured up from the lower edge, so the foot stays in place while the flame grows and
        // may rise above its bounds.
        painter.Cached((nameof(KitchenFire), _isBlue, _flicker), SKRect.Create(bounds.MidX - (width / 2), bounds.Bottom - height, width, height),
            (canvas, size) => Paint(canvas, size, _isBlue ? Cool : Warm, _flicker));
    }

    private static void Paint(SKCanvas canvas, SKSize size, SKColor[] colors, int flicker)
    {
        for (var i = 0; i < colors.Length; i++)
        {
            // The layers shrink to 1, 0.76, 0.52 and 0.28 and are painted from the outermost
            // inwards, so each leaves a border of the one before. The step allows five colours; a
            // sixth would get a negative share.
            var share = 1 - (i * 0.24f);
            // Each layer is 0.9 radians further along in its sway, so the tips bend one after
            // another and not as one stiff shape.
            var lean = 0.07f * MathF.Sin((flicker * MathF.Tau / Flickers) + (i * 0.9f));
            // The height swings by 5% either way over a round: 95% of the layer's share at flicker
            // 0 and 105% at flicker 3.
            var (width, height, middle) = (size.Width * share, size.Height * share * (1 - (0.05f * MathF.Cos(flicker * MathF.Tau / Flickers))), size.Width / 2);
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle + (size.Width * lean), size.Height - height);
            outline.CubicTo(new SKPoint(middle + (width * 0.1f), size.Height - (height * 0.68f)),
                new SKPoint(middle + (width * 0.5f), size.Height - (height * 0.5f)), new SKPoint(middle + (width * 0.46f), size.Height - (height * 0.24f)));
            outline.CubicTo(new SKPoint(middle + (width * 0.42f), size.Height),
                new SKPoint(middle - (width * 0.42f), size.Height), new SKPoint(middle - (width * 0.46f), size.Height - (height * 0.24f)));
            outline.CubicTo(new SKPoint(middle - (width * 0.5f), size.Height - (height * 0.5f)),
                new SKPoint(middle - (width * 0.16f), size.Height - (height * 0.62f)), new SKPoint(middle + (size.Width * lean), size.Height - height));
            outline.Close();
            using var flame = outline.Detach();
            using var paint = new SKPaint { IsAntialias = true, Color = colors[i] };
            canvas.DrawPath(flame, paint);
        }
    }
}
