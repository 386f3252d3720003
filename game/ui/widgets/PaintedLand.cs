using SkiaSharp;

namespace Tarvello;

/// <summary>A country behind a screen: painted hills along the lower edge, and a sky above them, as wide and high as there is room.</summary>
/// <param name="Name">Its hills are the picture "things/lands/NAME".</param>
/// <param name="Sky">From above to the horizon.</param>
internal sealed record PaintedLand(string Name, string[] Sky, string Cloud, bool HasStars = true)
{
    public static readonly PaintedLand Village = new("village", ["#100B42", "#1C1766", "#35298A", "#5C409C", "#7E5AA0"], "#9A84C8")
    {
        Light = SKColor.Parse("#7E80BC"), Windows = [(-428, 137), (-279, 152), (-231, 134), (260, 140), (418, 139)],
    };

    public static readonly PaintedLand Arena = new("arena", ["#211A6C", "#4A3294", "#8A50A0", "#CC7490", "#F09084", "#FFAE74"], "#FFF0F4");
    public static readonly PaintedLand ArenaAtNight = new("arena-night", ["#120C44", "#241C7C", "#4A3AA8", "#8A5CC0", "#D080B8"], "#C8B0F0");

    public static readonly PaintedLand Camp = new("camp", ["#190D4C", "#22155F", "#2E1D74", "#442A8C", "#6E3E98", "#B8648C", "#F0A080"], "#D0A0D0");

    public static readonly PaintedLand Works = new("works", ["#1F4CA8", "#3C80D4", "#8CCBF0", "#FFF2D0"], "#FFFFFF", HasStars: false);

    /// <summary>Rock all around: no clouds, no hills.</summary>
    public static readonly PaintedLand Mine = new("mine", ["#1E1208", "#4A2E12", "#7A4E1C", "#5C3A18", "#38220E"], "", HasStars: false) { IsUnderground = true };

    public bool IsUnderground { get; init; }

    /// <summary>That falls on the hills.</summary>
    public SKColor Light { get; init; } = SKColors.White;

    /// <summary>Where somebody is still up: from the middle, and above the lower edge.</summary>
    public (float X, float Up)[] Windows { get; init; } = [];

    private const float Width = 960;
    private const float Height = 480;

    /// <summary>Middle and height above the lower edge, so that the hero has room between them.</summary>
    private static readonly (string Picture, float Width, float X, float Y)[] Clouds =
        [("things/sky/cloud-1", 180, -300, 250), ("things/sky/cloud-2", 130, 318, 262), ("things/sky/cloud-3", 120, -190, 330), ("things/sky/cloud-2", 90, 206, 356)];

    public SKColor Above => SKColor.Parse(Sky[0]);

    /// <param name="lamp">What lights it stands between sky and hills.</param>
    public SceneObject Place(SceneObject? lamp = null)
    {
        var land = new SceneObject("Land", new Mask())
        {
            new SceneObject("Sky", new Drawing((painter, bounds) => painter.Cached((nameof(PaintedLand), Name), bounds, DrawSky)) { CatchesPointer = false }).Fill(),
        };
        if (lamp != null)
            land.Add(lamp);
        if (IsUnderground)
            return land;
        foreach (var (picture, width, x, y) in Clouds)
            land.Add(new SceneObject("Cloud", new Picture(picture) { CatchesPointer = false, Color = SKColor.Parse(Cloud).WithAlpha(0xD8) })
                .Size(width, width * 0.6f).At(Anchor.Bottom, x, y));
        land.Add(new SceneObject("Hills", new StandingPicture { Id = $"things/lands/{Name}", CatchesPointer = false, Color = Light }).Size(Width, Height).At(Anchor.Bottom));
        if (Windows.Length > 0)
            land.Add(new SceneObject("Windows", new Drawing((painter, bounds) => painter.Cached((nameof(Windows), Name), bounds, DrawWindows)) { CatchesPointer = false })
                .Size(Width, Height).At(Anchor.Bottom));
        return land;
    }

    /// <summary>The fainter, the nearer to the horizon.</summary>
    /// <param name="horizon">Share of the height.</param>
    public static void DrawStars(SKCanvas canvas, SKSize size, float horizon)
    {
        var chance = new Random(5);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < size.Width * size.Height / 5200; i++)
        {
            var height = chance.NextSingle();
            star.Color = SKColors.White.WithAlpha((byte)(chance.Next(70, 220) * (1 - height)));
            canvas.DrawCircle(chance.NextSingle() * size.Width, height * size.Height * horizon, 0.7f + (chance.NextSingle() * 1.3f), star);
        }
    }

    private void DrawWindows(SKCanvas canvas, SKSize size)
    {
        using var pane = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFF2B4") };
        foreach (var (x, up) in Windows)
        {
            var place = new SKPoint((size.Width / 2) + x, size.Height - up);
            Glow.Paint(canvas, place, 60, SKColor.Parse("#FFCE6E").WithAlpha(0xD8));
            foreach (var side in (ReadOnlySpan<float>)[-4.6f, 4.6f])
                canvas.DrawRect(place.X + side - 3.4f, place.Y - 4.5f, 6.8f, 9, pane);
        }
    }

    private void DrawSky(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, Math.Max(size.Height - 150, size.Height * 0.7f)),
                [.. Sky.Select(SKColor.Parse)], SKShaderTileMode.Clamp),
        };
        canvas.DrawAir(size, paint);
        if (HasStars)
            DrawStars(canvas, size, 0.6f);
    }
}
