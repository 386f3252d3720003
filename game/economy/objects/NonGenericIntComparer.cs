namespace TarvelLogic;

/// <summary>Equality of ids that are keys.</summary>
public sealed class NonGenericIntComparer : IEqualityComparer<int>
{
    public bool Equals(int x, int y) => x == y;

    public int GetHashCode(int obj) => obj.GetHashCode() + 391;
}
