namespace TarvelLogic;

/// <summary>A guild's party of today. It begins at <see cref="Ts"/> and stays until midnight, for the claims.</summary>
public sealed class NewGuildPartySaveModel
{
    /// <summary>Of the plan that it follows.</summary>
    public int Id { get; set; }

    public double Ts { get; set; }

    /// <summary>What all members have cooked together.</summary>
    public double Sc { get; set; }
}

/// <summary>Somebody has thrown something in.</summary>
public sealed class GuildPartyLogLineModel
{
    /// <summary>Who it was.</summary>
    public string Id { get; set; } = "";

    /// <summary>Item.</summary>
    public int I { get; set; }

    /// <summary>Amount.</summary>
    public double A { get; set; }

    public double Ts { get; set; }

    /// <summary>He had taken a second helping, and it counts twice.</summary>
    public bool B { get; set; }
}

/// <summary>What all parties of one day take, and what they give.</summary>
public sealed class GuildPartyModel
{
    public int Id { get; set; }
    public double CreatedTs { get; set; }
    public int Season { get; set; }
    public List<GuildPartyIngredientModel> Ingredients { get; set; } = [];
    public List<MilestoneModel> Milestones { get; set; } = [];
}

public sealed class GuildPartyIngredientModel
{
    public int ItemId { get; set; }
    public int TierId { get; set; }

    /// <summary>Seconds for which the item rests, for each piece thrown in.</summary>
    public float CooldownPerItem { get; set; }

    public double PointsPerItem { get; set; }

    /// <summary>By one player in one party.</summary>
    public double PossibleAmountToInsert { get; set; }
}

/// <summary>What authors made for all parties.</summary>
public sealed class GuildPartyConfigModel
{
    public int LastId { get; set; }
    public int Season { get; set; }
    public List<GuildPartyIngredientModel> GuildPartyIngredientModels { get; set; } = [];

    /// <summary>How many ingredients of each tier, from tier 1, a party takes.</summary>
    public List<int> TierItemNumbers { get; set; } = [];

    public double GuildPartyTime { get; set; }

    /// <summary>One group for each party, in turn.</summary>
    public List<NestedMilestoneModel> Milestones { get; set; } = [];

    public List<RankingRewardModel> RankingRewards { get; set; } = [];
}

public sealed class RankingRewardModel
{
    public int FirstPlace { get; set; }
    public int LastPlace { get; set; }
    public RewardModel? Reward { get; set; }
}
