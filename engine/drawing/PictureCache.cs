using SkiaSharp;

namespace Engine;

/// <summary>
/// Pictures of what is slow to draw, made once at the window's sharpness and kept while they are in use. They are painted
/// by the processor and handed to the graphics card as textures, so that no look costs a shader of its own.
/// </summary>
public sealed class PictureCache(GRContext? context = null, long? capacity = null) : IDisposable
{
    private const int FramesBetweenSweeps = 1800;
    // What somebody looks like in passing, as when he turns around, is seen in fewer.
    private const int FramesToBeWanted = 10;
    // Somebody who has left a page for so long, at 30 pictures a second, may find it painted anew.
    private const int FramesToBeForgotten = 300;
    // What takes long to make again is given up so many frames later than all else: a world is covered while somebody reads.
    private const int FramesForDear = 9000;
    // A screen with its world needs about so many pictures of the whole window.
    private const int FullPictures = 9;

    private readonly Dictionary<object, KeptPicture> _entries = [];
    private readonly Dictionary<object, (long Frame, int Times)> _seen = [];
    private long _now;
    private long _lastSweep;
    private long _lastClearing;
    private long _frame = 1;

    public long Bytes { get; private set; }

    private long Capacity => capacity ?? 4L * Screen.PixelWidth * Screen.PixelHeight * FullPictures;

    public int Count => _entries.Count;

    /// <summary>The graphics card's context, or nothing when the processor draws.</summary>
    public GRContext? Context => context;

    /// <summary>The picture kept under a key; when there is none, it is drawn now. Width and height are device pixels.</summary>
    public SKImage Get(object key, int width, int height, Action<SKCanvas> draw) => (FindKept(key) ?? Keep(key, width, height, draw)).Picture;

    /// <summary>What is kept under a key, if there is something.</summary>
    internal KeptPicture? FindKept(object key)
    {
        if (_entries.TryGetValue(key, out var known))
            (known.LastUse, known.LastFrame) = (++_now, _frame);
        return known;
    }

    internal KeptPicture Keep(object key, int width, int height, Action<SKCanvas> draw, bool isDear = false)
    {
        var kept = new KeptPicture(Make(Math.Max(1, width), Math.Max(1, height), draw)) { LastUse = ++_now, LastFrame = _frame, IsDear = isDear };
        _entries[key] = kept;
        Bytes += kept.Bytes;
        if (isDear)
            LeaveRoomBesideDear();
        return kept;
    }

    /// <summary>
    /// True when something is kept, or was seen in some frames of the last minute and there is room: what is seen seldom is not worth
    /// keeping, and on a very large window the poses of a whole world would drive each other out.
    /// </summary>
    public bool IsWanted(object key)
    {
        if (_entries.ContainsKey(key))
            return true;
        if (!HasRoom())
            return false;
        var seen = _seen.GetValueOrDefault(key);
        if (seen.Frame != _frame)
            _seen[key] = seen = (_frame, seen.Times + 1);
        return seen.Times >= FramesToBeWanted;
    }

    /// <summary>Called between frames: what was not used for longest goes when there is too much.</summary>
    public void Trim()
    {
        if (++_frame % FramesBetweenSweeps == 0)
        {
            PixelMemory.Tidy();
            _seen.Clear();
            if (Bytes > Capacity / 2)
                Sweep();
        }

        if (Bytes > Capacity)
            RemoveOldest(Capacity * 3 / 4, _frame);
    }

    /// <summary>What other pages have left makes room for the one that is looked at.</summary>
    private bool HasRoom()
    {
        if (Bytes > Capacity * 3 / 4 && _frame - _lastClearing >= FramesToBeForgotten)
        {
            _lastClearing = _frame;
            RemoveOldest(Capacity / 2, _frame - FramesToBeForgotten);
        }

        return Bytes <= Capacity * 3 / 4;
    }

    private void RemoveOldest(long bytes, long lastFrame)
    {
        foreach (var (key, entry) in _entries.OrderBy(WantedUntil).ThenBy(static pair => pair.Value.LastUse).ToArray())
        {
            if (Bytes <= bytes || entry.LastFrame > lastFrame)
                return;
            Remove(key, entry);
        }
    }

    /// <summary>Makes room for the poses of a new world by dropping what nobody has drawn for some time.</summary>
    private void Sweep()
    {
        foreach (var (key, entry) in _entries.Where(pair => pair.Value.LastUse < _lastSweep && WantedUntil(pair) < _frame).ToArray())
            Remove(key, entry);
        _lastSweep = _now;
    }

    /// <summary>The sheets of one world are dear, and no longer so when those of the next one come: all else needs most of the room.</summary>
    private void LeaveRoomBesideDear()
    {
        var bytes = 0L;
        foreach (var entry in _entries.Values.Where(static entry => entry.IsDear).OrderByDescending(static entry => entry.LastUse))
        {
            bytes += entry.Bytes;
            entry.IsDear = bytes <= Capacity / 4;
        }
    }

    private static long WantedUntil(KeyValuePair<object, KeptPicture> kept) => kept.Value.IsDear ? kept.Value.LastFrame + FramesForDear : kept.Value.LastFrame;

    private void Remove(object key, KeptPicture entry)
    {
        _entries.Remove(key);
        Bytes -= entry.Bytes;
        entry.Picture.Dispose();
    }

    public void Clear()
    {
        foreach (var entry in _entries.Values)
            entry.Picture.Dispose();
        _entries.Clear();
        Bytes = 0;
    }

    public void Dispose() => Clear();

    /// <summary>A surface to draw on, where the final picture is made.</summary>
    internal SKSurface NewSurface(int width, int height) =>
        (context == null ? null : SKSurface.Create(context, true, new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul))) ?? PixelMemory.Surface(width, height);

    private SKImage Make(int width, int height, Action<SKCanvas> draw)
    {
        var painted = PixelMemory.Paint(width, height, draw);
        if (context == null || painted.ToTextureImage(context) is not { } texture)
            return painted;
        painted.Dispose();
        return texture;
    }
}

internal sealed class KeptPicture(SKImage picture)
{
    public SKImage Picture => picture;

    /// <summary>Where it holds something: a large sheet may be clear almost everywhere.</summary>
    public IReadOnlyList<SKRectI> Parts => field ??= VisibleParts.Of(picture);

    public long Bytes { get; } = (long)picture.Width * picture.Height * 4;

    public long LastUse { get; set; }

    public long LastFrame { get; set; }

    public bool IsDear { get; set; }
}
