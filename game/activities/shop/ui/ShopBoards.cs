using SkiaSharp;

namespace Tarvello;

/// <summary>The boards on which the treasures stand, and the light that falls on them.</summary>
internal static class ShopBoards
{
    public const float BoardHeight = 26;

    /// <summary>Of a front's upper side.</summary>
    public const float Edge = 10;

    private static readonly PanelStyle FrontEdge = new() { Fill = SKColor.Parse("#B7A6F4"), FillBottom = SKColor.Parse("#7C5FDC") };
    private static readonly PanelStyle Face = new()
    {
        Fill = SKColor.Parse("#3A2A90"), FillBottom = SKColor.Parse("#2A1C74"), LowerEdge = SKColor.Parse("#1A1252"), LowerEdgeHeight = 4,
    };
    private static readonly PanelStyle Below = new() { Fill = SKColor.Parse("#05031E").WithAlpha(0xB0), FillBottom = SKColor.Parse("#05031E").WithAlpha(0) };

    /// <summary>A board seen from the front, so deep that buttons lie in it.</summary>
    public static SceneObject CreateFront(string name = "Board") => new SceneObject(name)
    {
        new SceneObject("Face", new Panel(Face) { CatchesPointer = false }).Fill(0, Edge - 1),
        new SceneObject("Edge", new Panel(FrontEdge) { CatchesPointer = false }).FillTop(Edge),
        new SceneObject("Shadow", new Panel(Below) { CatchesPointer = false }).FillBottom(30, -30),
    };

    /// <summary>A thing with its feet on the lower edge of its place.</summary>
    public static SceneObject Stand(string picture, float width, float height, string name = "Picture") =>
        new SceneObject(name, new StandingPicture { Id = picture, CatchesPointer = false }).Size(width, height);

    /// <summary>A warm pool of light around a thing.</summary>
    public static SceneObject CreateGlow(SKColor color) =>
        new("Glow", new Drawing((painter, bounds) => painter.Cached(("Shop glow", color), bounds, (canvas, size) => DrawGlow(canvas, size, color))) { CatchesPointer = false });

    /// <summary>The night behind everything.</summary>
    public static SceneObject CreateGround() =>
        new("Ground", new Drawing(static (painter, bounds) => painter.Cached("Shop ground", bounds, DrawGround)));

    private static void DrawGlow(SKCanvas canvas, SKSize size, SKColor color)
    {
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2,
                [color, color.WithAlpha((byte)(color.Alpha * 0.4f)), color.WithAlpha(0)], [0, 0.5f, 1],
                SKShaderTileMode.Clamp, SKMatrix.CreateScale(1, size.Height / size.Width, size.Width / 2, size.Height / 2)),
        };
        canvas.DrawRect(SKRect.Create(size), light);
    }

    private static void DrawGround(SKCanvas canvas, SKSize size)
    {
        using var night = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#48299C"), SKColor.Parse("#3C218C"), SKColor.Parse("#120C46"), SKColor.Parse("#160F50")], [0, 0.14f, 0.145f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), night);
    }
}
