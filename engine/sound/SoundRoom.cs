namespace Engine;

/// <summary>The space around a sound.</summary>
internal static class SoundRoom
{
    // Lengths without common factors, so that the reflections never fall into step.
    private static readonly float[] Combs = [0.02531f, 0.02694f, 0.02896f, 0.03075f, 0.03224f, 0.03381f, 0.03531f, 0.03667f];
    private static readonly float[] Diffusers = [0.01261f, 0.01f, 0.00773f, 0.0051f];

    public static void Echo(StereoBuffer sound, int rate, float volume, float time, float feedback)
    {
        var delay = Math.Max(1, (int)(time * rate));
        var (left, right) = (new float[delay], new float[delay]);
        float dullLeft = 0, dullRight = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var at = i % delay;
            var (l, r) = (left[at], right[at]);
            // Each echo comes from the other side and is a little duller than the one before.
            dullLeft += 0.5f * (r - dullLeft);
            dullRight += 0.5f * (l - dullRight);
            left[at] = sound.Left[i] + dullLeft * feedback;
            right[at] = sound.Right[i] * 0.4f + dullRight * feedback;
            sound.Left[i] += r * volume;
            sound.Right[i] += l * volume;
        }
    }

    public static void Reverb(StereoBuffer sound, int rate, float mix, float room)
    {
        var input = new float[sound.Length];
        for (var i = 0; i < input.Length; i++)
            input[i] = (sound.Left[i] + sound.Right[i]) * 0.5f;
        var wet = new float[input.Length];
        foreach (var (side, spread) in new[] { (sound.Left, 0f), (sound.Right, 0.00052f) })
        {
            wet.AsSpan().Clear();
            foreach (var comb in Combs)
                AddComb(input, wet, (int)((comb + spread) * rate), 0.7f + 0.27f * room);
            foreach (var diffuser in Diffusers)
                Diffuse(wet, (int)((diffuser + spread) * rate));
            for (var i = 0; i < wet.Length; i++)
                side[i] = side[i] * (1 - mix * 0.5f) + wet[i] * mix * 0.25f;
        }
    }

    private static void AddComb(float[] input, float[] output, int delay, float feedback)
    {
        var line = new float[delay];
        var dull = 0f;
        for (int i = 0, at = 0; i < input.Length; i++)
        {
            var value = line[at];
            output[i] += value;
            dull = value * 0.7f + dull * 0.3f;
            line[at] = input[i] + dull * feedback;
            if (++at == delay)
                at = 0;
        }
    }

    private static void Diffuse(float[] sound, int delay)
    {
        var line = new float[delay];
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            var value = line[at];
            line[at] = sound[i] + value * 0.5f;
            sound[i] = value - sound[i];
            if (++at == delay)
                at = 0;
        }
    }
}
