using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A recipe on a board of the beaver's wall: what goes in, an arrow that fills with it, and what comes out.</summary>
public sealed class BenchCraftSlotBehaviour : EventCraftSlotBehaviour
{
    public const float Height = 206;

    private const float Board = 146;
    private const float Step = 102;
    private const int MostIngredients = 3;

    /// <summary>From the last ingredient.</summary>
    private const float ToArrow = 80;

    private readonly SceneObject _ingredients = new SceneObject("Ingredients").Fill();
    private readonly List<BenchIngredient> _required = [];
    private readonly CraftArrow _arrow = new() { CatchesPointer = false };
    private readonly SceneObject _light = new SceneObject("Light", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFB45A").WithAlpha(0x68))) { CatchesPointer = false }).Size(330, 330).At(Anchor.TopLeft, 289, 86);

    public static SceneObject Create()
    {
        var slot = new BenchCraftSlotBehaviour();
        return new SceneObject("Recipe", slot)
        {
            slot._light,
            new SceneObject("Board", new Picture("things/workshop/board") { CatchesPointer = false }).FillTop(72, Board - 20, -6, -6),
            slot._ingredients,
            new SceneObject("Arrow", slot._arrow).Size(54, 60).At(Anchor.TopLeft, 337, -Board + 76),
            new SceneObject("Product", new HitArea(), new Button(slot.ShowOutput), slot._hop)
            {
                new SceneObject("Picture", slot._product).Fill(), slot.CreateAmount().At(Anchor.BottomRight, 8, 2),
            }.Size(112, 112).At(Anchor.TopLeft, 398, -Board + 116),
            Plate("Owned", slot._owned, 124, 392), Plate("Limit", slot._limit, 132, 547),
            new SceneObject("Craft", slot._craftButton).Size(170, 76).At(Anchor.TopLeft, 528, -Board + 94),
        };
    }

    protected override void RefreshRequiredItems()
    {
        var items = Craft?.GetRequiredItems().GetItems() ?? [];
        Spread(_required, items, () =>
        {
            var made = BenchIngredient.Create();
            _ingredients.Add(made.Size(94, Height));
            return made.Get<BenchIngredient>()!;
        }, static (part, item) => part.Show(item));
        // Few ingredients stand near the arrow.
        foreach (var (index, part) in _required.Index())
            part.SceneObject.At(Anchor.TopLeft, 31 + ((Math.Max(0, MostIngredients - items.Count) + index) * Step), 0);
        _arrow.Fill(Craft?.Progress() ?? 0);
        _light.SetActive(IsReady);
        _product.Color = IsReady ? SKColors.White : SKColor.Parse("#B8A8C8");
    }

    protected override void Flow()
    {
        var parts = _required.FindAll(static part => part.SceneObject.IsActiveSelf);
        foreach (var (index, part) in parts.Index())
            part.Slide(ToArrow + ((parts.Count - 1 - index) * Step), index == 0 ? () => _hop.Play(0.18f) : null);
        _arrow.Flash();
    }

    internal static SceneObject Plate(string name, Label text, float width, float x) =>
        new SceneObject(name, new Panel(Look.Hollow with { Corners = 14 }) { CatchesPointer = false }) { new SceneObject("Text", text).Fill(3, 0, 3, 0) }.Size(width, 32).At(Anchor.TopLeft, x, -Board - 10);

    /// <summary>One thing on the board, and how much of it there is.</summary>
    private sealed class BenchIngredient : Component
    {
        private const float SecondsOfSlide = 0.3f;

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
        public void Slide(float way, Action? then)
        {
            if (!IsRunning)
                return;
            new TweenFloat(at => _thing.Box.Position = Home + new Vector2(way * at, 0), 0, 1)
            {
                Creator = this, Time = SecondsOfSlide, UnscaledTime = true, AnimationCurve = Curves.EaseIn, OnFinished = () =>
                {
                    _thing.Box.Position = Home;
                    then?.Invoke();
                },
            }.Play();
        }

        protected override void OnDisable() => _thing.Box.Position = Home;

        private void OnClick() => _item?.ShowPopup();
    }
}
