using SkiaSharp;

namespace Tarvello;

/// <summary>Where another player stands: a night that ends over the sea.</summary>
internal static class ProfileSea
{
    /// <summary>From the lower edge.</summary>
    private const float Horizon = 88;

    private static readonly GuildLand Night = new("profile", ["#131E58", "#24357E", "#5C6CB4", "#A9AEDA"], "", "", "", "", "");

    public static SceneObject Create() => new("Sea", new Drawing(static (painter, bounds) => painter.Cached(nameof(ProfileSea), bounds, Draw)) { CatchesPointer = false });

    private static void Draw(SKCanvas canvas, SKSize size)
    {
        var shore = size.Height - Horizon;
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, size.Width, shore));
        Night.DrawSky(canvas, new SKSize(size.Width, shore));
        using var hill = new SKPaint { IsAntialias = true };
        foreach (var (x, width, height, color) in (ReadOnlySpan<(float, float, float, string)>)[(0.08f, 0.62f, 64, "#5666AE"), (0.94f, 0.7f, 84, "#5666AE"), (0.4f, 0.8f, 40, "#47569E")])
        {
            hill.Color = SKColor.Parse(color);
            canvas.DrawOval(size.Width * x, shore, size.Width * width / 2, height, hill);
        }

        canvas.Restore();
        using var sea = new SKPaint { Shader = GuildLand.Down(shore, size.Height, "#3CC6DC", "#2A8CC0") };
        canvas.DrawRect(0, shore, size.Width, Horizon, sea);
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0xD8) };
        canvas.DrawRect(0, shore - 1, size.Width, 3, light);
        var chance = new Random(4);
        light.Color = SKColors.White.WithAlpha(0x38);
        for (var i = 0; i < 12; i++)
            canvas.DrawRoundRect(chance.NextSingle() * size.Width, shore + 12 + (chance.NextSingle() * 60), 60 + (chance.NextSingle() * 110), 6, 3, 3, light);
    }
}
