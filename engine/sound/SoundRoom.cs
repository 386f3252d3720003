/*
 * Adds echo and reverb to blocks of sound, in place. Both rooms keep what still rings in circular
 * delay lines whose positions outlast a call, so the blocks of one sound must come in order and go
 * to the same instance. The left and right spans of a call need the same length.
 */
namespace Engine;

/// <summary>What comes back after a while, from the other side each time and a little duller than before.</summary>
internal sealed class EchoRoom(SoundRecipe recipe)
{
    /// <summary>
    /// At least one slot, so that an echo time of 0 still has something to index.
    /// </summary>
    private readonly float[] _left = new float[Math.Max(1, (int)(recipe.EchoTime * recipe.Rate))];
    private readonly float[] _right = new float[Math.Max(1, (int)(recipe.EchoTime * recipe.Rate))];
    /// <summary>
    /// Follows what leaves the right line, since each line is fed from the other.
    /// </summary>
    private float _dullLeft;
    private float _dullRight;
    private int _at;

    public void Add(Span<float> left, Span<float> right)
    {
        for (var i = 0; i < left.Length; i++)
        {
            var (l, r) = (_left[_at], _right[_at]);
            _dullLeft += 0.5f * (r - _dullLeft);
            _dullRight += 0.5f * (l - _dullRight);
            // The untouched input is stored before the echo is added to it below. What enters left
            // comes back on the right, then, duller, on the left.
            _left[_at] = left[i] + (_dullLeft * recipe.EchoFeedback);
            _right[_at] = (right[i] * 0.4f) + (_dullRight * recipe.EchoFeedback);
            left[i] += r * recipe.Echo;
            right[i] += l * recipe.Echo;
            if (++_at == _left.Length)
                _at = 0;
        }
    }
}

/// <summary>The space around a sound.</summary>
internal sealed class ReverbRoom
{
    // Lengths without common factors, so that the reflections never fall into step.
    private static readonly float[] Combs = [0.02531f, 0.02694f, 0.02896f, 0.03075f, 0.03224f, 0.03381f, 0.03531f, 0.03667f];
    private static readonly float[] Diffusers = [0.01261f, 0.01f, 0.00773f, 0.0051f];

    private readonly float _mix;
    private readonly float _feedback;
    private readonly Side _left;
    private readonly Side _right;
    private float[] _input = [];
    private float[] _wet = [];

    public ReverbRoom(SoundRecipe recipe)
    {
        _mix = recipe.Reverb;
        // From 0.7 to 0.97 for a room from 0 to 1. It must stay below 1, or the combs would never
        // die away.
        _feedback = 0.7f + (0.27f * recipe.Room);
        _left = new Side(0, recipe.Rate);
        _right = new Side(0.00052f, recipe.Rate);
    }

    public void Add(Span<float> left, Span<float> right)
    {
        if (_input.Length < left.Length)
            (_input, _wet) = (new float[left.Length], new float[left.Length]);
        // Both sides ring from this mix, taken before the first of them overwrites its sound.
        var input = _input.AsSpan(0, left.Length);
        for (var i = 0; i < input.Length; i++)
            input[i] = (left[i] + right[i]) * 0.5f;
        Add(_left, input, left);
        Add(_right, input, right);
    }

    private void Add(Side side, ReadOnlySpan<float> input, Span<float> sound)
    {
        var wet = _wet.AsSpan(0, input.Length);
        wet.Clear();
        // The combs ring side by side and add up; the diffusers then work one after another on
        // that sum.
        foreach (var comb in side.Combs)
            comb.Ring(input, wet, _feedback);
        foreach (var diffuser in side.Diffusers)
            diffuser.Diffuse(wet);
        for (var i = 0; i < wet.Length; i++)
            sound[i] = (sound[i] * (1 - (_mix * 0.5f))) + (wet[i] * _mix * 0.25f);
    }

    /// <summary>
    /// The spread makes each right line about 25 frames longer at 48000 Hz, so the two sides
    /// differ.
    /// </summary>
    private sealed class Side(float spread, int rate)
    {
        public Delay[] Combs { get; } = [.. ReverbRoom.Combs.Select(comb => new Delay((int)((comb + spread) * rate)))];

        public Delay[] Diffusers { get; } = [.. ReverbRoom.Diffusers.Select(diffuser => new Delay((int)((diffuser + spread) * rate)))];
    }

    private sealed class Delay(int length)
    {
        private readonly float[] _line = new float[length];
        private float _dull;
        private int _at;

        public void Ring(ReadOnlySpan<float> input, Span<float> output, float feedback)
        {
            // Worked on as locals and written back after the loop, so that the next block goes on
            // from here.
            var (line, at, dull) = (_line, _at, _dull);
            for (var i = 0; i < input.Length; i++)
            {
                var value = line[at];
                output[i] += value;
                dull = (value * 0.7f) + (dull * 0.3f);
                line[at] = input[i] + (dull * feedback);
                at = at + 1 < line.Length ? at + 1 : 0;
            }

            (_at, _dull) = (at, dull);
        }

        public void Diffuse(Span<float> sound)
        {
            var (line, at) = (_line, _at);
            for (var i = 0; i < sound.Length; i++)
            {
                var value = line[at];
                // Stored before the next line overwrites the sample it needs.
                line[at] = sound[i] + (value * 0.5f);
                sound[i] = value - sound[i];
                at = at + 1 < line.Length ? at + 1 : 0;
            }

            _at = at;
        }
    }
}
