/*
 * Draws one recipe as a row of a virtual list: ingredients, a gallery behind them, and the
 * product's chamber with its button. RefreshRequiredItems shows the ingredients and tells the
 * gallery how many from the left are satisfied without a break. Flow runs the gallery and hands it
 * ShowGain as a callback.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A recipe in the ants' tunnels: what one has at the left, what comes out at the right, and a gallery between them.</summary>
public sealed class TunnelCraftSlotBehaviour : EventCraftSlotBehaviour
{
    public const float Height = 160;

    private const float Chamber = 88;
    private const float Middle = 66;

    /// <summary>From the left: the first ingredient, the way to the next, and what comes out.</summary>
    private const float First = 66;
    /// <summary>
    /// Also the width of each ingredient's part, so that neighbours touch without overlapping.
    /// </summary>
    private const float Step = 104;
    private const float Result = 456;

    /// <summary>
    /// Corners of 63 are half of the product's 126, which makes the chamber round; Lit inherits
    /// them.
    /// </summary>
    private static readonly PanelStyle Dark = new()
    {
        Fill = SKColor.Parse("#3A2158"), FillBottom = SKColor.Parse("#2A1848"), Corners = 63, Border = SKColor.Parse("#A07AE8"), BorderWidth = 4,
    };
    private static readonly PanelStyle Lit = Dark with
    {
        Fill = SKColor.Parse("#FFB65A"), FillBottom = SKColor.Parse("#D8743A"), Border = Look.Gold, Glow = SKColor.Parse("#FFC060").WithAlpha(0x90), GlowSize = 26,
    };

    private readonly AntGallery _gallery = new() { CatchesPointer = false };
    private readonly Panel _chamber = new(Dark);
    private readonly SceneObject _ingredients = new SceneObject("Ingredients").Fill();
    private readonly List<CraftIngredient> _required = [];

    public static SceneObject Create()
    {
        var slot = new TunnelCraftSlotBehaviour();
        return new SceneObject("Recipe", slot)
        {
            new SceneObject("Gallery", slot._gallery).Size(Result - First, 46).At(Anchor.TopLeft, First, -Middle + 23),
            slot._ingredients,
            new SceneObject("Product", slot._chamber, new Button(slot.ShowOutput), slot._hop)
            {
                new SceneObject("Picture", slot._product).Fill(25, 23, 25, 25), slot.CreateAmount().At(Anchor.BottomRight, 4, 6),
            }.Size(126, 126).At(Anchor.TopLeft, Result - 63, -Middle + 63),
            new SceneObject("Owned", slot._owned).Size(150, 24).At(Anchor.TopLeft, Result - 75, -Middle - 65),
            new SceneObject("Craft", slot._craftButton).Size(164, 66).At(Anchor.TopLeft, 540, -Middle + 46),
            new SceneObject("Limit", slot._limit).Size(164, 26).At(Anchor.TopLeft, 540, -Middle - 27),
            slot.CreateGain().At(Anchor.TopLeft, Result - 100, -28),
        };
    }

    protected override void RefreshRequiredItems()
    {
        // Once a part fails, isLit stays false, so reached counts only the unbroken run from the
        // left: fulfilled, lacking, fulfilled gives 1. The &= still calls Show for every part, so
        // those after a gap are drawn too.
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
        // Each part is centred on its place: the left edges are 14, 118 and 222 for centres at 66,
        // 170 and 274. Only as many parts are placed as there are items.
        for (var i = 0; i < items.Count; i++)
            _required[i].SceneObject.At(Anchor.TopLeft, First - (Step / 2) + (i * Step), -Middle + (Chamber / 2));
        _gallery.Show([.. items.OfType<Item>()], Step, reached, IsReady);
        _chamber.Style = IsReady ? Lit : Dark;
    }

    protected override void Flow() => _gallery.Run(ShowGain);
}
