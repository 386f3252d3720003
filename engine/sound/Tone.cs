/*
 * Makes one note from a wave, noise or several detuned players at once, and adds it to the
 * caller's buffers. The constructor fixes timing, level and panning; each call of Play then goes
 * on where the last one stopped, in steps of at most ControlStep frames. In a step, Control may
 * renew pitch, bend and filter, the players add their waves to small buffers of the tone's own,
 * and Shape filters these and applies the envelope. Phases, noise, filters and envelope all move
 * on with the frames, so a tone can be played only once.
 */
namespace Engine;

/// <summary>One note of a voice while it sounds.</summary>
internal sealed class Tone
{
    private const int ControlStep = 16;
    private const int SineSteps = 4096;
    /// <summary>
    /// One entry more than there are steps, so that reading between two neighbours also works in
    /// the last step.
    /// </summary>
    private static readonly float[] Sine = [.. Enumerable.Range(0, SineSteps + 1).Select(static i => MathF.Sin(MathF.Tau * i / SineSteps))];

    private readonly SoundVoice _voice;
    private readonly int _rate;
    private readonly float _frequency;
    private readonly float _volume;
    private readonly float[] _phases;
    /// <summary>
    /// Turns of the wave per frame for each player, renewed by Control: 440 Hz at a rate of 44000
    /// is 0.01.
    /// </summary>
    private readonly float[] _steps;
    private readonly float[] _left;
    private readonly float[] _right;
    /// <summary>
    /// These structs change as they are used. Were the fields readonly, each call would work on a
    /// copy and the state would stand still.
    /// </summary>
    private Noise _noise;
    private Envelope _envelope;
    private StateFilter _filterLeft;
    private StateFilter _filterRight;
    private float _bend;
    private float _bendPhase;
    private int _played;

    /// <param name="number">Its place in the score; the same note is the same sound each time.</param>
    public Tone(SoundVoice voice, Note note, float beat, int rate, int number)
    {
        (_voice, _rate, _frequency) = (voice, rate, note.Frequency);
        var held = (int)(note.Length * beat * rate);
        Start = (int)(note.Start * beat * rate);
        Length = held + (int)(voice.Release * rate);
        // The multiplication wraps around and sets the seeds of neighbouring notes far apart. Note
        // 0 gets 7, since this generator would never leave a state of 0.
        _noise = new Noise(7 + ((uint)number * 2654435761));
        _envelope = new Envelope(voice, rate, held);
        var players = Math.Max(1, voice.Unison);
        (_phases, _steps, _left, _right) = (new float[players], new float[players], new float[players], new float[players]);
        // Players with random phases add up in power, not in height, so the root keeps the
        // loudness about even: four players have half the volume each.
        _volume = voice.Volume * note.Volume / MathF.Sqrt(players);
        for (var i = 0; i < players; i++)
        {
            // Several players that began in step would sound as one loud wave at first. A single
            // one begins at 0, the same for each note.
            _phases[i] = players > 1 ? (_noise.Next() + 1) / 2 : 0;
            // Runs from 0, all left, to a quarter circle, all right. In the middle both sides get
            // 0.707, so the power stays the same wherever a player stands.
            var angle = (Math.Clamp(voice.Pan + (Side(i) * voice.Width), -1, 1) + 1) * MathF.PI / 4;
            (_right[i], _left[i]) = MathF.SinCos(angle);
        }
    }

    /// <summary>In frames, as all of these.</summary>
    public int Start { get; }

    public int Length { get; }

    public bool IsOver => _played >= Length;

    /// <summary>Sounds on, on top of what is there.</summary>
    public void Play(Span<float> left, Span<float> right)
    {
        Span<float> ownLeft = stackalloc float[ControlStep];
        Span<float> ownRight = stackalloc float[ControlStep];
        Span<float> bends = stackalloc float[ControlStep];
        var frames = Math.Min(left.Length, Length - _played);
        for (var from = 0; from < frames;)
        {
            // Counted in the tone's own frames, so the caller's block borders do not change the
            // sound. After a call of 10 frames the next step has 6, and then Control is due again.
            // The first frame calls it too, which fills the steps before they are used.
            var sinceControl = _played % ControlStep;
            if (sinceControl == 0)
                Control(_played / (float)_rate);
            var count = Math.Min(ControlStep - sinceControl, frames - from);
            ownLeft.Clear();
            ownRight.Clear();
            // Once for all players: inside their loop the bending wave would move on several times
            // per frame.
            Bend(bends[..count]);
            for (var player = 0; player < _phases.Length; player++)
            {
                var now = bends[..count];
                switch (_voice.Wave)
                {
                    case Wave.Sine:
                        Play<SineWave>(player, now, ownLeft, ownRight);
                        break;
                    case Wave.Triangle:
                        Play<TriangleWave>(player, now, ownLeft, ownRight);
                        break;
                    case Wave.Saw:
                        Play<SawWave>(player, now, ownLeft, ownRight);
                        break;
                    case Wave.Square:
                        Play<SquareWave>(player, now, ownLeft, ownRight);
                        break;
                    default:
                        Rustle(player, ownLeft[..count], ownRight[..count]);
                        break;
                }
            }

            Shape(ownLeft[..count], ownRight[..count], left[from..], right[from..]);
            _played += count;
            from += count;
        }
    }

