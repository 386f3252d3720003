namespace TarvelloLogic;

public sealed class GuildCraftEventSaveModel
{
    public List<GuildCraftEventLogLineModel> Log { get; set; } = [];
}

/// <summary>Who crafted what in a guild's event. The short names save room in a list that everybody listens to.</summary>
public sealed class GuildCraftEventLogLineModel
{
    /// <summary>Item id.</summary>
    public int I { get; set; }

    /// <summary>User id.</summary>
    public string Id { get; set; } = "";

    /// <summary>Amount.</summary>
    public double A { get; set; }

    public double Ts { get; set; }

    /// <summary>The member's name at that time.</summary>
    public string N { get; set; } = "";
}
