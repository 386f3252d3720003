namespace Tarvello.MiniGames;

/// <summary>A chain is a tune: each cell sounds a step higher than the last one.</summary>
internal static class CellSounds
{
    /// <summary>Three octaves above the first.</summary>
    private const int Highest = 15;

    private static readonly SoundSource[] Notes = [new("cell"), new("cell"), new("cell"), new("cell")];
    private static readonly SoundSource Chord = new("cells joined");
    private static readonly SoundSource Merge = new("water 2");
    private static readonly SoundSource Blast = new("ground 1") { Pitch = 0.8f };

    private static readonly PerGame<int> Next = new();

    public static void PlayNote(int place)
    {
        var note = Notes[Next.Value++ % Notes.Length];
        note.Pitch = Melody.Climb(Math.Clamp(place - 1, 0, Highest));
        note.Volume = 0.8f;
        note.Play();
    }

    public static void PlayChord() => Chord.Play();

    public static void PlayMerge() => Merge.Play();

    public static void PlayBlast() => Blast.Play();
}
