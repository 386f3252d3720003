/*
 * Builds the picture shown in the questions about opening a party and throwing something in.
 * Create lays a cached glow over an evening panel and stands the pot and its guests on it through
 * Put. The view takes no pointer input and this class holds no changing state, so each question
 * can be given a new one.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's pot over its fire, and who waits around it: the strip above all questions about guilds.</summary>
internal static class FireView
{
    private static readonly PanelStyle Evening = new() { Fill = SKColor.Parse("#2C1A6C"), FillBottom = SKColor.Parse("#8E4A86") };

    /// <summary>Name, place and size of each.</summary>
    private static readonly (string Name, float X, float Y, float Size)[] Guests = [("dinosaur", -172, 8, 0.56f), ("mammoth", 196, 10, 0.76f), ("penguin", -78, 8, 0.7f)];

    public static SceneObject Create()
    {
        var view = new SceneObject("Fire", new Panel(Evening) { CatchesPointer = false }, new Drawing(static (painter, bounds) => painter.Cached(nameof(FireView), bounds, DrawLight)) { CatchesPointer = false })
        {
            Put("water", 0, 116, 0.44f), Put("pot", 0, 116, 0.44f),
        };
        foreach (var (name, x, y, size) in Guests)
            view.Add(Put(name, x, y, size));
        return view;
    }

    private static SceneObject Put(string name, float x, float y, float size)
    {
        var thing = new SceneObject(name, new PaintedThing { Id = "things/party/" + name, CatchesPointer = false }).Size(1, 1).At(Anchor.Bottom, x, y);
        thing.Box.Scale = new(size);
        return thing;
    }

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        // The glow is centred on the middle of the lower edge and reaches half the width: on a
        // strip 400 wide, alpha falls from 0xB0 to 0 within 200.
        using var light = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height), size.Width * 0.5f, [SKColor.Parse("#FFA860").WithAlpha(0xB0), SKColor.Parse("#FF8A60").WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        canvas.DrawRect(SKRect.Create(size), paint);
    }
}
