namespace TarvelLogic;

/// <summary>A creature that a research discovers. From then on, in every run, it raises an income.</summary>
public sealed class Specie
{
    public int Id { get; set; }

    /// <summary>Key of its name.</summary>
    public string Name { get; set; } = "";

    public string Description { get; set; } = "";

    /// <summary>The eon in which it lives.</summary>
    public AgeType BelongAge { get; set; }

    public Rarity Rarity { get; set; }

    /// <summary>The picture "research N"; 0 is none.</summary>
    public int GraphicId { get; set; }

    public CurrencyType CurrencyTypeModifier { get; set; }

    /// <summary>0.05 is 5 %.</summary>
    public float Modifier { get; set; }

    public bool IsUnlocked() => GameManager.PlayerOrNone?.UnlockedSpecies?.Contains(Id) == true;

    public string GetName() => GameManager.Language.Get(Name);

    public string GetDescription() => GameManager.Language.Get(Description);
}

public enum Rarity
{
    Unknown = 0,
    Common = 1,
    Rare = 2,
    Legendary = 3,
}
