/*
 * Picks a background colour for an avatar's face and paints it as a shaded disc. The lookups go
 * through Find, which turns an avatar id into a graphic name and searches two fixed tables for it.
 * Show keeps the colour for the instance's own drawing and reports whether the picture is a head,
 * while Of and IsHead answer the same questions without an instance.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The colour behind a face: one that it stands out from, the same wherever one meets it.</summary>
internal sealed class FaceGround : Graphic
{
    private static readonly SKColor Sky = SKColor.Parse("#4C9BE0");
    private static readonly SKColor Rose = SKColor.Parse("#D873AE");
    private static readonly SKColor Amber = SKColor.Parse("#E8964C");
    private static readonly SKColor Leaf = SKColor.Parse("#4FAE7C");
    private static readonly SKColor Violet = SKColor.Parse("#7C66DC");

    private static readonly Dictionary<string, SKColor> Colors = new()
    {
        ["astronaut"] = Violet, ["pilot"] = Sky, ["scientist"] = Leaf, ["professor"] = Amber, ["farmer"] = Rose, ["artist"] = Sky, ["teacher"] = Leaf, ["student"] = Sky,
        ["singer"] = Violet, ["mage"] = Amber, ["fairy"] = Leaf, ["elf"] = Rose, ["genie"] = Amber, ["merperson"] = Violet, ["vampire"] = Rose, ["ninja"] = Amber, ["hero"] = Sky,
        ["villain"] = Leaf, ["prince"] = Leaf, ["princess"] = Sky, ["detective"] = Amber,
    };

    /// <summary>
    /// Being a key here, not the colour, is what makes an avatar a head. Find asks this table
    /// first, so a name in both would count as a head.
    /// </summary>
    private static readonly Dictionary<string, SKColor> Heads = new()
    {
        ["robot"] = Amber, ["alien"] = Violet, ["ghost"] = Sky, ["monkey"] = Leaf, ["cat"] = Rose, ["dog"] = Sky, ["fox"] = Sky, ["bear"] = Amber, ["panda"] = Sky, ["lion"] = Leaf,
        ["tiger"] = Sky, ["frog"] = Amber, ["rabbit"] = Rose, ["wolf"] = Sky, ["unicorn"] = Rose, ["dragon"] = Violet, ["octopus"] = Sky,
    };

    private SKColor _color = Violet;

    public static SKColor Of(int avatarId) => Find(avatarId).Color;

    /// <summary>A head without shoulders.</summary>
    public static bool IsHead(int avatarId) => Find(avatarId).IsHead;

    /// <returns>Whether it is a head without shoulders.</returns>
    public bool Show(int avatarId)
    {
        (var color, var isHead) = Find(avatarId);
        Set(ref _color, color);
        return isHead;
    }

    protected override void Draw(Painter painter, SKRect bounds) =>
        painter.Cached((nameof(FaceGround), _color), bounds, (canvas, size) => Draw(canvas, size, _color));

    private static (SKColor Color, bool IsHead) Find(int avatarId)
    {
        var name = (GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(avatarId) ?? "").Replace("avatar ", "");
        // A name in neither table, an empty one included, ends as Violet with shoulders.
        return Heads.TryGetValue(name, out var color) ? (color, true) : (Colors.GetValueOrDefault(name, Violet), false);
    }

    private static void Draw(SKCanvas canvas, SKSize size, SKColor color)
    {
        color.ToHsl(out var hue, out var saturation, out var light);
        // For a square of 100 the gradient starts at (50, 36) with a radius of 62, so its darkest
        // stop falls at y 98, just where the disc of radius 48 ends. Rose, the lightest of the
        // five at about 65, becomes 81 in the highlight, below the limit of 90.
        using var ground = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height * 0.36f), size.Width * 0.62f,
            [SKColor.FromHsl(hue, saturation, Math.Min(90, light + 16)), color, SKColor.FromHsl(hue, saturation, light - 18)], SKShaderTileMode.Clamp) };
        canvas.DrawCircle(size.Width / 2, size.Height / 2, (size.Width / 2) - 2, ground);
    }
}
