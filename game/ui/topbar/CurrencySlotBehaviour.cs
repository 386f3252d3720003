using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Lets a balance's icon swell when something has landed on it.</summary>
public sealed class CurrencyIconAnimationBehaviour : Component
{
    internal Box _currencyImageRectTransform = null!;
    internal Vector2 _maxScale = new(1);
    internal Vector2 _minScale = new(1.35f);

    /// <summary>Seconds for each half.</summary>
    internal float _time = 0.09f;

    private Tween? _tween;

    public void TriggerAnimation() => Scale(_minScale, () => Scale(_maxScale, () => _tween = null));

    private void Scale(Vector2 to, Action onFinish)
    {
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _tween = new TweenScale(_currencyImageRectTransform, _currencyImageRectTransform.Scale, to) { Creator = this, Time = _time, OnFinished = onFinish };
        _tween.Play();
    }
}

/// <summary>The balance of Jules, to which the icons of taps fly.</summary>
public sealed class EnergyCurrencySlotBehaviour : Component
{
    internal LandingPlace _place = null!;
    internal CurrencyIconAnimationBehaviour _animation = null!;

    private static EnergyCurrencySlotBehaviour? _instance;

    public static Vector2 GetAnimDestinationRect() => _instance?._place.Point ?? Vector2.Zero;

    public void LaunchEnergyAnimTuchdown() => _animation.TriggerAnimation();

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable() => Listen(EventManager.OnEnergyAnimationFinished, LaunchEnergyAnimTuchdown);
}

/// <summary>The balance of Watts, to which the icons of income objects fly.</summary>
public sealed class PowderCurrencySlotBehaviour : Component
{
    internal LandingPlace _place = null!;
    internal CurrencyIconAnimationBehaviour _animation = null!;

    private static PowderCurrencySlotBehaviour? _instance;

    public static Vector2 GetAnimDestinationRect() => _instance?._place.Point ?? Vector2.Zero;

    public void LaunchWattsAnimTuchdown() => _animation.TriggerAnimation();

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable() => Listen(EventManager.OnWattsAnimationFinished, LaunchWattsAnimTuchdown);
}

/// <summary>Where icons land on a balance: a little inside its icon's left edge, measured from the bar's bottom.</summary>
internal sealed record LandingPlace(Box Destination, Box StretchedParent)
{
    private const float RANGE_FROM_EDGE_TO_ICON_RECT = 20;

    public Vector2 Point => new(
        Destination.Position.X - (Destination.Width / 2) + RANGE_FROM_EDGE_TO_ICON_RECT,
        StretchedParent.Height + Destination.Position.Y);
}
