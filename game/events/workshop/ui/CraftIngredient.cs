/*
 * Shows one ingredient as a round button with its amount below. Create builds the parts without
 * sizes; Show must follow to give them their size, picture, text and colours, and it tells its
 * caller whether there is enough. The item is kept for the tap, which asks it to show what is
 * needed.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>One thing that goes into a recipe, in its ring: how much of it is there, and how much it takes.</summary>
internal sealed class CraftIngredient : Component
{
    private static readonly PanelStyle There = new() { Fill = SKColor.Parse("#1B1049"), Corners = 46, Border = SKColor.Parse("#8E6BE8"), BorderWidth = 3 };
    /// <summary>
    /// Static fields are set from top to bottom, so There has to stand above the styles derived
    /// from it.
    /// </summary>
    private static readonly PanelStyle Ready = There with { Border = Look.Gold };
    private static readonly SKColor TooLittle = SKColor.Parse("#FFA6B4");
    private static readonly PanelStyle Missing = There with { Border = Look.Bad };

    private readonly Panel _ring = new(There);
    private readonly Picture _picture = new() { CatchesPointer = false };
    private readonly Label _amount = new("", Look.Heading with { Size = 20, Align = TextAlign.Center, SmallestSize = 10, Outline = 3 });
    private Item? _item;

    public static SceneObject Create()
    {
        var ingredient = new CraftIngredient();
        return new SceneObject("Ingredient", ingredient)
        {
            new SceneObject("Ring", ingredient._ring, new Button(ingredient.OnClick)) { new SceneObject("Picture", ingredient._picture).Fill(17, 17, 17, 17) },
            new SceneObject("Amount", ingredient._amount),
        };
    }

    /// <param name="size">Of the ring.</param>
    /// <returns>Whether there is enough of it.</returns>
    public bool Show(Item item, float size, bool isReady)
    {
        _item = item;
        SceneObject.Name = item.GetName();
        var isEnough = item.IsEnough(false);
        // A ready recipe has gold rings whatever the single amount says; otherwise the border
        // tells whether there is enough.
        _ring.Style = isReady ? Ready : isEnough ? There : Missing;
        // The ring is as high as it is wide. Its corners of 46 make it a full circle at a size of
        // 92.
        _ring.SceneObject.Size(size, size).At(Anchor.Top);
        // The amount starts 4 below the ring: for a size of 92 it goes from 96 to 122.
        _amount.SceneObject.FillTop(26, size + 4, 3, 3);
        _picture.Id = item.Graphic;
        _amount.Text = $"{StringFormat.FormatCurrency(item.GetOwnedAmount())}/{StringFormat.FormatCurrency(item.Amount)}";
        _amount.Color = isEnough ? SKColors.White : TooLittle;
        return isEnough;
    }

    private void OnClick() => _item.ShowNeeded();
}
