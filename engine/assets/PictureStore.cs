using SkiaSharp;

namespace Engine;

/// <summary>
/// The pictures of content/pictures.json by their id, the painted ones of content/art by their path in it, and those of the package by their code point.
/// They are decoded beside the game, at the size asked for, and the ones that nobody has shown for the longest time make room for new ones.
/// A picture is for drawing now: ask again in the next frame instead of keeping it.
/// </summary>
public sealed class PictureStore : IDisposable
{
    private const string Package = "node_modules/@lobehub/fluent-emoji-3d/assets";
    private const string Art = "art";
    private static readonly int[] Sizes = [32, 48, 64, 96, 128, 192, 256, 320, 400, 512, 640, 800, 1024, 1280, 1600, 2048, 2560, 3200, 4096];
    private const int LargestOfPackage = 256;
    private const int LargestIcon = 256;
    // A frame may still be drawing what it asked for a moment ago.
    private static readonly TimeSpan InUse = TimeSpan.FromSeconds(2);

    private static readonly Lock Opening = new();
    private static PictureStore? _current;

    private readonly Lock _gate = new();
    private readonly string _folder;
    private readonly TimeProvider _clock;
    private readonly Dictionary<string, PictureEntry> _entries;
    private readonly Dictionary<(string Id, int Size), Held> _pictures = [];
    // They may still stand on a screen that was not drawn since, where they must not blink when they are drawn again.
    private readonly HashSet<(string Id, int Size)> _dropped = [];
    private readonly HashSet<string> _reported = [];
    private readonly TaskFactory _workers = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, 3).ConcurrentScheduler);
    private int _version;
    private bool _disposed;
    private long _lastClearing;

    public PictureStore(string? folder = null, TimeProvider? clock = null)
    {
        _folder = folder ?? ContentFolder.Path;
        _clock = clock ?? TimeProvider.System;
        _entries = PictureEntry.ReadAll(Path.Combine(_folder, "pictures.json"));
    }

    /// <summary>The store that widgets draw from.</summary>
    public static PictureStore Current
    {
        get
        {
            // A thread of its own may be reading the list ahead.
            lock (Opening)
                return _current ??= new PictureStore();
        }
        set => _current = value;
    }

    /// <summary>Every picture is there when it is asked for, so that the same script gives the same screen shot.</summary>
    public bool IsImmediate { get; set; }

    public long MemoryBound { get; set; } = 20 << 20;

    public long MemoryUsed { get; private set; }

    /// <summary>Grows whenever a picture has arrived that was missing on the screen.</summary>
    public int Version => Volatile.Read(ref _version);

    /// <summary>Carries <see cref="Arrived"/> to the thread that draws.</summary>
    public Action<Action> Post { get; set; } = run => run();

    public event Action? Arrived;

    public IReadOnlyCollection<string> Ids => _entries.Keys;

    public bool Has(string id) => _entries.ContainsKey(id) || File.Exists(ArtFile(id)) || File.Exists(PackageFile(id));

    /// <summary>The same thing without its dark edge, for where it stands in a world or is as large as one.</summary>
    public string PlainOf(string id) => _entries.TryGetValue(id, out var entry) && entry is { File: { } file, IsChanged: false } ? file : id;

    /// <summary>The picture for a place whose longer side has so many pixels on the screen; nothing while it is on its way.</summary>
    public SKImage? Get(string id, float size) => Get(id, size, out _);

    /// <param name="isFitting">Off for one of another size that stands in until the right one is there.</param>
    public SKImage? Get(string id, float size, out bool isFitting)
    {
        isFitting = true;
        var key = (id, Fitting(id, size));
        bool isAwaited;
        lock (_gate)
        {
            if (MemoryUsed > MemoryBound && _clock.GetElapsedTime(_lastClearing) > InUse)
                MakeRoom();
            if (_pictures.TryGetValue(key, out var held))
            {
                held.LastUse = _clock.GetTimestamp();
                if (held.Image is not null)
                    return held.Show();
            }

            isAwaited = IsImmediate || WasShown(key);
            if (held != null && !isAwaited)
            {
                held.IsMissed = true;
                isFitting = false;
                return OtherSize(id);
            }
        }

        var loading = Load(key, isAwaited);
        if (isAwaited)
            loading.GetAwaiter().GetResult();
        lock (_gate)
        {
            if (_pictures.TryGetValue(key, out var held))
            {
                if (held.Image is not null)
                    return held.Show();
                held.IsMissed = true;
            }

            isFitting = false;
            return OtherSize(id);
        }
    }

    /// <summary>Gives the memory of a large one back as soon as it has been painted into what is shown from now on.</summary>
    public void Release(string id, float size)
    {
        lock (_gate)
        {
            var key = (id, Fitting(id, size));
            if (_pictures.TryGetValue(key, out var held) && held.Image is not null)
                Drop(key, held);
        }
    }

    /// <summary>One of the caller's own, made now on the calling thread: for large pictures that are put together beside the game.</summary>
    public SKImage Make(string id, float size) => MakeSafely(id, Fitting(id, size));

    /// <summary>Ends when all of them can be shown at once.</summary>
    public Task PreloadAsync(IEnumerable<string> ids, float size = 128) =>
        Task.WhenAll(ids.Distinct().Select(id => Load((id, Fitting(id, size)))));

    public void Dispose()
    {
        lock (_gate)
        {
            _disposed = true;
            foreach (var held in _pictures.Values)
                held.Image?.Dispose();
            _pictures.Clear();
            MemoryUsed = 0;
        }
    }

    private int Fitting(string id, float size)
    {
        var largest = _entries.TryGetValue(id, out var entry) && entry.File == null ? LargestOfPackage : Sizes[^1];
        foreach (var candidate in Sizes)
            if (candidate >= size || candidate == largest)
                return candidate;
        return largest;
    }

    private string ArtFile(string name) => Path.Combine(_folder, Art, name + ".webp");

    private string PackageFile(string codePoint) => Path.Combine(_folder, Package, codePoint + ".webp");

    /// <summary>After a change of the window's size an icon is wanted in another one, and must not be missing either.</summary>
    private bool WasShown((string Id, int Size) key) =>
        _dropped.Remove(key) || (key.Size <= LargestIcon && _dropped.Count > 0 && OtherSize(key.Id) is null && _dropped.RemoveWhere(dropped => dropped.Id == key.Id) > 0);

    private SKImage? OtherSize(string id)
    {
        for (var i = Sizes.Length - 1; i >= 0; i--)
            if (_pictures.TryGetValue((id, Sizes[i]), out var held) && held.Image is not null)
            {
                held.LastUse = _clock.GetTimestamp();
                return held.Show();
            }
        return null;
    }

    private Task Load((string Id, int Size) key, bool isAwaited = false)
    {
        lock (_gate)
        {
            if (_disposed)
                return Task.CompletedTask;
            if (_pictures.TryGetValue(key, out var known))
                return known.Loading;
            var held = new Held { LastUse = _clock.GetTimestamp(), IsAwaited = isAwaited };
            _pictures[key] = held;
            return held.Loading = _workers.StartNew(() => Arrive(held, MakeSafely(key.Id, key.Size)));
        }
    }

    private void Arrive(Held held, SKImage image)
    {
        bool isNews;
        lock (_gate)
        {
            if (_disposed)
            {
                image.Dispose();
                return;
            }
            held.Image = image;
            // What was only fetched ahead changes no screen, and whoever waited for it has it already.
            isNews = held.IsMissed && !held.IsAwaited;
            MemoryUsed += image.Info.BytesSize64;
            MakeRoom();
        }
        if (!isNews)
            return;
        Interlocked.Increment(ref _version);
        if (Arrived is { } arrived)
            Post(arrived);
    }

    private void MakeRoom()
    {
        _lastClearing = _clock.GetTimestamp();
        if (MemoryUsed <= MemoryBound)
            return;
        foreach (var (key, held) in _pictures.Where(p => p.Value.Image is not null).OrderBy(p => p.Value.LastUse).ToList())
        {
            if (MemoryUsed <= MemoryBound || _clock.GetElapsedTime(held.LastUse) < InUse)
                return;
            Drop(key, held);
        }
    }

    private void Drop((string Id, int Size) key, Held held)
    {
        MemoryUsed -= held.Image!.Info.BytesSize64;
        held.Image.Dispose();
        _pictures.Remove(key);
        // Nobody misses what was only fetched ahead.
        if (held.WasShown)
            _dropped.Add(key);
    }

    private SKImage MakeSafely(string id, int size)
    {
        try
        {
            return MakeFitting(id, size);
        }
        catch (Exception e)
        {
            ReportOnce(id, $"Picture \"{id}\" cannot be made: {e.Message}");
            return PicturePainter.PaintStandIn(size);
        }
    }

    private SKImage MakeFitting(string id, int size)
    {
        if (!_entries.TryGetValue(id, out var entry))
        {
            if (File.Exists(ArtFile(id)))
                return DecodeArt(id, id, size) ?? PicturePainter.PaintStandIn(size);
            if (!File.Exists(PackageFile(id)))
            {
                ReportOnce(id, $"There is no picture \"{id}\": neither {Path.Combine(_folder, "pictures.json")} has it nor {Path.Combine(_folder, Art)}");
                return PicturePainter.PaintStandIn(size);
            }
            entry = new PictureEntry { Picture = id };
        }
        if (!entry.Edge)
            return Make(id, entry, size);
        using var plain = Make(id, entry, size);
        return PicturePainter.PaintEdge(plain, Screen.PixelScale);
    }

    private SKImage Make(string id, PictureEntry entry, int size)
    {
        if (entry.File != null && !entry.IsChanged)
            return DecodeArt(id, entry.File, size) ?? PicturePainter.PaintStandIn(size);
        using var picture = entry.File != null ? DecodeArt(id, entry.File, size) : Decode(id, entry.Picture);
        if (picture is null)
            return PicturePainter.PaintStandIn(size);
        using var badge = entry.Badge is null ? null : File.Exists(ArtFile(entry.Badge)) ? DecodeArt(id, entry.Badge, size) : Decode(id, entry.Badge);
        return PicturePainter.Paint(entry, picture, badge, entry.File != null ? new SKSizeI(picture.Width, picture.Height) : new SKSizeI(size, size));
    }

    /// <summary>Decoded at the size at which it is shown: a whole world at its full size would fill the memory of a hundred icons.</summary>
    private SKImage? DecodeArt(string id, string name, int longerSide)
    {
        var file = ArtFile(name);
        using var codec = SKCodec.Create(file);
        if (codec is null)
        {
            ReportOnce(id, File.Exists(file) ? $"Picture \"{id}\": {file} is damaged" : $"Picture \"{id}\": there is no {file}");
            return null;
        }
        var size = codec.GetScaledDimensions(Math.Min(1, longerSide / (float)Math.Max(codec.Info.Width, codec.Info.Height)));
        var pixels = new SKBitmap(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        using (pixels)
        {
            if (codec.GetPixels(pixels.Info, pixels.GetPixels()) is SKCodecResult.Success or SKCodecResult.IncompleteInput)
            {
                pixels.SetImmutable();
                return SKImage.FromBitmap(pixels);
            }
        }
        ReportOnce(id, $"Picture \"{id}\": {file} is damaged");
        return null;
    }

    private SKImage? Decode(string id, string name)
    {
        var package = Path.Combine(_folder, Package);
        var file = PackageFile(name);
        if (File.Exists(file))
        {
            using var data = SKData.Create(file);
            if (data is not null && SKImage.FromEncodedData(data) is { } image)
                return image;
            ReportOnce(id, $"Picture \"{id}\": {file} is damaged. Delete content/node_modules and build again");
        }
        else if (Directory.Exists(package))
            ReportOnce(id, $"Picture \"{id}\" asks for \"{name}\", but the package has no such file: correct it in {Path.Combine(_folder, "pictures.json")}");
        else
            ReportOnce(Package, $"The package of pictures is missing in {package}: install Node.js and build again. Until then pictures are stand-ins");
        return null;
    }

    private void ReportOnce(string what, string message)
    {
        lock (_reported)
            if (!_reported.Add(what))
                return;
        EngineLog.Error(message);
    }

    private sealed class Held
    {
        public SKImage? Image;
        public long LastUse;
        public bool IsAwaited;
        public bool IsMissed;
        public bool WasShown;
        public Task Loading = Task.CompletedTask;

        public SKImage Show()
        {
            WasShown = true;
            return Image!;
        }
    }
}
