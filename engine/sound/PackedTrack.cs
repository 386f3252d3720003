namespace Engine;

/// <summary>
/// A soundtrack in a quarter of its size. Each block of a channel is foretold from the samples before it, and only what the foretelling
/// missed is kept, in 4 bits a sample. The quieter and darker a moment, the finer they are, so that nothing of it can be heard.
/// </summary>
internal sealed class PackedTrack(int length, int rate) : SoundTrack(length, rate)
{
    private const int BlockLength = 256;
    private const int Foretellings = 3;

    private readonly byte[] _missed = new byte[Blocks(length) * BlockLength];
    private readonly Block[] _blocks = new Block[Blocks(length) * 2];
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

    private static int Blocks(int length) => (length + BlockLength - 1) / BlockLength;

    private static float Foretell(int way, float last, float beforeLast) => way switch { 0 => 0, 1 => last, _ => (2 * last) - beforeLast };

    private void Unpack(int block, int channel, int from, int count, Span<float> stereo)
    {
        var (step, way, last, beforeLast) = _blocks[(2 * block) + channel];
        for (var i = 0; i < from + count; i++)
        {
            var missed = _missed[(block * BlockLength) + i];
            var value = Foretell(way, last, beforeLast) + (step * ((channel == 0 ? missed & 15 : missed >> 4) - 8));
            (beforeLast, last) = (last, value);
            if (i >= from)
                stereo[2 * (i - from)] = value * _volume;
        }
    }

    private void PackBlock(int block)
    {
        for (var channel = 0; channel < 2; channel++)
        {
            var samples = _waiting.AsSpan(channel * BlockLength, BlockLength);
            var (last, beforeLast) = block == 0 ? (0, 0) : End((2 * (block - 1)) + channel);
            var (way, most) = BestWay(samples, last, beforeLast);
            _blocks[(2 * block) + channel] = new Block(Math.Max(most / 6.5f, 1e-7f), way, last, beforeLast);
            Keep(block, channel, samples);
        }
    }

    /// <summary>The last two samples of a block as they will be heard, from which the next one goes on.</summary>
    private (float Last, float BeforeLast) End(int index)
    {
        Span<float> end = stackalloc float[3];
        Unpack(index / 2, index % 2, BlockLength - 2, 2, end);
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

    private void Keep(int block, int channel, ReadOnlySpan<float> samples)
    {
        var (step, way, last, beforeLast) = _blocks[(2 * block) + channel];
        for (var i = 0; i < samples.Length; i++)
        {
            var foretold = Foretell(way, last, beforeLast);
            var missed = Math.Clamp((int)MathF.Round((samples[i] - foretold) / step), -8, 7);
            (beforeLast, last) = (last, foretold + (step * missed));
            _missed[(block * BlockLength) + i] |= (byte)((missed + 8) << (4 * channel));
        }
    }

    private readonly record struct Block(float Step, int Way, float Last, float BeforeLast);
}
