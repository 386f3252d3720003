using TarvelLogic;

namespace Tarvello;

public sealed class GuildEmblemsConfig
{
    /// <summary>The items that every guild may use.</summary>
    public List<int> BaseEmblems { get; set; } = [];

    /// <summary>The emblem of a guild that has none.</summary>
    public GuildEmblemModel BaseEmblemModel { get; set; } = new();
}
