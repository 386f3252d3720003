using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The string at the right of the world. Whoever waits for the player hangs on it: an offer that passes, somebody who has a wish.
/// The player's shortcuts hang on its upper end.
/// </summary>
internal sealed class MarksColumn : Component
{
    /// <summary>From the string to the right edge of the interface.</summary>
    public const float FromEdge = 56;

    public static readonly SKColor Cord = SKColor.Parse("#6B4A3C");

    /// <summary>Behind the top bar, where the string comes from; from the upper edge of the interface.</summary>
    internal const float Top = 60;

    private const float Width = 2 * FromEdge;
    private const float Height = 590;
    private const float SwaySeconds = 4;
    private const float Sway = 3;

    private static readonly PerGame<float> LowerEnd = new(static () => Tarvello.Look.TopBarHeight);

    /// <summary>The string's first knot.</summary>
    private static readonly SoundSource Unrolls = new("string");

    private readonly List<Hung> _all = [];
    private readonly SceneObject _string = new SceneObject("String").FillTop(Height).PivotAt(0.5f, 1);
    private readonly Blind _blind;
    private bool _isUnrolled;
    private Pace _pace = new(20);

    private MarksColumn()
    {
        _blind = new Blind(_string);
        foreach (var mark in Features.All.SelectMany(static feature => feature.Marks))
        {
            var made = mark().At(Anchor.Top);
            var cord = new SceneObject("Cord", new Panel(Cord) { CatchesPointer = false }).Size(4, 0).At(Anchor.Top).PivotAt(0.5f, 0);
            made.Add(cord);
            cord.MakeFirstSibling();
            _string.Add(made);
            // Each hides the end of the next one's cord.
            made.MakeFirstSibling();
            _all.Add(new Hung(made.Get<HangingThing>()!, made, cord));
        }
    }

    /// <summary>Below it nothing hangs at the right, from the upper edge of the interface.</summary>
    public static float End => Math.Max(LowerEnd.Value, QuickAccessMenuBehaviour.End);

    public static SceneObject Create()
    {
        var marks = new MarksColumn();
        return new SceneObject("Marks", new Canvas(), new Mask(), marks._blind, marks) { marks._string }.Size(Width, Height).At(Anchor.TopRight, 0, -Top);
    }

    protected override void OnUpdate()
    {
        if (!_blind.IsSeen || !_pace.IsDue())
            return;
        var (now, show) = (Time.UnscaledNow, Arrival.Age - 0.4f);
        if (!_isUnrolled)
            Unrolls.Play();
        _isUnrolled = true;
        var isCalm = GameMaster.Settings.IsLowBatteryUsageEnabled;
        var end = QuickAccessMenuBehaviour.EndOnString - Top;
        var (below, place) = (QuickAccessMenuBehaviour.EndOnString > Look.TopBarHeight ? end - 18 : 0, end);
        var number = 0;
        foreach (var hung in _all)
        {
            hung.Cord.SetActive(hung.Thing.IsThere);
            if (!hung.Thing.IsThere)
                continue;
            // Each a little later than the one above him.
            var swing = isCalm ? 0 : MathF.Sin((float)(now / SwaySeconds % 1 * Math.Tau) - (number * 0.5f));
            hung.Object.Box.Position = new Vector2(MathF.Round(swing * Sway * Math.Min(1, 0.4f + (number * 0.3f))), -MathF.Round(place));
            var turn = show is > 0 and < 2.5f ? 9 * MathF.Exp(-3 * show) * MathF.Sin((9 * show) - (number * 0.4f)) : 0;
            hung.Object.Box.Rotation = MathF.Round(turn * 3) / 3;
            hung.Cord.Box.Size = new Vector2(4, place - below);
            below = place;
            place += hung.Thing.Length;
            number++;
        }

        LowerEnd.Value = Top + place;
        _string.Box.Size = _string.Box.Size with { Y = place };
    }

    private sealed record Hung(HangingThing Thing, SceneObject Object, SceneObject Cord);
}
