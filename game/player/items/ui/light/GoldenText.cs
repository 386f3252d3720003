/*
 * Draws one line of text in gold over a dark edge, centred in its rectangle. Draw keeps the
 * finished picture for each text and size, and Paint makes it, with smaller type when the text is
 * too wide.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A great number of gold in a dark edge, for what is to be celebrated. It shrinks to its rectangle.</summary>
internal sealed class GoldenText : Graphic
{
    private static readonly SKColor Edge = SKColor.Parse("#1D0F3C");
    private static readonly SKColor[] Gold = [SKColor.Parse("#FFF8CF"), SKColor.Parse("#FFE08A"), SKColor.Parse("#FFBE4A")];

    private string _text = "";

    public string Text
    {
        get => _text;
        set => Set(ref _text, value);
    }

    /// <summary>Height of its type.</summary>
    public float Size { get; init; } = 138;

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_text.Length > 0)
            painter.Cached((nameof(GoldenText), _text, Size), bounds, Paint);
    }

    private void Paint(SKCanvas canvas, SKSize place)
    {
        using var font = new SKFont(FontStore.Current.Get(FontStore.Black), Size) { Subpixel = true };
        var edge = Size * 0.11f;
        // Room is left for the edge on both sides. In a place 500 wide, text that measures 600 at
        // size 138 gets about 108. The 1 keeps a width of zero from dividing.
        font.Size = Math.Min(Size, Size * (place.Width - (2 * edge)) / Math.Max(1, font.MeasureText(_text)));
        edge = font.Size * 0.11f;
        var capital = font.Size * 0.705f;
        // y is the baseline, set so that the capitals stand in the middle.
        var (x, y) = ((place.Width - font.MeasureText(_text)) / 2, (place.Height + capital) / 2);
        // Half of a stroke lies inside the letter, so it is twice the edge.
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = edge * 2, Style = SKPaintStyle.StrokeAndFill, Color = Edge };
        canvas.DrawText(_text, x, y + (edge * 0.35f), SKTextAlign.Left, font, paint);
        canvas.DrawText(_text, x, y, SKTextAlign.Left, font, paint);
        paint.Style = SKPaintStyle.Fill;
        using var gold = SKShader.CreateLinearGradient(new SKPoint(0, y - capital), new SKPoint(0, y + (capital * 0.1f)), Gold, SKShaderTileMode.Clamp);
        paint.Shader = gold;
        // Comes last, to cover the inner half of the stroke.
        canvas.DrawText(_text, x, y, SKTextAlign.Left, font, paint);
    }
}
