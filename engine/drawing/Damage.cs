/*
 * Gathers changed areas and keeps their number small. Add trims an area to the limits and widens
 * it to whole pixels, then Join merges it with a place already held where that is cheap. Places
 * can still overlap, and they pile up until Clear is called.
 */
using SkiaSharp;

namespace Engine;

/// <summary>The few rectangles of a picture, in device pixels, that must be drawn again.</summary>
internal sealed class Damage
{
    private const int Most = 10;
    // Two rectangles become one when that wastes less than this many pixels.
    private const long CheapWaste = 3000;

    private readonly List<SKRectI> _places = [];

    public IReadOnlyList<SKRectI> Places => _places;

    public bool IsEmpty => _places.Count == 0;

    public void Clear() => _places.Clear();

    public void Add(SKRect place, SKRectI limits)
    {
        if (place.IsEmpty || !Finite(place))
            return;
        // One pixel more on each side for smoothed edges.
        var whole = new SKRectI(
            (int)MathF.Floor(Math.Max(place.Left, limits.Left)) - 1, (int)MathF.Floor(Math.Max(place.Top, limits.Top)) - 1,
            (int)MathF.Ceiling(Math.Min(place.Right, limits.Right)) + 1, (int)MathF.Ceiling(Math.Min(place.Bottom, limits.Bottom)) + 1);
        // The added pixel can pass the limits again, so they are applied twice. With limits 0 to
        // 100, a place from 150 to 160 ends as 149 to 100, and its negative width drops it below.
        whole = new SKRectI(Math.Max(whole.Left, limits.Left), Math.Max(whole.Top, limits.Top), Math.Min(whole.Right, limits.Right), Math.Min(whole.Bottom, limits.Bottom));
        if (whole.Width > 0 && whole.Height > 0)
            Join(whole);
    }

    private void Join(SKRectI place)
    {
        for (var i = 0; i < _places.Count; i++)
        {
            var union = SKRectI.Union(_places[i], place);
            // Two 100 by 100 squares 30 apart still merge: 23000 is not above 20000 + 3000.
            if (Area(union) > Area(_places[i]) + Area(place) + CheapWaste)
                continue;
            _places.RemoveAt(i);
            // The grown rectangle may now be close to others, so it starts over; the list is one
            // shorter each time, which ends the recursion.
            Join(union);
            return;
        }

        _places.Add(place);
        if (_places.Count <= Most)
            return;
        var (first, second, least) = (0, 1, long.MaxValue);
        for (var a = 0; a < _places.Count; a++)
        {
            for (var b = a + 1; b < _places.Count; b++)
            {
                var waste = Area(SKRectI.Union(_places[a], _places[b])) - Area(_places[a]) - Area(_places[b]);
                if (waste < least)
                    (first, second, least) = (a, b, waste);
            }
        }

        var joined = SKRectI.Union(_places[first], _places[second]);
        // The second index is the higher one, so removing it first leaves the other valid.
        _places.RemoveAt(second);
        _places.RemoveAt(first);
        Join(joined);
    }

    private static long Area(SKRectI place) => (long)place.Width * place.Height;

    private static bool Finite(SKRect place) =>
        float.IsFinite(place.Left) && float.IsFinite(place.Top) && float.IsFinite(place.Right) && float.IsFinite(place.Bottom);
}
