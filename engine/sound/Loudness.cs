using NAudio.Dsp;

namespace Engine;

/// <summary>How loud a sound is to the ear, which hears the middle better than the deep, in decibels below the loudest possible.</summary>
internal static class Loudness
{
    private const double Moment = 0.4;
    private const int Steps = 4;

    /// <summary>Small loudspeakers leave out what lies below.</summary>
    private const float DeepestOfLaptops = 250;

    /// <summary>Of the loudest moment. A shorter sound is as loud as it makes that moment.</summary>
    public static double Of(float[] stereo, int rate, bool isLaptop)
    {
        var step = (int)(rate * Moment / Steps);
        var powers = new double[(stereo.Length / 2 / step) + Steps];
        for (var channel = 0; channel < 2; channel++)
        {
            var ear = Ear(rate, isLaptop);
            for (var i = 0; i < stereo.Length / 2; i++)
            {
                var heard = stereo[(2 * i) + channel];
                foreach (var filter in ear)
                    heard = filter.Transform(heard);
                powers[i / step] += heard * heard / (step * Steps);
            }
        }

        var loudest = Enumerable.Range(0, powers.Length - Steps + 1).Max(at => powers[at..(at + Steps)].Sum());
        return (10 * Math.Log10(Math.Max(loudest, 1e-12))) - 0.7;
    }

    private static BiQuadFilter[] Ear(int rate, bool isLaptop)
    {
        BiQuadFilter[] ear = [BiQuadFilter.HighShelf(rate, 1682, 1, 4), BiQuadFilter.HighPassFilter(rate, 38, 0.5f)];
        return isLaptop ? [.. ear, BiQuadFilter.HighPassFilter(rate, DeepestOfLaptops, 0.54f), BiQuadFilter.HighPassFilter(rate, DeepestOfLaptops, 1.31f)] : ear;
    }
}
