/*
 * Hangs a pendant with rings, a total and lines under the top bar, and sizes it to its content.
 * OnIncomeModifiersChanged sets the total, hands the boosts that end first to the slots and calls
 * Arrange, which stacks what is active. OnUpdate arranges again with each frame, so that a
 * feature's line whose IsThere has changed gets or loses its place, and then sets the rings. Slot
 * i and ring i belong to the same boost. Other code reaches the living bar through static members,
 * which go by _instance.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The pendant that hangs from the top bar at the left of the world. It tells what works for the player without him: the timed
/// multipliers with what they come to together, and the lines of other features.
/// </summary>
public sealed class IncomeModifiersBarBehaviour : Component
{
    private const string LANGUAGE_TAG_CURRENT_MODIFIER = "CURRENT_MODIFIER_INFO";

    private const float RingsWidth = 90;
    private const float Left = 14;

    /// <summary>From the mask's edge, which lies behind the top bar, to the pendant.</summary>
    private const float CordLength = 58;

    private const float RingsHeight = 86;
    private const float TotalHeight = 24;
    private const float Edge = 9;
    private const float LastMinute = 60;

    private static readonly PanelStyle Body = new()
    {
        Fill = SKColor.Parse("#3E2C92").WithAlpha(0xF0), FillBottom = SKColor.Parse("#1E1152").WithAlpha(0xF0), Corners = 26, Border = SKColor.Parse("#7C62D8"), BorderWidth = 2.5f,
        Shadow = new SKColor(0, 0, 0, 0x50), ShadowBlur = 6, ShadowDrop = 3,
    };

    private static readonly PerGame<float> LowerEnd = new();

    /// <summary>
    /// Set in OnCreate and not cleared here, so its readers ask for IsDestroyed first.
    /// </summary>
    private static IncomeModifiersBarBehaviour? _instance;

    private readonly IncomeModifierSlotBehaviour[] _incomeModifiers = new IncomeModifierSlotBehaviour[BoostRings.Most];
    private readonly PendantLine[] _lines;
    private readonly BoostRings _rings = new() { CatchesPointer = false };
    private readonly SceneObject _ringsObject;
    private readonly SceneObject _pendant;
    private readonly SceneObject _hung;
    private readonly CanvasGroup _all = new();
    private readonly Blind _blind;
    private Pace _pace = new(12);
    /// <summary>
    /// Size of the last layout. It starts at zero, which no layout gives, so the first Arrange goes
    /// through to the end.
    /// </summary>
    private Vector2 _size;
    /// <summary>
    /// How far the rings have grown in since the arrival: 0 up to 0.15 seconds, 0.5 at 0.55, and 1
    /// from 0.95 on.
    /// </summary>
    private float _filled;

    internal readonly Label _currentModifierText = new("", Look.Heading with { Size = 20, Color = Look.Gold, Align = TextAlign.Center, SmallestSize = 13 });

    public IncomeModifiersBarBehaviour()
    {
        _ringsObject = new SceneObject("Rings", _rings) { Look.Icon("jules", 30).At(Anchor.Center) }.Size(RingsWidth, RingsHeight).At(Anchor.Top, 0, -1);
        _pendant = new SceneObject("Pendant", new Panel(Body), new Button(OnClick))
        {
            _ringsObject, new SceneObject("Total", _currentModifierText).FillTop(TotalHeight, RingsHeight - 3, 3, 3),
        };
        for (var i = 0; i < _incomeModifiers.Length; i++)
        {
            var slot = IncomeModifierSlotBehaviour.Create();
            _incomeModifiers[i] = slot.Get<IncomeModifierSlotBehaviour>()!;
            _pendant.Add(slot);
        }

        // Made once, here: a line with nothing to tell stays in the pendant, and Arrange passes
        // over it.
        _lines = [.. Features.All.SelectMany(static feature => feature.Running).Select(line =>
        {
            var made = line();
            _pendant.Add(made);
            return made.Get<PendantLine>()!;
        })];
        // The cords are 6 longer than the way to the pendant, so they reach past its upper edge
        // and leave no gap.
        _hung = new SceneObject("Hung")
        {
            new SceneObject("Cord", new Panel(MarksColumn.Cord) { CatchesPointer = false }).Size(4, CordLength + 6).At(Anchor.Top, -28, 0),
            new SceneObject("Cord", new Panel(MarksColumn.Cord) { CatchesPointer = false }).Size(4, CordLength + 6).At(Anchor.Top, 28, 0),
            _pendant,
        };
        _blind = new Blind(_hung) { SecondsToArrive = 0.3f, Arrives = Curves.Spring };
    }

    public static SceneObject Create()
    {
        var bar = new IncomeModifiersBarBehaviour();
        return new SceneObject("Boosts", new Canvas(), new Mask(), bar._all, bar._blind, bar)
        {
            bar._hung.FillTop(420).PivotAt(0.5f, 1),
        }.Size(RingsWidth + (2 * Left), 420).At(Anchor.TopLeft, 0, -MarksColumn.Top);
    }

    /// <summary>Where boosts run.</summary>
    internal static SceneObject? Pendant => _instance is { IsDestroyed: false } bar ? bar._pendant : null;

    /// <summary>What its lines tell at the moment, beside the boosts.</summary>
    internal static IEnumerable<PendantLine.Help> Helpers => _instance is { IsDestroyed: false } bar
        ? bar._lines.Where(static line => line.IsThere).Select(static line => line.Told).OfType<PendantLine.Help>()
        : [];

    /// <summary>Lower edge of the pendant, from the upper edge of the interface. Who floats below it stays clear of it.</summary>
    internal static float End => LowerEnd.Value;

    /// <summary>With more than there is room for, those are shown that end first.</summary>
    public void OnIncomeModifiersChanged()
    {
        var all = GameManager.DynamicIncomeModyfiers.GetActiveModyfiers();
        SetupCurrentSum(all);
        var shown = all.OrderBy(static modifier => modifier.EndTimestamp()).Take(BoostRings.Most).ToArray();
        // Goes through all slots, not just through the boosts, so that a slot whose boost is gone
        // gets null and hides. They fill from the front: if the first is empty, no boost is shown,
        // and Arrange relies on that.
        for (var i = 0; i < _incomeModifiers.Length; i++)
            _incomeModifiers[i].Show(i < shown.Length ? shown[i] : null);
        // Comes last, because it reads which slots are active and whether the total is.
        Arrange();
    }

    public void SetupCurrentSum(IReadOnlyCollection<IncomeModyfier> modifiers)
    {
        // The total asks for the basic currency alone. If that comes to nothing, the text hides
        // even while rings show, and Arrange leaves out its height.
        var sum = modifiers.Count > 0 ? GameManager.DynamicIncomeModyfiers.GetCurrentModifier(CurrencyType.Basic, null) : 0;
        _currentModifierText.Text = sum > 0 ? GameManager.Language.Get(LANGUAGE_TAG_CURRENT_MODIFIER, "", StringFormatter.FormatToPercents(sum)) : "";
        _currentModifierText.SceneObject.SetActive(sum > 0);
    }

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        Listen(EventManager.OnIncomeModifiersChanged, OnIncomeModifiersChanged);
        Listen(EventManager.OnBigBangDone, OnIncomeModifiersChanged);
        Listen(EventManager.OnGameStarted, OnIncomeModifiersChanged);
        // Fills the pendant at once, without waiting for an event.
        OnIncomeModifiersChanged();
    }

    protected override void OnUpdate()
    {
        Arrange();
        if (!_blind.IsSeen || !_pace.IsDue())
            return;
        // They fill while the pendant comes to rest.
        _filled = Math.Clamp((Arrival.Age - 0.15f) / 0.8f, 0, 1);
        for (var i = 0; i < _incomeModifiers.Length; i++)
        {
            // A ring needs an active slot and a duration above 0, because the share is divided by
            // it below.
            if (_incomeModifiers[i] is not { Modifier: { Duration: > 0 } modifier, SceneObject.IsActiveSelf: true })
            {
                _rings.Set(i, 0);
                continue;
            }

            var left = modifier.SecondsLeft();
            // With less than 60 seconds left the ring swells and shrinks once a second: 0 on the
            // full second, 1 half a second later.
            var pulse = left is > 0 and < (int)LastMinute ? 0.5f - (0.5f * MathF.Cos((float)(Time.UnscaledNow % 1 * Math.Tau))) : 0;
            // With 30 of 120 seconds left the share is 0.25, made smaller until _filled has come
            // to 1. The clamp keeps a full ring if more is left than the duration.
            _rings.Set(i, Math.Clamp((float)(left / modifier.Duration), 0, 1) * Curves.EaseOut(_filled), pulse);
        }
    }

    private static void OnClick() => Screens.Open(PopAbleType.Boosts);

    /// <summary>As high as what it has to say, and not there without.</summary>
    private void Arrange()
    {
        var hasBoosts = _incomeModifiers[0].SceneObject.IsActiveSelf;
        // Where the first line goes: at 86 under the rings, at 107 with the total between, or at 9
        // when no boosts run.
        var top = hasBoosts ? RingsHeight + (_currentModifierText.SceneObject.IsActiveSelf ? TotalHeight - 3 : 0) : Edge;
        var height = top;
        var width = RingsWidth;
        foreach (var slot in _incomeModifiers)
        {
            if (slot.SceneObject.IsActiveSelf)
                Put(slot.SceneObject, ref height);
        }

        foreach (var line in _lines)
        {
            if (!line.IsThere)
                continue;
            Put(line.SceneObject, ref height);
            width = Math.Max(width, line.Width);
        }

        // Without boosts the height starts at Edge and grows with each line that is put, so if it
        // is still Edge there is nothing to show.
        var isThere = height > Edge;
        // Set before the return below, so that whoever reads End gets a current value even when
        // the size has stayed the same.
        LowerEnd.Value = MarksColumn.Top + CordLength + (isThere ? height + Edge : 0);
        if (_size == new Vector2(width, height))
            return;
        _size = new Vector2(width, height);
        _ringsObject.SetActive(hasBoosts);
        // Whoever has nothing to say yet goes on listening.
        (_all.Alpha, _all.BlocksRaycasts) = (isThere ? 1 : 0, isThere);
        Box.Size = Box.Size with { X = width + (2 * Left) };
        _pendant.Size(width, height + Edge).At(Anchor.Top, 0, -CordLength);
        _hung.Box.Size = _hung.Box.Size with { Y = CordLength + height + Edge + 6 };

        static void Put(SceneObject line, ref float height)
        {
            // A line that already lies right is left alone, since this runs with each frame. The
            // height grows either way, to make the place for the next line.
            if (line.Box.OffsetMax.Y != -height || line.Box.Size.Y != PendantLine.Height)
                line.FillTop(PendantLine.Height, height);
            height += PendantLine.Height;
        }
    }
}
