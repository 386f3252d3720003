using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>What the screens of the guilds have in common.</summary>
internal static class GuildPieces
{
    /// <summary>Names and words of other players: whatever they hold, it is only text.</summary>
    public static readonly TextStyle Name = Look.Heading with { HasMarkup = false };

    public static readonly TextStyle Words = Look.Body with { HasMarkup = false };

    private static readonly PanelStyle Coin = new()
    {
        Fill = SKColor.Parse("#FFC65A"), FillBottom = SKColor.Parse("#F08A28"), Corners = 100, Border = SKColor.Parse("#4A2440"), BorderWidth = 3,
        Shadow = new SKColor(0, 0, 0, 0x50), ShadowBlur = 5, ShadowDrop = 2,
    };

    /// <summary>A screen whose content reaches from edge to edge, up to behind the title.</summary>
    public static SceneObject Page(string name, PopableObject screen, string headerTag, params ReadOnlySpan<SceneObject> content)
    {
        var page = Look.Page(name, screen, headerTag, content);
        var holder = page.Find("Content")!.Fill(0, 0, 0, screen.IsBottomMenuVisible ? Look.MenuHeight : 0);
        holder.Add(new Mask { Corners = Corners.Top(30) });
        page.Find("Header")!.MakeLastSibling();
        return page;
    }

    /// <summary>The rounded upper end of the sheet that lies below a place in the same list.</summary>
    public static SceneObject EdgeOfSheet() =>
        new SceneObject("Edge", new Panel(new PanelStyle
        {
            Fill = SKColor.Parse("#2D1F62"), Corners = Corners.Top(26), Shadow = new SKColor(0, 0, 0, 0x50), ShadowBlur = 12, ShadowDrop = -4,
        }) { CatchesPointer = false }).FillBottom(20);

    /// <summary>Lays its pivot so far to the right of the page's middle, and below its upper edge.</summary>
    public static SceneObject Put(this SceneObject thing, float x, float down)
    {
        var box = thing.Box;
        box.AnchorMin = box.AnchorMax = new Vector2(0.5f, 1);
        box.Position = new Vector2(x, -down);
        return thing;
    }

    /// <summary>Under whatever stands on grass.</summary>
    public static SceneObject Shadow(float width, float height) =>
        new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached("Shadow on grass", bounds, DrawShadow)) { CatchesPointer = false }).Size(width, height);

    /// <summary>A guild's level.</summary>
    public static SceneObject Level(Label number, float size)
    {
        number.Style = Look.Heading with { Size = size * 0.42f, Align = TextAlign.Center, Outline = Math.Max(3, size * 0.055f), SmallestSize = 10 };
        return new SceneObject("Level", new Panel(Coin with { Corners = size / 2 }) { CatchesPointer = false })
        {
            new SceneObject("Number", number).Fill(3, 3, 3, 3),
        }.Size(size, size);
    }

    private static void DrawShadow(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(1, size.Height / size.Width);
        var middle = size.Width / 2;
        using var dark = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint(middle, middle), middle, [new SKColor(8, 12, 40, 0xA0), new SKColor(8, 12, 40, 0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, middle, middle, dark);
    }
}
