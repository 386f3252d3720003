namespace Engine;

/// <summary>Turns recipes into sound, faster than it plays but not for free: call it on a worker.</summary>
internal static class Synthesizer
{
    private const int ControlStep = 16;
    private const float Silence = 0.0004f;
    private const int SineSteps = 4096;
    private static readonly float[] Sine = [.. Enumerable.Range(0, SineSteps + 1).Select(i => MathF.Sin(MathF.Tau * i / SineSteps))];

    public static SoundClip Render(SoundRecipe[] recipes) => new([.. recipes.Select(Render)]);

    private static SoundTrack Render(SoundRecipe recipe)
    {
        var rate = recipe.Rate;
        var notes = recipe.Voices.Select(voice => (Voice: voice, Notes: Note.Parse(voice.Notes))).ToList();
        var end = notes.Max(v => v.Notes.Max(n => (n.Start + n.Length) * recipe.Beat) + v.Voice.Release * 1.6f);
        var ringing = (recipe.Reverb > 0 ? 1 + recipe.Room * 7 : 0) + (recipe.Echo > 0 ? recipe.EchoTime * MathF.Log(Silence) / MathF.Log(Math.Clamp(recipe.EchoFeedback, 0.05f, 0.9f)) : 0);
        var sound = new StereoBuffer((int)((end + ringing) * rate) + 1);

        var noise = new Noise(7);
        foreach (var (voice, played) in notes)
            foreach (var note in played)
                Play(voice, note, recipe.Beat, rate, sound, noise);
        if (recipe.Echo > 0)
            SoundRoom.Echo(sound, rate, recipe.Echo, recipe.EchoTime, recipe.EchoFeedback);
        if (recipe.Reverb > 0)
            SoundRoom.Reverb(sound, rate, recipe.Reverb, recipe.Room);

        var length = recipe.Loop > 0 ? (int)(recipe.Loop * recipe.Beat * rate) : sound.LengthAbove(Silence);
        sound.FadeOut((int)(0.01f * rate), recipe.Loop > 0 ? sound.Length : length);
        return new SoundTrack(sound.Fold(length, recipe.Peak), rate);
    }

    private static void Play(SoundVoice voice, Note note, float beat, int rate, StereoBuffer sound, Noise noise)
    {
        var start = (int)(note.Start * beat * rate);
        var held = (int)(note.Length * beat * rate);
        var frames = Math.Min(held + (int)(voice.Release * 1.6f * rate), sound.Length - start);
        var players = Math.Max(1, voice.Unison);
        var phases = new float[players];
        var steps = new float[players];
        var (left, right) = (new float[players], new float[players]);
        for (var i = 0; i < players; i++)
        {
            phases[i] = players > 1 ? (noise.Next() + 1) / 2 : 0;
            var side = players > 1 ? 2f * i / (players - 1) - 1 : 0;
            var angle = (Math.Clamp(voice.Pan + side * voice.Width, -1, 1) + 1) * MathF.PI / 4;
            (right[i], left[i]) = MathF.SinCos(angle);
        }
        var volume = voice.Volume * note.Volume / MathF.Sqrt(players);
        var envelope = new Envelope(voice, rate, held);
        var (filterLeft, filterRight) = (new StateFilter(), new StateFilter());
        float bendPhase = 0, bend = 0;

        for (var n = 0; n < frames; n++)
        {
            if (n % ControlStep == 0)
            {
                var time = n / (float)rate;
                var semitones = voice.Transpose
                    + voice.Slide * MathF.Exp(-4 * time / voice.SlideTime)
                    + voice.Vibrato * MathF.Sin(MathF.Tau * voice.VibratoRate * time) * Math.Min(1, time * 2);
                for (var i = 0; i < players; i++)
                {
                    var cents = players > 1 ? voice.Detune * (2f * i / (players - 1) - 1) : 0;
                    steps[i] = note.Frequency * MathF.Pow(2, semitones / 12 + cents / 1200) / rate;
                }
                bend = voice.BendDepth * MathF.Exp(-time / voice.BendDecay) / MathF.Tau;
                if (voice.Filter != Filter.None)
                {
                    var cutoff = voice.CutoffStart > 0 ? voice.Cutoff * MathF.Pow(voice.CutoffStart / voice.Cutoff, MathF.Exp(-4 * time / voice.CutoffTime)) : voice.Cutoff;
                    filterLeft.Tune(cutoff / rate, voice.Resonance);
                    filterRight.Tune(cutoff / rate, voice.Resonance);
                }
            }

            var offset = 0f;
            if (bend > 0)
            {
                offset = bend * SineAt(bendPhase);
                bendPhase = Turn(bendPhase + steps[0] * voice.BendRatio);
            }
            float l = 0, r = 0;
            for (var i = 0; i < players; i++)
            {
                var value = Oscillate(voice.Wave, phases[i] + offset, steps[i], noise);
                l += value * left[i];
                r += value * right[i];
                phases[i] = Turn(phases[i] + steps[i]);
            }
            if (voice.Filter != Filter.None)
            {
                l = filterLeft.Next(l, voice.Filter);
                r = filterRight.Next(r, voice.Filter);
            }
            var level = volume * envelope.Next();
            sound.Left[start + n] += l * level;
            sound.Right[start + n] += r * level;
        }
    }

