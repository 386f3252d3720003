using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Something of an event that stands in the world until it is tapped.</summary>
public sealed class EventCollectableElementBehaviour : Component
{
    private const float Size = 76;
    private const float Sway = 3;
    private const double SecondsOfSway = 2;
    private const float SecondsToVanish = 0.35f;
    private const float SecondsOfGain = 1.2f;

    private static readonly SoundSource Found = new("reward") { Volume = 0.5f };

    private readonly EventAnimatedCollectableElement? _animated;
    private readonly Picture _picture = new() { CatchesPointer = false };
    private readonly SceneObject _body;
    private readonly SceneObject _light;
    private readonly TextAnimation _gain;
    private Pace _pace = new(15);
    private int _eventId;
    private bool _isCollected;
    private Event? _event;

    private EventCollectableElementBehaviour(EventAnimatedCollectableElement? animated)
    {
        _animated = animated;
        _light = new SceneObject("Light", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFE9A0").WithAlpha(0x90))) { CatchesPointer = false }).Size(Size * 1.7f, Size * 1.7f).At(Anchor.Center);
        _body = new SceneObject("Body") { _animated == null ? new SceneObject("Picture", _picture).Fill() : _animated.Create() }.Fill();
        _body.Box.Pivot = new Vector2(0.5f, 0);
        Gain = Look.FloatingText("Gain", Look.Floating with { Size = 84, Outline = 8 }, out _gain).Size(300, 110).At(Anchor.Center, 0, 20);
        (_gain._vectorToMoveUp, _gain._animationTime) = (new Vector2(0, 120), SecondsOfGain);
    }

    private SceneObject Gain { get; }

    internal Event? Event => _event is { IsDisposed: false } ? _event : _event = GameManager.Backend.NewEvents.GetEventById(_eventId);

    /// <param name="animated">Plays when it is tapped. Without one it shrinks to nothing.</param>
    internal static SceneObject Create(EventAnimatedCollectableElement? animated)
    {
        var element = new EventCollectableElementBehaviour(animated);
        var made = new SceneObject("Thing", new HitArea(), new Button(element.OnClick), element) { element._light, element._body, element.Gain }.Size(Size, Size).At(Anchor.Center);
        made.Box.Pivot = new Vector2(0.5f, 0);
        return made;
    }

    public void Setup(int eventId)
    {
        _eventId = eventId;
        if (Event?.WorldCollectableItem is { } item)
            (SceneObject.Name, _picture.Id) = (item.GetName(), item.Graphic);
    }

    public void OnClick()
    {
        if (_isCollected || Event is not { } owner)
            return;
        _isCollected = true;
        owner.CollectWorldItem();
        _light.Deactivate();
        _gain.Set("+" + StringFormat.FormatCurrency(owner.WorldCollectableItem?.Amount ?? 1), false, TextIcon.Unknown);
        if (_animated != null)
        {
            _animated.Animate(End);
            return;
        }

        Found.Play();
        new TweenFloat(passed => _body.Box.Scale = new Vector2(1 - Curves.EaseIn(Math.Min(1, passed / SecondsToVanish))), 0, SecondsOfGain)
        {
            Creator = this, Time = SecondsOfGain, UnscaledTime = true, OnFinished = End,
        }.Play();
    }

    protected override void OnUpdate()
    {
        if (!_isCollected && _pace.IsDue())
            _body.Box.Rotation = Sway * MathF.Sin((float)(Time.UnscaledNow / SecondsOfSway % 1 * Math.Tau));
    }

    private void End()
    {
        if (!IsDestroyed)
            SceneObject.Destroy();
    }
}

/// <summary>Shows in its own way that it was collected.</summary>
public abstract class EventAnimatedCollectableElement : Component
{
    public virtual void Animate(Action onFinish) => onFinish();

    internal abstract SceneObject Create();
}
