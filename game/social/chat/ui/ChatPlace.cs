using SkiaSharp;

namespace Tarvello;

/// <summary>A meadow at dusk. Whoever spoke last sits there in the light of the fire.</summary>
internal sealed class ChatPlace
{
    /// <summary>Behind the sheet's round corners.</summary>
    private const float Overlap = 34;

    private const float FireSize = 620;

    private readonly SceneObject _land = PaintedLand.Camp.Place();
    private readonly SceneObject _fire = new SceneObject("Firelight", new Drawing(static (painter, bounds) =>
        painter.Cached("Firelight", bounds, static (canvas, size) => DrawLight(canvas, size, "#FFA858", 0xC0))) { CatchesPointer = false }).Size(FireSize, FireSize);

    public ChatPlace() => Object = new SceneObject("Place") { _land, _fire }.Fill();

    public SceneObject Object { get; }

    /// <param name="sheet">How much of it the sheet at the lower edge covers.</param>
    /// <param name="isRight">The player himself spoke last.</param>
    public void Arrange(float sheet, bool isRight)
    {
        _land.Fill(0, 0, 0, sheet - Overlap);
        var way = 98 - (FireSize / 2);
        _fire.At(isRight ? Anchor.BottomRight : Anchor.BottomLeft, isRight ? -way : way, sheet + 102 - (FireSize / 2));
    }

    internal static void DrawLight(SKCanvas canvas, SKSize size, string color, byte strength)
    {
        var (middle, light) = (new SKPoint(size.Width / 2, size.Height / 2), SKColor.Parse(color));
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, size.Width / 2,
                [light.WithAlpha(strength), light.WithAlpha((byte)(strength / 2)), light.WithAlpha(0)], [0.1f, 0.42f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), paint);
    }
}
