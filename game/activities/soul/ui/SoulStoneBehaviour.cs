/*
 * Builds the soul stone out of stacked graphics and gives them the look that belongs to a player's
 * enhance level. Create places the parts and has to come first, because switching a part on or off
 * goes through its scene object. Setup and OnEnable both end in SetEffect, which fetches the
 * settings into _look and hands them to the parts. Glow and cloud read _look only while they are
 * drawn, so a change to it needs a redraw.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The soul stone with its light, sparks, lightning and clouds: all of them as far as this player's has come.</summary>
public sealed class SoulStoneBehaviour : Component
{
    private readonly SoulStone _stone = new() { CatchesPointer = false };
    private readonly SoulSparks _sparks = new() { CatchesPointer = false };
    private readonly SoulLightning _lightning = new() { CatchesPointer = false };
    private readonly SoulOrbit[] _orbit = [new(isFront: false) { CatchesPointer = false }, new(isFront: true) { CatchesPointer = false }];
    private readonly Drawing _glow;
    private readonly Drawing _cloud;
    private SafeUser? _user;
    private EnhanceStoneVisualSettings _look = new();
    private Pace _drift = new(12);

    public SoulStoneBehaviour()
    {
        _glow = new Drawing((painter, bounds) => DrawLight(painter, bounds, _look.GlowSetup, _stone.Brightness * Halo)) { CatchesPointer = false };
        _cloud = new Drawing((painter, bounds) => painter.Cached(("Soul cloud", _look.CloudSetup.ParticleColor), bounds, DrawCloud)) { CatchesPointer = false };
    }

    /// <summary>White-hot at 1, burnt out at -1.</summary>
    internal float Heat { set => _stone.Heat = value; }

    /// <summary>How brightly the cuts between its facets glow, from 0 to 1.</summary>
    internal float Cuts { set => _stone.Cuts = value; }

    /// <summary>Between which angles each facet is seen from its middle.</summary>
    internal IEnumerable<(float From, float To)> Facets => _stone.FacetsAround;

    /// <summary>Of its light: 1 is the usual.</summary>
    internal float Brightness
    {
        set
        {
            if (_stone.Brightness == value)
                return;
            _stone.Brightness = value;
            _glow.Redraw();
        }
    }

    /// <summary>How much is seen of the light around it, where a stronger one is.</summary>
    internal float Halo
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _glow.Redraw();
        }
    } = 1;

    /// <summary>Its own colour.</summary>
    internal SKColor Light => _stone.Base;

    /// <param name="height">Of the stone itself, from tip to tip; its lights reach further.</param>
    internal SceneObject Create(float height)
    {
        return new SceneObject("Soul Stone", this)
        {
            Part("Glow", _glow, 1.4f, 1.4f),
            Part("Orbit Behind", _orbit[0], 1.16f, 1.07f),
            // Its lights move before it when it has long come to rest.
            Part("Stone", _stone, SoulStone.Shape, 1, new Layer()),
            Part("Orbit Before", _orbit[1], 1.16f, 1.07f),
            Part("Sparks", _sparks, 1.3f, 1.26f),
            Part("Lightning", _lightning, 1.16f, 1.3f),
            Part("Cloud", _cloud, 1.63f, 0.49f).At(Anchor.Bottom, 0, -height * 0.2f),
        }.Size(height * SoulStone.Shape, height).At(Anchor.Center);

        // Both measures are shares of the stone's height, the width too: at a height of 400 the
        // glow is 560 by 560 and the cloud 652 by 196.
        SceneObject Part(string name, Graphic graphic, float wide, float high, params Component[] more) =>
            new SceneObject(name, [graphic, .. more]).Size(wide * height, high * height).At(Anchor.Center);
    }

    public void Setup(SafeUser? user)
    {
        _user = user;
        SetEffect();
    }

    public void SetEffect()
    {
        // A player given by Setup stays until OnDisable forgets him; from then on the logged-in
        // one is taken. Without either the level counts as 0, and a level without settings gets
        // the default look.
        _user ??= GameManager.Backend.LoggedInUser?.GetAsSafeUser();
        _look = GameMaster.ScriptableObjectConfigsManager.SoulOfTheGodLocalConfig.GetStoneVisualSetting(_user?.EnhanceLevel ?? 0) ?? new();
        (_stone.Base, _stone.Power) = (_look.StoneEffectColor, _look.StoneEffectValue);
        Enable(_cloud, _look.CloudSetup);
        Enable(_glow, _look.GlowSetup);
        Enable(_sparks, _look.SparkSetup);
        Enable(_lightning, _look.LighteningSetup);
        // Where there are clouds to light up, the light has learned to fly.
        foreach (var half in _orbit)
            Enable(half, _look.CloudSetup, _look.SparkSetup.ParticleColor);
        (_sparks.Count, _lightning.Count) = ((int)_look.SparkSetup.Emission, (int)_look.LighteningSetup.Emission);
        _glow.Redraw();
        _cloud.Redraw();
    }

    protected override void OnEnable() => SetEffect();

    protected override void OnDisable() => _user = null;

    protected override void OnUpdate()
    {
        // The place comes from the clock and not from the last step, so a late frame doesn't shift
        // the sway: 0 at the start of twelve seconds, 16 after three, -16 after nine.
        if (_look.CloudSetup.IsEnabled && _drift.IsDue())
            _cloud.Box.Position = _cloud.Box.Position with { X = 16 * MathF.Sin((float)(Time.UnscaledNow / 12 % 1 * Math.Tau)) };
    }

    private static void Enable(Graphic particles, EnhanceStoneParticlesSetup setup, SKColor? color = null)
    {
        particles.SceneObject.SetActive(setup.IsEnabled);
        // The orbit's halves go on and off with the clouds but carry the sparks' colour, which is
        // why a colour can be given apart.
        particles.Color = color ?? setup.ParticleColor;
    }

    private static void DrawLight(Painter painter, SKRect bounds, EnhanceStoneParticlesSetup glow, float brightness)
    {
        var opacity = painter.Opacity;
        // Brightness dims the finished picture and stays out of the key below, so a fading light
        // needs no new picture; beyond 1 it adds nothing.
        painter.Opacity *= Math.Min(1, brightness);
        painter.Cached(("Soul glow", glow.ParticleColor, glow.Emission), bounds, (canvas, size) =>
        {
            var middle = new SKPoint(size.Width / 2, size.Height / 2);
            var color = glow.ParticleColor;
            // Up to 0.3 of the radius the first colour stays even, then it fades to nothing at the
            // rim. At an emission of 1 the alphas are 235, 150, 46 and 0; the first one fits into
            // a byte up to about 1.08.
            using var light = SKShader.CreateRadialGradient(middle, size.Width / 2,
                [color.WithAlpha((byte)(235 * glow.Emission)), color.WithAlpha((byte)(150 * glow.Emission)), color.WithAlpha((byte)(46 * glow.Emission)), color.WithAlpha(0)],
                [0.3f, 0.55f, 0.8f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light };
            canvas.DrawCircle(middle, size.Width / 2, paint);
        });
        // Put back, so that what the painter draws next isn't dimmed as well.
        painter.Opacity = opacity;
    }

    private void DrawCloud(SKCanvas canvas, SKSize size)
    {
        var color = _look.CloudSetup.ParticleColor;
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12);
        // The middle of each puff as a share of the picture, its half width and half height on a
        // picture of 700 by 210, and how much white is mixed in. At 1400 wide the first one sits
        // at 224 and reaches 168 to either side. Four lie left and four right, which leaves the
        // middle open.
        foreach (var (x, y, wide, high, light) in (ReadOnlySpan<(float, float, float, float, float)>)
                 [
                     (0.16f, 0.44f, 84, 42, 0), (0.3f, 0.34f, 60, 34, 0.08f), (0.1f, 0.62f, 62, 26, 0.14f), (0.27f, 0.66f, 88, 34, 0.2f),
                     (0.84f, 0.36f, 88, 46, 0), (0.7f, 0.46f, 62, 32, 0.1f), (0.92f, 0.56f, 54, 28, 0.12f), (0.78f, 0.68f, 92, 34, 0.2f),
                 ])
        {
            using var puff = new SKPaint
            {
                IsAntialias = true, MaskFilter = blur, Color = Shades.Mixed(color, SKColors.White, light).WithAlpha((byte)(150 * _look.CloudSetup.Emission)),
            };
            canvas.DrawOval(size.Width * x, size.Height * y, wide * size.Width / 700, high * size.Height / 210, puff);
        }
    }
}
