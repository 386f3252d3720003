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
