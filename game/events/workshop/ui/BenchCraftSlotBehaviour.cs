/*
 * Lays out one recipe as a row on a board and animates its making. The inherited Setup calls
 * RefreshRequiredItems, which reuses or adds a BenchIngredient per ingredient and stretches the
 * arrow over the room that is left. Flow slides the ingredients to the product one after another,
 * and the last to arrive calls ShowGain, which lets the base class show the gain once the craft
 * count has risen too. Sizes are counted from the slot's top left corner, with the board's line at
 * Board.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A recipe on a board of the beaver's wall: what goes in, an arrow that fills with it, and what comes out.</summary>
public sealed class BenchCraftSlotBehaviour : EventCraftSlotBehaviour
{
    public const float Height = 204;

    private const float Board = 146;

    /// <summary>From the left: the first ingredient, the way to the next, and what comes out.</summary>
    private const float First = 74;
    /// <summary>
    /// The middles of the ingredients are at 74, 180 and 286, and so on.
    /// </summary>
    private const float Step = 106;
    private const float Result = 446;

    /// <summary>From the middle of the last ingredient to the arrow, and from its head to the result.</summary>
    private const float BeforeArrow = 56;
    private const float AfterArrow = 62;

    private const float SecondsBetween = 0.08f;

    private readonly SceneObject _ingredients = new SceneObject("Ingredients").Fill();
    private readonly List<BenchIngredient> _required = [];
    private readonly CraftArrow _arrow = new() { CatchesPointer = false };
    /// <summary>
    /// Half of 330 is 165, so the glow has its middle at Result, behind the product. It is the
    /// slot's first child, to lie below the board and the things on it.
    /// </summary>
    private readonly SceneObject _light = new SceneObject("Light",
        new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFB45A").WithAlpha(0x68))) { CatchesPointer = false })
        .Size(330, 330).At(Anchor.TopLeft, Result - 165, 86);

    public static SceneObject Create()
    {
        // The slot comes first because the tree is built from the parts it holds in its fields;
        // Setup later changes those same parts.
        var slot = new BenchCraftSlotBehaviour();
        return new SceneObject("Recipe", slot)
        {
            slot._light,
            new SceneObject("Board", new Picture("things/workshop/board") { CatchesPointer = false }).FillTop(72, Board - 20, -6, -6),
            slot._ingredients,
            new SceneObject("Arrow", slot._arrow),
            new SceneObject("Product", new HitArea(), new Button(slot.ShowOutput), slot._hop)
            {
                new SceneObject("Picture", slot._product).Fill(), slot.CreateAmount().At(Anchor.BottomRight, 8, 2),
            }.Size(112, 112).At(Anchor.TopLeft, Result - 56, -Board + 116),
            Plate("Owned", slot._owned, 132, Result - 66), Plate("Limit", slot._limit, 128, 556),
            new SceneObject("Craft", slot._craftButton).Size(168, 72).At(Anchor.TopLeft, 536, -Board + 96),
            slot.CreateGain().At(Anchor.TopLeft, Result - 100, -28),
        };
    }

    /// <summary>
    /// Setup calls this after it has set IsReady and the product's picture, and both the light and
    /// the product's tint below depend on IsReady. Without a craft the ingredient list is empty and
    /// the arrow is unfilled.
    /// </summary>
    protected override void RefreshRequiredItems()
    {
        var items = Craft?.GetRequiredItems().GetItems() ?? [];
        // New parts are put into the tree as they are made; the ones already there are shown again
        // with other items.
        Spread(_required, items, () =>
        {
            var made = BenchIngredient.Create();
            _ingredients.Add(made.Size(94, Height));
            return made.Get<BenchIngredient>()!;
        }, static (part, item) => part.Show(item));
        // An ingredient is 94 wide, so 47 is taken off to put its middle on the step.
        foreach (var (index, part) in _required.Index())
            part.SceneObject.At(Anchor.TopLeft, First - 47 + (index * Step), 0);
        // The fewer there are, the longer is the arrow.
        var tail = First + (Math.Max(0, items.Count - 1) * Step) + BeforeArrow;
        // With one ingredient the tail is at 74 + 56 = 130 and the arrow is 446 - 62 - 130 = 254
        // long; with two it is 148, with three 42.
        _arrow.SceneObject.Size(Result - AfterArrow - tail, CraftArrow.Height).At(Anchor.TopLeft, tail, -Board + 104);
        _arrow.Fill(Craft?.Progress() ?? 0);
        _light.SetActive(IsReady);
        _product.Color = IsReady ? SKColors.White : SKColor.Parse("#B8A8C8");
    }

    protected override void Flow()
    {
        // Parts kept from a longer recipe are inactive and must not slide.
        var parts = _required.FindAll(static part => part.SceneObject.IsActiveSelf);
        // The rightmost leaves first. With three parts the delays are 0.16, 0.08 and 0 seconds and
        // the ways 372, 266 and 160, so the first ingredient arrives last and is the one that
        // carries ShowGain.
        foreach (var (index, part) in parts.Index())
            part.Slide(Result - First - (index * Step), (parts.Count - 1 - index) * SecondsBetween, index == 0 ? ShowGain : null);
        _arrow.Flash();
    }

    internal static SceneObject Plate(string name, Label text, float width, float x) =>
        new SceneObject(name, new Panel(Look.Hollow with { Corners = 14 }) { CatchesPointer = false })
        {
            new SceneObject("Text", text).Fill(3, 0, 3, 0),
        }.Size(width, 32).At(Anchor.TopLeft, x, -Board - 10);

    /// <summary>One thing on the board, and how much of it there is.</summary>
    private sealed class BenchIngredient : Component
    {
        private const float SecondsOfSlide = 0.5f;

        /// <summary>
        /// The thing is 78 high and begins 64 below the top, so it ends at 142, just where the
        /// product of 112 that begins at 30 ends. Both stand on the same line of the board.
        /// </summary>
        private static readonly Vector2 Home = new(8, 82 - Board);

        private readonly StandingPicture _picture = new() { CatchesPointer = false };
        private readonly Label _amount = new("", Look.Heading with { Size = 19, Align = TextAlign.Center, SmallestSize = 19 });
        private readonly SceneObject _thing;
        private Item? _item;

        private BenchIngredient() => _thing = new SceneObject("Thing", _picture).Size(78, 78).At(Anchor.TopLeft, Home.X, Home.Y);

        public static SceneObject Create()
        {
            var part = new BenchIngredient();
            return new SceneObject("Ingredient", part, new HitArea(), new Button(part.OnClick)) { part._thing, Plate("Amount", part._amount, 98, -2) };
        }

        public void Show(Item item)
        {
            _item = item;
            SceneObject.Name = item.GetName();
            _picture.Id = item.Graphic;
            _amount.Text = $"{StringFormat.FormatCurrency(item.GetOwnedAmount())}/{StringFormat.FormatCurrency(item.Amount)}";
            _amount.Color = item.IsEnough(false) ? SKColors.White : SKColor.Parse("#FFA6B4");
        }

        /// <summary>Along the board into the arrow; there is more of it where it came from.</summary>
        public void Slide(float way, float delay, Action? then)
        {
            // A part that isn't running doesn't slide, and then its follow-up isn't called either.
            if (!IsRunning)
                return;
            // The tween gives the share of the way, from 0 to 1, and the position is always
            // counted from Home, so a second slide can't add to the first.
            new TweenFloat(at => _thing.Box.Position = Home + new Vector2(way * at, 0), 0, 1)
            {
                Creator = this, Delay = delay, Time = SecondsOfSlide, UnscaledTime = true, AnimationCurve = Curves.EaseIn, OnFinished = () =>
                {
                    // Back home before the follow-up runs, so the ingredient stands in its place
                    // again when the gain appears.
                    _thing.Box.Position = Home;
                    then?.Invoke();
                },
            }.Play();
        }

        /// <summary>
        /// A slot hidden in the middle of a slide would otherwise come back with its thing partway
        /// along the board.
        /// </summary>
        protected override void OnDisable() => _thing.Box.Position = Home;

        private void OnClick() => _item.ShowNeeded();
    }
}
