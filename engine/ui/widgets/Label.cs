using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A text in its rectangle. Reading <see cref="Text"/> gives back exactly what was set.</summary>
public sealed class Label : Graphic, IArranged
{
    private string _text = "";
    private TextStyle _style;
    private int _visibleCharacters = int.MaxValue;
    private bool _fitsWidth;
    private bool _fitsHeight;
    private float _measuredAtWidth = -1;

    public Label(string text, TextStyle style)
    {
        _text = text;
        _style = style;
        CatchesPointer = false;
    }

    public Label() : this("", TextStyle.Default)
    {
    }

    public string Text
    {
        get => _text;
        set
        {
            if (Set(ref _text, value ?? ""))
                Fit();
        }
    }

    public TextStyle Style
    {
        get => _style;
        set
        {
            if (Set(ref _style, value))
                Fit();
        }
    }

    /// <summary>Fewer than all for texts that appear letter by letter.</summary>
    public int VisibleCharacters
    {
        get => _visibleCharacters;
        set => Set(ref _visibleCharacters, value);
    }

    /// <summary>The object becomes as wide as the text (on one line).</summary>
    public bool FitsWidth
    {
        get => _fitsWidth;
        set
        {
            _fitsWidth = value;
            Fit();
        }
    }

    /// <summary>The object becomes as high as the text at its width.</summary>
    public bool FitsHeight
    {
        get => _fitsHeight;
        set
        {
            _fitsHeight = value;
            Fit();
        }
    }

    /// <summary>The id of the link at a point of the picture.</summary>
    public string? LinkAt(Vector2 worldPoint)
    {
        var size = Box.ActualSize;
        var point = Box.FromWorld(worldPoint);
        var layout = Layout(size.X, size.Y);
        var offset = layout.OffsetIn(new SKSize(size.X, size.Y));
        return layout.LinkAt(new SKPoint(point.X - offset.X, size.Y - point.Y - offset.Y));
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Box.ChildrenAltered += FollowWidth;
        // In a smaller window small type is larger.
        if (_fitsWidth || _fitsHeight)
            Listen(Screen.SizeChanged, Fit);
        Fit();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Box.ChildrenAltered -= FollowWidth;
        Engine.Layout.Forget(this);
    }

    protected internal override void Draw(Painter painter, SKRect bounds)
    {
        if (_text.Length > 0)
            painter.Text(Layout(bounds.Width, bounds.Height), bounds, Color == SKColors.White ? null : Color, _visibleCharacters);
    }

    private TextLayout Layout(float width, float height) =>
        _fitsWidth ? TextLayout.Get(_text, _style) : TextLayout.Get(_text, _style, width, _style.SmallestSize > 0 ? height : float.PositiveInfinity);

    void IArranged.ArrangeNow() => Fit();

    private void FollowWidth()
    {
        if (_fitsHeight && Box.Width != _measuredAtWidth)
            Engine.Layout.Mark(this);
    }

    private void Fit()
    {
        if ((!_fitsWidth && !_fitsHeight) || SceneObjectOrNone == null)
            return;
        var size = Box.ActualSize;
        // A column has yet to say how wide the text may be.
        if (!_fitsWidth && size.X <= 0)
            return;
        var layout = _fitsWidth ? TextLayout.Get(_text, _style) : TextLayout.Get(_text, _style, size.X);
        Box.ActualSize = new Vector2(_fitsWidth ? MathF.Ceiling(layout.Width) : size.X, _fitsHeight ? MathF.Ceiling(layout.Height) : size.Y);
        _measuredAtWidth = Box.Width;
    }
}
