namespace Engine;

/// <summary>Sound while it is being made.</summary>
internal sealed class StereoBuffer(int length)
{
    public float[] Left { get; } = new float[length];

    public float[] Right { get; } = new float[length];

    public int Length => Left.Length;

    public int LengthAbove(float level)
    {
        var loudest = Loudest(Left, Right);
        var last = Length - 1;
        while (last > 0 && Math.Abs(Left[last]) < level * loudest && Math.Abs(Right[last]) < level * loudest)
            last--;
        return last + 1;
    }

    public void FadeOut(int frames, int end)
    {
        frames = Math.Min(frames, end);
        for (var i = 0; i < frames; i++)
        {
            Left[end - 1 - i] *= i / (float)frames;
            Right[end - 1 - i] *= i / (float)frames;
        }
    }

    /// <summary>Cuts to the length; what lies beyond is laid over the start, so that a loop closes without a seam.</summary>
    public short[] Fold(int length, float peak)
    {
        var (left, right) = (new float[length], new float[length]);
        for (var i = 0; i < Length; i++)
        {
            left[i % length] += Left[i];
            right[i % length] += Right[i];
        }
        var scale = short.MaxValue * peak / Math.Max(1e-6f, Loudest(left, right));
        var samples = new short[length * 2];
        for (var i = 0; i < length; i++)
        {
            samples[2 * i] = (short)MathF.Round(left[i] * scale);
            samples[2 * i + 1] = (short)MathF.Round(right[i] * scale);
        }
        return samples;
    }

    private static float Loudest(float[] left, float[] right)
    {
        var loudest = 0f;
        for (var i = 0; i < left.Length; i++)
            loudest = Math.Max(loudest, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        return loudest;
    }
}
