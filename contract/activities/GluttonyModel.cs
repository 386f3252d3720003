namespace Tarvello;

/// <summary>What the glutton has eaten, and until when he digests it.</summary>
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

/// <summary>The glutton's taste. Game and server go by the same document.</summary>
public sealed class GluttonyConfigModel
{
    public int MinimumLevel { get; set; } = 20;
    public int MaxSecondsToWork { get; set; } = 21600;
    public int MinSecondsToWork { get; set; } = 300;
    public List<GluttonyItemValueModel> Items { get; set; } = [];

    /// <summary>By level, from the lowest one on; the last one serves for all that follow.</summary>
    public List<float> GluttonyExpPowderPercentage { get; set; } = [];

    // Nothing reads this one.
    public double MinimumLevelExp { get; set; } = 20;

    /// <summary>None for what he doesn't eat.</summary>
    public GluttonyItemValueModel? GetByItemId(int itemId) => Items.Find(food => food.ItemId == itemId);
}

public sealed class GluttonyItemValueModel
{
    public int ItemId { get; set; }

    /// <summary>For one piece.</summary>
    public int SecondsToAdd { get; set; }
}
