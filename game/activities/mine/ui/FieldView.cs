using System.Numerics;

namespace Tarvello;

/// <summary>The field: its pit, its cells row by row from the back, so that nearer stones stand before farther ones.</summary>
internal sealed class FieldView : Component
{
    public const int Columns = 5;
    public const int Rows = 6;
    public const float StepX = 112;
    public const float StepY = 121;
    public const float CellWidth = 108;
    public const float CellHeight = 110;

    /// <summary>How far the front of a slab reaches into the next row.</summary>
    public const float Front = 8;

    private readonly MinePit _pit = new() { CatchesPointer = false };

    public FieldView(Action<FieldSlotBehaviour> onTap)
    {
        for (var i = 0; i < Columns * Rows; i++)
            Cells.Add(new FieldSlotBehaviour(onTap));
    }

    public List<FieldSlotBehaviour> Cells { get; } = [];

    public SceneObject Create()
    {
        var field = new SceneObject("Field", _pit, this).Size((Columns * StepX) - (StepX - CellWidth), Rows * StepY);
        for (var i = 0; i < Cells.Count; i++)
            field.Add(Cells[i].Create($"Cell-{(i / Columns) + 1}-{(i % Columns) + 1}").At(Anchor.TopLeft, i % Columns * StepX, -(i / Columns) * StepY));
        return field;
    }

    public void Show(MineConfig look, IReadOnlyList<FieldSlot> slots)
    {
        _pit.Show(look, slots.Select(static slot => slot.IsActive));
        for (var i = 0; i < Cells.Count; i++)
            Cells[i].Setup(i < slots.Count ? slots[i] : null, look);
    }

    public FieldSlotBehaviour? Find(FieldSlot slot) => Cells.Find(cell => cell.Slot == slot);

    /// <summary>The middle of a cell's surface, in the whole picture.</summary>
    public static Vector2 MiddleOf(FieldSlotBehaviour cell) => cell.Box.WorldCenter;
}
