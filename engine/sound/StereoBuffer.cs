/*
 * Holds a sound as floats, one array for each channel, until it is packed into 16-bit samples.
 * LengthAbove finds where it has died away, FadeOut smooths that end, and Cut scales what is left.
 */
namespace Engine;

/// <summary>A short sound while it is being made.</summary>
internal sealed class StereoBuffer(int length)
{
    public float[] Left { get; } = new float[length];

    public float[] Right { get; } = new float[length];

    public static float Loudest(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        var loudest = 0f;
        for (var i = 0; i < left.Length; i++)
            loudest = Math.Max(loudest, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        return loudest;
    }

    public int LengthAbove(float level)
    {
        // Relative to the loudest sample, so a quiet sound keeps its tail too. In a buffer of
        // zeros nothing lies below the limit, and the full length comes back.
        var limit = level * Loudest(Left, Right);
        var last = length - 1;
        while (last > 0 && Math.Abs(Left[last]) < limit && Math.Abs(Right[last]) < limit)
            last--;
        return last + 1;
    }

    public void FadeOut(int frames, int end)
    {
        frames = Math.Min(frames, end);
        for (var i = 0; i < frames; i++)
        {
            // Counted back from the end: with 4 frames the factors are 0, 0.25, 0.5 and 0.75.
            Left[end - 1 - i] *= i / (float)frames;
            Right[end - 1 - i] *= i / (float)frames;
        }
    }

    /// <summary>The first frames, left and right in turn, with the loudest moment at the peak.</summary>
    public short[] Cut(int frames, float peak)
    {
        // The floor keeps silence from dividing by zero.
        var scale = short.MaxValue * peak / Math.Max(1e-6f, Loudest(Left.AsSpan(0, frames), Right.AsSpan(0, frames)));
        var samples = new short[frames * 2];
        for (var i = 0; i < frames; i++)
        {
            samples[2 * i] = (short)MathF.Round(Left[i] * scale);
            samples[(2 * i) + 1] = (short)MathF.Round(Right[i] * scale);
        }

        return samples;
    }
}
