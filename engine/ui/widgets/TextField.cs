using System.Numerics;
using SkiaSharp;

namespace Engine;

public enum TextKind
{
    Any,
    Integer,
    Email,
    Password,
}

/// <summary>
/// Text that the player writes, on one line or on several: caret, selection with the mouse and Shift, clipboard, character
/// limit, and input methods. What is typed is never read as markup.
/// </summary>
public sealed class TextField : Graphic, IPointerDown, IDrag, IScroll
{
    private const double BlinkSeconds = 0.53;
    private const int LongestText = 2000;
    private const float WheelStep = 60;

    private static readonly SKColor SelectionColor = new(0x6C, 0x9B, 0xFF, 0x90);

    private readonly TextEditing _editing = new();
    private string _composing = "";
    private string _placeholder = "";
    private TextStyle _style = new() { HasMarkup = false, Wraps = false };
    // How far the text is moved to the left and up, so that the caret is seen.
    private SKPoint _shift;
    private bool _followsCaret = true;
    // Where the caret would like to be while it goes up and down over shorter lines.
    private float? _column;
    private double _blinkStart;
    private bool _isCaretShown;

    /// <summary>The field that gets the keys now.</summary>
    public static TextField? Focused { get; private set; }

    /// <summary>Raised on a real change only, by the player or by code.</summary>
    public event Action<string>? Changed;

    /// <summary>Enter was pressed; on several lines see <see cref="EnterSubmits"/>.</summary>
    public event Action<string>? Submitted;

    public string Text
    {
        get => _editing.Text;
        set
        {
            value = Clean(value ?? "");
            if (value == _editing.Text)
                return;
            _editing.Set(value);
            MarkDirty();
            Changed?.Invoke(value);
        }
    }

    public TextKind Kind { get; set; }

    /// <summary>The text wraps at the field's width, may have line breaks, and scrolls when it is higher than the field.</summary>
    public bool HasLines { get; init; }

    /// <summary>On several lines: Enter submits and Ctrl or Shift with it breaks the line, as in chats. Off, it is the other way round.</summary>
    public bool EnterSubmits { get; init; }

    /// <summary>Most characters, as the player counts them; 0 allows any sensible text, but no pasted book.</summary>
    public int CharacterLimit { get; set; }

    public bool IsInteractable { get; set; } = true;

    public string Placeholder
    {
        get => _placeholder;
        set => Set(ref _placeholder, value);
    }

    public TextStyle Style
    {
        get => _style;
        set => Set(ref _style, value with { HasMarkup = false, Wraps = false });
    }

    public bool IsFocused => Focused == this;

    /// <summary>Lower end and height of the caret on the picture, for the input method's window.</summary>
    public (Vector2 Foot, float Height) CaretPlace
    {
        get
        {
            var caret = Shown.CaretAt(_editing.Caret);
            return (Vector2.Transform(new Vector2(caret.Left - _shift.X, Box.Height - Top - caret.Bottom + _shift.Y), Box.ToWorld), caret.Height);
        }
    }

    private TextLayout Shown => Layout(_editing.Text.Insert(_editing.Caret, _composing));

    /// <summary>Where the text begins below the field's upper edge.</summary>
    private float Top => HasLines ? 0 : Shown.OffsetIn(new SKSize(Box.Width, Box.Height)).Y;

    public void Focus()
    {
        if (IsFocused || !IsInteractable || !IsRunning)
            return;
        Focused?.Blur();
        Focused = this;
        Input.KeyTyped += OnKey;
        Input.TextTyped += OnText;
        Input.TextComposing += OnComposing;
        Enter(Text.Length, keepsSelection: false);
    }

