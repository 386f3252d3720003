namespace TarvelLogic;

/// <summary>A creature that a research discovers; it raises an income for good.</summary>
public sealed class Specie
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public AgeType BelongAge { get; set; }
    public Rarity Rarity { get; set; }
    public int GraphicId { get; set; }
    public CurrencyType CurrencyTypeModifier { get; set; }
    public float Modifier { get; set; }
}

public enum Rarity
{
    Unknown = 0,
    Common = 1,
    Rare = 2,
    Legendary = 3,
}
