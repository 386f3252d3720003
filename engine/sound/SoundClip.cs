namespace Engine;

/// <summary>A finished sound. A soundtrack has several tracks of different lengths: each loops on its own, so their meeting is new for hours.</summary>
internal sealed record SoundClip(SoundTrack[] Tracks)
{
    public double Seconds { get; } = Tracks.Max(track => track.Length / (double)track.Rate);
}

/// <summary>Left and right in turn.</summary>
internal sealed record SoundTrack(short[] Samples, int Rate)
{
    public const int FullRate = 48000;

    public int Length => Samples.Length / 2;
}
