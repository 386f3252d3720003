namespace Tarvello;

public sealed class GluttonyModel
{
    public int InsertedSeconds { get; set; }
    public double FinishTs { get; set; }
    public bool IsStarted { get; set; }
    public List<GluttonyLogLineModel> Log { get; set; } = [];
}

/// <summary>What was fed: item id, amount, time.</summary>
public sealed class GluttonyLogLineModel
{
    public int I { get; set; }
    public int A { get; set; }
    public double Ts { get; set; }
}
