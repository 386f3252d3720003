/*
 * Keeps one stone for each rune of the guild and places them left and right of the fire. Setup
 * takes the runes, makes the stones that are lacking and hides those left over; Place then sets
 * them out by the page's measures. Place goes by the number of runes from the last Setup, so it
 * has to follow whenever the runes change.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's runes in the stones around its fire: the stone is always the same, the rune glows in it.</summary>
internal sealed class GuildRunes
{
    private const float Large = 104;
    private const float Small = 88;

    internal readonly SceneObject _noRunesYet =
        Look.Translated("GUILD_NO_RUNES", Look.Body with { Size = 18, Color = SKColors.White, Align = TextAlign.Center, Outline = 3 }, "No Runes").Size(620, 50);

    private readonly SceneObject _stones = new SceneObject("Stones").Fill();
    /// <summary>
    /// Only ever grows. A stone's index here is also the index of its rune in _shown.
    /// </summary>
    private readonly List<Stone> _made = [];
    private List<Item> _shown = [];

    public SceneObject Create() => new SceneObject("Runes") { _stones, _noRunesYet }.Fill();

    public void Setup(List<Item> runes)
    {
        _shown = runes;
        _noRunesYet.SetActive(runes.Count == 0);
        // Add appends to _made, so the loop ends as soon as there are enough.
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
            // The badge around the number goes too, for a single rune needs none.
            amount.SceneObject.Parent!.SetActive(runes[index].Amount > 1);
        }
    }

    /// <summary>Half of them to each side, those at the ends nearer.</summary>
    public void Place(GuildMeasures page, float width)
    {
        var (half, foot) = (width / 2, page.Foot - (0.45f * (page.Foot - page.Level - 16)));
        _noRunesYet.PivotAt(0.5f, 0.5f).Put(0, page.Meadow + 58);
        // Counted as four at least, so that a few runes stand where they would among four. With an
        // odd count the left side gets one more.
        var count = Math.Max(4, _shown.Count);
        foreach (var (index, (stone, _, amount)) in _made.Index())
        {
            var isLeft = index < (count + 1) / 2;
            // Counted from the window's edge.
            var place = isLeft ? index : count - 1 - index;
            var isNear = place % 2 == 0;
            // The places of one side share 121, in whole numbers. At a width of 1080, four runes
            // stand 448 and 327 from the middle, and six stand at 448, 388 and 327.
            var x = half - 92 - (place * 121 / Math.Max(1, (count / 2) - 1));
            stone.PivotAt(0.5f, 0).Put(isLeft ? -x : x, foot - (isNear ? 0 : 32));
            // Every second stone, counted from the edge, is farther off: 32 higher and at 88/104,
            // about 0.85. Its badge is scaled by the inverse, about 1.18, and so keeps its size.
            var scale = page.Camp * (isNear ? 1 : Small / Large);
            stone.Box.Scale = new Vector2(scale);
            // Numbers are read at every distance.
            amount.SceneObject.Parent!.Box.Scale = new Vector2(1 / Math.Min(1, scale));
        }
    }

    private void Add(int index)
    {
        var (rune, amount) = (new Picture { CatchesPointer = false }, new Label("", Look.BadgeText with { Size = 17 }) { FitsWidth = true });
        // Looks the rune up by index at the click, because Setup may have given this stone another
        // one since.
        var stone = new SceneObject("Rune", new HitArea(), new Button(() => _shown[index].ShowPopup()))
        {
            GuildPieces.Shadow(Large * 1.1f, 24).At(Anchor.Bottom, 0, -8),
            Look.Icon("things/guilds/stone", Large + 4, "Stone").At(Anchor.Center),
            new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFF0B0").WithAlpha(0x48))) { CatchesPointer = false })
                .Size(76, 76).At(Anchor.Center, 0, 0),
            new SceneObject("Picture", rune).Size(42, 42).At(Anchor.Center, 0, 0),
            new SceneObject("Amount", new Panel(Look.GreenBadge with { Corners = 15, Border = Look.Ink, BorderWidth = 3 }) { CatchesPointer = false },
                new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", amount),
            }.Size(0, 30).At(Anchor.BottomRight, 12, 0),
        }.Size(Large, Large);
        _stones.Add(stone);
        _made.Add(new Stone(stone, rune, amount));
    }

    private sealed record Stone(SceneObject Object, Picture Rune, Label Amount);
}
