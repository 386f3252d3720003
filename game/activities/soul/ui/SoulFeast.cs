using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The soul has gained something: the ring closes, light breaks out between its facets, and the gain flies to its place in the table.
/// White is only a moment of it, and there is only one.
/// </summary>
/// <param name="middle">Of the stone, below the sky's upper edge.</param>
internal sealed class SoulFeast(SoulStoneBehaviour soul, SoulPlace place, SoulEnhanceStatisticTable table, CanvasGroup sheet, float middle) : Component
{
    /// <summary>Nobody sees the page change behind so much light.</summary>
    private const double InWhite = 0.42;

    /// <summary>Its ring of light follows a little later.</summary>
    private const double Burst = 0.34;
    private const double Words = 0.5;
    private const double MayBeSkipped = 0.75;
    private const double Flight = 1.1;
    private const double Landing = 1.44;
    private const double End = 1.8;

    private const float TypeOfGain = 138;
    private const float TypeInTable = 25;
    private const int Stars = 44;

    /// <summary>Each shade of the stone's heat is painted, and the whole world with each of the dusk beside it; more of them nobody could tell apart.</summary>
    private const int ShadesPerSecond = 24;

    private static readonly SKColor Flash = SKColor.Parse("#FFF4BE");

    private static readonly AnimationCurve Dusk = Curves.Keys((0, 0), (0.25f, 1), (1.1f, 1), (1.7f, 0));
    private static readonly AnimationCurve Hands = Curves.Keys((0.1f, 1), (0.3f, 0), (1.45f, 0), (1.8f, 1));
    private static readonly AnimationCurve Sheet = Curves.Keys((0, 0.45f), (0.25f, 0.36f), (1.1f, 0.36f), (1.2f, 1));
    private static readonly AnimationCurve Light = Curves.Keys((0.39f, 0), (0.44f, 1), (1.1f, 1), (1.28f, 0.5f), (1.5f, 0.14f), (1.78f, 0));
    private static readonly AnimationCurve Heat = Curves.Keys((0, 0.3f), (0.3f, 0.25f), (0.4f, 1), (0.47f, 1), (0.54f, 0.4f), (0.9f, 0.06f), (1.3f, 0));
    private static readonly AnimationCurve Cuts = Curves.Keys((0.08f, 0), (0.34f, 1), (0.55f, 1), (0.95f, 0.4f), (1.3f, 0));
    /// <summary>Any larger, and the stone would be painted anew, with twice as many pixels.</summary>
    private static readonly AnimationCurve Size = Curves.Keys((0.39f, 1), (0.46f, 1.14f), (1.05f, 1));
    private static readonly AnimationCurve Struck = Curves.Keys((1.42f, 0), (1.45f, 1), (1.52f, 0.9f), (1.78f, 0));

    private readonly SoulLight _light = new(middle) { CatchesPointer = false };
    private readonly SoulRingOfGold _ring = new() { CatchesPointer = false };
    private readonly RewardBurst _burst = new() { CatchesPointer = false };
    private readonly RewardBurst _landing = new() { CatchesPointer = false };
    private readonly GoldenText _gain = new() { Size = TypeOfGain, CatchesPointer = false };
    private readonly Label _effect = new("", Look.Title with { Size = 46, Outline = 7, OutlineColor = SKColor.Parse("#1D0F3C") });
    private readonly CanvasGroup _effectLight = new();
    private readonly CanvasGroup _dusk = new() { BlocksRaycasts = false };
    private readonly CanvasGroup _beside = new() { BlocksRaycasts = false };
    private readonly CanvasGroup _level = new();
    private readonly CanvasGroup _struck = new() { BlocksRaycasts = false };
    private readonly List<CanvasGroup> _hands = [];
    private readonly SceneObject _stage = new SceneObject("Stage").Size(0, 0);
    private readonly SceneObject _behind = new SceneObject("Feast").Fill().Hidden();

    private double _start;
    private double _reached;
    private int _kind;
    private Action? _inWhite;
    private Action? _atLanding;
    private EnhanceStatBehaviuour? _place;

    /// <summary>Hangs into the sky behind the stone.</summary>
    public SceneObject CreateLight()
    {
        _behind.Add(new SceneObject("Dusk", _dusk, new Panel(SKColor.Parse("#0C0634").WithAlpha(0xA8), 0) { CatchesPointer = false }).Fill());
        _behind.Add(new SceneObject("Light", _light).Fill());
        // Ring and stars come out of the stone, not before it.
        _behind.Add(new SceneObject("Burst", _burst).Size(0, 0).At(Anchor.Top, 0, -middle));
        return _behind;
    }

    /// <summary>Where there is a world beside the page, it grows dark too.</summary>
    public SceneObject CreateDuskBeside() => new SceneObject("Dusk Beside", _beside) { Look.Shade(0x99) }.Fill().Hidden();

