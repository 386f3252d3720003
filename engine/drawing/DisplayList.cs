/*
 * Keeps a flat list of what is drawn, from back to front, and finds out what differs from the
 * previous frame. An update runs Begin, walks the tree with Visit and closes with End; on the way
 * Add records marks for changes and covers for solid areas, and End turns the marks into Damage.
 * Paint then replays the items that touch one rectangle, so it needs an update before it. Items
 * live on between frames by their component, and layers and views are held as pictures of their
 * own in a single item.
 */
using SkiaSharp;

namespace Engine;

/// <summary>
/// What a part of the tree shows, from the farthest to the nearest. It is compared with the frame before, so that only the
/// places where something changed are drawn again, whatever it was that changed.
/// </summary>
internal sealed class DisplayList(PictureCache cache) : IDisposable
{
    /// <summary>
    /// Stands for "not in that frame". As it is lower than any index, a cover in the list always
    /// counts as lying above it.
    /// </summary>
    private const int Nowhere = -1;

    /// <summary>
    /// Owns the items: one leaves, and is disposed, when a frame no longer meets its component.
    /// </summary>
    private readonly Dictionary<Component, DrawnItem> _known = [];
    private readonly Painter _measuring = new(new SKNoDrawCanvas(1, 1), cache);
    /// <summary>
    /// This list and the next trade places in every frame, so their storage is used again.
    /// </summary>
    private List<DrawnItem> _items = [];
    private List<DrawnItem> _before = [];
    private readonly List<Mark> _marks = [];
    private readonly List<Cover> _covers = [];
    private SKMatrix _toDevice;
    private SKRectI _limits;
    /// <summary>
    /// The root of UpdatePart. Its own opacity, layer and view are passed over in Visit, because
    /// whoever shows the finished picture applies them; otherwise opacity would count twice and a
    /// layer would contain itself.
    /// </summary>
    private SceneObject? _top;
    private bool _ownsCanvases;
    private long _frame;
    /// <summary>
    /// The highest index of the previous frame among the items met so far in this walk; a lower one
    /// after it reveals a changed order.
    /// </summary>
    private int _highestIndex;
    private int _epoch;

    public Damage Damage { get; } = new();

    /// <summary>Nothing of an earlier picture can be kept.</summary>
    public bool IsAllNew { get; private set; }

    /// <summary>Device pixels for one unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>All that the items cover.</summary>
    public SKRect Reach
    {
        get
        {
            var reach = SKRect.Empty;
            // The first item replaces the empty rectangle, as a union with it would stretch the
            // reach to the zero point.
            foreach (var item in _items)
                reach = reach.IsEmpty ? item.Bounds : SKRect.Union(reach, item.Bounds);
            return reach;
        }
    }

    /// <summary>Looks at the whole running tree.</summary>
    public void UpdateScreen(SKRectI limits, float scale, int epoch)
    {
        Begin(SKMatrix.CreateScale(scale, scale), limits, scale, epoch);
        var canvases = Canvas.Sorted;
        var next = 0;
        // Relies on Sorted being in rising order: with -5, 0 and 3, the first lies below the scene
        // tree and the other two above it.
        for (; next < canvases.Count && canvases[next].Order < 0; next++)
            VisitCanvas(canvases[next]);
        Visit(Scenes.Root, 1, null);
        for (; next < canvases.Count; next++)
            VisitCanvas(canvases[next]);
        End();
    }

    /// <summary>Looks at one object with all below it, seen from its own upper left corner.</summary>
    public void UpdatePart(SceneObject top, SKRectI limits, float scale, int epoch, bool ownsCanvases)
    {
        // An object squeezed flat has no inverse. The return comes before Begin, so list and
        // damage stay as they were.
        if (!top.Box.ToPicture(Screen.Size.Y).TryInvert(out var toOwn))
            return;
        // Undoes the place of the top object, then scales. With the top at (100, 50) and scale 2,
        // a point at (130, 60) lands on (60, 20).
        Begin(SKMatrix.CreateScale(scale, scale).PreConcat(toOwn), limits, scale, epoch);
        _top = top;
        _ownsCanvases = ownsCanvases;
        Visit(top, 1, null);
        End();
    }

    public void DamageAll()
    {
        // Marks that End adds later vanish in this one rectangle, since joining them to it costs
        // nothing.
        Damage.Clear();
        Damage.Add(_limits, _limits);
    }

