using NAudio.Dsp;

namespace Engine;

/// <summary>What can be measured of a sound without hearing it.</summary>
/// <param name="Peak">The loudest moment, where 1 is all that a loudspeaker can do.</param>
/// <param name="Loudness">Of its loudest moment, to the ear, in decibels.</param>
/// <param name="OnLaptop">The same from small loudspeakers.</param>
/// <param name="Offset">How far its middle lies from silence.</param>
/// <param name="Seam">The jump where it starts again, or starts from silence, against the largest step near it.</param>
/// <param name="Brightness">The frequency that half of its power lies below.</param>
/// <param name="Sharpness">The share of its power above 6000 Hz, where the ear tires.</param>
/// <param name="Dip">How far its level falls from one moment to the next, in decibels; a calm piece never sinks away and comes back.</param>
internal readonly record struct SoundLevels(double Peak, double Loudness, double OnLaptop, double Offset, double Seam, double Brightness, double Sharpness, double Dip)
{
    private const int SpectrumSize = 12;
    private const double SharpFrom = 6000;

    public static SoundLevels Of(SoundTrack track, bool loops)
    {
        var stereo = new float[track.Length * 2];
        track.Read(0, stereo, loops);
        var second = Math.Min(stereo.Length, track.Rate * 2);
        var seconds = stereo.Chunk(second).Where(part => part.Length == second).Select(static part => part.Average(static value => (double)value * value)).ToArray();
        var (brightness, sharpness) = Spectrum(stereo, track.Rate);
        return new SoundLevels(stereo.Max(Math.Abs), Engine.Loudness.Of(stereo, track.Rate, isLaptop: false), Engine.Loudness.Of(stereo, track.Rate, isLaptop: true),
            stereo.Average(), SeamOf(stereo, loops), brightness, sharpness, DipOf(seconds));
    }

    public override string ToString() =>
        $"peak {Peak:f2}, {Loudness,5:f1} dB, on a laptop {OnLaptop,5:f1} dB, half below {Brightness,5:f0} Hz, sharp {Sharpness,4:p0}, dips {Dip,4:f1} dB, offset {Offset:f4}, seam {Seam:f1}";

    private static double Decibels(double power) => 10 * Math.Log10(Math.Max(power, 1e-12));

    private static double SeamOf(float[] stereo, bool loops)
    {
        double Step(int from, int to) => Math.Abs(stereo[from] - stereo[to]);
        var near = Enumerable.Range(1, Math.Min(400, stereo.Length / 4)).Max(i => Math.Max(Step(2 * i, (2 * i) - 2), Step(stereo.Length - (2 * i), stereo.Length - (2 * i) - 2)));
        var seam = loops ? Math.Max(Step(0, stereo.Length - 2), Step(1, stereo.Length - 1)) : Math.Max(Math.Abs(stereo[0]), Math.Abs(stereo[1]));
        return seam / (near + 0.001);
    }

    /// <summary>The deepest valley of four seconds between what is around it.</summary>
    private static double DipOf(double[] seconds)
    {
        var deepest = 0.0;
        for (var i = 4; i + 4 < seconds.Length; i++)
        {
            var around = Math.Min(seconds[(i - 4)..i].Max(), seconds[(i + 1)..(i + 5)].Max());
            deepest = Math.Max(deepest, Decibels(around) - Decibels(seconds[i]));
        }

        return deepest;
    }

    private static (double Brightness, double Sharpness) Spectrum(float[] stereo, int rate)
    {
        const int Size = 1 << SpectrumSize;
        var powers = new double[Size / 2];
        var window = new Complex[Size];
        // Long pieces are looked at in 200 places.
        var step = Math.Max(Size / 2, stereo.Length / 2 / 200);
        for (var start = 0; start == 0 || start + Size <= stereo.Length / 2; start += step)
        {
            for (var i = 0; i < Size; i++)
            {
                var at = 2 * (start + i);
                window[i].X = at < stereo.Length ? (stereo[at] + stereo[at + 1]) * (float)FastFourierTransform.HannWindow(i, Size) : 0;
                window[i].Y = 0;
            }

            FastFourierTransform.FFT(true, SpectrumSize, window);
            for (var i = 0; i < powers.Length; i++)
                powers[i] += (window[i].X * window[i].X) + (window[i].Y * window[i].Y);
        }

        var (whole, sum, half) = (powers.Sum(), 0.0, 0);
        while (half < powers.Length - 1 && (sum += powers[half]) < whole / 2)
            half++;
        return (half * (double)rate / Size, powers.Skip((int)(SharpFrom * Size / rate)).Sum() / Math.Max(whole, 1e-12));
    }
}
