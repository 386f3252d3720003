namespace Tarvello;

/// <summary>What authors say of a research. <see cref="InventionStartTimestamp"/> holds the run of older saves only.</summary>
public class ResearchModel
{
    public int Id { get; set; }
    public double InventionStartTimestamp { get; set; }
}

public sealed class AgeModel : ResearchModel
{
    public AgeType Type { get; set; }
}

public sealed class ResearchesConfig
{
    public List<ResearchModel> Researches { get; set; } = [];
    public List<AgeModel> Ages { get; set; } = [];
}
