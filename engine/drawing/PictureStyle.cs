using SkiaSharp;

namespace Engine;

/// <summary>How a picture fills its rectangle.</summary>
public sealed record PictureStyle
{
    public static readonly PictureStyle Default = new();

    /// <summary>The picture's colours are multiplied by this one.</summary>
    public SKColor Tint { get; init; } = SKColors.White;

    /// <summary>Drawn without colour: locked or out of reach.</summary>
    public bool IsGrey { get; init; }

    /// <summary>Off: the picture is stretched to the rectangle.</summary>
    public bool KeepsAspect { get; init; } = true;

    /// <summary>Shown twice as large or more, each of its pixels stays a square. Below that they could not all be alike, and it is smoothed.</summary>
    public bool KeepsPixels { get; init; }

    /// <summary>Widths of the picture's rims (in its own pixels) that keep their size while the middle is stretched.</summary>
    public SKRectI? Slices { get; init; }
}
