/*
 * Shows the mine's recipes under a row of element stands whose crystals grow with the amount
 * owned. Create builds one stand for each entry of the Elements table and gathers their splinters
 * on a layer added last. RefreshElements reads the inventory on setup, on a panel refresh and
 * after a craft; each Element remembers the amount it last showed and reports a drop. Only after a
 * craft does a drop send a splinter flying to that item's ring in the tapped recipe, which is
 * looked up in the inherited scroll list.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>What is made of the things from the mine. The elements grow out of a ledge above the recipes, more of them the more there are.</summary>
public sealed class MineCraftsPanelBehaviour : CraftsPanel
{
    private const float LedgeHeight = 250;
    private const float Ledge = 192;
    private const float CrystalSize = 118;
    private const float Smallest = 0.62f;
    private const float Largest = 1.06f;

    /// <summary>A group of fewer is never the largest.</summary>
    private const double Many = 200;

    /// <summary>
    /// The item ids are functions, so the configuration is read when an id is needed and not when
    /// this static table is first set up.
    /// </summary>
    private static readonly (MineType Mine, Func<int> Item)[] Elements =
    [
        (MineType.Fire, static () => GameManager.Config.FireMineElementId), (MineType.Green, static () => GameManager.Config.GreenMineElementId),
        (MineType.Yellow, static () => GameManager.Config.YellowMineElementId), (MineType.Ice, static () => GameManager.Config.IceMineElementId),
    ];

    private readonly Element[] _elements = [.. Elements.Select(static element => new Element(element.Mine, element.Item))];
    /// <summary>
    /// Covers the whole popup, so that a splinter can leave its stand and cross the sheet of
    /// recipes below.
    /// </summary>
    private readonly SceneObject _splinters = new SceneObject("Splinters").Fill();

    private MineCraftsPanelBehaviour() => (IsTopBarVisible, IsBottomMenuVisible) = (false, false);

    /// <summary>
    /// The keys 6 and 7 are the same numbers Create hands to Recipes for the two tabs; change them
    /// together.
    /// </summary>
    protected override IReadOnlyDictionary<int, CraftTab> TabToIndex { get; } = new Dictionary<int, CraftTab> { [6] = CraftTab.MineTrophies, [7] = CraftTab.MineSpecials };

    public new static SceneObject Create()
    {
        var panel = new MineCraftsPanelBehaviour();
        var groups = new SceneObject("Elements", new Row { CrossAlign = Align.Stretch });
        foreach (var element in panel._elements)
        {
            groups.Add(element.Create());
            panel._splinters.Add(element.Splinter);
        }

        var sheet = new SceneObject("Content");
        foreach (var piece in panel.Recipes(-2, (6, "MINE_TROPHIES", 0), (7, "MINE_SPECIALS", 0)))
            sheet.Add(piece);
        return Look.Popup("Mine Crafts", panel,
            new SceneObject("Cave", new Panel(Look.Night), new Mask(), new RoundInColumn())
            {
                new SceneObject("Rock", new Drawing(static (painter, bounds) => painter.Cached("Ledge of the elements", bounds, DrawLedge)) { CatchesPointer = false }).FillTop(LedgeHeight + 30),
                groups.FillTop(LedgeHeight, 0, 16, 16),
                new SceneObject("Sheet", new Panel(Look.Sheet)) { sheet.Fill(16, 16, 16, 16) }.Fill(0, LedgeHeight),
            }.Fill(),
            Look.Translated("MINE_CRAFTS_HEADER", Look.Title, "Title").FillTop(56, 10, 236, 84),
            panel.ShowHidden().At(Anchor.TopLeft, 18, -16),
            Look.CloseButton(panel).At(Anchor.TopRight, -16, -10),
            panel._splinters);
    }

    public override void Setup(object? parameter)
    {
        // Stores the present amounts without any splinter, so that a later craft is measured
        // against what the player owned on opening.
        RefreshElements(isCraft: false);
        base.Setup(parameter);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Both events overwrite the remembered amounts. A splinter therefore flies only if
        // OnCraftDone is the first of them to see the smaller amount.
        Listen(GameMaster.Events.RefreshCraftsPanel, () => RefreshElements(isCraft: false));
        Listen(EventManager.OnCraftDone, () => RefreshElements(isCraft: true));
    }

    private static void DrawLedge(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, Ledge),
                [SKColor.Parse("#1E0C26"), SKColor.Parse("#451C48"), SKColor.Parse("#6E2F5C")], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), paint);
        // The roof is painted in two layers, the one that hangs lower first, so that the shorter
        // one around 58 lies in front of the one around 96.
        foreach (var (color, height, seed) in (ReadOnlySpan<(string, float, float)>)[("#2C1232", 96, 1.3f), ("#1E0C26", 58, 4.1f)])
        {
            // A shader takes the place of the paint's colour, so it has to be cleared before a
            // plain colour can show.
            paint.Shader = null;
            paint.Color = SKColor.Parse(color);
            using var roof = Rock(size.Width, -10, height, 26, seed);
            canvas.DrawPath(roof, paint);
        }

        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, Ledge), new SKPoint(0, size.Height),
            [SKColor.Parse("#A06272"), SKColor.Parse("#5C2E52")], SKShaderTileMode.Clamp);
        // The closing edge lies 10 below the picture, and the sides lie outside it too, so the
        // outline stroked further down shows only along the uneven top.
        using var ledge = Rock(size.Width, size.Height + 10, Ledge, 5, 2.2f);
        canvas.DrawPath(ledge, paint);
        paint.Shader = null;
        (paint.IsStroke, paint.StrokeWidth, paint.Color) = (true, 3, SKColor.Parse("#D89AA0"));
        canvas.DrawPath(ledge, paint);
    }

    /// <summary>From an edge of the picture to an uneven line.</summary>
    private static SKPath Rock(float width, float edge, float line, float rough, float seed)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(-10, edge);
        // The last point lies more than 2 beyond the right edge, since x goes on to width + 40 in
        // steps of 38. The two waves add up to at most 1.6 times rough: a line at 96 with rough 26
        // stays between 54.4 and 137.6.
        for (var x = -10f; x <= width + 40; x += 38)
            outline.LineTo(x, line + (rough * (MathF.Sin((x * 0.031f) + seed) + (0.6f * MathF.Sin((x * 0.083f) + (seed * 2))))));
        outline.LineTo(width + 40, edge);
        outline.Close();
        // The path now belongs to the caller, who has to dispose of it; only the builder is
        // disposed of here.
        return outline.Detach();
    }

    /// <summary>A splinter of each element that was used flies onto its stand.</summary>
    private void RefreshElements(bool isCraft)
    {
        // All stands share one measure, the largest amount owned but at least 200, so their sizes
        // can be compared with each other.
        var most = Math.Max(Many, _elements.Max(static element => element.Owned));
        foreach (var element in _elements)
        {
            // Refresh must stay first in this condition: it updates the stand, and a false test
            // before it would skip that. Without a ring in the tapped recipe no splinter flies.
            if (element.Refresh(most) && isCraft && IsRunning && RingOf(element.Item) is { } ring)
                element.BreakOff(ring.Box.WorldCenter);
        }
    }

    /// <summary>In the recipe that was tapped last.</summary>
    private SceneObject? RingOf(Item? item) => item == null
        ? null
        : _scroll.Cells.Values.FirstOrDefault(static cell => cell.Box.Contains(Input.TapPosition))?.Find(item.GetName());

    private sealed class Element(MineType mine, Func<int> id)
    {
        private readonly StandingPicture _crystals = new() { CatchesPointer = false };
        private readonly Label _amount = new("", Look.Amount with { Size = 22, Align = TextAlign.Center });
        private readonly Find _splinter = new() { CatchesPointer = false, JumpSeconds = 0.01f, FlightSeconds = 0.4f };
        /// <summary>
        /// Starts at 0, so the first Refresh does not report a loss unless the amount is negative.
        /// </summary>
        private double _shown;

        /// <summary>
        /// Made at the first use and then kept, so the object Create puts on the splinter layer is
        /// the same one BreakOff measures from.
        /// </summary>
        public SceneObject Splinter => field ??= new SceneObject("Splinter", _splinter).Fill();

        public Item? Item => GameManager.Items.GetItem(id());

        private MineConfig Config => GameMaster.ScriptableObjectConfigsManager.GetConfig(mine);

        public SceneObject Create() => new(mine.ToString(), new LayoutElement { Flexible = 1 })
        {
            ShopBoards.CreateGlow(SKColor.Parse(Config.ShineColor).WithAlpha(0xB8)).Size(230, 230).At(Anchor.Top, 0, 168 - Ledge),
            new SceneObject("Crystals", _crystals).Size(CrystalSize, CrystalSize).At(Anchor.Top, 0, CrystalSize - Ledge - 8).PivotAt(0.5f, 0),
            new SceneObject("Amount", new Panel(new PanelStyle { Fill = SKColor.Parse("#2A1030"), Corners = 20 }) { CatchesPointer = false })
            {
                new SceneObject("Text", _amount).Fill(8, 2, 8, 2),
            }.Size(116, 34).At(Anchor.Top, 0, -Ledge - 14),
        };

        public double Owned => GameManager.Player.GetInventory().GetAmount(id());

        /// <returns>Whether there are fewer than before.</returns>
        public bool Refresh(double most)
        {
            var amount = Owned;
            var isLess = amount < _shown;
            _shown = amount;
            _crystals.Id = Item?.Graphic ?? "";
            // With most at 200, an amount of 50 gives 0.62 + 0.44 * 0.25 = 0.73. None gives 0.62,
            // and the largest group reaches 1.06 once it has 200 or more.
            _crystals.Box.Scale = new Vector2(Smallest + ((Largest - Smallest) * (float)(amount / most)));
            // Below a million the number is written out in digits, the same in every culture; from
            // there on FormatCurrency takes over.
            _amount.Text = amount < 1e6 ? amount.ToString("0", CultureInfo.InvariantCulture) : StringFormat.FormatCurrency(amount);
            return isLess;
        }

        public void BreakOff(Vector2 to)
        {
            AudioManagerBehaviour.PlayGroundSound();
            var air = Splinter.Box;
            // Crystals and ring lie in different parents, so both points are turned from world
            // coordinates into those of the splinter's own layer.
            _splinter.Fly(Item?.Graphic ?? "", air.FromWorld(_crystals.Box.WorldCenter), air.FromWorld(to), SKColor.Parse(Config.ShineColor), 0, static () => { });
        }
    }
}
