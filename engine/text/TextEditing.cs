using System.Globalization;

namespace Engine;

/// <summary>
/// A text under the player's keys: caret, selection and the longest length, counted in letters as the player sees them.
/// It knows nothing of how it looks.
/// </summary>
internal sealed class TextEditing
{
    private readonly Stack<(string Text, int Caret)> _before = [];
    private readonly Stack<(string Text, int Caret)> _takenBack = [];
    private int _anchor;
    // Behind the letter that was typed last.
    private int _typedTo = -1;

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    public bool HasSelection => Caret != _anchor;

    public (int From, int To) Selected => (Math.Min(Caret, _anchor), Math.Max(Caret, _anchor));

    public string SelectedText => Text[Selected.From..Selected.To];

    public void Set(string text)
    {
        Text = text;
        Caret = Math.Min(Caret, text.Length);
        _anchor = Math.Min(_anchor, text.Length);
        _before.Clear();
        _takenBack.Clear();
        _typedTo = -1;
    }

    public void MoveTo(int index, bool keepsSelection)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!keepsSelection)
            _anchor = Caret;
    }

    public void SelectAll()
    {
        _anchor = 0;
        Caret = Text.Length;
    }

    /// <summary>Puts text in place of the selection, as far as the limit allows.</summary>
    public void Type(string typed, int limit)
    {
        var (from, to) = Selected;
        var rest = Text.Remove(from, to - from);
        var room = Math.Max(0, limit - new StringInfo(rest).LengthInTextElements);
        var info = new StringInfo(typed);
        if (info.LengthInTextElements > room)
            typed = room == 0 ? "" : info.SubstringByTextElements(0, room);
        var text = rest.Insert(from, typed);
        if (text != Text)
        {
            // A word that is written letter by letter goes as a whole.
            if (from != to || from != _typedTo || typed.Any(char.IsWhiteSpace))
                _before.Push((Text, Caret));
            _takenBack.Clear();
            _typedTo = from + typed.Length;
        }

        Text = text;
        Caret = _anchor = from + typed.Length;
    }

    public void TakeBack() => Exchange(_before, _takenBack);

    /// <summary>Does again what was taken back last.</summary>
    public void Repeat() => Exchange(_takenBack, _before);

    /// <summary>Takes away the selection, or else the letter or word on one side of the caret.</summary>
    public void Delete(bool isBefore, bool word)
    {
        if (!HasSelection)
            _anchor = isBefore ? Before(word) : After(word);
        Type("", int.MaxValue);
    }

    public int Before(bool word)
    {
        var at = Caret;
        if (!word)
            return StringInfo.ParseCombiningCharacters(Text).LastOrDefault(start => start < at);
        while (at > 0 && char.IsWhiteSpace(Text[at - 1]))
            at--;
        while (at > 0 && !char.IsWhiteSpace(Text[at - 1]))
            at--;
        return at;
    }

    public int After(bool word)
    {
        var at = Caret;
        if (!word)
            return at + StringInfo.GetNextTextElementLength(Text, at);
        while (at < Text.Length && !char.IsWhiteSpace(Text[at]))
            at++;
        while (at < Text.Length && char.IsWhiteSpace(Text[at]))
            at++;
        return at;
    }

    private void Exchange(Stack<(string Text, int Caret)> from, Stack<(string Text, int Caret)> to)
    {
        if (!from.TryPop(out var kept))
            return;
        to.Push((Text, Caret));
        (Text, Caret) = kept;
        (_anchor, _typedTo) = (Caret, -1);
    }
}
