/*
 * Draws a round glow whose opacity swings in a sine wave. UpdateEffect fetches the number of
 * blessings, which then picks colour, speed and strength from three tables, and OnUpdate moves the
 * wave on. Only the opacity of the group changes from beat to beat, so the picture itself is
 * redrawn only with a new count.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The light of the blessings: it beats faster, brighter and more golden with each of them.</summary>
public sealed class BlessVisualBehaviour : Component
{
    private const float _wholeCycle = MathF.Tau;
    /// <summary>
    /// The tables have one entry more, for 0 to 20. UpdateEffect caps the count at this number,
    /// without which a further blessing would reach past their end.
    /// </summary>
    private const int Most = 20;
    private const int PicturesPerSecond = 12;

    /// <summary>
    /// Green and blue fall with the count: from 240 and 200 at none to 180 and 60 at twenty.
    /// </summary>
    private static readonly SKColor[] blessColors =
        [.. Enumerable.Range(0, Most + 1).Select(static count => new SKColor(0xFF, (byte)(0xF0 - (3 * count)), (byte)(0xC8 - (7 * count))))];
    private static readonly float[] _oscilationSpeeds = [.. Enumerable.Range(0, Most + 1).Select(static count => 1.2f + (0.1f * count))];
    /// <summary>
    /// One blessing reaches 0.525 at its brightest, twenty reach 1.
    /// </summary>
    private static readonly float[] _intensitys = [.. Enumerable.Range(0, Most + 1).Select(static count => count == 0 ? 0 : 0.5f + (0.025f * count))];

    private readonly CanvasGroup _group = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly Drawing _visualEffectImage;
    private Liveliness _pace = new(PicturesPerSecond);
    private uint blessCount;
    private float _cycleTime;

    /// <summary>
    /// The count is part of the key, so each count has its own cached picture and never shows the
    /// colour of another.
    /// </summary>
    internal BlessVisualBehaviour() => _visualEffectImage =
        new Drawing((painter, bounds) => painter.Cached((nameof(BlessVisualBehaviour), blessCount), bounds, DrawGlow)) { CatchesPointer = false };

    internal SceneObject Create() => new("Glow", this, _group, _visualEffectImage);

    public void UpdateEffect()
    {
        blessCount = Math.Min(GameManager.Backend.Friends.GetBlessingsCount(), Most);
        _visualEffectImage.Redraw();
    }

    protected override void OnEnable()
    {
        _pace.Begin();
        Listen(EventManager.OnUserRefreshed, UpdateEffect);
        UpdateEffect();
    }

    protected override void OnUpdate()
    {
        if (blessCount == 0 || !_pace.IsDue(out var speed))
            return;
        // A step is a twelfth of the speed per second. At a pace of 1, twenty blessings move 3.2
        // radians a second, a beat of about two seconds. The remainder keeps the number small, so
        // that it doesn't lose precision over a long time.
        _cycleTime = (_cycleTime + (speed * _oscilationSpeeds[blessCount] / PicturesPerSecond)) % _wholeCycle;
        // Lifts the sine from -1 to 1 into 0 to 1 before it is scaled.
        _group.Alpha = ((MathF.Sin(_cycleTime) * 0.5f) + 0.5f) * _intensitys[blessCount];
    }

    private void DrawGlow(SKCanvas canvas, SKSize size)
    {
        var color = blessColors[blessCount];
        using var light = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2,
                [color, color.WithAlpha(0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), light);
    }
}
