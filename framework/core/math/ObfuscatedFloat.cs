/*
 * Splits a fraction into two halves and moves them apart by a random offset, so that only their
 * sum gives the number. Set splits and Get adds. The operators read both sides through Of, where a
 * missing number counts as 0, and the implicit conversion splits their plain result into a new
 * object.
 */
using System.Globalization;
using Engine;

namespace OrrisKit;

/// <summary>The same for a fraction, in steps of 0.002.</summary>
public sealed class ObfuscatedFloat
{
    private const int LargestOffset = 999;
    /// <summary>
    /// Adding an offset of up to 999 costs a float its lowest digits, so the same number split
    /// twice may come back slightly different.
    /// </summary>
    private const float RoundingNoise = 0.0001f;
    private const float SmallestDivisor = 0.0000001f;

    public float Value1 { get; private set; }

    public float Value2 { get; private set; }

    public static implicit operator float(ObfuscatedFloat? number) => Of(number);

    public static implicit operator ObfuscatedFloat(float number)
    {
        var split = new ObfuscatedFloat();
        split.Set(number);
        return split;
    }

    public static ObfuscatedFloat operator +(ObfuscatedFloat? a, ObfuscatedFloat? b) => Of(a) + Of(b);

    public static ObfuscatedFloat operator -(ObfuscatedFloat? a, ObfuscatedFloat? b) => Of(a) - Of(b);

    public static ObfuscatedFloat operator *(ObfuscatedFloat? a, ObfuscatedFloat? b) => Of(a) * Of(b);

    public static ObfuscatedFloat operator *(ObfuscatedFloat? a, float factor) => Of(a) * factor;

    public static ObfuscatedFloat operator *(ObfuscatedFloat? a, int factor) => Of(a) * factor;

    /// <summary>
    /// A divisor this close to 0 gives 0 instead of infinity or NaN.
    /// </summary>
    public static ObfuscatedFloat operator /(ObfuscatedFloat? a, ObfuscatedFloat? b) => MathF.Abs(Of(b)) <= SmallestDivisor ? 0f : Of(a) / Of(b);

    public static bool operator <(ObfuscatedFloat? a, ObfuscatedFloat? b) => Of(a) < Of(b);

    public static bool operator >(ObfuscatedFloat? a, ObfuscatedFloat? b) => Of(a) > Of(b);

    /// <summary>
    /// Numbers up to RoundingNoise apart count as equal here and in &gt;=, while &lt; and &gt;
    /// compare exactly.
    /// </summary>
    public static bool operator <=(ObfuscatedFloat? a, ObfuscatedFloat? b) => MathF.Abs(Of(a) - Of(b)) <= RoundingNoise || Of(a) < Of(b);

    public static bool operator >=(ObfuscatedFloat? a, ObfuscatedFloat? b) => MathF.Abs(Of(a) - Of(b)) <= RoundingNoise || Of(a) > Of(b);

    public float Get() => Value1 + Value2;

    public void Set(float value)
    {
        var offset = Luck.Dice.Next(LargestOffset + 1);
        // The half is rounded to 0.001, so 1.2345 gives 0.617 and comes back as 1.234. With an
        // offset of 100, 5.25 becomes 102.625 and -97.375.
        var half = (float)Math.Round(value * 0.5f, 3, MidpointRounding.ToEven);
        Value1 = offset + half;
        Value2 = half - offset;
    }

    /// <summary>
    /// Math.Round throws unless decimals lies between 0 and 15.
    /// </summary>
    public float GetWithDecimalPlaces(int decimals) => (float)Math.Round(Get(), decimals, MidpointRounding.ToEven);

    public bool AlmostEquals(ObfuscatedFloat? other, float precision) => MathF.Abs(Get() - Of(other)) <= precision;

    /// <summary>Compares what the numbers are worth, not how they are split.</summary>
    public bool Equals(ObfuscatedFloat? other) => other is not null && AlmostEquals(other, RoundingNoise);

    /// <summary>
    /// Goes through float and back, so the copy is split with an offset of its own.
    /// </summary>
    public ObfuscatedFloat Copy() => Get();

    public FirestoreObfuscatedFloat ToFirestoreFloat() => new() { Val1 = Value1, Val2 = Value2 };

    public override string ToString() => Get().ToString(CultureInfo.InvariantCulture);

    private static float Of(ObfuscatedFloat? number) => number?.Get() ?? 0;
}