    /// <summary>The second wave, which only moves the first one to and fro.</summary>
    private void Bend(Span<float> bends)
    {
        if (_bend <= 0)
        {
            bends.Clear();
            return;
        }

        // Follows the first player, which with several players is the one detuned furthest down.
        var step = _steps[0] * _voice.BendRatio;
        for (var i = 0; i < bends.Length; i++)
        {
            bends[i] = _bend * SineAt(_bendPhase);
            _bendPhase = Turn(_bendPhase + step);
        }
    }

    /// <summary>Each wave has a loop of its own: this is where nearly all of the time goes.</summary>
    private void Play<TWave>(int player, ReadOnlySpan<float> bends, Span<float> left, Span<float> right) where TWave : IWave
    {
        var (phase, step, toLeft, toRight) = (_phases[player], _steps[player], _left[player], _right[player]);
        var isBent = _bend > 0;
        for (var i = 0; i < bends.Length; i++)
        {
            var value = TWave.At(isBent ? Turn(phase + bends[i]) : phase, step);
            left[i] += value * toLeft;
            right[i] += value * toRight;
            phase += step;
            // One subtraction is enough as long as a step is less than a whole turn.
            if (phase >= 1)
                phase -= 1;
        }

        _phases[player] = phase;
    }

    private void Rustle(int player, Span<float> left, Span<float> right)
    {
        for (var i = 0; i < left.Length; i++)
        {
            var value = _noise.Next();
            left[i] += value * _left[player];
            right[i] += value * _right[player];
        }
    }

    private void Shape(Span<float> ownLeft, Span<float> ownRight, Span<float> left, Span<float> right)
    {
        if (_voice.Filter != Filter.None)
        {
            // Each side has its own filter, since a filter remembers what went through it. The
            // envelope comes after, so its fade also silences what the filter still rings with.
            _filterLeft.Pass(ownLeft, _voice.Filter);
            _filterRight.Pass(ownRight, _voice.Filter);
        }

        for (var i = 0; i < ownLeft.Length; i++)
        {
            var level = _volume * _envelope.Next();
            left[i] += ownLeft[i] * level;
            right[i] += ownRight[i] * level;
        }
    }

    /// <summary>What changes slowly is looked at a few hundred times a second.</summary>
    private void Control(float time)
    {
        // The slide begins in full and has 1.8 percent left after SlideTime: 12 semitones have
        // become 0.22. The vibrato grows in over the first half second.
        var semitones = _voice.Transpose
            + (_voice.Slide * MathF.Exp(-4 * time / _voice.SlideTime))
            + (_voice.Vibrato * MathF.Sin(MathF.Tau * _voice.VibratoRate * time) * Math.Min(1, time * 2));
        // Twelve semitones double the frequency, and so do 1200 cents. A detune of 10 sets three
        // players at -10, 0 and 10 cents.
        for (var i = 0; i < _steps.Length; i++)
            _steps[i] = _frequency * MathF.Pow(2, (semitones / 12) + (_voice.Detune * Side(i) / 1200)) / _rate;
        // Dividing by Tau turns radians into turns, the measure of the phases.
        _bend = _voice.BendDepth * MathF.Exp(-time / _voice.BendDecay) / MathF.Tau;
        if (_voice.Filter == Filter.None)
            return;
        // Glides by ratio, as the ear hears it, from CutoffStart at time 0 towards Cutoff. From
        // 8000 to 500 the ratio is 16, so when the exponent has fallen to 0.5 the cutoff is 2000.
        var cutoff = _voice.CutoffStart > 0 ? _voice.Cutoff * MathF.Pow(_voice.CutoffStart / _voice.Cutoff, MathF.Exp(-4 * time / _voice.CutoffTime)) : _voice.Cutoff;
        _filterLeft.Tune(cutoff / _rate, _voice.Resonance);
        _filterRight.Tune(cutoff / _rate, _voice.Resonance);
    }

    /// <summary>From -1, the first of several players, to 1, the last.</summary>
    private float Side(int player) => _phases.Length > 1 ? (2f * player / (_phases.Length - 1)) - 1 : 0;

    /// <summary>
    /// Floor also brings negative phases back into the turn: -0.25 becomes 0.75.
    /// </summary>
    private static float Turn(float phase) => phase - MathF.Floor(phase);

    private static float SineAt(float phase)
    {
        var place = phase * SineSteps;
        var at = (int)place;
        return Sine[at] + ((Sine[at + 1] - Sine[at]) * (place - at));
    }

