using NAudio.Wave;
using NAudio.Wave.SampleProviders;

namespace Engine;

/// <summary>All sources of a group, with a volume that moves in its own time.</summary>
internal sealed class GroupMixer : ISampleProvider
{
    private const int Most = 48;

    private readonly MixingSampleProvider _sources = new(SoundSystem.Format) { ReadFully = true };
    private readonly Lock _gate = new();
    private float _volume = 1, _target = 1;
    private int _framesLeft;

    public WaveFormat WaveFormat => SoundSystem.Format;

    public float Volume
    {
        get
        {
            lock (_gate)
                return _volume;
        }
    }

    /// <summary>Silent, and on no way to anything else.</summary>
    public bool IsMuted
    {
        get
        {
            lock (_gate)
                return _volume == 0 && _target == 0;
        }
    }

    /// <summary>More at once is noise. It also keeps taps quick while a device that hangs lets no sound come to its end.</summary>
    public bool HasRoom => _sources.MixerInputs.Count() < Most;

    public void Add(ISampleProvider source) => _sources.AddMixerInput(source);

    /// <summary>Nobody hears the group for a while: what has its moment now won't go on afterwards.</summary>
    public void Forget()
    {
        // The device's thread may take some off the list meanwhile.
        foreach (var input in _sources.MixerInputs.ToArray())
        {
            if (input is SoundSource { IsLooping: false } source)
                source.Forget();
        }
    }

    public void Fade(float volume, float seconds)
    {
        lock (_gate)
        {
            _target = Math.Clamp(volume, 0, 1);
            // Even a change at once takes a moment that nobody notices, since a jump would click.
            _framesLeft = Math.Max((int)(seconds * SoundSystem.Rate), SoundSystem.Rate / 200);
        }
    }

    /// <summary>Without a device nobody hears the way there.</summary>
    public void Settle()
    {
        lock (_gate)
            (_volume, _framesLeft) = (_target, 0);
    }

    public int Read(float[] buffer, int offset, int count)
    {
        _sources.Read(buffer, offset, count);
        lock (_gate)
        {
            if (_framesLeft == 0 && _volume == 1)
                return count;
            for (var i = offset; i < offset + count; i += 2)
            {
                if (_framesLeft > 0)
                    _volume += (_target - _volume) / _framesLeft--;
                buffer[i] *= _volume;
                buffer[i + 1] *= _volume;
            }
        }
        return count;
    }
}

/// <summary>Many sounds at once bend instead of breaking.</summary>
internal sealed class SoftLimiter(ISampleProvider source) : ISampleProvider
{
    private const float Knee = 0.75f;

    public WaveFormat WaveFormat => source.WaveFormat;

    public int Read(float[] buffer, int offset, int count)
    {
        var read = source.Read(buffer, offset, count);
        for (var i = offset; i < offset + read; i++)
        {
            var size = MathF.Abs(buffer[i]);
            if (size > Knee)
                buffer[i] = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), buffer[i]);
        }
        return read;
    }
}
