namespace TarvelLogic;

/// <summary>The loot tables by id.</summary>
public sealed class Loots
{
    public void Initialize(GameSave save) { }
}

public sealed class Loot
{
    public int Id { get; set; }
    public string DevName { get; set; } = "";

    /// <summary>Weight to item ids with their amounts.</summary>
    public Dictionary<int, Dictionary<int, double>>? ChanceToReward { get; set; }
}