    /// <summary>Draws everything that touches a rectangle, and nothing outside it. The canvas' own corner lies at <paramref name="origin"/>.</summary>
    public void Paint(Painter painter, SKRectI place, SKPoint origin, SKColor background)
    {
        var canvas = painter.Canvas;
        var start = canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(SKRect.Create(place.Left - origin.X, place.Top - origin.Y, place.Width, place.Height));
        // Searches from the front for an item that hides the whole rectangle. Nothing behind it
        // needs drawing, and only without such an item must the background be cleared.
        var first = _items.Count - 1;
        while (first >= 0 && !ToTheEdge(_items[first].Cover).Contains(place))
            first--;
        if (first < 0)
            canvas.Clear(background);
        var inner = canvas.Save();
        var back = SKMatrix.CreateTranslation(-origin.X, -origin.Y);
        ClipShape? clip = null;
        for (var i = Math.Max(0, first); i < _items.Count; i++)
        {
            var item = _items[i];
            if (!item.Bounds.IntersectsWith(place))
                continue;
            // A canvas can only narrow its clip, so another one needs the state from before the
            // last. Neighbours with the same clip share it.
            if (item.Clip != clip)
            {
                canvas.RestoreToCount(inner);
                inner = canvas.Save();
                clip = item.Clip;
                clip?.Apply(canvas, origin);
            }

            // SetMatrix replaces the matrix instead of adding to it, so the shift by the origin
            // has to be part of each one.
            canvas.SetMatrix(back.PreConcat(item.Matrix));
            painter.Scale = Sharpness(item.Matrix);
            painter.Opacity = item.Opacity;
            painter.Seen = item.Seen(_limits, origin);
            item.Draw(painter);
        }

        canvas.RestoreToCount(start);
    }

    public void Dispose()
    {
        foreach (var item in _known.Values)
            item.Dispose();
        _known.Clear();
        _measuring.Dispose();
    }

    private void Begin(SKMatrix toDevice, SKRectI limits, float scale, int epoch)
    {
        Damage.Clear();
        // Indexes and bounds of the previous frame are in its device pixels, so they are no use
        // once limits or scale differ.
        IsAllNew = _frame == 0 || limits != _limits || scale != Scale || epoch != _epoch;
        if (epoch != _epoch)
        {
            foreach (var item in _known.Values)
                item.Forget();
        }

        (_toDevice, _limits, Scale, _epoch) = (toDevice, limits, scale, epoch);
        _measuring.Scale = scale;
        _frame++;
        (_items, _before) = (_before, _items);
        _items.Clear();
        _marks.Clear();
        _covers.Clear();
        _highestIndex = -1;
        if (IsAllNew)
            DamageAll();
    }

    private void End()
    {
        foreach (var item in _before)
        {
            // Add stamps each item it meets with the frame number. One with an older stamp was
            // removed, hidden or faded out, and its last place must be drawn again.
            if (item.Frame == _frame)
                continue;
            _marks.Add(new Mark(item.Bounds, Nowhere, item.Index));
            // The same key under which Add stored it: the graphic itself, or for a picture of its
            // own the layer or graphic that owns it.
            _known.Remove(item.Graphic ?? item.Sub!.Owner);
            item.Dispose();
        }

        _before.Clear();
        // Only now, after the whole walk, are all covers known; the ones that hide a mark are
        // found later than the mark.
        foreach (var mark in _marks)
            Damage.Add(Uncovered(mark), _limits);
    }

    /// <summary>What is left of a change when everything is taken off that lies hidden below something solid, now and before.</summary>
    private SKRect Uncovered(Mark mark)
    {
        var place = mark.Place;
        for (var i = _covers.Count - 1; i >= 0; i--)
        {
            var cover = _covers[i];
            // The cover must lie above in both frames. Above only now, its own pixels would not be
            // on the screen yet; above only before, the change would be in plain sight.
            if (cover.Index <= mark.Now || cover.Before <= mark.Before)
                continue;
            var solid = cover.Place;
            // Only a cover across the full width or height can be cut off, because the rest must
            // stay a rectangle. A place from 0 to 100 under a full-width cover from 0 to 60
            // shrinks to 60 to 100; a cover in its middle changes nothing, which merely costs some
            // drawing.
            if (solid.Left <= place.Left && solid.Right >= place.Right)
            {
                if (solid.Top <= place.Top && solid.Bottom > place.Top)
                    place.Top = solid.Bottom;
                else if (solid.Bottom >= place.Bottom && solid.Top < place.Bottom)
                    place.Bottom = solid.Top;
            }
            else if (solid.Top <= place.Top && solid.Bottom >= place.Bottom)
            {
                if (solid.Left <= place.Left && solid.Right > place.Left)
                    place.Left = solid.Right;
                else if (solid.Right >= place.Right && solid.Left < place.Right)
                    place.Right = solid.Left;
            }

            if (place.Width <= 0 || place.Height <= 0)
                return SKRect.Empty;
        }

        return place;
    }

