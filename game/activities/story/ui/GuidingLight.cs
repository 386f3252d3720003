using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A soft light, and a hand over it, on what somebody has just asked for: first on the way to the screen, then on the button there.</summary>
internal sealed class GuidingLight : Component
{
    private const float Margin = 4;
    private const double SecondsBetweenLooks = 0.2;
    private const string World = "Tap Area";

    /// <summary>Where the first spark of life is, from the window's lower edge; and a place over an open screen, in shares of the height.</summary>
    private const float SparkY = 441;
    private const float AboveScreens = 0.68f;
    private const float SparkSize = 170;

    private readonly StoryLight _light;
    private readonly GuidingLight? _later;
    private readonly LightRing _ring = new() { CatchesPointer = false };
    private readonly CanvasGroup _shine = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly SceneObject _hand = Look.Icon("point down", 56, "Hand");
    private Pace _pulse = new(20);
    private SceneObject? _target;
    private double _lookAgainAt;

    /// <param name="later">One thing at a time: while this one shines, the new one doesn't.</param>
    private GuidingLight(StoryLight light, GuidingLight? later) => (_light, _later) = (light, later);

    private bool IsAnyLaterShining => _later != null && (_later._target != null || _later.IsAnyLaterShining);

    /// <summary>All lights of the story, over every screen.</summary>
    public static SceneObject CreateAll()
    {
        var all = new SceneObject("Lights", new Canvas()).Fill();
        GuidingLight? later = null;
        foreach (var light in GameMaster.ScriptableObjectConfigsManager.StoryLights.OrderByDescending(static light => light.StoryLine))
            all.Add((later = new GuidingLight(light, later)).Create());
        return all;
    }

    protected override void OnDisable() => _target = null;

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow >= _lookAgainAt)
        {
            _lookAgainAt = Time.UnscaledNow + SecondsBetweenLooks;
            _target = FindTarget();
        }

        if (_target is not { IsActive: true })
        {
            _shine.Alpha = 0;
            return;
        }

        if (!_pulse.IsDue())
            return;
        var wave = 0.5f + (0.5f * MathF.Sin((float)(Time.UnscaledNow / 1.4 % 1) * MathF.Tau));
        _shine.Alpha = 0.6f + (0.4f * wave);
        var (middle, size) = PlaceOf(_target);
        Box.Size = size + new Vector2(2 * Margin);
        Box.Position = SceneObject.Parent!.Box.FromWorld(middle);
        _ring.Corners = IsWorld(_target) ? SparkSize : 22;
        _hand.At(Anchor.Top, 0, 56 + (10 * wave));
    }

    private SceneObject Create()
    {
        var light = new SceneObject("Light", _shine, _ring, this) { _hand }.At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f);
        return new SceneObject($"After Story {_light.StoryLine}", new FeatureSceneObjectEnablerDisabler
        {
            _toEnableOnReqMet = [light], _showWhenPopupEnabled = true, _sideQuest = _light.IsSideQuest,
            _showRequirement = new Requirements { StoryLine = _light.StoryLine },
            _destroyRequirement = _light.Until ?? new Requirements { CustomStoryHelper = _light.StoryLine },
        }) { light }.Fill();
    }

    private SceneObject? FindTarget()
    {
        // Who knows the game from before was never told to go there.
        if (IsAnyLaterShining || FirstTapHint.IsShown || NpcsManager.IsAnybodySpeaking || GameManager.Player.DisplayedStories?.Contains(_light.StoryLine) != true)
            return null;
        // In a new run the first steps come first again.
        if (GameManager.StoryLine.GetById(_light.StoryLine) is { IsDue: false })
            return null;
        if (_light.Screen is { } screen && GameMaster.PopupManager.IsOpened(screen))
        {
            if (_light.Until == null)
                GameManager.Player.MarkCustomHelperAsDisplayed(_light.StoryLine);
            return _light.Button.Length == 0 ? null : Find(Scenes.Root, _light.Button) ?? (_light.IsPaidByTaps && !GameManager.Researches.IsInventing ? Find(Scenes.Root, World) : null);
        }

        foreach (var step in _light.Way)
        {
            if (Find(Scenes.Root, step) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>What can be seen and pressed now.</summary>
    private static SceneObject? Find(SceneObject above, string name)
    {
        foreach (var child in above.Children)
        {
            if (!child.IsActive || child.Get<CanvasGroup>() is { Alpha: < 0.5f })
                continue;
            if (child.IsNamed(name) && ButtonOf(child) is { } button && CanBePressed(button))
                return button;
            if (Find(child, name) is { } found)
                return found;
        }

        return null;
    }

    private static SceneObject? ButtonOf(SceneObject named) => IsWorld(named) ? named
        : (named.GetInChildren<Control>(includeInactive: false).FirstOrDefault() ?? named.GetInParents<Control>()) is { CanInteract: true } control ? control.SceneObject : null;

    private static bool CanBePressed(SceneObject button)
    {
        for (var at = HitTest.Find(PlaceOf(button).Middle); at != null; at = at.Parent)
        {
            if (at == button)
                return true;
        }

        return false;
    }

    private static bool IsWorld(SceneObject target) => target.Get<ClickableAreaBehaviour>() != null;

    private static (Vector2 Middle, Vector2 Size) PlaceOf(SceneObject target)
    {
        if (!IsWorld(target))
            return (target.Box.WorldCenter, target.Box.ActualSize);
        var isCovered = !RootCanvasBehaviour.IsColumn && GameMaster.PopupManager.IsAnythingOpened();
        return (new Vector2(WorldView.Current?.PlaceOf(default).X ?? (Screen.FreeWidth / 2), isCovered ? Screen.Size.Y * AboveScreens : SparkY), new Vector2(SparkSize));
    }
}

/// <summary>Light around a button, drawn once for each size.</summary>
internal sealed class LightRing : Graphic
{
    private const float Glow = 14;

    private static readonly SKColor Bright = SKColor.Parse("#FFF3C4");

    private float _corners;

    public float Corners
    {
        get => _corners;
        set => Set(ref _corners, value);
    }

    protected override void Draw(Painter painter, SKRect bounds) => painter.Cached((nameof(LightRing), _corners), SKRect.Inflate(bounds, 2 * Glow, 2 * Glow), (canvas, size) =>
    {
        var place = SKRect.Inflate(SKRect.Create(size), -2 * Glow, -2 * Glow);
        var round = Math.Min(_corners, Math.Min(place.Width, place.Height) / 2);
        using var light = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Glow, Color = Look.Gold, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Glow / 2),
        };
        canvas.DrawRoundRect(place, round, round, light);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4, Color = Bright };
        canvas.DrawRoundRect(place, round, round, line);
    });
}