    private static float Oscillate(Wave wave, float phase, float step, Noise noise)
    {
        if (wave == Wave.Noise)
            return noise.Next();
        phase = Turn(phase);
        return wave switch
        {
            Wave.Sine => SineAt(phase),
            Wave.Triangle => 4 * MathF.Abs(phase - 0.5f) - 1,
            Wave.Saw => 2 * phase - 1 - Corner(phase, step),
            _ => (phase < 0.5f ? 1 : -1) + Corner(phase, step) - Corner(Turn(phase + 0.5f), step),
        };
    }

    private static float Turn(float phase) => phase - MathF.Floor(phase);

    private static float SineAt(float phase)
    {
        var place = phase * SineSteps;
        var at = (int)place;
        return Sine[at] + (Sine[at + 1] - Sine[at]) * (place - at);
    }

    /// <summary>Rounds the jump of a saw or square just enough that it does not ring in tones that are not there.</summary>
    private static float Corner(float phase, float step)
    {
        if (phase < step)
        {
            var after = phase / step;
            return 2 * after - after * after - 1;
        }
        if (phase > 1 - step)
        {
            var before = (phase - 1) / step + 1;
            return before * before;
        }
        return 0;
    }

    /// <summary>The same noise each time, so that a sound is the same in every game.</summary>
    private sealed class Noise(uint state)
    {
        public float Next()
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            return (int)state / 2147483648f;
        }
    }

    private struct Envelope(SoundVoice voice, int rate, int held)
    {
        private readonly float _attack = Math.Max(1, voice.Attack * rate);
        private readonly float _decay = MathF.Exp(-4 / Math.Max(1, voice.Decay * rate));
        private readonly float _release = MathF.Exp(-5 / Math.Max(1, voice.Release * rate));
        private int _now;
        private float _level = 1;

        public float Next()
        {
            var rise = Math.Min(1, _now / _attack);
            rise *= rise * (3 - 2 * rise);
            if (_now >= held)
                _level *= _release;
            else if (_now >= _attack)
                _level = voice.Sustain + (_level - voice.Sustain) * _decay;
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
            _g = MathF.Tan(MathF.PI * Math.Clamp(cutoff, 0.0005f, 0.45f));
            _k = 2 * (1 - Math.Clamp(resonance, 0, 0.97f));
            _a = 1 / (1 + _g * (_g + _k));
        }

        public float Next(float input, Filter kind)
        {
            var high = (input - (_g + _k) * _first - _second) * _a;
            var band = _g * high + _first;
            _first = _g * high + band;
            var low = _g * band + _second;
            _second = _g * band + low;
            return kind switch { Filter.LowPass => low, Filter.BandPass => band * _k, _ => high };
        }
    }
}