    private void VisitCanvas(Canvas canvas)
    {
        var opacity = 1f;
        // A canvas is visited directly, not through its parents, so their opacity is gathered
        // here. Below an OffscreenView it belongs to the list of that view, which is updated with
        // ownsCanvases on.
        for (var above = canvas.SceneObject.Parent; above != null; above = above.Parent)
        {
            foreach (var component in above.Components)
            {
                if (component is OffscreenView or WorldCamera { IsRunning: false })
                    return;
                if (component is CanvasGroup { IsEnabled: true } group)
                    opacity *= group.Alpha;
            }
        }

        // Without a clip: masks further up do not cut a canvas.
        Visit(canvas.SceneObject, opacity, null);
    }

    private void Visit(SceneObject at, float opacity, ClipShape? clip)
    {
        if (!at.IsActive)
            return;
        Mask? mask = null;
        Layer? layer = null;
        var components = at.Components;
        // All components are read before anything is added, so their order on the object does not
        // matter for opacity, mask and layer.
        for (var i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case CanvasGroup { IsEnabled: true } group when at != _top:
                    opacity *= group.Alpha;
                    break;
                case Mask { IsRunning: true } running:
                    mask = running;
                    break;
                case Layer { IsRunning: true } running when at != _top:
                    layer = running;
                    break;
                case OffscreenView when at != _top:
                case WorldCamera { IsRunning: false }:
                    return;
            }
        }

        // 0.002 of 255 is about half a step of colour, so nothing would be visible; children can
        // be skipped too, as they inherit this opacity.
        if (opacity < 0.002f)
            return;
        var matrix = _toDevice.PreConcat(at.Box.ToPicture(Screen.Size.Y));
        // The determinant is the area of one unit on the device; near zero the object is flat.
        if (Math.Abs((matrix.ScaleX * matrix.ScaleY) - (matrix.SkewX * matrix.SkewY)) < 1e-6f)
            return;
        // As a layer, the object and all below it become one item. If that fails, the walk goes on
        // and adds them singly.
        if (layer is { IsTooLarge: false } && AddPart(layer, at, matrix, opacity, clip))
            return;

