using SkiaSharp;

namespace Tarvello;

/// <summary>A bowl beside the soul stone: one for a stone, one for a powder. What lies in it goes into the next try.</summary>
public sealed class SoulCraftDropZoneBehaviour : Component
{
    private readonly EnhanceSlotDroppableType _droppableType;
    private readonly StandingPicture _icon = new() { CatchesPointer = false };
    private readonly Bounce _hop = new();
    private readonly SceneObject _effect;
    private readonly SceneObject _hint;
    private readonly SKColor _color;
    private List<int>? _ids;

    internal SoulCraftDropZoneBehaviour(EnhanceSlotDroppableType type)
    {
        _droppableType = type;
        _color = SKColor.Parse(type == EnhanceSlotDroppableType.Stones ? "#FFC24A" : "#B07CFF");
        _effect = new SceneObject("Light", new Drawing((painter, bounds) => painter.Spark(bounds, _color.WithAlpha(0x88))) { CatchesPointer = false });
        _hint = Look.Icon(type == EnhanceSlotDroppableType.Stones ? "soul stone gold" : "potion violet", 70, "Hint");
        _hint.Get<Picture>()!.Color = SKColors.White.WithAlpha(0x30);
        _hint.Get<Picture>()!.IsGrey = true;
    }

    public enum EnhanceSlotDroppableType
    {
        Stones = 0,
        Boosters = 1,
    }

    public Item? InsertedIngredient { get; private set; }

    /// <summary>A tap takes out what lies in it.</summary>
    internal Action? OnClick { get; set; }

    internal SceneObject Create(string name) => new SceneObject(name,
        new Panel(new PanelStyle { Fill = SKColor.Parse("#2A1A66").WithAlpha(0xE8), FillBottom = SKColor.Parse("#1A1048").WithAlpha(0xE8), Corners = 32, Border = _color, BorderWidth = 3, Glow = _color.WithAlpha(0x60), GlowSize = 10 }),
        new Button(() => OnClick?.Invoke()), this)
    {
        _hint.At(Anchor.Center),
        _effect.Fill(-6, -6, -6, -6),
        new SceneObject("Ingredient", _icon, _hop).Fill(24, 22, 24, 24),
    }.Size(132, 132);

    public bool IsAbleToDropHere(Item item)
    {
        var soul = GameManager.Backend.SoulOfTheGod;
        _ids ??= _droppableType == EnhanceSlotDroppableType.Stones ? soul.GetEnahancePowderIds() : soul.GetBoostPowderIds();
        return _ids.Contains(item.Id);
    }

    public void SetItem(Item item)
    {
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
        _hint.SetActive(InsertedIngredient == null);
    }
}
