using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Comes and goes.</summary>
internal sealed class Tide : Component
{
    private const double Seconds = 5;
    private const float Reach = 14;

    private Pace _pace = new(24);
    private float _home = float.NaN;

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        if (float.IsNaN(_home))
            _home = Box.Position.Y;
        Box.Position = new Vector2(Box.Position.X, _home - (Reach / 2 * (1 - MathF.Cos((float)(Time.UnscaledNow / Seconds % 1 * Math.Tau)))));
    }
}

/// <summary>A painted place that covers its rectangle, whatever the window's shape; what doesn't fit is cut off at its sides or below.</summary>
/// <param name="shape">Its width for each unit of height.</param>
internal sealed class Cover(string picture, float shape) : Graphic
{
    /// <summary>Keeps its height and only grows wider.</summary>
    public bool IsAtTop { get; init; }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var width = Math.Max(bounds.Width, IsAtTop ? 0 : bounds.Height * shape);
        var height = IsAtTop ? bounds.Height : width / shape;
        var place = SKRect.Create(bounds.MidX - (width / 2), bounds.Top, width, height);
        painter.Picture(PictureStore.Current.Get(picture, Math.Max(width, height) * painter.Scale), place, PictureStyle.Default with { KeepsAspect = false });
    }
}