        var size = new SKSize(at.Box.Width, at.Box.Height);
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic { IsRunning: true } graphic)
                continue;
            if (graphic is ViewPicture { View: { } view })
                AddView(graphic, view, matrix, size, opacity, clip);
            else
                Add(graphic, null, matrix, size, opacity, clip, graphic.Version);
        }

        // Set after the object's own graphics, so that a mask cuts only its children. It carries
        // the clip from above along, and children wholly outside the limits are not visited.
        if (mask != null)
        {
            clip = new ClipShape(matrix, new SKRect(0, 0, size.Width, size.Height), mask.Corners, clip);
            if (!clip.Reach.IntersectsWith(_limits))
                return;
        }

        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            // A child canvas with sorting of its own is left to VisitCanvas, or it would be drawn
            // twice.
            if (_ownsCanvases || !IsOnItsOwn(children[i]))
                Visit(children[i], opacity, clip);
        }
    }

    private static bool IsOnItsOwn(SceneObject at)
    {
        var components = at.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Canvas { IsRunning: true, OverridesSorting: true })
                return true;
        }

        return false;
    }

    private bool AddPart(Layer layer, SceneObject at, SKMatrix matrix, float opacity, ClipShape? clip)
    {
        var sub = _known.TryGetValue(layer, out var known) ? known.Sub! : new SubPicture(layer, cache);
        // At least the list's own scale, so a layer that is shrunk for a moment is not made again
        // in a coarser size.
        if (!sub.Update(at, Math.Max(Sharpness(matrix), Scale), _epoch, ownsCanvases: false))
        {
            EngineLog.Warning($"The layer '{at.Path}' is too large for a picture of its own; its parts are drawn one by one.");
            // Keeps Visit from trying again, and the warning from returning, in each frame.
            layer.IsTooLarge = true;
            sub.Dispose();
            return false;
        }

        Add(layer, sub, matrix, sub.Extent.Size, opacity, clip, sub.Version);
        return true;
    }

    private void AddView(Graphic graphic, OffscreenView view, SKMatrix matrix, SKSize size, float opacity, ClipShape? clip)
    {
        var box = view.Box.ActualSize;
        // An empty box would also divide by zero below.
        if (box.X <= 0 || box.Y <= 0 || !view.IsRunning)
            return;
        // Stretches the view to the graphic: a view of 400 by 400 in a graphic of 200 by 100 is
        // scaled by 0.5 and 0.25.
        matrix = matrix.PreConcat(SKMatrix.CreateScale(size.Width / box.X, size.Height / box.Y));
        var sub = _known.TryGetValue(graphic, out var known) ? known.Sub! : new SubPicture(graphic, cache);
        if (sub.Update(view.SceneObject, Sharpness(matrix), _epoch, ownsCanvases: true, new SKRect(0, 0, box.X, box.Y)))
            Add(graphic, sub, matrix, sub.Extent.Size, opacity, clip, sub.Version);
    }

    private void Add(Component key, SubPicture? sub, SKMatrix matrix, SKSize size, float opacity, ClipShape? clip, int version)
    {
        if (!_known.TryGetValue(key, out var item))
            _known[key] = item = new DrawnItem(sub == null ? (Graphic)key : null, sub);
        var isNew = item.Frame != _frame - 1;
        // Read before Take, which brings the item up to date; a moved item has to be wiped from
        // its old place as well.
        var old = item.Bounds;
        var before = isNew ? Nowhere : item.Index;
        var change = item.Take(matrix, size, opacity, clip, version, _measuring);
        item.Frame = _frame;
        // An item that fell behind one it used to follow was moved in the tree.
        var wasMoved = !isNew && item.Index < _highestIndex;
        // If A, B, C becomes C, A, B, then C raises this to 2, and A and B with 0 and 1 count as
        // moved. New items have no earlier index and leave it alone.
        _highestIndex = Math.Max(_highestIndex, isNew ? -1 : item.Index);
        item.Index = _items.Count;
        _items.Add(item);
        // Only the content of the sub-picture changed, so just its changed places are marked,
        // carried over to the device and cut to the item.
        if (change == Change.Inside && !isNew && !wasMoved)
        {
            foreach (var place in sub!.Changes)
                _marks.Add(new Mark(SKRect.Intersect(matrix.MapRect(place), item.Bounds), item.Index, before));
        }
        else
        {
            if (change != Change.None && !isNew)
                _marks.Add(new Mark(old, item.Index, before));
            if (change != Change.None || isNew || wasMoved)
                _marks.Add(new Mark(item.Bounds, item.Index, before));
        }

        // With limits from 0 to 1920, a cover from 1 to 1919 is stretched to half the integer
        // range on both sides; its width is then exactly int.MaxValue and does not overflow.
        if (!item.Cover.IsEmpty)
            _covers.Add(new Cover(ToTheEdge(item.Cover), item.Index, change != Change.None || isNew || wasMoved ? int.MaxValue : before));
    }

    /// <summary>Covers are measured a pixel too small. What reaches the picture's edge also hides that pixel, and all that lies outside: a page hides the whole world.</summary>
    private SKRectI ToTheEdge(SKRectI cover) => cover.IsEmpty ? cover : new SKRectI(
        cover.Left <= _limits.Left + 1 ? int.MinValue / 2 : cover.Left, cover.Top <= _limits.Top + 1 ? int.MinValue / 2 : cover.Top,
        cover.Right >= _limits.Right - 1 ? int.MaxValue / 2 : cover.Right, cover.Bottom >= _limits.Bottom - 1 ? int.MaxValue / 2 : cover.Bottom);

    /// <summary>
    /// Device pixels for a unit at which cached pictures are made. Small changes of scale, as of a pressed button or a
    /// breathing creature, use the same picture; large ones go in steps, so that a growing window does not make one for each frame.
    /// </summary>
    private float Sharpness(SKMatrix matrix)
    {
        // The root of the area scale: one number even for turned or unevenly stretched items.
        var scale = MathF.Sqrt(Math.Abs((matrix.ScaleX * matrix.ScaleY) - (matrix.SkewX * matrix.SkewY)));
        var ratio = scale / Scale;
        if (ratio is > 0.7f and < 1.15f)
            return Scale;
        // Rounds up to the next half power of two, so that pictures are rather shrunk than
        // enlarged: a ratio of 1.3 gives about 1.41, 1.5 gives 2 and 0.6 gives about 0.71. The
        // floor of 0.01 keeps the logarithm finite, and the clamp bounds the memory of huge items.
        return Scale * Math.Clamp(MathF.Pow(2, MathF.Ceiling(MathF.Log2(Math.Max(ratio, 0.01f)) * 2) / 2), 0.25f, 8);
    }

    /// <summary>A place that changed, with the order of what changed there: in this frame and in the one before.</summary>
    private readonly record struct Mark(SKRect Place, int Now, int Before);

    /// <summary>A place hidden by something solid. What came or changed in this frame marks its own place, so that it counts as having been above everything.</summary>
    private readonly record struct Cover(SKRectI Place, int Index, int Before);
}
