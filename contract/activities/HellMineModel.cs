namespace TarvelLogic;

public enum MineType
{
    Green = 0,
    Ice = 1,
    Fire = 2,
    Yellow = 3,
}

public sealed class HellMineModel
{
    public List<FieldSlotModel> FieldSlots { get; set; } = [];

    /// <summary>A <see cref="TarvelLogic.MineType"/>; a number not known there is drawn as fire.</summary>
    public int MineType { get; set; }

    public double FinishTs { get; set; }
}

public sealed class FieldSlotModel
{
    public bool IsActive { get; set; }
    public int SlotId { get; set; }

    /// <summary>0 ground, 1 small stone, 2 medium stone, 3 large stone.</summary>
    public int SlotType { get; set; }

    public int NumberOfActionsLeft { get; set; }

    /// <summary>The way to the next floor lies under this cell.</summary>
    public bool IsEntrance { get; set; }
}

/// <summary>What a blow has done. What lay under it is given with this, and nowhere else.</summary>
public sealed class FieldSlotPerformedActionResultModel
{
    public RewardModel? Reward { get; set; }

    /// <summary>The cell after the blow.</summary>
    public FieldSlotModel? FieldSlot { get; set; }
}

/// <summary>The numbers of the mine. The game goes by those of stamina, all others are the server's.</summary>
public sealed class HellMineConfigModel
{
    /// <summary>Before the soul adds to it.</summary>
    public int MaximumStamina { get; set; }

    /// <summary>Before the soul takes from it.</summary>
    public double SecondsForOneStamina { get; set; }

    public int MaxNumberOfElementsPerStone { get; set; }
    public int NumberOfVerticalRows { get; set; }
    public int NumberOfHorizontalRows { get; set; }

    /// <summary>How floors are built, the upper ones first. The last one serves all below it.</summary>
    public List<SlotGenerationConfigModel> ListOfSlotGenerationsConfig { get; set; } = [];

    /// <summary>What a stone holds in its middle: tier 1 is for small ones, 3 for large ones.</summary>
    public List<TierRewardsConfigModel> ListOfTierRewardConfigs { get; set; } = [];
}

public sealed class SlotGenerationConfigModel
{
    /// <summary>The last floor that is built like this.</summary>
    public int MaxFloor { get; set; }

    /// <summary>Cells that can be dug, of all in the field.</summary>
    public int NumberOfSlotsForFloor { get; set; }

    public int NumberOfStones { get; set; }

    /// <summary>Crystals on all stones together.</summary>
    public int NumberOfElements { get; set; }

    /// <summary>Stones that hold something, for each tier.</summary>
    public List<int> NumberOfRewards { get; set; } = [];
}

public sealed class TierRewardsConfigModel
{
    public int Tier { get; set; }

    /// <summary>One of them, each as likely as the others.</summary>
    public List<RewardModel> PossibleRewards { get; set; } = [];
}
