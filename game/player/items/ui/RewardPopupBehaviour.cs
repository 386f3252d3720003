using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Shows everything that the player gets, one thing after the other: it hangs over the world like a small sun while dusk falls on
/// all else. A tap anywhere brings the next one.
/// </summary>
public sealed class RewardPopupBehaviour : Component
{
    private const int Sparks = 50;
    private const float SecondsToAppear = 0.5f;
    private const float ThingSize = 400;
    private const float ThingY = 410;
    private const double BreathSeconds = 2.5;

    /// <summary>By then a screen that was left has faded.</summary>
    private const double SecondsToRest = 0.6;

    /// <summary>Boxes, eggs and chests are held a little longer, and shine brighter.</summary>
    private const double HeldSeconds = 0.25;

    internal readonly Picture _icon = new() { CatchesPointer = false };
    internal readonly Label _itemName = new("", Look.Title with { Size = 58, Outline = 8, Shadow = 4, SmallestSize = 26 });
    internal readonly Label _amount = new("", Look.Floating with { Size = 90, Outline = 9, Shadow = 5, Color = SKColor.Parse("#FFDF85"), SmallestSize = 40 });
    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0, BlocksRaycasts = false };
    internal readonly SparkBurst _particles = new() { CatchesPointer = false };
    internal readonly SceneObject _sunrays = new Rays(SKColor.Parse("#FFE2BE").WithAlpha(0xB8), 18, secondsPerTurn: 40, softness: 0.12f).Create("Sunrays");

    private static RewardPopupBehaviour? _shown;

    private readonly DuskOverWorld _dusk = new();
    private readonly Queue<Item> _itemsToDisplay = new();
    private readonly SceneObject _light;
    private readonly SceneObject _thing;
    private Item? _currentlyDisplayed;
    private Tween? _appearing;
    private double _claimTimestamp;
    private double _restsSince;
    private Pace _breath = new(24);
    private bool _isVisible;

    private RewardPopupBehaviour()
    {
        _thing = new SceneObject("Thing", _icon).Size(ThingSize, ThingSize).At(Anchor.Center);
        _light = new SceneObject("Light", _canvasGroup)
        {
            new SceneObject("Dusk", _dusk, new Button(OnRewardTapped) { PressedScale = 1 }).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
            new SceneObject("Sun")
            {
                _sunrays.Size(1560, 1560).At(Anchor.Center),
                new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Cached("Reward glow", bounds, DrawGlow)) { CatchesPointer = false }).Size(1080, 1080).At(Anchor.Center),
                new SceneObject("Sparks", _particles).Size(700, 620).At(Anchor.Center),
                _thing,
            }.Size(10, 10).At(Anchor.Top, 0, -ThingY),
            new SceneObject("Name", _itemName).FillTop(84, 728, 24, 24),
            new SceneObject("Amount", _amount).FillTop(120, 806, 24, 24),
        }.Fill().Hidden();
    }

    /// <summary>The next thing comes silently: whoever gives it has played a sound of its own.</summary>
    public static bool DontPlayAudioHack { get; set; }

    /// <summary>Something hangs in the light, or is about to.</summary>
    public static bool IsShowing => _shown is { IsDestroyed: false };

    public static SceneObject Create()
    {
        var reveal = new RewardPopupBehaviour();
        return new SceneObject("Reward", new Canvas(), reveal) { reveal._light }.Fill();
    }

    /// <summary>The back key is a tap too: it never reaches what the light covers.</summary>
    public static bool TryTake()
    {
        if (!IsShowing)
            return false;
        _shown!.OnRewardTapped();
        return true;
    }

    public void OnItemClaimed(Item? item, double amount)
    {
        if (item == null)
        {
            Log.Error("Given item is null");
            return;
        }

        _itemsToDisplay.Enqueue(new Item(item.Data, amount));
        DisplayNext();
    }

    public void OnRewardTapped()
    {
        if (_currentlyDisplayed == null || Time.UnscaledNow - _claimTimestamp <= _currentlyDisplayed.RewardPopOffsetTime)
            return;
        FlightHome.Begin(this, _currentlyDisplayed, _thing.Box.WorldCenter, ThingSize);
        _currentlyDisplayed = null;
        DisplayNext();
        if (_currentlyDisplayed == null)
            Hide();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnItemClaimed, OnItemClaimed);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, OnPopupsStateChanged);
    }

    protected override void OnUpdate()
    {
        if (_isVisible && !_dusk.IsStill && Time.UnscaledNow - _restsSince > SecondsToRest && !AlertManager.IsShowing)
            HoldStill();
        if (!_isVisible || _appearing != null || !_breath.IsDue())
            return;
        _thing.Box.Scale = new Vector2(1 + (0.02f * MathF.Sin((float)((Time.UnscaledNow - _claimTimestamp) / BreathSeconds * Math.Tau))));
    }

    /// <summary>These tell of gains themselves, and the next thing waits until they have finished.</summary>
    private static bool IsAbleToDisplay() =>
        !GameMaster.PopupManager.IsOpened(PopAbleType.PassiveIncomePopup) && !GameMaster.PopupManager.IsOpened(PopAbleType.NewAgePresentation);

    private static void DrawGlow(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, size.Width / 2,
                [SKColor.Parse("#FFF8D8"), SKColor.Parse("#FFEDB4").WithAlpha(0xDC), SKColor.Parse("#FFCF98").WithAlpha(0x98), SKColor.Parse("#FFA890").WithAlpha(0x54), SKColor.Parse("#E880A8").WithAlpha(0x20), SKColor.Parse("#D070B0").WithAlpha(0)], [0, 0.3f, 0.44f, 0.6f, 0.78f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), light);
    }

    private void OnPopupsStateChanged()
    {
        _restsSince = Time.UnscaledNow;
        _dusk.Wake();
        DisplayNext();
    }

    private void HoldStill()
    {
        var alpha = _canvasGroup.Alpha;
        _canvasGroup.Alpha = 0;
        _dusk.StandStill(Box);
        _canvasGroup.Alpha = alpha;
    }

    private void DisplayNext()
    {
        if (_currentlyDisplayed != null || !IsAbleToDisplay() || !_itemsToDisplay.TryDequeue(out var next))
            return;
        _currentlyDisplayed = next;
        _claimTimestamp = Time.UnscaledNow;
        _sunrays.SetActive(next.RewardPopOffsetTime > HeldSeconds);
        Show(next);
    }

    private void Show(Item item)
    {
        if (!DontPlayAudioHack)
            AudioManagerBehaviour.PlayRewardClip();
        DontPlayAudioHack = false;
        _icon.Id = item.Graphic;
        _itemName.Text = item.GetName();
        _amount.Text = item.Amount > 1 ? "x" + StringFormat.FormatCurrency(item.Amount) : "";
        _light.SetActive(true);
        if (!_isVisible)
        {
            _isVisible = true;
            _shown = this;
            _restsSince = Time.UnscaledNow;
            this.Fade(_canvasGroup, true);
        }

        _particles.Emit(Sparks);
        _appearing?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _appearing = new TweenFloat(Turn, 0, 1) { Creator = this, Time = SecondsToAppear, UnscaledTime = true, OnFinished = () => _appearing = null };
        Turn(0);
        _appearing.Play();
    }

    /// <summary>It grows a little too far while it turns around once.</summary>
    private void Turn(float at)
    {
        _thing.Box.Scale = new Vector2(Math.Max(0, Curves.Spring(at)));
        _thing.Box.Rotation = 360 * Curves.EaseOut(at) % 360;
    }

    private void Hide()
    {
        if (!_isVisible)
            return;
        _isVisible = false;
        _shown = null;
        this.Fade(_canvasGroup, false, then: () =>
        {
            _light.SetActive(false);
            _dusk.Wake();
        });
    }
}
