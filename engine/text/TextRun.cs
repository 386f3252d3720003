/*
 * Takes one run of a laid-out line and turns it into glyphs that can be drawn again and again. The
 * constructor moves the glyph places by the line's shift and the look's rise, so drawing only adds
 * the layout's corner. Letters are drawn up to a code point, whole from a kept blob or in part
 * from a passing one; underline and strike come from the same baseline and bounds.
 */
using System.Runtime.InteropServices;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Letters of one look on one line, ready to be drawn.</summary>
internal sealed class TextRun
{
    private readonly ushort[] _glyphs;
    private readonly SKPoint[] _places;
    /// <summary>
    /// One per glyph: the code point it stems from, counted as Start and the end of drawing are.
    /// </summary>
    private readonly int[] _clusters;
    private readonly SKTypeface _typeface;
    private readonly bool _isWhole;
    private readonly bool _isSlanted;
    private SKTextBlob? _letters;

    public TextRun(FontRun run, TextLine line, float shift)
    {
        var style = (RunStyle)run.Style;
        Look = style.Look;
        // An ellipsis can carry a picture's style, yet has to be drawn as letters.
        Picture = run.RunKind == FontRunKind.Normal ? style.Picture : null;
        FontSize = style.FontSize;
        Start = run.Start;
        _typeface = run.Typeface;
        // Slanted by hand only where the typeface is upright, or italics would lean twice.
        _isSlanted = style.FontItalic && !run.Typeface.IsItalic;
        _isWhole = run.RunKind == FontRunKind.Ellipsis;
        Baseline = line.YCoord + line.BaseLine - style.Rise;
        Bounds = new SKRect(run.XCoord + shift, line.YCoord, run.XCoord + shift + run.Width, line.YCoord + line.Height);
        _glyphs = run.Glyphs.ToArray();
        _clusters = run.Clusters.ToArray();
        _places = run.GlyphPositions.ToArray();
        for (var i = 0; i < _places.Length; i++)
            _places[i].Offset(shift, -style.Rise);
    }

    public MarkupLook Look { get; }

    public InlinePicture? Picture { get; }

    public float FontSize { get; }

    /// <summary>Index of the first code point.</summary>
    public int Start { get; }

    public float Baseline { get; }

    public SKRect Bounds { get; }

    public void DrawLetters(SKCanvas canvas, float x, float y, int end, SKPaint paint)
    {
        if (Picture != null || Start >= end || _glyphs.Length == 0)
            return;
        // Glyphs and code points can differ in number, so the clusters are asked too.
        if (_isWhole || end >= Start + _glyphs.Length && !_clusters.Any(cluster => cluster >= end))
        {
            _letters ??= Make(_glyphs, _places);
            if (_letters != null)
                canvas.DrawText(_letters, x, y, paint);
            return;
        }

        // With clusters 4, 4, 6 and end 5 the first two glyphs show. Picking by cluster also
        // serves right-to-left runs, whose clusters fall.
        var shown = Enumerable.Range(0, _glyphs.Length).Where(i => _clusters[i] < end).ToArray();
        using var part = Make([.. shown.Select(i => _glyphs[i])], [.. shown.Select(i => _places[i])]);
        if (part != null)
            canvas.DrawText(part, x, y, paint);
    }

    public void DrawLines(SKCanvas canvas, float x, float y, SKPaint paint)
    {
        var thickness = FontSize / 12;
        if (Look.IsUnderlined)
            canvas.DrawRect(SKRect.Create(x + Bounds.Left, y + Baseline + (FontSize * 0.1f), Bounds.Width, thickness), paint);
        if (Look.IsStruck)
            canvas.DrawRect(SKRect.Create(x + Bounds.Left, y + Baseline - (FontSize * 0.3f), Bounds.Width, thickness), paint);
    }

    private SKTextBlob? Make(ushort[] glyphs, SKPoint[] places)
    {
        if (glyphs.Length == 0)
            return null;
        using var font = new SKFont(_typeface, FontSize, 1, _isSlanted ? -0.2f : 0) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };
        // Needs one place for each glyph.
        return SKTextBlob.CreatePositioned(MemoryMarshal.AsBytes<ushort>(glyphs), SKTextEncoding.GlyphId, font, places);
    }
}
