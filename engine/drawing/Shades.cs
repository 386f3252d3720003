using SkiaSharp;

namespace Engine;

/// <summary>Colours between colours.</summary>
public static class Shades
{
    /// <param name="share">Of the other colour: 0 leaves the first as it is.</param>
    public static SKColor Mixed(SKColor one, SKColor other, float share)
    {
        return new SKColor(Part(one.Red, other.Red), Part(one.Green, other.Green), Part(one.Blue, other.Blue), Part(one.Alpha, other.Alpha));

        byte Part(byte from, byte to) => (byte)MathF.Round(from + ((to - from) * share));
    }

    /// <summary>From one height to another through these colours, evenly.</summary>
    public static SKShader Down(float from, float to, params ReadOnlySpan<SKColor> colors) =>
        SKShader.CreateLinearGradient(new SKPoint(0, from), new SKPoint(0, to), colors.ToArray(), SKShaderTileMode.Clamp);

    public static SKShader Down(float from, float to, params ReadOnlySpan<string> colors)
    {
        var parsed = new SKColor[colors.Length];
        for (var i = 0; i < parsed.Length; i++)
            parsed[i] = SKColor.Parse(colors[i]);
        return Down(from, to, parsed);
    }
}
