using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>
/// A text laid out once: lines, letters and inline pictures with their places. Layouts are shared by everyone who asks for
/// the same text, style and space, so asking again every frame costs one look-up. Positions count from the upper left
/// corner, characters as <see cref="string"/> does, without markup.
/// </summary>
public sealed class TextLayout
{
    /// <summary>Half of a capital letter: there lies the middle of a picture beside it.</summary>
    private const float PictureRise = 0.355f;

    /// <summary>Type below this many real pixels can't be read. It is enlarged to it, and shrinks below only where there is no room.</summary>
    private const float LeastPixels = 11;

    // Letters fill only part of their line, so one line may be a little higher than its rectangle.
    private const float OneLineOverhang = 1.35f;

    /// <summary>Of a paragraph, beside its longest one.</summary>
    private const float ShortestLastLine = 0.15f;
    private const float ShortestInMiddle = 0.3f;

    private static readonly TextCache Cache = new();
    private static readonly Mapper Typefaces = new();

    private readonly TextStyle _style;
    private readonly TextBlock _block;
    private readonly TextRun[] _runs;
    private readonly float[] _lineShifts;
    private readonly float _frame;
    private readonly float _emptyHeight;
    private readonly int[]? _charOfPoint;

    private TextLayout(string text, TextStyle style, float width, float height, float least)
    {
        _style = style;
        var pieces = style.HasMarkup ? Markup.Parse(text, style.Size) : [new MarkupPiece(text, MarkupLook.Plain)];
        if (!style.HasMarkup && style.Replacement == 0)
            pieces = WrittenPictures.In(pieces);
        var factor = Math.Max(1, least / style.Size);
        _block = Lay(pieces, style, factor, width, least);
        if (style.SmallestSize > 0 && style.SmallestSize < style.Size * factor && width > 0 && height > 0)
        {
            // Large pictures give way before the letters do.
            if (style.PictureSize > TextStyle.Default.PictureSize && !Fits(_block, style, width, height))
            {
                _style = style = style with { PictureSize = TextStyle.Default.PictureSize };
                _block = Lay(pieces, style, factor, width, least);
            }

            var smallest = style.SmallestSize / style.Size;
            while (factor > smallest && !Fits(_block, style, width, height))
            {
                var needed = style.Wraps ? 0.92f : Math.Min(0.97f, width / Math.Max(1, Lay(pieces, style with { MaxLines = 0 }, factor, float.PositiveInfinity, least).MeasuredWidth));
                factor = Math.Max(smallest, factor * needed);
                _block = Lay(pieces, style, factor, width, least);
            }
        }

        // What a player writes stays where he has written it.
        if (style.Wraps && style.HasMarkup && LeavesWordAlone(_block, style.Align == TextAlign.Center ? ShortestInMiddle : ShortestLastLine))
            _block = Balanced(_block, narrower => Lay(pieces, _style, factor, narrower, least));

        FontScale = factor;
        PlainText = string.Concat(pieces.Select(static piece => piece.Plain));
        _charOfPoint = MapCharacters(pieces);
        _frame = float.IsFinite(width) ? width : _block.MeasuredWidth;
        _emptyHeight = LineHeightOf(style) * factor;
        _lineShifts = [.. _block.Lines.Select(line => ShiftOf(line))];
        _runs = [.. _block.Lines.SelectMany((line, index) => line.Runs.Where(static run => run.RunKind != FontRunKind.TrailingWhitespace)
            .Select(run => new TextRun(run, line, _lineShifts[index])))];
        Size = new SKSize(_block.MeasuredWidth, Math.Max(_block.MeasuredHeight, _emptyHeight));
    }

    /// <summary>The text as the player reads it; the picture of a tag counts as one character.</summary>
    public string PlainText { get; }

    public TextStyle Style => _style;

    /// <summary>Width of the widest line and height of all lines.</summary>
    public SKSize Size { get; }

    public float Width => Size.Width;

    public float Height => Size.Height;

    public int LineCount => Math.Max(1, _block.LineCount);

    /// <summary>Below 1 when the type had to shrink to fit, above where it would be too small to read.</summary>
    public float FontScale { get; }

    /// <summary>Size of the smallest letters; inline pictures don't count.</summary>
    public float SmallestType => _runs.Where(static run => run.Picture == null).Select(static run => run.FontSize).DefaultIfEmpty(_style.Size * FontScale).Min();

