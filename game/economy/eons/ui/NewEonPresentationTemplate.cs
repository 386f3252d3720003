/*
 * Builds the scene tree for the popup that presents a new eon. Create makes the panel behaviour
 * first, because the parts that it works with later (rays, planet, labels, button) are stored in
 * its fields while the tree is written down. The rays are the one part painted by hand, in
 * DrawRays; the rest is put together from ready components.
 */
using SkiaSharp;

namespace Tarvello;

internal static class NewEonPresentationTemplate
{
    /// <summary>
    /// Half of it is the corner radius, which turns the square panel into a circle. The eon's view
    /// lies 9 inside on each side, so its own radius is 230 - 9 = 221 and a golden rim stays
    /// visible.
    /// </summary>
    private const float PlanetSize = 460;

    private static readonly ParticleLook Sparks = new()
    {
        Colors = [SKColor.Parse("#FFE9A0"), SKColor.Parse("#FFD46B"), SKColor.Parse("#FF9A4A")], Life = (0.8f, 2), Speed = (120, 460), Size = (8, 22), Gravity = 160, Drag = 0.6f,
    };

    public static SceneObject Create()
    {
        var panel = new NewEonPresentationPanelBehaviour
        {
            IsBottomMenuVisible = false, IsNotAbleToCloseWithBackButton = true, _eonIcon = new Picture { CatchesPointer = false }, _sparks = new Particles(Sparks) { IsEmitting = false, CatchesPointer = false },
        };
        // Made after the panel, since its handler is the panel's own method. It starts hidden.
        panel._button = new SceneObject("Continue", new ButtonLoader("BUTTON_CONTINUE", ButtonColor.Green, panel.OnClickContinue)).Size(320, 80).At(Anchor.Center, 0, -520).Hidden();
        return Look.Popup("New Eon", panel,
            Look.Shade(0xFF),
            new SceneObject("Stage")
            {
                (panel._rays = new SceneObject("Rays", new Drawing(static (painter, bounds) => DrawRays(painter, bounds)) { CatchesPointer = false })).Size(1300, 1300).At(Anchor.Center, 0, 130),
                Look.Translated("NEW_EON_HEADER", Look.Title with { Size = 34, Color = Look.Gold }, "Header").Size(680, 50).At(Anchor.Center, 0, 425),
                (panel._planet = new SceneObject("Planet", new Panel(new PanelStyle { Fill = Look.Gold, FillBottom = SKColor.Parse("#F08A24"), Corners = PlanetSize / 2, Glow = SKColor.Parse("#FFB84A").WithAlpha(0xA0), GlowSize = 40 }))
                {
                    panel._eonView.In((PlanetSize / 2) - 9).Fill(9, 9, 9, 9),
                    new SceneObject("Picture", panel._eonIcon).Size(150, 150).At(Anchor.BottomRight, 22, -14),
                }).Size(PlanetSize, PlanetSize).At(Anchor.Center, 0, 150),
                new SceneObject("Sparks", panel._sparks).Size(60, 60).At(Anchor.Center, 0, 150),
                Label("Name", Look.Title with { Size = 58, Outline = 5, Shadow = 3, SmallestSize = 30 }, out panel._eonName).Size(680, 76).At(Anchor.Center, 0, -140),
                Label("Description", Look.Body with { Size = 22, Align = TextAlign.Center, Place = TextPlace.Top }, out panel._eonDescription).Size(580, 90).At(Anchor.Center, 0, -228),
                panel._reward.In("Reward").Size(680, 116).At(Anchor.Center, 0, -366),
                panel._button,
            }.Size(720, 1280).At(Anchor.Center));
    }

    /// <summary>Drawn afresh as it turns: that costs less than to turn a picture of this size.</summary>
    private static void DrawRays(Painter painter, SKRect bounds)
    {
        const int rays = 14;
        var middle = new SKPoint(bounds.MidX, bounds.MidY);
        var reach = bounds.Width / 2;
        // Full until 0.3 of the reach, then fading to nothing at the rim, so that the straight
        // outer edges of the wedges can't be seen. At a width of 1300 the reach is 650 and the
        // fading begins at 195.
        using var light = SKShader.CreateRadialGradient(middle, reach, [SKColor.Parse("#FFD46B").WithAlpha(0x90), SKColor.Parse("#FF9A4A").WithAlpha(0x38), SKColor.Parse("#FF9A4A").WithAlpha(0)], [0.3f, 0.65f, 1], SKShaderTileMode.Clamp);
        // The shader gives the colour; the paint's alpha only scales it, which lets the rays fade
        // along with the painter's opacity.
        using var paint = new SKPaint { Shader = light, IsAntialias = true, Color = SKColors.White.WithAlpha((byte)(255 * painter.Opacity)) };
        using var outline = new SKPathBuilder();
        // Each wedge fills the first half of its share of the circle and leaves the second half
        // empty: 14 shares of about 25.7 degrees, each lit for about 12.9.
        for (var i = 0; i < rays; i++)
        {
            outline.MoveTo(middle);
            outline.LineTo(At(i));
            outline.LineTo(At(i + 0.5f));
            outline.Close();
        }

        using var path = outline.Detach();
        painter.Canvas.DrawPath(path, paint);

        // Takes fractions of a ray, too: At(3.5f) is a quarter of a turn, which points straight
        // down because y grows downwards.
        SKPoint At(float ray)
        {
            var (sin, cos) = MathF.SinCos(ray / rays * MathF.Tau);
            return new SKPoint(middle.X + (cos * reach), middle.Y + (sin * reach));
        }
    }

    /// <summary>
    /// Hands out the label for the panel's field while its scene object goes into the tree. The
    /// text is empty until the panel writes it.
    /// </summary>
    private static SceneObject Label(string name, TextStyle style, out Label label) => new(name, label = new Label("", style));
}
