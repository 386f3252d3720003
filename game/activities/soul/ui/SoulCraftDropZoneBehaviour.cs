/*
 * Holds at most one ingredient and shows it in a bowl. The owner asks IsAbleToDropHere before it
 * calls SetItem, which checks nothing itself, and reads InsertedIngredient for the try. ClearSlot
 * empties the bowl, also whenever it is enabled, so nothing stays in it from the last time.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A bowl beside the soul stone: one for a stone, one for a powder. What lies in it goes into the next try.</summary>
public sealed class SoulCraftDropZoneBehaviour : Component
{
    private readonly EnhanceSlotDroppableType _droppableType;
    private readonly StandingPicture _icon = new() { CatchesPointer = false };
    private readonly Bounce _hop = new();
    private readonly SceneObject _effect;
    private List<int>? _ids;

    internal SoulCraftDropZoneBehaviour(EnhanceSlotDroppableType type)
    {
        _droppableType = type;
        _effect = new SceneObject("Light") { new Glow(SKColor.Parse(type == EnhanceSlotDroppableType.Stones ? "#FFC24A" : "#B07CFF").WithAlpha(0xA0)).Create(104).At(Anchor.Center, 0, 10) };
    }

    public enum EnhanceSlotDroppableType
    {
        Stones = 0,
        Boosters = 1,
    }

    public Item? InsertedIngredient { get; private set; }

    /// <summary>A tap takes out what lies in it.</summary>
    internal Action? OnClick { get; set; }

    /// <summary>
    /// OnClick is looked up at the tap, so it may be set after this call.
    /// </summary>
    internal SceneObject Create(string name) => new SceneObject(name, new HitArea(), new Button(() => OnClick?.Invoke()), this)
    {
        _effect.Fill(),
        (_droppableType == EnhanceSlotDroppableType.Stones ? SoulBowl.Golden : SoulBowl.Violet).Create(new SceneObject("Ingredient", _icon, _hop)).At(Anchor.Center),
    }.Size(SoulBowl.Width, SoulBowl.Height);

    public bool IsAbleToDropHere(Item item)
    {
        var soul = GameManager.Backend.SoulOfTheGod;
        // The ids are fetched at the first question and kept until ClearSlot forgets them.
        _ids ??= _droppableType == EnhanceSlotDroppableType.Stones ? soul.GetEnahancePowderIds() : soul.GetBoostPowderIds();
        return _ids.Contains(item.Id);
    }

    public void SetItem(Item item)
    {
        // One piece is put in, whatever the amount of the item passed; an ingredient already there
        // is replaced.
        InsertedIngredient = Item.Create(1, item.Id);
        Draw();
        _hop.Play(0.2f);
    }

    public void ClearSlot()
    {
        (_ids, InsertedIngredient) = (null, null);
        Draw();
    }

    protected override void OnEnable() => ClearSlot();

    private void Draw()
    {
        _icon.Id = InsertedIngredient?.Graphic ?? "";
        _effect.SetActive(InsertedIngredient != null);
    }
}
