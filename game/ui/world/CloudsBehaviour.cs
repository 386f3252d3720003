using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Thin clouds that drift over the world, for players who like them.</summary>
public sealed class CloudsBehaviour : Component
{
    private const float UnitsInSecond = 3;
    private const float Width = 420;
    private const float Height = 110;

    /// <summary>Where each begins, from the left and below the upper edge, and its size.</summary>
    private static readonly (float X, float Y, float Size)[] Clouds = [(60, 150, 1), (420, 235, 0.7f), (840, 185, 1.25f)];

    /// <summary>The puffs of a cloud: place and radius as shares of its width and height.</summary>
    private static readonly (float X, float Y, float Radius)[] Puffs =
    [
        (0.14f, 0.68f, 0.14f), (0.26f, 0.6f, 0.22f), (0.4f, 0.5f, 0.3f), (0.53f, 0.56f, 0.26f), (0.66f, 0.58f, 0.24f), (0.78f, 0.66f, 0.18f), (0.88f, 0.7f, 0.12f),
    ];

    internal readonly SceneObject _particleSystem = new SceneObject("Clouds").Fill();

    public static SceneObject Create()
    {
        var clouds = new CloudsBehaviour();
        foreach (var cloud in Clouds)
        {
            var drawing = new Drawing(static (painter, bounds) => painter.Cached(nameof(CloudsBehaviour), bounds, Draw)) { CatchesPointer = false };
            clouds._particleSystem.Add(new SceneObject("Cloud", drawing).Size(Width * cloud.Size, Height * cloud.Size).At(Anchor.TopLeft, cloud.X, -cloud.Y));
        }

        return new SceneObject("Sky", clouds) { clouds._particleSystem }.Fill();
    }

    public void Setup() => _particleSystem.SetActive(GameMaster.Settings.AreCloudsEnabled);

    protected override void OnEnable()
    {
        Listen(EventManager.OnCloudSettingsChanged, Setup);
        Setup();
    }

    /// <summary>In whole units, so that the picture is drawn anew only now and then for them.</summary>
    protected override void OnUpdate()
    {
        if (!_particleSystem.IsActiveSelf)
            return;
        var way = Box.Width + (2 * Width);
        foreach (var (index, cloud) in _particleSystem.Children.Index())
        {
            var x = MathF.Floor((float)((Clouds[index].X + Width + (Time.Now * UnitsInSecond * Clouds[index].Size)) % way)) - Width;
            if (cloud.Box.Position.X != x)
                cloud.Box.Position = new Vector2(x, cloud.Box.Position.Y);
        }
    }

    /// <summary>One soft shape, lighter than what lies behind it.</summary>
    private static void Draw(SKCanvas canvas, SKSize size)
    {
        using var outline = new SKPathBuilder { FillType = SKPathFillType.Winding };
        foreach (var (x, y, radius) in Puffs)
            outline.AddCircle(x * size.Width, y * size.Height, radius * size.Height);
        using var path = outline.Detach();
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size.Height * 0.09f);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(0x50), MaskFilter = blur, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }
}

public sealed class CloudsSetting() : SwitchSetting(static () => GameMaster.Settings.Clouds);
