using Engine;

namespace Tarvello.Engine.Tests;

/// <summary>Nobody listens here, but what tires or startles can be measured. To hear the sounds, save them with the command "sounds" of tools/play.</summary>
public sealed class SoundContentTests
{
    private static readonly SoundLibrary Library = new(ContentFolder.File("sounds.json"));

    [Fact]
    public void EveryRecipeIsUnderstood()
    {
        var log = new List<string>();
        void Keep(LogLevel level, string message) => log.Add(message);
        EngineLog.Written += Keep;
        Assert.True(new SoundLibrary(ContentFolder.File("sounds.json")).Names.Count > 30);
        EngineLog.Written -= Keep;
        Assert.Empty(log);
    }

    [Fact]
    public void ShortSoundsAreCleanAndAsLoudAsEachOther()
    {
        var faults = new List<string>();
        Parallel.ForEach(Library.Names.Where(static name => !Library.Loops(name)), name =>
        {
            var track = Assert.Single(Library.Get(name).Result.Tracks);
            var levels = SoundLevels.Of(track, loops: false);
            if (levels is not { Peak: > 0.1 and < 0.7, Loudness: > -40 and < -9, Offset: > -0.01 and < 0.01, Seam: < 2, Brightness: > 60 and < 6000 } || track.Length > 8 * track.Rate)
                lock (faults)
                    faults.Add($"{name}: {levels}");
        });
        Assert.Empty(faults);
    }

    [Fact]
    public void SoundtracksNeverTireNorSinkAwayNorShowWhereTheyStartAgain()
    {
        var faults = new List<string>();
        Parallel.ForEach(Library.Names.Where(Library.Loops), name =>
        {
            var tracks = Library.Get(name).Result.Tracks;
            var levels = tracks.Select(static track => SoundLevels.Of(track, loops: true)).ToArray();
            // The first track carries the piece; the others come and go above it.
            if (levels[0].Dip > 4 || levels.Any(static level => level is not { Peak: < 0.4, Loudness: < -12, Seam: < 2, Sharpness: < 0.02 }))
                lock (faults)
                    faults.Add($"{name}: {string.Join("\n", levels)}");
        });
        Assert.Empty(faults);
    }
}
