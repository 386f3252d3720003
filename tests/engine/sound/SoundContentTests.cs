/*
 * Checks the sounds in sounds.json by measuring them. The recipes are read as notes to compare
 * tones, or rendered through the shared Library and measured with SoundLevels. Looping sounds are
 * treated as music and the others as single sounds, with different limits. Most tests gather their
 * faults in a list first, so that a failure names all the sounds concerned.
 */
using Engine;

namespace Tarvello.Engine.Tests;

/// <summary>Nobody listens here, but what tires or startles can be measured. To hear the sounds, save them with the command "sounds" of tools/play.</summary>
public sealed class SoundContentTests
{
    /// <summary>
    /// The index is the number of semitones above C, as TonesOf returns it.
    /// </summary>
    private static readonly string[] Tones = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];
    private static readonly SoundLibrary Library = new(ContentFolder.File("sounds.json"));

    [Fact]
    public void EveryRecipeIsUnderstood()
    {
        var log = new List<string>();
        void Keep(LogLevel level, string message) => log.Add(message);
        EngineLog.Written += Keep;
        // A new library instead of the shared one, so that its messages come while Keep is
        // listening.
        Assert.True(new SoundLibrary(ContentFolder.File("sounds.json")).Names.Count > 30);
        EngineLog.Written -= Keep;
        Assert.Empty(log);
    }

    /// <summary>All music keeps to one scale, so that whatever sounds over it at any moment fits.</summary>
    [Fact]
    public void NothingSoundsASemitoneBesideTheMusic()
    {
        var recipes = SoundRecipes.ReadAll(ContentFolder.File("sounds.json"));
        // The first track of a soundtrack holds its chords.
        var chords = recipes.Where(static sound => sound.Value[0].Loop > 0).SelectMany(static music => TonesOf(music.Value[0])
            .GroupBy(static tone => tone.Start, static tone => tone.Tone).Select(chord => (Music: music.Key, Tones: chord.ToHashSet())));
        // Of music the first track is left out here, since it is what the others are compared
        // with.
        var sounds = recipes.SelectMany(static sound => sound.Value.Skip(sound.Value[0].Loop > 0 ? 1 : 0).SelectMany(TonesOf).Select(tone => (Name: sound.Key, tone.Tone))).Distinct();
        // Every tone is held against every chord of every piece, since nobody knows when a sound
        // will come. Adding 1 or 11 modulo 12 gives the neighbours above and below: B is 11, and
        // 12 modulo 12 is C, so B is a fault over a chord with C, unless the chord has B too.
        var faults = from chord in chords
                     from sound in sounds
                     where !chord.Tones.Contains(sound.Tone) && (chord.Tones.Contains((sound.Tone + 1) % 12) || chord.Tones.Contains((sound.Tone + 11) % 12))
                     select $"{sound.Name} has {Tones[sound.Tone]}, and {chord.Music} plays {string.Join(" ", chord.Tones.Select(static tone => Tones[tone]))}";
        Assert.Empty(faults.Distinct());
    }

    [Fact]
    public void TheBigBangIsTheLoudestMomentAndEachTapIsHeardOnALaptop()
    {
        var levels = Library.Names.Where(static name => !Library.Loops(name)).AsParallel()
            .ToDictionary(static name => name, static name => SoundLevels.Of(Library.Get(name).Result.Tracks[0], loops: false));
        var bang = levels["big bang"];
        // The big bang is in the list because it equals itself. Any other name means a sound that
        // reaches it in one of the two measures.
        Assert.Equal(["big bang"], levels.Where(other => other.Value.Loudness >= bang.Loudness || other.Value.OnLaptop >= bang.OnLaptop).Select(static other => other.Key));
        // The music lies around -33 dB there.
        Assert.All(levels.Where(static sound => sound.Key.Split(' ')[0] is "water" or "ground" or "click"), static tap => Assert.True(tap.Value.OnLaptop > -27, $"{tap}"));
    }

    [Fact]
    public void ShortSoundsAreCleanAndAsLoudAsEachOther()
    {
        var faults = new List<string>();
        Parallel.ForEach(Library.Names.Where(static name => !Library.Loops(name)), name =>
        {
            var track = Assert.Single(Library.Get(name).Result.Tracks);
            var levels = SoundLevels.Of(track, loops: false);
            // Only the big bang may do nearly all that a loudspeaker can.
            if (levels is not { Peak: > 0.1, Loudness: > -40 and < -9, Offset: > -0.01 and < 0.01, Seam: < 2, Brightness: > 60 and < 6000 }
                || levels.Peak > (name == "big bang" ? 0.9 : 0.7) || track.Length > 8 * track.Rate)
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
            // Measured as loops, so that the seam between end and beginning is judged as it will
            // be heard.
            var levels = tracks.Select(static track => SoundLevels.Of(track, loops: true)).ToArray();
            // The first track carries the piece; the others come and go above it.
            if (levels[0].Dip > 4 || levels.Any(static level => level is not { Peak: < 0.4, Loudness: < -12, Seam: < 2, Sharpness: < 0.02 }))
                lock (faults)
                    faults.Add($"{name}: {string.Join("\n", levels)}");
        });
        Assert.Empty(faults);
    }

    /// <summary>
    /// Noise has no pitch and is left out. The logarithm counts semitones from A at 440 Hz, 9 makes
    /// C the zero, and 120 keeps low notes from giving a negative remainder. 261.6 Hz is -9, so 120
    /// modulo 12 gives 0, which is C; 440 Hz gives 129 modulo 12, which is 9, A.
    /// </summary>
    private static IEnumerable<(float Start, int Tone)> TonesOf(SoundRecipe recipe) =>
        from voice in recipe.Voices
        where voice.Wave != Wave.Noise
        from note in Note.Parse(voice.Notes)
        select (note.Start, ((int)MathF.Round((12 * MathF.Log2(note.Frequency / 440)) + voice.Transpose) + 9 + 120) % 12);
}
