namespace Engine;

/// <summary>
/// A soundtrack in a quarter of its size. Each block of a channel is foretold from the samples before it, and only what the foretelling
/// missed is kept, in 4 bits a sample. The quieter and darker a moment, the finer they are, so that nothing of it can be heard.
/// Where a tune rests there is nothing to keep.
/// </summary>
internal sealed class PackedTrack(int length, int rate) : SoundTrack(length, rate)
{
    private const int BlockLength = 256;
    private const int BlocksInPart = 16;
    private const int Foretellings = 3;

    /// <summary>Far below what anybody hears of a note that dies away.</summary>
    private const float Silence = 1e-4f;

    private readonly Part?[] _parts = new Part?[(length + (BlocksInPart * BlockLength) - 1) / (BlocksInPart * BlockLength)];
    private readonly float[] _waiting = new float[BlockLength * 2];
    private int _written;
    private float _volume = 1;

    public void Write(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        for (var i = 0; i < left.Length && _written < Length; i++)
        {
            var at = _written++ % BlockLength;
            (_waiting[at], _waiting[BlockLength + at]) = (left[i], right[i]);
            if (at == BlockLength - 1 || _written == Length)
                PackBlock((_written - 1) / BlockLength);
        }
    }

    /// <summary>The loudest moment is known only at the end.</summary>
    public void Amplify(float volume) => _volume = volume;

    protected override void ReadInside(int start, Span<float> stereo)
    {
        for (var done = 0; done < stereo.Length / 2;)
        {
            var (block, from) = Math.DivRem(start + done, BlockLength);
            var count = Math.Min(BlockLength - from, (stereo.Length / 2) - done);
            for (var channel = 0; channel < 2; channel++)
                Unpack(block, channel, from, count, stereo[((2 * done) + channel)..]);
            done += count;
        }
    }

    private static float Foretell(int way, float last, float beforeLast) => way switch { 0 => 0, 1 => last, _ => (2 * last) - beforeLast };

    private void Unpack(int block, int channel, int from, int count, Span<float> stereo)
    {
        var (number, place) = Math.DivRem(block, BlocksInPart);
        if (_parts[number] is not { } part)
        {
            for (var i = 0; i < count; i++)
                stereo[2 * i] = 0;
            return;
        }

        var (step, way, last, beforeLast) = part.Blocks[(2 * place) + channel];
        var allMissed = part.Missed.AsSpan(place * BlockLength, BlockLength);
        for (var i = 0; i < from + count; i++)
        {
            var missed = allMissed[i];
            var value = Foretell(way, last, beforeLast) + (step * ((channel == 0 ? missed & 15 : missed >> 4) - 8));
            (beforeLast, last) = (last, value);
            if (i >= from)
                stereo[2 * (i - from)] = value * _volume;
        }
    }

    private void PackBlock(int block)
    {
        var (number, place) = Math.DivRem(block, BlocksInPart);
        if (_parts[number] == null && StereoBuffer.Loudest(_waiting, _waiting) < Silence)
            return;
        var part = _parts[number] ??= new Part();
        for (var channel = 0; channel < 2; channel++)
        {
            var samples = _waiting.AsSpan(channel * BlockLength, BlockLength);
            var (last, beforeLast) = block == 0 ? Before(samples) : End(block - 1, channel);
            var (way, most) = BestWay(samples, last, beforeLast);
            part.Blocks[(2 * place) + channel] = new Block(Math.Max(most / 6.5f, 1e-7f), way, last, beforeLast);
            Keep(part, place, channel, samples);
        }
    }

    /// <summary>A loop begins in the middle of its sound: foretold from silence, its first moment would rustle.</summary>
    private static (float Last, float BeforeLast) Before(ReadOnlySpan<float> samples)
    {
        var slope = samples[1] - samples[0];
        return (samples[0] - slope, samples[0] - (2 * slope));
    }

    /// <summary>The last two samples of a block as they will be heard, from which the next one goes on.</summary>
    private (float Last, float BeforeLast) End(int block, int channel)
    {
        Span<float> end = stackalloc float[3];
        Unpack(block, channel, BlockLength - 2, 2, end);
        return (end[2] / _volume, end[0] / _volume);
    }

    private static (int Way, float Most) BestWay(ReadOnlySpan<float> samples, float last, float beforeLast)
    {
        Span<float> most = stackalloc float[Foretellings];
        foreach (var sample in samples)
        {
            for (var way = 0; way < Foretellings; way++)
                most[way] = Math.Max(most[way], Math.Abs(sample - Foretell(way, last, beforeLast)));
            (beforeLast, last) = (last, sample);
        }

        var best = most[1] < most[0] ? 1 : 0;
        if (most[2] < most[best])
            best = 2;
        return (best, most[best]);
    }

    private static void Keep(Part part, int place, int channel, ReadOnlySpan<float> samples)
    {
        var (step, way, last, beforeLast) = part.Blocks[(2 * place) + channel];
        for (var i = 0; i < samples.Length; i++)
        {
            var foretold = Foretell(way, last, beforeLast);
            var missed = Math.Clamp((int)MathF.Round((samples[i] - foretold) / step), -8, 7);
            (beforeLast, last) = (last, foretold + (step * missed));
            part.Missed[(place * BlockLength) + i] |= (byte)((missed + 8) << (4 * channel));
        }
    }

    private sealed class Part
    {
        public byte[] Missed { get; } = new byte[BlocksInPart * BlockLength];

        public Block[] Blocks { get; } = new Block[BlocksInPart * 2];
    }

    private readonly record struct Block(float Step, int Way, float Last, float BeforeLast);
}
