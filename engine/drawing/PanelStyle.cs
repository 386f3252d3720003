using SkiaSharp;

namespace Engine;

/// <summary>Radii of a panel's four corners; one number stands for all.</summary>
public readonly record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public static implicit operator Corners(float all) => new(all, all, all, all);

    public static Corners Top(float radius) => new(radius, radius, 0, 0);

    public static Corners Bottom(float radius) => new(0, 0, radius, radius);

    public float Largest => Math.Max(Math.Max(TopLeft, TopRight), Math.Max(BottomRight, BottomLeft));

    /// <summary>The same corners seen from a line that runs this far inside.</summary>
    public Corners Inset(float by) => new(
        Math.Max(0, TopLeft - by), Math.Max(0, TopRight - by), Math.Max(0, BottomRight - by), Math.Max(0, BottomLeft - by));
}

/// <summary>How a card, a pill button or a plaque looks. Lengths are design units; what is left at its default is not drawn.</summary>
public sealed record PanelStyle
{
    public SKColor Fill { get; init; }

    /// <summary>With it the fill runs from <see cref="Fill"/> at the top to this colour at the bottom.</summary>
    public SKColor? FillBottom { get; init; }

    public Corners Corners { get; init; }

    public SKColor Border { get; init; }

    /// <summary>The border lies inside the panel's rectangle.</summary>
    public float BorderWidth { get; init; }

    /// <summary>A light sheen over the upper half, as buttons of glass or candy have it.</summary>
    public SKColor Highlight { get; init; }

    /// <summary>Distance of the sheen from the panel's edge.</summary>
    public float HighlightInset { get; init; } = 5;

    /// <summary>The darker rim below a button that makes it look thick. It takes its height from the panel's rectangle.</summary>
    public SKColor LowerEdge { get; init; }

    public float LowerEdgeHeight { get; init; }

    public SKColor Shadow { get; init; }

    public float ShadowBlur { get; init; }

    /// <summary>How far the shadow falls downwards.</summary>
    public float ShadowDrop { get; init; }

    public SKColor Glow { get; init; }

    public float GlowSize { get; init; }

    /// <summary>How far shadow and glow reach beyond the panel's rectangle.</summary>
    public float Reach => Math.Max(
        Shadow.Alpha == 0 ? 0 : (ShadowBlur * 1.5f) + Math.Abs(ShadowDrop),
        Glow.Alpha == 0 ? 0 : GlowSize * 1.5f);

    /// <summary>Columns this far from the left and right edge all look alike, so that the panel may be stretched between them.</summary>
    internal float SideMargin => Reach + Math.Max(Corners.Largest, BorderWidth) + (Highlight.Alpha == 0 ? 0 : HighlightInset) + 1;

    /// <summary>Rows too look alike between the corners.</summary>
    internal bool StretchesDown => FillBottom == null && Highlight.Alpha == 0;
}

/// <summary>A progress bar: a track and the part that is filled, both panels.</summary>
public sealed record BarStyle
{
    public required PanelStyle Track { get; init; }

    public required PanelStyle Fill { get; init; }

    /// <summary>Distance of the filled part from the track's edge.</summary>
    public float Inset { get; init; }
}
