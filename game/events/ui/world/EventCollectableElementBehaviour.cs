/*
 * Puts an event's find on the land and lets the player take it with one tap. Create builds the
 * body, shadow and glint; Setup then names the event, adds the picture and lets the thing spring
 * out of the ground. OnClick collects it and shows the gain, after which there are two ways: an
 * animated element plays its own scene and then calls End, while a plain one hops, flies to the
 * menu button and is destroyed when the gain has faded. Nested in it, the glint starts when the
 * thing has appeared.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Something of an event that lies on the land until it is tapped. Then it hops, and flies to where the player finds its event.</summary>
public sealed class EventCollectableElementBehaviour : Component
{
    /// <summary>The place for the finger; the thing itself is smaller.</summary>
    private const float Size = 76;

    private const float UsualHeight = 46;
    private const float SecondsToAppear = 0.25f;
    private const float SecondsBetween = 0.08f;
    private const float Hop = 26;
    private const float SecondsToHop = 0.18f;
    private const float SecondsToFly = 0.5f;
    private const float SecondsOfGain = 1.2f;

    private static readonly PaintedSet Painted = new("waiting");
    private static readonly SoundSource Found = new("reward") { Volume = 0.5f };

    /// <summary>
    /// Null means the plain way, with a picture and a flight. It is asked in Setup, OnClick and
    /// ShowGain, which have to agree on who calls End.
    /// </summary>
    private readonly EventAnimatedCollectableElement? _animated;
    private readonly SceneObject _body = new SceneObject("Body").Size(0, 0).At(Anchor.Bottom);
    private readonly SceneObject _shadow = new SceneObject("Shadow",
        new Drawing(static (painter, bounds) => painter.Cached("Shadow of a find", bounds, DrawShadow)) { CatchesPointer = false })
        .Size(60, 16).At(Anchor.Bottom, 0, -7);
    private readonly Glint _glint = new() { CatchesPointer = false };
    private int _eventId;
    private bool _isCollected;
    private Event? _event;

    private EventCollectableElementBehaviour(EventAnimatedCollectableElement? animated) => _animated = animated;

    /// <summary>
    /// Keeps the event it found, and looks it up again by id if there is none yet or the kept one
    /// was disposed. The result may be null.
    /// </summary>
    internal Event? Event => _event is { IsDisposed: false } ? _event : _event = GameManager.Backend.NewEvents.GetEventById(_eventId);

    /// <param name="animated">Plays when it is tapped, in place of the flight.</param>
    internal static SceneObject Create(EventAnimatedCollectableElement? animated)
    {
        var element = new EventCollectableElementBehaviour(animated);
        if (animated != null)
        {
            // Made for a larger place.
            var holder = new SceneObject("Alive") { animated.Create() }.Size(Size, Size).At(Anchor.Bottom);
            holder.Box.Scale = new Vector2(0.6f);
            element._body.Add(holder);
        }

        return new SceneObject("Thing", new HitArea(), new Button(element.OnClick), element)
        {
            element._shadow, element._body, new SceneObject("Glint", element._glint).Size(54, 54).At(Anchor.Bottom),
        }.Size(Size, Size).At(Anchor.Bottom);
    }

    /// <param name="number">Of those that come together: one after the other.</param>
    public void Setup(int eventId, int number)
    {
        // Must come first, for Event looks up by this id.
        _eventId = eventId;
        if (Event?.WorldCollectableItem is { } item)
        {
            SceneObject.Name = item.GetName();
            if (_animated == null)
                _body.Add(PictureOf(item));
        }

        // Out of the ground, first flat and wide.
        _body.Box.Scale = default;
        // Begins 1.5 wide and 0 high and ends at 1 by 1; Math.Max keeps the height from turning
        // negative if the curve swings below 0. The thing with number 2 waits 0.16 seconds, unseen
        // at scale 0.
        new TweenFloat(at => _body.Box.Scale = new Vector2(1 + (0.5f * (1 - at)), Math.Max(0, at)), 0, 1)
        {
            Creator = this, Time = SecondsToAppear, Delay = number * SecondsBetween, UnscaledTime = true, AnimationCurve = Curves.Spring,
            OnFinished = () => _glint.Begin(number),
        }.Play();
    }

    public void OnClick()
    {
        // The thing stays for a while after the tap, so further taps must not collect it again.
        // Without an event nothing is marked, and a later tap may still succeed.
        if (_isCollected || Event is not { } owner)
            return;
        _isCollected = true;
        owner.CollectWorldItem();
        _shadow.Deactivate();
        _glint.SceneObject.Deactivate();
        ShowGain(owner.WorldCollectableItem);
        if (_animated != null)
        {
            // End destroys the whole thing, the gain included, as soon as the animation reports
            // that it is done.
            _animated.Animate(End);
            return;
        }

        Found.Play();
        new TweenFloat(at =>
        {
            // A quarter of a sine: fast at first and slowing towards the top, 18.4 halfway and 26
            // at the end, where FlyHome takes over.
            _body.Box.Position = new Vector2(0, Hop * MathF.Sin(at * MathF.PI / 2));
            // Once around its own axis.
            _body.Box.Scale = new Vector2(MathF.Cos(at * MathF.Tau), 1);
        }, 0, 1) { Creator = this, Time = SecondsToHop, UnscaledTime = true, OnFinished = FlyHome }.Play();
    }

    private static SceneObject PictureOf(Item item)
    {
        // A picture from the painted set is preferred; anything else gets the item's usual one at
        // a fixed size.
        if (Painted.Has(item.Graphic))
            return Painted.Create(item.Graphic);
        return new SceneObject("Picture", new StandingPicture { Id = item.Graphic, CatchesPointer = false }).Size(UsualHeight, UsualHeight).At(Anchor.Bottom);
    }

    private static void DrawShadow(SKCanvas canvas, SKSize size)
    {
        // Soft and a little aside, for the sun stands low; and dark right below the foot.
        using var soft = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#180A2C").WithAlpha(0x80), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) };
        canvas.DrawOval((size.Width / 2) + 5, size.Height / 2, 15, 3.4f, soft);
        using var dark = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#180A2C").WithAlpha(0xA0), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f) };
        canvas.DrawOval(size.Width / 2, size.Height / 2, 8, 2, dark);
    }

    /// <summary>How many of what.</summary>
    private void ShowGain(Item? item)
    {
        var light = new CanvasGroup { BlocksRaycasts = false };
        // Stands beside the body, not in it, so that it neither turns nor flies along.
        var gain = new SceneObject("Gain", light, new Row { Spacing = 2, FitsContent = true, CrossAlign = Align.Center })
        {
            new SceneObject("Amount", new Label("+" + StringFormat.FormatCurrency(item?.Amount ?? 1), Look.Floating with { Size = 48 }) { FitsWidth = true }).Size(0, 56),
        }.Size(0, 60).At(Anchor.Bottom, 0, 40);
        if (item != null)
            gain.Add(new SceneObject("What", new Picture(item.Graphic) { CatchesPointer = false }).Size(48, 48));
        SceneObject.Add(gain);
        new TweenFloat(at =>
        {
            // Rises from 40 to 150. It stays fully visible for two thirds of the time and then
            // fades: at 0.9 the light is 0.3.
            gain.Box.Position = new Vector2(0, 40 + (110 * Curves.EaseOut(at)));
            // On the plain way this tween calls End: its 1.2 seconds outlast the hop and flight,
            // 0.68 together. With an animation, that one calls End instead.
            light.Alpha = Math.Min(1, (1 - at) * 3);
        }, 0, 1) { Creator = this, Time = SecondsOfGain, UnscaledTime = true, OnFinished = _animated == null ? End : null }.Play();
    }

    private void FlyHome()
    {
        // Without a button to fly to, the body just vanishes; the gain goes on and ends the thing.
        if (BottomMenuBehaviour.MoreButton is not { } home)
        {
            _body.Deactivate();
            return;
        }

        var from = _body.Box.Position;
        // The way from the top of the hop to the button, in the thing's own measure. Half the
        // width is taken off because the body's place counts from the middle of the lower edge.
        var way = SceneObject.Box.FromWorld(home.WorldCenter) - new Vector2(Size / 2, 0) - from;
        new TweenFloat(at =>
        {
            // Adds an arc to the straight way: 0 at both ends, 112.5 at a quarter and 150 in the
            // middle.
            _body.Box.Position = from + (way * at) + new Vector2(0, 4 * 150 * at * (1 - at));
            // Shrinks to 0.45 of its size on arrival.
            _body.Box.Scale = new Vector2(1 - (0.55f * at));
        }, 0, 1) { Creator = this, Time = SecondsToFly, UnscaledTime = true, AnimationCurve = Curves.EaseIn, OnFinished = _body.Deactivate }.Play();
    }

    private void End()
    {
        // It is called back from tweens and animations, which may finish when the thing is already
        // gone.
        if (!IsDestroyed)
            SceneObject.Destroy();
    }

    /// <summary>A spark that runs over the thing now and then, so that it isn't taken for a stone.</summary>
    private sealed class Glint : Graphic
    {
        private const double SecondsBetweenGlints = 4;
        private const float Seconds = 0.5f;

        private Pace _pace = new(20);
        /// <summary>
        /// NaN until the thing has come out of the ground; no spark is reckoned before.
        /// </summary>
        private double _begin = double.NaN;
        /// <summary>
        /// How far the spark has run, from 0 up to 1, or -1 while there is none.
        /// </summary>
        private float _at = -1;

        /// <summary>
        /// Sets the beginning back, so that neighbours don't glint together: number 1 is already
        /// 1.1 seconds into its round of four and glints 2.9 seconds later.
        /// </summary>
        public void Begin(int number) => _begin = Time.UnscaledNow - (number * 1.1);

        protected override void OnUpdate()
        {
            if (double.IsNaN(_begin) || !_pace.IsDue())
                return;
            // The time within the round, counted in glints: it runs from 0 to 8, and the spark is
            // seen below 1. So 0.25 seconds give 0.5, and 3 seconds give 6, which becomes -1.
            var at = (float)((Time.UnscaledNow - _begin) % SecondsBetweenGlints) / Seconds;
            Set(ref _at, at is >= 0 and < 1 ? at : -1);
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            // Runs down and to the right across the middle of the place, growing from nothing to
            // 11 halfway and shrinking to nothing again, so it neither pops up nor breaks off.
            if (_at >= 0)
                Sparkle.Star(painter, bounds.Left + (bounds.Width * (0.2f + (0.55f * _at))), bounds.Top + (bounds.Height * (0.25f + (0.35f * _at))),
                    11 * MathF.Sin(_at * MathF.PI), SKColors.White);
        }
    }
}

/// <summary>Shows in its own way that it was collected.</summary>
public abstract class EventAnimatedCollectableElement : Component
{
    /// <summary>
    /// Calls back at once. An override has to call onFinish when it is done, since nothing else
    /// destroys the collected thing on this way.
    /// </summary>
    public virtual void Animate(Action onFinish) => onFinish();

    internal abstract SceneObject Create();
}
