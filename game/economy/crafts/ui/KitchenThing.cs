using SkiaSharp;

namespace Tarvello;

/// <summary>One thing that goes into a recipe, on its stand: how much of it is there, and how much it takes. What there is too little of lies in the dark.</summary>
internal sealed class KitchenThing : Component
{
    private const string Enough = "<color=#B8F5CC>{0}</color>/{1}";
    private const string TooLittle = "<color=#FF9AA8>{0}</color>/{1}";
    private const float Largest = 98;
    private const double Plenty = 1e6;

    private static readonly TextStyle Number = Look.Heading with { Size = 21, Align = TextAlign.Center, SmallestSize = 12, Outline = 4 };
    private static readonly TextStyle SmallNumber = Number with { Size = 19 };

    /// <summary>From the row's upper edge: the foot of the stands, and the numbers on the board's front.</summary>
    private const float Foot = 143;
    private const float NumberHeight = 30;

    private readonly ThingStand _stand = new();
    private readonly Label _amount = new("", Number);
    private readonly SceneObject _plus = new("Plus", new Label("+", Look.Heading with { Size = 24, Align = TextAlign.Center, Color = SKColor.Parse("#C4B0FF"), Outline = 3 }));
    private Item? _item;

    public string Picture => _stand.Id;

    public Box Stand => _stand.Box;

    public static SceneObject Create()
    {
        var thing = new KitchenThing();
        return new SceneObject("Ingredient", thing)
        {
            ThingStand.Create("Stand", thing._stand, () => thing._item.ShowNeeded()),
            new SceneObject("Amount", thing._amount).FillTop(NumberHeight, Foot - 2),
            thing._plus.Size(28, 30).At(Anchor.TopRight, 14, -56),
        };
    }

    /// <param name="step">Room for one of them.</param>
    /// <param name="isMoreToCome">Something else stands at its right.</param>
    public void Show(Item item, float step, bool isMoreToCome)
    {
        _plus.SetActive(isMoreToCome);
        _item = item;
        SceneObject.Name = item.GetName();
        var (size, isEnough) = (Math.Min(Largest, step), item.IsEnough(false));
        _stand.SceneObject.Size(size, size).At(Anchor.Top, 0, size - Foot);
        _stand.Id = item.Graphic;
        _stand.IsLacking = !isEnough;
        var (isNarrow, owned) = (step < Largest + 10, item.GetOwnedAmount());
        _amount.Style = isNarrow ? SmallNumber : Number;
        // Side by side there is no room for how much too much it is.
        _amount.Text = string.Format(null, isEnough ? Enough : TooLittle,
            isNarrow && owned > Plenty && isEnough ? StringFormat.FormatCurrency(Plenty) + "+" : StringFormat.FormatCurrency(owned), StringFormat.FormatCurrency(item.Amount));
    }
}
