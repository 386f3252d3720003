using System.Globalization;

namespace TarvelLogic;

/// <summary>One cell of the field. It stays the same object while it is dug, so its picture can hold on to it.</summary>
public sealed class FieldSlot(FieldSlotModel? model) : DataObject<FieldSlotModel>(model)
{
    public bool IsActive => Data.IsActive;

    public int SlotId => Data.SlotId;

    /// <summary>0 is ground, 1 to 3 are stones.</summary>
    public int SlotType => Data.SlotType;

    public int NumberOfActionsLeft => Data.NumberOfActionsLeft;

    /// <summary>It goes down here. That counts once nothing lies on it any more.</summary>
    public bool IsEntrance => Data is { NumberOfActionsLeft: 0, IsEntrance: true };

    public static List<FieldSlot> GetList(List<FieldSlotModel>? models) => GetList(models, static model => new FieldSlot(model));

    public void UpdateData(FieldSlotModel model) =>
        (Data.IsActive, Data.SlotId, Data.SlotType, Data.NumberOfActionsLeft, Data.IsEntrance) =
        (model.IsActive, model.SlotId, model.SlotType, model.NumberOfActionsLeft, model.IsEntrance);

    public override string ToString() => IsActive
        ? string.Create(CultureInfo.InvariantCulture, $"[{SlotType},{NumberOfActionsLeft},{(Data.IsEntrance ? "-" : "X")}]")
        : "[        ]";
}
