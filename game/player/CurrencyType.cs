namespace TarvelLogic;

public enum CurrencyType
{
    Unknown = 1,

    /// <summary>Jules, which the player knows as energy.</summary>
    Basic = 2,

    /// <summary>Shown as powder.</summary>
    Watts = 3,

    /// <summary>Shown as gems.</summary>
    Premium = 4,
}

public sealed class CurrencyTypeEqualityComparer : IEqualityComparer<CurrencyType>
{
    public bool Equals(CurrencyType x, CurrencyType y) => x == y;

    public int GetHashCode(CurrencyType obj) => (int)obj + 391;
}