    public void Blur()
    {
        if (!IsFocused)
            return;
        Focused = null;
        Input.KeyTyped -= OnKey;
        Input.TextTyped -= OnText;
        Input.TextComposing -= OnComposing;
        _composing = "";
        _editing.MoveTo(_editing.Caret, keepsSelection: false);
        MarkDirty();
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!IsInteractable || !CanvasGroup.AreAllInteractable(SceneObject))
            return;
        Focus();
        Enter(IndexAt(pointer), Input.IsShiftDown);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused)
            MoveCaret(IndexAt(pointer), keepsSelection: true);
    }

    public void OnScroll(PointerEvent pointer)
    {
        var room = HasLines ? Math.Max(0, Shown.Height - Box.Height) : 0;
        var shift = Math.Clamp(_shift.Y - (pointer.Scroll.Y * WheelStep), 0, room);
        if (shift == _shift.Y)
        {
            SceneObject.GetInParents<ScrollView>()?.OnScroll(pointer);
            return;
        }

        _shift.Y = shift;
        _followsCaret = false;
        MarkDirty();
    }

    protected internal override void OnUpdate()
    {
        if (!IsFocused)
            return;
        // The second half of a double click on what has opened the field is no farewell.
        if (Input.WasPointerPressed && !Pointers.IsOver(SceneObject) && !Pointers.IsTappingOn)
        {
            Blur();
            return;
        }

        var isShown = (Time.UnscaledNow - _blinkStart) % (2 * BlinkSeconds) < BlinkSeconds;
        if (isShown != _isCaretShown)
        {
            _isCaretShown = isShown;
            MarkDirty();
        }
    }

    protected internal override void OnDisable()
    {
        Blur();
        base.OnDisable();
    }

    protected internal override void Draw(Painter painter, SKRect bounds)
    {
        if (Text.Length == 0 && _composing.Length == 0 && _placeholder.Length > 0)
            painter.Text(TextLayout.Get(_placeholder, HasLines ? _style with { Wraps = true, Place = TextPlace.Top } : _style, bounds.Width), bounds, _style.Color.WithAlpha(0x80));
        var layout = Shown;
        var at = _editing.Caret;
        var caret = layout.CaretAt(at + _composing.Length);
        Shift(layout, caret, bounds.Size);
        using (painter.Clip(bounds))
        {
            var (left, top) = (-_shift.X, Top - _shift.Y);
            if (IsFocused && _editing.HasSelection)
            {
                foreach (var place in layout.Selection(_editing.Selected.From, _editing.Selected.To))
                {
                    place.Offset(left, top);
                    painter.Fill(place, SelectionColor, 4);
                }
            }

            painter.Text(layout, left, top);
            foreach (var place in layout.Selection(at, at + _composing.Length))
                painter.Fill(new SKRect(place.Left + left, top + place.Bottom - 3, place.Right + left, top + place.Bottom - 1), _style.Color);
            if (IsFocused && _isCaretShown)
                painter.Fill(SKRect.Create(caret.Left + left, top + caret.Top, 2, caret.Height), _style.Color);
        }
    }

    private TextLayout Layout(string text)
    {
        var style = _style with { Align = TextAlign.Left, Wraps = HasLines, Replacement = Kind == TextKind.Password ? '•' : default };
        return HasLines ? TextLayout.Get(text, style, Box.Width - 2) : TextLayout.Get(text, style);
    }

    /// <summary>Moves the text as little as the caret needs to be seen.</summary>
    private void Shift(TextLayout layout, SKRect caret, SKSize view)
    {
        if (HasLines)
        {
            if (_followsCaret)
                _shift.Y = Math.Clamp(_shift.Y, Math.Min(caret.Top, caret.Bottom - view.Height), caret.Top);
            _shift = new SKPoint(0, Math.Clamp(_shift.Y, 0, Math.Max(0, layout.Height - view.Height)));
            return;
        }

        var x = Math.Clamp(_shift.X, caret.Left - view.Width + 2, caret.Left);
        x = Math.Clamp(x, 0, Math.Max(0, layout.Width - view.Width + 2));
        if (_style.Align == TextAlign.Center && layout.Width < view.Width)
            x = (layout.Width - view.Width) / 2;
        _shift = new SKPoint(x, 0);
    }

    /// <summary>A number is written anew: 60 behind a 1 would be 160.</summary>
    private void Enter(int caret, bool keepsSelection)
    {
        MoveCaret(caret, keepsSelection);
        if (Kind == TextKind.Integer)
            _editing.SelectAll();
    }

    private int IndexAt(PointerEvent pointer)
    {
        var point = Box.FromWorld(pointer.Position);
        return Shown.IndexAt(new SKPoint(point.X + _shift.X, HasLines ? Box.Height - point.Y + _shift.Y : 1));
    }

    private void OnComposing(string text)
    {
        _composing = text;
        Touched();
    }

    private void OnText(string text)
    {
        _composing = "";
        Type(text);
    }

    private void OnKey(Key key)
    {
        var (shift, control) = (Input.IsShiftDown, Input.IsControlDown);
        // The clipboard has older keys, too.
        if ((key == Key.Insert && (shift || control)) || (key == Key.Delete && shift && _editing.HasSelection))
            (key, control) = (key == Key.Delete ? Key.X : shift ? Key.V : Key.C, true);
        switch (key)
        {
            case Key.Left:
                MoveCaret(!shift && _editing.HasSelection ? _editing.Selected.From : _editing.Before(control), shift);
                break;
            case Key.Right:
                MoveCaret(!shift && _editing.HasSelection ? _editing.Selected.To : _editing.After(control), shift);
                break;
            case Key.Up or Key.Down or Key.PageUp or Key.PageDown when HasLines:
                MoveOverLines(key, shift);
                break;
            case Key.Home or Key.End when HasLines && !control:
                MoveCaret(LineEnd(isLast: key == Key.End), shift);
                break;
            case Key.Home or Key.Up:
                MoveCaret(0, shift);
                break;
            case Key.End or Key.Down:
                MoveCaret(Text.Length, shift);
                break;
            case Key.Backspace or Key.Delete:
                Change(() => _editing.Delete(isBefore: key == Key.Backspace, word: control));
                break;
            case Key.Enter when HasLines && EnterSubmits == (shift || control):
                Type("\n");
                break;
            // What hears of it may take the field away, and then the key would count for what lies below.
            case Key.Enter when Submitted != null:
                Input.TakeKey(key);
                Submitted.Invoke(Text);
                break;
            case Key.A when control:
                _editing.SelectAll();
                Touched();
                break;
            case Key.C or Key.X when control && Kind != TextKind.Password && _editing.HasSelection:
                Clipboard.Write(_editing.SelectedText);
                if (key == Key.X)
                    Type("");
                break;
            case Key.V when control:
                Type(Clipboard.Read());
                break;
            case Key.Y or Key.Z when control:
                Change(key == Key.Y || shift ? _editing.Repeat : _editing.TakeBack);
                break;
        }
    }

    private void MoveOverLines(Key key, bool keepsSelection)
    {
        var layout = Shown;
        var caret = layout.CaretAt(_editing.Caret);
        var column = _column ?? caret.Left;
        var way = key is Key.PageUp or Key.PageDown ? Box.Height : caret.Height;
        var y = key is Key.Up or Key.PageUp ? caret.MidY - way : caret.MidY + way;
        MoveCaret(y < 0 ? 0 : y > layout.Height ? Text.Length : layout.IndexAt(new SKPoint(column, y)), keepsSelection);
        _column = column;
    }

    private int LineEnd(bool isLast)
    {
        var layout = Shown;
        return layout.IndexAt(new SKPoint(isLast ? float.MaxValue : 0, layout.CaretAt(_editing.Caret).MidY));
    }

    private void Type(string typed) => Change(() => _editing.Type(Clean(typed), CharacterLimit > 0 ? CharacterLimit : LongestText));

    private void Change(Action edit)
    {
        if (!IsInteractable)
            return;
        var before = Text;
        edit();
        Touched();
        if (Text != before)
            Changed?.Invoke(Text);
    }

    private string Clean(string text)
    {
        text = text.Replace("\r\n", "\n").Replace('\r', '\n').Replace('\t', ' ');
        // What was copied from several lines is still read as separate words on one.
        if (!HasLines)
            text = text.TrimEnd('\n').Replace('\n', ' ');
        text = string.Concat(text.Where(static c => c == '\n' || !char.IsControl(c)));
        return Kind switch
        {
            TextKind.Integer => string.Concat(text.Where(static c => char.IsAsciiDigit(c) || c == '-')),
            TextKind.Email => text.Replace(" ", ""),
            _ => text,
        };
    }

    private void MoveCaret(int index, bool keepsSelection)
    {
        _editing.MoveTo(index, keepsSelection);
        Touched();
    }

    private void Touched()
    {
        _column = null;
        _followsCaret = true;
        _blinkStart = Time.UnscaledNow;
        _isCaretShown = true;
        MarkDirty();
    }
}
