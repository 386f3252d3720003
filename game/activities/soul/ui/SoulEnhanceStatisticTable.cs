/*
 * Counts how often each effect occurs in a user's list and spreads the result over nine fixed
 * rows. Create has to run before Setup, because it makes the badges that clearing and filling the
 * rows switch on and off. Setup empties all rows, then fills them in order; RowOf finds an
 * effect's row again, and ShowValue can count its texts up there. The same row class serves both
 * layouts, as a line or as a cell.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>What the soul gives: the effects that were gained most often come first, and those never gained last.</summary>
/// <param name="isList">With the names of the stones, a line for each effect; otherwise three in a row.</param>
public sealed class SoulEnhanceStatisticTable(bool isList) : Component
{
    internal const float RowHeight = 55;
    internal const float CellHeight = 104;

    /// <summary>
    /// The rows are made once and only refilled, so a row doesn't belong to one effect: another
    /// Setup may move it.
    /// </summary>
    private readonly EnhanceStatBehaviuour[] _rows = [.. Enumerable.Range(0, 9).Select(_ => new EnhanceStatBehaviuour(isList))];

    internal SceneObject Create(string name)
    {
        var table = new SceneObject(name, this);
        for (var i = 0; i < _rows.Length; i++)
        {
            var row = _rows[i].Create();
            if (isList)
            {
                if (i % 2 == 0)
                    row.Add(new Panel(new PanelStyle { Fill = SKColor.Parse("#42307F").WithAlpha(0xD0), Corners = 16 }));
                table.Add(row.FillTop(RowHeight, i * RowHeight));
            }
            else
            {
                // Upwards is positive, hence the minus. Row 4 stands in the second column of the
                // second line, at 226 and -104.
                table.Add(row.Size(226, CellHeight).At(Anchor.TopLeft, i % 3 * 226, -(i / 3 * CellHeight)));
            }
        }

        return table;
    }

    /// <summary>Where an effect stands.</summary>
    internal EnhanceStatBehaviuour? RowOf(int enhanceId) => Array.Find(_rows, row => row.EnhanceId == enhanceId);

    public void Setup(SafeUser user) => SetupEffects(user.Data.Enhances);

    private void SetupEffects(List<int>? enhances)
    {
        // Clearing comes before the check, so that a missing list leaves an empty table and not
        // the effects of the last user.
        foreach (var row in _rows)
            row.ClearSlot();
        if (enhances == null)
        {
            Log.Warning("Passed user enhant effects is null");
            return;
        }

        // The union brings in effects never gained, with a count of 0, and names each id once. For
        // 2, 2, 3, 5, 5, 5 the order is 5, 2, 3, and then the rest by falling id, as a tie puts
        // the higher id first.
        var stats = GameManager.Backend.SoulOfTheGod.GetAllEffects().Union(enhances)
            .Select(id => new SortedEnhanceStat(id, enhances.Count(other => other == id)))
            .OrderByDescending(static stat => stat.Amount).ThenByDescending(static stat => stat.EnhanceId);
        // This ends with the shorter side: beyond nine effects the last ones are dropped, and with
        // fewer the other rows stay cleared.
        foreach (var (stat, row) in stats.Zip(_rows))
            row.SetEnhantStat(stat.EnhanceId, stat.Amount);
    }

    private readonly record struct SortedEnhanceStat(int EnhanceId, int Amount);
}

/// <summary>One effect: how often it was gained, and what it gives by now.</summary>
public sealed class EnhanceStatBehaviuour(bool isLine) : Component
{
    private static readonly SKColor Never = SKColor.Parse("#BDB1EE");

    private readonly StandingPicture _stone = new() { CatchesPointer = false };
    private readonly Label _stoneName = new("", Look.Body with { Size = 19, Color = SKColor.Parse("#D9CCFF"), MaxLines = 1, SmallestSize = 13 });
    private readonly Label _amount = new("", Look.BadgeText with { Size = isLine ? 19 : 16 }) { FitsWidth = !isLine };
    private readonly Label _effect = new("", isLine ? Look.Heading with { Size = 21, SmallestSize = 13 } : Look.Small with { Size = 18, Color = SKColor.Parse("#D9CCFF"), SmallestSize = 16 });
    private readonly Label _value = new("", Look.Amount with { Size = isLine ? 24 : 25, Align = isLine ? TextAlign.Right : TextAlign.Left });
    private readonly SceneObject _light = new("Light", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#6A8CFF").WithAlpha(0x48))) { CatchesPointer = false });
    private readonly SceneObject _free = new("Not Yet", new Drawing(static (painter, bounds) => painter.Cached("Effect not gained", bounds, DrawRing)) { CatchesPointer = false });
    /// <summary>
    /// Made by Create, as its parts depend on the layout; until then neither SetEnhantStat nor
    /// ClearSlot may be called.
    /// </summary>
    private SceneObject? _badge;

    internal SceneObject Create()
    {
        _badge = new SceneObject("Times", new Panel(Look.GreenBadge with { Corners = isLine ? 10 : 14, Border = Look.Ink, BorderWidth = isLine ? 0 : 3 }) { CatchesPointer = false });
        if (isLine)
        {
            _badge.Add(new SceneObject("Text", _amount).Fill());
            return new SceneObject("Effect", this)
            {
                _badge.Size(44, 28).At(Anchor.Left, 18, 0),
                new SceneObject("Name", _effect).FillLeft(200, 92),
                new SceneObject("Stone", _stone).Size(36, 38).At(Anchor.Left, 304, 0),
                new SceneObject("Stone Name", _stoneName).FillLeft(208, 352),
                new SceneObject("Value", _value).FillRight(120, 12),
            };
        }

        // The width of 0 given below is only a start: the Row fits the badge to its number, with 8
        // on either side.
        _badge.Add(new Row { FitsContent = true, Padding = new Padding(8, 0), CrossAlign = Align.Stretch });
        _badge.Add(new SceneObject("Text", _amount));
        return new SceneObject("Effect", this)
        {
            _light.Size(92, 92).At(Anchor.TopLeft, 6, -5), _free.Size(50, 50).At(Anchor.TopLeft, 27, -29),
            new SceneObject("Stone", _stone).Size(50, 54).At(Anchor.TopLeft, 27, -23),
            _badge.Size(0, 27).At(Anchor.TopRight, -140, -59),
            new SceneObject("Value", _value).FillTop(34, 22, 96, 2),
            new SceneObject("Name", _effect).FillTop(26, 55, 96, 2),
        };
    }

    internal int EnhanceId { get; private set; }

    /// <summary>How often it was gained.</summary>
    internal int Quantity { get; private set; }

    /// <summary>On the whole picture.</summary>
    internal Vector2 ValueCenter => Vector2.Transform(new Vector2(26, _value.Box.Height / 2), _value.Box.ToWorld);

    /// <summary>What so many times give; between two of them it counts up.</summary>
    internal void ShowValue(double quantity)
    {
        // Only the two texts change, and Quantity keeps the true count. At 3.6 the value is the
        // one for 3.6 while the badge says 3, so a gain is counted only once it is reached in
        // full.
        _value.Text = GameManager.Backend.SoulOfTheGod.GetFormattedValueOfEffectId(EnhanceId, quantity);
        _amount.Text = Math.Floor(quantity).ToString(CultureInfo.InvariantCulture);
    }

    public void SetEnhantStat(int enhanceId, int quantity)
    {
        (EnhanceId, Quantity) = (enhanceId, quantity);
        var (soul, isGained) = (GameManager.Backend.SoulOfTheGod, quantity > 0);
        // A line shows the stone even if the effect was never gained, grey and at an alpha of 110;
        // a cell then leaves it out, and the dashed ring takes its place.
        var stone = soul.GetEnhanceStoneItem(enhanceId);
        (_stone.Id, _stone.IsGrey, _stone.Color) = (isGained || isLine ? stone?.Graphic ?? "" : "", !isGained, SKColors.White.WithAlpha((byte)(isGained ? 255 : 110)));
        // Light and ring are put into the scene only for a cell, so switching them shows nothing
        // in a line.
        _light.SetActive(isGained);
        _free.SetActive(!isGained);
        _stoneName.Text = stone?.GetName() ?? "";
        _amount.Text = quantity.ToString(CultureInfo.InvariantCulture);
        _badge!.SetActive(isGained || isLine);
        // A line keeps its badge for a count of 0 too, in a duller colour. The style is set both
        // ways, since the row may have held a gained effect before.
        if (isLine)
            _badge.Get<Panel>()!.Style = isGained ? Look.GreenBadge : Look.GreenBadge with { Fill = SKColor.Parse("#5E4FA0") };
        _effect.Text = GameMaster.ScriptableObjectConfigsManager.SoulOfTheGodLocalConfig.GetNameOfEnhanceEffect(enhanceId);
        _effect.Color = isGained ? SKColors.White : Never;
        _value.Text = soul.GetFormattedValueOfEffectId(enhanceId, quantity);
        _value.Color = !isGained ? Never : isLine ? Look.Gold : SKColors.White;
    }

    private static void DrawRing(SKCanvas canvas, SKSize size)
    {
        using var dashes = SKPathEffect.CreateDash([7, 5], 0);
        using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2, Color = SKColor.Parse("#6A5AB8"), PathEffect = dashes };
        // The radius is 2 short of the edge, so that the stroke, 1 to either side, isn't cut off.
        canvas.DrawCircle(size.Width / 2, size.Height / 2, (size.Width / 2) - 2, ring);
    }

    public void ClearSlot()
    {
        EnhanceId = 0;
        _stone.Id = _stoneName.Text = _amount.Text = _effect.Text = _value.Text = "";
        _badge!.SetActive(false);
    }
}
