using NAudio.Wave;

namespace Engine;

/// <summary>Plays one sound. Volume and pitch may change at any time; playing again starts it anew.</summary>
public sealed class SoundSource(string clip, SoundGroup group = SoundGroup.Effects) : ISampleProvider
{
    // What is cut off sinks away within a few milliseconds instead of clicking.
    private const float CutDecay = 0.985f;
    // A soundtrack that was still being made comes in softly.
    private const double EntranceTime = 1;

    private readonly Lock _gate = new();
    private SoundLibrary? _library;
    private Task<SoundClip>? _clip;
    private volatile bool _isPlaying;
    private bool _isMixed;
    private bool _isCut;
    private double _time;
    private double _waited;
    private float _gain;
    private float _entrance = 1;
    private (float Left, float Right) _last, _cut;
    private float[] _near = [];

    public string Clip { get; } = clip;

    public SoundGroup Group { get; } = group;

    public float Volume { get; set; } = 1;

    public float Pitch { get; set; } = 1;

    public bool IsLooping { get; init; }

    /// <summary>Seconds that it may come late while it is still being made: a click that comes long after the tap is worse than none.</summary>
    public double Patience { get; init; } = 0.3;

    public bool IsPlaying => _isPlaying;

    /// <summary>Seconds from the start of the sound.</summary>
    public double Time
    {
        get
        {
            lock (_gate)
                return _time;
        }
        set
        {
            lock (_gate)
                (_time, _isCut) = (Math.Max(0, value), true);
        }
    }

    WaveFormat ISampleProvider.WaveFormat => SoundSystem.Format;

    public void Play() => SoundSystem.Current.Play(this);

    public void Stop()
    {
        lock (_gate)
            (_isPlaying, _isCut) = (false, true);
    }

    /// <summary>Ends without sinking away, since nobody hears it.</summary>
    internal void Forget()
    {
        lock (_gate)
            (_isPlaying, _isCut, _last, _cut) = (false, false, default, default);
    }

    /// <summary>True when it has to be handed to the mixer, which lets go of a source that has ended.</summary>
    internal bool Start(SoundLibrary library)
    {
        lock (_gate)
        {
            // A soundtrack that runs silently is only made when it is heard for the first time.
            _clip ??= Volume > 0 || !IsLooping ? library.Get(Clip) : null;
            _library = library;
            _entrance = IsLooping && _clip is not { IsCompletedSuccessfully: true } ? 0 : 1;
            (_isPlaying, _isCut, _time, _waited, _gain) = (true, true, 0, 0, Volume * _entrance);
            var isNew = !_isMixed;
            _isMixed = true;
            return isNew;
        }
    }

    int ISampleProvider.Read(float[] buffer, int offset, int count)
    {
        var output = buffer.AsSpan(offset, count);
        output.Clear();
        lock (_gate)
        {
            if (_isCut)
                (_cut, _last, _isCut) = ((_cut.Left + _last.Left, _cut.Right + _last.Right), default, false);
            var isOver = !_isPlaying && MathF.Abs(_cut.Left) + MathF.Abs(_cut.Right) < 1e-5f;
            if (isOver)
            {
                _isMixed = false;
                _cut = default;
                return 0;
            }
            if (_isPlaying)
                Mix(output);
            SinkCut(output);
            return count;
        }
    }

    private void Mix(Span<float> output)
    {
        var seconds = output.Length / 2 / (double)SoundSystem.Rate;
        if (Volume > 0)
            _clip ??= _library!.Get(Clip);
        if (_clip is { IsCompletedSuccessfully: true })
        {
            var clip = _clip.Result;
            _entrance = (float)Math.Min(1, _entrance + (seconds / EntranceTime));
            var (from, to) = (_gain, Math.Clamp(Volume, 0, 4) * _entrance);
            _gain = to;
            if (from > 0 || to > 0)
                foreach (var track in clip.Tracks)
                    Mix(track, output, from, (to - from) / (output.Length / 2));
            _time += seconds * Pitch;
            if (!IsLooping && _time >= clip.Seconds)
                _isPlaying = false;
            else
                _last = (output[^2], output[^1]);
        }
        else if (!IsLooping && (_waited += seconds) > Patience)
            _isPlaying = false;
    }

    private void Mix(SoundTrack track, Span<float> output, float gain, float gainStep)
    {
        var step = (double)Math.Clamp(Pitch, 0.1f, 8) * track.Rate / SoundSystem.Rate;
        var position = _time * track.Rate;
        if (IsLooping)
            position %= track.Length;
        var first = (int)position - 1;
        var needed = 2 * ((int)(position + (step * output.Length / 2)) - first + 3);
        if (_near.Length < needed)
            _near = new float[needed];
        track.Read(first, _near.AsSpan(0, needed), IsLooping);
        position -= first;
        for (var i = 0; i < output.Length; i += 2)
        {
            // The frame before, the one here and the two behind it.
            var at = (int)position;
            var near = _near.AsSpan((2 * at) - 2, 8);
            var part = (float)(position - at);
            output[i] += gain * Between(near[0], near[2], near[4], near[6], part);
            output[i + 1] += gain * Between(near[1], near[3], near[5], near[7], part);
            gain += gainStep;
            position += step;
        }
    }

    /// <summary>A curve through four neighbours, since straight lines make sounds with few samples harsh.</summary>
    private static float Between(float before, float here, float next, float after, float part)
    {
        var first = 0.5f * (next - before);
        var second = before - 2.5f * here + 2 * next - 0.5f * after;
        var third = 0.5f * (after - before) + 1.5f * (here - next);
        return ((third * part + second) * part + first) * part + here;
    }

    private void SinkCut(Span<float> output)
    {
        if (_cut == default)
            return;
        for (var i = 0; i < output.Length; i += 2)
        {
            output[i] += _cut.Left;
            output[i + 1] += _cut.Right;
            _cut = (_cut.Left * CutDecay, _cut.Right * CutDecay);
        }
        if (MathF.Abs(_cut.Left) + MathF.Abs(_cut.Right) < 1e-6f)
            _cut = default;
    }
}
