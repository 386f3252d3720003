namespace TarvelLogic;

public sealed class CraftModel
{
    public int Id { get; set; }
    public Reward? Reward { get; set; }

    /// <summary>Item id to the amount that goes in.</summary>
    public Dictionary<int, double>? Slots { get; set; }

    /// <summary>Seconds that the recipe rests after a craft.</summary>
    public double Cooldown { get; set; }

    public CraftTab BelongTab { get; set; }
}

public enum CraftTab
{
    Materials = 0,
    Trophies = 1,
    Exchange = 2,
    Genomes = 3,
    Specials = 4,
    MineTrophies = 5,
    MineSpecials = 6,
    Event = 7,
}
