using Engine;
using SkiaSharp;

namespace Tarvello.Engine.Tests;

public sealed class PictureStoreTests : IDisposable
{
    private readonly List<string> _log = [];

    public PictureStoreTests() => EngineLog.Written += Keep;

    public void Dispose() => EngineLog.Written -= Keep;

    /// <summary>Also saves them side by side in artifacts/pictures.png: look at it after a change of pictures.json.</summary>
    [Fact]
    public void EveryPictureOfTheContentCanBeShown()
    {
        using var store = new PictureStore { IsImmediate = true };
        using var sheet = new ContactSheet(store.Ids.Count, 96);
        foreach (var id in store.Ids)
        {
            var picture = store.Get(id, 96);
            Assert.NotNull(picture);
            sheet.Add(id, picture);
        }
        sheet.Save("pictures.png");
        Assert.Empty(_log);
        Assert.True(store.Ids.Count > 250);
    }

    [Fact]
    public void WhatIsMissingIsNamedOnceAndHasAStandIn()
    {
        var folder = Directory.CreateTempSubdirectory();
        var package = Path.Combine(folder.FullName, "node_modules/@lobehub/fluent-emoji-3d/assets");
        File.WriteAllText(Path.Combine(folder.FullName, "pictures.json"), """{ "jules": "26a1", "odd": { "picture": "26a1", "colour": "red" }, "other": "26a1" }""");

        using var store = new PictureStore(folder.FullName) { IsImmediate = true };
        Assert.Contains("\"odd\"", Assert.Single(_log));
        _log.Clear();

        AssertStandIn(store.Get("jules", 64));
        AssertStandIn(store.Get("other", 64));
        Assert.Contains(package, Assert.Single(_log));
        _log.Clear();

        Directory.CreateDirectory(package);
        File.WriteAllText(Path.Combine(package, "26a1.webp"), "not a picture");
        using var next = new PictureStore(folder.FullName) { IsImmediate = true };
        _log.Clear();
        AssertStandIn(next.Get("jules", 64));
        AssertStandIn(next.Get("jules", 128));
        AssertStandIn(next.Get("no such thing", 64));
        Assert.Collection(_log, line => Assert.Contains("\"jules\"", line), line => Assert.Contains("\"no such thing\"", line));
        folder.Delete(true);
    }

    [Fact]
    public void APaintedPictureKeepsItsShapeAtEverySize()
    {
        var folder = Directory.CreateTempSubdirectory();
        Directory.CreateDirectory(Path.Combine(folder.FullName, "art/worlds/sea"));
        using (var painted = SKSurface.Create(new SKImageInfo(1600, 800)))
        {
            painted.Canvas.Clear(SKColors.Teal);
            using var image = painted.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Webp, 90);
            File.WriteAllBytes(Path.Combine(folder.FullName, "art/worlds/sea/back.webp"), data.ToArray());
        }
        File.WriteAllText(Path.Combine(folder.FullName, "pictures.json"), """{ "sea": { "file": "worlds/sea/back", "mirrored": true }, "gone": { "file": "worlds/sea/front" } }""");

        using var store = new PictureStore(folder.FullName) { IsImmediate = true };
        Assert.True(store.Has("worlds/sea/back"));
        Assert.Equal((512, 256), Size("worlds/sea/back", 500));
        Assert.Equal((1600, 800), Size("worlds/sea/back", 5000));
        Assert.Equal((256, 128), Size("sea", 250));
        Assert.Empty(_log);
        AssertStandIn(store.Get("gone", 64));
        AssertStandIn(store.Get("gone", 640));
        Assert.Contains("front.webp", Assert.Single(_log));
        folder.Delete(true);

        (int, int) Size(string id, float size) => store.Get(id, size) is { } picture ? (picture.Width, picture.Height) : default;
    }

    [Fact]
    public async Task APictureArrivesLaterAndTheScreenHearsOfIt()
    {
        var posted = new List<Action>();
        using var store = new PictureStore { Post = run => { lock (posted) posted.Add(run); } };
        var arrivals = 0;
        store.Arrived += () => arrivals++;

        Assert.Null(store.Get("jules", 60));
        await store.PreloadAsync(["jules", "gems"], 60);

        Assert.Equal(64, store.Get("jules", 60)!.Width);
        // Nobody has missed the gems: they were only fetched ahead.
        Assert.Equal(1, store.Version);
        Assert.Equal(0, arrivals);
        posted.ForEach(run => run());
        Assert.Equal(1, arrivals);

        Assert.NotNull(store.Get("jules", 200)); // the smaller one stands in until the larger one is there
    }

    [Fact]
    public void OldPicturesMakeRoomButNeverOneThatWasJustShown()
    {
        var clock = new SteppedClock();
        using var store = new PictureStore(clock: clock) { IsImmediate = true, MemoryBound = 3 * 64 * 64 * 4 };
        var ids = store.Ids.Take(6).ToArray();

        foreach (var id in ids)
            store.Get(id, 64);
        Assert.Equal(6 * 64 * 64 * 4, store.MemoryUsed);

        clock.Now += 5;
        var kept = store.Get(ids[0], 64);
        store.Get("lock", 64);
        Assert.Equal(store.MemoryBound, store.MemoryUsed);
        Assert.Same(kept, store.Get(ids[0], 64));

        // What had to go may still stand on the screen: it comes back without a gap.
        store.IsImmediate = false;
        Assert.NotNull(store.Get(ids[1], 64));
        // In a window that has just grown too, where another size of it is already on its way.
        _ = store.PreloadAsync([ids[2]], 128);
        Assert.NotNull(store.Get(ids[2], 128));
    }

    [Fact]
    public async Task NobodyWaitsForWhatWasOnlyFetchedAhead()
    {
        var clock = new SteppedClock();
        using var store = new PictureStore(clock: clock) { MemoryBound = 64 * 64 * 4 };
        var ids = store.Ids.Take(2).ToArray();
        await store.PreloadAsync([ids[0]], 64);
        clock.Now += 5;
        await store.PreloadAsync([ids[1]], 64);
        Assert.Equal(store.MemoryBound, store.MemoryUsed);
        Assert.Null(store.Get(ids[0], 64));
    }

    private static void AssertStandIn(SKImage? picture)
    {
        using var pixels = SKBitmap.FromImage(picture);
        Assert.Equal(new SKColor(0xD9, 0x3B, 0xA6), pixels.GetPixel(pixels.Width / 5, pixels.Height / 2));
    }

    private void Keep(LogLevel level, string message)
    {
        lock (_log)
            _log.Add(message);
    }

    private sealed class SteppedClock : TimeProvider
    {
        public long Now;

        public override long TimestampFrequency => 1;

        public override long GetTimestamp() => Now;
    }
}
