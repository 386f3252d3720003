/*
 * Splits a whole number in Set and adds the parts again in Get. The operators read both sides
 * through Of, compute with plain numbers and leave their operands alone; the implicit conversion
 * splits the result into a new object.
 */
using System.Globalization;
using Engine;

namespace OrrisKit;

/// <summary>A number that never lies in memory as such, only as two parts with an offset between them. A missing one counts as 0.</summary>
public sealed class ObfuscatedInt
{
    private const int LargestOffset = 1320;

    public int Value1 { get; private set; }

    public int Value2 { get; private set; }

    public static implicit operator int(ObfuscatedInt? number) => number?.Get() ?? 0;

    public static implicit operator ObfuscatedInt(int number)
    {
        var split = new ObfuscatedInt();
        split.Set(number);
        return split;
    }

    public static ObfuscatedInt operator +(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) + Of(b);

    public static ObfuscatedInt operator -(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) - Of(b);

    public static ObfuscatedInt operator *(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) * Of(b);

    public static ObfuscatedInt operator *(ObfuscatedInt? a, int factor) => Of(a) * factor;

    /// <summary>Rounded down.</summary>
    public static ObfuscatedInt operator *(ObfuscatedInt? a, float factor) => (int)MathF.Floor(Of(a) * factor);

    /// <summary>
    /// Goes through the float overload, so it rounds down too: 7 * 0.5 gives 3 and -7 * 0.5 gives
    /// -4. A missing factor counts as 0.
    /// </summary>
    public static ObfuscatedInt operator *(ObfuscatedInt? a, ObfuscatedFloat? factor) => a * (factor?.Get() ?? 0);

    public static ObfuscatedInt operator /(ObfuscatedInt? a, ObfuscatedInt? b)
    {
        // Dividing as long keeps int.MinValue / -1 from throwing: 2147483648 doesn't fit an int
        // and wraps back to int.MinValue.
        if (Of(b) != 0)
            return unchecked((int)((long)Of(a) / Of(b)));
        Log.Warning("Division by zero");
        return 0;
    }

    /// <summary>
    /// Since a missing number counts as 0, comparing with null is also true for an object worth 0.
    /// Use "is null" to ask whether there is one.
    /// </summary>
    public static bool operator ==(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) == Of(b);

    public static bool operator !=(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) != Of(b);

    public static bool operator <(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) < Of(b);

    public static bool operator >(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) > Of(b);

    public static bool operator <=(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) <= Of(b);

    public static bool operator >=(ObfuscatedInt? a, ObfuscatedInt? b) => Of(a) >= Of(b);

    public int Get() => unchecked(Value1 + Value2);

    /// <summary>The same number keeps its parts.</summary>
    public void Set(int value)
    {
        if (value == Get())
            return;
        var offset = Luck.Dice.Next(LargestOffset + 1);
        // The remainder goes to the first part, or odd numbers would lose 1. With an offset of
        // 100, 7 becomes 104 and -97, and -7 becomes 96 and -103.
        Value1 = unchecked(value / 2 + value % 2 + offset);
        Value2 = unchecked(value / 2 - offset);
    }

    public ObfuscatedInt Copy() => Get();

    /// <summary>
    /// Gives the Firestore form, with the two parts as they are and not the plain number.
    /// </summary>
    public FirestoreObfuscatedInt ToObfuscatedInt() => new() { Val1 = Value1, Val2 = Value2 };

    public override string ToString() => Get().ToString(CultureInfo.InvariantCulture);

    public override bool Equals(object? obj) => obj is ObfuscatedInt other && this == other;

    /// <summary>
    /// Follows the number, as Equals does, so a key in a dictionary must not be changed with Set.
    /// </summary>
    public override int GetHashCode() => Get();

    private static int Of(ObfuscatedInt? number) => number?.Get() ?? 0;
}
