using SkiaSharp;

namespace Engine;

/// <summary>How a picture's pixels are read when it is drawn.</summary>
public static class Sampling
{
    /// <summary>Pixel for pixel.</summary>
    public static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    /// <summary>Enlarged, turned, or a little smaller.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>Also much smaller. Of the sizes that the library makes for this it takes the nearest: to blend two of them costs twenty times as much.</summary>
    public static readonly SKSamplingOptions Small = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>For small pictures that have to be crisp. It takes ten times as long.</summary>
    public static readonly SKSamplingOptions Finest = new(SKCubicResampler.Mitchell);
}
