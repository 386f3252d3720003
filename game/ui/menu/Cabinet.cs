using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The cabinet with the ways to all that has no place in the menu's row. What waits stands under a lamp, the rest in the shade.</summary>
internal sealed class Cabinet : Component
{
    private const int MostInShelf = 4;
    private const float ShelfHeight = 196;
    private const float BoardHeight = 40;
    private const float Frame = 12;

    private static readonly PanelStyle Wood = new()
    {
        Fill = SKColor.Parse("#7F66DA"), FillBottom = SKColor.Parse("#5740AE"), Corners = 26,
        Shadow = new SKColor(0, 0, 0, 0x80), ShadowBlur = 16, ShadowDrop = 4,
    };

    private static readonly PanelStyle Back = new() { Fill = SKColor.Parse("#1D1252"), FillBottom = SKColor.Parse("#402C88") };

    private static readonly PanelStyle Board = new() { Fill = SKColor.Parse("#6A50C6"), FillBottom = SKColor.Parse("#453292") };

    /// <summary>All that the features have to offer.</summary>
    public static SceneObject Create()
    {
        var places = Features.All.SelectMany(static feature => feature.Places).OrderBy(static place => place.Order).ToArray();
        var shelves = (places.Length + MostInShelf - 1) / MostInShelf;
        // As many on each, so that nobody stands alone.
        var inShelf = (places.Length + shelves - 1) / shelves;
        var cabinet = new SceneObject("Panel", new Panel(Wood), new HitArea());
        for (var shelf = 0; shelf < shelves; shelf++)
        {
            var top = Frame + (shelf * ShelfHeight);
            cabinet.Add(new SceneObject("Back", new Panel(Back)).FillTop(ShelfHeight - BoardHeight, top, Frame, Frame));
            cabinet.Add(new SceneObject("Board", new Panel(Board)) { new SceneObject("Edge", new Panel(SKColor.Parse("#A993F2"))).FillTop(3) }
                .FillTop(BoardHeight, top + ShelfHeight - BoardHeight));
            var row = new SceneObject("Shelf", new Row { CrossAlign = Align.Stretch }).FillTop(ShelfHeight, top, Frame, Frame);
            foreach (var place in places[(shelf * inShelf)..Math.Min(places.Length, (shelf + 1) * inShelf)])
                row.Add(new CabinetPlace(place).Create());
            // The last shelf may have room left: its places are as wide as all others.
            for (var free = row.Children.Count; free < inShelf; free++)
                row.Add(new SceneObject("Free", new LayoutElement { Flexible = 1 }));
            cabinet.Add(row);
        }

        return cabinet.FillBottom((2 * Frame) + (shelves * ShelfHeight), Look.MenuHeight + 6, 6, 6);
    }

    private sealed class CabinetPlace(MenuPlace place) : Component
    {
        private const float Size = 84;

        /// <summary>Pictures leave a little air below them.</summary>
        private const float Foot = 2;

        private const float LitScale = 1.22f;
        private const float Bob = 5;
        private const double BobSeconds = 1.6;

        private readonly SceneObject _icon = Tarvello.Look.Icon(place.Picture, Size).At(Anchor.Bottom, 0, BoardHeight + Foot).PivotAt(0.5f, 0);
        private readonly Label _name = new("", Tarvello.Look.Body with { Size = 19, Align = TextAlign.Center, SmallestSize = 14, MaxLines = 1 });
        private readonly CanvasGroup _light = new() { Alpha = 0, BlocksRaycasts = false };
        private readonly BadgeBehaviour[] _badges = [.. place.Badges()];
        private bool _isLit;

        public SceneObject Create()
        {
            var made = new SceneObject(place.Name, new HitArea(), new Button(place.OnClick), new LayoutElement { Flexible = 1 }, this)
            {
                new SceneObject("Lamp", new Panel(SKColor.Parse("#5E48B4"), 4) { CatchesPointer = false }).Size(58, 8).At(Anchor.Top),
                new SceneObject("Light", _light, Lamp.Light())
                    .Fill(0, 0, 0, BoardHeight),
                new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached("Shelf shadow", bounds, DrawShadow)) { CatchesPointer = false })
                    .Size(120, 22).At(Anchor.Bottom, 0, BoardHeight - 2),
                _icon,
                new SceneObject("Text", _name, new TranslatorBehaviour(place.Tag)).FillBottom(BoardHeight, 1, 4, 4),
            };
            foreach (var badge in _badges)
                made.Add(badge.Create().At(Anchor.Top, 50, -42));
            return made;
        }

        private static void DrawShadow(SKCanvas canvas, SKSize size)
        {
            using var shadow = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0E0730").WithAlpha(0xA8), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5) };
            canvas.DrawOval(size.Width / 2, size.Height / 2, (size.Width / 2) - 16, 4, shadow);
        }

        protected override void OnUpdate()
        {
            var isLit = Array.Exists(_badges, static badge => badge.IsShown);
            if (isLit != _isLit)
            {
                _isLit = isLit;
                this.Fade(_light, isLit);
                _light.BlocksRaycasts = false;
                _icon.Box.Scale = new(isLit ? LitScale : 1);
            }

            // While it is closed nobody sees them hop, and every hop would ask for a new picture of the game.
            if (isLit && BottomMenuBehaviour.IsMenuMoreOpen)
                _icon.Box.Position = new(0, BoardHeight + Foot + (Bob * (1 + MathF.Sin((float)(Time.UnscaledNow * Math.Tau / BobSeconds)))));
        }
    }
}
