using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Fits the interface to the screen: into the column that is meant for it, and below whatever covers the window's upper edge.</summary>
public sealed class RootCanvasBehaviour : Component
{
    /// <summary>The part of the column's margin that the top bar brings along.</summary>
    internal const float MarginOfTopBar = 14;

    /// <summary>Between the column and the window's edges.</summary>
    private const float Margin = 20;

    internal CanvasGroup? _canvasGroup;

    /// <summary>Told when pages get more room or less.</summary>
    internal static Notice RoomChanged = new();

    /// <summary>What the player has set; it lowers the upper edge when it is negative.</summary>
    private float _yRectHeight;

    public static RootCanvasBehaviour? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    public static Box? RectTransform => Instance?.Box;

    /// <summary>Counted like everything on the screen: in design units from the lower left corner.</summary>
    public SKRect LastSafeArea { get; private set; }

    public CanvasGroup? CanvasGroup => _canvasGroup ??= Get<CanvasGroup>();

    /// <summary>In a wide window the interface is a column at the right, and covers no world.</summary>
    public static bool IsColumn => Screen.FreeWidth < Screen.Size.X;

    /// <summary>The room that the interface really has: a page is as high as this, whatever the window's shape and the player's settings.</summary>
    public static SKRect GetSafeArea()
    {
        var (bottom, top) = IsColumn ? (Margin, Screen.Size.Y - Margin + MarginOfTopBar) : (0, Screen.Size.Y);
        top *= Screen.Size.Y / (Screen.Size.Y - (Instance?._yRectHeight ?? 0));
        return new SKRect(Screen.SafeArea.Left, bottom, Screen.SafeArea.Left + Screen.SafeArea.Width, top);
    }

    /// <summary>How far the player has lowered everything at the upper edge.</summary>
    internal static float Lowered => IsColumn ? 0 : Screen.Size.Y - GetSafeArea().Bottom;

    public void ApplySafeArea(SKRect r)
    {
        LastSafeArea = r;
        var full = Screen.Size;
        Box.AnchorMin = new Vector2(r.Left / full.X, r.Top / full.Y);
        Box.AnchorMax = new Vector2(r.Right / full.X, r.Bottom / full.Y);
        Box.OffsetMin = Box.OffsetMax = Vector2.Zero;
        Log.Debug($"New safe area applied to {SceneObject.Name}: x={r.Left}, y={r.Top}, w={r.Width}, h={r.Height} on full extents w={full.X}, h={full.Y}");
        RoomChanged.Invoke();
    }

    public void ApplyTopRectAdjustment(float value)
    {
        _yRectHeight = value;
        ApplySafeArea(GetSafeArea());
    }

    protected override void OnCreate()
    {
        Instance = this;
        Listen(EventManager.OnNotchAdjusted, ApplyTopRectAdjustment);
        Refresh();
    }

    /// <summary>The interface is made before the game that knows what the player has set.</summary>
    protected override void OnStart() => ApplyTopRectAdjustment((float)GameMaster.Settings.TopBarPosition);

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        if (GetSafeArea() is var area && area != LastSafeArea)
            ApplySafeArea(area);
    }
}