    /// <summary>The text ends in an ellipsis, because there was no room for the rest.</summary>
    public bool IsCut => EndsInEllipsis(_block);

    /// <summary>The layout of a text in a space; without a space it is as wide as its longest line.</summary>
    public static TextLayout Get(string text, TextStyle style, float width = float.PositiveInfinity, float height = float.PositiveInfinity)
    {
        var key = new TextKey(text, style, Math.Max(0, width), Math.Max(0, height), LeastPixels / Screen.PixelScale);
        return Cache.Get(key, static key => new TextLayout(key.Text.Replace("\r", ""), key.Style, key.Width, key.Height, key.Least));
    }

    /// <summary>Where the layout's upper left corner goes in a rectangle of this size.</summary>
    public SKPoint OffsetIn(SKSize place) => new(
        (place.Width - _frame) * Fraction(_style.Align),
        (place.Height - Height) * (_style.Place switch { TextPlace.Top => 0, TextPlace.Middle => 0.5f, _ => 1 }));

    /// <summary>The id of the link at a point.</summary>
    public string? LinkAt(SKPoint point)
    {
        foreach (var run in _runs)
        {
            if (run.Look.Link != null && run.Bounds.Contains(point))
                return run.Look.Link;
        }

        return null;
    }

    /// <summary>The upright line on which a caret stands before a character, as a rectangle without width.</summary>
    public SKRect CaretAt(int index)
    {
        var info = _block.GetCaretInfo(new CaretPosition(PointOfChar(index)));
        if (info.IsNone)
        {
            var x = _frame * Fraction(_style.Align);
            return new SKRect(x, 0, x, _emptyHeight);
        }

        var shift = info.LineIndex >= 0 && info.LineIndex < _lineShifts.Length ? _lineShifts[info.LineIndex] : 0;
        var place = info.CaretRectangle;
        return new SKRect(info.CaretXCoord + shift, place.Top, info.CaretXCoord + shift, place.Bottom);
    }

    /// <summary>The character before which a caret goes when the player points here.</summary>
    public int IndexAt(SKPoint point)
    {
        if (_block.LineCount == 0)
            return 0;
        var line = 0;
        while (line + 1 < _block.LineCount && point.Y >= _block.Lines[line + 1].YCoord)
            line++;
        var hit = _block.HitTest(point.X - _lineShifts[line], point.Y);
        var last = _block.Lines[line];
        // Beyond the end of the last line the caret stands behind the last character.
        if (line == _block.LineCount - 1 && point.X - _lineShifts[line] >= last.Width && hit.ClosestCodePointIndex >= last.End - 1)
            return CharOfPoint(last.End);
        return CharOfPoint(Math.Max(0, hit.ClosestCodePointIndex));
    }

    /// <summary>Rectangles behind the characters from one index up to another.</summary>
    public IReadOnlyList<SKRect> Selection(int from, int to)
    {
        var (start, end) = (PointOfChar(Math.Min(from, to)), PointOfChar(Math.Max(from, to)));
        var places = new List<SKRect>();
        for (var i = 0; i < _block.LineCount; i++)
        {
            var line = _block.Lines[i];
            foreach (var run in line.Runs)
            {
                var (first, last) = (Math.Max(start, run.Start), Math.Min(end, run.End));
                if (first >= last || run.RunKind == FontRunKind.Ellipsis)
                    continue;
                var (a, b) = (run.GetXCoordOfCodePointIndex(first) + _lineShifts[i], run.GetXCoordOfCodePointIndex(last) + _lineShifts[i]);
                places.Add(new SKRect(Math.Min(a, b), line.YCoord, Math.Max(a, b), line.YCoord + line.Height));
            }
        }

        return places;
    }

    /// <summary>All that drawing the text at a point can touch.</summary>
    internal SKRect Reach(float x, float y)
    {
        var left = float.MaxValue;
        var right = float.MinValue;
        foreach (var run in _runs)
        {
            left = Math.Min(left, run.Bounds.Left);
            right = Math.Max(right, run.Bounds.Right);
        }

        if (left > right)
            return SKRect.Empty;
        var rim = _style.Outline + (_style.Shadow * 2) + (_style.Size * 0.2f);
        return new SKRect(x + left - rim, y - rim, x + right + rim, y + Height + rim);
    }

    internal static void ForgetAll() => Cache.Clear();