    /// <summary>Rounds the jump of a saw or square just enough that it does not ring in tones that are not there.</summary>
    private static float Corner(float phase, float step)
    {
        // Bends the last step before the jump and the first one after it towards the middle. With
        // a step of 0.1, phase 0.95 gives 0.25 and phase 0.05 gives -0.25, so a saw passes through
        // 0.65 and -0.65 instead of 0.9 and -0.9.
        if (phase < step)
        {
            var after = phase / step;
            return (2 * after) - (after * after) - 1;
        }

        if (phase > 1 - step)
        {
            var before = ((phase - 1) / step) + 1;
            return before * before;
        }

        return 0;
    }

    /// <summary>
    /// Structs as type arguments get a compiled loop each, in which At can be called directly.
    /// </summary>
    private interface IWave
    {
        /// <param name="phase">From 0 to 1, once around.</param>
        /// <param name="step">How far it moves with each sample.</param>
        static abstract float At(float phase, float step);
    }

    private struct SineWave : IWave
    {
        public static float At(float phase, float step) => SineAt(phase);
    }

    private struct TriangleWave : IWave
    {
        /// <summary>
        /// Has bends but no jumps, so it goes without Corner.
        /// </summary>
        public static float At(float phase, float step) => (4 * MathF.Abs(phase - 0.5f)) - 1;
    }

    private struct SawWave : IWave
    {
        public static float At(float phase, float step) => (2 * phase) - 1 - Corner(phase, step);
    }

    private struct SquareWave : IWave
    {
        /// <summary>
        /// Jumps up at 0 and down at 0.5, hence the second corner half a turn away and with the
        /// opposite sign.
        /// </summary>
        public static float At(float phase, float step) => (phase < 0.5f ? 1 : -1) + Corner(phase, step) - Corner(Turn(phase + 0.5f), step);
    }

    private struct Noise(uint state)
    {
        public float Next()
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            // Read as a signed number, the state spreads from -1 to 1.
            return (int)state / 2147483648f;
        }
    }

    private struct Envelope(SoundVoice voice, int rate, int held)
    {
        private readonly float _attack = Math.Max(1, voice.Attack * rate);
        /// <summary>
        /// Leaves e to the -4, or 1.8 percent, of the way to the sustain level after the decay
        /// time. The minimum of one frame keeps a time of 0 from dividing by zero.
        /// </summary>
        private readonly float _decay = MathF.Exp(-4 / Math.Max(1, voice.Decay * rate));
        private readonly float _release = MathF.Exp(-5 / Math.Max(1, voice.Release * rate));
        private readonly float _sustain = voice.Sustain;
        // What has become very quiet sinks into silence, or long tails would go on unheard.
        private readonly float _sinking = 0.05f / Math.Max(1, voice.Release * rate);
        private int _now;
        private float _level = 1;

        public float Next()
        {
            var rise = Math.Min(1, _now / _attack);
            // Eases the attack in and out: a quarter of the way gives 0.16, half gives 0.5.
            rise *= rise * (3 - (2 * rise));
            // Asked first, so a note shorter than its attack is released while it still rises.
            // From level 1 the release and the sinking together reach 0 after about 92 percent of
            // the release time, before the tone is over.
            if (_now >= held)
                _level = Math.Max(0, (_level * _release) - _sinking);
            else if (_now >= _attack)
                _level = _sustain + ((_level - _sustain) * _decay);
            _now++;
            return rise * _level;
        }
    }

    /// <summary>A filter that stays calm while its cutoff moves.</summary>
    private struct StateFilter
    {
        private float _g, _k, _a, _first, _second;

        public void Tune(float cutoff, float resonance)
        {
            // The cutoff is a fraction of the rate. The tangent grows without bound towards 0.5,
            // so the clamp stops short of it.
            _g = MathF.Tan(MathF.PI * Math.Clamp(cutoff, 0.0005f, 0.45f));
            // Damping, from 2 down to 0.06; at 0 the filter would ring on for ever. The two
            // memories are left alone, so tuning in mid-sound does not click.
            _k = 2 * (1 - Math.Clamp(resonance, 0, 0.97f));
            _a = 1 / (1 + (_g * (_g + _k)));
        }

        public void Pass(Span<float> sound, Filter kind)
        {
            for (var i = 0; i < sound.Length; i++)
            {
                // Solves for the high part from this sample and both memories, without waiting a
                // frame for the feedback. High, low and band times _k add up to the input again.
                var high = (sound[i] - ((_g + _k) * _first) - _second) * _a;
                var band = (_g * high) + _first;
                _first = (_g * high) + band;
                var low = (_g * band) + _second;
                _second = (_g * band) + low;
                sound[i] = kind switch { Filter.LowPass => low, Filter.BandPass => band * _k, _ => high };
            }
        }
    }
}
