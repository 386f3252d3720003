namespace TarvelLogic;

/// <summary>What a wheel has brought.</summary>
public sealed class SpinEventResult
{
    /// <summary>One prize for each spin, as its place on the wheel.</summary>
    public List<int> ResultIndexes { get; set; } = [];

    /// <summary>What the spin costs in gems; 0 when it took tokens.</summary>
    public double GemsPrice { get; set; }
}
