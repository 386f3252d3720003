using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Fits the interface to the screen: into the column that is meant for it, and below the banner.</summary>
public sealed class RootCanvasBehaviour : Component
{
    /// <summary>The part of the column's margin that the top bar brings along.</summary>
    internal const float MarginOfTopBar = 14;

    /// <summary>Between the column and the window's edges.</summary>
    private const float Margin = 20;

    internal CanvasGroup? _canvasGroup;

    /// <summary>Both lower the upper edge when they are negative.</summary>
    private float _yRectHeight;
    private float _topMargin;
    private Tween? _slide;

    public static RootCanvasBehaviour? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    public static Box? RectTransform => Instance?.Box;

    /// <summary>Counted like everything on the screen: in design units from the lower left corner.</summary>
    public SKRect LastSafeArea { get; private set; }

    public CanvasGroup? CanvasGroup => _canvasGroup ??= Get<CanvasGroup>();

    /// <summary>In a wide window the interface is a column at the right, and covers no world.</summary>
    public static bool IsColumn => Screen.FreeWidth < Screen.Size.X;

    public static SKRect GetSafeArea() => IsColumn
        ? SKRect.Create(Screen.SafeArea.Left, Margin, Screen.SafeArea.Width, Screen.Size.Y - (2 * Margin) + MarginOfTopBar)
        : SKRect.Create(Screen.SafeArea.Left, 0, Screen.SafeArea.Width, Screen.Size.Y);

    public void ApplySafeArea(SKRect r)
    {
        LastSafeArea = r;
        var full = Screen.Size;
        Box.AnchorMin = new Vector2(r.Left / full.X, r.Top / full.Y);
        Box.AnchorMax = new Vector2(r.Right / full.X, r.Bottom / (full.Y - _yRectHeight - _topMargin));
        Box.OffsetMin = Box.OffsetMax = Vector2.Zero;
        Log.Debug($"New safe area applied to {SceneObject.Name}: x={r.Left}, y={r.Top}, w={r.Width}, h={r.Height} on full extents w={full.X}, h={full.Y}");
    }

    public void ApplyTopRectAdjustment(float value)
    {
        _yRectHeight = value;
        ApplySafeArea(GetSafeArea());
    }

    /// <summary>Slides there: whoever is reading finds his place again.</summary>
    public void SetTopMargin(float value)
    {
        _slide?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (IsRunning)
        {
            _slide = new TweenFloat(ApplyTopMargin, _topMargin, value) { Creator = this, Time = 0.3f, UnscaledTime = true, AnimationCurve = Curves.EaseInOut };
            _slide.Play();
        }
        else
        {
            ApplyTopMargin(value);
        }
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

    private void ApplyTopMargin(float value)
    {
        _topMargin = value;
        ApplySafeArea(GetSafeArea());
    }

    private void Refresh()
    {
        if (GetSafeArea() is var area && area != LastSafeArea)
            ApplySafeArea(area);
    }
}
