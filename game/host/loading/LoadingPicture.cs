/*
 * Puts together what is seen during a load: sky, planet, name and a changing tip. Create adds them
 * to the panel it is given and returns that same panel, so the caller's components stay on it. The
 * planet comes from outside because its owner goes on setting its Progress. The sky is kept apart
 * from it and cached, as it doesn't move.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>What the loading screen shows: the game's name, the planet that wakes up, and something worth knowing.</summary>
internal static class LoadingPicture
{
    private static readonly TextStyle Name = Look.Title with
    {
        Size = 124, Color = SKColor.Parse("#FFF3C9"), Outline = 10, OutlineColor = SKColor.Parse("#1E123C"), Shadow = 6, Wraps = false,
    };

    [Sample("loading")]
    public static SceneObject CreateSample()
    {
        // Stand puts sun and creatures in place at once, since a still picture has no updates to
        // move them.
        var planet = new LoadingPlanet();
        planet.Stand(0.64f);
        return Create(planet, new SceneObject("Loading"));
    }

    public static SceneObject Create(LoadingPlanet planet, SceneObject panel)
    {
        panel.Add(Sky());
        panel.Add(planet.Create().At(Anchor.Center, 0, -50));
        panel.Add(Look.Text("Tarvello", Name, "Name").Size(700, 150).At(Anchor.Center, 0, 446));
        panel.Add(TipsBehaviour.Create("Tip", Look.Body with { Size = 23, Align = TextAlign.Center, Shadow = 2 }, PlayHints.Tags).Size(560, 70).At(Anchor.Center, 0, -488));
        return panel.Fill();
    }

    /// <summary>
    /// The drawing is cached under one name, so DrawSky may depend on nothing but the size.
    /// </summary>
    public static SceneObject Sky() => new SceneObject("Sky",
        new Drawing(static (painter, bounds) => painter.Cached(nameof(LoadingPicture), bounds, DrawSky)) { CatchesPointer = false }).Fill();

    /// <summary>Space, a little warmer where the sun goes down.</summary>
    private static void DrawSky(SKCanvas canvas, SKSize size)
    {
        canvas.DrawSoftly(SKRect.Create(size), SoftDrawing.Haze, air =>
        {
            using (var sky = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                    [SKColor.Parse("#160D40"), SKColor.Parse("#4A2380"), SKColor.Parse("#24104E")], [0, 0.5f, 1], SKShaderTileMode.Clamp),
            })
                air.DrawPaint(sky);
            Mist(air, "#B0487A", -0.28f, 0.16f, 0.5f);
            Mist(air, "#7A2F9A", 0.36f, -0.06f, 0.5f);
        });
        // The fixed seed gives the same stars at each drawing of one size. A surface of 1920 by
        // 1080 gets 244 of them. They come after the haze, or the mist would cover them.
        var chance = new Random(11);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < size.Width * size.Height / 8500; i++)
        {
            star.Color = SKColors.White.WithAlpha((byte)chance.Next(50, 200));
            canvas.DrawCircle(chance.NextSingle() * size.Width, chance.NextSingle() * size.Height, 0.5f + (chance.NextSingle() * 1.6f), star);
        }

        void Mist(SKCanvas air, string color, float x, float y, float reach)
        {
            // Both offsets are shares of the height, so the mists keep their distance on wider
            // screens. At a height of 1080, x = -0.28 lies 302 left of the middle.
            var middle = new SKPoint((size.Width / 2) + (x * size.Height), size.Height * (0.5f + y));
            var tone = SKColor.Parse(color);
            using var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, size.Height * reach, [tone.WithAlpha(0x88), tone.WithAlpha(0)], SKShaderTileMode.Clamp) };
            air.DrawPaint(glow);
        }
    }
}
