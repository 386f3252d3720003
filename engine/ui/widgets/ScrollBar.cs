using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Moves up and down through a scroll view by mouse and keyboard: a thin bar, to be seen and dragged while the mouse moves over the view
/// or turns its wheel; Page Up, Page Down, Home and End.
/// </summary>
internal sealed class ScrollBar : Graphic, IPointerDown, IDrag
{
    private const float Thickness = 4;
    private const float Margin = 3;
    private const float TouchWidth = 12;
    private const float ShortestThumb = 36;
    private const double SecondsAfterUse = 0.8;
    private const float SecondsOfFade = 0.2f;

    private readonly ScrollView _view;
    private Vector2 _lastPointer;
    private double _lastUse = double.NegativeInfinity;
    private float _opacity;
    private float _grip;

    private ScrollBar(ScrollView view)
    {
        _view = view;
        Color = new SKColor(0xFF, 0xFF, 0xFF, 0x80);
    }

    /// <summary>How far the view can be moved.</summary>
    private float Way => _view.Range.Y;

    private float Thumb => Math.Min(Box.Height, Math.Max(ShortestThumb, Box.Height * Box.Height / (Box.Height + Way)));

    private float ThumbStart => (1 - Math.Clamp(_view.VerticalPosition, 0, 1)) * (Box.Height - Thumb);

    internal static SceneObject Create(ScrollView view) => new SceneObject("Scroll bar", new ScrollBar(view)).FillRight(TouchWidth, top: Margin, bottom: Margin);

    public override bool IsHit(Vector2 worldPoint) => _opacity > 0 && base.IsHit(worldPoint) && PlaceOnThumb(worldPoint) is var at && at >= 0 && at <= Thumb;

    public void OnPointerDown(PointerEvent pointer) => _grip = PlaceOnThumb(pointer.Position);

    public void OnDrag(PointerEvent pointer) =>
        _view.Offset += new Vector2(0, (PlaceOnThumb(pointer.Position) - _grip) * Way / Math.Max(1, Box.Height - Thumb));

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Input.KeyTyped += OnKey;
        _view.Scrolled += MarkDirty;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Input.KeyTyped -= OnKey;
        _view.Scrolled -= MarkDirty;
        _opacity = 0;
    }

    protected internal override void OnUpdate()
    {
        var isMoved = Input.PointerPosition != _lastPointer || Input.Wheel != Vector2.Zero;
        _lastPointer = Input.PointerPosition;
        // A finger on the content itself needs no bar.
        if (Pointers.IsOver(SceneObject) || Pointers.Dragged == SceneObject || (isMoved && !Input.IsPointerDown && Pointers.IsOver(_view.SceneObject)))
            _lastUse = Time.UnscaledNow;
        var wanted = Way > 0 && Time.UnscaledNow - _lastUse < SecondsAfterUse ? 1 : 0;
        if (_opacity == wanted)
            return;
        var step = Time.UnscaledDelta / SecondsOfFade;
        _opacity = Math.Clamp(wanted, _opacity - step, _opacity + step);
        MarkDirty();
    }

    protected internal override void Draw(Painter painter, SKRect bounds)
    {
        if (_opacity > 0 && Way > 0)
            painter.Fill(SKRect.Create(bounds.Right - Margin - Thickness, bounds.Top + ThumbStart, Thickness, Thumb), Color.WithAlpha((byte)(Color.Alpha * _opacity)), Thickness / 2);
    }

    /// <summary>The list that the keys mean: the one under the pointer, else the one in the middle of the screen.</summary>
    private static ScrollView? ListForKeys()
    {
        return Above(Pointers.Target) ?? Above(HitTest.Find(Screen.Size / 2));

        static ScrollView? Above(SceneObject? from)
        {
            for (var at = from; at != null; at = at.Parent)
            {
                if (at.Get<ScrollView>() is { IsRunning: true, IsVertical: true, Range.Y: > 0 } view)
                    return view;
            }

            return null;
        }
    }

    private float PlaceOnThumb(Vector2 worldPoint) => Box.Height - Box.FromWorld(worldPoint).Y - ThumbStart;

    private void OnKey(Key key)
    {
        if (key is not (Key.PageUp or Key.PageDown or Key.Home or Key.End) || TextField.Focused != null || ListForKeys() != _view)
            return;
        // A strip of the page before stays in view, to read on from.
        var page = _view.Box.Height * 0.9f;
        var target = _view.Target;
        _view.GlideTo(target with
        {
            Y = key switch { Key.PageUp => target.Y - page, Key.PageDown => target.Y + page, Key.Home => 0, _ => float.MaxValue },
        });
        _lastUse = Time.UnscaledNow;
    }
}
