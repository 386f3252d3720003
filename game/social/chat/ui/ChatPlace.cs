using SkiaSharp;

namespace Tarvello;

/// <summary>A meadow at dusk. Whoever spoke last sits there in the light of the fire.</summary>
internal sealed class ChatPlace
{
    /// <summary>From the hill's top down to the sheet.</summary>
    private const float Grass = 74;

    private const float Overlap = 34;
    private const float FireSize = 620;

    private static readonly GuildLand Meadow = new("fireside", ["#190D4C", "#26176A", "#3C2688", "#6A3C98", "#B8648C", "#E89A78"], "#FFE0A8", "#75508F", "#6A4A8E", "#3F7C62", "#1F5660");

    private readonly SceneObject _land = Meadow.Place(10, Grass + Overlap, 470);
    private readonly SceneObject _fire = new SceneObject("Firelight", new Drawing(static (painter, bounds) => painter.Cached("Firelight", bounds, DrawFire)) { CatchesPointer = false }).Size(FireSize, FireSize);

    public ChatPlace()
    {
        _land.Find("Rays")!.SetActive(false);
        Object = new SceneObject("Place", new Panel(SKColor.Parse("#190D4C"))) { _land, _fire }.Fill();
    }

    public SceneObject Object { get; }

    /// <param name="sheet">How much of it the sheet at the lower edge covers.</param>
    /// <param name="isRight">The player himself spoke last.</param>
    public void Arrange(float sheet, bool isRight)
    {
        _land.Fill(0, 0, 0, sheet - Overlap);
        var way = 98 - (FireSize / 2);
        _fire.At(isRight ? Anchor.BottomRight : Anchor.BottomLeft, isRight ? -way : way, sheet + 102 - (FireSize / 2));
    }

    private static void DrawFire(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, size.Width / 2, [SKColor.Parse("#FFC060").WithAlpha(0xD0), SKColor.Parse("#FF9A50").WithAlpha(0x70), SKColor.Parse("#FF8A50").WithAlpha(0)],
                [0.1f, 0.42f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), light);
    }
}
