using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>A balance of the top bar. Its icon swells when something has landed on it.</summary>
public class CurrencySlotBehaviour : Component
{
    private const float RANGE_FROM_EDGE_TO_ICON_RECT = 20;

    internal readonly SceneObject _icon;
    internal readonly CurrencyIconAnimationBehaviour _animation;
    internal readonly CountingLabel _amount;

    private readonly Label _text = new("", Look.Amount);

    private readonly CurrencyType _currency;

    internal CurrencySlotBehaviour(string picture, CurrencyType currency, Func<double, string>? write = null)
    {
        _currency = currency;
        _icon = Look.Icon(picture, 44).At(Anchor.Left, 4).PivotAt(0.5f, 0.5f);
        _icon.Add(new Bounce());
        _animation = new CurrencyIconAnimationBehaviour(_icon.Box);
        _amount = new CountingLabel(_text, write ?? Look.AmountText);
    }

    /// <param name="below">Stands below the amount.</param>
    internal SceneObject Create(string name, SceneObject? below = null)
    {
        var slot = new SceneObject(name, new Panel(Look.Hollow), new Button(ShowWhatItIs), _amount, _animation, this)
        {
            _icon,
            new SceneObject("Amount", _text).Fill(52, below == null ? 0 : 3, 8, below == null ? 0 : 27),
        };
        if (below != null)
            slot.Add(below.Fill(52, 31, 8, 4));
        return slot;
    }

    private void ShowWhatItIs() => GameManager.Items.GetCurrencyItemTemplate(_currency).ShowPopup();

    /// <summary>Where icons land: a little inside the icon's left edge, measured from the bar's bottom.</summary>
    private protected Vector2 LandingPlace => new(
        _icon.Box.Position.X - (_icon.Box.Width / 2) + RANGE_FROM_EDGE_TO_ICON_RECT,
        SceneObject.Parent!.Box.Height + _icon.Box.Position.Y);
}

/// <summary>Lets a balance's icon swell and shrink back.</summary>
public sealed class CurrencyIconAnimationBehaviour(Box icon) : Component
{
    internal readonly Box _currencyImageRectTransform = icon;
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
public sealed class EnergyCurrencySlotBehaviour() : CurrencySlotBehaviour("jules", CurrencyType.Basic)
{
    private static EnergyCurrencySlotBehaviour? _instance;

    public static Vector2 GetAnimDestinationRect() => _instance?.LandingPlace ?? Vector2.Zero;

    public void LaunchEnergyAnimTuchdown() => _animation.TriggerAnimation();

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable() => Listen(EventManager.OnEnergyAnimationFinished, LaunchEnergyAnimTuchdown);
}

/// <summary>The balance of Watts, to which the icons of income objects fly.</summary>
public sealed class PowderCurrencySlotBehaviour() : CurrencySlotBehaviour("watts", CurrencyType.Watts)
{
    private static PowderCurrencySlotBehaviour? _instance;

    public static Vector2 GetAnimDestinationRect() => _instance?.LandingPlace ?? Vector2.Zero;

    public void LaunchWattsAnimTuchdown() => _animation.TriggerAnimation();

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable() => Listen(EventManager.OnWattsAnimationFinished, LaunchWattsAnimTuchdown);
}
