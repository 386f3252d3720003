/*
 * Draws a hidden frame of three strokes and a pulsing glow, and lays it around a rectangle in
 * world coordinates. Create has to run before Show, which moves the Box of the object built there.
 * Show sets place and size only, not whether the ring is visible.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The golden frame around what is chosen with the gamepad. It lies above everything and can be seen on every ground.</summary>
internal sealed class PadRing : Component
{
    private const float Beyond = 8;
    private const double SecondsOfBreath = 1.6;

    private static readonly SKColor Dark = SKColor.Parse("#1A0B3C").WithAlpha(0xD0);
    private static readonly SKColor Bright = SKColor.Parse("#FFF6D8");

    private readonly CanvasGroup _light = new() { BlocksRaycasts = false };
    private Pace _breath = new(15);

    public SceneObject Create()
    {
        var ring = new SceneObject("Choice", new Canvas { OverridesSorting = true, Order = int.MaxValue - 1 }, this)
        {
            new SceneObject("Glow", _light, new Drawing(static (painter, bounds) => Frame(painter, bounds, 16, Look.Gold.WithAlpha(0x70))) { CatchesPointer = false }).Fill(),
            new SceneObject("Frame", new Drawing(static (painter, bounds) =>
            {
                // From wide to narrow, or the wide would cover the narrow: 5 over 9 leaves 2 of
                // dark on either side of the gold.
                Frame(painter, bounds, 9, Dark);
                Frame(painter, bounds, 5, Look.Gold);
                Frame(painter, bounds, 1.5f, Bright);
            }) { CatchesPointer = false }).Fill(),
        }.At(Anchor.BottomLeft).Hidden();
        // Show places the ring by its middle.
        ring.Box.Pivot = new Vector2(0.5f);
        return ring;
    }

    /// <summary>
    /// A thing from 100 to 200 gets a frame from 92 to 208; one that begins at 0 gets 5, not -8.
    /// </summary>
    public void Show(Vector2 min, Vector2 max)
    {
        // At the edge of the picture it stays inside.
        min = Vector2.Max(min - new Vector2(Beyond), new Vector2(5));
        max = Vector2.Min(max + new Vector2(Beyond), Screen.Size - new Vector2(5));
        if (Box.Size != max - min)
            Box.Size = max - min;
        if (Box.WorldPosition != (min + max) / 2)
            Box.WorldPosition = (min + max) / 2;
    }

    protected override void OnUpdate()
    {
        // Swings between 0.1 and 1. The remainder is taken while the time is still a double, as a
        // large float would make the steps coarse.
        if (_breath.IsDue())
            _light.Alpha = 0.55f + (0.45f * MathF.Sin((float)(Time.UnscaledNow / SecondsOfBreath % 1) * MathF.Tau));
    }

    private static void Frame(Painter painter, SKRect bounds, float width, SKColor color)
    {
        using var outline = new SKPathBuilder();
        outline.AddRoundRect(new SKRoundRect(bounds, Math.Min(22, Math.Min(bounds.Width, bounds.Height) / 2)));
        using var path = outline.Detach();
        painter.Path(path, color, width);
    }
}
