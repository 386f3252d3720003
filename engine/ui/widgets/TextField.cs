using System.Globalization;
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
/// One line of text that the player writes: caret, selection with the mouse and Shift, clipboard, character limit, and
/// input methods. What is typed is never read as markup.
/// </summary>
public sealed class TextField : Graphic, IPointerDown, IDrag
{
    private const double BlinkSeconds = 0.53;
    private const int LongestLine = 2000;

    private static readonly SKColor SelectionColor = new(0x6C, 0x9B, 0xFF, 0x90);

    private string _text = "";
    private string _composing = "";
    private string _placeholder = "";
    private TextStyle _style = new() { HasMarkup = false, Wraps = false };
    private int _caret;
    private int _anchor;
    private float _shift;
    private double _blinkStart;
    private bool _isCaretShown;

    /// <summary>The field that gets the keys now.</summary>
    public static TextField? Focused { get; private set; }

    /// <summary>Raised on a real change only, by the player or by code.</summary>
    public event Action<string>? Changed;

    /// <summary>Enter was pressed.</summary>
    public event Action<string>? Submitted;

    public string Text
    {
        get => _text;
        set
        {
            value = Clean(value ?? "");
            if (!Set(ref _text, value))
                return;
            _caret = Math.Min(_caret, value.Length);
            _anchor = Math.Min(_anchor, value.Length);
            Changed?.Invoke(value);
        }
    }

    public TextKind Kind { get; set; }

    /// <summary>Most characters, as the player counts them; 0 allows any sensible line, but no pasted book.</summary>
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

    /// <summary>Where the caret stands on the picture, for the input method's window.</summary>
    public Vector2 CaretPosition => Vector2.Transform(new Vector2(Shown.CaretAt(_caret).Left - _shift, 0), Box.ToWorld);

