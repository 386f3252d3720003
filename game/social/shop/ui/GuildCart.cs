/*
 * Builds a wooden cart around the goods handed to Create, and colours its awning after an emblem.
 * The emblem, awning and wheels are fields that Create places into the tree, so Paint and RollIn
 * can change them later. Paint swaps the colours and asks for a redraw; RollIn moves the whole box
 * and turns the wheels by the same distance. The beam drawings are static, and the shop's slots
 * use one of them for their shelves.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's own cart, with its emblem on the roof and the emblem's colours in the awning.</summary>
internal sealed class GuildCart : Component
{
    public const float Width = 712;
    public const float Height = 724;

    /// <summary>
    /// The diameter: RollIn halves it to get the radius, so picture and rolling stay in step.
    /// </summary>
    private const float Wheel = 148;
    private const float SecondsToRoll = 0.6f;

    private static readonly SoundSource[] Steps = [new("ground 1"), new("ground 2"), new("ground 3")];

    private readonly GuildEmblemBehaviour _emblem = new();
    private readonly Drawing _awning;
    private readonly SceneObject[] _wheels = [CreateWheel(-218), CreateWheel(218)];
    /// <summary>
    /// Where the cart rests, taken from the box at the first roll and kept for later ones.
    /// </summary>
    private Vector2? _place;
    private (string Light, string Dark) _colors = ("#7CC4F4", "#3C7CD8");

    /// <summary>
    /// The colours belong to the cache key; with the name alone, a repaint would bring back the old
    /// picture.
    /// </summary>
    public GuildCart() => _awning = new Drawing((painter, bounds) => painter.Cached((nameof(GuildCart), _colors), bounds, DrawAwning)) { CatchesPointer = false };

    /// <param name="goods">What stands on its boards.</param>
    public SceneObject Create(SceneObject goods) => new SceneObject("Cart", this)
    {
        new SceneObject("Body", new Picture("things/guilds/cart") { CatchesPointer = false }).Size(663, 563).At(Anchor.Top, 0, -57),
        // The boards end at the posts.
        new SceneObject("Between Posts", new Mask()) { goods.Fill(-15, 0, -15, 0) }.Fill(59, 146, 59, Height - 596),
        _wheels[0], _wheels[1],
        new SceneObject("Base", new Drawing(static (painter, bounds) => painter.Cached("Cart's base", bounds, DrawBeam)) { CatchesPointer = false }).FillTop(28, 597, 20, 20),
        new SceneObject("Awning", _awning).FillTop(134, 24),
        FairyLights.Create(4, 4).FillTop(46, 128, 6, 6),
        _emblem.Create("Emblem", 136).At(Anchor.Top),
    }.Size(Width, Height);

    public void Paint(GuildEmblemModel? emblem)
    {
        _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem);
        var land = GuildLand.Of(emblem);
        // The second sky colour becomes the light one and the first the dark one, so a land needs
        // at least two.
        _colors = (land.Sky[1], land.Sky[0]);
        _awning.Redraw();
    }

    /// <summary>It comes from the right, and its wheels turn as far as it goes.</summary>
    public void RollIn()
    {
        if (!IsRunning)
            return;
        // It may come again before it has stopped.
        var place = _place ??= Box.Position;
        // Counts the sounds already played in this roll; the tween's callback shares it from frame
        // to frame.
        var steps = 0;
        new TweenFloat(at =>
        {
            // At 0 the cart stands 712 * 1.05 = 747.6 to the right of its place, at 1 on it.
            var left = Width * 1.05f * (1 - at);
            Box.Position = place + new Vector2(left, 0);
            // Distance over radius gives radians, here turned into degrees. The roll starts at
            // -747.6 / 74, about -10.1 radians or -579 degrees, and ends at 0, so the wheels stop
            // upright.
            foreach (var wheel in _wheels)
                wheel.Box.Rotation = -left / (Wheel / 2) * 180 / MathF.PI;
            // The sounds fall due once the value passes 0, 0.3125 and 0.625, at most one in a
            // frame. The second condition stops a fourth, which would be due at 0.9375.
            if (at * 3.2f > steps && steps < Steps.Length)
                Steps[steps++].Play();
        }, 0, 1)
        {
            Creator = this, Time = SecondsToRoll, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => Box.Position = place,
        }.Play();
    }

    /// <summary>A round piece of wood, from one side to the other.</summary>
    public static void DrawBeam(SKCanvas canvas, SKSize size) => DrawBeam(canvas, size, 0);

    /// <param name="further">How far its round ends lie beyond what is drawn.</param>
    private static void DrawBeam(SKCanvas canvas, SKSize size, float further)
    {
        using var edge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#5A2E24") };
        canvas.DrawRoundRect(-further, 0, size.Width + (2 * further), size.Height, 9, 9, edge);
        using var wood = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, "#E8A070", "#C47A4E", "#8E4E34") };
        // Two units lower and four less in height than the edge, which therefore shows as a dark
        // line above and below. With 24 further, a board 208 wide is drawn 256 wide from -24, so
        // its round corners lie outside and neighbours look like one shelf.
        canvas.DrawRoundRect(-further, 2, size.Width + (2 * further), size.Height - 4, 7, 7, wood);
    }

    /// <summary>A part of a long shelf: it goes on to both sides.</summary>
    public static void DrawBoard(SKCanvas canvas, SKSize size) => DrawBeam(canvas, size, 24);

    private static SceneObject CreateWheel(float x)
    {
        var wheel = new SceneObject("Wheel", new Picture("things/guilds/wheel") { CatchesPointer = false }).Size(Wheel, Wheel).At(Anchor.Top, x, -576);
        // RollIn turns the wheel about this point; off the centre it would swing instead of spin.
        wheel.PivotAt(0.5f, 0.5f);
        return wheel;
    }

    private void DrawAwning(SKCanvas canvas, SKSize size)
    {
        // An odd number, so that both outer stripes are even ones and wear the emblem's colours.
        const int stripes = 9;
        const float inset = 52;
        // The hanging curve reaches three quarters of its 36, so 27 below the foot. With the
        // shadow's 8 that makes 35, within the 40 left here.
        var (top, foot) = (18f, size.Height - 40);
        using (var ridge = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, 26, "#E8A070", "#A8603E", "#6E3A2C") })
            canvas.DrawRoundRect(inset, 0, size.Width - (2 * inset), 26, 10, 10, ridge);
        var wide = size.Width / stripes;
        using var shade = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0E0634").WithAlpha(0x60) };
        // All shadows come before all cloth; drawn stripe by stripe, a shadow would darken the
        // neighbour already painted.
        foreach (var isShadow in (ReadOnlySpan<bool>)[true, false])
        {
            for (var i = 0; i < stripes; i++)
            {
                var (left, right) = (i * wide, (i + 1) * wide);
                using var outline = new SKPathBuilder();
                // The top is narrower than the foot, which gives the slope: at a width of 712 a
                // stripe grows from about 67.6 to 79.1.
                outline.MoveTo(inset + (i * (size.Width - (2 * inset)) / stripes), top);
                outline.LineTo(inset + ((i + 1) * (size.Width - (2 * inset)) / stripes), top);
                outline.LineTo(right, foot);
                outline.CubicTo(new SKPoint(right, foot + 36), new SKPoint(left, foot + 36), new SKPoint(left, foot));
                outline.Close();
                using var stripe = outline.Detach();
                if (isShadow)
                {
                    canvas.Save();
                    canvas.Translate(0, 8);
                    canvas.DrawPath(stripe, shade);
                    canvas.Restore();
                    continue;
                }

                using var cloth = new SKPaint
                {
                    IsAntialias = true,
                    Shader = i % 2 == 0
                        ? Shades.Down(top, size.Height, _colors.Dark, _colors.Light, _colors.Dark)
                        : Shades.Down(top, size.Height, "#FFFDF6", "#FFF4E0", "#E4C8B0"),
                };
                canvas.DrawPath(stripe, cloth);
                // Each stripe hangs a little round.
                cloth.Shader = SKShader.CreateLinearGradient(new SKPoint(left, 0), new SKPoint(right, 0),
                    [SKColors.White.WithAlpha(0x30), SKColors.White.WithAlpha(0), SKColor.Parse("#1A0A50").WithAlpha(0x38)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
                canvas.DrawPath(stripe, cloth);
            }
        }

        // Light on the slope, and the fold over its edge.
        using var fold = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, size.Height - 14),
                [SKColor.Parse("#1A0A50").WithAlpha(0x38), SKColors.White.WithAlpha(0x18), SKColors.White.WithAlpha(0),
                    SKColor.Parse("#1A0A50").WithAlpha(0x38), SKColor.Parse("#1A0A50").WithAlpha(0x08)], [0, 0.28f, 0.62f, 0.69f, 1], SKShaderTileMode.Clamp),
            BlendMode = SKBlendMode.SrcATop,
        };
        // SrcATop tints only what is already painted, so the gaps between the hanging rounds stay
        // clear although the rectangle covers them.
        canvas.DrawRect(0, top, size.Width, size.Height - top, fold);
    }
}
