using SkiaSharp;

namespace Tarvello;

/// <summary>A meadow at dusk. Whoever spoke last sits there in the light of the fire.</summary>
internal sealed class ChatPlace
{
    /// <summary>From the hill's top down to the sheet.</summary>
    private const float Grass = 74;

    private const float Overlap = 34;
    private const float FireSize = 620;

    private static readonly string[] Dusk = ["#190D4C", "#22155F", "#2E1D74", "#442A8C", "#6E3E98", "#B8648C", "#E09078"];
    private static readonly GuildLand Meadow = new("fireside", Dusk, "#FFE0A8", "#7C5490", "#7C5490", "#3F7C62", "#1F5660");

    private readonly SceneObject _land = Meadow.Place(10, Grass + Overlap, 470);
    private readonly SceneObject _sky = new("Sky", new Drawing(static (painter, bounds) => painter.Cached("Sky over the fire", bounds, DrawSky)) { CatchesPointer = false });
    private readonly SceneObject _fire = new SceneObject("Firelight", new Drawing(static (painter, bounds) => painter.Cached("Firelight", bounds, DrawFire)) { CatchesPointer = false }).Size(FireSize, FireSize);

    public ChatPlace()
    {
        _land.Find("Rays")!.SetActive(false);
        _land.Find("Sky")!.SetActive(false);
        Object = new SceneObject("Place") { _sky, _land, _fire }.Fill();
    }

    public SceneObject Object { get; }

    /// <param name="sheet">How much of it the sheet at the lower edge covers.</param>
    /// <param name="isRight">The player himself spoke last.</param>
    public void Arrange(float sheet, bool isRight)
    {
        _land.Fill(0, 0, 0, sheet - Overlap);
        _sky.Fill(0, 0, 0, sheet + Grass - Overlap);
        var way = 98 - (FireSize / 2);
        _fire.At(isRight ? Anchor.BottomRight : Anchor.BottomLeft, isRight ? -way : way, sheet + 102 - (FireSize / 2));
    }

    private static void DrawSky(SKCanvas canvas, SKSize size)
    {
        using (var sky = new SKPaint { Shader = GuildLand.Down(0, size.Height, Dusk) })
            canvas.DrawRect(SKRect.Create(size), sky);
        var chance = new Random(11);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < size.Width * size.Height / 7000; i++)
        {
            var height = chance.NextSingle();
            star.Color = SKColors.White.WithAlpha((byte)(chance.Next(60, 220) * (1 - height)));
            canvas.DrawCircle(chance.NextSingle() * size.Width, height * size.Height * 0.8f, 0.7f + (chance.NextSingle() * 1.3f), star);
        }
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
