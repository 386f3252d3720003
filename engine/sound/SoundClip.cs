namespace Engine;

/// <summary>A finished sound. A soundtrack has several tracks of different lengths: each loops on its own, so their meeting is new for hours.</summary>
internal sealed record SoundClip(SoundTrack[] Tracks)
{
    public double Seconds { get; } = Tracks.Max(track => track.Length / (double)track.Rate);
}

/// <summary>Finished sound in two channels, from -1 to 1.</summary>
internal abstract class SoundTrack(int length, int rate)
{
    public const int FullRate = 48000;

    /// <summary>In frames, each of which has a left and a right sample.</summary>
    public int Length => length;

    public int Rate => rate;

    /// <summary>Fills left and right in turn, from a frame on. Beyond the ends there is silence, or the loop's other end.</summary>
    public void Read(int start, Span<float> stereo, bool loops)
    {
        if (loops)
            start = ((start % length) + length) % length;
        while (stereo.Length > 0)
        {
            var frames = stereo.Length / 2;
            if (start < 0 || start >= length)
            {
                var silent = start < 0 ? Math.Min(-start, frames) : frames;
                stereo[..(2 * silent)].Clear();
                start += silent;
                stereo = stereo[(2 * silent)..];
                continue;
            }

            frames = Math.Min(frames, length - start);
            ReadInside(start, stereo[..(2 * frames)]);
            start = loops ? 0 : start + frames;
            stereo = stereo[(2 * frames)..];
        }
    }

    protected abstract void ReadInside(int start, Span<float> stereo);
}

/// <summary>A short sound, as it was made.</summary>
internal sealed class PlainTrack(short[] samples, int rate) : SoundTrack(samples.Length / 2, rate)
{
    protected override void ReadInside(int start, Span<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i++)
            stereo[i] = samples[(2 * start) + i] / (float)short.MaxValue;
    }
}
