namespace Tarvello;

/// <summary>
/// All music of the game keeps to one scale, D E F# A B, and so does what sounds over it. A sound that is a D (or only octaves of it) may
/// climb by the steps of that scale, and fits at any moment.
/// </summary>
internal static class Melody
{
    private static readonly int[] Semitones = [0, 2, 4, 7, 9];

    /// <summary>The pitch of a sound so many steps above its own.</summary>
    public static float Climb(int steps)
    {
        var octave = (int)MathF.Floor(steps / (float)Semitones.Length);
        return MathF.Pow(2, octave + (Semitones[steps - (octave * Semitones.Length)] / 12f));
    }
}