    internal void Draw(Painter painter, float x, float y, SKColor? color, int characters)
    {
        if (_runs.Length == 0 || characters <= 0)
            return;
        var end = characters >= PlainText.Length ? int.MaxValue : PointOfChar(characters);
        var canvas = painter.Canvas;
        var paint = painter.Letters;
        var hasRim = _style.Outline > 0 || _style.Shadow > 0;
        var restore = -1;
        if (hasRim && painter.Opacity < 1)
        {
            // Faded as one piece, so that the dark rim does not shine through the letters.
            paint.Color = SKColors.White.WithAlpha((byte)Math.Round(255 * painter.Opacity));
            restore = canvas.SaveLayer(Reach(x, y), paint);
        }

        var opacity = painter.Opacity;
        if (restore >= 0)
            painter.Opacity = 1;

        if (_style.Shadow > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.Color = painter.Faded(_style.ShadowColor.WithAlpha((byte)(_style.ShadowColor.Alpha / 2)));
            DrawLetters(_style.Shadow * 1.2f);
            DrawLetters(0);
        }

        if (_style.Outline > 0)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = _style.Outline * 2 * FontScale;
            paint.Color = painter.Faded(_style.OutlineColor);
            foreach (var run in _runs)
                run.DrawLetters(canvas, x, y, end, paint);
        }

        paint.Style = SKPaintStyle.Fill;
        var own = color ?? _style.Color;
        foreach (var run in _runs)
        {
            if (run.Start >= end)
                continue;
            paint.Color = painter.Faded(run.Look.Color is { } set ? set.WithAlpha((byte)(set.Alpha * own.Alpha / 255)) : own);
            if (run.Picture != null)
                DrawPicture(painter, run, x, y, own);
            else
                run.DrawLetters(canvas, x, y, end, paint);
            run.DrawLines(canvas, x, y, paint);
        }

        if (restore >= 0)
        {
            painter.Opacity = opacity;
            canvas.RestoreToCount(restore);
        }

