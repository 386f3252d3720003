/*
 * Works out what a player can see and read from the rectangles, masks and opacities of the scene
 * tree. The constructor of VisibleScreen walks the tree once and flattens it into _all, sorted
 * from back to front, so that an index there tells what lies over what; a VisibleText carries its
 * index along for the later questions about cover, cut and contrast. The result holds for the
 * window of that moment, and after a change of size or scene a new one has to be made. Paintings
 * can serve several of them and draws a piece when its colour is first asked for.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello.Tests;

/// <summary>A text as it stands on the picture.</summary>
internal sealed record VisibleText(Label Label, TextLayout Layout, SKRect Place, float Pixels, int Index)
{
    public string Path => $"{PathOf(Label.SceneObject)} '{Layout.PlainText[..Math.Min(30, Layout.PlainText.Length)].ReplaceLineEndings(" ")}'";

    /// <summary>
    /// Set by Read if the layout itself reports a cut, if a wrapping text is more than one unit
    /// wider than its label, or if several lines are more than a tenth higher than it. A single
    /// line may be higher than its label.
    /// </summary>
    public bool IsCut { get; init; }

    /// <summary>
    /// The object itself and up to three of its parents, the outermost first: E in A/B/C/D/E gives
    /// B/C/D/E.
    /// </summary>
    public static string PathOf(SceneObject sceneObject) => string.Join('/', Above(sceneObject).Take(4).Reverse().Select(static at => at.Name));

    private static IEnumerable<SceneObject> Above(SceneObject? sceneObject)
    {
        for (; sceneObject != null; sceneObject = sceneObject.Parent)
            yield return sceneObject;
    }
}

/// <summary>What code has painted, each piece drawn once for all the windows in which a screen is looked at.</summary>
internal sealed class Paintings : IDisposable
{
    /// <summary>
    /// The size belongs to the key, so a piece that a window stretches is drawn again, while
    /// windows that leave its size alone share one image. The images are owned here and live until
    /// Dispose.
    /// </summary>
    private readonly Dictionary<(SceneObject, Vector2), (SKImage Drawn, float Scale)> _drawn = [];

    /// <summary>The place counts from the piece's upper left corner, in units.</summary>
    public SKColor ColorAt(SceneObject piece, float x, float y)
    {
        // The scale is kept from the moment of drawing, since a later window may have another
        // while the image stays as it is. At a scale of 1.5 the place (10, 20) is the pixel (15,
        // 30).
        if (!_drawn.TryGetValue((piece, piece.Box.ActualSize), out var known))
            known = _drawn[(piece, piece.Box.ActualSize)] = (SceneRenderer.Shot(piece, 0), Screen.PixelScale);
        using var pixels = known.Drawn.PeekPixels();
        return pixels.GetPixelColor((int)(x * known.Scale), (int)(y * known.Scale));
    }

    public void Dispose()
    {
        foreach (var (drawn, _) in _drawn.Values)
            drawn.Dispose();
    }
}

/// <summary>
/// What a player sees, in the order in which it is drawn, known from rectangles and colours alone: nothing is drawn to find it out.
/// </summary>
internal sealed class VisibleScreen
{
    /// <summary>
    /// From back to front. Place is the whole rectangle, Seen what the masks and the window leave
    /// of it, and Opacity the product of the groups above and the graphic's own alpha.
    /// </summary>
    private readonly (Graphic Graphic, SKRect Place, SKRect Seen, float Opacity)[] _all;
    /// <summary>
    /// Runs parallel to _all; an entry stays null until Read is asked for that label.
    /// </summary>
    private readonly VisibleText?[] _read;
    private readonly Paintings _paintings;

    public VisibleScreen(Paintings paintings)
    {
        _paintings = paintings;
        var layers = new List<(int Order, List<(Graphic, SKRect, SKRect, float)> Items)>();
        // The tree itself lies above the canvases that want to be behind everything.
        Add(Scenes.Root, 1, -1, Whole, layers);
        // The sort is stable, so layers of equal order stay as the tree has them: -1, 5, 0, 5
        // becomes -1, 0, the first 5, the second 5.
        _all = [.. layers.OrderBy(static layer => layer.Order).SelectMany(static layer => layer.Items)];
        _read = new VisibleText?[_all.Length];
        // Labels that are still fading are left out, and so are those that hold nothing but blanks
        // and the characters that stand for pictures.
        Texts = [.. _all.Index().Where(static entry => entry.Item is { Graphic: Label { Text.Length: > 0 }, Opacity: > 0.95f })
            .Select(entry => Read(entry.Index)).Where(static text => text.Layout.PlainText.Trim('\uFFFC', ' ').Length > 0)];
    }

    public IReadOnlyList<VisibleText> Texts { get; }

    private static SKRect Whole => new(0, 0, Screen.Size.X, Screen.Size.Y);

    /// <summary>Something in front hides it or lets it stand back as a whole, as a question does with the screen behind it.</summary>
    public bool IsBehind(VisibleText text) => IsBehind(text.Index, text.Place);

    /// <summary>Buttons that show but don't get the pointer, since something lies over their middle.</summary>
    public IEnumerable<string> DeadButtons() => _all.Index()
        .Where(entry => entry.Item.Opacity > 0.95f && Share(entry.Item.Place, entry.Item.Seen) > 0.6f
            && entry.Item.Graphic.SceneObject.Get<Button>() is { CanInteract: true } && !IsBehind(entry.Index, entry.Item.Place))
        .Select(static entry => (entry.Item.Graphic.SceneObject, Middle: new Vector2(entry.Item.Seen.MidX, Screen.Size.Y - entry.Item.Seen.MidY)))
        .Where(static button => HitTest.Find(button.Middle) is var hit && !IsBelow(hit, button.SceneObject) && !IsWhole(hit) && !IsWhole(button.SceneObject))
        .Select(static button => VisibleText.PathOf(button.SceneObject));

    /// <summary>What lies over a part of the text.</summary>
    public string? CoverOf(VisibleText text)
    {
        foreach (var (index, above) in _all.Index().Skip(text.Index + 1))
        {
            // What belongs to the label itself, on the same object or below it, is no cover.
            if (IsBelow(above.Graphic.SceneObject, text.Label.SceneObject))
                continue;
            // Another label covers with its letters, a picture with its middle only: of 100 units
            // in width 60 count. Panels count in full once they are strong enough.
            var cover = above.Graphic is Label { Text.Length: > 0 } ? Letters(Read(index).Place)
                : Strength(above) > 0.3f ? Shrunk(above.Place, above.Graphic is Picture ? 0.2f : 0)
                : SKRect.Empty;
            if (Share(SKRect.Intersect(Letters(text.Place), _all[text.Index].Seen), SKRect.Intersect(cover, above.Seen)) > 0.02f)
                return VisibleText.PathOf(above.Graphic.SceneObject);
        }

        return null;
    }

    /// <summary>Beyond the picture, or beyond a frame that doesn't scroll.</summary>
    public bool IsCutOff(VisibleText text)
    {
        // The walk goes outwards. From the first scroll view on, its own mask included, no frame
        // counts any more, since the text can be scrolled into it; a mask further in still does.
        var isScrolled = false;
        for (var at = text.Label.SceneObject.Parent; at != null; at = at.Parent)
        {
            isScrolled |= at.Get<ScrollView>() != null;
            if (!isScrolled && at.Get<Mask>() != null && Share(Letters(text.Place), PlaceOf(at)) < 0.98f)
                return true;
        }

        return !isScrolled && Share(Letters(text.Place), Whole) < 0.98f;
    }

    /// <summary>Between the type and what lies behind it, or its dark edge; the lowest of its colours.</summary>
    public float ContrastOf(VisibleText text)
    {
        var style = text.Layout.Style;
        var seen = SKRect.Intersect(text.Place, _all[text.Index].Seen);
        // Nothing of it shows, so no lower limit on contrast can fail.
        if (seen.Width <= 0 || seen.Height <= 0)
            return float.PositiveInfinity;
        var ground = Behind(text, seen);
        // Where the ground is unknown, a middle grey stands in beneath the edge; an opaque edge
        // hides it entirely.
        if (style.Outline > 0)
            ground = Over(style.OutlineColor, ground ?? new SKColor(0x80, 0x80, 0x80));
        // A white label leaves the colour to its style; any other colour takes the place of the
        // style's.
        var own = text.Label.Color == SKColors.White ? style.Color : text.Label.Color;
        // Over a painting only an edge makes sure that type can be read.
        if (ground is not { } known)
            return 1;
        // Text without markup is replaced by a plain letter, so that nothing in it is taken for
        // markup. If no written piece is left, the result is 21, the contrast of black on white:
        // 1.05 / 0.05.
        return Markup.Parse(style.HasMarkup ? text.Label.Text : "x", 1)
            .Where(static piece => piece.Picture == null && piece.Text.Trim().Length > 0)
            .Select(piece => Contrast(Over(piece.Look.Color ?? own, known), known)).DefaultIfEmpty(21).Min();
    }

    private bool IsBehind(int index, SKRect place) => _all.Skip(index + 1).Any(above => Strength(above) > 0.3f && Share(place, above.Seen) > 0.97f);

    /// <summary>What lies over or under everything is meant to.</summary>
    private static bool IsWhole(SceneObject? sceneObject) => sceneObject != null && Share(Whole, PlaceOf(sceneObject)) > 0.97f;

    /// <summary>
    /// True for the object itself as well. A null start gives false, so a button whose middle hits
    /// nothing counts as dead.
    /// </summary>
    private static bool IsBelow(SceneObject? at, SceneObject upper)
    {
        for (; at != null && at != upper; at = at.Parent)
        {
        }

        return at != null;
    }

    /// <summary>
    /// The switch binds tighter than the multiplication. A panel with a fill alpha of 128 has about
    /// 0.5 at full opacity and hides what is behind it; at half opacity it has 0.25 and doesn't
    /// reach the limit of 0.3.
    /// </summary>
    private static float Strength((Graphic Graphic, SKRect Place, SKRect Seen, float Opacity) item) => item.Opacity * item.Graphic switch
    {
        Panel panel => panel.Style.Fill.Alpha / 255f,
        Picture picture => picture.Id.Length > 0 ? 1 : 0,
        _ => 0,
    };

    /// <summary>
    /// The part of the first rectangle that lies within the second, so the order matters. An empty
    /// first one gives 0 before anything is divided by its area.
    /// </summary>
    private static float Share(SKRect place, SKRect cover)
    {
        var common = SKRect.Intersect(place, cover);
        return common.Width <= 0 || common.Height <= 0 ? 0 : common.Width * common.Height / (place.Width * place.Height);
    }

    /// <summary>Lines are higher than what is written on them.</summary>
    private static SKRect Letters(SKRect text) => SKRect.Inflate(text, 0, -text.Height * 0.2f);

    private static SKRect Shrunk(SKRect place, float share) => SKRect.Inflate(place, -place.Width * share, -place.Height * share);

    /// <summary>
    /// The result is opaque whatever the alpha of the lower colour, so mixing has to start from the
    /// bottom.
    /// </summary>
    private static SKColor Over(SKColor above, SKColor below)
    {
        return new SKColor(Mix(above.Red, below.Red), Mix(above.Green, below.Green), Mix(above.Blue, below.Blue));

        byte Mix(byte top, byte bottom) => (byte)(((top * above.Alpha) + (bottom * (255 - above.Alpha))) / 255);
    }

    private static float Contrast(SKColor one, SKColor other)
    {
        var (a, b) = (Light(one), Light(other));
        return (Math.Max(a, b) + 0.05f) / (Math.Min(a, b) + 0.05f);

        static float Light(SKColor color) => (0.2126f * Linear(color.Red)) + (0.7152f * Linear(color.Green)) + (0.0722f * Linear(color.Blue));

        static float Linear(byte channel) => channel / 255f is var share && share <= 0.03928f ? share / 12.92f : MathF.Pow((share + 0.055f) / 1.055f, 2.4f);
    }

    /// <summary>
    /// In units from the upper left corner of the picture, with y pointing down. A turned object
    /// gets the upright rectangle around it.
    /// </summary>
    private static SKRect PlaceOf(SceneObject sceneObject)
    {
        var size = sceneObject.Box.ActualSize;
        return sceneObject.Box.ToPicture(Screen.Size.Y).MapRect(new SKRect(0, 0, size.X, size.Y));
    }

    private VisibleText Read(int index) => _read[index] ??= Read(index, (Label)_all[index].Graphic);

    private static VisibleText Read(int index, Label label)
    {
        var (size, style) = (label.Box.ActualSize, label.Style);
        var layout = label.FitsWidth
            ? TextLayout.Get(label.Text, style)
            : TextLayout.Get(label.Text, style, size.X, style.SmallestSize > 0 ? size.Y : float.PositiveInfinity);
        // The width left over is shared out by alignment: a text of 120 in a label of 200 starts
        // at 0, 40 or 80.
        var left = (size.X - layout.Width) * (style.Align switch { TextAlign.Left => 0, TextAlign.Center => 0.5f, _ => 1 });
        var matrix = label.Box.ToPicture(Screen.Size.Y);
        var place = matrix.MapRect(SKRect.Create(left, layout.OffsetIn(new SKSize(size.X, size.Y)).Y, layout.Width, layout.Height));
        // The length of the mapped x axis is the scale even when the label is turned: at a quarter
        // turn ScaleX is 0 and SkewY holds it all.
        return new VisibleText(label, layout, place, layout.SmallestType * new Vector2(matrix.ScaleX, matrix.SkewY).Length() * Screen.PixelScale, index)
        {
            IsCut = layout.IsCut || (!label.FitsWidth && style.Wraps && layout.Width > size.X + 1) || (layout.LineCount > 1 && layout.Height > size.Y * 1.1f),
        };
    }

    /// <summary>The colour on which a text stands; nothing over a painting.</summary>
    private SKColor? Behind(VisibleText text, SKRect seen)
    {
        var layers = new List<SKColor>();
        for (var i = text.Index - 1; i >= 0; i--)
        {
            var item = _all[i];
            if (Share(seen, item.Seen) < 0.5f)
                continue;
            if (item.Graphic is Panel { Style: var style })
            {
                if (style.Fill.Alpha == 0)
                    continue;
                // Where the middle of the text stands in the panel, 0 at the top and 1 at the
                // bottom, picks the colour out of the gradient.
                var share = Math.Clamp((text.Place.MidY - item.Place.Top) / item.Place.Height, 0, 1);
                var color = style.FillBottom is { Alpha: > 0 } bottom ? Blend(style.Fill, bottom, share) : style.Fill;
                layers.Add(color.WithAlpha((byte)(color.Alpha * item.Opacity)));
                // A weaker panel lets what is behind it shine through, so the search goes on. At
                // the first nearly opaque one the list, gathered from front to back, is turned
                // round and mixed upwards.
                if (layers[^1].Alpha > 0xE0)
                    return layers.AsEnumerable().Reverse().Aggregate(static (below, above) => Over(above, below));
            }
            else if (item.Graphic is Drawing or Paper)
            {
                return ColorBeside(text, item.Graphic.SceneObject);
            }
            else if (item.Graphic is not (Label or HitArea or Particles or TapMarks))
            {
                return null;
            }
        }

        return null;
    }

    /// <summary>What code has painted has no colour that could be asked for, so this piece alone is drawn.</summary>
    private SKColor ColorBeside(VisibleText text, SceneObject painting)
    {
        var place = PlaceOf(painting);
        return _paintings.ColorAt(painting, text.Place.Left - 4 - place.Left, text.Place.MidY - place.Top);
    }

    private static SKColor Blend(SKColor one, SKColor other, float share)
    {
        return new SKColor(Mix(one.Red, other.Red), Mix(one.Green, other.Green), Mix(one.Blue, other.Blue), Mix(one.Alpha, other.Alpha));

        byte Mix(byte from, byte to) => (byte)(from + ((to - from) * share));
    }

    /// <summary>A canvas with an order of its own is a layer of its own.</summary>
    private static void Add(SceneObject at, float opacity, int order, SKRect frame, List<(int Order, List<(Graphic, SKRect, SKRect, float)> Items)> layers)
    {
        var items = new List<(Graphic, SKRect, SKRect, float)>();
        // Listed before its children are walked, so a canvas inside another of the same order
        // comes later and is drawn over it.
        layers.Add((order, items));
        AddBelow(at, opacity, frame);

        void AddBelow(SceneObject below, float alpha, SKRect shown)
        {
            // The product is passed down: a group of 0.5 within one of 0.5 leaves 0.25. Below 0.05
            // the whole branch is dropped.
            if (!below.IsActive || (alpha *= below.Get<CanvasGroup>()?.Alpha ?? 1) < 0.05f)
                return;
            // Taken before the mask is applied, since a mask cuts what is below its object and not
            // the object's own graphics.
            foreach (var graphic in below.Components.OfType<Graphic>().Where(static graphic => graphic.IsRunning))
                items.Add((graphic, PlaceOf(below), SKRect.Intersect(PlaceOf(below), shown), alpha * graphic.Color.Alpha / 255f));
            if (below.Get<Mask>() != null)
                shown = SKRect.Intersect(shown, PlaceOf(below));
            foreach (var child in below.Children)
            {
                // Only the order is its own; opacity and frame still come from the parents.
                if (child.Get<Canvas>() is { IsRunning: true, OverridesSorting: true } canvas)
                    Add(child, alpha, canvas.Order, shown, layers);
                else
                    AddBelow(child, alpha, shown);
            }
        }
    }
}
