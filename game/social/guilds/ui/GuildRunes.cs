using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's runes: the stone is always the same, the rune glows in it.</summary>
internal sealed class GuildRunes
{
    private const int InRow = 4;

    internal readonly SceneObject _noRunesYet = Look.Translated("GUILD_NO_RUNES", Look.Small with { Color = SKColors.White, Align = TextAlign.Center, Outline = 2 }, "No Runes").Size(0, 70);

    private readonly SceneObject _stones = new("Stones", new Grid { FitsContent = true, Columns = InRow, CellSize = new Vector2(165, 98) });
    private readonly List<(SceneObject Stone, Picture Rune, Label Amount)> _made = [];
    private List<Item> _shown = [];

    public SceneObject Create() => new("Runes", new Column { FitsContent = true }) { _stones, _noRunesYet };

    public void Setup(List<Item> runes)
    {
        _shown = runes;
        _noRunesYet.SetActive(runes.Count == 0);
        _stones.SetActive(runes.Count > 0);
        while (_made.Count < runes.Count)
            Add(_made.Count);
        foreach (var (index, (stone, rune, amount)) in _made.Index())
        {
            stone.SetActive(index < runes.Count);
            if (index >= runes.Count)
                continue;
            rune.Id = runes[index].Graphic;
            stone.Name = runes[index].GetName();
            amount.Text = "x" + StringFormat.FormatCurrency(runes[index].Amount);
            amount.SceneObject.Parent!.SetActive(runes[index].Amount > 1);
        }
    }

    private void Add(int index)
    {
        var (rune, amount) = (new Picture { CatchesPointer = false }, new Label("", Look.BadgeText) { FitsWidth = true });
        var stone = new SceneObject("Rune", new HitArea(), new Button(() => _shown[index].ShowPopup()))
        {
            Look.Icon("things/guilds/stone", 98, "Stone").At(Anchor.Center),
            new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFF0B0").WithAlpha(0x58))) { CatchesPointer = false }).Size(84, 84).At(Anchor.Center),
            new SceneObject("Picture", rune).Size(42, 42).At(Anchor.Center, 0, 2),
            new SceneObject("Amount", new Panel(Look.GreenBadge) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(8, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", amount),
            }.Size(0, 24).At(Anchor.BottomRight, -20, 8),
        };
        _stones.Add(stone);
        _made.Add((stone, rune, amount));
    }
}
