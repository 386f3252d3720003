/*
 * Modifier is plain data: a value with the currency and the family it is aimed at.
 */
namespace TarvelLogic;

/// <summary>What items change, by modifier id.</summary>
public sealed class Modifiers
{
    public void Set(GameSave save) { }
}

public sealed class Modifier
{
    public int Id { get; set; }
    public double Value { get; set; }
    public CurrencyType CurrencyType { get; set; }
    public Family FamilyTarget { get; set; }
}