        void DrawLetters(float softness)
        {
            paint.StrokeWidth = (softness + (_style.Outline * 2)) * FontScale;
            foreach (var run in _runs)
                run.DrawLetters(canvas, x, y + _style.Shadow, end, paint);
        }
    }

    private void DrawPicture(Painter painter, TextRun run, float x, float y, SKColor own)
    {
        var size = run.FontSize * _style.PictureSize;
        var bottom = y + run.Baseline - (run.FontSize * PictureRise) + (size / 2);
        var place = new SKRect(x + run.Bounds.Left, bottom - size, x + run.Bounds.Right, bottom);
        var picture = TextResources.Picture(run.Picture!, size * painter.Scale);
        painter.Picture(picture, place, own.Alpha == 255 ? null : new PictureStyle { Tint = SKColors.White.WithAlpha(own.Alpha) });
    }

    private static TextBlock Lay(IReadOnlyList<MarkupPiece> pieces, TextStyle style, float factor, float width, float least)
    {
        var block = new TextBlock { FontMapper = Typefaces, Alignment = TextAlignment.Left };
        // The game's own sentences run as their language does, whatever script a name in them has.
        if (style.HasMarkup)
            block.BaseDirection = TextDirection.LTR;
        if (float.IsFinite(width) && (style.Wraps || style.MaxLines > 0))
            block.MaxWidth = width;
        if (style.MaxLines > 0)
            block.MaxLines = style.MaxLines;
        foreach (var piece in pieces)
        {
            var runStyle = new RunStyle(style, piece.Look, piece.Picture, factor, least);
            block.AddText(piece.Picture == null ? piece.Text : RunStyle.PictureStandIn, runStyle);
        }

        return block;
    }

    private static bool Fits(TextBlock block, TextStyle style, float width, float height) =>
        !EndsInEllipsis(block) && block.MeasuredWidth <= width + 0.5f && block.MeasuredHeight <= (block.LineCount == 1 ? height * OneLineOverhang : height + 0.5f)
        && (!style.Wraps || !BreaksWords(block));

    /// <summary>The block's own mark is also set when its last line is merely the last one allowed.</summary>
    private static bool EndsInEllipsis(TextBlock block) => block.LineCount > 0 && block.Lines[^1].Runs.Any(static run => run.RunKind == FontRunKind.Ellipsis);

    /// <summary>A line that ends inside a word means that the word is wider than the space.</summary>
    private static bool BreaksWords(TextBlock block)
    {
        for (var i = 0; i + 1 < block.LineCount; i++)
        {
            var end = block.Lines[i].End;
            if (end > 0 && end < block.Length && IsLetter(end - 1) && IsLetter(end))
                return true;
        }

        return false;

        bool IsLetter(int at) => block.CodePoints[at] is var point && point < 0x2E80 && System.Text.Rune.IsValid(point) && System.Text.Rune.IsLetterOrDigit(new(point));
    }

    /// <summary>A last word under long lines looks forgotten.</summary>
    private static bool LeavesWordAlone(TextBlock block, float shortest)
    {
        for (var i = 1; i < block.LineCount; i++)
        {
            if (EndsParagraph(i) && !EndsParagraph(i - 1) && (block.Lines[i].Width < block.MeasuredWidth * shortest || Words(block.Lines[i]) < 2))
                return !EndsInEllipsis(block);
        }

        return false;

        int Words(TextLine line)
        {
            var (words, isInWord) = (0, false);
            for (var i = line.Start; i < line.End; i++)
            {
                // Half a letter, where a name was cut, is no valid one.
                var letter = System.Text.Rune.IsValid(block.CodePoints[i]) ? new(block.CodePoints[i]) : System.Text.Rune.ReplacementChar;
                var isLetter = System.Text.Rune.IsLetterOrDigit(letter);
                // A mark after a space is no word, and a hyphen or an apostrophe parts none.
                if (isLetter && !isInWord)
                    words++;
                isInWord = isLetter || (isInWord && !System.Text.Rune.IsWhiteSpace(letter));
            }

            return words;
        }

        bool EndsParagraph(int line) => line == block.LineCount - 1 || block.CodePoints[block.Lines[line].End - 1] is '\n' or '\u2029';
    }

    /// <summary>As many lines, of much the same length.</summary>
    private static TextBlock Balanced(TextBlock block, Func<float, TextBlock> lay)
    {
        var (best, narrow, wide) = (block, block.MeasuredWidth / block.LineCount, block.MeasuredWidth);
        for (var step = 0; step < 5; step++)
        {
            var width = (narrow + wide) / 2;
            var tried = lay(width);
            if (tried.LineCount > block.LineCount || EndsInEllipsis(tried) || BreaksWords(tried))
                narrow = width;
            else
                (best, wide) = (tried, width);
        }

        return best;
    }

    private static float LineHeightOf(TextStyle style)
    {
        using var font = new SKFont(TextResources.Find(style.Font, style.Weight, style.IsItalic), style.Size);
        return (font.Metrics.Descent - font.Metrics.Ascent) * style.LineHeight;
    }

    private static float Fraction(TextAlign align) => align switch { TextAlign.Left => 0, TextAlign.Center => 0.5f, _ => 1 };

    private float ShiftOf(TextLine line)
    {
        var align = line.Runs.Count > 0 && line.Runs[0].Style is RunStyle { Look.Align: { } own } ? own : _style.Align;
        return (_frame - line.Width) * Fraction(align);
    }

    /// <summary>The layout counts a picture as one letter, however many characters wrote it.</summary>
    private static int[]? MapCharacters(IReadOnlyList<MarkupPiece> pieces)
    {
        if (pieces.All(static piece => piece.Picture == null ? !piece.Text.Any(char.IsSurrogate) : piece.Plain.Length == 1))
            return null;
        var map = new List<int>();
        var at = 0;
        foreach (var piece in pieces)
        {
            for (var i = 0; i < piece.Plain.Length; i += piece.Picture != null ? piece.Plain.Length : char.IsSurrogatePair(piece.Plain, i) ? 2 : 1)
                map.Add(at + i);
            at += piece.Plain.Length;
        }

        map.Add(at);
        return [.. map];
    }

    private int PointOfChar(int index)
    {
        index = Math.Clamp(index, 0, PlainText.Length);
        if (_charOfPoint == null)
            return index;
        var found = Array.BinarySearch(_charOfPoint, index);
        return found >= 0 ? found : ~found;
    }

    private int CharOfPoint(int point) => _charOfPoint == null ? Math.Min(point, PlainText.Length) : _charOfPoint[Math.Clamp(point, 0, _charOfPoint.Length - 1)];

    internal sealed record TextKey(string Text, TextStyle Style, float Width, float Height, float Least);

    private sealed class Mapper : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
            TextResources.Find(style.FontFamily, style.FontWeight, style.FontItalic);
    }
}