    /// <summary>Lies over the whole page, and takes its taps while it lasts.</summary>
    /// <param name="level">Comes back first: it has risen.</param>
    /// <param name="away">What steps back meanwhile.</param>
    public SceneObject Create(SceneObject level, params ReadOnlySpan<SceneObject> away)
    {
        level.Add(_level);
        foreach (var one in away)
        {
            _hands.Add(new CanvasGroup());
            one.Add(_hands[^1]);
        }

        _stage.Add(new SceneObject("Ring", _ring).Size(EnhanceRing.Size, EnhanceRing.Size).At(Anchor.Center));
        _stage.Add(new SceneObject("Effect", _effectLight, _effect).Size(660, 64).At(Anchor.Center, 0, -256));
        return new SceneObject("Feast", this, new HitArea(), new Button(Skip) { PressedScale = 1, TakesEveryTap = true })
        {
            new SceneObject("Flash", _struck, new Panel(new PanelStyle { Fill = Flash.WithAlpha(0x78), Corners = 18, Border = Flash, BorderWidth = 3 }) { CatchesPointer = false })
                .Size(216, 92).At(Anchor.Center),
            new SceneObject("Stars", _landing).Size(200, 200).At(Anchor.Center),
            _stage.At(Anchor.Center),
            new SceneObject("Gain", _gain).Size(680, 190).At(Anchor.Center),
        }.Fill().Hidden();
    }

    /// <param name="kind">Of effect.</param>
    /// <param name="chance">How much of the ring is golden already.</param>
    /// <param name="turn">Where on it the spark has stopped.</param>
    /// <param name="bowls">Who gives his last light.</param>
    /// <param name="inWhite">Changes the page.</param>
    /// <param name="atLanding">The gain has arrived.</param>
    public void Begin(int kind, float chance, float turn, (bool Stone, bool Powder) bowls, Action inWhite, Action atLanding)
    {
        var effects = GameManager.Backend.SoulOfTheGod;
        (_start, _reached, _kind, _place, _inWhite, _atLanding) = (Time.UnscaledNow, 0, kind, null, inWhite, atLanding);
        (_gain.Text, _effect.Text) = (effects.GetFormattedValueOfEffectId(kind, 1), GameMaster.ScriptableObjectConfigsManager.SoulOfTheGodLocalConfig.GetNameOfEnhanceEffect(kind));
        _ring.Begin(chance, turn, bowls);
        sheet.IsInteractable = false;
        place.HoldsBreath = true;
        SceneObject.Activate();
        _behind.Activate();
        _beside.SceneObject.SetActive(RootCanvasBehaviour.IsColumn);
        Show(0);
    }

    /// <summary>Who has seen enough sees it fly.</summary>
    private void Skip()
    {
        if (Time.UnscaledNow - _start is > MayBeSkipped and < Flight and var age)
            _start -= Flight - age;
    }

    protected override void OnUpdate()
    {
        var age = Time.UnscaledNow - _start;
        if (Passes(Burst))
        {
            _burst.Play(Stars, 1.1f, hasFlash: false);
            AudioManagerBehaviour.PlayLevelUp();
        }

        if (Passes(InWhite))
        {
            _light.Shine(soul);
            _inWhite?.Invoke();
            _place = table.RowOf(_kind);
            _place?.ShowValue(_place.Quantity - 1);
        }

        if (Passes(Landing))
        {
            _landing.Play(16, 0.36f, hasFlash: false, hasRing: false);
            _atLanding?.Invoke();
        }

        _reached = age;
        if (age < End)
            Show((float)age);
        else
            SceneObject.Deactivate();

        bool Passes(double moment) => _reached < moment && age >= moment;
    }

    /// <summary>However it ends, the page is as it was.</summary>
    protected override void OnDisable()
    {
        Show((float)End);
        (sheet.Alpha, sheet.IsInteractable) = (1, true);
        place.HoldsBreath = false;
        _behind.Deactivate();
        _beside.SceneObject.Deactivate();
        SceneObject.Deactivate();
    }

    private void Show(float age)
    {
        var shade = MathF.Floor(age * ShadesPerSecond) / ShadesPerSecond;
        (_dusk.Alpha, _beside.Alpha, sheet.Alpha, _struck.Alpha) = (Dusk(age), Dusk(shade), Sheet(age), Struck(age));
        foreach (var one in _hands)
            one.Alpha = Hands(age);
        _level.Alpha = age < Landing ? Hands(age) : Math.Min(1, (age - (float)Landing) * 12);
        (soul.Heat, soul.Cuts, soul.Halo, soul.Box.Scale) = (Heat(shade), Cuts(shade), 1 - Light(age), new Vector2(Size(age)));
        _light.Strength = Light(age);
        _ring.Age = age;

        // In a low window the stone is smaller, and all around it.
        var scale = soul.SceneObject.Parent!.Box.Scale.X;
        var middle = soul.Box.WorldCenter;
        (_stage.Box.WorldPosition, _stage.Box.Scale) = (middle, new Vector2(scale));
        _effectLight.Alpha = Math.Clamp((1.12f - age) / 0.08f, 0, 1);
        _effect.Box.Scale = new Vector2(Sprung(age - (float)Words));

        var stands = _stage.Box.WorldPosition + Vector2.TransformNormal(new Vector2(0, -370), _stage.Box.ToWorld);
        var lands = _place?.ValueCenter ?? stands;
        var way = Math.Clamp((age - (float)Flight) / (float)(Landing - Flight), 0, 1);
        way *= way;
        _gain.Box.WorldPosition = Vector2.Lerp(stands, lands, way);
        _gain.Box.Scale = new Vector2(age >= Landing ? 0 : Sprung(age - (float)Words - 0.03f) * scale * float.Lerp(1, TypeInTable / TypeOfGain, way));
        if (_place == null)
            return;
        _struck.Box.WorldPosition = _landing.Box.WorldPosition = _place.Box.WorldCenter;
        if (age >= Landing)
            _place.ShowValue(_place.Quantity - 1 + Math.Min(1, (age - Landing) / 0.3));
    }

    private static float Sprung(float since) => since <= 0 ? 0 : Curves.Spring(Math.Min(1, since / 0.26f));
}
