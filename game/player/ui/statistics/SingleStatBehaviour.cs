/*
 * Shows one statistic as a name, a value and a leaf that tells whether it rose, fell or stayed the
 * same since midnight. Create lays out half a row, mirrored by _isLeft so that the leaf sits at
 * the vine. Set fills the texts, derives _growth from the difference and asks for a redraw, in
 * which DrawLeaf reads _growth to choose between leaf and bud. Unfold animates only the leaf's
 * scale and leaves the texts and _growth alone.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One value with what it was at midnight. What has changed since is written on a leaf of the vine; what hasn't is only a bud.</summary>
public sealed class SingleStatBehaviour : Component
{
    public const float Height = 66;

    private const float LeafHeight = 42;
    /// <summary>
    /// Also sets the room that Create reserves beside the vine, so a wider leaf narrows the texts.
    /// </summary>
    private const float WidestLeaf = 120;
    /// <summary>
    /// Added to the width of the text. It exceeds the 13 + 13 of padding that Set gives the label,
    /// so the text keeps its size until the leaf reaches its widest.
    /// </summary>
    private const float LeafMargin = 34;

    private static readonly TextStyle OnLeaf = new() { Size = 19, Weight = 900, Align = TextAlign.Center, Color = SKColor.Parse("#123A24"),
        SmallestSize = 10, MaxLines = 1, Wraps = false };

    private static readonly SKColor Depth = SKColor.Parse("#14174E");
    private static readonly SKColor Pale = SKColor.Parse("#A8B2EC");

    internal readonly Label _name = new("", Look.Small with { Size = 17, SmallestSize = 11, Outline = 2, OutlineColor = Depth });
    internal readonly Label _values = new("", Look.Amount with { Size = 27, SmallestSize = 12, Outline = 2.5f, OutlineColor = Depth });
    internal readonly Label _difference = new("", OnLeaf);

    private readonly bool _isLeft;
    private readonly Drawing _leafDrawing;
    private readonly SceneObject _leaf;
    private Growth _growth;

    /// <param name="isLeft">Of the vine.</param>
    public SingleStatBehaviour(bool isLeft)
    {
        _isLeft = isLeft;
        _leafDrawing = new Drawing(DrawLeaf) { CatchesPointer = false };
        _leaf = new SceneObject("Leaf", _leafDrawing) { new SceneObject("Difference", _difference).Fill(10, 4, 10, 6) };
    }

    private enum Growth
    {
        None,
        Up,
        Down,
    }

    /// <summary>Half a row; the vine is at its inner edge.</summary>
    public SceneObject Create()
    {
        // The inner side keeps 120 + 4 = 124 for the leaf. In the right half both texts therefore
        // start at 130, while in the left half the name stops 104 before the inner edge and the
        // value 60 before it.
        var (outer, inner) = (16, WidestLeaf + 4);
        var made = new SceneObject("Statistic", this)
        {
            new SceneObject("Name", _name).FillTop(24, 8, _isLeft ? outer : inner + 6, _isLeft ? inner - 20 : 4),
            new SceneObject("Values", _values).FillTop(34, 31, _isLeft ? outer : inner + 6, _isLeft ? 60 : 4),
            _leaf.Size(WidestLeaf, LeafHeight).At(_isLeft ? Anchor.Right : Anchor.Left, 0, _isLeft ? 8 : -6),
        };
        return made;
    }

    /// <param name="descTag">Key of its name.</param>
    /// <param name="diff">In the colours of the framework's markup, with its sign; "0" when nothing has changed.</param>
    public void Set(string descTag, string newStat, string oldStat, string diff)
    {
        SceneObject.Name = _name.Text = GameManager.Language.Get(descTag);
        (newStat, oldStat, diff) = (InShort(newStat, 10), InShort(oldStat, 10), InShort(diff, 8));
        // What is now, and small behind it what was at midnight, unless that is the same. Nothing at all needs only one pale word.
        var isNothing = newStat == "0" && oldStat == "0";
        // The shortened texts are compared, so two long numbers that shorten alike appear as one
        // value. The leaf can still show growth then, because it goes by diff.
        _values.Text = newStat == oldStat ? newStat : $"{newStat} <size=66%><color=#B8C4FF>{GameManager.Language.Get("STAT_YESTERDAY", oldStat)}</color></size>";
        (_values.Color, _name.Color) = isNothing ? (Pale, Pale) : (SKColors.White, SKColor.Parse("#DCE2FF"));
        // Shortening diff starts at 8 digits, so the six characters of a colour in its markup
        // aren't taken for a number, and "0" comes through unchanged for this comparison.
        _difference.Text = diff == PlayerStatistics.Stats.EQUALS ? "" : diff;
        // A fall is recognised by a minus directly behind the end of a tag, so diff has to carry
        // its sign inside the markup. Whatever else isn't "0" counts as a rise.
        _growth = diff == PlayerStatistics.Stats.EQUALS ? Growth.None : diff.Contains(">-", StringComparison.Ordinal) ? Growth.Down : Growth.Up;
        // A text 50 wide gives a leaf of 50 + 34 = 84. One of 20 gives 54 and is raised to 64; one
        // of 100 gives 134 and is held at 120, where the label has to shrink its letters.
        var width = _growth == Growth.None ? 52 : Math.Clamp(TextLayout.Get(diff, OnLeaf).Width + LeafMargin, 64, WidestLeaf);
        _leaf.Box.Size = new Vector2(width, LeafHeight);
        _difference.SceneObject.Fill(13, 4, 13, 6);
        // Falling leaves tilt as mirror images on the two sides. Set runs again on the same leaf
        // at each refresh, so the other cases have to turn it back to 0.
        _leaf.Box.Rotation = _growth == Growth.Down ? _isLeft ? 10 : -10 : 0;
        _leafDrawing.Redraw();
    }

    /// <summary>A whole number of so many digits can't be read any more; then it is written like an amount.</summary>
    internal static string InShort(string text, int digits) =>
        Regex.Replace(text, $"[0-9]{{{digits},}}", static number => StringFormat.FormatCurrency(double.Parse(number.Value, CultureInfo.InvariantCulture)));

    /// <summary>The leaf unfolds when the vine has grown up to it.</summary>
    public void Unfold(float delay)
    {
        var box = _leaf.Box;
        // Scaled to nothing at once, so the leaf stays hidden during its delay. When the component
        // isn't running no tween is started, and the leaf gets its full size directly.
        box.Scale = IsRunning ? Vector2.Zero : Vector2.One;
        if (IsRunning)
            new TweenFloat(scale => box.Scale = new Vector2(scale), 0, 1) { Creator = this, Delay = delay, Time = 0.25f, AnimationCurve = Curves.Spring,
                UnscaledTime = true, OnFinished = () => box.Scale = Vector2.One }.Play();
    }

    /// <summary>
    /// The key names what the picture depends on besides its size. Anything more that the drawing
    /// comes to read has to join the key, or a cached picture of another state would be shown.
    /// </summary>
    private void DrawLeaf(Painter painter, SKRect bounds) =>
        painter.Cached((nameof(SingleStatBehaviour), _growth, _isLeft), bounds, (canvas, size) =>
        {
            // Leaf and bud are drawn for the left side, with the foot at the right edge. This
            // mirrors them about the middle: at a width of 64, the foot at 63 lands at 1.
            if (!_isLeft)
                canvas.Scale(-1, 1, size.Width / 2, 0);
            var middle = size.Height / 2;
            if (_growth == Growth.None)
            {
                DrawBud(canvas, size, middle);
                return;
            }

            using var outline = new SKPathBuilder();
            // Runs from the foot along the upper edge to the tip at x = 2 and back below. The
            // control points lie outside the box, but at a height of 42 the curve stays between
            // about 1.6 and 39.1, which leaves room for half the edge's width.
            outline.MoveTo(size.Width - 1, middle + 3);
            outline.CubicTo(new SKPoint(size.Width * 0.86f, -3), new SKPoint(size.Width * 0.34f, -5), new SKPoint(2, middle - 6));
            outline.CubicTo(new SKPoint(size.Width * 0.14f, size.Height + 4), new SKPoint(size.Width * 0.66f, size.Height + 3),
                new SKPoint(size.Width - 1, middle + 3));
            outline.Close();
            using var leaf = outline.Detach();
            PaintLeaf(canvas, leaf, size.Height, _growth == Growth.Up);
        });

    /// <summary>
    /// The gradient spans the given height, not the leaf's own bounds. The edge goes on last and
    /// covers the rim of the fill. Canvas and path remain the caller's to dispose of;
    /// StatisticsPanelBehaviour uses this too for the kelp's top.
    /// </summary>
    internal static void PaintLeaf(SKCanvas canvas, SKPath leaf, float height, bool isRising)
    {
        using var fill = new SKPaint { IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, height), isRising
                ? [SKColor.Parse("#F4FF9E"), SKColor.Parse("#93D63C")] : [SKColor.Parse("#FFD27A"), SKColor.Parse("#F09A3A")], SKShaderTileMode.Clamp) };
        canvas.DrawPath(leaf, fill);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.5f, StrokeJoin = SKStrokeJoin.Round, Color = SKColor.Parse(isRising ? "#1E4A1C" : "#7A3E14") };
        canvas.DrawPath(leaf, edge);
    }

    /// <summary>
    /// The stalk starts at the same edge as a leaf's foot. The bud is drawn after it and hides its
    /// end: at a width of 52 the stalk ends at 36 and the bud covers 23 to 39.
    /// </summary>
    private static void DrawBud(SKCanvas canvas, SKSize size, float middle)
    {
        using var stalk = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#6AA832") };
        canvas.DrawLine(size.Width, middle + 6, size.Width - 16, middle, stalk);
        using var bud = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#A8DC50") };
        canvas.DrawCircle(size.Width - 21, middle - 2, 8, bud);
    }
}