    private (int From, int To) Selected => (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));

    private TextLayout Shown => Layout(_text.Insert(_caret, _composing));

    public void Focus()
    {
        if (IsFocused || !IsInteractable || !IsRunning)
            return;
        Focused?.Blur();
        Focused = this;
        Input.KeyTyped += OnKey;
        Input.TextTyped += OnText;
        Input.TextComposing += OnComposing;
        MoveCaret(_text.Length, keepsSelection: false);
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
        _anchor = _caret;
        MarkDirty();
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!IsInteractable || !CanvasGroup.AreAllInteractable(SceneObject))
            return;
        Focus();
        MoveCaret(IndexAt(pointer), Input.IsShiftDown);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused)
            MoveCaret(IndexAt(pointer), keepsSelection: true);
    }

    protected internal override void OnUpdate()
    {
        if (!IsFocused)
            return;
        if (Input.WasPointerPressed && !Pointers.IsOver(SceneObject))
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
        if (_text.Length == 0 && _composing.Length == 0 && _placeholder.Length > 0)
            painter.Text(TextLayout.Get(_placeholder, _style, bounds.Width), bounds, _style.Color.WithAlpha(0x80));
        var layout = Shown;
        var caret = layout.CaretAt(_caret + _composing.Length);
        _shift = Math.Clamp(_shift, caret.Left - bounds.Width + 2, caret.Left);
        _shift = Math.Clamp(_shift, 0, Math.Max(0, layout.Width - bounds.Width + 2));
        if (_style.Align == TextAlign.Center && layout.Width < bounds.Width)
            _shift = (layout.Width - bounds.Width) / 2;
        using (painter.Clip(bounds))
        {
            var top = layout.OffsetIn(bounds.Size).Y;
            if (IsFocused && _caret != _anchor)
            {
                foreach (var place in layout.Selection(Selected.From, Selected.To))
                {
                    place.Offset(-_shift, top);
                    painter.Fill(place, SelectionColor, 4);
                }
            }

            painter.Text(layout, -_shift, top);
            foreach (var place in layout.Selection(_caret, _caret + _composing.Length))
                painter.Fill(new SKRect(place.Left - _shift, top + place.Bottom - 3, place.Right - _shift, top + place.Bottom - 1), _style.Color);
            if (IsFocused && _isCaretShown)
                painter.Fill(new SKRect(caret.Left - _shift, top + caret.Top, caret.Left - _shift + 2, top + caret.Bottom), _style.Color);
        }
    }

    private TextLayout Layout(string text) => TextLayout.Get(text, Kind == TextKind.Password ? _style with { Replacement = '•', Align = TextAlign.Left } : _style with { Align = TextAlign.Left });

    private int IndexAt(PointerEvent pointer)
    {
        var point = Box.FromWorld(pointer.Position);
        return Shown.IndexAt(new SKPoint(point.X + _shift, 1));
    }

    private void OnComposing(string text)
    {
        _composing = text;
        Touched();
    }

    private void OnText(string text)
    {
        _composing = "";
        Replace(text);
    }

    private void OnKey(Key key)
    {
        var word = Input.IsControlDown;
        switch (key)
        {
            case Key.Left:
                MoveCaret(!Input.IsShiftDown && _caret != _anchor ? Selected.From : Before(word), Input.IsShiftDown);
                break;
            case Key.Right:
                MoveCaret(!Input.IsShiftDown && _caret != _anchor ? Selected.To : After(word), Input.IsShiftDown);
                break;
            case Key.Home or Key.Up:
                MoveCaret(0, Input.IsShiftDown);
                break;
            case Key.End or Key.Down:
                MoveCaret(_text.Length, Input.IsShiftDown);
                break;
            case Key.Backspace:
                if (_caret == _anchor)
                    _anchor = Before(word);
                Replace("");
                break;
            case Key.Delete:
                if (_caret == _anchor)
                    _anchor = After(word);
                Replace("");
                break;
            case Key.Enter:
                Submitted?.Invoke(_text);
                break;
            case Key.A when Input.IsControlDown:
                _anchor = 0;
                MoveCaret(_text.Length, keepsSelection: true);
                break;
            case Key.C or Key.X when Input.IsControlDown && Kind != TextKind.Password && _caret != _anchor:
                Clipboard.Write(_text[Selected.From..Selected.To]);
                if (key == Key.X)
                    Replace("");
                break;
            case Key.V when Input.IsControlDown:
                Replace(Clipboard.Read());
                break;
        }
    }

    private int Before(bool word)
    {
        var at = _caret;
        if (word)
        {
            while (at > 0 && _text[at - 1] == ' ')
                at--;
            while (at > 0 && _text[at - 1] != ' ')
                at--;
            return at;
        }

        return StringInfo.ParseCombiningCharacters(_text).LastOrDefault(start => start < at);
    }

    private int After(bool word)
    {
        var at = _caret;
        if (word)
        {
            while (at < _text.Length && _text[at] != ' ')
                at++;
            while (at < _text.Length && _text[at] == ' ')
                at++;
            return at;
        }

        return at + StringInfo.GetNextTextElementLength(_text, at);
    }

    /// <summary>Puts text in place of the selection, as far as the limit allows.</summary>
    private void Replace(string typed)
    {
        if (!IsInteractable)
            return;
        var (from, to) = Selected;
        typed = Clean(typed);
        var rest = _text.Remove(from, to - from);
        var room = Math.Max(0, (CharacterLimit > 0 ? CharacterLimit : LongestLine) - new StringInfo(rest).LengthInTextElements);
        var info = new StringInfo(typed);
        if (info.LengthInTextElements > room)
            typed = room == 0 ? "" : info.SubstringByTextElements(0, room);
        var text = rest.Insert(from, typed);
        _caret = _anchor = from + typed.Length;
        Touched();
        if (text == _text)
            return;
        _text = text;
        Changed?.Invoke(text);
    }

    private string Clean(string text)
    {
        var cleaned = string.Concat(text.Where(static c => !char.IsControl(c)));
        return Kind switch
        {
            TextKind.Integer => string.Concat(cleaned.Where(static c => char.IsAsciiDigit(c) || c == '-')),
            TextKind.Email => cleaned.Replace(" ", ""),
            _ => cleaned,
        };
    }

    private void MoveCaret(int index, bool keepsSelection)
    {
        _caret = Math.Clamp(index, 0, _text.Length);
        if (!keepsSelection)
            _anchor = _caret;
        Touched();
    }

    private void Touched()
    {
        _blinkStart = Time.UnscaledNow;
        _isCaretShown = true;
        MarkDirty();
    }
}
