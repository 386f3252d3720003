using System.Numerics;

namespace Engine;

/// <summary>
/// The picture's size. The interface is designed for 720 x 1280 units; a larger window shows the same units sharper,
/// another shape gives more room in one direction.
/// </summary>
public static class Screen
{
    public static readonly Vector2 DesignSize = new(720, 1280);

    /// <summary>Wider than this the interface keeps a column in the middle while the world fills the window.</summary>
    public const float WidestShape = 0.75f;

    /// <summary>In a wide window the interface is one column at the right, and the world has the rest.</summary>
    public const float DockedColumn = 780;

    private const float DockedMargin = 20;

    private static readonly PerGame<double> EveryPicture = new();

    private static readonly PerGame<bool> Covered = new();

    /// <summary>The whole picture in design units.</summary>
    public static Vector2 Size { get; private set; } = DesignSize;

    public static int PixelWidth { get; private set; } = (int)DesignSize.X;

    public static int PixelHeight { get; private set; } = (int)DesignSize.Y;

    /// <summary>Pixels for one design unit.</summary>
    public static float PixelScale { get; private set; } = 1;

    /// <summary>The column that the interface uses: its left edge and its width in design units; it is as high as the picture.</summary>
    public static (float Left, float Width) SafeArea { get; private set; } = (0, DesignSize.X);

    /// <summary>Width of the part, from the left edge, that the interface leaves to the world.</summary>
    public static float FreeWidth { get; private set; } = DesignSize.X;

    /// <summary>Something visible changed since the last picture. Every setter that changes the picture says so.</summary>
    public static bool IsDirty { get; private set; } = true;

    /// <summary>By <see cref="Time.UnscaledNow"/>: until then no picture is left out.</summary>
    internal static double EveryPictureUntil => EveryPicture.Value;

    public static Notice SizeChanged = new();

    /// <summary>The player looks at another window, or is back.</summary>
    public static Notice<bool> FocusChanged = new();

    /// <summary>Other windows lie over all of this one, or no longer do.</summary>
    public static Notice<bool> CoverChanged = new();

    public static bool IsCovered => Covered.Value;

    /// <summary>Said by whoever owns the window.</summary>
    public static void SetCovered(bool isCovered)
    {
        if (IsCovered == isCovered)
            return;
        Covered.Value = isCovered;
        CoverChanged.Invoke(isCovered);
    }

    public static void MarkDirty() => IsDirty = true;

    /// <summary>
    /// To save power the window leaves out pictures while only small things move. A wheel that comes to rest, cards that turn
    /// and games say here for how long they want them all.
    /// </summary>
    public static void ShowEveryPicture(double seconds) => EveryPicture.Value = Math.Max(EveryPicture.Value, Time.UnscaledNow + seconds);

    /// <summary>Called by whoever has drawn the picture.</summary>
    public static void MarkDrawn() => IsDirty = false;

    public static void SetPixels(int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        if (width == PixelWidth && height == PixelHeight)
            return;
        PixelWidth = width;
        PixelHeight = height;
        PixelScale = Math.Min(width / DesignSize.X, height / DesignSize.Y);
        Size = new Vector2(width, height) / PixelScale;
        // What happens in the world is designed for this width, and needs it beside the column too.
        var isWide = Size.X >= DesignSize.X + DockedColumn + DockedMargin;
        var column = isWide ? DockedColumn : Math.Min(Size.X, Size.Y * WidestShape);
        SafeArea = (isWide ? Size.X - column - DockedMargin : (Size.X - column) / 2, column);
        FreeWidth = isWide ? SafeArea.Left : Size.X;
        Scenes.Root.Box.Size = Size;
        MarkDirty();
        SizeChanged.Invoke();
    }
}
