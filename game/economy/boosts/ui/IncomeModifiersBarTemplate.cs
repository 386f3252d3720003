/*
 * Builds two trees of objects and hands their parts to the fields of the components in them.
 * Create makes a narrow column at the left under the top bar, with a background and a hidden
 * caption for the total. CreateSlot makes one hidden card with an icon above its time.
 */
using SkiaSharp;

namespace Tarvello;

internal static class IncomeModifiersBarTemplate
{
    public static SceneObject Create()
    {
        var bar = new IncomeModifiersBarBehaviour();
        var text = new Label("", Look.Tiny with { Size = 17, Color = Look.Gold, SmallestSize = 11 });
        bar._currentModifierText = text;
        bar._currentModifier = new CanvasGroup { Alpha = 0 };
        var caption = new SceneObject("Total", bar._currentModifier) { new SceneObject("Text", text).Fill(4, 0, 4, 0) }.Size(0, 30).Hidden();
        bar._toCheck = [caption];
        // Kept out of the column's layout, or it would take up a place there like a card.
        bar._bg = new SceneObject("Background", new Panel(Look.Plaque), new LayoutElement { IgnoresLayout = true }).FillTop(30).Hidden();
        // The column takes its height from its content, so the size below gives 0 for it.
        bar._contentParent = new SceneObject("Boosts", new Canvas(), new CanvasGroup { BlocksRaycasts = false }, bar, new Column { Spacing = 8, FitsContent = true })
        {
            bar._bg,
            caption,
        };
        return bar._contentParent.Size(82, 0).At(Anchor.TopLeft, 14, -Look.TopBarHeight - 10);
    }

    public static SceneObject CreateSlot()
    {
        var slot = new IncomeModifierSlotBehaviour
        {
            _icon = new Picture(), _canvasGroup = new CanvasGroup { Alpha = 0 }, _timerLabel = new Label("", Look.Tiny with { Size = 16, Color = SKColor.Parse("#FFE9B0") }),
        };
        return new SceneObject("Boost", new Panel(Look.Plaque), slot._canvasGroup, slot)
        {
            new SceneObject("Icon", slot._icon).Size(44, 44).At(Anchor.Top, 0, -6),
            new SceneObject("Time Left", slot._timerLabel).FillBottom(22, 3, 4, 4),
        }.Size(0, 76).Hidden();
    }
}
