using System.Globalization;

namespace OrrisKit;

/// <summary>A split number as a document stores it: only the sum of its parts has a meaning.</summary>
public sealed class FirestoreObfuscatedInt
{
    private int _iterations;

    public int Val1 { get; set; }

    public int Val2 { get; set; }

    public static implicit operator int(FirestoreObfuscatedInt number) => number.Get();

    public static implicit operator FirestoreObfuscatedInt(int number)
    {
        var split = new FirestoreObfuscatedInt();
        split.Set(number);
        return split;
    }

    public static FirestoreObfuscatedInt operator +(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => unchecked(a.Get() + b.Get());

    public static FirestoreObfuscatedInt operator -(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => unchecked(a.Get() - b.Get());

    public static FirestoreObfuscatedInt operator *(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => unchecked(a.Get() * b.Get());

    public static FirestoreObfuscatedInt operator /(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => Divide(a.Get(), b.Get());

    public static FirestoreObfuscatedInt operator *(FirestoreObfuscatedInt a, int factor) => unchecked(a.Get() * factor);

    /// <summary>Rounded down.</summary>
    public static FirestoreObfuscatedInt operator *(FirestoreObfuscatedInt a, float factor) => (int)MathF.Floor(a.Get() * factor);

    public static FirestoreObfuscatedInt operator *(FirestoreObfuscatedInt a, FirestoreObfuscatedFloat factor) => a * factor.Get();

    public static bool operator >(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => a.Get() > b.Get();

    public static bool operator <(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => a.Get() < b.Get();

    public static bool operator >=(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => a.Get() >= b.Get();

    public static bool operator <=(FirestoreObfuscatedInt a, FirestoreObfuscatedInt b) => a.Get() <= b.Get();

    public int Get() => unchecked(Val1 + Val2);

    public void Set(int val)
    {
        Val1 = val / 2;
        Val2 = val - Val1;
    }

    /// <summary>Changes the parts by turns.</summary>
    public void Add(int val)
    {
        if (_iterations++ % 2 == 0)
            Val1 = unchecked(Val1 + val);
        else
            Val2 = unchecked(Val2 + val);
    }

    public void Sub(int val) => Add(unchecked(-val));

    public void Mul(int val)
    {
        Val1 = unchecked(Val1 * val);
        Val2 = unchecked(Val2 * val);
    }

    /// <summary>Each part on its own, so what is left over of both is lost.</summary>
    public void Div(int val)
    {
        Val1 = Divide(Val1, val);
        Val2 = Divide(Val2, val);
    }

    public FirestoreObfuscatedInt Copy() => Get();

    public ObfuscatedInt ToObfuscatedInt() => Get();

    public override string ToString() => Get().ToString(CultureInfo.InvariantCulture);

    private static int Divide(int value, int divisor) => divisor == 0 ? 0 : unchecked((int)((long)value / divisor));
}
