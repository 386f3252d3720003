using System.Globalization;

namespace OrrisKit;

/// <summary>The same for a fraction, in steps of 0.002.</summary>
public sealed class FirestoreObfuscatedFloat
{
    private const float RoundingNoise = 0.0005f;

    private readonly bool _isZero;
    private int _iterations;

    public FirestoreObfuscatedFloat()
    {
    }

    private FirestoreObfuscatedFloat(bool isZero) => _isZero = isZero;

    /// <summary>Always 0, whatever is done to it. Each caller gets his own, since its parts do change.</summary>
    public static FirestoreObfuscatedFloat Zero => new(isZero: true);

    public float Val1 { get; set; }

    public float Val2 { get; set; }

    public static implicit operator float(FirestoreObfuscatedFloat number) => number.Get();

    public static implicit operator FirestoreObfuscatedFloat(float number)
    {
        var split = new FirestoreObfuscatedFloat();
        split.Set(number);
        return split;
    }

    public static FirestoreObfuscatedFloat operator +(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => a.Get() + b.Get();

    public static FirestoreObfuscatedFloat operator -(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => a.Get() - b.Get();

    public static FirestoreObfuscatedFloat operator *(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => a.Get() * b.Get();

    public static FirestoreObfuscatedFloat operator /(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => a.Get() / b.Get();

    public static FirestoreObfuscatedFloat operator *(FirestoreObfuscatedFloat a, float factor) => a.Get() * factor;

    public static FirestoreObfuscatedFloat operator *(FirestoreObfuscatedFloat a, int factor) => a.Get() * factor;

    public static bool operator >(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => a.Get() > b.Get();

    public static bool operator <(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => a.Get() < b.Get();

    public static bool operator >=(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => IsSame(a, b) || a > b;

    public static bool operator <=(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => IsSame(a, b) || a < b;

    public float Get() => _isZero ? 0 : Val1 + Val2;

    public void Set(float val) => Val1 = Val2 = (float)Math.Round(val * 0.5f, 3, MidpointRounding.ToEven);

    /// <summary>Changes the parts by turns.</summary>
    public void Add(float val)
    {
        if (_iterations++ % 2 == 0)
            Val1 += val;
        else
            Val2 += val;
    }

    public void Sub(float val) => Add(-val);

    public void Mul(float val)
    {
        Val1 *= val;
        Val2 *= val;
    }

    public void Div(float val)
    {
        Val1 /= val;
        Val2 /= val;
    }

    public bool AlmostEquals(FirestoreObfuscatedFloat b, float precision) => MathF.Abs(Val2 + Val1 - (b.Val1 + b.Val2)) <= precision;

    public FirestoreObfuscatedFloat Copy() => Get();

    public ObfuscatedFloat ToObfuscatedFloat() => Val1 + Val2;

    public override string ToString() => Get().ToString(CultureInfo.InvariantCulture);

    private static bool IsSame(FirestoreObfuscatedFloat a, FirestoreObfuscatedFloat b) => MathF.Abs(a.Get() - b.Get()) <= RoundingNoise;
}
