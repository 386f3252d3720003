using SkiaSharp;

namespace Tarvello;

/// <summary>A recipe in the ants' tunnels: light runs from the first chamber to the last as far as the player's things reach.</summary>
public sealed class TunnelCraftSlotBehaviour : EventCraftSlotBehaviour
{
    public const float Height = 178;

    private const float Chamber = 92;
    private const float Step = 112;
    private const float Middle = 72;

    /// <summary>From the recipe's middle: the first of three ingredients, and where the tunnel reaches the last chamber.</summary>
    private const float First = -274;
    private const float End = 40;

    private static readonly PanelStyle Dark = new() { Fill = SKColor.Parse("#3A2158"), FillBottom = SKColor.Parse("#2A1848"), Corners = 65, Border = SKColor.Parse("#A07AE8"), BorderWidth = 4 };
    private static readonly PanelStyle Lit = Dark with { Fill = SKColor.Parse("#FFB65A"), FillBottom = SKColor.Parse("#D8743A"), Border = Look.Gold, Glow = SKColor.Parse("#FFC060").WithAlpha(0x90), GlowSize = 26 };

    private readonly CraftPipe _tunnel = new() { CatchesPointer = false };
    private readonly Panel _chamber = new(Dark);
    private readonly SceneObject _ingredients = new SceneObject("Ingredients").Fill();
    private readonly List<CraftIngredient> _required = [];

    public static SceneObject Create()
    {
        var slot = new TunnelCraftSlotBehaviour();
        return new SceneObject("Recipe", slot)
        {
            new SceneObject("Tunnel", slot._tunnel),
            slot._ingredients,
            new SceneObject("Product", slot._chamber, new Button(slot.ShowOutput), slot._hop)
            {
                new SceneObject("Picture", slot._product).Fill(26, 24, 26, 26), slot.CreateAmount().At(Anchor.BottomRight, 2, 6),
            }.Size(130, 130).At(Anchor.Top, 81, -Middle + 65),
            new SceneObject("Owned", slot._owned).Size(150, 24).At(Anchor.Top, 81, -Middle - 68),
            new SceneObject("Craft", slot._craftButton).Size(172, 70).At(Anchor.Top, 252, -Middle + 48),
            new SceneObject("Limit", slot._limit).Size(172, 26).At(Anchor.Top, 252, -Middle - 32),
        };
    }

    protected override void RefreshRequiredItems()
    {
        var (reached, isLit) = (0, true);
        var items = Craft?.GetRequiredItems().GetItems() ?? [];
        Spread(_required, items, () =>
        {
            var made = CraftIngredient.Create();
            _ingredients.Add(made.Size(Step, Chamber + 32));
            return made.Get<CraftIngredient>()!;
        }, (part, item) =>
        {
            isLit &= part.Show(item, Chamber, IsReady);
            reached += isLit ? 1 : 0;
        });
        // Few ingredients stand near the chamber that they lead to.
        var first = First + ((3 - Math.Min(3, items.Count)) * Step);
        for (var i = 0; i < items.Count; i++)
            _required[i].SceneObject.At(Anchor.Top, first + (i * Step), -Middle + (Chamber / 2));
        _tunnel.SceneObject.Size(End - first, 34).At(Anchor.Top, (first + End) / 2, -Middle + 17);
        _tunnel.Show(items.Count == 0 ? 0 : reached == items.Count ? 1 : reached * Step / (End - first), IsReady ? CraftVessel.Liquid.Ready : CraftVessel.Liquid.Missing);
        _chamber.Style = IsReady ? Lit : Dark;
    }

    protected override void Flow() => _tunnel.Flow(() => _hop.Play(0.15f));
}
